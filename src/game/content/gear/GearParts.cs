/*
 * Holds what different pieces of gear have in common, so that they behave alike. Others is the
 * list of targets that grenades, mines and orbital strikes hand to their blasts. Beacon is a
 * template made of a ground ring, a light, drifting motes and a fading line. AddTurretBody gives
 * an object collision, health and a place among the targets of enemies, and takes the one thing
 * that differs, its strength, from the caller. AddServo adds only the motor sound and leaves
 * playing it to the caller.
 */
using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Gear;

/// <summary>Parts that several pieces of gear share.</summary>
internal static class GearParts
{
    /// <summary>Whom blasts of gear hit: everybody outside the squad.</summary>
    public static readonly HealthType[] Others = [HealthType.TYPE_HOSTILE, HealthType.TYPE_NEUTRAL];

    /// <summary>Marks the place where something is going to be dropped.</summary>
    public static readonly Template Beacon = new("Beacon", beacon =>
    {
        beacon.Add<ItemBeacon>(light =>
        {
            light.fill = beacon.Add<GroundRing>(ring =>
            {
                ring.radius = 0.9f;
                ring.color = Palette.Squad;
                ring.spin = 60;
            });
            light.destroyEffect = PoolIds.POOLED_GROUND_EXPLOSION;
        });
        beacon.Add<PointLight>(light =>
        {
            light.color = Palette.Squad;
            light.radius = 5;
            light.intensity = 1.5f;
        });
        beacon.AddChild("Motes", motes =>
        {
            motes.transform.localPosition = new Vector3(0, 0.3f, 0);
            // Burst is called with 0 and the looping rate set afterwards supplies the motes
            // instead. At 26 a second, living 0.8 seconds at the longest, about 21 exist at once,
            // which stays under the limit of 24.
            motes.Add<ParticleEmitter>(static mote =>
            {
                Effects.Burst(mote, ParticleShape.Glow, 0, Gradient.Fading(Palette.Squad, 0.7f), size: (0.08f, 0.16f),
                    lifetime: (0.5f, 0.8f), isAdditive: true);
                mote.rate = 26;
                mote.most = 24;
                mote.isLooping = true;
                mote.radius = 2.2f;
            });
            // The motes are pulled towards their own emitter, so they start up to 2.2 away and
            // gather at the middle of the beacon.
            motes.Add<ParticleAttractor>(pull => pull._attractorTransform = motes.transform);
        });
        beacon.AddChild("Line", line => line.Add<LineRenderer>(ray =>
        {
            ray.color = new Gradient(Palette.Squad, Palette.Squad.WithAlpha(0));
            ray.halo = Palette.Squad.WithAlpha(0.6f);
            ray.isLocal = true;
            ray.isAdditive = true;
        }));
    });

    /// <summary>Adds what all turrets share: a body that people walk around and enemies attack, and its health.</summary>
    /// <param name="height">In metres.</param>
    /// <param name="setStrength">Sets how much damage the turret withstands.</param>
    public static void AddTurretBody(SceneObject turret, float height, Action<HealthHandler> setStrength)
    {
        // Putting the centre at half the height leaves the foot of the capsule at the turret's
        // origin: a height of 1.2 gives a centre of 0.6.
        turret.Add<CapsuleCollider>(body => (body.center, body.radius, body.height) = (new Vector3(0, height / 2, 0), 0.45f, height));
        turret.Add<Agent>(static crowd => (crowd.isLed, crowd.radius) = (true, PlayerTemplate.MateRoom));
        turret.Add<AttackTarget>(static target => target.defaultPriority = 3);
        turret.Add<HealthBarAssigner>();
        turret.Add<HealthHandler>(health =>
        {
            health.type = HealthType.TYPE_FRIENDLY;
            health.hideBarAtFullHealth = true;
            health.PooledZombieExplosion = PoolIds.POOLED_UNNASSIGNED;
            health.deathEffect = PoolIds.POOLED_ROBOT_EXPLOSION;
            health.BasicDeathSound = SoundIds.SOUND_MECHANICAL_BLOWUP;
            health.deathEffectScale = 3;
            // Runs last, so the caller can also replace any of the settings above. It is called
            // without a check and must not be null.
            setStrength(health);
        });
        turret.Add<AISoundSource>();
        turret.Add<AttackIdentifier>(static mark => mark.AttackSkillId = VantorSkills.Turret);
    }

    /// <summary>
    /// The clip loops once started, but nothing here starts it. The source is returned so that the
    /// caller can.
    /// </summary>
    public static AudioSource AddServo(SceneObject turret) => turret.Add<AudioSource>(static motor =>
    {
        motor.clip = Sounds.SquadSounds.Servo;
        motor.group = SoundGroups.Small;
        motor.isSpatial = true;
        motor.loop = true;
    });
}
