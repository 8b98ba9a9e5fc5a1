namespace Grimsquad.Widgets;

/// <summary>What can call the player in the menu, the most valuable first.</summary>
public enum Calling
{
    /// <summary>Reached ranks, which bring characters and open zones.</summary>
    Ranks,
    StarChest,
    HunterPoints,
    DailySupplies,
    EventChests,
    Gift,
    ShopGifts,
    CharacterUpgrade,
    GearUpgrade,

    /// <summary>Something to read or to look at, which never calls.</summary>
    Nothing,
}

/// <summary>
/// Decides what calls the player: only the most valuable thing shows a number or moves, and all others wait with a small still mark. Once
/// it is taken or seen, the next one calls.
/// </summary>
public static class Attention
{
    private static readonly List<(object caller, Calling calling)> Callers = [];

    /// <summary>Whether a lesson points at something. Nothing calls until it ends.</summary>
    public static bool isTeaching;

    /// <summary>Sets what a caller has to offer now, in place of what it had before.</summary>
    public static void Ask(object caller, Calling calling)
    {
        Drop(caller);
        if (calling != Calling.Nothing)
            Callers.Add((caller, calling));
    }

    /// <summary>Removes a caller that has nothing left to offer, or that is no longer in sight.</summary>
    public static void Drop(object caller)
    {
        for (int i = Callers.Count - 1; i >= 0; i--)
        {
            if (Callers[i].caller == caller)
                Callers.RemoveAt(i);
        }
    }

    /// <summary>Whether nothing more valuable calls than this caller. Of equals, the first one to ask calls.</summary>
    public static bool IsFirst(object caller)
    {
        if (isTeaching || Callers.Count == 0)
            return false;
        var first = Callers[0];
        for (int i = 1; i < Callers.Count; i++)
        {
            if (Callers[i].calling < first.calling)
                first = Callers[i];
        }
        return first.caller == caller;
    }
}
