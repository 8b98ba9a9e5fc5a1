namespace Grimsquad.Bench;

/// <summary>How a kind of player uses the game. The figures for fights come from programs that played the whole game.</summary>
/// <param name="missions">Missions a day.</param>
/// <param name="events">Live events a day.</param>
/// <param name="winChance">Chance to win a mission.</param>
/// <param name="careChance">Chance to take hardly any damage in a mission, which often earns a star.</param>
/// <param name="boxChance">Chance to find each supply box.</param>
/// <param name="films">Films watched a day, for free chests and everything else.</param>
/// <param name="spendsMoney">Whether the play money of each month is spent.</param>
public sealed record Habits(string name, int missions, int events, float winChance,
    float killsPerSecond, float eventKillsPerSecond, float careChance, float boxChance, int films, bool spendsMoney = false)
{
    public static readonly Habits
        Casual = new("casual", 4, 2, 0.93f, 1, 0.95f, 0.6f, 0.5f, 2),
        Keen = new("keen", 12, 5, 0.97f, 1.08f, 1.35f, 0.75f, 0.8f, 7),
        Spender = Casual with { name = "spender", films = 1, spendsMoney = true };

    public static readonly Habits[] All = [Casual, Keen, Spender];
}
