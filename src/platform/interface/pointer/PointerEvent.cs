namespace Grimsquad.Platform;

/// <summary>
/// The state of the pointer. Positions and distances are in pixels, y up. One event object is used from press to release.
/// </summary>
public sealed class PointerEvent
{
    public Vector2 position { get; internal set; }

    /// <summary>The movement since the last frame.</summary>
    public Vector2 delta { get; internal set; }
    public Vector2 pressPosition { get; internal set; }

    /// <summary>The rotation of the mouse wheel.</summary>
    public Vector2 scroll { get; internal set; }

    /// <summary>The topmost object under the pointer.</summary>
    public SceneObject? target { get; internal set; }

    /// <summary>The object that receives the drag. A handler can pass the drag on to another object.</summary>
    public SceneObject? dragged { get; set; }
    public bool isDragging { get; internal set; }
}

// Components that implement these interfaces receive the events of their object, and those of child objects without a handler.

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

/// <summary>
/// Called when the pointer is released over the object on which it was pressed, or when the player confirms the focused object.
/// </summary>
public interface IClickHandler
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>
/// Called when the pressed pointer has moved a few pixels, then in each frame in which it moves, and when it is released.
/// </summary>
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
