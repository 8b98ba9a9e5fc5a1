namespace Grimsquad.Platform;

/// <summary>The state of a control, which determines its look.</summary>
public enum ControlState { Idle, Hovered, Pressed, Disabled }

/// <summary>An element that the player can point at, press, and reach with keys or gamepad.</summary>
public abstract class Selectable : Element, IHoverHandler, IPressHandler
{
    /// <summary>Whether the control itself is enabled. <see cref="isUsable"/> also takes the groups around it into account.</summary>
    public bool isInteractable = true;

    /// <summary>Whether arrow keys and gamepad can move the focus here.</summary>
    public bool takesFocus = true;

    /// <summary>
    /// The control's position in the Tab order among all controls with a value above 0. Without it, the order in the tree counts.
    /// </summary>
    public int turn;

    /// <summary>
    /// Whether a new screen starts with the focus here, for example on the selected item. By default the focus starts at the control that
    /// Enter triggers.
    /// </summary>
    public bool isStart;

    /// <summary>Whether a new screen rather starts with the focus elsewhere, for example because the control costs money.</summary>
    public bool isNoStart;

    /// <summary>
    /// The share of the control's size that counts when the focus moves between controls. Pictures that overlap use less than 1.
    /// </summary>
    public float focusShare = 1;

    private bool _isHovered, _isPressed;

    public virtual bool isFocused => Focus.isShown && Focus.current == this;

    public bool isUsable
    {
        get
        {
            if (!isInteractable || !isActiveAndEnabled)
                return false;
            for (var at = transform; at != null; at = at.parent)
            {
                if (at.sceneObject.isDoomed)
                    return false; // a mouse click in the same frame may have closed the control
                if (at.sceneObject.Get<Group>() is { isActiveAndEnabled: true, isInteractable: false })
                    return false;
            }
            return true;
        }
    }

    public virtual ControlState state =>
        !isUsable ? ControlState.Disabled : _isPressed ? ControlState.Pressed : _isHovered ? ControlState.Hovered : ControlState.Idle;

    public virtual void OnPointerEnter(PointerEvent pointer) => _isHovered = true;
    public virtual void OnPointerExit(PointerEvent pointer) => _isHovered = false;
    public virtual void OnPointerDown(PointerEvent pointer) => _isPressed = true;
    public virtual void OnPointerUp(PointerEvent pointer) => _isPressed = false;

    /// <summary>Handles a step of the arrow keys or the gamepad, as a slider does. Returns false to let the focus move on.</summary>
    protected internal virtual bool TakesStep(Vector2 direction) => false;

    protected internal override void OnDisable() => _isHovered = _isPressed = false;
}
