using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Content;

/// <summary>What the attacks of several kinds of enemies have in common.</summary>
internal static class AttackParts
{
    private const int Gusts = 4;

    /// <summary>Metres by which others may be nearer while guns that aim by themselves still prefer carriers.</summary>
    private const int CarrierPriority = 4;

    private static readonly Lazy<Mesh> Star = new(static () => MeshBuilder.Make(static star =>
    {
        star.Cylinder(0, 0, -0.15f, 0, 0, 0.09f, 4, Palette.Lamp.Glowing(0.6f));
        star.Cylinder(0, 0, 0, 0.09f, 0.15f, 0, 4, Palette.Lamp.Glowing(0.9f));
    }));

    /// <summary>Lets the enemy throw. It aims at where its target will be, so running alone doesn't save anybody.</summary>
    /// <param name="range">In metres.</param>
    /// <param name="pause">Seconds from one throw to the next.</param>
    /// <param name="speed">Metres per second.</param>
    public static void Throw(SceneObject enemy, Strain strain, float range, float pause, float speed)
    {
        var attack = enemy.Get<AIAttackHandler>()!;
        attack.attackType = AIAttackHandler.AttackType.MELEE_AND_RANGED;
        attack.rangedDamage = strain.thrown;
        attack.applyPredictionToTargetPoint = true;
        attack.bulletPoolId = strain.throws;
        attack.bulletSpawnPoint = Cast.Hang(enemy, "Throwing hand", Bones.Weapon).transform;
        attack.rangedAttackRange = range;
        attack.rangedDelayBetweenAttacks = pause;
        attack.bulletMovementSpeed = speed;
    }

    /// <summary>Makes the enemy carry an item that the player is after, with a mark above its head.</summary>
    public static void CarryItem(SceneObject enemy, IconSet what)
    {
        enemy.Add<XmasPresentMark>();
        enemy.Get<AttackTarget>()!.defaultPriority = CarrierPriority;
        // The player has to chase it.
        enemy.Add<RetreatAIAction>(static retreat => (retreat.retreatCheckDistance, retreat.retreatDistance) = (4, 7));
        enemy.Add<FloatingMark>(mark => mark.icon = what);
        enemy.Get<HealthHandler>()!.displayDamageYOffset = -0.8f; // below the mark
    }

    /// <summary>Makes the death of a heavy enemy louder and larger.</summary>
    public static void BurstOnDeath(SceneObject enemy)
    {
        var health = enemy.Get<HealthHandler>()!;
        (health.BasicDeathSound, health.deathEffectScale) = (SoundIds.SOUND_ORGANIC_BLOWUP, 1.5f);
    }

    /// <summary>Adds stars that circle around the enemy's head while it is dazed, switched off.</summary>
    public static SceneObject AddStars(SceneObject enemy) => enemy.AddChild("Stars", static ring =>
    {
        const int Count = 5;
        ring.SetActive(false);
        ring.transform.localPosition = new Vector3(0, 1.95f, 0);
        ring.Add<Whirling>(static round => round.speed = 260);
        for (int i = 0; i < Count; i++)
        {
            float heading = i * 360f / Count;
            ring.AddChild("Star", star =>
            {
                star.transform.localPosition = Headings.ToDirection(heading) * 0.5f;
                star.Add<MeshRenderer>(static renderer => (renderer.mesh, renderer.castsShadow) = (Star.Value, false));
            });
        }
    });

    /// <summary>Adds a ring on the ground around the enemy, switched off.</summary>
    public static SceneObject AddMark(SceneObject enemy, string name,
        float radius, Color color, float shine = 0.5f) => enemy.AddChild(name, mark =>
    {
        mark.SetActive(false);
        mark.Add<GroundRing>(ring =>
        {
            ring.radius = radius;
            ring.color = color;
            ring.shine = shine;
            ring.spin = 90;
        });
    });

