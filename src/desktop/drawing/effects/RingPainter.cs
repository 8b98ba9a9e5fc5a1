namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws the rings that mark places on the ground.</summary>
internal sealed class RingPainter(EffectBatch batch)
{
    private const float Lift = 0.09f;
    private const int Steps = 40, FineSteps = 120;

    /// <summary>
    /// The width in metres of the dark edge on both sides of a line, and its opacity: usually, and for what has to be seen at once on red,
    /// bright and dark ground, which is what is about to strike, and the dashes of an objective.
    /// </summary>
    private const float Edge = 0.05f, EdgeCover = 0.55f, BroadEdge = 0.09f, BroadEdgeCover = 0.9f;

    // The opacity of:
    private const float FillCover = 0.34f; // a filled disc
    private const float FenceCover = 0.5f; // a fence at its foot
    private const float GlowCover = 0.9f; // the glow around a beam
    private const float BeamCover = 0.4f; // each layer of a beam

    /// <summary>The widths of a beam's layers as shares of the ring's radius. Together they look soft.</summary>
    private static readonly float[] BeamWidths = [0.75f, 0.5f, 0.3f];

    /// <summary>
    /// The ripples of a trembling ring: their height in metres, and their number in radians along the ring and per second.
    /// </summary>
    private const float RippleHeight = 0.3f, Ripples = 108, RippleSpeed = 10;

    // While enemies press the leader, the share that a ring which steps back keeps:
    private const float FaintInPress = 0.3f; // of its opacity
    private const float ThinInPress = 0.7f; // of its line's thickness

    // In metres from the leader to the edge of a danger:
    private const float NearDanger = 3.5f; // from which on its sign fades
    private const float FarDanger = 6; // from which on it isn't drawn. He needs more than a second to run there
    private const float NoLeader = 1e5f; // from which on there is no leader in the picture

    // What is left of these distances for dangers that step back: usually, and in a press.
    private const float LyingDanger = 0.6f, LyingDangerInPress = 0.4f;

    // While a danger is about to strike the leader:
    private const float Beside = 0.35f; // the share of their opacity that other dangers keep
    private const float WiderLine = 2; // how much thicker its line is; it only grows outwards
    private const float Flashes = 3; // of its area, per second
    private const float FaintAlarm = 0.4f, BrightAlarm = 0.75f; // the area's opacity between two flashes, and at their height

    /// <summary>Fainter areas hide no lines.</summary>
    private const float HidesFrom = 0.2f;

    private static readonly Color Unlit = Color.Hex("1D1830CC");

    /// <summary>The rings that may hide a part of the current ring's line.</summary>
    private readonly List<GroundRing> _above = [];

    private Vector3 _leader;
    private float _press;

    /// <summary>Whether something is about to strike the leader, so that he has to leave his place at once.</summary>
    public bool isLeaderThreatened { get; private set; }

    /// <param name="leader">The leader's place, or a very distant one if there is none.</param>
    /// <param name="press">How hard enemies press him, from 0 to 1.</param>
    public void Watch(Vector3 leader, float press) =>
        (_leader, _press, isLeaderThreatened) = (leader, press, GroundRing.IsThreatened(leader));

    public void Draw(GroundRing ring)
    {
        var center = ring.transform.position + new Vector3(0, Lift, 0);
        float radius = ring.radius, turn = Time.now * ring.spin * Headings.DegreesToRadians, room = RoomOf(ring);
        float clarity = ClarityOf(ring);
        if (clarity <= 0)
            return;
        room *= clarity;
        FindAbove(ring);
        if (ring.shine > 0 && ring.thickness <= 0)
            DrawPool(ring, center);
        else if (ring.shine > 0)
            batch.Ring(center, radius * 0.45f, radius, EffectBatch.Paint(ring.color.WithAlpha(0)),
                EffectBatch.Paint(ring.color.WithAlpha(ring.shine * ring.color.a * room)), Steps);
        if (ring.fill > 0)
            DrawFill(ring, center, room);
        if (ring.beam > 0)
            DrawBeam(ring, center);

        if (ring.thickness > 0)
            DrawArc(ring, center, turn, clarity);
        if (ring.fence > 0)
            DrawFence(ring, center, room);
        if (ring.hasArrow)
            DrawArrow(center, ring.transform.forward with { Y = 0 }, radius + ring.thickness, ring.color);
        for (int i = 0; i < ring.spikes; i++)
            DrawSpike(center, i * MathF.Tau / ring.spikes + turn, radius + ring.thickness * 0.8f, ring.color);
    }

