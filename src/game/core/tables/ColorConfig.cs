namespace Grimsquad.Core;

public sealed class ColorSpecs : IListItem<ColorIds>
{
    public Color color;
}

/// <summary>The table of the interface's colours.</summary>
public sealed class ColorConfig : ListConfig<ColorSpecs, ColorIds>;
