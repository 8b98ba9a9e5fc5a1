namespace Grimsquad.Platform;

/// <summary>A ring on the ground, for example at a fighter's feet or around a landing zone.</summary>
public sealed class GroundRing : Visible<GroundRing>
{
    public float radius = 0.6f;
    public float thickness = 0.15f;
    public Color color = Color.White;

    /// <summary>The lit part of the ring, for example a fighter's health; the rest is dark.</summary>
    public float share = 1;

    /// <summary>The brightness of the ground inside the ring.</summary>
    public float shine = 0.3f;

    /// <summary>How visible the ring is through people in front of it.</summary>
    public float glimmer;

    /// <summary>How visible the ring is over the bodies that lie or stand on it.</summary>
    public float overBodies;

    /// <summary>
    /// Whether it makes way for more urgent signs. It gets thin and faint while enemies press the player, and disappears under a warning.
    /// A warning that steps back only stays where he is close to it.
    /// </summary>
    public bool stepsBack;

    /// <summary>The share of the radius that is filled with colour.</summary>
    public float fill;

    /// <summary>The opacity of the filling, as a share of a danger's.</summary>
    public float fillOpacity = 1;

    /// <summary>The height in metres of a fence of light on the ring, which shows between legs.</summary>
    public float fence;

    /// <summary>
    /// Lines end where they enter an area of the same or a higher rank, so that overlapping areas share one outer edge. Rings of rank 0
    /// are always whole.
    /// </summary>
    public int rank;

    /// <summary>The height in metres of a beam of light in the middle, with a soft glow around it.</summary>
    public float beam;

    /// <summary>Whether an arrow points along the object's z axis.</summary>
    public bool hasArrow;

    /// <summary>The number of dashes; 0 draws a closed ring.</summary>
    public int dashes;

    /// <summary>Whether the line has a dark edge, which keeps it visible on ground of the same colour.</summary>
    public bool hasEdge;

    /// <summary>The number of spikes around the ring.</summary>
    public int spikes;

    /// <summary>The rotation in degrees a second.</summary>
    public float spin;

    /// <summary>The strength of the ripples, from 0 to 1. Stronger ripples are higher, closer together and faster.</summary>
    public float tremble;

    /// <summary>
    /// Metres outside of a danger's line that still count as inside, so that nobody is safe one moment and hit the next.
    /// </summary>
    public const float Edge = 0.1f;

    private static readonly SceneValue<bool> Warns = new(static () => true);

    /// <summary>Whether warnings are drawn at all, for every ring.</summary>
    public static ref bool warns => ref Warns.value;

    /// <summary>Whether the ring warns of something. Only warnings have a fence.</summary>
    public bool isWarning => fence > 0 && warns;

    /// <summary>Whether the ring is a warning while none are drawn.</summary>
    public bool isSilenced => fence > 0 && !warns;

    /// <summary>Whether the ring warns of something that reaches a place, or comes this many metres close to it.</summary>
    public bool WarnsAt(Vector3 place, float spare) =>
        isWarning && Vector3.Distance(transform.position with { Y = place.Y }, place) < radius + spare;

    /// <summary>Whether somebody at a place has to leave it at once, because what the ring warns of is about to strike there.</summary>
    public bool Threatens(Vector3 place) => !stepsBack && WarnsAt(place, Edge);

    /// <summary>Whether any ring threatens a place. Less important signs step back then.</summary>
    public static bool IsThreatened(Vector3 place)
    {
        foreach (var ring in shown)
        {
            if (ring.Threatens(place))
                return true;
        }
        return false;
    }
}
