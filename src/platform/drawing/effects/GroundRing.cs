namespace Grimsquad.Platform;

/// <summary>Marks a place on the ground: a fighter's feet, a landing zone.</summary>
public sealed class GroundRing : Visible<GroundRing>
{
    public float radius = 0.6f;
    public float thickness = 0.15f;
    public Color color = Color.White;

    /// <summary>The part of the ring that is lit, such as one's health; the rest is dark.</summary>
    public float share = 1;

    /// <summary>How strongly the ground within shines.</summary>
    public float shine = 0.3f;

    /// <summary>How much of it is seen through whatever stands before it.</summary>
    public float glimmer;

    /// <summary>Points along the object's z.</summary>
    public bool hasArrow;

    /// <summary>Above 0 the ring is cut into so many dashes.</summary>
    public int dashes;

    /// <summary>Dark around its line, so that it is seen on ground of its own colour.</summary>
    public bool hasEdge;

    /// <summary>Points that stand out all around.</summary>
    public int spikes;

    /// <summary>Degrees that it turns in a second.</summary>
    public float spin;

    /// <summary>How much it ripples, from 0 to 1: higher, closer and faster.</summary>
    public float tremble;
}
