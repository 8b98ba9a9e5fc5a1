using Grimsquad.Combat;
using Grimsquad.Content.Weapons;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>Templates of all gear.</summary>
internal static class GearItems
{
    private static readonly HealthType[] Others = [HealthType.TYPE_HOSTILE, HealthType.TYPE_NEUTRAL];

    public static readonly Template
        Grenade = new("Grenade", static grenade => BuildGrenade(grenade, GearModels.Grenade.Value, static blast =>
        {
            (blast.damageSkill, blast.radiusSkill, blast.sourceId) = (VantorSkills.Grenade, VantorSkills.Grenade, VantorSkills.Grenade.Id);
            (blast.explodeEffect, blast.soundEffect, blast.cameraShakeStrength) =
                (PoolIds.POOLED_SCALEABLE_EXPLOSION, SoundIds.SOUND_EXPLOSION, 2);
        })),
        FreezingGrenade = new("FreezingGrenade", static grenade => BuildGrenade(grenade, GearModels.FreezingGrenade.Value, static blast =>
        {
            (blast.effect, blast.effectDurationSkill, blast.radiusSkill, blast.sourceId) =
                (StatusEffectIds.STATUS_FROZEN, VantorSkills.FreezingGrenade,
                    VantorSkills.FreezingGrenade, VantorSkills.FreezingGrenade.Id);
            (blast.explodeEffect, blast.soundEffect, blast.cameraShakeStrength) =
                (PoolIds.POOLED_FREEZING_EXPLOSION, SoundIds.SOUND_EXPLOSION_FREEZING, 1);
        })),
        HealthPack = new("HealthPack", static pack => pack.Add<SkillHealthPack>(static heals =>
            (heals.activationEffect, heals.activatedSound) = (PoolIds.POOLED_HEALTH_PARTICLES, SoundIds.SOUND_ITEM_COLLECT))),
        Minefield = new("Minefield", static field =>
        {
            field.Add<PlayerSpawned>(static gear => gear.activatedSound = SoundIds.SOUND_MINE_THROW);
            field.Add<SpawnItems>(static drop => (drop.spawnIds, drop.countIncreaseSkill, drop.spawnForce) =
                ([PoolIds.POOLED_FRAG_MINE], VantorSkills.Minefield, 190));
        }),
        Stimpack = new("Stimpack", static pack => pack.Add<StimpackSkill>(boost =>
            (boost.activatedSound, boost.stimpackFx, boost.mark) =
                (SoundIds.SOUND_STIMPACK_USE, AddRush(pack), pack.Add<GroundRing>(static ring =>
                    (ring.color, ring.radius, ring.thickness, ring.dashes, ring.spin, ring.shine, ring.hasEdge) =
                        (Palette.Lamp, 0.95f, 0.08f, 16, 240, 0.35f, true))))),
        Turret = new("Turret", BuildTurret), OrbitalStrike = new("OrbitalStrike", BuildStrike), Decoy = new("Decoy", BuildDecoy),
        Hammer = new("Hammer", BuildHammer);

    /// <summary>Marks the place where something is going to be dropped.</summary>
    public static readonly Template Beacon = new("Beacon", beacon =>
    {
        beacon.Add<ItemBeacon>(light =>
        {
            light.fill = beacon.Add<GroundRing>(ring => (ring.radius, ring.color, ring.spin) = (0.9f, Palette.Squad, 60));
            light.destroyEffect = PoolIds.POOLED_GROUND_EXPLOSION;
        });
        beacon.Add<PointLight>(light => (light.color, light.radius, light.intensity) = (Palette.Squad, 5, 1.5f));
        beacon.AddChild("Motes", motes =>
        {
            motes.transform.localPosition = new Vector3(0, 0.3f, 0);
            motes.Add<ParticleEmitter>(static mote =>
            {
                Effects.Burst(mote, ParticleShape.Glow, 0, Gradient.Fading(Palette.Squad, 0.7f), size: (0.08f, 0.16f),
                    lifetime: (0.5f, 0.8f), isAdditive: true);
                (mote.rate, mote.most, mote.isLooping, mote.radius) = (26, 24, true, 2.2f);
            });
            motes.Add<ParticleAttractor>(pull => pull._attractorTransform = motes.transform);
        });
        beacon.AddChild("Line", line => line.Add<LineRenderer>(ray =>
        {
            (ray.color, ray.halo, ray.isLocal, ray.isAdditive) =
                (new Gradient(Palette.Squad, Palette.Squad.WithAlpha(0)), Palette.Squad.WithAlpha(0.6f), true, true);
        }));
    });

