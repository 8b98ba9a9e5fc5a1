namespace Grimsquad.Platform;

/// <summary>An element that is seen. Override <see cref="Draw"/> to show something of your own.</summary>
public abstract class Graphic : Element
{
    public Color color = Color.White;

    /// <summary>Whether the pointer meets it, or goes through to what lies behind. The looks of a control always meet it.</summary>
    public bool takesPointer = true;

    /// <summary>Draws it within its rectangle, in its own space. Runs in each frame: nothing may be allocated.</summary>
    protected internal virtual void Draw(Painter painter) { }

    /// <summary>Whether a point of its own space, known to lie in its rectangle, is part of it.</summary>
    protected internal virtual bool Covers(Vector2 point) => true;
}

/// <summary>Takes the pointer where nothing is seen.</summary>
public sealed class TouchArea : Graphic;
