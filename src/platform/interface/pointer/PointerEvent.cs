namespace Grimsquad.Platform;

/// <summary>What the pointer does. Places and ways are in pixels, y up. One event serves a whole press, from down to up.</summary>
public sealed class PointerEvent
{
    public Vector2 position { get; internal set; }

    /// <summary>The way since the last frame.</summary>
    public Vector2 delta { get; internal set; }
    public Vector2 pressPosition { get; internal set; }

    /// <summary>How far the wheel turned.</summary>
    public Vector2 scroll { get; internal set; }

    /// <summary>The topmost thing under the pointer.</summary>
    public SceneObject? target { get; internal set; }

    /// <summary>Who gets the rest of the drag. A handler may hand it to another.</summary>
    public SceneObject? dragged { get; set; }
    public bool isDragging { get; internal set; }
}

// A component that implements one of these is told of what happens on its object, or below it where nobody else cares.

public interface IHoverHandler
{
    void OnPointerEnter(PointerEvent pointer);
    void OnPointerExit(PointerEvent pointer);
}

public interface IPressHandler
{
    void OnPointerDown(PointerEvent pointer);
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>Told when the pointer is let go over the object on which it was pressed, or when the player confirms the focused one.</summary>
public interface IClickHandler
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>Told when the pressed pointer has moved a little, then in each frame in which it moves, and when it is let go.</summary>
public interface IDragHandler
{
    void OnBeginDrag(PointerEvent pointer) { }
    void OnDrag(PointerEvent pointer) { }
    void OnEndDrag(PointerEvent pointer) { }
}

public interface IScrollHandler
{
    void OnScroll(PointerEvent pointer);
}
