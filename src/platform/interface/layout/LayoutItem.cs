namespace Grimsquad.Platform;

/// <summary>Tells the parent's layout how to treat its object.</summary>
public sealed class LayoutItem : Element
{
    /// <summary>Whether the layout leaves the object where it is.</summary>
    public bool ignoresLayout;

    /// <summary>The size to use instead of the preferred one.</summary>
    public float? width, height;

    /// <summary>The object's share of the space that is left in a row or column, or that is missing there.</summary>
    public float grow;
}

/// <summary>Gives its object the size that its contents prefer.</summary>
public sealed class FitToContent : Element
{
    public bool fitsWidth = true;
    public bool fitsHeight = true;

    /// <summary>The height that is never exceeded. Parts that take the space that is left give way.</summary>
    public float mostHeight = float.PositiveInfinity;
}
