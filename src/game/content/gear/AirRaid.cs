/*
 * Builds an air raid as one scene object: a plane that crosses over, and seven marks on the
 * ground, each with a ring, a sound and a bomb that starts switched off. Build puts these together
 * and hands them to the Airstrike component, while its callback decides where the marks lie.
 * Clearing calls Build with places on a circle, then sets the pauses. Aim fits a ring to its
 * mark's scale, and Flight moves the plane.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>A plane that flies over, and its bombs.</summary>
internal sealed class AirRaid : ContentSubject
{
    internal override void Register() => Resources.Add(Evacuation.StrikePath, static () => Clearing);

    private static readonly Lazy<Mesh> Plane = Exhibits.Model(ShapePlane);

    /// <summary>
    /// The nose points along +z (tail at -2.5, tip at 3.1), which is the way Flight moves the
    /// plane.
    /// </summary>
    internal static void ShapePlane(MeshBuilder plane)
    {
        plane.Bar(new(0, 0, -2.4f), new(0, 0, 2.2f), 0.7f, Palette.Sage);
        plane.Bar(new(0, 0, 2.2f), new(0, -0.1f, 3.1f), 0.68f, Palette.DarkMetal, 0.1f);
        plane.Box(-3.4f, -0.06f, -0.7f, 3.4f, 0.06f, 0.6f, Palette.Sage, hasBottom: true);
        plane.Box(-1.2f, 0, -2.5f, 1.2f, 0.08f, -1.9f, Palette.Leader, hasBottom: true);
        plane.Box(-0.05f, 0, -2.5f, 0.05f, 1, -1.8f, Palette.Leader, hasBottom: true);
    }

    public const int Bombs = 7;

    /// <summary>In metres.</summary>
    private const float BombRadius = 3;

    /// <summary>Bombs a ring around the middle, where somebody is being picked up.</summary>
    public static readonly Template Clearing = new("Clearing strike", static strike =>
    {
        // Build has to run first, because the next statement looks up the Airstrike that it adds.
        // The directions are 360 / 7, about 51 degrees, apart. At 9 m from the middle, blasts of 3
        // m leave the inner 6 m free.
        Build(strike, static i => Headings.ToDirection(i * 360f / Bombs) * 9);
        (strike.Get<Airstrike>()!.firstBomb, strike.Get<Airstrike>()!.bombPause) = (0.7f, 0.12f);
    });

    /// <param name="place">Returns where a bomb falls, by its number.</param>
    internal static void Build(SceneObject strike, Func<int, Vector3> place)
    {
        strike.Add<AISoundSource>(noise => noise.soundDistance = 25);
        strike.Add<Airstrike>(raid =>
        {
            raid.singleExplosionRadius = BombRadius;
            raid.singlExplosionDamge = 60 * GameData.Instance.getHealthDifficultyMultiplier();
            raid.explosionSound = SoundIds.SOUND_EXPLOSION;
            raid.airStrikeBombExplosions = new AirstrikeBombExplosion[Bombs];
            for (int i = 0; i < Bombs; i++)
            {
                var mark = strike.AddChild("Mark");
                mark.transform.localPosition = place(i);
                mark.Add<GroundRing>(GroundSigns.MarkGear);
                mark.Add<Aim>();
                raid.airStrikeBombExplosions[i] = mark.AddChild("Bomb", static bomb =>
                {
                    bomb.SetActive(false);
                    var blast = Effects.Explosion.Create(parent: bomb);
                    blast.transform.localScale = new Vector3(5);
                    blast.Get<Effect>()!.staysOn = true; // so that the next strike can use it again
                }).Add<AirstrikeBombExplosion>(
                    bomb => bomb.BombExplosionAudioSource = mark.Add<AudioSource>(static blast => blast.isSpatial = true));
            }
            raid.Plane = strike.AddChild("Plane", static plane =>
            {
                plane.Add<MeshRenderer>(renderer => renderer.mesh = Plane.Value);
                plane.Add<Flight>();
            });
            // On the strike, not on the plane, because the sound lasts longer than the flight.
            raid.PlaneAudioSource =
                strike.Add<AudioSource>(static engine => (engine.clip, engine.group) = (SquadSounds.Plane, SoundGroups.Fight));
            ClipMaker.Ask(SquadSounds.Plane);
        });
    }

    /// <summary>Scales a mark's ring with the mark.</summary>
    private sealed class Aim : Component
    {
        /// <summary>
        /// Half scale gives a ring of 1.5 m. This needs a GroundRing on the same object, and reads
        /// X alone, so a mark should scale evenly.
        /// </summary>
        protected override void LateUpdate() => Get<GroundRing>()!.radius = BombRadius * transform.localScale.X;
    }

    /// <summary>Flies over once, then switches itself off.</summary>
    private sealed class Flight : Component
    {
        private const float Seconds = 2.4f, Way = 90, Height = 7;

        private float _since;

        protected override void OnEnable()
        {
            // Starting over here lets the same plane fly again when it is switched on, and placing
            // it at once keeps it from showing where the last flight ended.
            _since = 0;
            Place();
        }

        protected override void Update()
        {
            _since += Time.delta;
            Place();
            if (_since > Seconds)
                sceneObject.SetActive(false);
        }

        /// <summary>
        /// Goes from z = -45 at 0 s through 0 at 1.2 s to 45 at 2.4 s, relative to the strike, so
        /// turning the strike turns the flight path.
        /// </summary>
        private void Place() => transform.localPosition = new Vector3(0, Height, (_since / Seconds - 0.5f) * Way);
    }
}