    /// <summary>Draws the faint part of a ring that shows through a crowd.</summary>
    public void DrawThrough(GroundRing ring, float strength)
    {
        float clarity = ClarityOf(ring);
        if (clarity <= 0)
            return;
        FindAbove(ring);
        DrawArc(ring, ring.transform.position + new Vector3(0, Lift, 0), Time.now * ring.spin * Headings.DegreesToRadians,
            strength * clarity);
    }

    /// <summary>
    /// Draws a danger that is about to strike the leader: its whole area flashes, so that it can't be taken for the ring at his feet.
    /// </summary>
    public void DrawAlarm(GroundRing ring)
    {
        if (!ring.Threatens(_leader))
            return;
        float flash = 0.5f + 0.5f * MathF.Cos(Time.now * Flashes * MathF.Tau);
        uint paint = EffectBatch.Paint(ring.color.WithAlpha(float.Lerp(FaintAlarm, BrightAlarm, flash)));
        batch.Disc(ring.transform.position + new Vector3(0, Lift, 0), new Vector3(ring.radius, 0, 0), new Vector3(0, 0, ring.radius),
            paint, paint, Steps);
    }

    private void FindAbove(GroundRing ring)
    {
        _above.Clear();
        if (ring.rank == 0)
            return;
        foreach (var other in GroundRing.shown)
        {
            if (other != ring && other.rank >= ring.rank
                && Vector3.Distance(ring.transform.position, other.transform.position) < ring.radius + other.radius
                && ClarityOf(other) > HidesFrom)
                _above.Add(other);
        }
    }

    private bool IsCovered(Vector3 place)
    {
        foreach (var other in _above)
        {
            var way = place - other.transform.position;
            if (way.X * way.X + way.Z * way.Z < other.radius * other.radius)
                return true;
        }
        return false;
    }

    /// <summary>Returns a smaller share the more rings of other ranks overlap it, so that their fillings together hide nothing.</summary>
    private static float RoomOf(GroundRing ring)
    {
        if (ring.fill <= 0 && ring.fence <= 0)
            return 1;
        float others = 0;
        foreach (var other in GroundRing.shown)
        {
            if (other == ring || ring.rank > 0 && other.rank == ring.rank || other.fill <= 0 && other.fence <= 0)
                continue;
            float reach = ring.radius + other.radius;
            others += Math.Clamp(2 - 2 * Vector3.Distance(ring.transform.position, other.transform.position) / reach, 0, 1);
        }
        return 1 / (1 + others);
    }

    /// <summary>
    /// Returns how visible a ring is. Warnings fade with their distance from the leader. Rings that step back disappear under a warning,
    /// except for areas that are much larger.
    /// </summary>
    private float ClarityOf(GroundRing ring)
    {
        if (ring.isSilenced)
            return 0;
        if (ring.isWarning)
        {
            float distance = Vector3.Distance(ring.transform.position, _leader);
            float reach = ring.stepsBack ? float.Lerp(LyingDanger, LyingDangerInPress, _press) : 1;
            float share = isLeaderThreatened && !ring.Threatens(_leader) ? Beside : 1;
            return distance > NoLeader ? 1
                : share * Math.Clamp((FarDanger * reach + ring.radius - distance) / ((FarDanger - NearDanger) * reach), 0, 1);
        }
        if (!ring.stepsBack)
            return 1;
        float clarity = float.Lerp(1, FaintInPress, _press);
        foreach (var other in GroundRing.shown)
        {
            if (other.isWarning && ring.radius < 2 * other.radius)
                clarity = MathF.Min(clarity, Vector3.Distance(ring.transform.position, other.transform.position) / other.radius - 1);
        }
        return clarity;
    }

