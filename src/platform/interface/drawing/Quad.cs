using System.Runtime.InteropServices;

namespace Grimsquad.Platform;

/// <summary>The content of a quad.</summary>
public enum QuadKind : byte
{
    /// <summary>A rounded box.</summary>
    Shape,

    /// <summary>A part of the atlas, in the quad's colour.</summary>
    Stencil,

    /// <summary>A part of the run's picture, in a rounded box.</summary>
    Picture,
}

/// <summary>
/// The basic shape of the interface, in the format of the graphics card. All lengths are in pixels from the lower left corner. <see
/// cref="right"/> and <see cref="up"/> are the vectors from the centre to the sides.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Quad
{
    public Vector2 center, right, up;
    public float radius;

    /// <summary>The width of the outline; below 0, the width of the blurred edge; 0 for a filled shape.</summary>
    public float stroke;

    /// <summary>The part of the atlas or picture: left, bottom, right, top, from 0 to 1.</summary>
    public Vector4 source;

    /// <summary>The clipping rectangle: left, bottom, right, top.</summary>
    public Vector4 clip;

    /// <summary>The gradient's colours: top and bottom, or left and right.</summary>
    public uint from, to;
    public QuadKind kind;
    public bool isSideways, isGrey;

    /// <summary>The part that is cut out, as an angle that ends clockwise at the top; 255 would be all of it.</summary>
    public byte cut;
}

/// <summary>Quads that can be drawn together, since they use at most one picture.</summary>
public readonly record struct QuadRun(int start, int count, RenderTarget? picture);
