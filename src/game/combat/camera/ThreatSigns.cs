namespace Grimsquad.Combat;

/// <summary>
/// Points to the few enemies who can hurt the player first, but whom he can't see at all: they are outside the picture's
/// <see cref="FreePart"/>, at whose edge the signs stand. A skull tells them from the arrows that show the way. If no enemy at all is in
/// that part, a sign shows from where the nearest hunter comes. Enemies in nearly the same direction share one. Giants who hunt the
/// player have a larger one, also from further away. It has the colour of their ring, and a second tip while they are dazed. An enemy to
/// whom an objective's arrow leads has a sign only while he is about to reach the player.
/// </summary>
public sealed class ThreatSigns : Graphic
{
    private const float LookSeconds = 0.1f, StaySeconds = 0.3f, FadeSeconds = 0.15f;

    /// <summary>The number of signs for ordinary enemies; giants always have one.</summary>
    private const int Most = 2;

    /// <summary>How long before an attack its sign comes, and up to how many metres away.</summary>
    private const float WarningSeconds = 2, Reach = 18;

    /// <summary>Metres within which a hunter has a sign if no enemy is in the picture.</summary>
    private const float FarReach = 32;

    /// <summary>The distance of a sign's tip from the edge, in canvas units.</summary>
    private const float Margin = 26;

    /// <summary>Enemies within this many degrees share a sign.</summary>
    private const float SameWay = 40;

    /// <summary>The share of the way to its next place that a sign moves in a second.</summary>
    private const float Pace = 12;

    private const float Length = 17, Width = 9, Edge = 5;

    /// <summary>The size of the skull, the radius of the plate behind it, and its distance from the last tip.</summary>
    private const float Skull = 36, Plate = 23, SkullBehind = 38;

    /// <summary>The factor on the size of a giant's sign, and the distance between its two tips, as a share of their length.</summary>
    private const float GiantSize = 1.7f, TipsApart = 1.1f;

    /// <summary>The height of a head in metres. An enemy whose head is seen needs no sign.</summary>
    private const float Head = 1.7f, GiantsHead = 2.8f;

    private readonly List<ObjectInfo> _near = [];
    private readonly Sign[] _signs = new Sign[3];

    /// <summary>The hidden enemies who come first, and the seconds until they can hit.</summary>
    private readonly (ObjectInfo? enemy, float seconds)[] _first = new (ObjectInfo?, float)[Most];
    private float _nextLook;

    private struct Sign
    {
        public SceneObject? enemy;

        /// <summary>The direction in the picture, in degrees clockwise from its top.</summary>
        public float heading;
        public float alpha, staysUntil;
        public HealthHandler? giant;
    }

    public ThreatSigns() => takesPointer = false;

    private Rect free => FreePart.Of(rectTransform.rect).Grow(-Margin);

    protected override void LateUpdate()
    {
        if (Fight.Instance is not { player: { } player } fight || Camera.main is not { } eye)
            return;
        if (Time.now >= _nextLook)
        {
            _nextLook = Time.now + LookSeconds;
            if (!fight.isWon && player.Get<HealthHandler>()?.isDead() == false)
                Look(player, eye);
        }
        foreach (ref var icon in _signs.AsSpan())
        {
            if (icon.enemy.IsAlive() && icon.enemy.activeSelf)
                icon.heading += Headings.Between(icon.heading, HeadingTo(icon.enemy, eye)) * MathF.Min(1, Pace * Time.delta);
            icon.alpha = Motion.Approach(icon.alpha, Time.now < icon.staysUntil ? 1 : 0, FadeSeconds);
        }
    }

    protected override void Draw(Painter painter)
    {
        var (middle, radii) = (free.center, free.size / 2);
        var covered = SignOrder.banner;
        var banner = Rect.Between(rectTransform.FromScreen(covered.min), rectTransform.FromScreen(covered.max));
        foreach (ref var icon in _signs.AsSpan())
        {
            if (icon.alpha <= 0)
                continue;
            float alpha = icon.alpha;
            var ahead = Headings.ToDirection(icon.heading);
            Vector2 way = new(ahead.X, ahead.Z), aside = new(-way.Y, way.X),
                end = middle + way / MathF.Max(MathF.Abs(way.X / radii.X), MathF.Abs(way.Y / radii.Y));
            bool isGiant = icon.giant.IsAlive(), isDazed = isGiant && icon.giant!.isDazedGiant;
            float size = isGiant ? GiantSize : 1, length = Length * size;
            var color = isDazed ? Palette.Lamp : isGiant ? Palette.Giant : Palette.Hostile;
            var toSkull = way * ((SkullBehind + (isDazed ? Length * TipsApart : 0)) * size);
            if (way.Y > 0 && Rect.Around(end - toSkull, new Vector2(2 * Plate * size)).Intersects(banner))
                end -= way * ((end.Y + 2 * Edge - banner.bottom) / way.Y);
            var skull = end - toSkull;
            painter.Disc(skull, Plate * size, Palette.Ink.WithAlpha(alpha));
            painter.Sprite(skull.X, skull.Y, Skull * size, Icons.Skull.solid, Color.White.WithAlpha(alpha));
            AddTip(end);
            if (isDazed)
                AddTip(end - way * (length * TipsApart));

            void AddTip(Vector2 tip)
            {
                AddLines(tip, (Width + 2 * Edge) * size, Palette.Ink);
                AddLines(tip, Width * size, color);
            }

            void AddLines(Vector2 tip, float width, Color color)
            {
                painter.Line(tip + (aside - way) * length, tip, width, color.WithAlpha(alpha));
                painter.Line(tip - (aside + way) * length, tip, width, color.WithAlpha(alpha));
            }
        }
    }

