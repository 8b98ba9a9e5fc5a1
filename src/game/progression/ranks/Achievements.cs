namespace Grimsquad.Progression;

/// <summary>Achievements for every fifth rank.</summary>
public static class Achievements
{
    public const int Count = 5;

    private const int Step = 5;
    private const string SeenKey = "Achievements.Seen";

    public static int earned => Math.Min(Count, GameData.Instance.Player.level / Step);

    /// <summary>The number of achievements that the player has looked at.</summary>
    public static int seen
    {
        get => Preferences.GetInt(SeenKey);
        set => Preferences.SetInt(SeenKey, value);
    }

    /// <summary>The rank for an achievement, counted from 0.</summary>
    public static int RankOf(int index) => (index + 1) * Step;

    public static string NameOf(int index) => Localizer.text($"ACHIEVEMENT_{RankOf(index)}");
}
