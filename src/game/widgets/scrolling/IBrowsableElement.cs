namespace Grimsquad.Widgets;

/// <summary>Something that a <see cref="HorizontalBrowser"/> can show: a component with a rectangle of its own.</summary>
public interface IBrowsableElement
{
    /// <summary>Told to whoever wants to know what is chosen.</summary>
    string CustomTag { get; }

    /// <summary>Whether it can be chosen; the others are passed over.</summary>
    bool IsBrowsable { get; }

    void SetActive(bool isActive);
    void SetBrowsable(bool isBrowsable);
    void SetLabel(string label);
}
