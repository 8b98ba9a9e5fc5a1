namespace Grimsquad.Platform;

/// <summary>Clicks its object when a key or gamepad button is pressed, unless something covers the object.</summary>
public sealed class Shortcut : Element
{
    /// <summary>
    /// Seconds for which a new screen ignores Enter, so that players don't confirm something they haven't seen yet. A button that appears
    /// on a screen they already see only rests until they can have reacted to it.
    /// </summary>
    private const float EnterRestsOnNewScreen = 0.5f, EnterRests = 0.15f;

    /// <summary>
    /// Seconds after a press of Enter within which the next one may be a habit, so that nobody has to wait for longer, and after which it
    /// opens a screen on purpose.
    /// </summary>
    private const float HabitSeconds = 1, PurposeSeconds = 2.5f;

    private static readonly List<Shortcut> All = [];

    /// <summary>The time of the last press of Enter, and the canvas of the control that it triggered last.</summary>
    private static float _pressedAt = float.NegativeInfinity;
    private static Canvas? _enteredOn;

    /// <summary>The time at which Enter last triggered a control on purpose.</summary>
    private static float _meantAt = -1;

    private float _restsUntil;

    public Key key;
    public PadButton? padButton;

    /// <summary>Called in place of a click if something covers the control, and nothing above it uses the key.</summary>
    public Action? whenCovered;

    /// <summary>
    /// Whether Enter has to be meant, because the control starts a mission or buys something. Then it ignores players who have just closed
    /// a screen above it with Enter, unless they opened its own screen on purpose.
    /// </summary>
    public bool mustBeMeant;

    /// <summary>Whether it takes its key from all other controls, as in a lesson. They don't show the key meanwhile.</summary>
    public bool comesFirst;

    /// <summary>Whether Enter is ignored as a habit. The control has to look off meanwhile.</summary>
    public bool isHabit
    {
        get
        {
            if (!mustBeMeant || Time.realNow >= _pressedAt + HabitSeconds)
                return false;
            var canvas = sceneObject.GetInParents<Canvas>()!;
            return canvas.shownAt != _meantAt && !(_enteredOn is { isActiveAndEnabled: true } last && last.order <= canvas.order);
        }
    }

    /// <summary>Whether the shortcut was pressed in this frame.</summary>
    public bool isPressed => key != Key.None && Input.WasPressed(key) || padButton is { } button && Input.WasPressed(button);

    /// <summary>Whether a key triggers the control. A control can have several shortcuts.</summary>
    internal static bool Has(Selectable control, Key key) =>
        All.Exists(shortcut => shortcut.key == key && shortcut.sceneObject == control.sceneObject);

    /// <summary>Whether another control takes the key from a given one.</summary>
    internal static bool IsTaken(Key key, Selectable control)
    {
        foreach (var shortcut in All)
        {
            if (shortcut.comesFirst && shortcut.key == key && shortcut.sceneObject != control.sceneObject)
                return true;
        }
        return false;
    }

    /// <summary>Tells that the player looks where the next press of Enter goes.</summary>
    internal static void EndHabit() => _pressedAt = float.NegativeInfinity;

    /// <summary>
    /// Clicks a control for Enter or the gamepad's button for it, unless that was a habit, or was meant for the screen before.
    /// </summary>
    internal static void Enter(SceneObject control)
    {
        if (Interface.enter?.Invoke(control) == true)
            return;
        bool isSecondPress = Time.realNow < _pressedAt + HabitSeconds; // without a step of the focus in between
        if (control.Get<Shortcut>() is { } own && (own.isHabit || isSecondPress && Time.realNow < own._restsUntil))
        {
            _pressedAt = Time.realNow;
            return;
        }
        if (Time.realNow >= _pressedAt + PurposeSeconds)
            _meantAt = Time.realNow;
        _pressedAt = Time.realNow;
        _enteredOn = control.GetInParents<Canvas>();
        Pointer.Click(control);
    }

    /// <summary>Triggers the topmost shortcut whose key was just pressed. Returns whether there was one.</summary>
    internal static bool Step()
    {
        if (!Input.anyPressed)
            return false;
        if (Interface.isBackPressed && Interface.back?.Invoke() == true)
            return true;
        bool isEnter = Input.WasPressed(Key.Enter) || Input.WasPressed(PadButton.South);
        Action? whenCovered = null;
        for (int i = All.Count - 1; i >= 0; i--)
        {
            var shortcut = All[i];
            var control = shortcut.Get<Selectable>();
            if (!shortcut.isPressed || control is { isUsable: false })
                continue;
            if (control != null && Interface.IsCovered(control))
            {
                whenCovered ??= shortcut.whenCovered;
                continue;
            }
            if (!isEnter)
                Pointer.Click(shortcut.sceneObject);
            else if (Time.realNow >= shortcut._restsUntil)
                Enter(shortcut.sceneObject);
            else
                _pressedAt = Time.realNow;
            return true; // shortcuts that the click reveals must not react to the same key press
        }
        if (isEnter)
            _pressedAt = Time.realNow;
        whenCovered?.Invoke();
        return whenCovered != null;
    }

    internal static void Clear()
    {
        All.Clear();
        (_pressedAt, _meantAt, _enteredOn) = (float.NegativeInfinity, -1, null);
    }

    protected internal override void OnEnable()
    {
        bool isOldScreen = sceneObject.GetInParents<Canvas>() is { } canvas && Time.realNow > canvas.shownAt + EnterRestsOnNewScreen;
        _restsUntil = Time.realNow + (isOldScreen ? EnterRests : EnterRestsOnNewScreen);
        All.Add(this);
    }

    protected internal override void OnDisable() => All.Remove(this);
}
