namespace Grimsquad.Core;

/// <summary>
/// The looks of all signs on the ground. Each meaning has a shape and a colour of its own, so that players know it at a glance:
/// danger is red, as no other sign on the ground is, and lies on top of them all. Its line has broad dark edges, so that it also shows on
/// red and bright ground, and is the broader the harder the hit will be (<c>HitWeight</c>). It is filled, and fenced by light that shows
/// between legs. It grows until it strikes. If that is where the leader stands, its whole area flashes, and others get faint.
/// Fire and poison, which lie for a while, have a thinner line, which only shows close to the leader while enemies crowd around him. Poison
/// is green. Overlapping dangers have one outer edge, and those too far away to hurt the leader aren't drawn;
/// the leader has a broad cream ring, which fills with red light while he stands in a danger (<c>LeaderAlarm</c>);
/// people of the squad or in its care have a teal ring, which turns amber when they are hurt. Its lit part is their health;
/// gear of the squad has a thin, faint line in the squad's colour, with nothing inside, and disappears under a danger;
/// things to take stand in a green beam of light with a soft glow, without any line;
/// enemies and the places they come from have a small violet star.
/// Objectives have long dashes in pale shades of their own colours (<c>ObjectiveKit</c>). Their dark edges are as broad as a danger's.
/// What enemies see is pale yellow light, which ends at walls and water (<c>SightLight</c>).
/// </summary>
public static class GroundSigns
{
    /// <summary>The height in metres of the beam over things to take.</summary>
    public const float BeamHeight = 2.6f;

    private const float PrizeRadius = 0.9f;

    /// <summary>The radius in metres of a person's body.</summary>
    private const float Body = 0.35f;

    // The higher rank hides the lines of the others.
    private const int GearRank = 1, PoisonRank = 2, DangerRank = 3;

    /// <summary>Whether dangers are shown. Nothing can hurt the squad after a victory.</summary>
    public static bool showDangers
    {
        get => GroundRing.warns;
        set => GroundRing.warns = value;
    }

    /// <summary>
    /// Returns the radius of the sign for a danger that hurts everybody whom it touches. People whose feet are outside of it are safe.
    /// </summary>
    /// <param name="reach">The radius of the danger itself, in metres.</param>
    public static float Around(float reach) => reach + Body;

    /// <summary>
    /// Returns the radius of the sign for an area in which somebody of the squad has to be. The line lies inside of the area, so that
    /// people who stand on it are inside, too, and nobody else is.
    /// </summary>
    /// <param name="reach">The radius of the area itself, in metres.</param>
    /// <param name="line">The thickness of the line, in metres.</param>
    public static float Within(float reach, float line) => MathF.Max(0, reach - line);

    /// <summary>Whether a danger that is about to strike reaches a place or comes this many metres close to it.</summary>
    public static bool IsStruck(Vector3 place, float spare) => FindWarning(place, spare, DangerRank) != null;

    /// <summary>Returns a ring that warns of something and reaches a place or comes this many metres close to it.</summary>
    public static GroundRing? FindWarning(Vector3 place, float spare, int leastRank = 0)
    {
        foreach (var ring in GroundRing.shown)
        {
            if (ring.rank >= leastRank && ring.WarnsAt(place, spare))
                return ring;
        }
        return null;
    }

    /// <summary>Shows where the leader stands.</summary>
    public static void MarkLeader(GroundRing ring)
    {
        ring.color = Color.Hex("FFF5DB"); // as his outline
        (ring.radius, ring.thickness) = (0.56f, 0.22f);
        ring.hasArrow = ring.hasEdge = true;
        ring.shine = 0.3f;
        ring.glimmer = 1;
    }

    /// <summary>Shows where somebody of the squad or in its care is.</summary>
    public static void MarkFriend(GroundRing ring)
    {
        ring.color = Palette.Squad;
        ring.radius = 0.5f;
        ring.thickness = 0.09f; // rings of people who sit together overlap
        ring.hasEdge = true;
        ring.shine = 0.12f;
        ring.glimmer = 0.5f;
    }

    /// <summary>Warns of something that is about to strike. Its <see cref="GroundRing.fill"/> should grow to 1 until then.</summary>
    public static void MarkDanger(GroundRing ring)
    {
        ring.color = Palette.Hostile;
        ring.thickness = 0.12f;
        ring.shine = 0.2f;
        ring.hasEdge = true;
        ring.fence = 0.45f;
        ring.overBodies = 0.75f;
        ring.rank = DangerRank;
    }

    /// <summary>
    /// Shows the ground that burns for a while. The flames show it, too, so its line is thin and makes way for what is about to strike. It
    /// has no filling, so that people stand out in the flames.
    /// </summary>
    public static void MarkFire(GroundRing ring)
    {
        MarkDanger(ring);
        (ring.thickness, ring.fence, ring.overBodies) = (0.05f, 0.25f, 0.3f);
        ring.shine = 0;
        ring.stepsBack = true;
    }

    /// <summary>Shows the ground where poison hurts everybody as long as he stays.</summary>
    public static void MarkPoison(GroundRing ring)
    {
        MarkFire(ring);
        ring.color = Palette.Toxic;
        ring.thickness = 0.09f; // a line as thin as that of fire is lost in green air
        (ring.fill, ring.fillOpacity) = (1, 0.5f); // it lies for long, also where the player has to be
        ring.rank = PoisonRank;
    }

    /// <summary>Shows the reach of the squad's own gear.</summary>
    public static void MarkGear(GroundRing ring)
    {
        ring.color = Palette.Squad.WithAlpha(0.45f);
        ring.thickness = 0.05f;
        ring.shine = 0;
        ring.stepsBack = true;
        ring.rank = GearRank;
    }

    /// <summary>Adds the light that invites the player to take an item.</summary>
    /// <param name="height">At which the item hovers, in metres.</param>
    public static GroundRing AddPrize(SceneObject item, float height = 0.95f) => item.AddChild("Light", light =>
        light.transform.localPosition = new Vector3(0, -height, 0)).Add<GroundRing>(static ring =>
    {
        ring.color = Palette.Prize;
        ring.radius = PrizeRadius;
        ring.thickness = ring.shine = 0;
        ring.beam = BeamHeight;
    });

    /// <summary>Lets the beam over a thing to take shrink to a small glow while it isn't wanted, and grow again.</summary>
    public static void ShowWanted(GroundRing prize, bool isWanted)
    {
        const float Glow = 0.3f, GrowthPerSecond = 8; // in metres
        float step = GrowthPerSecond * Time.delta;
        prize.beam += Math.Clamp((isWanted ? BeamHeight : Glow) - prize.beam, -step, step);
        prize.radius = PrizeRadius * (0.5f + 0.5f * prize.beam / BeamHeight);
    }

    /// <summary>Marks an enemy, or the place where enemies come from.</summary>
    public static void MarkEnemy(GroundRing ring)
    {
        ring.color = Palette.Giant;
        ring.thickness = 0.08f;
        ring.spikes = 10;
        ring.spin = 20;
        ring.shine = 0.2f;
    }
}
