namespace Grimsquad.Platform;

/// <summary>Light on the ground that spreads from the object along its z axis. Each of its rays has a length of its own.</summary>
public sealed class GroundFan : Visible<GroundFan>
{
    public Color color = Color.White;

    /// <summary>The full angle in degrees.</summary>
    public float angle = 60;

    /// <summary>How visible it is, from 0 to 1.</summary>
    public float alpha = 1;

    /// <summary>The lengths of the rays in metres, from left to right. There have to be at least two.</summary>
    public float[] rays = [1, 1];

    /// <summary>The horizontal direction of a ray in the world.</summary>
    public Vector3 DirectionOf(int ray) => Headings.ToDirection(transform.heading + angle * ((float)ray / (rays.Length - 1) - 0.5f));
}
