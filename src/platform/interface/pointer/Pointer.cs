/*
 * Turns the mouse state of each frame into handler calls on scene objects. Step finds the topmost
 * object under the pointer, then runs hover, press, drag and release in that order, so a quick
 * click can begin and end within one call. Press remembers which objects, from the target upwards,
 * take the press, the click and the drag; Drag and Release act on these even when the pointer has
 * moved elsewhere. One event object carries the state to the handlers, and Tell delivers each
 * call.
 */
namespace Grimsquad.Platform;

/// <summary>Converts mouse input to events for the interface.</summary>
internal sealed class Pointer
{
    private const float DragThreshold = 8;

    /// <summary>The longest time between the clicks of a double click, in seconds.</summary>
    private const float DoubleClick = 0.3f;

    private readonly PointerEvent _event = new();
    /// <summary>
    /// Ordered from the target up to its root. Hover compares the two lists, so moving between two
    /// children sends nothing to the parent they share.
    /// </summary>
    private readonly List<SceneObject> _hovered = [], _hoveredBefore = [];
    /// <summary>
    /// The press and click receivers can differ, because each is the nearest object with its own
    /// kind of handler. The last clicked object outlives the release, for the double click check.
    /// </summary>
    private SceneObject? _pressed, _clickable, _clicked;
    private Vector2 _clickedAt;
    private float _clickedWhen = float.NegativeInfinity;
    private bool _isPressed;

    /// <summary>Whether the pointer is over the interface, or was when the button was pressed.</summary>
    public bool isOver { get; private set; }

    public void Step()
    {
        _event.position = Input.pointer;
        _event.delta = Input.pointerDelta;
        _event.target = Interface.Hit(Input.pointer);
        Hover();
        if (Input.WasPressed(PointerButton.Left))
            Press();
        if (_isPressed)
            Drag();
        // The second condition also ends a press whose release wasn't reported.
        if (_isPressed && (Input.WasReleased(PointerButton.Left) || !Input.IsDown(PointerButton.Left)))
            Release();
        // While the button is held, the place of the press decides: a drag that began beside the
        // interface doesn't count as over it when it crosses a button.
        isOver = _isPressed ? _pressed != null : _event.target != null;
        if (Input.scroll != default)
        {
            _event.scroll = Input.scroll;
            Tell<IScrollHandler>(Find<IScrollHandler>(_event.target), static (handler, pointer) => handler.OnScroll(pointer));
        }
    }

    /// <summary>
    /// Forgets the state without sending exit, up or end events. A button that is still held has no
    /// effect until it is pressed again.
    /// </summary>
    public void Clear()
    {
        _hovered.Clear();
        _pressed = null;
        _clickable = null;
        _clicked = null;
        _event.dragged = null;
        _event.target = null;
        _isPressed = false;
        _event.isDragging = false;
        isOver = false;
        _clickedWhen = float.NegativeInfinity;
    }

    /// <summary>Clicks an object by code.</summary>
    public static void Click(SceneObject on)
    {
        var center = ((RectTransform)on.transform).screenRect.center;
        var pointer = new PointerEvent { position = center, pressPosition = center, target = on };
        Tell<IClickHandler>(on, pointer, static (handler, click) => handler.OnPointerClick(click));
    }

    private void Press()
    {
        _isPressed = true;
        _event.pressPosition = Input.pointer;
        _event.isDragging = false;
        _pressed = Find<IPressHandler>(_event.target);
        _clickable = Find<IClickHandler>(_event.target);
        // After a click at 10.0 s, a press on another object at 10.2 s and 3 pixels away gets no
        // click, but still its press events.
        if (_clickable != _clicked && IsSecondOfDouble())
            _clickable = null; // the first click moved this object under the pointer; the second isn't meant for it
        _event.dragged = Find<IDragHandler>(_event.target);
        // The focus moves first, so OnPointerDown already sees the new one.
        Focus.SetByPointer(_event.target);
        Tell<IPressHandler>(_pressed, static (handler, pointer) => handler.OnPointerDown(pointer));
        // Without a press handler the target itself is kept, so that isOver stays true during the
        // press.
        _pressed ??= _event.target;
    }