    private void Look(SceneObject player, Camera eye)
    {
        LevelInfo.Instance?.getAliveObjectsInArea(player.transform.position, FarReach, HealthType.TYPE_HOSTILE, _near);
        var (nearest, way, isCalm) = (default(ObjectInfo), FarReach, true);
        Array.Fill(_first, (null, WarningSeconds));
        foreach (var enemy in _near)
        {
            float distance = Vector3.Distance(enemy.obj.transform.position, player.transform.position);
            bool isHidden = IsHidden(enemy, eye);
            isCalm &= isHidden;
            if (isHidden && distance < Reach && SecondsToHit(enemy, player, distance) is < WarningSeconds and var seconds)
            {
                if (enemy.healthHandler!.isGiant)
                    Point(enemy, HeadingTo(enemy.obj, eye));
                else
                    Enter(enemy, seconds);
                isCalm = false;
            }
            else if (distance < way && enemy.aiController?.target == player)
            {
                (nearest, way) = (enemy, distance);
            }
        }
        foreach (var (enemy, _) in _first)
        {
            if (enemy != null)
                Point(enemy, HeadingTo(enemy.obj, eye));
        }
        if (isCalm && nearest != null && !HasArrow(nearest))
            Point(nearest, HeadingTo(nearest.obj, eye));
    }

    /// <summary>Enters an enemy in the order of those who come first.</summary>
    private void Enter(ObjectInfo enemy, float seconds)
    {
        var entry = (enemy, seconds);
        for (int i = 0; i < Most; i++)
        {
            if (entry.seconds < _first[i].seconds)
                (entry, _first[i]) = (_first[i]!, entry);
        }
    }

    private static bool HasArrow(ObjectInfo enemy) => Fight.Instance?.briefing.isArrowFor?.Invoke(enemy.obj) == true;

    /// <summary>Seconds until an enemy who is after the player can hit him. Giants without an arrow can at any time.</summary>
    private static float SecondsToHit(ObjectInfo enemy, SceneObject player, float distance) =>
        enemy is not { aiController: { } mind, attackHandler: { } attack, healthHandler: { } health } || mind.target != player
            ? float.PositiveInfinity
            : health.isGiant && !HasArrow(enemy) ? 0 : Math.Max(0, distance - attack.GetRange()) / mind.baseSpeed;

    private static bool IsHidden(ObjectInfo enemy, Camera eye) => !FreePart.onScreen.Contains(Find(enemy.obj, eye))
        && !FreePart.onScreen.Contains(Find(enemy.obj, eye, enemy.healthHandler is { isGiant: true } ? GiantsHead : Head));

    /// <summary>A part of an enemy's body on the screen, also while it leaps: its middle, or the one at a height in metres.</summary>
    private static Vector2 Find(SceneObject enemy, Camera eye, float height = 1)
    {
        var place = eye.WorldToScreen(enemy.transform.position with { Y = height });
        return new Vector2(place.X, place.Y);
    }

    private float HeadingTo(SceneObject enemy, Camera eye)
    {
        var way = rectTransform.FromScreen(Find(enemy, eye)) - free.center;
        return Headings.Of(new Vector3(way.X, 0, way.Y));
    }

    /// <summary>Keeps the sign that points there already, or uses a free one. A giant takes over the sign of others.</summary>
    private void Point(ObjectInfo info, float heading)
    {
        var (enemy, giant) = (info.obj, info.healthHandler!.isGiant ? info.healthHandler : null);
        int unused = -1;
        for (int i = 0; i < _signs.Length; i++)
        {
            ref var icon = ref _signs[i];
            if (icon.alpha <= 0 && Time.now >= icon.staysUntil)
            {
                unused = i;
            }
            else if (icon.enemy == enemy || MathF.Abs(Headings.Between(icon.heading, heading)) < SameWay)
            {
                if (giant != null || !icon.giant.IsAlive() || Time.now >= icon.staysUntil)
                    (icon.enemy, icon.giant, icon.staysUntil) = (enemy, giant, Time.now + StaySeconds);
                return;
            }
        }
        if (unused >= 0)
            _signs[unused] = new Sign { enemy = enemy, giant = giant, heading = heading, staysUntil = Time.now + StaySeconds };
    }
}
