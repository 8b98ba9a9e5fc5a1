namespace Grimsquad.State;

/// <summary>Keeps profiles that were replaced, for example by the publisher's copy. The player can restore the best of them.</summary>
public sealed partial class GameData
{
    private const string ReplacedKey = "profile.replaced";
    private const int MostReplaced = 5;

    /// <summary>Returns the kept profile with the most progress, or null if the current one, if any, has as much.</summary>
    public PlayerData? FindBetterReplaced() =>
        ReadReplaced().Select(static kept => kept.profile).MaxBy(static kept => kept.progress) is { } best && best.progress > (Player?.progress ?? 0)
            ? best : null;

    /// <summary>
    /// Restores a kept profile, keeps the current one in its place, and reloads the menu. The player's present settings and consents stay.
    /// </summary>
    public void TakeBack(PlayerData replaced)
    {
        KeepReplaced(ProfileText.Write(Player));
        isStandIn = false;
        replaced.TakeWishesOf(Player);
        replaced.applicationTotalRunningTime = // later than the publisher's copy
            Math.Max(replaced.applicationTotalRunningTime, Player.applicationTotalRunningTime);
        Take(replaced);
        savePlayerData(isSync: true);
        SceneChange.Ask(SceneNames.Menu);
    }

    /// <summary>Puts a replaced save at the front of the kept ones. When there are too many, the one with the least progress is dropped.</summary>
    private static void KeepReplaced(string replaced)
    {
        var kept = ReadReplaced();
        if (TryRead(replaced, out _) is not { } profile || kept.Exists(other => other.text == replaced))
            return;
        kept.Insert(0, (replaced, profile));
        if (kept.Count > MostReplaced)
            kept.Remove(kept.MinBy(static other => other.profile.progress));
        for (int i = 0; i < kept.Count; i++)
            Preferences.SetString(KeyOf(i), kept[i].text);
    }

    private static List<(string text, PlayerData profile)> ReadReplaced()
    {
        List<(string, PlayerData)> kept = [];
        for (int i = 0; i < MostReplaced; i++)
        {
            string text = Preferences.GetString(KeyOf(i));
            if (text != "" && TryRead(text, out _) is { } profile)
                kept.Add((text, profile));
        }
        return kept;
    }

    private static string KeyOf(int index) => index == 0 ? ReplacedKey : $"{ReplacedKey}.{index + 1}";
}
