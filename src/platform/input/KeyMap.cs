namespace Grimsquad.Platform;

/// <summary>
/// Lets keys trade places, for players who want others and for keyboards that are laid out in another way. The game asks for the
/// key that an action has at first, and hears of the one that the player chose for it.
/// </summary>
public static class KeyMap
{
    private static readonly Key[] Meanings = Enum.GetValues<Key>();

    /// <summary>The key that the game is told of.</summary>
    public static Key MeaningOf(Key pressed) => Meanings[(int)pressed];

    /// <summary>The key that one has to press.</summary>
    public static Key PressedFor(Key meaning) => (Key)Array.IndexOf(Meanings, meaning);

    /// <summary>Gives an action another key. What that one did before moves to the key that becomes free.</summary>
    public static void Change(Key meaning, Key pressed)
    {
        int free = Array.IndexOf(Meanings, meaning);
        (Meanings[free], Meanings[(int)pressed]) = (Meanings[(int)pressed], meaning);
    }

    public static void Reset() => Enum.GetValues<Key>().CopyTo(Meanings, 0);

    /// <summary>What differs from the first layout, to be kept: such as "W=Z Z=W".</summary>
    public static string Write() =>
        string.Join(' ', Meanings.Select(static (meaning, pressed) => (pressed: (Key)pressed, meaning))
            .Where(static pair => pair.pressed != pair.meaning).Select(static pair => $"{pair.pressed}={pair.meaning}"));

    /// <summary>Takes up what was kept. What can't be read, or would leave a key without a place, counts as nothing.</summary>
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
