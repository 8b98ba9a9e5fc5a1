namespace Grimsquad.Combat;

/// <summary>The player's finger on the trigger: the left mouse button, Space, or the gamepad's right trigger.</summary>
public sealed class TriggerPress
{
    /// <summary>A press waits for the weapon to be ready, so that one that is early or shorter than a frame isn't lost.</summary>
    private const float WaitSeconds = 0.2f;

    /// <summary>
    /// Whether the trigger was pulled while the player can't fire yet, such as in the air. If it is still held when he can, it counts.
    /// </summary>
    private bool _isEarly;
    private float _waitsUntil;

    public bool isDown { get; private set; }

    /// <summary>Whether Space is held as the trigger, and not to type.</summary>
    public static bool isKeyHeld => !Interface.isTyping && KeyMap.IsDown(Key.Space);

    /// <summary>Time of the last press; -1 if there was none.</summary>
    public float time { get; private set; } = -1;

    /// <summary>Whether a short press still waits for its burst.</summary>
    public bool isWaiting => Time.now < _waitsUntil;

    /// <summary>Whether the trigger has been held for longer than a short press.</summary>
    public bool isLong => Time.now > time + WaitSeconds;

    /// <summary>Notes a trigger that has been held since the menu, or while the mission loaded.</summary>
    public void NoteHeld() =>
        _isEarly = KeyMap.IsDown(Key.Space) || Input.IsDown(PointerButton.Left) || Input.IsDown(PadButton.RightTrigger);

    /// <summary>Notes a press while the game doesn't run.</summary>
    public void NotePressed() =>
        _isEarly |= Input.WasPressed(PointerButton.Left) || Input.WasPressed(PadButton.RightTrigger) || KeyMap.WasPressed(Key.Space);

    /// <summary>Follows the trigger for one frame.</summary>
    /// <param name="isMouseTrigger">Whether the mouse button pulls it, too.</param>
    /// <returns>Whether a press counts from now on.</returns>
    public bool Read(bool canFire, bool isMouseTrigger)
    {
        bool isPressed = Input.WasPressed(PadButton.RightTrigger) || (isKeyHeld && KeyMap.WasPressed(Key.Space));
        bool isHeld = Input.IsDown(PadButton.RightTrigger) || isKeyHeld;
        // Right after a pause the pointer is still over the pause menu.
        if (isMouseTrigger && (_isEarly || !Interface.isPointerOver))
        {
            isPressed |= Input.WasPressed(PointerButton.Left);
            isHeld |= Input.IsDown(PointerButton.Left);
        }
        isPressed |= _isEarly && isHeld;
        _isEarly = isPressed && !canFire;
        isPressed &= canFire;
        if (isPressed)
            (isDown, time, _waitsUntil) = (true, Time.now, Time.now + WaitSeconds);
        isDown &= isHeld; // a press within one frame is over, but waits
        return isPressed;
    }

    /// <summary>Gives a waiting press more time.</summary>
    public void KeepWaiting()
    {
        if (isWaiting)
            _waitsUntil = Time.now + WaitSeconds;
    }

    /// <summary>Ends the wait, because the press has got its burst.</summary>
    public void StopWaiting() => _waitsUntil = 0;

    /// <summary>Releases the trigger. If it is still held when the player can fire again, it counts as a new press.</summary>
    public void Release() => (_isEarly, isDown) = (_isEarly || isDown, false);
}
