namespace Grimsquad.Events;

/// <summary>
/// The player's best run in each tournament during a day or a week. They are settled once when it is over, even if the clock was changed.
/// </summary>
public sealed class BestRuns
{
    /// <summary>The current day or week, and the last one that was settled.</summary>
    public int span, settled = int.MinValue;

    /// <summary>Scores by the publisher's name of the tournament.</summary>
    public Dictionary<string, int> scores = [];

    /// <summary>Moves on to a day or week, and settles earlier runs first.</summary>
    /// <param name="mostAhead">
    /// If the last settled day or week is further ahead than this, the clock was wrong then, and it doesn't count.
    /// </param>
    public void TurnTo(int now, int mostAhead, Action settle)
    {
        if (settled > now + mostAhead)
            settled = now - 1;
        int open = Math.Max(now, settled == int.MinValue ? now : settled + 1);
        if (span < open && scores.Count > 0)
        {
            settle();
            settled = span;
            scores.Clear();
        }
        span = open;
    }

    public void Enter(string tournament, int score, bool isTimed)
    {
        if (!scores.TryGetValue(tournament, out int best) || (isTimed ? score < best : score > best))
            scores[tournament] = score;
    }
}
