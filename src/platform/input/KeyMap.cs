namespace Grimsquad.Platform;

/// <summary>
/// The keys that the player has chosen for the fight. The game's code always names an action by its default key, and asks here whether the
/// chosen one is pressed. Menus ask <see cref="Input"/>, since their keys never change.
/// </summary>
public static class KeyMap
{
    /// <summary>The chosen key for each default key.</summary>
    private static readonly Key[] Chosen = Enum.GetValues<Key>();

    public static bool IsDown(Key action) => Input.IsDown(PressedFor(action));
    public static bool WasPressed(Key action) => Input.WasPressed(PressedFor(action));

    /// <summary>The key that the player has to press for an action.</summary>
    public static Key PressedFor(Key action) => Chosen[(int)action];

    /// <summary>Gives an action another key. The action that had this key before gets the one that becomes free.</summary>
    public static void Change(Key action, Key pressed)
    {
        int other = Array.IndexOf(Chosen, pressed);
        (Chosen[other], Chosen[(int)action]) = (Chosen[(int)action], pressed);
    }

    public static void Reset() => Enum.GetValues<Key>().CopyTo(Chosen, 0);

    /// <summary>The changes as a text for the settings, such as "Z=W W=Z", with the pressed key first.</summary>
    public static string Write() =>
        string.Join(' ', Chosen.Select(static (pressed, action) => (pressed, action: (Key)action))
            .Where(static pair => pair.pressed != pair.action).Select(static pair => $"{pair.pressed}={pair.action}"));

    /// <summary>Restores saved changes. Invalid entries are ignored; if two actions would have the same key, all are.</summary>
    public static void Read(string text)
    {
        Reset();
        foreach (string pair in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] keys = pair.Split('=');
            if (keys.Length == 2 && Enum.TryParse(keys[0], out Key pressed)
                && Enum.TryParse(keys[1], out Key action) && Enum.IsDefined(pressed) && Enum.IsDefined(action))
                Chosen[(int)action] = pressed;
        }
        if (Chosen.Distinct().Count() != Chosen.Length)
            Reset();
    }
}