    /// <summary>
    /// Adds what all grenades share. A grenade flies over people close to the thrower, and explodes shortly after the first collision.
    /// </summary>
    private static void BuildGrenade(SceneObject grenade, Mesh mesh, Action<SelfExploder> configure)
    {
        grenade.layer = Layers.Bullet;
        grenade.AddChild("Model", model =>
        {
            (model.transform.localPosition, model.transform.localScale) = (new Vector3(0, -0.18f, 0), new Vector3(0.36f));
            model.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
        });
        grenade.Add<SphereCollider>(sphere => sphere.radius = 0.16f);
        grenade.Add<Body>(body => (body.mass, body.isSmooth) = (0.5f, true));
        grenade.Add<PhysicsLauncher>(arm => (arm.maxDistance, arm.minArcHeight, arm.maxArcHeight, arm.clearance) =
            (12, 0.6f, 2.2f, 2));
        grenade.Add<PlayerSpawned>(gear => (gear.manualTargeting, gear.activatedSound) = (true, SoundIds.SOUND_MINE_THROW));
        grenade.Add<TrailRenderer>(trail =>
            (trail.color, trail.startWidth, trail.endWidth, trail.lifetime) =
                (Gradient.Fading(Palette.Cream.WithAlpha(0.5f)), 0.1f, 0, 0.3f));
        grenade.Add<AISoundSource>(noise => noise.soundDistance = 14);
        grenade.Add<SelfExploder>(blast =>
        {
            (blast.triggerOnCollision, blast.lifeTime, blast.targetTypes) = (true, 0.55f, Others);
            (blast.isDamageFromGear, blast.scaleExplodeEffect) = (true, true);
            configure(blast);
            (blast.rangeRing, blast.lifeLineRenderer) = (AddRing(grenade, Palette.Hostile), AddRing(grenade, Palette.Leader));
            (blast.PreBlowUpTickingSound, blast.PreBlowUpTickingSoundStartGapTime) = (SoundIds.SOUND_FUSE, 0.35f);
            (blast.OnCollisionSoundId, blast.CollisionSoundPlayerOnFirstCollisionOnly) = (SoundIds.SOUND_PLAYER_SHELL_DROP, false);
        });
    }

    private static GroundRing AddRing(SceneObject around, Color color) => around.AddChild("Ring", ring => ring.SetActive(false))
        .Add<GroundRing>(ring => (ring.color, ring.thickness, ring.shine) = (color.WithAlpha(0.8f), 0.07f, 0.15f));

    private static void BuildTurret(SceneObject turret)
    {
        turret.layer = Layers.RobotFriend;
        var head = Cast.Turret(turret);
        turret.Add<CapsuleCollider>(body => (body.center, body.radius, body.height) = (new Vector3(0, 0.7f, 0), 0.45f, 1.4f));
        turret.Add<AttackTarget>(target => target.defaultPriority = 3);
        turret.Add<PlayerSpawned>(gear => (gear.dropFromOrbit, gear.activatedSound) = (true, SoundIds.SOUND_TURRET_ACTIVATE));
        turret.Add<HealthBarAssigner>();
        turret.Add<HealthHandler>(health =>
        {
            (health.type, health.healthIncreaseSkill, health.hideBarAtFullHealth) = (HealthType.TYPE_FRIENDLY, VantorSkills.Turret, true);
            (health.PooledZombieExplosion, health.deathEffect, health.BasicDeathSound) =
                (PoolIds.POOLED_UNNASSIGNED, PoolIds.POOLED_ROBOT_EXPLOSION, SoundIds.SOUND_MECHANICAL_BLOWUP);
            health.deathEffectScale = 3;
        });
        turret.Add<AISoundSource>();
        turret.Add<AttackIdentifier>(static mark => mark.AttackSkillId = VantorSkills.Turret);
        turret.Add<TurretAI>(mind => (mind.ServoMovementAudioSourceRef, mind.attackSoundLoop) =
            (AddServo(turret), SoundIds.SOUND_TURRET_FIRES));
        turret.Add<TurretShootingHandler>(gun =>
        {
            (gun.weaponId, gun.damageBase, gun.damageIncreaseSkill, gun.isDamageFromGear) =
                (WeaponIds.WEAPON_TURRET_BASIC, 1, VantorSkills.Turret, true);
            (gun.rotatedTransform, gun.keepRotated, gun.maxAngleDelta) = (head.transform, true, 400);
            (gun.attackAnimationTriggerName, gun.attackSound) = ("Attack", SoundIds.SOUND_TURRET_WEAPON);
            (gun.bulletSpawn, gun.bulletSpawns) = (head.transform[0], [head.transform[0], head.transform[1]]);
            gun.ShellEmiters = [Ejector(-1), Ejector(1)];
            gun.OneShotAudioSourceRef = turret.Add<AudioSource>(static shots => (shots.group, shots.isSpatial) = (Groups.Fight, true));
            turret.Get<PlayerSpawned>()!.activatedSoundAudioSourceToUse = gun.OneShotAudioSourceRef;
        });

        ParticleEmitter Ejector(int side) => head.AddChild("Ejector", port =>
        {
            (port.transform.localPosition, port.transform.forward) = (new Vector3(side * 0.5f, 0.3f, 0.1f), new Vector3(side, 0.8f, -0.3f));
            Weapon.AddCases(port);
        }).Get<ParticleEmitter>()!;
    }

