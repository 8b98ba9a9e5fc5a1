namespace Grimsquad.Devtools;

/// <summary>How somebody lives with the game. What he does in a fight is as programs did it in the whole game.</summary>
/// <param name="missions">A day.</param>
/// <param name="events">Runs of live events a day.</param>
/// <param name="winChance">Of a mission.</param>
/// <param name="careChance">To be hardly touched in one, for which there is often a star.</param>
/// <param name="boxChance">To find each of the supply boxes.</param>
/// <param name="films">A day, for free chests and all else.</param>
/// <param name="spendsMoney">The play money that each month brings.</param>
public sealed record Habits(string name, int missions, int events, float winChance, float killsPerSecond, float eventKillsPerSecond, float careChance, float boxChance, int films, bool spendsMoney = false)
{
    public static readonly Habits
        Casual = new("casual", 4, 2, 0.93f, 1, 0.95f, 0.6f, 0.5f, 2),
        Keen = new("keen", 12, 5, 0.97f, 1.08f, 1.35f, 0.75f, 0.8f, 7),
        Spender = Casual with { name = "spender", films = 1, spendsMoney = true };

    public static readonly Habits[] All = [Casual, Keen, Spender];
}
