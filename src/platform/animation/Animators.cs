/*
 * Keeps a list of animators and one of limb anchors, in which each entry remembers its index as
 * its slot. Removing an entry only empties its slot, so the other indices stay valid even while
 * Step walks the lists. The next Step closes the gaps before it advances anything.
 */
namespace Grimsquad.Platform;

/// <summary>Advances all animators in each frame, then the objects attached to their figures' limbs.</summary>
internal static class Animators
{
    private static readonly List<Animator?> Running = [];
    private static readonly List<LimbAnchor?> Anchors = [];
    private static bool _hasGaps;

    public static void Step(float seconds)
    {
        if (_hasGaps)
            CloseGaps();
        // Animators added during this loop start in the next frame.
        int count = Running.Count;
        for (int i = 0; i < count; i++)
            Running[i]?.Advance(seconds);
        count = Anchors.Count;
        for (int i = 0; i < count; i++)
            Anchors[i]?.Follow();
    }

    public static void Add(Animator animator)
    {
        animator.slot = Running.Count;
        Running.Add(animator);
    }

    public static void Remove(Animator animator)
    {
        // Relies on the slot that Add assigned, so a call must follow a matching Add.
        Running[animator.slot] = null;
        _hasGaps = true;
    }

    public static void Add(LimbAnchor anchor)
    {
        anchor.slot = Anchors.Count;
        Anchors.Add(anchor);
    }

    public static void Remove(LimbAnchor anchor)
    {
        Anchors[anchor.slot] = null;
        _hasGaps = true;
    }

    public static void Clear()
    {
        Running.Clear();
        Anchors.Clear();
        _hasGaps = false;
    }

    private static void CloseGaps()
    {
        Running.RemoveAll(static animator => animator == null);
        // Closing a gap moves later entries down, so their slots are renumbered: after the second
        // of three is removed, the third goes from slot 2 to 1.
        for (int i = 0; i < Running.Count; i++)
            Running[i]!.slot = i;
        Anchors.RemoveAll(static anchor => anchor == null);
        for (int i = 0; i < Anchors.Count; i++)
            Anchors[i]!.slot = i;
        _hasGaps = false;
    }
}
