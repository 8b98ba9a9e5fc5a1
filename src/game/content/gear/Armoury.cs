using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Content.Weapons;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>
/// Equipment left behind by others, placed where a fight is coming: heavy weapons and gear in open cases, and a turret that guards its
/// place.
/// </summary>
public sealed class Armoury : ContentSubject
{
    public static readonly Template Rockets = Case(WeaponIds.ROCKET_BATTERY, "FOUND_ROCKETS"),
        Mortar = Case(WeaponIds.FRAG_MORTAR, "FOUND_MORTAR"),
        Airstrike = Case(EquipmentIds.AIRSTRIKE, "FOUND_AIRSTRIKE"), Hammer = Case(EquipmentIds.HAMMER, "FOUND_HAMMER");

    /// <summary>A turret that holds its beam on one enemy after another until it is destroyed.</summary>
    public static readonly Template BeamTurret = new("Beam turret", static turret =>
    {
        turret.layer = Layers.RobotFriend;
        var head = Cast.BeamTurret(turret);
        var muzzle = head.transform.Find("BulletSpawnPoint")!;
        turret.Add<CapsuleCollider>(static body => (body.center, body.radius, body.height) = (new Vector3(0, 0.8f, 0), 0.45f, 1.6f));
        turret.Add<AttackTarget>(static target => target.defaultPriority = 3);
        turret.Add<HealthBarAssigner>();
        turret.Add<HealthHandler>(static health =>
        {
            (health.type, health.healthBase, health.healthScalesWithDifficulty, health.hideBarAtFullHealth) =
                (HealthType.TYPE_FRIENDLY, 260, true, true);
            (health.PooledZombieExplosion, health.deathEffect, health.BasicDeathSound) =
                (PoolIds.POOLED_UNNASSIGNED, PoolIds.POOLED_ROBOT_EXPLOSION, SoundIds.SOUND_MECHANICAL_BLOWUP);
            health.deathEffectScale = 3;
        });
        turret.Add<AISoundSource>();
        turret.Add<AttackIdentifier>(static mark => mark.AttackSkillId = VantorSkills.Turret);
        turret.Add<TurretAI>(mind => (mind.idleRotationSpeed, mind.ServoMovementAudioSourceRef) = (35, GearItems.AddServo(turret)));
        turret.Add<EnergyTurretShootingHandler>(gun =>
        {
            (gun.weaponId, gun.damageBase, gun.damageScalesWithDifficulty, gun.isDamageFromGear) =
                (WeaponIds.WEAPON_TURRET_ENERGY, 1, true, true);
            (gun.rotatedTransform, gun.keepRotated, gun.maxAngleDelta, gun.bulletSpawn, gun.bulletSpawns) =
                (head.transform, true, 300, muzzle, [muzzle]);
            (gun.EnergyTurretShot, gun.LoopedEnergySoundAudioSourceRef) =
                (SoundIds.SOUND_TURRET_ACTIVATE, turret.Add<AudioSource>(static hum =>
                    (hum.clip, hum.group, hum.isSpatial, hum.loop) = (SquadSounds.Current, Groups.Fight, true, true)));
            gun.shootingEffect = muzzle.sceneObject.Add<LineRenderer>(static beam =>
                (beam.color, beam.halo, beam.isLocal, beam.isAdditive, beam.width) =
                    (new Gradient(Color.White, Palette.Spark), Bullets.Charge, true, true, 0.12f));
        });
        turret.Add<GroundRing>(static ring => (ring.color, ring.radius, ring.dashes, ring.spin, ring.shine) =
            (Palette.Squad, 1, 8, 20, 0.15f));
    });

    private static readonly Lazy<Mesh> Box = new(static () =>
    {
        var box = new MeshBuilder();
        box.Box(-0.9f, 0, -0.4f, 0.9f, 0.3f, 0.4f, Palette.Olive, bevel: 0.04f);
        box.Ground(-0.82f, -0.32f, 0.82f, 0.32f, 0.305f, Palette.Ink);
        box.Box(-0.9f, 0.28f, 0.4f, 0.9f, 1, 0.5f, Palette.Olive.Times(1.15f), bevel: 0.04f, hasBottom: true);
        foreach (int side in BodyBuilder.Sides)
        {
            box.Box(side * 0.6f - 0.06f, 0, -0.42f, side * 0.6f + 0.06f, 0.31f, -0.38f, Palette.Leader);
            box.Box(side * 0.6f - 0.06f, 0.28f, 0.38f, side * 0.6f + 0.06f, 1.01f, 0.52f, Palette.Leader);
        }
        return box.Build();
    });

    private static Template Case(WeaponIds weapon, string message) => Case($"{weapon}", held =>
    {
        held.transform.localScale = new Vector3(1.3f);
        Arsenal.Get(weapon).model!.Create(parent: held);
        held.Add<EquipWeapon>(gear => (gear.weaponId, gear.message) = (weapon, message));
    });

    private static Template Case(EquipmentIds gear, string message) => Case($"{gear}", held =>
    {
        held.AddChild("Model", model => Exhibits.Add(model, EquipmentConfig.getSpecs(gear)!.Skill));
        held.Add<FoundGear>(found => (found.gear, found.message) = (gear, message));
    });

    /// <summary>An open case with an item above it, which the player takes by walking up to it.</summary>
    private static Template Case(string name, Action<SceneObject> fill) => new($"Case {name}", box =>
    {
        box.Add<MeshRenderer>(static renderer => renderer.mesh = Box.Value);
        box.Add<BoxCollider>(static solid => (solid.center, solid.size) = (new Vector3(0, 0.25f, 0), new Vector3(1.8f, 0.5f, 0.9f)));
        box.AddChild("Find", held =>
        {
            held.transform.localPosition = Vector3.UnitY;
            held.Add<PointLight>(static light => (light.color, light.radius, light.intensity) = (Palette.Leader, 5, 1.4f));
            held.Add<GroundRing>(static ring => (ring.color, ring.radius, ring.dashes, ring.spin, ring.shine) =
                (Palette.Leader, 1.3f, 10, 40, 0.2f));
            held.Add<CollectHandler>(static offer => (offer.verticalForce, offer.ShouldDestroyOnCollect) = (0, false));
            fill(held);
        });
    });

    internal override void Check(ContentFaults faults)
    {
        foreach (var box in (ReadOnlySpan<string>)["FOUND_ROCKETS", "FOUND_MORTAR", "FOUND_AIRSTRIKE", "FOUND_HAMMER"])
            faults.CheckText(box);
    }
}
