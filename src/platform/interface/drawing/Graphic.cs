namespace Grimsquad.Platform;

/// <summary>A visible element. Override <see cref="Draw"/> to draw something.</summary>
public abstract class Graphic : Element
{
    public Color color = Color.White;

    /// <summary>
    /// Whether the element receives the pointer; if not, it reaches what lies behind. The graphics of controls always receive it.
    /// </summary>
    public bool takesPointer = true;

    /// <summary>Draws the element within its rectangle, in its own space. It runs in each frame, so it must not allocate memory.</summary>
    protected internal virtual void Draw(Painter painter) { }

    /// <summary>Whether a point within the element's rectangle belongs to its shape.</summary>
    protected internal virtual bool Covers(Vector2 point) => true;
}
