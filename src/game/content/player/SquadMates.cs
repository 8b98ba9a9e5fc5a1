using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>Those who fight beside the leader: who they are, how they come, and how they are shown.</summary>
public static class SquadMates
{
    private const float HealthShare = 0.8f;

    /// <summary>Those whose guns do no harm to who stands beside them.</summary>
    private static readonly List<GhostController.Choice<CharacterIds>> Members =
    [
        new(CharacterIds.CHARACTER_ASSAULT_RIFLE, 1, 3),
        new(CharacterIds.CHARACTER_SHOTGUN, 1, 3),
        new(CharacterIds.CHARACTER_SANTA, 6, 2),
        new(CharacterIds.CHARACTER_MACHINE_GUN, 10, 2),
        new(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, 15, 2),
    ];

    private static readonly List<GhostController.Choice<EquipmentIds>> Gear =
    [
        new(EquipmentIds.HEALTH_PACK, 1, 3),
        new(EquipmentIds.GRENADE, 1, 2),
        new(EquipmentIds.MINEFIELD, 10, 1),
        new(EquipmentIds.TURRET, 15, 1),
        new(EquipmentIds.ORBITAL_STRIKE, 30, 1),
    ];

    private static readonly Template Warp = Effects.Make("Arrival",
        ring => Effects.Burst(ring, ParticleShape.GroundRing, 2, Gradient.Fading(Palette.Squad), size: (0.3f, 0.6f), lifetime: (0.5f, 0.8f), growth: 4),
        rays => Effects.Burst(rays, ParticleShape.Spark, 26, Gradient.Fading(Palette.Squad, 0.4f), size: (0.05f, 0.09f), speed: (4, 9), spread: 14, lifetime: (0.5f, 0.9f), isAdditive: true, drag: 2),
        glow => Effects.Burst(glow, ParticleShape.GroundGlow, 1, Gradient.Fading(Palette.Squad.WithAlpha(0.6f)), size: 2, lifetime: 0.9f, isAdditive: true));

    private static readonly Lazy<Mesh> Capsule = new(static () =>
    {
        var capsule = new MeshBuilder();
        capsule.Cylinder(0, 0, 0, 0.3f, 0.14f, 0.24f, 8, Palette.DarkMetal);
        capsule.Cylinder(0, 0, 0.14f, 0.12f, 0.6f, 0.12f, 8, Palette.Cream);
        capsule.Cylinder(0, 0, 0.6f, 0.15f, 0.7f, 0.05f, 8, Palette.Squad.Glowing(1));
        for (int i = 0; i < 3; i++)
            capsule.Bar(Headings.ToDirection(i * 120) * 0.12f + new Vector3(0, 0.3f, 0), Headings.ToDirection(i * 120) * 0.42f, 0.05f, Palette.Leader);
        return capsule.Build();
    });

    private static readonly Template Beacon = new("GhostBeacon", beacon =>
    {
        beacon.AddChild("Capsule").Add<MeshRenderer>(renderer => renderer.mesh = Capsule.Value);
        beacon.Add<PointLight>(light => (light.color, light.radius, light.intensity) = (Palette.Squad, 2.5f, 0.7f));
        var trail = beacon.AddChild("Trail");
        trail.Add<TrailRenderer>(smoke => (smoke.color, smoke.startWidth, smoke.endWidth, smoke.lifetime, smoke.isAdditive) =
            (Gradient.Fading(Palette.Squad), 0.5f, 0.1f, 0.4f, true));
        beacon.Add<GhostBeacon>(call => call.trail = trail);
    });

    /// <summary>Lets squad-mates come into a level.</summary>
    public static void Provide(SceneObject level) => level.Add<GhostController>(squad =>
    {
        (squad.members, squad.skills, squad.warpEffect, squad.create) = (Members, Gear, Warp, Create);
        squad.spawned = AddPlate;
    });

    /// <summary>Drops a beacon beside a place; who it calls is somebody else than the leader and those who are there.</summary>
    public static void Call(Vector3 place, int level)
    {
        var leader = GameData.Instance.getSelectedCharacterId();
        var free = Members.FindAll(member => member.id != leader && GhostController.Instance!.getSpawnedGhosts(NameOf(member.id)).Count == 0);
        if (GhostController.Pick(free, level) is not { } who)
            return;
        Beacon.Create(place with { Y = 50 }).Get<GhostBeacon>()!.setGhostInfo(NameOf(who), level, who);
    }

