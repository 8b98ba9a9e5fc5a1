namespace Grimsquad.Platform;

/// <summary>Marks a square of the ground that is water, on which rain leaves no puddles. It lies along the axes, about its object.</summary>
public sealed class OpenWater : Visible<OpenWater>
{
    public float size = 5;

    /// <summary>Whether a round thing on the ground would reach into it.</summary>
    public bool Touches(Vector3 place, float radius)
    {
        var way = Vector3.Abs(place - transform.position);
        return MathF.Max(way.X, way.Z) < size / 2 + radius;
    }
}
