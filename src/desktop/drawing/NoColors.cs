using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>Until it is disposed, drawing changes only the depth and the marks of pixels, and no colours.</summary>
internal readonly ref struct NoColors : IDisposable
{
    public NoColors() => Rlgl.ColorMask(false, false, false, false);

    public void Dispose() => Rlgl.ColorMask(true, true, true, true);
}