    private void Drag()
    {
        if (!_event.isDragging)
        {
            // The threshold is 8 pixels up to a height of 1080, and 16 at 2160.
            float threshold = DragThreshold * Math.Max(1, Screen.height / 1080f);
            if (_event.dragged == null || (_event.position - _event.pressPosition).Length() < threshold)
                return;
            _event.isDragging = true;
            if (_event.dragged != _pressed)
                LetGo(); // dragging another object cancels the click
            Tell<IDragHandler>(_event.dragged, static (handler, pointer) => handler.OnBeginDrag(pointer));
        }
        // The receiver is read again here, since OnBeginDrag may have passed the drag on.
        if (_event.delta != default)
            Tell<IDragHandler>(_event.dragged, static (handler, pointer) => handler.OnDrag(pointer));
    }

    private void Release()
    {
        _isPressed = false;
        // Kept in a local because LetGo clears the field.
        var clickable = _clickable;
        LetGo();
        if (clickable != null && Find<IClickHandler>(_event.target) == clickable)
        {
            _clicked = clickable;
            _clickedAt = _event.position;
            _clickedWhen = Time.realNow;
            Tell<IClickHandler>(clickable, static (handler, pointer) => handler.OnPointerClick(pointer));
        }
        // The end of the drag comes after the click, so click handlers still see isDragging as
        // true.
        if (_event.isDragging)
            Tell<IDragHandler>(_event.dragged, static (handler, pointer) => handler.OnEndDrag(pointer));
        _event.isDragging = false;
        _event.dragged = null;
    }

    private bool IsSecondOfDouble() =>
        Time.realNow < _clickedWhen + DoubleClick && Vector2.Distance(Input.pointer, _clickedAt) < DragThreshold;

    private void LetGo()
    {
        Tell<IPressHandler>(_pressed, static (handler, pointer) => handler.OnPointerUp(pointer));
        _clickable = null;
    }

    /// <summary>Notifies the target and its parents when the pointer enters or leaves them.</summary>
    private void Hover()
    {
        _hoveredBefore.Clear();
        _hoveredBefore.AddRange(_hovered);
        _hovered.Clear();
        // While the focus is shown, nothing counts as hovered, and objects that were get their
        // exit.
        if (!Focus.isShown)
        {
            for (var at = _event.target?.transform; at != null; at = at.parent)
                _hovered.Add(at.sceneObject);
        }
        foreach (var left in _hoveredBefore)
        {
            if (!_hovered.Contains(left))
                Tell<IHoverHandler>(left, static (handler, pointer) => handler.OnPointerExit(pointer));
        }
        foreach (var entered in _hovered)
        {
            if (!_hoveredBefore.Contains(entered))
                Tell<IHoverHandler>(entered, static (handler, pointer) => handler.OnPointerEnter(pointer));
        }
    }

    /// <summary>The nearest object, from the given one upwards, with an active handler of a type.</summary>
    private static SceneObject? Find<T>(SceneObject? from)
    {
        for (var at = from?.transform; at != null; at = at.parent)
        {
            foreach (var component in at.sceneObject.components)
            {
                if (component.isRunning && component is T)
                    return at.sceneObject;
            }
        }
        return null;
    }

    private void Tell<T>(SceneObject? sceneObject, Action<T, PointerEvent> call) where T : class => Tell(sceneObject, _event, call);

    private static void Tell<T>(SceneObject? sceneObject, PointerEvent pointer, Action<T, PointerEvent> call) where T : class
    {
        if (!sceneObject.IsAlive())
            return;
        // Components that a handler adds during the loop aren't called for this event.
        int count = sceneObject.components.Count;
        for (int i = 0; i < count; i++)
        {
            var component = sceneObject.components[i];
            // Checked just before each call, as an earlier handler may have disabled this
            // component.
            if (!component.isRunning || component is not T handler)
                continue;
            try
            {
                call(handler, pointer);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
    }
}
