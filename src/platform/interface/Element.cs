namespace Grimsquad.Platform;

/// <summary>A component of an interface object.</summary>
public abstract class Element : Component
{
    public RectTransform rectTransform => (RectTransform)transform;

    /// <summary>The canvas that it is drawn on.</summary>
    public Canvas? canvas => sceneObject.GetInParents<Canvas>();

    /// <summary>The width that layouts give it if they can; 0 if it has no wish.</summary>
    public virtual float preferredWidth => 0;

    /// <summary>The height that it needs at a width; 0 if it has no wish.</summary>
    public virtual float PreferredHeight(float width) => 0;

    /// <summary>Puts its children into place. Runs in each frame before they are drawn: nothing may be allocated.</summary>
    protected internal virtual void Arrange() { }
}
