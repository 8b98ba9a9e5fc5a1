using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>
/// The weapons' pace and weight. A press of the trigger is a burst and burns a segment of the magazine.
/// What a leader's own gun does stands on his card; damage and range given here are for squad-mates and for weapons that are found.
/// </summary>
public sealed class WeaponTable : ContentSubject
{
    public static WeaponSpecs[] Records() =>
    [
        // Six quick shots a burst, little spread: the measure for all others.
        Gun(WeaponIds.ASSAULT_RIFLE, "AssaultRifle", pool: 24, new()
        {
            damage = 4, range = 11, fireBurstTime = 0.6f, firerate = 0.1f, nrOfBullets = 1, dispersion = 2, projectileSpeed = 30,
            maxSegmentsAtATime = 8, perSegmentReloadTime = 0.2f, timeToStartReloading = 0.8f,
            bulletForce = 2, FatalExplosionForce = 3, recoilForce = 0.4f, soundSourceDistance = 10,
            throwsCases = true,
        }),

        // A stream that goes through them all, from close by.
        Gun(WeaponIds.FLAMETHROWER, "Flamethrower", pool: 40, new()
        {
            damage = 3, range = 5.5f, damageType = DamageType.TYPE_FIRE, fireBurstTime = 1, firerate = 0.08f, nrOfBullets = 1,
            dispersion = 7, projectileSpeed = 9, maxSegmentsAtATime = 6, perSegmentReloadTime = 0.35f, timeToStartReloading = 1,
            bulletForce = 0.5f, FatalExplosionForce = 1, soundSourceDistance = 7,
            isStream = true,
        }),

        // One thump that clears the pavement ahead, then a pause to pay for it.
        Gun(WeaponIds.SHOTGUN, "Shotgun", pool: 28, new()
        {
            damage = 5.5f, range = 7, fireBurstTime = 0.55f, firerate = 0.55f, nrOfBullets = 7, spreadOfFire = new ConstSystem(5),
            projectileSpeed = 26, maxSegmentsAtATime = 6, perSegmentReloadTime = 0.3f, timeToStartReloading = 0.7f,
            immediateSegmentBurn = true, bulletForce = 7, FatalExplosionForce = 9, recoilForce = 3, soundSourceDistance = 13,
            throwsCases = true, shotSound = SoundIds.SOUND_PLAYER_SHOTGUN, scatter = new Spread(0.75f, 1.25f), aimedScatter = new Spread(0.5f, 1.5f),
        }),

        // Lobs a shell into the middle of them.
        Gun(WeaponIds.GRENADE_LAUNCHER, "GrenadeLauncher", pool: 8, new()
        {
            damage = 26, range = 11, radius = 2.8f, damageType = DamageType.TYPE_AOE, fireBurstTime = 0.8f, firerate = 0.8f, nrOfBullets = 1,
            projectileSpeed = 14, maxSegmentsAtATime = 4, perSegmentReloadTime = 0.55f, timeToStartReloading = 0.9f, unlimitedAmmo = false,
            initialAmmo = 36, immediateSegmentBurn = true, bulletForce = 8, FatalExplosionForce = 12, recoilForce = 4, soundSourceDistance = 16,
            throwsCases = true, shotSound = SoundIds.SOUND_PLAYER_HAND_CANNON,
        }),

        // Warms up, then doesn't stop for ninety rounds. The longer it fires, the wider it scatters.
        Gun(WeaponIds.MACHINE_GUN, "MachineGun", pool: 40, new()
        {
            damage = 4.2f, range = 12, fireBurstTime = 0.7f, firerate = 0.07f, nrOfBullets = 1,
            spreadOfFire = new CurveSystem(new Curve((0, 3), (1.5f, 5), (4, 8))),
            projectileSpeed = 32, clipSize = 90, reloadTime = 2.6f, bulletForce = 3, FatalExplosionForce = 4, recoilForce = 0.7f, soundSourceDistance = 14,
            throwsCases = true, shotSound = SoundIds.SOUND_PLAYER_MACHINEGUN, scatter = new Spread(-1, 1), aimedScatter = new Spread(-1, 1),
            warmUpUpgrade = SkillUpgradeType.MachineGunUpgrade, hasTurningBarrels = true,
        }),

        // Eight shells, each heavier than the last.
        Gun(WeaponIds.SHOTGUN_SHERIFF, "ShotgunSheriff", pool: 6, new()
        {
            damage = 7, range = 8.5f, fireBurstTime = 0.45f, firerate = 0.45f, nrOfBullets = 1, projectileSpeed = 30, maxSegmentsAtATime = 8, perSegmentReloadTime = 0.22f, timeToStartReloading = 0.7f,
            immediateSegmentBurn = true, bulletForce = 6, FatalExplosionForce = 9, recoilForce = 2.5f, recoilPowerShotForceMultiplier = 2.5f,
            muzzleFlashScaleParicleStartSize = true, muzzleFlashMinParicleStartSize = 0.8f, muzzleFlashMaxParicleStartSize = 1.8f, soundSourceDistance = 13,
            throwsCases = true, shotSound = SoundIds.SOUND_PLAYER_SHOTGUN,
        }),

        // Packed snow in threes.
        Gun(WeaponIds.SANTA_GUN, "SantaGun", pool: 18, new()
        {
            damage = 10, range = 10, fireBurstTime = 0.75f, firerate = 0.25f, nrOfBullets = 1, dispersion = 3, projectileSpeed = 19,
            maxSegmentsAtATime = 7, perSegmentReloadTime = 0.3f, timeToStartReloading = 0.8f,
            bulletForce = 5, FatalExplosionForce = 5, recoilForce = 1, soundSourceDistance = 8,
            shotSound = SoundIds.SOUND_PLAYER_SANTA_GUN,
        }),

        // Two rockets a press, each looking for someone.
        Gun(WeaponIds.FIREWORKS_GUN, "FireworksGun", pool: 14, new()
        {
            damage = 17, range = 12, radius = 1.6f, damageType = DamageType.TYPE_AOE, fireBurstTime = 0.8f, firerate = 0.4f, nrOfBullets = 1,
            dispersion = 10, projectileSpeed = 12, randomizeProjectileSpeed = true, randomProjectileSpeedMinimumOffset = 0.85f,
            randomProjectileSpeedMaximumOffset = 1.15f, maxSegmentsAtATime = 6, perSegmentReloadTime = 0.4f, timeToStartReloading = 0.9f,
            unlimitedAmmo = false, initialAmmo = 40, bulletForce = 4, FatalExplosionForce = 10, recoilForce = 1.5f, soundSourceDistance = 16,
            shotSound = SoundIds.SOUND_PLAYER_FIREWORK,
        }),

        // Charges, then holds a bolt on them; the beam strikes ten times a second.
        Gun(WeaponIds.BLACK_MALE_GUN, "EnergyGun", pool: 2, new()
        {
            damage = 3.4f, range = 8, damageType = DamageType.TYPE_ELECTRIC, fireBurstTime = 0.5f, firerate = 0.1f, nrOfBullets = 1,
            projectileSpeed = 40, clipSize = 70, reloadTime = 2.2f, bulletForce = 0.5f, FatalExplosionForce = 2, soundSourceDistance = 9,
            shotSound = SoundIds.SOUND_NONE, warmUpUpgrade = SkillUpgradeType.EnergyWeaponUpgrade, warmthColor = Look.Sky,
        }),

        Gun(WeaponIds.WEAPON_TURRET_BASIC, "Turret", pool: 30, new()
        {
            damage = 3, range = 10, fireBurstTime = 0.3f, firerate = 0.15f, nrOfBullets = 1, dispersion = 2, projectileSpeed = 28,
            bulletForce = 2, FatalExplosionForce = 3, soundSourceDistance = 8,
        }),

        // The two that are found on the way, as strong as the mission's dead are tough: a salvo that comes down on a whole street,
        Gun(WeaponIds.ROCKET_BATTERY, "RocketBattery", pool: 18, new()
        {
            damage = 24, range = 12, damageType = DamageType.TYPE_AOE, fireBurstTime = 0.9f, firerate = 0.9f, nrOfBullets = 6, fireWithDelay = true,
            spreadOfFire = new ConstSystem(4), aimedScatter = new Spread(0.8f, 1.2f), projectileSpeed = 1.5f, maxSegmentsAtATime = 5, unlimitedAmmo = false, initialAmmo = 5,
            immediateSegmentBurn = true, bulletForce = 6, FatalExplosionForce = 12, recoilForce = 3, soundSourceDistance = 16, shotSound = SoundIds.SOUND_PLAYER_FIREWORK,
        }),

        // and a shell that flies over their heads and bursts among them.
        Gun(WeaponIds.FRAG_MORTAR, "FragMortar", pool: 4, new()
        {
            damage = 0, range = 11, fireBurstTime = 0.8f, firerate = 0.8f, nrOfBullets = 1, projectileSpeed = 10, maxSegmentsAtATime = 8, unlimitedAmmo = false, initialAmmo = 8,
            immediateSegmentBurn = true, recoilForce = 4, soundSourceDistance = 16, shotSound = SoundIds.SOUND_PLAYER_HAND_CANNON,
        }),

        // Guards a place of its own.
        Gun(WeaponIds.WEAPON_TURRET_ENERGY, "EnergyTurret", pool: 8, new()
        {
            damage = 5, range = 11, damageType = DamageType.TYPE_ELECTRIC, fireBurstTime = 0.2f, firerate = 0.2f, nrOfBullets = 1, projectileSpeed = 60,
            bulletForce = 1, FatalExplosionForce = 4, soundSourceDistance = 8,
        }),

        Blade(WeaponIds.SCRAP_SWORD, "ScrapSword", new()
        {
            damage = 14, range = 2.4f, firerate = 0.4f, fireBurstTime = 0.4f, meleeAttackAngle = 170, meleeContactDelay = 0.12f,
            meleeKnockbackForce = 9, FatalExplosionForce = 8,
        }),
        Blade(WeaponIds.BASEBALL_BAT, "BaseballBat", new()
        {
            damage = 18, range = 2.2f, firerate = 0.6f, fireBurstTime = 0.6f, meleeAttackAngle = 130, meleeContactDelay = 0.18f,
            meleeKnockbackForce = 14, FatalExplosionForce = 14,
        }),
    ];

