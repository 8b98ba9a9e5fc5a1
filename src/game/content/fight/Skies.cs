/*
 * Builds two strikes from above: a thunderbolt with flash, thunder and a jagged line, and an
 * orbital beam with its shot, ground ring and impact effects. Both templates put their parts
 * together first and then hand references to a component that drives them, Bolt for the lightning
 * and VFX_laserBeamSize for the beam. Parts of the beam that belong to the impact start switched
 * off. Bolt and Scorch do their work in OnEnable, so switching their objects on again repeats it.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>Lightning, and the beam of an orbital strike.</summary>
internal static class Skies
{
    /// <summary>
    /// Length of the beam's rays and, split into equal steps, the climb of the lightning. The
    /// forks' drift is derived from it as well, so they keep their slope if it changes.
    /// </summary>
    private const float Height = 24;

    private static readonly Color Lightning = Color.Hex("CFE4FF"), Beam = Color.Hex("FF9A5A"), Core = Color.Hex("FFF1D6");
    public static readonly AudioClip[] Thunder = Variants.Make("Thunder", 4, -20, BlastSounds.Thunder);

    public static readonly Template Thunderbolt = new("Thunderbolt", bolt =>
    {
        bolt.AddChild("Flash", flash =>
        {
            flash.transform.localPosition = new Vector3(0, 6, 0);
            flash.Add<PointLight>(light =>
            {
                light.color = Lightning;
                light.radius = 34;
                light.intensity = 1.9f;
            });
            // The source has to exist before the switcher is set up, because the thunder clips are
            // bound to it there.
            var sky = flash.Add<AudioSource>(source => source.group = SoundGroups.Fight);
            flash.Add<LightStateSwitcher>(storm => storm.ThunderAudioSourceAndCLips = Variants.On(sky, Thunder, softest: 0.5f));
        });
        bolt.AddChild("Bolt", line =>
        {
            LineRenderer Trace(SceneObject on, Color color) =>
                on.Add<LineRenderer>(trace =>
                {
                    trace.color = color;
                    trace.isLocal = true;
                    trace.isAdditive = true;
                });
            var core = Trace(line, Lightning);
            var glow = Trace(line.AddChild("Glow"), Lightning.WithAlpha(0.22f));
            LineRenderer[] forks = [Trace(line.AddChild("Fork"), Lightning.WithAlpha(0.7f)),
                Trace(line.AddChild("Fork"), Lightning.WithAlpha(0.7f))];
            line.Add<Bolt>(way =>
            {
                // These references must be in place before OnEnable runs, since it writes points
                // into the core at once.
                way.core = core;
                way.glow = glow;
                way.forks = forks;
            });
        });
    });

    /// <summary>A beam with a radius of 1 m; the strike narrows it.</summary>
    public static readonly Template OrbitalBeam = new("Orbital beam", strike =>
    {
        var beam = strike.AddChild("Beam", beam =>
        {
            beam.Add<ParticleEmitter>(sparks =>
            {
                // The count of 0 leaves out the initial burst; the sparks come from the rate
                // instead. At 70 a second and at most 0.6 s of life, about 42 are alive, below the
                // limit of 60.
                Effects.Burst(sparks, ParticleShape.Spark, 0, Gradient.Fading(Beam), size: (0.05f, 0.1f), speed: (3, 7), spread: 12,
                    lifetime: (0.3f, 0.6f), isAdditive: true);
                sparks.rate = 70;
                sparks.isLooping = true;
                sparks.most = 60;
            });
            // Turns local Z upwards, because Ray draws its line along Z.
            beam.transform.localRotation = Headings.ToRotation(-90, 0, 0);
            Ray(beam, 0.16f);
            beam.Add<PointLight>(light =>
            {
                light.color = Beam;
                light.radius = 6;
                light.intensity = 1.5f;
            });
            beam.Add<LaserPulsation>();
        });
        var shot = strike.AddChild("Shot", shot =>
        {
            shot.transform.localRotation = Headings.ToRotation(-90, 0, 0);
            Ray(shot, 0.5f);
            // The shot is switched off after 0.45 s rather than destroyed, so the reference held
            // by the laser component stays usable.
            shot.Add<WaitAndDestroy>(end => (end.WaitTime, end.DisableInsteadOfDestroy) = (0.45f, true));
        });
        shot.SetActive(false);
        var spikes = strike.AddChild("Spikes", static spikes => spikes.Add<GroundRing>(static ring =>
        {
            ring.color = Beam;
            ring.radius = 0.8f;
            ring.thickness = 0.1f;
            ring.spikes = 8;
            ring.spin = 150;
            ring.shine = 0.5f;
        }));
        var blast = Effects.Explosion.Create(parent: strike);
        blast.transform.localScale = new Vector3(6.5f);
        var dirt = Effects.GroundHit.Create(parent: strike);
        dirt.transform.localScale = new Vector3(1.8f);
        var burnt = strike.AddChild("Burnt ground", static burnt =>
        {
            // Flames start just where BurntGround reports burnt ground. Scorch below blackens a
            // radius of 1.9 when this object is switched on, which covers the flames' radius of
            // 1.4.
            foreach (var flames in Effects.AddFlames(burnt, radius: 1.4f, rate: 60, height: 1.5f, seconds: 0.9f))
                flames.canStartAt = BurntGround.IsAt;
            burnt.Add<Scorch>();
        });
        SceneObject[] impact = [blast, dirt, burnt];
        foreach (var effect in impact)
            effect.SetActive(false);
        strike.Add<VFX_laserBeamSize>(laser =>
        {
            laser.laserBeamEffect = beam.Get<ParticleEmitter>()!;
            laser.shootEffect = shot;
            laser.spikes = spikes;
            laser.impactEffects = impact;
        });
    });

    /// <summary>Blackens the ground when switched on.</summary>
    private sealed class Scorch : Component
    {
        protected override void OnEnable() => BurntGround.Add(transform.position, 1.9f);
    }

    private static void Ray(SceneObject beam, float width) => beam.Add<LineRenderer>(line =>
    {
        line.color = new Gradient(Core, Beam);
        line.halo = Palette.Leader.WithAlpha(0.8f);
        line.isLocal = true;
        line.isAdditive = true;
        line.width = width;
        line.SetPoints([Vector3.Zero, new Vector3(0, 0, Height)]);
    });

    /// <summary>A lightning bolt with a new random path and forks each time it is switched on.</summary>
    private sealed class Bolt : Component
    {
        private const int Corners = 26, ForkCorners = 7;
        private const float Seconds = 0.28f, Stray = 0.75f;

        public LineRenderer core = null!, glow = null!;
        public LineRenderer[] forks = [];

        private float _since;

        protected override void OnEnable()
        {
            _since = 0;
            Wander(core, Vector3.Zero, Corners, default);
            // Copies the core's path, so it must follow the Wander call above; the forks below
            // start from those points too.
            glow.SetPoints(core.points);
            foreach (var fork in forks)
            {
                // Forks lead down and away from the bolt.
                var aside = Headings.ToDirection(Chance.Sparkle.Range(0f, 360)) * 0.55f;
                // Starting at corner 7 or higher keeps forks off the ground. Wander climbs 24 / 26
                // = 0.92 per corner and this drift takes off 1.48, so a fork sinks 0.55 per
                // corner, or 3.3 over its six steps. From corner 7, at a height of 6.5, it ends at
                // about 3.1.
                Wander(fork, core.points[Chance.Sparkle.Range(ForkCorners, Corners / 2)], ForkCorners,
                    aside - Vector3.UnitY * (1.6f * Height / Corners));
            }
        }

        protected override void Update()
        {
            _since += Time.delta;
            // Fades evenly from 1 to 0 over 0.28 s; at 0.14 s the widths are halved. The lower
            // limit of 0 prevents negative widths afterwards.
            float force = MathF.Max(0, 1 - _since / Seconds);
            (core.startWidth, core.endWidth) = (0.04f * force, 0.08f * force);
            (glow.startWidth, glow.endWidth) = (0.3f * force, 0.5f * force);
            foreach (var fork in forks)
                (fork.startWidth, fork.endWidth) = (0.03f * force, 0);
        }

        private static void Wander(LineRenderer line, Vector3 at, int corners, Vector3 drift)
        {
            // The count is set first, because the loop writes to the points by index.
            line.pointCount = corners;
            for (int i = 0; i < corners; i++)
            {
                // The point is stored before the step, so the line begins exactly at the given
                // place. With 26 corners there are 25 steps that count, and the top is at 23.1
                // rather than 24.
                line.points[i] = at;
                var aside = Chance.Sparkle.insideDisc * Stray;
                at += new Vector3(aside.X, Height / Corners, aside.Y) + drift;
            }
        }
    }
}