    private static string NameOf(CharacterIds id) => CharacterConfig.getSpecs(id)!.CharacterSkill.GetName();

    private static SceneObject Create(CharacterIds who) => new("Mate", mate =>
    {
        mate.SetActive(false);
        (mate.tag, mate.layer) = ("Squad", Layers.RobotFriend);
        Cast.Soldier(mate, who, Palette.Squad);
        mate.Add<RandomIdleAnimation>(static idle => idle.changePercent = 0.4f);
        mate.Add<CapsuleCollider>(capsule => (capsule.center, capsule.radius, capsule.height) = (new Vector3(0, PlayerTemplate.Height / 2, 0), PlayerTemplate.Radius, PlayerTemplate.Height));
        mate.Add<Agent>(feet => (feet.radius, feet.turnSpeed, feet.stoppingDistance, feet.acceleration) = (0.4f, 0, 0.3f, 20));
        mate.Add<AttackTarget>(target => target.defaultPriority = 4);
        mate.Add<StatusEffectHandler>(static status => status.effects = Frost.On());
        mate.Add<HealthBarAssigner>();
        mate.Add<HealthHandler>(health =>
        {
            (health.type, health.hideBarAtFullHealth) = (HealthType.TYPE_FRIENDLY, true);
            health.healthBase = HealthShare * LevelController.Instance!.player!.Get<HealthHandler>()!.getMaxHealth();
            health.hitParticleEffect = PlayerTemplate.Wounds(mate);
        });
        mate.Add<ThirdPersonCharacter>();
        mate.Add<GhostMovementHandler>();
        mate.Add<PlayerController>();
        mate.Add<GhostShootingHandler>(gun => (gun.weaponId, gun.damageBase, gun.weaponSpawnTransform) =
            (CharacterConfig.getSpecs(who)!.WeaponIds, 1, mate.transform.Find("Weapon")!));
        mate.Add<GroundRing>(ring => (ring.color, ring.radius, ring.shine, ring.glimmer) = (Palette.Squad, 0.5f, 0.12f, 0.5f));
        mate.Add<Identity>(self => self.who = who);
    });

    private static void AddPlate(SceneObject mate, string name)
    {
        if (Scenes.Find("Player display") is not { } display)
            return;
        var picture = Studio.Photograph(120, 120, Shot.Portrait, soldier => Cast.Soldier(soldier, mate.Get<Identity>()!.who, Palette.Squad));
        int place = GhostController.Instance!.getSpawnedGhosts().Count - 1;
        display.AddPlate("Mate", Place.BottomLeft(32, 136 + 84 * place, 250, 72), plate =>
        {
            plate.AddPortrait(picture, Place.Left(6, 0, 60, 60));
            plate.AddText(name, Lettering.StrongSmall, Place.TopLeft(80, 22));
            plate.Add<MatePlate>(shown => (shown.health, shown.bar) = (mate.Get<HealthHandler>()!, plate.AddBar(1, Look.Sky, Place.TopLeft(80, 42, 152, 12), Look.SkyWell)));
        });
    }

    private sealed class Identity : Component
    {
        public CharacterIds who;
    }

    /// <summary>Shows how a mate is, until he leaves.</summary>
    private sealed class MatePlate : Component
    {
        public HealthHandler health = null!;
        public Bar bar = null!;

        protected override void Update()
        {
            if (health.IsAlive())
                bar.value = health.getHealthPercentage();
            else
                SceneObject.Destroy(sceneObject);
        }
    }
}

/// <summary>Sends for squad-mates once the leader stands: nobody in the first missions, then one, later two.</summary>
internal sealed class SquadCall : Component
{
    private const float Pause = 4, Distance = 3;

    public int mission;

    protected override void Start()
    {
        SquadMates.Provide(sceneObject);
        int first = SWRVE.GetResourceAttribute("Squad", "FirstMateFromMission", 4), second = SWRVE.GetResourceAttribute("Squad", "SecondMateFromMission", 12);
        int mates = mission >= second ? 2 : mission >= first ? 1 : 0;
        for (int i = 0; i < mates; i++)
            CallLater(Pause * (i + 1.5f), Call);
    }

    private void Call()
    {
        if (LevelController.Instance is not { gameRunning: true, player: { } player })
            return;
        var places = GhostController.Instance!.getSpawns(player.transform.position, Distance);
        SquadMates.Call(places.Count > 0 ? Chance.Pick(places) : player.transform.position, mission);
    }
}
