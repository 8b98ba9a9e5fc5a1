/*
 * Tests spheres and boxes against six planes taken from a view-projection matrix, with normals
 * that point inwards. Something is rejected only if it lies wholly behind one plane, so a thing
 * near a corner may pass though it is outside.
 */
namespace Grimsquad.Desktop.Drawing;

/// <summary>The space that a camera or the sun can see, within six planes.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 _left, _right, _bottom, _top, _near, _far;

    public Frustum(in Matrix4x4 toPicture)
    {
        var m = toPicture;
        // Points are row vectors here, so each column yields one clip coordinate.
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42);
        Vector4 z = new(m.M13, m.M23, m.M33, m.M43), w = new(m.M14, m.M24, m.M34, m.M44);
        // Inside, -w < x < w, so w + x and w - x are both positive.
        _left = Plane(w + x);
        _right = Plane(w - x);
        _bottom = Plane(w + y);
        _top = Plane(w - y);
        _near = Plane(w + z);
        _far = Plane(w - z);
    }

    public bool Sees(Vector3 center, float radius)
    {
        var point = new Vector4(center, 1);
        return Vector4.Dot(_left, point) > -radius && Vector4.Dot(_right, point) > -radius && Vector4.Dot(_bottom, point) > -radius
            && Vector4.Dot(_top, point) > -radius && Vector4.Dot(_near, point) > -radius && Vector4.Dot(_far, point) > -radius;
    }

    public bool Sees(in Bounds box) =>
        Touches(_left, box) && Touches(_right, box) && Touches(_bottom, box)
            && Touches(_top, box) && Touches(_near, box) && Touches(_far, box);

    /// <summary>
    /// With a normal of length 1, the dot product is a distance that can be compared with a radius.
    /// </summary>
    private static Vector4 Plane(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();

    // The corner furthest along the plane's normal decides.
    private static bool Touches(Vector4 plane, in Bounds box)
    {
        // For the plane (-1, 0, 0, 5) and a box from X = 4 to 8, this takes 4, and -4 + 5 = 1
        // means that it touches.
        var corner = new Vector4(
            plane.X > 0 ? box.max.X : box.min.X, plane.Y > 0 ? box.max.Y : box.min.Y, plane.Z > 0 ? box.max.Z : box.min.Z, 1);
        return Vector4.Dot(plane, corner) > 0;
    }
}