    /// <summary>Adds the lane with arrows on the ground that shows where the charge leads.</summary>
    public static ChargeIndicatorArrows AddLane(SceneObject enemy)
    {
        const int Arrows = 9;
        const float ArrowWidth = 0.36f, ArrowLength = 0.3f, Edge = 0.06f;
        var row = enemy.AddChild("Arrows", static row => row.transform.localPosition = new Vector3(0, 0.06f, 0));
        var arrows = new ChargeIndicatorArrow[Arrows];
        for (int i = 0; i < Arrows; i++)
        {
            row.AddChild("Arrow", child =>
            {
                child.SetActive(false);
                var line = child.Add<LineRenderer>(static arrow =>
                {
                    arrow.isLocal = true;
                    arrow.isFlat = true;
                    arrow.width = 0.2f;
                    arrow.edge = Edge;
                    arrow.SetPoints([new(-ArrowWidth, 0, -ArrowLength), Vector3.Zero, new(ArrowWidth, 0, -ArrowLength)]);
                });
                arrows[i] = child.Add<ChargeIndicatorArrow>(arrow => arrow.Arrow = line);
                arrows[i].SetColor(Palette.Hostile);
            });
        }
        var band = arrows[0].sceneObject.AddChild("Lane").Add<LineRenderer>(static lane =>
        {
            lane.isLocal = true;
            lane.isFlat = true;
            lane.color = Palette.Hostile.WithAlpha(0.22f);
            lane.pointCount = 2;
        });
        var border = arrows[0].sceneObject.AddChild("Border").Add<LineRenderer>(static line =>
        {
            line.isLocal = line.isFlat = line.isClosed = true;
            line.width = 0.08f;
            line.edge = Edge;
            line.color = Palette.Hostile;
            line.pointCount = 4;
        });
        return row.Add<ChargeIndicatorArrows>(set =>
        {
            (set.Arrows, set.Lane, set.Border) = (arrows, band, border);
            set.ShowDelay = 0.05f;
            set.ShowTime = 0.25f;
        });
    }

    /// <summary>Adds the dust behind a charging enemy, switched off.</summary>
    public static SceneObject AddChargeDust(SceneObject enemy) => enemy.AddChild("Charge", static charge =>
    {
        charge.SetActive(false);
        charge.transform.localPosition = new Vector3(0, 0.1f, 0);
        charge.Add<ParticleEmitter>(static dust =>
        {
            Effects.Burst(dust, ParticleShape.Puff, 0, Gradient.Fading(Palette.Paving.WithAlpha(0.8f), 0.3f),
                size: (0.18f, 0.32f), speed: (0.3f, 1), spread: 180, lifetime: (0.4f, 0.7f), growth: 2, drag: 2);
            dust.rate = 34;
            dust.radius = 0.3f;
            dust.isLooping = true;
            dust.most = 40;
            dust.duration = 1;
        });
    });

    /// <summary>Adds a funnel of wind and dust, switched off, with a ring at the radius that hurts.</summary>
    public static SceneObject AddWind(SceneObject enemy, float radius, float dustPerSecond) => enemy.AddChild("Wind", wind =>
    {
        wind.SetActive(false);
        wind.Add<GroundRing>(ring =>
        {
            GroundSigns.MarkDanger(ring);
            ring.radius = GroundSigns.Around(radius);
            ring.fill = 1;
            ring.dashes = 9;
            ring.spin = 540;
        });
        for (int i = 0; i < Gusts; i++)
            AddGust(wind, radius * float.Lerp(0.5f, 1, i / (Gusts - 1f)), 0.25f + i * 0.4f, i * 137);
        wind.AddChild("Dust", dust =>
        {
            dust.transform.localRotation = Headings.ToRotation(-90, 0, 0);
            dust.Add<ParticleEmitter>(emitter =>
            {
                Effects.Burst(emitter, ParticleShape.Puff, 0, Gradient.Fading(Palette.Cream.WithAlpha(0.55f), 0.3f), size: (0.12f, 0.26f),
                    speed: (1.2f, 2.6f), spread: 35, lifetime: (0.4f, 0.8f), growth: 2.2f, spin: 300);
                emitter.rate = dustPerSecond;
                emitter.most = 40;
                emitter.radius = radius * 0.8f;
                emitter.isLooping = true;
                emitter.duration = 1;
            });
        });
    });

    /// <summary>Adds a band of wind that runs most of the way around and thins out at its end.</summary>
    private static void AddGust(SceneObject wind, float radius, float height, float heading) => wind.AddChild("Gust", gust =>
    {
        const int Points = 14;
        const float Length = 250;
        gust.transform.localPosition = new Vector3(0, height, 0);
        gust.Add<Whirling>(round => (round.speed, round.start) = (900 - height * 200, heading));
        gust.Add<LineRenderer>(band =>
        {
            band.isLocal = true;
            band.startWidth = 0.16f;
            band.endWidth = 0.02f;
            band.color = Gradient.Fading(Palette.Cream.WithAlpha(0.85f), 0.2f);
            band.pointCount = Points;
            for (int i = 0; i < Points; i++)
                band.points[i] = Headings.ToDirection(-i * Length / (Points - 1)) * radius - new Vector3(0, i * 0.25f / Points, 0);
        });
    });

    /// <summary>Rotates at a constant speed, whatever its parent does.</summary>
    public sealed class Whirling : Component
    {
        /// <summary>Degrees per second.</summary>
        public float speed;
        public float start;

        protected override void LateUpdate() => transform.rotation = Headings.ToRotation((start + Time.now * speed) % 360);
    }
}
