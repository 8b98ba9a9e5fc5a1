namespace Grimsquad.Events;

/// <summary>The player's best runs of a day or a week, by tournament. They are settled once, when that is over, whatever the clock did in between.</summary>
public sealed class BestRuns
{
    /// <summary>The day or week that they belong to, and the last one that was settled.</summary>
    public int span, settled = int.MinValue;

    /// <summary>By the publisher's name of the tournament.</summary>
    public Dictionary<string, int> scores = [];

    /// <summary>Goes on to a day or week. What was played before is settled first.</summary>
    /// <param name="mostAhead">A clock that has seen later ones than so many settled was wrong, and they don't count.</param>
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
