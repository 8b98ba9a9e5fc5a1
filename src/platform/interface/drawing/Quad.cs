using System.Runtime.InteropServices;

namespace Grimsquad.Platform;

/// <summary>What fills a quad.</summary>
public enum QuadKind : byte
{
    /// <summary>A rounded box.</summary>
    Shape,

    /// <summary>A part of the atlas, as a stencil for the colour.</summary>
    Stencil,

    /// <summary>A part of the run's picture, in a rounded box.</summary>
    Picture,
}

/// <summary>
/// The one thing that an interface is drawn of, ready for the graphics card: all in pixels from the lower left corner.
/// <see cref="right"/> and <see cref="up"/> reach from the centre to the sides.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Quad
{
    public Vector2 center, right, up;
    public float radius;

    /// <summary>The width of an outline; below 0 how far a soft edge reaches; 0 for a full shape.</summary>
    public float stroke;

    /// <summary>The part of the atlas or picture: left, bottom, right, top, from 0 to 1.</summary>
    public Vector4 source;

    /// <summary>Nothing shows outside: left, bottom, right, top.</summary>
    public Vector4 clip;

    /// <summary>The colours at its start and end: top and bottom, or left and right.</summary>
    public uint from, to;
    public QuadKind kind;
    public bool isSideways, isGrey;

    /// <summary>How much is cut out around the centre, up to the top and clockwise: 255 would be all of it.</summary>
    public byte cut;
}

/// <summary>Quads that can be drawn at once, since they need no more than one picture.</summary>
public readonly record struct QuadRun(int start, int count, RenderTarget? picture);
