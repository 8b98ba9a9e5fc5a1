/*
 * Defines a pipe that can be destroyed and that attacks with a jet of fire, and places such pipes
 * in a circle. The root object stands still and carries the collider, health, target and ground
 * ring, while the child called Mouth carries all that turns. MeleeHandler on the root ties them
 * together: it rotates the mouth and has the jet as its effect. Each pipe also has a PipeHint,
 * which registers a hint with the leader and then answers whether the player is near.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Content;

/// <summary>A gas pipe that shoots flames when one of the squad comes near, until it is destroyed.</summary>
public static class TornPipe
{
    private const float Mouth = 0.85f, BurnSeconds = 0.9f;

    public static readonly Template Template = new("Torn pipe", static pipe =>
    {
        pipe.layer = Layers.Enemy;
        Props.Add(pipe, "Pipe", Vector3.Zero, static mesh =>
        {
            mesh.Cylinder(0, 0, 0, 0.5f, 0.12f, 0.42f, 8, Palette.DarkPaving);
            mesh.Cylinder(0, 0, 0.1f, 0.2f, 0.72f, 0.2f, 8, Palette.Mustard);
            mesh.Cylinder(0, 0, 0.4f, 0.27f, 0.52f, 0.27f, 8, Palette.Brick);
        });
        // A child of its own, so that the elbow, the pilot flame and the jet turn together while
        // the pipe and its collider stay put.
        var mouth = pipe.AddChild("Mouth", static mouth => mouth.transform.localPosition = new Vector3(0, Mouth, 0));
        Props.Add(mouth, "Elbow", Vector3.Zero, static mesh =>
        {
            mesh.Bar(new Vector3(0, -0.14f, 0), new Vector3(0, 0, 0.3f), 0.19f, Palette.Mustard);
            mesh.Blob(new Vector3(0, 0.02f, 0.36f), new Vector3(0.09f), Palette.Orange.Glowing(1), Palette.Lamp.Glowing(1));
        });
        Effects.AddFlames(mouth.AddChild("Pilot flame", static pilot =>
            pilot.transform.localPosition = new Vector3(0, 0.05f, 0.36f)), radius: 0.08f, rate: 30, height: 1.2f);
        // Kept in a variable because the MeleeHandler below needs it, so the jet has to be built
        // first.
        var jet = mouth.AddChild("Jet", static jet =>
        {
            // Inactive from the start, so neither light nor flames show until the jet is switched
            // on as an effect.
            jet.SetActive(false);
            jet.transform.localPosition = new Vector3(0, 0, 0.35f);
            jet.Add<PointLight>(static light =>
            {
                light.color = Palette.Orange;
                light.radius = 5;
                light.intensity = 1.4f;
            });
            jet.Add<ParticleEmitter>(static flames =>
            {
                // Speed times lifetime gives the reach: from 5.5 * 0.3, about 1.7, to 7.5 * 0.45,
                // about 3.4, before gravity.
                Effects.Burst(flames, ParticleShape.Puff, 6, new Gradient(Palette.Lamp, Palette.Orange, Palette.Plum.WithAlpha(0)),
                    size: (0.14f, 0.3f), speed: (5.5f, 7.5f), spread: 14, lifetime: (0.3f, 0.45f), growth: 2.2f, gravity: -0.1f, spin: 120);
                flames.rate = 70;
                flames.most = 50;
                flames.isLooping = true;
            });
        });
        pipe.Add<CapsuleCollider>(static body =>
        {
            // Half the height of 1.4, so the capsule stands on the ground and ends above the mouth
            // at 0.85.
            body.center = new Vector3(0, 0.7f, 0);
            body.radius = 0.3f;
            body.height = 1.4f;
        });
        pipe.Add<AttackTarget>(static target => target.defaultPriority = 1);
        pipe.Add<HealthHandler>(static health =>
        {
            health.type = HealthType.TYPE_NEUTRAL;
            health.healthBase = 30;
            health.healthScalesWithDifficulty = true;
            health.useGenericDeath = true;
            health.PooledZombieExplosion = PoolIds.POOLED_UNNASSIGNED;
            health.deathEffect = PoolIds.POOLED_ROBOT_EXPLOSION;
            health.BasicDeathSound = SoundIds.SOUND_MECHANICAL_BLOWUP;
            health.deathEffectScale = 2;
        });
        pipe.Add<AIHandler>(static mind => mind.recordKillFlag = false);
        pipe.Add<MeleeHandler>(flare =>
        {
            flare.weaponId = WeaponIds.GAS_JET;
            flare.damageBase = 1;
            flare.damageScalesWithDifficulty = true;
            flare.attackSound = SoundIds.SOUND_PLAYER_FLAMETHROWER_START;
            flare.rotatedTransform = mouth.transform;
            flare.keepRotated = true;
            flare.dpsEffect = jet;
            flare.dpsEffectDuration = BurnSeconds;
        });
        pipe.Add<GroundRing>(static ring =>
        {
            GroundSigns.MarkFire(ring);
            ring.radius = GroundSigns.Around(2.2f); // from its middle
        });
        pipe.Add<PipeHint>();
    });

    /// <summary>Places several pipes in a circle.</summary>
    public static void Surround(SceneObject target, int count, float distance)
    {
        // Pipes stand at equal angles from heading 20: four of them at 20, 110, 200 and 290. The
        // float 360f keeps fractions for counts such as 7. With a count of zero the loop never
        // runs, so nothing is divided by it.
        for (int i = 0; i < count; i++)
            Template.Create(Headings.ToDirection(20 + i * 360f / count) * distance, parent: target);
    }

    /// <summary>Says what the pipe does when the player first comes near one.</summary>
    private sealed class PipeHint : Component
    {
        private const float Near = 7; // in metres

        /// <summary>
        /// Runs once for each pipe, all with the same text id. Without a leader or Hints at that
        /// moment the pipe adds no hint and does not try again.
        /// </summary>
        protected override void Start() => Fight.leader?.Get<Hints>()?.Add(new("DANGER_PIPES", IsPlayerNear)
            { helpsNow = true, missions = int.MaxValue });

        /// <summary>
        /// Hints holds this as a delegate and may call it after the pipe is gone, so IsAlive has to
        /// come before anything that touches the object. A missing health handler counts as not
        /// near, since null is not equal to false.
        /// </summary>
        private bool IsPlayerNear() => this.IsAlive() && Get<HealthHandler>()?.isDead() == false
            && Fight.leader is { } player && Vector3.Distance(player.transform.position, transform.position) < Near;
    }
}
