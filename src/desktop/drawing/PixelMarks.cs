namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// The kind of object that is nearest in a pixel. The order matters: a silhouette adds 1 to the mark of the scenery in front of it,
/// an outline of the squad adds 1 to the mark of the figures behind it, figures don't change higher marks, and effects are fainter
/// where the mark is Giant or higher. Only Foremost and Leader have the bit 8: nothing covers the leader but what he holds.
/// </summary>
internal enum PixelMark
{
    Scenery, Silhouette, Figure,

    /// <summary>The floor of an opened house, only while the cover of the streets is drawn, which leaves it out.</summary>
    Floor = 4, Foremost = 8, Giant = 16, Squad,

    /// <summary>Something hides the leader here. His body is drawn over it, which adds 1.</summary>
    HiddenLeader = 23, Leader,
}

/// <summary>
/// Marks what is nearest in each pixel of the window, and restricts later drawing to some of the marks. They are in the stencil buffer,
/// for which raylib has no functions.
/// </summary>
internal static unsafe class PixelMarks
{
    private const uint StencilTest = 0x0B90, StencilBits = 0x400;
    private const uint Equal = 0x202, LessOrEqual = 0x203, Greater = 0x204, NotEqual = 0x205, GreaterOrEqual = 0x206, Always = 0x207;
    private const uint Zero = 0, Keep = 0x1E00, Replace = 0x1E01, CountUp = 0x1E02;

    private static readonly delegate* unmanaged<uint, void> Enable = (delegate* unmanaged<uint, void>)OpenGl.Find("glEnable");
    private static readonly delegate* unmanaged<uint, void> Disable = (delegate* unmanaged<uint, void>)OpenGl.Find("glDisable");
    private static readonly delegate* unmanaged<uint, void> ClearBits = (delegate* unmanaged<uint, void>)OpenGl.Find("glClear");
    private static readonly delegate* unmanaged<uint, void> CompareDepth = (delegate* unmanaged<uint, void>)OpenGl.Find("glDepthFunc");
    private static readonly delegate* unmanaged<uint, int, uint, void> Compare =
        (delegate* unmanaged<uint, int, uint, void>)OpenGl.Find("glStencilFunc");
    private static readonly delegate* unmanaged<uint, uint, uint, void> Change =
        (delegate* unmanaged<uint, uint, uint, void>)OpenGl.Find("glStencilOp");

    /// <summary>Whether the current view has marks. In others, nothing is marked or restricted.</summary>
    public static bool areUsed { get; private set; }

    public static void Start(bool areWanted)
    {
        areUsed = areWanted && OpenGl.isKnown;
        if (areUsed)
            ClearBits(StencilBits);
    }

    /// <summary>From now on, solids mark the pixels in which they are nearest.</summary>
    public static void Mark(PixelMark mark) => Begin(Always, mark, Replace);

    /// <summary>The same, except for pixels with a higher mark.</summary>
    public static void MarkUpTo(PixelMark mark) => Begin(GreaterOrEqual, mark, Replace);

    /// <summary>From now on, only pixels with this mark are drawn, and each only once.</summary>
    public static void KeepOnceTo(PixelMark mark) => Begin(Equal, mark, CountUp);

    /// <summary>From now on, only pixels with this mark are drawn.</summary>
    public static void KeepTo(PixelMark mark) => Begin(Equal, mark, Keep);

    /// <summary>From now on, only pixels with this or a higher mark are drawn.</summary>
    public static void KeepFrom(PixelMark mark) => Begin(LessOrEqual, mark, Keep);

    /// <summary>From now on, only pixels with a lower mark are drawn.</summary>
    public static void KeepBelow(PixelMark mark) => Begin(Greater, mark, Keep);

    /// <summary>From now on, only pixels without the leader and what he holds are drawn, and each only once.</summary>
    public static void KeepOnceAroundLeader() => Begin(NotEqual, PixelMark.Leader, Replace, bits: (uint)PixelMark.Foremost);

    /// <summary>From now on, whatever hides what is drawn is marked as hiding the leader, except what he holds.</summary>
    public static void MarkHiddenLeader() =>
        Begin(Equal, PixelMark.HiddenLeader, Replace, bits: (uint)PixelMark.Foremost, depth: Greater);

    /// <summary>From now on, only what is hidden by scenery is drawn, and each pixel only once.</summary>
    public static void KeepToHidden() => Begin(Equal, PixelMark.Scenery, CountUp, depth: Greater);

    /// <summary>From now on, scenery that hides what is drawn has its mark raised by 1.</summary>
    public static void CountHidden() => Begin(Equal, PixelMark.Scenery, Keep, ifHidden: CountUp);

    /// <summary>From now on, pixels with this mark become scenery again where something is drawn, hidden or not.</summary>
    public static void Clean(PixelMark mark) => Begin(Equal, mark, Zero, ifHidden: Zero);

    /// <summary>Ends all marking and restrictions.</summary>
    public static void Stop()
    {
        if (!areUsed)
            return;
        CompareDepth(LessOrEqual);
        Disable(StencilTest);
    }

    /// <param name="bits">The bits of the marks that are compared.</param>
    private static void Begin(uint comparison, PixelMark mark, uint change, uint ifHidden = Keep, uint bits = 255, uint depth = LessOrEqual)
    {
        if (!areUsed)
            return;
        Enable(StencilTest);
        Compare(comparison, (int)mark, bits);
        Change(Keep, ifHidden, change);
        CompareDepth(depth);
    }
}
