namespace Grimsquad.Events;

/// <summary>The most waves that the player has cleared in a Horde of this week without surviving it.</summary>
public sealed class HordeWaves
{
    private const string Key = "Events.HordeWaves";

    public int week, cleared, count;

    /// <summary>This week's best; null if no wave was cleared yet.</summary>
    public static HordeWaves? best =>
        Json.ReadKept<HordeWaves>(Key) is { cleared: > 0 } kept && kept.week == EventCalendar.week ? kept : null;

    /// <summary>Remembers a lost run if it is the week's best, and returns whether it is.</summary>
    public static bool Enter(int cleared, int count)
    {
        if (cleared <= (best?.cleared ?? 0))
            return false;
        Json.Keep(Key, new HordeWaves { week = EventCalendar.week, cleared = cleared, count = count });
        return true;
    }
}
