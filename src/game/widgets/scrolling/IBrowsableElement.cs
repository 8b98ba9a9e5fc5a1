namespace Grimsquad.Widgets;

/// <summary>An element of a <see cref="HorizontalBrowser"/>: a component with a rectangle.</summary>
[ExternalOnly]
public interface IBrowsableElement
{
    /// <summary>Passed to the browser's callback when the element is chosen.</summary>
    string CustomTag { get; }

    /// <summary>Whether the element can be chosen; otherwise it is skipped.</summary>
    bool IsBrowsable { get; }

    void SetActive(bool isActive);
    void SetBrowsable(bool isBrowsable);
    void SetLabel(string label);
}
