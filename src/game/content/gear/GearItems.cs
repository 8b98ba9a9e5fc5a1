using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Content;

/// <summary>Gear as it comes into play, under the paths that its table names.</summary>
internal sealed class GearItems : ContentSubject
{
    private static readonly HealthType[] Others = [HealthType.TYPE_HOSTILE, HealthType.TYPE_NEUTRAL];

    internal override void Register()
    {
        Add("Grenade", grenade => Throw(grenade, GearModels.Grenade.Value, blast =>
        {
            (blast.damageSkill, blast.radiusSkill, blast.sourceId) = (VantorSkills.Grenade, VantorSkills.Grenade, VantorSkills.Grenade.Id);
            (blast.explodeEffect, blast.soundEffect, blast.cameraShakeStrength) = (PoolIds.POOLED_SCALEABLE_EXPLOSION, SoundIds.SOUND_EXPLOSION, 2);
        }));
        Add("Turret", Turret);
        Add("HealthPack", pack => pack.Add<SkillHealthPack>(heals =>
        {
            (heals.activationEffect, heals.activatedSound) = (PoolIds.POOLED_HEALTH_PARTICLES, SoundIds.SOUND_ITEM_COLLECT);
        }));
        Resources.Add("Prefabs/ItemBeacon", static () => Beacon);
    }

    private static readonly Template Beacon = new("Beacon", beacon =>
    {
        beacon.Add<ItemBeacon>(light => light.fill = beacon.Add<GroundRing>(ring => (ring.radius, ring.color, ring.spin) = (0.9f, Palette.Squad, 60)));
        beacon.Add<PointLight>(light => (light.color, light.radius, light.intensity) = (Palette.Squad, 5, 1.5f));
        beacon.AddChild("Line", line => line.Add<LineRenderer>(ray =>
        {
            (ray.color, ray.isLocal, ray.isAdditive) = (new Gradient(Palette.Squad, Palette.Squad.WithAlpha(0)), true, true);
        }));
    });

    private static void Add(string name, Action<SceneObject> build)
    {
        var template = new Template(name, build);
        Resources.Add($"Prefabs/Gear/{name}", () => template);
    }

    /// <summary>Flies from the hand, and goes off a moment after it has touched something.</summary>
    private static void Throw(SceneObject grenade, Mesh mesh, Action<SelfExploder> fill)
    {
        grenade.layer = Layers.Bullet;
        grenade.AddChild("Model", model =>
        {
            model.transform.localPosition = new Vector3(0, -0.2f, 0);
            model.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
        });
        grenade.Add<SphereCollider>(sphere => sphere.radius = 0.16f);
        grenade.Add<Body>(body => (body.mass, body.isSmooth) = (0.5f, true));
        grenade.Add<PhysicsLauncher>(arm => (arm.maxDistance, arm.minArcHeight, arm.maxArcHeight) = (12, 0.6f, 2.2f));
        grenade.Add<PlayerSpawned>(gear => (gear.manualTargeting, gear.activatedSound) = (true, SoundIds.SOUND_MINE_THROW));
        grenade.Add<TrailRenderer>(trail =>
            (trail.color, trail.startWidth, trail.endWidth, trail.lifetime) = (Gradient.Fading(Palette.Cream.WithAlpha(0.5f)), 0.1f, 0, 0.3f));
        grenade.Add<AISoundSource>(noise => noise.soundDistance = 14);
        grenade.Add<SelfExploder>(blast =>
        {
            (blast.triggerOnCollision, blast.lifeTime, blast.targetTypes) = (true, 0.55f, Others);
            (blast.isDamageFromGear, blast.scaleExplodeEffect) = (true, true);
            fill(blast);
            blast.rangeRing = AddRing(grenade, Palette.Hostile);
        });
    }

    private static GroundRing AddRing(SceneObject around, Color color) => around.AddChild("Ring", ring => ring.SetActive(false))
        .Add<GroundRing>(ring => (ring.color, ring.thickness, ring.shine) = (color.WithAlpha(0.8f), 0.07f, 0.15f));

    private static void Turret(SceneObject turret)
    {
        turret.layer = Layers.RobotFriend;
        var head = Cast.Turret(turret);
        turret.Add<CapsuleCollider>(body => (body.center, body.radius, body.height) = (new Vector3(0, 0.7f, 0), 0.45f, 1.4f));
        turret.Add<AttackTarget>(target => target.defaultPriority = 3);
        turret.Add<PlayerSpawned>(gear => (gear.dropFromOrbit, gear.activatedSound) = (true, SoundIds.SOUND_TURRET_ACTIVATE));
        turret.Add<HealthBarAssigner>();
        turret.Add<HealthHandler>(health =>
        {
            (health.type, health.healthIncreaseSkill) = (HealthType.TYPE_FRIENDLY, VantorSkills.Turret);
            (health.PooledZombieExplosion, health.deathEffect, health.BasicDeathSound) =
                (PoolIds.POOLED_UNNASSIGNED, PoolIds.POOLED_ROBOT_EXPLOSION, SoundIds.SOUND_MECHANICAL_BLOWUP);
        });
        turret.Add<AISoundSource>();
        turret.Add<TurretAI>();
        turret.Add<TurretShootingHandler>(gun =>
        {
            (gun.weaponId, gun.damageBase, gun.damageIncreaseSkill, gun.isDamageFromGear) = (WeaponIds.WEAPON_TURRET_BASIC, 1, VantorSkills.Turret, true);
            (gun.rotatedTransform, gun.keepRotated, gun.maxAngleDelta) = (head.transform, true, 400);
            (gun.attackAnimationTriggerName, gun.attackSound) = ("Attack", SoundIds.SOUND_TURRET_WEAPON);
            gun.bulletSpawns = [head.transform[0], head.transform[1]];
        });
    }
}