    /// <summary>Draws light without an edge, because the ring has no line.</summary>
    private void DrawPool(GroundRing ring, Vector3 center)
    {
        const float Bright = 0.5f, Faint = 1.3f; // as shares of the radius
        uint light = EffectBatch.Paint(ring.color.WithAlpha(ring.shine * ring.color.a)), clear = EffectBatch.Paint(ring.color.WithAlpha(0));
        batch.Disc(center, new Vector3(ring.radius * Bright, 0, 0), new Vector3(0, 0, ring.radius * Bright), light, light, Steps);
        batch.Ring(center, ring.radius * Bright, ring.radius * Faint, light, clear, Steps);
    }

    /// <summary>
    /// Draws the filled disc, without what is nearer to another disc of the same rank. Overlapping discs thus become one even area.
    /// </summary>
    private void DrawFill(GroundRing ring, Vector3 center, float room)
    {
        const int Most = Steps + 32; // each cut adds one corner at most
        uint paint = EffectBatch.Paint(ring.color.WithAlpha(FillCover * ring.fillOpacity * ring.color.a * room));
        float radius = FilledRadius(ring);
        Span<Vector3> corners = stackalloc Vector3[Most], cut = stackalloc Vector3[Most];
        int count = Steps;
        for (int i = 0; i < Steps; i++)
            corners[i] = OnGround(i * MathF.Tau / Steps) * radius;
        foreach (var other in _above)
        {
            if (other.rank != ring.rank || count == 0 || count == Most)
                continue;
            var way = (other.transform.position - ring.transform.position) with { Y = 0 };
            float otherRadius = FilledRadius(other);
            count = Cut(corners[..count], cut, way, (way.LengthSquared() + radius * radius - otherRadius * otherRadius) / 2);
            var full = corners;
            corners = cut;
            cut = full;
        }
        for (int i = 2; i < count; i++)
            batch.Triangle(center + corners[0], center + corners[i - 1], center + corners[i], paint, paint, paint);

        static float FilledRadius(GroundRing ring) => ring.radius * MathF.Min(1, ring.fill);
    }

    /// <summary>Keeps the part of a convex area that reaches less far than a limit in a direction. Returns its number of corners.</summary>
    private static int Cut(ReadOnlySpan<Vector3> corners, Span<Vector3> kept, Vector3 direction, float limit)
    {
        int count = 0;
        var last = corners[^1];
        float lastBeyond = Vector3.Dot(last, direction) - limit;
        foreach (var corner in corners)
        {
            float beyond = Vector3.Dot(corner, direction) - limit;
            if (beyond > 0 != lastBeyond > 0)
                kept[count++] = Vector3.Lerp(last, corner, lastBeyond / (lastBeyond - beyond));
            if (beyond <= 0)
                kept[count++] = corner;
            (last, lastBeyond) = (corner, beyond);
        }
        return count;
    }

    private void DrawFence(GroundRing ring, Vector3 center, float room)
    {
        uint foot = EffectBatch.Paint(ring.color.WithAlpha(FenceCover * ring.color.a * room)), clear = EffectBatch.Paint(Color.Clear);
        var top = new Vector3(0, ring.fence, 0);
        var last = center + OnGround(0) * ring.radius;
        for (int i = 1; i <= Steps; i++)
        {
            var next = center + OnGround(i * MathF.Tau / Steps) * ring.radius;
            if (!IsCovered((last + next) / 2))
                batch.Quad(last, next, next + top, last + top, foot, clear);
            last = next;
        }
    }

