namespace Grimsquad.State;

/// <summary>Profiles that gave way to another one, such as the publisher's. The player can take the best of them back.</summary>
public sealed partial class GameData
{
    private const string ReplacedKey = "profile.replaced";
    private const int MostReplaced = 5;

    /// <summary>The kept profile that holds the most; none if the one in play holds as much.</summary>
    public PlayerData? FindBetterReplaced() =>
        ReadReplaced().Select(static kept => kept.profile).MaxBy(static kept => kept.progress) is { } best && best.progress > Player.progress ? best : null;

    /// <summary>Makes a kept profile the one in play, which is kept in its place, and starts the menu anew. What the player has set and agreed to since then stays.</summary>
    public void TakeBack(PlayerData replaced)
    {
        KeepReplaced(ProfileText.Write(Player));
        isStandIn = false;
        replaced.TakeWishesOf(Player);
        Take(replaced);
        savePlayerData(isSync: true);
        SceneChange.Ask(SceneNames.Menu);
    }

    /// <summary>Keeps a save that gives way, before the last ones that did. When there are too many the poorest goes.</summary>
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
