/*
 * Builds the player's character from code, and holds the parts that he shares with squad-mates.
 * Creating the Player template runs Build, which makes the figure, adds the shared body, then the
 * controls, then the gun with its controller, and last what only the leader has. SquadMates calls
 * AddBody and AddArms in the same order, with an AI in place of the controls. The private
 * templates are effects that Build and its helpers hand to the handlers, except the canopy, which
 * Register offers as a resource. ReturnLight and BloodStain drive two of these effects.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Content.Weapons;
using Grimsquad.Enemies;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>The player's character, with the selected person's body and weapon.</summary>
public sealed class PlayerTemplate : ContentSubject
{
    /// <summary>
    /// Metres. The collider's centre lies at half the height, so the character's origin has to stay
    /// at his feet.
    /// </summary>
    public const float Radius = 0.35f, Height = 1.8f;

    /// <summary>Enemies keep this distance from the player, in metres, and give way when pushed.</summary>
    private const float Room = 1;

    /// <summary>The same for squad-mates and turrets.</summary>
    public const float MateRoom = 0.75f;

    public static readonly Template Player = new("Player", Build);

    /// <summary>Weapons hang across the back with the barrel down.</summary>
    private static readonly PlayerController.PlayerBackWeaponTransform[] Slings =
        [.. Arsenal.All.Where(static entry => entry.model != null).Select(static entry =>
            new PlayerController.PlayerBackWeaponTransform(entry.id, new Vector3(0.2f, 0.25f, -0.24f), new Vector3(70, 90, 0)))];

    /// <summary>Flames around characters who deal more damage at low health.</summary>
    private static readonly Template Rage = new("Rage", rage => rage.AddChild("Flames", flames =>
    {
        flames.transform.localPosition = new Vector3(0, 0.6f, 0);
        flames.Add<ParticleEmitter>(flame =>
        {
            Effects.Burst(flame, ParticleShape.Shard, 0, Gradient.Fading(Color.Hex("FF8A3A"), 0.4f), size: (0.06f, 0.14f),
                speed: (0.6f, 1.2f), spread: 180, lifetime: (0.5f, 0.9f), growth: 0.3f, gravity: -0.2f, spin: 200);
            // At 40 flames a second that live 0.9 s at most, no more than about 36 burn at once,
            // just under the cap below. Raise both together, or the cap will thin out the flames.
            flame.rate = 40;
            flame.most = 40;
            flame.isLooping = true;
            flame.radius = 0.8f;
        });
        flames.Add<PointLight>(light =>
        {
            light.color = Color.Hex("FF5A28");
            light.radius = 3;
            light.intensity = 1.2f;
        });
    }));

    private static readonly Template Puddle = new("Puddle", static puddle =>
    {
        // AddDeathBlood fetches an Effect from whatever template it gets, so the puddle needs one
        // although its stains come from BloodStain.
        puddle.Add<Effect>();
        puddle.Add<BloodStain>();
    });

    /// <summary>Light that gathers where the player died, before he returns.</summary>
    private static readonly Template Return = new("Return", static light =>
    {
        // Has to outlast ReturnLight.Seconds plus the 0.4 s fade and the last glow sparks, which
        // start at ReturnLight.Seconds and live up to 0.9 s. Otherwise the light vanishes in
        // mid-effect.
        light.Add<TimedDestroy>(static end => end.DestroyDelay = 2.5f);
        light.Add<GroundRing>(static ring =>
        {
            ring.color = Palette.Leader;
            ring.thickness = 0.1f;
            ring.shine = 0.4f;
            ring.spikes = 4;
        });
        light.Add<PointLight>(static lamp => (lamp.color, lamp.radius) = (Palette.Lamp, 8));
        // Comes after the ring and the lamp, because its Awake fetches both from this object.
        light.Add<ReturnLight>();
        var rising = light.AddChild("Rays");
        // Points the emitters' forward axis up, so that the rays, with their narrow spread of 4,
        // rise as a column.
        rising.transform.forward = Vector3.UnitY;
        rising.Add<ParticleEmitter>(static rays =>
        {
            Effects.Burst(rays, ParticleShape.Spark, 8, Gradient.Fading(Palette.Lamp, 0.5f), size: (0.05f, 0.1f), speed: (4, 9), spread: 4,
                lifetime: (0.5f, 0.8f), drag: 1, isAdditive: true);
            rays.rate = 80;
            rays.most = 80;
            // The rays end when the player steps out; the glow below is delayed by the same time,
            // so it bursts at that moment.
            rays.duration = ReturnLight.Seconds;
            rays.radius = 0.9f;
        });
        rising.Add<ParticleEmitter>(static glow =>
        {
            Effects.Burst(glow, ParticleShape.Glow, 30, Gradient.Fading(Palette.Lamp, 0.4f),
                size: (0.08f, 0.2f), speed: (1, 4), spread: 180, lifetime: (0.5f, 0.9f), gravity: -0.2f, drag: 3, isAdditive: true);
            glow.delay = ReturnLight.Seconds;
        });
    });

    /// <summary>The parachute, with dust where the player lands.</summary>
    private static readonly Template Canopy = new("Parachute", static parachute =>
    {
        Cast.Parachute(parachute);
        var dust = parachute.AddChild("Dust", static dust =>
        {
            // Asleep during the descent. The dust belongs to the landing, which the LANDED event
            // reports.
            dust.SetActive(false);
            dust.transform.localPosition = new Vector3(0, -1, 0);
            dust.Add<ParticleEmitter>(static puffs =>
                Effects.Burst(puffs, ParticleShape.Puff, 18, Gradient.Fading(Palette.Paving.WithAlpha(0.7f), 0.3f),
                size: (0.2f, 0.36f), speed: (1.5f, 3), spread: 180, lifetime: (0.5f, 0.9f), growth: 2, drag: 3));
        });
        var ground = parachute.Add<SpawnParticleHandler>(spawn => spawn.ParticleWrapper = dust);
        parachute.Add<TimedDestroy>(static end => end.DestroyDelay = 3);
        SquadSounds.Give(parachute.Add<ParachuteLandingAnimationAudioHandler>());
        // Ties the animation to the dust: when the clip reaches its LANDED event, the spawn
        // handler plays the dust it was given above. The string has to match the event's name in
        // the animation.
        parachute.Add<AnimationEventCallMethodHandler>(calls => calls.AnimationEventToMethodCalls = [("LANDED", ground.PlaySpawnParticle)]);
    });

    /// <summary>
    /// Offers the canopy under the path that ParachuteLandingAnimationHandler names. The lambda
    /// reads the Canopy field only when somebody asks for the resource.
    /// </summary>
    internal override void Register() => Resources.Add(ParachuteLandingAnimationHandler.CanopyPath, static () => Canopy);

    private static void Build(SceneObject player)
    {
        player.name = "Player";
        player.tag = "Player";
        player.layer = Layers.Player;
        // Has to come first. Later steps look up the Figure and the children Head, Weapon and
        // Spine_03, and rely on finding them.
        Cast.Soldier(player, CharacterIds.CHARACTER_ASSAULT_RIFLE, isLeader: true, isBare: true);
        player.Add<CharacterLoader>(loader => loader.models = [player.Get<Figure>()!]);
        // makeRoom is a callback, so the leader's own hat comes off when the handler calls it, not
        // while the player is being built.
        player.Add<DecoHandler>(deco => (deco.Decorations, deco.HeadBone, deco.makeRoom) =
            (Seasons.Hats, player.transform.Find("Head")!, () => Seasons.TakeOwnHatOff(player)));
        player.Add<Body>(body =>
        {
            body.mass = 1;
            body.usesGravity = false;
            body.isSmooth = true;
        });
        // Room is 1 m, against 0.75 m for mates, so the crowd leaves more space around the leader.
        player.Add<Agent>(crowd => (crowd.isLed, crowd.radius) = (true, Room));
        player.Add<AttackTarget>(target => target.defaultPriority = AttackTarget.PlayerPriority);
        // Joystick and movement go on after the shared body and before AddArms, whose controller
        // connects the parts.
        AddBody(player);
        player.Add<CrowdPusher>();
        player.Add<Hints>();
        player.Add<DangerHints>();
        player.Add<TapToMove>(feet => (feet.joystick, feet.movementIndicatorPrefab) = (player.Add<JoystickHandler>(), AimMarks.Goal));
        player.Add<AmmoHandler>(static magazine => (magazine.reloadEndAnimationTime, magazine.reloadBlinkColor) = (0.2f, Look.Bone));
        player.Add<AISoundSource>();
        AddArms(player);
        // AddArms has just added the controller and the shooting handler. The lines from here on
        // set what a mate's copies don't get: gear aiming, the return light, the ammo system and
        // the target mark.
        var controller = player.Get<PlayerController>()!;
        (controller.AimIndicatorSkill, controller.respawnEffect) = (AimMarks.ForGear(player), Return);
        var gun = player.Get<PlayerShootingHandler>()!;
        (gun.isPlayerAmmoSystemAvailable, gun.targetingIndicatorPrefab) = (true, AimMarks.Target);
        player.Add<PlayerMeleeHandler>(blade =>
        {
            blade.damageBase = 1;
            blade.maxAngleDelta = -1;
            blade.weaponSpawnTransform = player.transform.Find("Weapon")!;
            blade.targetingIndicatorPrefab = AimMarks.Target;
            // Starts switched off while the shooting handler stays on, so a melee weapon needs
            // something to enable this handler.
            blade.enabled = false;
        });
        // The sounds follow the selected character, whose id must have an entry in
        // CharacterConfig.
        SquadSounds.Give(player, CharacterConfig.getSpecs(GameData.Instance.Player.selectedCharacterId)!, isLeader: true);
        player.Add<AudioListener>();
        player.Add<IngameTextHandler>();
        player.Add<GroundRing>(GroundSigns.MarkLeader);
        // The alarm's ring sits on a child of its own, apart from the GroundRing that marks the
        // leader on the player himself.
        player.AddChild("Alarm", static alarm =>
        {
            alarm.Add<GroundRing>(static light => (light.radius, light.thickness) = (0.48f, 0));
            alarm.Add<LeaderAlarm>();
        });
        player.AddChild("Shadow", static feet => feet.Add<ShadowBlobHandler>(handler => handler.ShadowBlob = AddShade(feet)));
    }

    /// <summary>Adds a dark spot, 1 m across, on the ground below the object.</summary>
    internal static SceneObject AddShade(SceneObject under) => under.AddChild("Blob", static blob =>
    {
        // Lifted 5 cm, because a disc at exactly the ground's height would flicker against it.
        blob.transform.localPosition = new Vector3(0, 0.05f, 0);
        blob.Add<MeshRenderer>(static renderer =>
        {
            renderer.mesh = Shade.Value;
            renderer.alpha = 0.35f;
            renderer.castsShadow = false;
        });
    });

    /// <summary>
    /// Built on first use, then shared by all shadows, so nobody may change the mesh for a single
    /// character.
    /// </summary>
    private static readonly Lazy<Mesh> Shade = new(static () =>
    {
        var disc = new MeshBuilder();
        var rim = new Vector3[16];
        // Sixteen rim points, 22.5 degrees apart: point 4 lies at 90 degrees. Scaling each
        // direction by 0.5 gives the radius, hence a disc 1 m across.
        for (int i = 0; i < rim.Length; i++)
            rim[i] = Headings.ToDirection(i * 360f / rim.Length) * 0.5f;
        disc.Face(rim, Palette.Ink, -Vector3.UnitY);
        return disc.Build();
    });

    /// <summary>
    /// Adds what the leader and squad-mates share: body, health and movement. Add controls or an AI next, then call <see cref="AddArms"/>.
    /// </summary>
    public static void AddBody(SceneObject soldier)
    {
        soldier.Add<RandomIdleAnimation>(static idle => idle.changePercent = 0.4f);
        soldier.Add<CapsuleCollider>(capsule =>
        {
            // Half of 1.8 is 0.9, so the capsule reaches from the ground at 0 up to the top of the
            // head at 1.8.
            capsule.center = new Vector3(0, Height / 2, 0);
            capsule.radius = Radius;
            capsule.height = Height;
        });
        soldier.Add<StatusEffectHandler>(static status => status.effects = Frost.On(width: 1.9f));
        soldier.Add<PlayerHealthHandler>(health =>
        {
            health.type = HealthType.TYPE_FRIENDLY;
            health.flashStrength = 0.2f; // weak, because in a crowd he is hit all the time and still has to be visible
            (health.hitRotationAmount, health.hitRotationAxis) = (14, new Vector3(-1, 0.5f, 0.2f));
            // The three blood effects are created along with the soldier and hang on him, so the
            // health handler has them ready and needn't create any in the middle of a fight.
            health.hitBloodEffect = Wounds(soldier);
            health.bodyPosition = soldier.transform.Find("Spine_03");
            health.deathBloodEffect = AddDeathBlood(soldier, Effects.Blood);
            health.deathBloodPuddle = AddDeathBlood(soldier, Puddle);
        });
        soldier.Add<ThirdPersonCharacter>();
    }

    /// <summary>Adds the gun, and the controller that connects all parts.</summary>
    public static void AddArms(SceneObject soldier)
    {
        soldier.Add<PlayerController>(controller =>
        {
            // Slings are offsets from this bone, so weapons on the back move with the upper body.
            controller.PlayerBackTransform = soldier.transform.Find("Spine_03");
            controller.PlayerBackWeaponTransforms = Slings;
        });
        soldier.Add<PlayerShootingHandler>(gun =>
        {
            gun.damageBase = 1;
            gun.lowHealthLimit = 0.35f;
            gun.berserkAuraPrefab = Rage;
            gun.weaponSpawnTransform = soldier.transform.Find("Weapon")!;
        });
        soldier.Add<FreezingAuraHandler>();
    }

    /// <summary>Adds a blood effect that stays inactive until the soldier dies.</summary>
    private static Effect AddDeathBlood(SceneObject player, Template blood) => blood.Create(parent: player, configure: static sleeper =>
    {
        // Keeps the blood from showing on a living soldier. For the puddle this matters twice:
        // BloodStain adds its stains in OnEnable, so switching the object on is what leaves them.
        sleeper.SetActive(false);
        sleeper.Get<Effect>()!.staysOn = true;
    }).Get<Effect>()!;

    /// <summary>Light that narrows and brightens until the player steps out, then fades.</summary>
    private sealed class ReturnLight : Component
    {
        /// <summary>
        /// Taken from the controller, so that the light is at its narrowest and brightest just when
        /// the hidden player reappears. The sound, rays and glow use it too.
        /// </summary>
        public const float Seconds = PlayerController.HiddenSeconds;
        private const float Widest = 2.6f, Narrowest = 0.6f, Brightest = 4, FadeSeconds = 0.4f;

        private GroundRing _ring = null!;
        private PointLight _lamp = null!;
        private float _since;

        protected override void Awake() => (_ring, _lamp) = (Get<GroundRing>()!, Get<PointLight>()!);

        protected override void Start()
        {
            AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_STIMPACK_USE, transform.position);
            // The second sound marks the moment when the player steps out. The audio manager is
            // looked up again then, and without one the light simply stays silent.
            CallLater(Seconds, () => AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_ITEM_COLLECT, transform.position));
        }

        protected override void Update()
        {
            _since += Time.delta;
            // Share climbs from 0 to 1 during Seconds and stays there. Left stays at 1 until
            // Seconds, then falls to 0 within 0.4 s; both are clamped, so later frames change
            // nothing.
            float share = MathF.Min(1, _since / Seconds), left = Math.Clamp(1 - (_since - Seconds) / FadeSeconds, 0, 1);
            // Squaring makes the ring close slowly at first, then faster. Halfway, share is 0.5
            // and its square 0.25, so the radius is still 2.6 - 2 * 0.25 = 2.1 m.
            _ring.radius = float.Lerp(Widest, Narrowest, share * share);
            _ring.color = _ring.color.WithAlpha(left);
            // Brightens in a straight line, then fades with the ring: 2 halfway, 4 at Seconds, and
            // 2 again 0.2 s later.
            _lamp.intensity = Brightest * share * left;
        }
    }

    /// <summary>Leaves blood stains on the ground when switched on.</summary>
    private sealed class BloodStain : Component
    {
        protected override void OnEnable()
        {
            // Three splats, 25 cm from the centre at 0, 120 and 240 degrees, with sizes 0.9, 0.7
            // and 0.5, so that the puddle looks irregular.
            for (int i = 0; i < 3; i++)
                Decals.Add(DecalShape.Splat, transform.position + Headings.ToDirection(i * 120) * 0.25f, 0.9f - i * 0.2f, Palette.Blood);
        }
    }

    /// <summary>Adds the blood that flies when a body is hit.</summary>
    public static Effect Wounds(SceneObject body) =>
        Effects.Wound.Create(new Vector3(0, 1.15f, 0), parent: body, configure: static wound =>
        {
            // The effect hangs on the body all the time. Unless its emitters are told not to play
            // on enable, blood would fly as soon as the soldier is switched on, without a hit.
            List<ParticleEmitter> emitters = [];
            wound.GetAll(emitters);
            foreach (var emitter in emitters)
                emitter.playsOnEnable = false;
            wound.Get<Effect>()!.staysOn = true;
        }).Get<Effect>()!;
}
