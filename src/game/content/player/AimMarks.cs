using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Content;

/// <summary>Aiming marks on the ground.</summary>
internal sealed class AimMarks : ContentSubject
{
    /// <summary>Resource paths for the weapon table.</summary>
    public const string Line = "AimIndicators/Line", Reach = "AimIndicators/Reach";

    private const int Dots = 9;

    private static readonly Lazy<Mesh> Dot = new(static () =>
    {
        var dot = new MeshBuilder();
        dot.Blob(Vector3.Zero, new Vector3(0.07f), Color.White.Glowing(0.8f), Color.White.Glowing(0.8f), roughness: 0);
        return dot.Build();
    });

    /// <summary>The ring around the target that auto-aim has chosen.</summary>
    public static readonly Template Target = new("Target mark", mark =>
    {
        mark.Add<Scaled>(scaled => scaled.ring = mark.AddChild("Ring").Add<GroundRing>(static ring =>
        {
            ring.color = Look.Bone; // as the sight, and unlike the player's own ring
            ring.hasEdge = true;
            ring.thickness = 0.1f;
            ring.dashes = 4;
            ring.spin = 120;
            ring.shine = 0.2f;
        }));
        mark.Add<FloatingMark>(static word =>
        {
            word.text = Localizer.text("PLAYER_TARGET");
            (word.isBeside, word.height) = (true, 0.7f);
        });
        mark.Add<ShownBriefly>();
    });

    /// <summary>The place that the player walks to.</summary>
    public static readonly Template Goal = new("Goal mark", mark =>
        mark.Add<GroundRing>(ring =>
        {
            ring.color = Palette.Leader;
            ring.radius = 0.35f;
            ring.thickness = 0.08f;
            ring.spikes = 4;
        }));

    /// <summary>Adds the light on the ground that an enemy sees, shown until it notices somebody.</summary>
    /// <param name="angle">The full angle of view in degrees.</param>
    /// <param name="distance">How far it sees, in metres.</param>
    public static SceneObject AddSight(SceneObject enemy, float angle, float distance) => enemy.AddChild("Sight", sight =>
    {
        const float DegreesPerRay = 5;
        sight.SetActive(false);
        var light = sight.Add<GroundFan>(fan =>
        {
            (fan.color, fan.angle) = (Palette.Sight, angle);
            fan.rays = new float[1 + (int)MathF.Ceiling(angle / DegreesPerRay)];
        });
        sight.Add<SightLight>(shown => (shown.fan, shown.distance) = (light, distance));
    });

    internal override void Register()
    {
        // A line as long as the gun's range. It isn't additive: on snow it would be white.
        var line = new Template("Gun's aim", static weapon => weapon.Add<AimIndicatorRanged>(aim =>
        {
            aim.StaticDistance = true;
            aim.WeaponRangeToIndicatorRangeFactor = 1;
            aim.TargetAimColor = Palette.Leader;
            (aim.isAtGun, aim.MaxAlpha) = (true, 0.9f);
            aim.strip = weapon.Add<LineRenderer>(static strip =>
                (strip.isLocal, strip.isFlat, strip.startWidth, strip.endWidth) = (true, true, 0.09f, 0.09f));
        }));
        var reach = new Template("Blade's reach", static weapon => weapon.Add<AimIndicatorMelee>(aim =>
            aim.fan = weapon.Add<GroundFan>(static fan => (fan.color, fan.alpha, fan.rays) = (Palette.Cream, 0, new float[13]))));
        Resources.Add(Line, () => line);
        Resources.Add(Reach, () => reach);
    }

    /// <summary>A landing mark with the blast's ring and a dotted arc to it, and a ring at the throwing range.</summary>
    public static AimIndicatorSkill ForGear(SceneObject player) => player.AddChild("Gear aim").Add<AimIndicatorSkill>(aim =>
    {
        aim.MaxAlpha = 0.9f;
        aim.ShowTime = 0.05f;
        aim.AlphaLoopMinValue = 0.55f;
        aim.AlphaLoopTime = 0.45f;
        aim.landing = aim.sceneObject.AddChild("Landing")
            .Add<GroundRing>(ring =>
            {
                ring.radius = 0.7f;
                ring.thickness = 0.12f;
                ring.dashes = 8;
                ring.spin = 40;
            });
        // A dark edge, because white alone can't be seen on light paving.
        aim.landing.sceneObject.AddChild("Edge")
            .Add<GroundRing>(ring =>
            {
                ring.radius = 0.83f;
                ring.thickness = 0.1f;
                ring.color = Palette.Ink.WithAlpha(0.7f);
                ring.shine = 0;
            });
        aim.blasts = new GroundRing[AirRaid.Bombs];
        for (int i = 0; i < aim.blasts.Length; i++)
        {
            aim.blasts[i] = aim.sceneObject.AddChild("Blast").Add<GroundRing>(static ring =>
            {
                GroundSigns.MarkGear(ring);
                (ring.thickness, ring.shine, ring.stepsBack) = (0.1f, 0.15f, false); // it's what the player looks at
            });
        }
        aim.reach = aim.sceneObject.AddChild("Reach").Add<GroundRing>(ring => (ring.thickness, ring.shine) = (0.06f, 0.05f));
        aim.TrajectoryDots = new SceneObject[Dots];
        for (int i = 0; i < Dots; i++)
            aim.TrajectoryDots[i] =
                aim.sceneObject.AddChild("Dot",
                    dot => dot.Add<MeshRenderer>(renderer => (renderer.mesh, renderer.castsShadow) = (Dot.Value, false)));
    });

    /// <summary>Lets the ring be as large as the mark's scale says.</summary>
    private sealed class Scaled : Component
    {
        private const float Radius = 6;

        public GroundRing ring = null!;

        protected override void LateUpdate() => ring.radius = Radius * transform.localScale.X;
    }

    /// <summary>Removes the word beside the mark for good after the first missions, or when it was shown for some seconds.</summary>
    private sealed class ShownBriefly : Component
    {
        private float _left = 3;

        protected override void Update()
        {
            _left -= Time.delta;
            var lessons = GameData.Instance.lessons;
            if (_left > 0 && lessons.areInMissions && !lessons.HasLearnt(Lesson.Target))
                return;
            lessons.Learn(Lesson.Target);
            Get<FloatingMark>()!.enabled = false;
            enabled = false;
        }
    }
}
