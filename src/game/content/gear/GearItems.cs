/*
 * Holds the templates of gear that comes into play: grenades, packs, mines, a turret, strikes, a
 * decoy and a hammer. A template's callback adds components to an empty object and sets their
 * fields; the behaviour itself lives in those components. Strength mostly comes from handing over
 * a skill instead of a number. Helpers build the shared parts: BuildGrenade for both grenades,
 * AddTurretBody and AddServo for turrets, AddRing for blast rings. Fields such as Quake are read
 * inside callbacks, so they may stand below the templates that use them.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Weapons;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>Templates of all gear.</summary>
internal static class GearItems
{
    /// <summary>Metres around each shot of the orbital strike within which it hits.</summary>
    internal const float StrikeRadius = 4;

    /// <summary>
    /// Leaves out TYPE_FRIENDLY, the type that the turret and the decoy get below, so these blasts
    /// don't list them as targets. Grenades, mines and the orbital strike share this one array, so
    /// changing an element would change them together.
    /// </summary>
    private static readonly HealthType[] Others = [HealthType.TYPE_HOSTILE, HealthType.TYPE_NEUTRAL];

    public static readonly Template
        Grenade = new("Grenade", static grenade => BuildGrenade(grenade, GearModels.Grenade.Value, static blast =>
        {
            // One skill gives both damage and radius, so a card level raises the two together.
            blast.damageSkill = VantorSkills.Grenade;
            blast.radiusSkill = VantorSkills.Grenade;
            blast.sourceId = VantorSkills.Grenade.Id;
            blast.explodeEffect = PoolIds.POOLED_SCALEABLE_EXPLOSION;
            blast.soundEffect = SoundIds.SOUND_EXPLOSION;
            blast.cameraShakeStrength = 2;
        })),
        FreezingGrenade = new("FreezingGrenade", static grenade => BuildGrenade(grenade, GearModels.FreezingGrenade.Value, static blast =>
        {
            // Sets a status effect and takes its duration from the skill. No damage skill is given
            // here, unlike for the plain grenade.
            blast.effect = StatusEffectIds.STATUS_FROZEN;
            blast.effectDurationSkill = VantorSkills.FreezingGrenade;
            blast.radiusSkill = VantorSkills.FreezingGrenade;
            blast.sourceId = VantorSkills.FreezingGrenade.Id;
            blast.explodeEffect = PoolIds.POOLED_FREEZING_EXPLOSION;
            blast.soundEffect = SoundIds.SOUND_EXPLOSION_FREEZING;
            blast.cameraShakeStrength = 1;
        })),
        HealthPack = new("HealthPack", static pack => pack.Add<SkillHealthPack>(static heals =>
        {
            heals.activationEffect = PoolIds.POOLED_HEALTH_PARTICLES;
            heals.activatedSound = SoundIds.SOUND_ITEM_COLLECT;
        })),
        Minefield = new("Minefield", static field =>
        {
            field.Add<PlayerSpawned>(static gear => gear.activatedSound = SoundIds.SOUND_MINE_THROW);
            // The field has no body of its own: it drops mines from the pool, and the skill raises
            // how many.
            field.Add<SpawnItems>(static drop =>
            {
                drop.spawnIds = [PoolIds.POOLED_FRAG_MINE];
                drop.countIncreaseSkill = VantorSkills.Minefield;
                drop.nameId = "MINES_SPARE_YOU";
                drop.spawnForce = 190;
            });
        }),
        Stimpack = new("Stimpack", static pack => pack.Add<StimpackSkill>(boost =>
        {
            boost.activatedSound = SoundIds.SOUND_STIMPACK_USE;
            boost.stimpackFx = AddRush(pack);
            boost.mark = pack.Add<GroundRing>(static ring =>
            {
                ring.color = Palette.Squad;
                (ring.radius, ring.thickness, ring.fence) = (1.05f, 0.16f, 1);
                (ring.hasEdge, ring.overBodies) = (true, 0.75f);
            });
        })),
        Turret = new("Turret", BuildTurret), OrbitalStrike = new("OrbitalStrike", BuildStrike), Decoy = new("Decoy", BuildDecoy),
        Hammer = new("Hammer", BuildHammer);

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
            motes.Add<ParticleEmitter>(static mote =>
            {
                Effects.Burst(mote, ParticleShape.Glow, 0, Gradient.Fading(Palette.Squad, 0.7f), size: (0.08f, 0.16f),
                    lifetime: (0.5f, 0.8f), isAdditive: true);
                // These turn the burst into a steady stream. With lives of up to 0.8 s, a rate of
                // 26 keeps about 21 motes in the air, which fits under the limit of 24.
                mote.rate = 26;
                mote.most = 24;
                mote.isLooping = true;
                mote.radius = 2.2f;
            });
            // Motes appear up to 2.2 m out and are drawn to the emitter's own position, so they
            // gather at the beacon.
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

    /// <summary>
    /// Adds what all grenades share. A grenade flies over people until it is near its target, and explodes almost as soon as it lands.
    /// </summary>
    private static void BuildGrenade(SceneObject grenade, Mesh mesh, Action<SelfExploder> configure)
    {
        grenade.layer = Layers.Bullet;
        grenade.AddChild("Model", model =>
        {
            // Menu models stand on height 0, while a grenade turns around its middle. At a scale
            // of 0.36, moving down by 0.18 brings the point at model height 0.5 to the centre of
            // the collider.
            model.transform.localPosition = new Vector3(0, -0.18f, 0);
            model.transform.localScale = new Vector3(0.36f);
            model.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
        });
        grenade.Add<SphereCollider>(sphere => sphere.radius = 0.16f);
        grenade.Add<Body>(body => (body.mass, body.isSmooth) = (0.5f, true));
        grenade.Add<PhysicsLauncher>(arm =>
        {
            arm.maxDistance = 12;
            arm.minArcHeight = 0.15f;
            arm.maxArcHeight = 0.6f;
            arm.approach = 1.2f;
        });
        grenade.Add<PlayerSpawned>(gear => (gear.manualTargeting, gear.activatedSound) = (true, SoundIds.SOUND_MINE_THROW));
        grenade.Add<TrailRenderer>(trail =>
        {
            trail.color = Gradient.Fading(Palette.Cream.WithAlpha(0.5f));
            trail.startWidth = 0.1f;
            trail.endWidth = 0;
            trail.lifetime = 0.3f;
        });
        grenade.Add<AISoundSource>(noise => noise.soundDistance = 14);
        grenade.Add<SelfExploder>(blast =>
        {
            blast.triggerOnCollision = true;
            blast.lifeTime = 0.1f;
            blast.drawAtTarget = true;
            blast.targetTypes = Others;
            (blast.isDamageFromGear, blast.scaleExplodeEffect) = (true, true);
            // The order matters: a kind can override the values above, but whatever it sets for
            // the rings and the ticking is overwritten by the lines below.
            configure(blast);
            blast.rangeRing = AddRing(grenade);
            blast.lifeLineRenderer = AddRing(grenade);
            blast.PreBlowUpTickingSound = SoundIds.SOUND_FUSE;
            (blast.PreBlowUpTickingSoundStartGapTime, blast.PreBlowUpTickingSoundMinimumGapTime) = (0.08f, 0.02f);
            blast.OnCollisionSoundId = SoundIds.SOUND_PLAYER_SHELL_DROP;
            blast.CollisionSoundPlayerOnFirstCollisionOnly = false;
        });
    }

    /// <summary>
    /// Starts switched off, so no ring shows until the exploder that receives it turns it on. A
    /// grenade has two children of this name, so keep the returned references instead of searching
    /// by name.
    /// </summary>
    private static GroundRing AddRing(SceneObject around) =>
        around.AddChild("Ring", static ring => ring.SetActive(false)).Add<GroundRing>(GroundSigns.MarkGear);

    private static void BuildTurret(SceneObject turret)
    {
        turret.layer = Layers.RobotFriend;
        var head = Cast.Turret(turret);
        turret.Add<PlayerSpawned>(gear => (gear.dropFromOrbit, gear.activatedSound) = (true, SoundIds.SOUND_TURRET_ACTIVATE));
        // Health grows with the card's skill here, while the beam turret in Armoury gives a fixed
        // base that scales with difficulty.
        AddTurretBody(turret, height: 1.4f, static health => health.healthIncreaseSkill = VantorSkills.Turret);
        turret.Add<TurretAI>(mind =>
        {
            mind.ServoMovementAudioSourceRef = AddServo(turret);
            mind.attackSoundLoop = SoundIds.SOUND_TURRET_FIRES;
        });
        turret.Add<TurretShootingHandler>(gun =>
        {
            gun.weaponId = WeaponIds.WEAPON_TURRET_BASIC;
            gun.damageBase = 1;
            gun.damageIncreaseSkill = VantorSkills.Turret;
            gun.isDamageFromGear = true;
            gun.rotatedTransform = head.transform;
            gun.keepRotated = true;
            gun.maxAngleDelta = 400;
            (gun.attackAnimationTriggerName, gun.attackSound) = ("Attack", SoundIds.SOUND_TURRET_WEAPON);
            // The muzzles are found by position: Cast.Turret has to make them the head's first two
            // children. They are read before the ejectors are added to the same head.
            gun.bulletSpawn = head.transform[0];
            gun.bulletSpawns = [head.transform[0], head.transform[1]];
            gun.ShellEmiters = [Ejector(-1), Ejector(1)];
            gun.OneShotAudioSourceRef = turret.Add<AudioSource>(static shots => (shots.group, shots.isSpatial) = (SoundGroups.Fight, true));
            // Needs the PlayerSpawned added above. The sound of being set up and the single shots
            // share one audio source.
            turret.Get<PlayerSpawned>()!.activatedSoundAudioSourceToUse = gun.OneShotAudioSourceRef;
        });

        // Mirrors one port to the other side: -1 gives x = -0.5 and throws cases towards -x, 1
        // does the opposite, both upwards and slightly back. Weapon.AddCases must leave a
        // ParticleEmitter on the port, which is then looked up and returned.
        ParticleEmitter Ejector(int side) => head.AddChild("Ejector", port =>
        {
            port.transform.localPosition = new Vector3(side * 0.5f, 0.3f, 0.1f);
            port.transform.forward = new Vector3(side, 0.8f, -0.3f);
            Weapon.AddCases(port);
        }).Get<ParticleEmitter>()!;
    }

    /// <summary>Adds what all turrets share: a body that people walk around and enemies attack, and its health.</summary>
    /// <param name="height">In metres.</param>
    /// <param name="setStrength">Sets how much damage the turret withstands.</param>
    internal static void AddTurretBody(SceneObject turret, float height, Action<HealthHandler> setStrength)
    {
        // The centre is at half the height so that the capsule stands on the ground: a height of
        // 1.4 puts it at 0.7 and covers 0 to 1.4.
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
            // Runs last, so a caller can also override the shared values. No amount of health is
            // set here, so each caller has to give a base or a skill.
            setStrength(health);
        });
        turret.Add<AISoundSource>();
        turret.Add<AttackIdentifier>(static mark => mark.AttackSkillId = VantorSkills.Turret);
    }

    /// <summary>
    /// Prepares the looping motor sound without starting it; callers pass the returned source to
    /// TurretAI.
    /// </summary>
    internal static AudioSource AddServo(SceneObject turret) => turret.Add<AudioSource>(static motor =>
    {
        motor.clip = Sounds.SquadSounds.Servo;
        motor.group = SoundGroups.Small;
        motor.isSpatial = true;
        motor.loop = true;
    });

    public static readonly Template Mine = new("Mine", mine =>
    {
        mine.layer = Layers.Bullet;
        mine.AddChild("Model", model =>
        {
            model.transform.localScale = new Vector3(0.75f);
            model.Add<MeshRenderer>(renderer => renderer.mesh = GearModels.Mine.Value);
        });
        // With its centre at 0.1 and a height of 0.2, the box rests on the object's origin, where
        // the model stands.
        mine.Add<BoxCollider>(box => (box.center, box.size) = (new Vector3(0, 0.1f, 0), new Vector3(0.6f, 0.2f, 0.6f)));
        mine.Add<Body>(body =>
        {
            body.mass = 1;
            body.isSmooth = true;
            // Keeps the mine from tipping over when it is thrown or pushed, so it lies flat.
            body.freezes = Freeze.Rotation;
        });
        mine.Add<StaysAshore>();
        mine.Add<ProximityExploder>(blast =>
        {
            // Smaller than the damage radius of 2.4, so whoever sets the mine off is well inside
            // the blast, and others near them are hit too. Hostiles alone trigger it, although
            // neutrals are among its targets.
            blast.detectionRange = 1.3f;
            blast.detectionType = HealthType.TYPE_HOSTILE;
            blast.lifeTime = 30;
            blast.drawLifeWarning = true;
            blast.dmgRadius = 2.4f;
            // The skill raises the damage; the radius above is a fixed number, unlike that of the
            // grenades.
            blast.damageSkill = VantorSkills.Minefield;
            blast.targetTypes = Others;
            blast.isDamageFromGear = true;
            blast.sourceId = VantorSkills.Minefield.Id;
            blast.scaleExplodeEffect = true;
            blast.explodeEffect = PoolIds.POOLED_SPIDER_XPLO;
            blast.soundEffect = SoundIds.SOUND_EXPLOSION;
            blast.cameraShakeStrength = 1;
            blast.detectionLineRenderer = mine.AddChild("Ring").Add<GroundRing>(ring =>
            {
                GroundSigns.MarkGear(ring);
                // Has to follow MarkGear, so that this fainter colour is the one that stays.
                ring.color = Palette.Squad.WithAlpha(0.22f); // there are many, and they can't hurt the squad
                // Starts at nothing; the exploder holds this ring and can size it.
                ring.radius = 0;
            });
        });
    });

    private static void BuildStrike(SceneObject strike)
    {
        strike.Add<PlayerSpawned>();
        strike.Add<OrbitalStriker>(orbit =>
        {
            orbit.damageIncreaseSkill = VantorSkills.OrbitalStrike;
            orbit.strikesIncreaseSkill = VantorSkills.OrbitalStrike;
            // The same constant that other code can read, so anything that shows or plans the
            // strike agrees with where it hits.
            orbit.explosionRadius = StrikeRadius;
            orbit.interval = 1.6f;
            // Two thirds of the interval, about 1.07 s, so a strike lands some 0.53 s before the
            // next interval begins. The 1.6 is written twice: change both together, and keep the
            // delay below the interval.
            orbit.strikeDelay = 1.6f * 2 / 3;
            orbit.startCooldown = 1.9f;
            orbit.movementSpeed = 2.5f;
            orbit.explosionEffect = PoolIds.POOLED_ORBITAL_EFFECT;
            orbit.damagesTypes = Others;
            orbit.IncomingStrikeSound = SoundIds.SOUND_ORBITAL_STRIKE_INCOMING;
            // Two separate rings, because the area and the single strike are drawn independently.
            // Unlike a grenade's rings, they aren't switched off here.
            orbit.dmgAreaLine = strike.AddChild("Area").Add<GroundRing>(GroundSigns.MarkGear);
            orbit.strikeLine = strike.AddChild("Strike").Add<GroundRing>(GroundSigns.MarkGear);
        });
    }

    /// <summary>Sparks that trail behind a running player.</summary>
    private static ParticleEmitter AddRush(SceneObject pack) => pack.AddChild("Rush", rush =>
    {
        rush.transform.localPosition = new Vector3(0, 0.8f, 0);
        rush.transform.localRotation = Headings.ToRotation(-90, 0, 0);
        rush.Add<PointLight>(light =>
        {
            light.color = Palette.Squad;
            light.radius = 4;
            light.intensity = 3;
        });
    }).Add<ParticleEmitter>(sparks =>
    {
        Effects.Burst(sparks, ParticleShape.Spark, 0, new Gradient(Color.White, Palette.Squad, Palette.Squad.WithAlpha(0)),
            size: (0.09f, 0.15f), speed: (2.5f, 4.5f), spread: 8, lifetime: (0.3f, 0.5f));
        // With lives of up to 0.5 s this keeps about 45 sparks alive, just under the limit of 50.
        // Raising the rate or the life alone would run into that limit and thin out the trail.
        sparks.rate = 90;
        sparks.most = 50;
        sparks.isLooping = true;
        sparks.radius = 1.4f;
    });

    private static void BuildHammer(SceneObject hammer)
    {
        hammer.Add<MeshRenderer>(static renderer => renderer.mesh = GearModels.Hammer.Value);
        hammer.Add<MaleeSkill>(static blow =>
        {
            blow.AttackAnimationTriggerName = "Fire";
            blow.AnimationLengthSeconds = 0.9f;
            // The shock wave comes 0.4 s into a swing of 0.9 s, 1.5 m in front, so it should match
            // the moment when the hammer meets the ground. Retiming the animation means changing
            // this too.
            blow.SpawnEndPrefabAfterSeconds = 0.4f;
            blow.PrefabSpawnedOnEnd = Quake;
            blow.PrefabSpawnedOnEndFrontOffset = 1.5f;
            blow.strikesGround = true;
            blow.activatedSound = SoundIds.SOUND_MINE_THROW;
        });
    }

    /// <summary>The shock wave of the hammer, which runs outwards and hits everybody around.</summary>
    private static readonly Template Quake = new("Quake", static quake =>
    {
        quake.layer = Layers.Bullet;
        const float Start = 0.2f;
        // The whole object starts at a fifth of its size, so the trigger of radius 1 begins with a
        // reach of 0.2 m.
        quake.transform.localScale = new Vector3(Start);
        quake.Add<SphereCollider>(static ring => (ring.radius, ring.isTrigger) = (1, true));
        // Kinematic and a trigger: physics doesn't move the wave, and it passes through people
        // instead of pushing them.
        quake.Add<Body>(static body => body.isKinematic = true);
        var look = Effects.Quake.Create(parent: quake);
        // Undoes the parent's small start: 0.2 * 5 = 1, so the effect begins at its normal size.
        look.transform.localScale = new Vector3(1 / Start);
        List<ParticleEmitter> layers = [];
        // The order of this list matters, because the ring must come first to be left out by the
        // slice below. An effect without any emitter would make that slice throw.
        look.GetAll(layers);
        // All layers but the ring, which grows by itself
        quake.Add<ShockWave>(wave => (wave.sourceId, wave.scaleableParticles) = (VantorSkills.Hammer.Id, layers[1..]))
            .init(8, 60 * GameData.Instance.getHealthDifficultyMultiplier(), DamageType.TYPE_AOE, HealthType.TYPE_FRIENDLY, 5, 0.35f);
    });

    private static void BuildDecoy(SceneObject decoy)
    {
        decoy.layer = Layers.RobotFriend;
        // The dance turns this child alone, so the collider, the ground ring and the health bar's
        // owner stay still.
        decoy.AddChild("Model", model =>
        {
            Cast.Robot(model);
            // The dance draws attention.
            model.Add<AdvancedSinRotation>(static dance =>
            {
                dance.MaxRotationOffset = new Vector3(8, 30, 10);
                // The three periods differ, so the swings drift against each other and the dance
                // doesn't visibly repeat.
                dance.XSinePeroid = 0.7f;
                dance.YSinePeroid = 1.57f;
                dance.ZSinePeroid = 0.9f;
            });
        });
        decoy.Add<CapsuleCollider>(body =>
        {
            body.center = new Vector3(0, 0.9f, 0);
            body.radius = 0.4f;
            body.height = 1.8f;
        });
        // Well above the 3 of a turret body, so that enemies prefer the decoy.
        decoy.Add<AttackTarget>(target => target.defaultPriority = 12);
        decoy.Add<AISoundSource>();
        decoy.Add<PlayerSpawned>(gear =>
        {
            gear.dropFromOrbit = true;
            gear.AnimationControlledDeactivation = true;
            gear.ObjectDeactivationDelayTime = 0.1f;
            gear.DeactivationSound = SoundIds.SOUND_MECHANICAL_BLOWUP;
            // The position is read when the decoy goes away, not now, so the effect shows where it
            // stood at that time.
            gear.MethodOnDeactivation = () => PoolConfig.Show(PoolIds.POOLED_GROUND_EXPLOSION, decoy.transform.position);
        });
        decoy.Add<HealthBarAssigner>();
        decoy.Add<HealthHandler>(health =>
        {
            health.type = HealthType.TYPE_FRIENDLY;
            health.healthIncreaseSkill = VantorSkills.Decoy;
            health.useGenericDeath = true;
            health.PooledZombieExplosion = PoolIds.POOLED_UNNASSIGNED;
            health.deathEffect = PoolIds.POOLED_SMOKE_CLOUD;
            health.BasicDeathSound = SoundIds.SOUND_MECHANICAL_BLOWUP;
        });
        // Written with its namespace because Decoy alone means the template field in this class.
        decoy.Add<Combat.Decoy>(lure =>
        {
            lure.StartAudioSourceRef =
                decoy.Add<AudioSource>(static horn =>
                {
                    horn.clip = Sounds.SquadSounds.DecoyStarts;
                    horn.group = SoundGroups.Fight;
                    horn.isSpatial = true;
                });
            lure.LoopAudioSourceRef = decoy.Add<AudioSource>(static siren =>
            {
                siren.clip = Sounds.SquadSounds.Decoy;
                siren.group = SoundGroups.Fight;
                siren.isSpatial = true;
                siren.loop = true;
            });
            // Lets the starting sound be heard for 0.7 s before the siren's loop sets in; a longer
            // starting clip would need a longer delay.
            lure.LoopStartDelay = 0.7f;
        });
        decoy.Add<GroundRing>(ring =>
        {
            GroundSigns.MarkGear(ring);
            ring.radius = 0.9f;
        });
    }
}
