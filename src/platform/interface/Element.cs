namespace Grimsquad.Platform;

/// <summary>Base of the components of interface objects.</summary>
public abstract class Element : Component
{
    public RectTransform rectTransform => (RectTransform)transform;

    /// <summary>The canvas that the element is drawn on.</summary>
    public Canvas? canvas => sceneObject.GetInParents<Canvas>();

    /// <summary>The width that layouts should give the element, or -1 for no preference.</summary>
    public virtual float preferredWidth => -1;

    /// <summary>The height that the element needs at a given width, or -1 for no preference.</summary>
    public virtual float PreferredHeight(float width) => -1;

    /// <summary>Positions the element's children. It runs in each frame before they are drawn, so it must not allocate memory.</summary>
    protected internal virtual void Arrange() { }
}
