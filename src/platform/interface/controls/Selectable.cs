namespace Grimsquad.Platform;

/// <summary>How a control stands to the player, for its looks.</summary>
public enum ControlState { Idle, Hovered, Pressed, Disabled }

/// <summary>An element that the player can point at, press, and reach with keys or a gamepad.</summary>
public abstract class Selectable : Element, IHoverHandler, IPressHandler
{
    /// <summary>Whether it works. The groups around it have a say, too: <see cref="isUsable"/>.</summary>
    public bool isInteractable = true;

    /// <summary>Whether arrow keys and gamepad may come here.</summary>
    public bool takesFocus = true;

    /// <summary>Those that have one come in its order when one goes from control to control, however they are drawn over each other.</summary>
    public int turn;

    /// <summary>Whether the focus begins here on a new screen, such as on what is chosen there; else it begins where Enter leads.</summary>
    public bool isStart;

    /// <summary>The share of its size that counts for the way from one control to the next. Pictures that reach over each other have less than all of it.</summary>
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
                    return false; // in one frame the mouse may have closed what a key presses, too
                if (at.sceneObject.Get<Group>() is not { isActiveAndEnabled: true } group)
                    continue;
                if (!group.isInteractable)
                    return false;
                if (group.ignoresParents)
                    return true;
            }
            return true;
        }
    }

    public virtual ControlState state => !isUsable ? ControlState.Disabled : _isPressed ? ControlState.Pressed : _isHovered ? ControlState.Hovered : ControlState.Idle;

    public virtual void OnPointerEnter(PointerEvent pointer) => _isHovered = true;
    public virtual void OnPointerExit(PointerEvent pointer) => _isHovered = false;
    public virtual void OnPointerDown(PointerEvent pointer) => _isPressed = true;
    public virtual void OnPointerUp(PointerEvent pointer) => _isPressed = false;

    /// <summary>Takes a step of the arrow keys or the gamepad for itself, as a slider does. Otherwise the focus moves on.</summary>
    protected internal virtual bool TakesStep(Vector2 direction) => false;

    protected internal override void OnDisable() => _isHovered = _isPressed = false;
}
