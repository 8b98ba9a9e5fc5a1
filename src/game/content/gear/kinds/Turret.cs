/*
 * Builds a turret that the player places, and describes its upgrade card, its exhibit and its
 * basic numbers. One card object is shared: the constructor ties it to the weapon, and Build hands
 * it to both the health and the gun, so that upgrades reach them. Build depends on its order: the
 * model comes first, since its head carries the barrels and the ejectors, and PlayerSpawned has to
 * exist before the gun's setup looks it up.
 */
using Grimsquad.Combat;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Content.Gear;

using static SkillUpgradeType;

/// <summary>A turret with two barrels, which lands where the player wants it.</summary>
internal sealed class Turret : GearKind
{
    /// <summary>
    /// Property initialisers run before constructor bodies, so the card already exists here.
    /// </summary>
    public Turret() : base(EquipmentIds.TURRET) => card.CharacterWeaponId = WeaponIds.WEAPON_TURRET_BASIC;

    public override Skill card { get; } = Card(nameof(Turret), RarityIds.RARE, coins: 0,
        (DamageIncreaseUpgrade, 3, 9.6f), (ArmourIncreaseUpgrade, 120, 380), (DurationIncreaseUpgrade, 15, 22), (CooldownUpgrade, 38, 28));

    public override CameraShot shot => new(212, 14, 2.3f, new Vector3(0, 0.75f, 0.1f));
    public override (float, float) onStand => (0, 1.15f);
    /// <summary>
    /// The Duration of 15 is also the first value of the card's DurationIncreaseUpgrade.
    /// </summary>
    protected override EquipmentSpecs numbers =>
        new() { poolSize = 3, Duration = 15, ActivationDelay = 1, Aimable = true, SkillPlacementRange = 6 };

    public override void AddModel(SceneObject exhibit) => Cast.Turret(exhibit);

    protected override void Build(SceneObject turret)
    {
        turret.layer = Layers.RobotFriend;
        var head = Cast.Turret(turret);
        turret.Add<PlayerSpawned>(gear => (gear.dropFromOrbit, gear.activatedSound) = (true, SoundIds.SOUND_TURRET_ACTIVATE));
        GearParts.AddTurretBody(turret, height: 1.4f, health => health.healthIncreaseSkill = card);
        turret.Add<TurretAI>(mind =>
        {
            mind.ServoMovementAudioSourceRef = GearParts.AddServo(turret);
            mind.attackSoundLoop = SoundIds.SOUND_TURRET_FIRES;
        });
        turret.Add<TurretShootingHandler>(gun =>
        {
            gun.weaponId = WeaponIds.WEAPON_TURRET_BASIC;
            gun.damageBase = 1;
            gun.damageIncreaseSkill = card;
            gun.isDamageFromGear = true;
            gun.rotatedTransform = head.transform;
            gun.keepRotated = true;
            gun.maxAngleDelta = 400;
            (gun.attackAnimationTriggerName, gun.attackSound) = ("Attack", SoundIds.SOUND_TURRET_WEAPON);
            // The head's first two children serve as muzzles, so Cast.Turret has to add the
            // barrels before anything else. Ejector adds children to the same head, but only after
            // these indices have been read.
            gun.bulletSpawn = head.transform[0];
            gun.bulletSpawns = [head.transform[0], head.transform[1]];
            gun.ShellEmiters = [Ejector(-1), Ejector(1)];
            gun.OneShotAudioSourceRef = turret.Add<AudioSource>(static shots => (shots.group, shots.isSpatial) = (SoundGroups.Fight, true));
            turret.Get<PlayerSpawned>()!.activatedSoundAudioSourceToUse = gun.OneShotAudioSourceRef;
        });

        // The side, -1 or 1, mirrors the port: -1 puts it at x = -0.5 and points it towards
        // negative x, upwards and slightly backwards.
        ParticleEmitter Ejector(int side) => head.AddChild("Ejector", port =>
        {
            port.transform.localPosition = new Vector3(side * 0.5f, 0.3f, 0.1f);
            port.transform.forward = new Vector3(side, 0.8f, -0.3f);
            Weapons.Weapon.AddCases(port);
        }).Get<ParticleEmitter>()!;
    }

    /// <summary>Empty, because <see cref="AddModel"/> adds a body that moves.</summary>
    protected override void Shape(MeshBuilder mesh) { }
}
