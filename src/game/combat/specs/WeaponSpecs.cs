using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>Bounds of a random factor; both are 0 if there is none.</summary>
public readonly record struct Spread(float least, float most)
{
    public bool isSome => this != default;
    public float Draw() => Chance.Range(least, most);
}

/// <summary>The record of a weapon. Its pooled object is the bullet.</summary>
public sealed class WeaponSpecs : IListItem<WeaponIds>
{
    /// <summary>The model for the hand; null if the weapon is part of its owner, such as a turret's gun.</summary>
    public Template? model;

    /// <summary>Muzzle flash.</summary>
    public Template? flash;

    /// <summary>Resource path of the aim indicator.</summary>
    public string aimIndicatorPrefabPath = "";

    public bool isMeleeAttack;
    public float damage;

    /// <summary>Seconds of a burst.</summary>
    public float fireBurstTime;

    /// <summary>Seconds between the shots of a burst.</summary>
    public float firerate = 1;

    public float range, dispersion, radius;
    [SetOutside] public float autoAimimingAngle = 10;
    public DamageType damageType;

    public float muzzleFlashTime;
    public Vector3 muzzleFlashRotation;
    public bool muzzleFlashScaleParicleStartSize;
    public float muzzleFlashMinParicleStartSize, muzzleFlashMaxParicleStartSize;

    [SetOutside] public float damageMultiplier = 1;

    /// <summary>Factor by which killed bodies are thrown.</summary>
    public float FatalExplosionForce = 1;

    /// <summary>Metres at which enemies hear a shot.</summary>
    public float soundSourceDistance;

    /// <summary>Played when the weapon is taken in hand, and in the menu when its character is selected.</summary>
    public SoundIds equipSound = SoundIds.SOUND_WEAPON_READY;

    /// <summary>Sounds of a gun that is ready again, and of each refilled segment.</summary>
    public AudioClip[] ingameSwitchToSound = [], ingameClipInSound = [];

    public float meleeAttackAngle;
    public PoolIds meleeHitFx;
    public float meleeKnockbackForce, meleeContactDelay;

    /// <summary>Sounds of the swings.</summary>
    public AudioClip[] meleeAttackAudioClips = [];

    public float projectileSpeed, reloadTime;
    public int clipSize;
    public float bulletForce;
    public int nrOfBullets;

    /// <summary>Number of hits of a bullet that meets enough enemies. Blasts, flames and lightning count as two.</summary>
    public int raysPerBullet = 1;

    public float hitsPerSecond => nrOfBullets * raysPerBullet / GetCorrectedFireRate(1);
    public bool randomizeProjectileSpeed;
    public float randomProjectileSpeedMinimumOffset, randomProjectileSpeedMaximumOffset = 1;

    /// <summary>Segments of the magazine. Each burst uses one, and they are refilled one by one.</summary>
    public int maxSegmentsAtATime = 5;

    public float perSegmentReloadTime = 0.4f, timeToStartReloading = 1, timeToStartReloadingOnEmptyMag = 1;

    /// <summary>Segments at the start, including those in the magazine.</summary>
    public int initialAmmo;

    public bool unlimitedAmmo = true;
    public bool immediateSegmentBurn;
    [SetOutside] public Ease segmentBurnEaseType = Ease.Linear;

    /// <summary>How far shots spread. The player's guns always use the value for the start of an attack.</summary>
    public WeaponsAttributes? spreadOfFire;
    public bool fireWithDelay;
    public float recoilForce, recoilDelay = 0.1f, recoilPowerShotForceMultiplier = 1;

    /// <summary>
    /// Random factors on the spread of each pellet, or of each shot of a single barrel. The player's aimed shots use the second.
    /// </summary>
    public Spread scatter, aimedScatter;

    /// <summary>The upgrade that holds the seconds of warm-up before the first shot; null if the gun needs none.</summary>
    public SkillUpgradeType? warmUpUpgrade;

    /// <summary>Colour of the bar that shows the warmth; transparent keeps the bar's own.</summary>
    public Color warmthColor;

    /// <summary>Icon on that bar, instead of a cartridge.</summary>
    public Sprite? warmthIcon;

    /// <summary>Whether the gun has rotating barrels. Otherwise current hums while it is warm.</summary>
    public bool hasTurningBarrels;

    /// <summary>Whether it is a stream of fire, which leaves the muzzle level and has a looping sound.</summary>
    public bool isStream;

    /// <summary>Whether it fires several shots in a burst as soon as the trigger is pulled, so short bursts make it steadier.</summary>
    public bool hasBursts => !isStream && warmUpUpgrade == null && firerate < fireBurstTime;

    /// <summary>Whether its shells fly over those in front.</summary>
    public bool isLobbed;

    public bool throwsCases;
    public SoundIds shotSound = SoundIds.SOUND_PLAYER_WEAPON;

    /// <summary>The speed of a bullet, which varies at random for some weapons.</summary>
    public float DrawSpeed() => randomizeProjectileSpeed && randomProjectileSpeedMinimumOffset > 0 && randomProjectileSpeedMaximumOffset > 0
        ? projectileSpeed * Chance.Range(randomProjectileSpeedMinimumOffset, randomProjectileSpeedMaximumOffset) : projectileSpeed;

    public WeaponSpecs copy() => (WeaponSpecs)MemberwiseClone();

    /// <summary>Seconds between two shots, adjusted so that a whole number of shots fits into the burst.</summary>
    public float GetCorrectedFireRate(float modifier)
    {
        float shots = MathF.Ceiling(fireBurstTime / firerate);
        return fireBurstTime / MathF.Ceiling(fireBurstTime / (fireBurstTime / shots * modifier));
    }

    /// <summary>Clears the values that don't apply to this kind of weapon.</summary>
    internal void Validate()
    {
        if (!isMeleeAttack)
        {
            meleeAttackAngle = 0;
            meleeKnockbackForce = 0;
            meleeContactDelay = 0;
            meleeHitFx = PoolIds.POOLED_UNNASSIGNED;
            meleeAttackAudioClips = [];
            return;
        }
        template = flash = null;
        projectileSpeed = reloadTime = muzzleFlashTime = clipSize = -1;
        muzzleFlashRotation = default;
        muzzleFlashMinParicleStartSize = muzzleFlashMaxParicleStartSize = bulletForce = 1;
        nrOfBullets = 0;
        spreadOfFire = null;
        muzzleFlashScaleParicleStartSize = false;
    }
}

public sealed class WeaponConfig : ListConfig<WeaponSpecs, WeaponIds>
{
    protected override void Awake()
    {
        foreach (var record in specs)
            record.Validate();
        base.Awake();
    }
}
