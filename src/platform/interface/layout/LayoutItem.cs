namespace Grimsquad.Platform;

/// <summary>Tells the layout that its object stands in what to do with it.</summary>
public sealed class LayoutItem : Element
{
    /// <summary>Stands where it is put by hand.</summary>
    public bool ignoresLayout;

    /// <summary>Above 0, the size to give it instead of what its contents prefer.</summary>
    public float width, height;

    /// <summary>Its part of the room that a row or column has left over.</summary>
    public float grow;
}

/// <summary>Gives its object the size that its contents prefer.</summary>
public sealed class FitToContent : Element
{
    public bool fitsWidth = true;
    public bool fitsHeight = true;
}
