namespace Grimsquad.State;

/// <summary>Keeps profiles that were replaced, for example by the publisher's copy. The player can restore the best of them.</summary>
public static class ReplacedProfiles
{
    private const string Key = "profile.replaced";
    private const int Most = 5;

    /// <summary>Returns the kept profile with the most progress, or null if the current one, if any, has as much.</summary>
    public static PlayerData? FindBetterThan(PlayerData? current) =>
        Read().Select(static kept => kept.profile).MaxBy(static kept => kept.progress) is { } best
            && best.progress > (current?.progress ?? 0) ? best : null;

    /// <summary>
    /// Puts a replaced save at the front of the kept ones. When there are too many, the one with the least progress is dropped.
    /// </summary>
    public static void Keep(string replaced)
    {
        var kept = Read();
        if (LocalSave.TryRead(replaced, out _) is not { } profile || kept.Exists(other => other.text == replaced))
            return;
        kept.Insert(0, (replaced, profile));
        if (kept.Count > Most)
            kept.Remove(kept.MinBy(static other => other.profile.progress));
        for (int i = 0; i < kept.Count; i++)
            Preferences.SetString(KeyOf(i), kept[i].text);
    }

    private static List<(string text, PlayerData profile)> Read()
    {
        List<(string, PlayerData)> kept = [];
        for (int i = 0; i < Most; i++)
        {
            string text = Preferences.GetString(KeyOf(i));
            if (text != "" && LocalSave.TryRead(text, out _) is { } profile)
                kept.Add((text, profile));
        }
        return kept;
    }

    private static string KeyOf(int index) => index == 0 ? Key : $"{Key}.{index + 1}";
}
