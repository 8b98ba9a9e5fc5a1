namespace Grimsquad.Platform;

/// <summary>Clicks its object when a key or a button of the gamepad is pressed, unless something lies over it.</summary>
public sealed class Shortcut : Element
{
    /// <summary>Enter says yes to what one has seen. On a screen that has just come it doesn't count yet.</summary>
    private const float EnterRests = 0.5f;

    private static readonly List<Shortcut> All = [];

    private float _shownAt;

    public Key key;
    public PadButton? padButton;

    /// <summary>In this frame.</summary>
    public bool isPressed => key != Key.None && Input.WasPressed(key) || padButton is { } button && Input.WasPressed(button);

    /// <summary>Runs the topmost shortcut of a key just pressed, if there is one.</summary>
    internal static bool Step()
    {
        if (!Input.anyPressed)
            return false;
        if ((Input.WasPressed(Key.Escape) || Input.WasPressed(PadButton.East)) && Interface.back?.Invoke() == true)
            return true;
        for (int i = All.Count - 1; i >= 0; i--)
        {
            var shortcut = All[i];
            if (!shortcut.isPressed || shortcut.Get<Selectable>() is { } control && (!control.isUsable || Interface.IsCovered(control)))
                continue;
            if (shortcut.key != Key.Enter || Time.realNow >= shortcut._shownAt + EnterRests)
                Pointer.Click(shortcut.sceneObject);
            return true; // what the click opens or closes must not hear the same key
        }
        return false;
    }

    internal static void Clear() => All.Clear();

    protected internal override void OnEnable()
    {
        _shownAt = Time.realNow;
        All.Add(this);
    }

    protected internal override void OnDisable() => All.Remove(this);
}
