using System.Runtime.InteropServices;

namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// What is nearest in a pixel. A silhouette counts one up from the scenery that it is seen through, and the edge of who stands out from the figures
/// behind it. Figures don't paint over a higher mark, and smoke hardly covers the squad.
/// </summary>
internal enum PixelMark
{
    Scenery, Silhouette, Figure, Foremost, Squad,
}

/// <summary>Notes for each pixel of the window what is nearest there, and keeps later drawing to some. The library has nothing for it, so this calls the system's own.</summary>
internal static unsafe class PixelMarks
{
    private const uint StencilTest = 0x0B90, StencilBits = 0x400;
    private const uint Equal = 0x202, LessOrEqual = 0x203, Greater = 0x204, NotEqual = 0x205, GreaterOrEqual = 0x206, Always = 0x207;
    private const uint Zero = 0, Keep = 0x1E00, Replace = 0x1E01, CountUp = 0x1E02;

    private static readonly nint Library = Load();
    private static readonly delegate* unmanaged<uint, void> Enable = (delegate* unmanaged<uint, void>)Find("glEnable");
    private static readonly delegate* unmanaged<uint, void> Disable = (delegate* unmanaged<uint, void>)Find("glDisable");
    private static readonly delegate* unmanaged<uint, void> ClearBits = (delegate* unmanaged<uint, void>)Find("glClear");
    private static readonly delegate* unmanaged<uint, void> CompareDepth = (delegate* unmanaged<uint, void>)Find("glDepthFunc");
    private static readonly delegate* unmanaged<uint, int, uint, void> Compare = (delegate* unmanaged<uint, int, uint, void>)Find("glStencilFunc");
    private static readonly delegate* unmanaged<uint, uint, uint, void> Change = (delegate* unmanaged<uint, uint, uint, void>)Find("glStencilOp");

    public static bool areKnown => Library != 0;

    public static void Clear() => ClearBits(StencilBits);

    /// <summary>What is drawn from now on leaves its mark wherever it is nearest.</summary>
    public static void Mark(PixelMark mark) => Begin(Always, mark, Replace);

    /// <summary>The same, but leaves alone what has a higher mark.</summary>
    public static void MarkUpTo(PixelMark mark) => Begin(GreaterOrEqual, mark, Replace);

    /// <summary>Draws only where this is nearest, and once in each pixel.</summary>
    public static void KeepOnceTo(PixelMark mark) => Begin(Equal, mark, CountUp);

    /// <summary>Draws only where this is nearest.</summary>
    public static void KeepTo(PixelMark mark) => Begin(Equal, mark, Keep);

    /// <summary>Draws only where something else is nearest.</summary>
    public static void KeepOff(PixelMark mark) => Begin(NotEqual, mark, Keep);

    /// <summary>Draws only what lies behind the scenery, and once in each pixel.</summary>
    public static void KeepToHidden()
    {
        Begin(Equal, PixelMark.Scenery, CountUp);
        CompareDepth(Greater);
    }

    /// <summary>Counts the scenery one up wherever it hides what is drawn.</summary>
    public static void CountHidden() => Begin(Equal, PixelMark.Scenery, Keep, ifHidden: CountUp);

    /// <summary>Makes this scenery again wherever something is drawn, hidden or not.</summary>
    public static void Clean(PixelMark mark) => Begin(Equal, mark, Zero, ifHidden: Zero);

    /// <summary>Draws as ever, without marks.</summary>
    public static void Stop()
    {
        if (!areKnown)
            return;
        CompareDepth(LessOrEqual);
        Disable(StencilTest);
    }

    private static void Begin(uint comparison, PixelMark mark, uint change, uint ifHidden = Keep)
    {
        Enable(StencilTest);
        Compare(comparison, (int)mark, 255);
        Change(Keep, ifHidden, change);
    }

    private static nint Load()
    {
        string name = OperatingSystem.IsWindows() ? "opengl32" : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";
        return NativeLibrary.TryLoad(name, out nint library) ? library : 0;
    }

    private static nint Find(string name) => Library == 0 ? 0 : NativeLibrary.GetExport(Library, name);
}