    internal static AudioSource AddServo(SceneObject turret) => turret.Add<AudioSource>(static motor =>
        (motor.clip, motor.group, motor.isSpatial, motor.loop) = (Sounds.SquadSounds.Servo, Groups.Small, true, true));

    public static readonly Template Mine = new("Mine", mine =>
    {
        mine.layer = Layers.Bullet;
        mine.AddChild("Model", model =>
        {
            model.transform.localScale = new Vector3(0.75f);
            model.Add<MeshRenderer>(renderer => renderer.mesh = GearModels.Mine.Value);
        });
        mine.Add<BoxCollider>(box => (box.center, box.size) = (new Vector3(0, 0.1f, 0), new Vector3(0.6f, 0.2f, 0.6f)));
        mine.Add<Body>(body => (body.mass, body.isSmooth, body.freezes) = (1, true, Freeze.Rotation));
        mine.Add<StaysAshore>();
        mine.Add<ProximityExploder>(blast =>
        {
            (blast.detectionRange, blast.detectionType, blast.lifeTime, blast.drawLifeWarning) = (1.3f, HealthType.TYPE_HOSTILE, 30, true);
            (blast.dmgRadius, blast.damageSkill, blast.targetTypes) = (2.4f, VantorSkills.Minefield, Others);
            (blast.isDamageFromGear, blast.sourceId, blast.scaleExplodeEffect) = (true, VantorSkills.Minefield.Id, true);
            (blast.explodeEffect, blast.soundEffect, blast.cameraShakeStrength) = (PoolIds.POOLED_SPIDER_XPLO, SoundIds.SOUND_EXPLOSION, 1);
            blast.detectionLineRenderer = mine.AddChild("Ring").Add<GroundRing>(ring =>
                (ring.radius, ring.color, ring.thickness, ring.dashes, ring.shine) = (0, Palette.Leader.WithAlpha(0.7f), 0.06f, 14, 0.1f));
        });
    });

    private static void BuildStrike(SceneObject strike)
    {
        strike.Add<PlayerSpawned>();
        strike.Add<OrbitalStriker>(orbit =>
        {
            (orbit.damageIncreaseSkill, orbit.strikesIncreaseSkill) = (VantorSkills.OrbitalStrike, VantorSkills.OrbitalStrike);
            (orbit.explosionRadius, orbit.interval, orbit.strikeDelay, orbit.startCooldown, orbit.movementSpeed) =
                (4, 1.6f, 1.6f * 2 / 3, 1.9f, 2.5f);
            (orbit.explosionEffect, orbit.damagesTypes, orbit.IncomingStrikeSound) =
                (PoolIds.POOLED_ORBITAL_EFFECT, Others, SoundIds.SOUND_ORBITAL_STRIKE_INCOMING);
            orbit.dmgAreaLine = Ring("Area", 0.08f, 0.25f);
            orbit.strikeLine = Ring("Strike", 0.16f, 0);
        });

        GroundRing Ring(string name, float thickness, float shine) => strike.AddChild(name).Add<GroundRing>(ring =>
            (ring.color, ring.thickness, ring.shine) = (Palette.Leader, thickness, shine));
    }

    /// <summary>Sparks that trail behind a running player.</summary>
    private static ParticleEmitter AddRush(SceneObject pack) => pack.AddChild("Rush", rush =>
    {
        (rush.transform.localPosition, rush.transform.localRotation) = (new Vector3(0, 0.8f, 0), Headings.ToRotation(-90, 0, 0));
        rush.Add<PointLight>(light => (light.color, light.radius, light.intensity) = (Palette.Leader, 4, 1));
    }).Add<ParticleEmitter>(sparks =>
    {
        Effects.Burst(sparks, ParticleShape.Spark, 0, new Gradient(Palette.Lamp, Palette.Leader, Palette.Leader.WithAlpha(0)),
            size: (0.09f, 0.15f), speed: (2.5f, 4.5f), spread: 8, lifetime: (0.3f, 0.5f));
        (sparks.rate, sparks.most, sparks.isLooping, sparks.radius) = (90, 50, true, 1.4f);
    });

