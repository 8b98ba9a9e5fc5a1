namespace Grimsquad.Platform;

/// <summary>Clicks its object when a key or gamepad button is pressed, unless something covers the object.</summary>
public sealed class Shortcut : Element
{
    /// <summary>
    /// Seconds for which a new screen ignores Enter, so that players don't confirm something they haven't seen yet. A button that appears
    /// on a screen they already see only rests until they can have reacted to it.
    /// </summary>
    private const float EnterRestsOnNewScreen = 0.5f, EnterRests = 0.15f;

    /// <summary>Seconds between two presses of Enter from which the second one is meant, and no longer a habit.</summary>
    private const float HabitSeconds = 2.5f;

    private static readonly List<Shortcut> All = [];

    /// <summary>When Enter was last pressed, and the canvas of the control that it triggered last.</summary>
    private static float _lastEnter = float.NegativeInfinity;
    private static Canvas? _enteredOn;

    private float _restsUntil;

    public Key key;
    public PadButton? padButton;

    /// <summary>Called in place of a click if something covers the control, and nothing above it uses the key.</summary>
    public Action? whenCovered;

    /// <summary>
    /// Whether Enter has to be meant, because the control starts a mission or buys something. Then it ignores players who have just closed
    /// a screen above it with Enter, until they haven't pressed Enter for a moment.
    /// </summary>
    public bool mustBeMeant;

    /// <summary>Whether Enter is ignored as a habit.</summary>
    public bool isHabit => mustBeMeant && Time.realNow < _lastEnter + HabitSeconds
        && !(_enteredOn is { isActiveAndEnabled: true } last && last.order <= sceneObject.GetInParents<Canvas>()!.order);

    /// <summary>Whether the shortcut was pressed in this frame.</summary>
    public bool isPressed => key != Key.None && Input.WasPressed(key) || padButton is { } button && Input.WasPressed(button);

    /// <summary>Whether a key triggers the control. A control can have several shortcuts.</summary>
    internal static bool Has(Selectable control, Key key) =>
        All.Exists(shortcut => shortcut.key == key && shortcut.sceneObject == control.sceneObject);

    /// <summary>Triggers the topmost shortcut whose key was just pressed. Returns whether there was one.</summary>
    internal static bool Step()
    {
        if (!Input.anyPressed)
            return false;
        if ((Input.WasPressed(Key.Escape) || Input.WasPressed(PadButton.East)) && Interface.back?.Invoke() == true)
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
            bool isIgnored = shortcut.key == Key.Enter && (Time.realNow < shortcut._restsUntil || shortcut.isHabit);
            if (isEnter)
                (_lastEnter, _enteredOn) = (Time.realNow, isIgnored ? _enteredOn : shortcut.sceneObject.GetInParents<Canvas>());
            if (!isIgnored)
                Pointer.Click(shortcut.sceneObject);
            return true; // shortcuts that the click reveals must not react to the same key press
        }
        if (isEnter)
            _lastEnter = Time.realNow;
        whenCovered?.Invoke();
        return whenCovered != null;
    }

    internal static void Clear()
    {
        All.Clear();
        (_lastEnter, _enteredOn) = (float.NegativeInfinity, null);
    }

    protected internal override void OnEnable()
    {
        bool isOldScreen = sceneObject.GetInParents<Canvas>() is { } canvas && Time.realNow > canvas.shownAt + EnterRestsOnNewScreen;
        _restsUntil = Time.realNow + (isOldScreen ? EnterRests : EnterRestsOnNewScreen);
        All.Add(this);
    }

    protected internal override void OnDisable() => All.Remove(this);
}
