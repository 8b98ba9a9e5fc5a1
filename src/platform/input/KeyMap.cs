namespace Grimsquad.Platform;

/// <summary>
/// Swaps keys, as players can choose others in the settings. The game's code always uses the default key of an action; this map
/// translates it from and to the key that the player presses.
/// </summary>
public static class KeyMap
{
    private static readonly Key[] Meanings = Enum.GetValues<Key>();

    /// <summary>The default key whose action a pressed key has.</summary>
    public static Key MeaningOf(Key pressed) => Meanings[(int)pressed];

    /// <summary>The key that the player has to press for a default key.</summary>
    public static Key PressedFor(Key meaning) => (Key)Array.IndexOf(Meanings, meaning);

    /// <summary>Gives an action another key. The action that this key had before moves to the key that becomes free.</summary>
    public static void Change(Key meaning, Key pressed)
    {
        int free = Array.IndexOf(Meanings, meaning);
        (Meanings[free], Meanings[(int)pressed]) = (Meanings[(int)pressed], meaning);
    }

    public static void Reset() => Enum.GetValues<Key>().CopyTo(Meanings, 0);

    /// <summary>The changes as a text for the settings, such as "W=Z Z=W".</summary>
    public static string Write() =>
        string.Join(' ', Meanings.Select(static (meaning, pressed) => (pressed: (Key)pressed, meaning))
            .Where(static pair => pair.pressed != pair.meaning).Select(static pair => $"{pair.pressed}={pair.meaning}"));

    /// <summary>Restores saved changes. Invalid entries are ignored; if two keys would have the same action, all are.</summary>
    public static void Read(string text)
    {
        Reset();
        foreach (string pair in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] keys = pair.Split('=');
            if (keys.Length == 2 && Enum.TryParse(keys[0], out Key pressed)
                && Enum.TryParse(keys[1], out Key meaning) && Enum.IsDefined(pressed) && Enum.IsDefined(meaning))
                Meanings[(int)pressed] = meaning;
        }
        if (Meanings.Distinct().Count() != Meanings.Length)
            Reset();
    }
}