    private static void BuildHammer(SceneObject hammer)
    {
        hammer.Add<MeshRenderer>(static renderer => renderer.mesh = GearModels.Hammer.Value);
        hammer.Add<MaleeSkill>(static blow =>
        {
            (blow.AttackAnimationTriggerName, blow.AnimationLengthSeconds, blow.SpawnEndPrefabAfterSeconds) = ("Fire", 0.9f, 0.4f);
            (blow.PrefabSpawnedOnEnd, blow.PrefabSpawnedOnEndFrontOffset, blow.strikesGround, blow.activatedSound) =
                (Quake, 1.5f, true, SoundIds.SOUND_MINE_THROW);
        });
    }

    /// <summary>The shock wave of the hammer, which runs outwards and hits everybody around.</summary>
    private static readonly Template Quake = new("Quake", static quake =>
    {
        quake.layer = Layers.Bullet;
        const float Start = 0.2f;
        quake.transform.localScale = new Vector3(Start);
        quake.Add<SphereCollider>(static ring => (ring.radius, ring.isTrigger) = (1, true));
        quake.Add<Body>(static body => body.isKinematic = true);
        var look = Effects.Quake.Create(parent: quake);
        look.transform.localScale = new Vector3(1 / Start);
        List<ParticleEmitter> layers = [];
        look.GetAll(layers);
        // All layers but the ring, which grows by itself
        quake.Add<ShockWave>(wave => (wave.sourceId, wave.scaleableParticles) = (VantorSkills.Hammer.Id, layers[1..]))
            .init(8, 60 * GameData.Instance.getHealthDifficultyMultiplier(), DamageType.TYPE_AOE, HealthType.TYPE_FRIENDLY, 5, 0.35f);
    });

    private static void BuildDecoy(SceneObject decoy)
    {
        decoy.layer = Layers.RobotFriend;
        decoy.AddChild("Model", model =>
        {
            Cast.Robot(model);
            // The dance draws attention.
            model.Add<AdvancedSinRotation>(static dance =>
                (dance.MaxRotationOffset, dance.XSinePeroid, dance.YSinePeroid, dance.ZSinePeroid) =
                    (new Vector3(8, 30, 10), 0.7f, 1.57f, 0.9f));
        });
        decoy.Add<CapsuleCollider>(body => (body.center, body.radius, body.height) = (new Vector3(0, 0.9f, 0), 0.4f, 1.8f));
        decoy.Add<AttackTarget>(target => target.defaultPriority = 12);
        decoy.Add<AISoundSource>();
        decoy.Add<PlayerSpawned>(gear =>
        {
            (gear.dropFromOrbit, gear.AnimationControlledDeactivation, gear.ObjectDeactivationDelayTime, gear.DeactivationSound) =
                (true, true, 0.1f, SoundIds.SOUND_MECHANICAL_BLOWUP);
            gear.MethodOnDeactivation = () => PoolConfig.Show(PoolIds.POOLED_GROUND_EXPLOSION, decoy.transform.position);
        });
        decoy.Add<HealthBarAssigner>();
        decoy.Add<HealthHandler>(health =>
        {
            (health.type, health.healthIncreaseSkill, health.useGenericDeath) = (HealthType.TYPE_FRIENDLY, VantorSkills.Decoy, true);
            (health.PooledZombieExplosion, health.deathEffect, health.BasicDeathSound) =
                (PoolIds.POOLED_UNNASSIGNED, PoolIds.POOLED_SMOKE_CLOUD, SoundIds.SOUND_MECHANICAL_BLOWUP);
        });
        decoy.Add<Combat.Decoy>(lure =>
        {
            lure.StartAudioSourceRef =
                decoy.Add<AudioSource>(static horn => (horn.clip, horn.group, horn.isSpatial) =
                    (Sounds.SquadSounds.DecoyStarts, Groups.Fight, true));
            lure.LoopAudioSourceRef = decoy.Add<AudioSource>(static siren => (siren.clip, siren.group, siren.isSpatial, siren.loop) =
                (Sounds.SquadSounds.Decoy, Groups.Fight, true, true));
            lure.LoopStartDelay = 0.7f;
        });
        decoy.Add<GroundRing>(ring => (ring.color, ring.radius, ring.spin, ring.dashes) = (Palette.Squad, 0.9f, 90, 6));
    }
}
