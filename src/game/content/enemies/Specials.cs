/*
 * Equips enemies with special attacks. Each public method adds AI actions and fills them with
 * damage, times, sounds and effects; the private methods build those effects as children of the
 * enemy and return them, so that the action can hold on to them. Effects start hidden, since they
 * belong to a phase of the attack. The enemy must already have what is looked up here: its status
 * signs for Call, and a child named BulletSpawnPoint for Poison.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Enemies;

namespace Grimsquad.Content;

/// <summary>The special attacks of some enemy kinds, with their warnings.</summary>
internal static class Specials
{
    private const int Arrows = 9, Gusts = 4;
    /// <summary>
    /// ArrowWidth is measured from the middle to one side, so an arrow spans 0.72 m. Lift keeps the
    /// flat arrows from sinking into the ground.
    /// </summary>
    private const float ArrowWidth = 0.36f, ArrowLength = 0.3f, Lift = 0.06f;

    /// <summary>
    /// Built on first use and then shared by the stars of all enemies, so it mustn't be altered for
    /// a single one.
    /// </summary>
    private static readonly Lazy<Mesh> Star = new(static () => MeshBuilder.Make(static star =>
    {
        // Two four-sided cones meet at their widest point, 0.09, and taper to tips at -0.15 and
        // 0.15. The second glows more, which sets the halves apart.
        star.Cylinder(0, 0, -0.15f, 0, 0, 0.09f, 4, Palette.Lamp.Glowing(0.6f));
        star.Cylinder(0, 0, 0, 0.09f, 0.15f, 0, 4, Palette.Lamp.Glowing(0.9f));
    }));

    /// <summary>Adds a charge straight at the target.</summary>
    public static void Charge(SceneObject enemy, float damage) => enemy.Add<ChargeAIAction>(charge =>
    {
        (charge.ChargeDamage, charge.PreChargeTime, charge.ChargeStunTime, charge.NextChargeDelayTime) = (damage, 0.75f, 2.5f, 4);
        // The effects follow the phases of the attack: arrows before the charge, for 0.75 seconds,
        // dust during it, and stars while the enemy is stunned for 2.5 seconds.
        charge.PreChargePartileToEnable = AddArrows(enemy);
        charge.WarnPartileToEnable = AddMark(enemy, "Warning", 0.75f, Palette.Hostile);
        charge.ChargePartileToEnable = AddLoop(enemy, "Charge", 0.1f, dust =>
        {
            Effects.Burst(dust, ParticleShape.Puff, 0, Gradient.Fading(Palette.Paving.WithAlpha(0.8f), 0.3f), size: (0.18f, 0.32f), speed: (0.3f, 1),
                spread: 180, lifetime: (0.4f, 0.7f), growth: 2, drag: 2);
            (dust.rate, dust.radius) = (34, 0.3f);
        });
        charge.StunPartileToEnable = AddStars(enemy);
        charge.PreChargeAudioSource = SpecialSounds.Bellow(enemy);
        charge.ChargeSoundMethodToCall = SpecialSounds.Stampede(enemy);
    });

    /// <summary>Adds a whirlwind attack on a wandering path.</summary>
    public static void Whirl(SceneObject enemy, float damage) => enemy.Add<WhirlwindAIAction>(whirl =>
    {
        whirl.WhirlwindDamage = damage;
        whirl.RotationVFX = AddWind(enemy, 0.75f, 16);
        whirl.WhirlwindAudioSourceRef = SpecialSounds.Wind(enemy);
    });

    /// <summary>Adds a whirlwind attack that follows its target.</summary>
    /// <param name="throws">Pool of the projectiles that fly out of it; POOLED_UNNASSIGNED for none.</param>
    public static void Storm(SceneObject enemy, float damage, PoolIds throws)
    {
        // The pool decides which action is added. The shooting one can also be passed to
        // Configure, so both get the same whirlwind.
        if (throws == PoolIds.POOLED_UNNASSIGNED)
            enemy.Add<WhirlwindToTargetAIAction>(Configure);
        else
            enemy.Add<WhirlwindAndShootToTargetAIAction>(storm =>
            {
                Configure(storm);
                (storm.projectileId, storm.projectileDamage) = (throws, damage);
            });

        // A single hit does a quarter of the damage, because the whirlwind can hit repeatedly: 12
        // becomes 3. Projectiles keep the full 12.
        void Configure(WhirlwindToTargetAIAction storm)
        {
            (storm.singleAttackDamage, storm.cooldownDuration) = (damage / 4, 2);
            // The ring is drawn at the action's own attack radius. A change to that radius must
            // come before this line, or the ring would show the old one.
            storm.tornadoParticles = AddWind(enemy, storm.attackRadius, 30);
            storm.whirlwindAudioSource = SpecialSounds.Wind(enemy);
        }
    }

    /// <summary>Adds a poisonous cloud around the enemy, and poisonous spit.</summary>
    public static void Poison(SceneObject enemy)
    {
        enemy.Add<ToxicAuraSpawner>();
        enemy.Add<ToxicZombieSpitAIAction>(spit => spit.splitTransform = enemy.transform.Find("BulletSpawnPoint")!);
    }

    /// <summary>Adds a scream that alerts other enemies.</summary>
    public static void Call(SceneObject enemy) => enemy.Add<AlertAIAction>(alert =>
    {
        alert.aiStatus = enemy.Get<AIStatusDisplayer>();
        // Yields null if there is no displayer or no ALERT sign, so the call then goes without an
        // indicator. That is why Signs.Add has to come first.
        alert.alertIndicator = alert.aiStatus?.statusConfig.Find(static sign => sign.status == AIStatus.ALERT)?.statusIcon;
        (alert.startAlertDistance, alert.alertAuraDistance, alert.timeToAlertOthers) = (7, 8, 0.5f);
        alert.alertAura = AddMark(enemy, "Call", 1, Palette.Lamp.WithAlpha(0.7f), shine: 0.12f).Get<GroundRing>();
        alert.voice = SpecialSounds.Scream(enemy);
    });

    /// <summary>Adds stars that circle around a stunned enemy's head.</summary>
    private static SceneObject AddStars(SceneObject enemy) => enemy.AddChild("Stars", static ring =>
    {
        const int Count = 5;
        ring.SetActive(false);
        ring.transform.localPosition = new Vector3(0, 1.95f, 0);
        ring.Add<Whirling>(static round => round.speed = 260);
        for (int i = 0; i < Count; i++)
        {
            // Spaces the stars evenly: five of them stand at 0, 72, 144, 216 and 288 degrees, half
            // a metre from the centre.
            float heading = i * 360f / Count;
            ring.AddChild("Star", star =>
            {
                star.transform.localPosition = Headings.ToDirection(heading) * 0.5f;
                star.Add<MeshRenderer>(static renderer => (renderer.mesh, renderer.castsShadow) = (Star.Value, false));
            });
        }
    });

    /// <summary>
    /// The row stays active while its arrows start hidden, so that the component on the row can run
    /// and show them one by one.
    /// </summary>
    private static ChargeIndicatorArrows AddArrows(SceneObject enemy)
    {
        var row = enemy.AddChild("Arrows", static row => row.transform.localPosition = new Vector3(0, Lift, 0));
        var arrows = new ChargeIndicatorArrow[Arrows];
        for (int i = 0; i < Arrows; i++)
        {
            row.AddChild("Arrow", child =>
            {
                child.SetActive(false);
                var line = child.Add<LineRenderer>(static arrow =>
                {
                    (arrow.isLocal, arrow.isFlat, arrow.width) = (true, true, 0.2f);
                    // Three points make a V that is open at the back, with its tip at the arrow's
                    // origin, pointing forward.
                    arrow.SetPoints([new(-ArrowWidth, 0, -ArrowLength), Vector3.Zero, new(ArrowWidth, 0, -ArrowLength)]);
                });
                arrows[i] = child.Add<ChargeIndicatorArrow>(arrow => arrow.Arrow = line);
                arrows[i].SetColor(Palette.Hostile);
            });
        }
        return row.Add<ChargeIndicatorArrows>(set => (set.Arrows, set.ShowDelay, set.ShowTime) = (arrows, 0.05f, 0.25f));
    }

    private static SceneObject AddMark(SceneObject enemy, string name, float radius, Color color, float shine = 0.5f) => enemy.AddChild(name, mark =>
    {
        mark.SetActive(false);
        mark.Add<GroundRing>(ring => (ring.radius, ring.color, ring.shine, ring.spin) = (radius, color, shine, 90));
    });

    /// <summary>Adds a funnel of wind and dust, with a ring at the radius that hurts.</summary>
    private static SceneObject AddWind(SceneObject enemy, float radius, float dustPerSecond) => enemy.AddChild("Wind", wind =>
    {
        wind.SetActive(false);
        wind.Add<GroundRing>(ring => (ring.radius, ring.color, ring.dashes, ring.spin, ring.shine) = (radius, Palette.Hostile, 9, 540, 0.4f));
        // Stacks the gusts into a funnel. With a radius of 0.75 they get 0.375, 0.5, 0.625 and
        // 0.75 m, at heights of 0.25, 0.65, 1.05 and 1.45 m. Dividing by 3f, not 3, avoids integer
        // division, which would give 0 for the first three. The steps of 137 degrees keep their
        // ends from lining up.
        for (int i = 0; i < Gusts; i++)
            AddGust(wind, radius * float.Lerp(0.5f, 1, i / (Gusts - 1f)), 0.25f + i * 0.4f, i * 137);
        wind.AddChild("Dust", dust =>
        {
            dust.transform.localRotation = Headings.ToRotation(-90, 0, 0);
            dust.Add<ParticleEmitter>(emitter =>
            {
                Effects.Burst(emitter, ParticleShape.Puff, 0, Gradient.Fading(Palette.Cream.WithAlpha(0.55f), 0.3f), size: (0.12f, 0.26f),
                    speed: (1.2f, 2.6f), spread: 35, lifetime: (0.4f, 0.8f), growth: 2.2f, spin: 300);
                (emitter.rate, emitter.most, emitter.radius, emitter.isLooping, emitter.duration) = (dustPerSecond, 40, radius * 0.8f, true, 1);
            });
        });
    });

    /// <summary>Adds a band of wind that runs most of the way around and thins out at its end.</summary>
    private static void AddGust(SceneObject wind, float radius, float height, float heading) => wind.AddChild("Gust", gust =>
    {
        const int Points = 14;
        const float Length = 250;
        gust.transform.localPosition = new Vector3(0, height, 0);
        // Lower and narrower gusts turn faster: 850 degrees per second at 0.25 m, 610 at 1.45 m.
        gust.Add<Whirling>(round => (round.speed, round.start) = (900 - height * 200, heading));
        gust.Add<LineRenderer>(band =>
        {
            (band.isLocal, band.startWidth, band.endWidth, band.color) = (true, 0.16f, 0.02f, Gradient.Fading(Palette.Cream.WithAlpha(0.85f), 0.2f));
            band.pointCount = Points;
            // Runs backwards from 0 to -250 degrees in 13 steps, so the thin end trails behind the
            // rotation. The band also sinks on its way, by about 0.23 m at the last point.
            for (int i = 0; i < Points; i++)
                band.points[i] = Headings.ToDirection(-i * Length / (Points - 1)) * radius - new Vector3(0, i * 0.25f / Points, 0);
        });
    });

    /// <summary>
    /// The looping, the limit of 40 and the duration are set after configure, so they override what
    /// it sets. The charge's dust fits the limit: 34 puffs a second, living at most 0.7 seconds,
    /// make about 24 at a time.
    /// </summary>
    private static SceneObject AddLoop(SceneObject enemy, string name, float height, Action<ParticleEmitter> configure) =>
        enemy.AddChild(name, effect =>
        {
            effect.SetActive(false);
            effect.transform.localPosition = new Vector3(0, height, 0);
            effect.Add<ParticleEmitter>(emitter =>
            {
                configure(emitter);
                (emitter.isLooping, emitter.most, emitter.duration) = (true, 40, 1);
            });
        });

    /// <summary>Rotates at a constant speed, whatever its parent does.</summary>
    private sealed class Whirling : Component
    {
        /// <summary>Degrees per second.</summary>
        public float speed;
        /// <summary>
        /// The heading in degrees at time zero. It keeps objects of the same speed apart.
        /// </summary>
        public float start;

        /// <summary>
        /// Sets the world rotation after the ordinary updates, so a turn of the parent doesn't add
        /// to it. The angle follows from the clock and not from the last frame, so no error builds
        /// up. A gust with 770 degrees per second and a start of 137 stands at 1677 % 360 = 237
        /// degrees after 2 seconds.
        /// </summary>
        protected override void LateUpdate() => transform.rotation = Headings.ToRotation((start + Time.now * speed) % 360);
    }
}