    private static WeaponSpecs Gun(WeaponIds id, string name, int pool, WeaponSpecs gun)
    {
        gun.id = id;
        gun.poolSize = gun.initialPoolSize = pool;
        gun.resourcePath = $"Prefabs/Bullets/{name}";
        gun.weaponPrefabPath = id is WeaponIds.WEAPON_TURRET_BASIC or WeaponIds.WEAPON_TURRET_ENERGY ? "" : $"Prefabs/Weapons/{name}"; // a turret's is built in
        gun.muzzleFlashPath = $"Effects/MuzzleFlashes/{name}";
        gun.isWeaponWithMuzzleFlash = true;
        gun.muzzleFlashTime = 0.06f;
        gun.timeToStartReloadingOnEmptyMag = 0.4f;
        return gun;
    }

    private static WeaponSpecs Blade(WeaponIds id, string name, WeaponSpecs blade)
    {
        blade.id = id;
        blade.isMeleeAttack = true;
        blade.weaponPrefabPath = $"Prefabs/Weapons/{name}";
        blade.meleeHitFx = PoolIds.POOLED_BLOOD_FX_GREEN;
        return blade;
    }

    internal override void AddTables(SceneObject tables) =>
        tables.Add<WeaponConfig>(static table => (table.specs, table.defaultId) = (Records(), WeaponIds.NOT_SET));

    internal override void Check(ContentFaults faults)
    {
        faults.CheckIds<WeaponSpecs, WeaponIds>(WeaponIds.NOT_SET);
        foreach (var weapon in WeaponConfig.getSpecsList())
        {
            faults.CheckTemplate(weapon.id, weapon.weaponPrefabPath);
            faults.CheckTemplate(weapon.id, weapon.muzzleFlashPath);
        }
    }
}
