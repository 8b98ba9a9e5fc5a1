namespace Grimsquad.Core;

public sealed class ColorSpecs : IListItem<ColorIds>
{
    public Color color;
}

/// <summary>The interface's colours that mean something.</summary>
public sealed class ColorConfig : ListConfig<ColorSpecs, ColorIds>;