    private void DrawBeam(GroundRing ring, Vector3 center)
    {
        var color = ring.color;
        uint glow = EffectBatch.Paint(color.WithAlpha(GlowCover * color.a)), clear = EffectBatch.Paint(Color.Clear);
        batch.Disc(center, new Vector3(ring.radius, 0, 0), new Vector3(0, 0, ring.radius), glow, clear, Steps);

        var top = center + new Vector3(0, ring.beam, 0);
        uint layer = EffectBatch.Paint(color.WithAlpha(BeamCover * color.a));
        foreach (float width in BeamWidths)
            batch.Beam(center, top, width * ring.radius, width * ring.radius, layer, clear);
    }

    private void DrawArc(GroundRing ring, Vector3 center, float turn, float strength)
    {
        int steps = ring.dashes > 0 ? ring.dashes : _above.Count > 0 ? FineSteps : Steps;
        float length = MathF.Tau / steps, seen = ring.dashes > 0 ? 0.62f : 1;
        var light = ring.color;
        var dark = ring.dashes > 0 ? ring.color.WithAlpha(ring.color.a * 0.5f) : Color.Mix(Unlit, ring.color, 0.3f);
        uint lit = EffectBatch.Paint(light.WithAlpha(light.a * strength)), unlit = EffectBatch.Paint(dark.WithAlpha(dark.a * strength));
        bool isBold = ring.isWarning && !ring.stepsBack || ring.dashes > 0;
        float rim = isBold ? BroadEdge : Edge;
        uint edge = EffectBatch.Paint(Unlit.WithAlpha((isBold ? BroadEdgeCover : EdgeCover) * light.a * strength));
        float thickness = ring.thickness
            * (ring.stepsBack ? float.Lerp(1, ThinInPress, _press) : ring.Threatens(_leader) ? WiderLine : 1);
        float ends = ring.dashes > 0 ? rim / ring.radius : 0; // a closed ring with dark ends would look like tape
        for (int i = 0; i < steps; i++)
        {
            // The gap between the ends of the arc faces the usual camera.
            float from = turn + MathF.PI * 1.25f + i * length;
            var (a, b) = (OnGround(from), OnGround(from + length * seen));
            if (ring.tremble > 0)
                (a.Y, b.Y) = (Ripple((float)i / steps), Ripple((i + seen) / steps));
            if (IsCovered(center + OnGround(from + length / 2) * ring.radius))
                continue;
            uint paint = i < ring.share * steps ? lit : unlit;
            if (ring.hasEdge)
                Stretch(OnGround(from - ends), OnGround(from + length * seen + ends), rim, edge);
            Stretch(a, b, 0, paint);
        }

        float Ripple(float share) =>
            ring.tremble * RippleHeight / ring.radius * MathF.Max(0, MathF.Sin(ring.tremble * (Ripples * share + RippleSpeed * Time.now)));

        void Stretch(Vector3 a, Vector3 b, float wider, uint paint)
        {
            float inner = ring.radius - wider, outer = ring.radius + thickness + wider;
            batch.Quad(center + a * inner, center + b * inner, center + b * outer, center + a * outer, paint, paint);
        }
    }

    private void DrawArrow(Vector3 center, Vector3 ahead, float from, Color color)
    {
        if (ahead.LengthSquared() < 1e-6f)
            return;
        ahead = Vector3.Normalize(ahead);
        var side = new Vector3(ahead.Z, 0, -ahead.X) * 0.24f;
        var foot = center + ahead * (from + 0.09f);
        uint paint = EffectBatch.Paint(color);
        batch.Triangle(foot + side, foot - side, foot + ahead * 0.36f, paint, paint, EffectBatch.Paint(Color.White.WithAlpha(color.a)));
    }

    private void DrawSpike(Vector3 center, float angle, float from, Color color)
    {
        var ahead = OnGround(angle);
        var side = new Vector3(ahead.Z, 0, -ahead.X) * 0.17f;
        uint paint = EffectBatch.Paint(color);
        batch.Triangle(center + ahead * from - side, center + ahead * from + side, center + ahead * (from + 0.42f),
            paint, paint, EffectBatch.Paint(Color.White.WithAlpha(color.a)));
    }

    private static Vector3 OnGround(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new Vector3(sin, 0, cos);
    }
}
