using System.Runtime.InteropServices;
using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>The system's OpenGL, for the few functions that raylib doesn't offer.</summary>
internal static unsafe class OpenGl
{
    private const int Texture2D = 0x0DE1, CompareMode = 0x884C, CompareToReference = 0x884E;

    private static readonly nint Library = Load();
    private static readonly delegate* unmanaged<int, int, int, void> SetTexture =
        (delegate* unmanaged<int, int, int, void>)Find("glTexParameteri");

    public static bool isKnown => Library != 0;

    public static nint Find(string name) => Library == 0 ? 0 : NativeLibrary.GetExport(Library, name);

    /// <summary>Makes a depth texture tell shaders which share of a pixel lies behind a given depth.</summary>
    public static void CompareDepths(uint texture)
    {
        if (!isKnown)
            return;
        Rlgl.EnableTexture(texture);
        SetTexture(Texture2D, CompareMode, CompareToReference);
        Rlgl.DisableTexture();
    }

    private static nint Load()
    {
        string name = OperatingSystem.IsWindows() ? "opengl32"
            : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";
        return NativeLibrary.TryLoad(name, out nint library) ? library : 0;
    }
}
