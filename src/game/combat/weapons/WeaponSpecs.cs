using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>The ends of a factor that is drawn; both 0 where nothing is.</summary>
public readonly record struct Spread(float least, float most)
{
    public bool isSome => this != default;
    public float Draw() => Chance.Range(least, most);
}

/// <summary>A weapon. The pooled object of its record is its projectile.</summary>
public sealed class WeaponSpecs : IListItem<WeaponIds>
{
    /// <summary>For a hand; none if it is built into what shoots.</summary>
    public Template? model;

    /// <summary>At the muzzle.</summary>
    public Template? flash;

    /// <summary>The resource that shows on the ground what an aim would do.</summary>
    public string aimIndicatorPrefabPath = "";

    public bool isMeleeAttack;
    public float damage;

    /// <summary>Seconds of one press of the trigger.</summary>
    public float fireBurstTime;

    /// <summary>Seconds between the shots of a burst.</summary>
    public float firerate = 1;

    public float range, dispersion, radius;
    public float autoAimimingAngle = 10;
    public DamageType damageType;

    public float muzzleFlashTime;
    public Vector3 muzzleFlashRotation;
    public bool muzzleFlashScaleParicleStartSize;
    public float muzzleFlashMinParicleStartSize, muzzleFlashMaxParicleStartSize;

    public float damageMultiplier = 1;

    /// <summary>How hard the bodies of those it kills are thrown.</summary>
    public float FatalExplosionForce = 1;

    /// <summary>How far enemies hear it.</summary>
    public float soundSourceDistance;

    /// <summary>Is heard when it is taken in hand, and in the menu, when its owner is to lead.</summary>
    public SoundIds equipSound = SoundIds.SOUND_WEAPON_READY;

    public float meleeAttackAngle;
    public PoolIds meleeHitFx;
    public float meleeKnockbackForce, meleeContactDelay;

    /// <summary>What one hears of its swings.</summary>
    public AudioClip[] meleeAttackAudioClips = [];

    public float projectileSpeed, reloadTime;
    public int clipSize;
    public float bulletForce;
    public int nrOfBullets;

    /// <summary>Each bullet strikes as often as this, if all of it finds somebody.</summary>
    public int raysPerBullet = 1;

    public float hitsPerSecond => nrOfBullets * raysPerBullet / GetCorrectedFireRate(1);
    public bool randomizeProjectileSpeed;
    public float randomProjectileSpeedMinimumOffset, randomProjectileSpeedMaximumOffset = 1;

    /// <summary>The magazine: each burst burns a segment, and segments come back one by one.</summary>
    public int maxSegmentsAtATime = 5;

    public float perSegmentReloadTime = 0.4f, timeToStartReloading = 1, timeToStartReloadingOnEmptyMag = 1;

    /// <summary>In segments, the magazine's included.</summary>
    public int initialAmmo;

    public bool unlimitedAmmo = true;
    public bool immediateSegmentBurn;
    public Ease segmentBurnEaseType = Ease.Linear;
    public WeaponsAttributes? spreadOfFire;
    public bool fireWithDelay;
    public float recoilForce, recoilDelay = 0.1f, recoilPowerShotForceMultiplier = 1;

    /// <summary>Each pellet of a fan, or each shot of a single barrel, strays by a factor drawn from here; the player's own from the second.</summary>
    public Spread scatter, aimedScatter;

    /// <summary>The card upgrade that says how long it has to warm up before it fires; none fires at once.</summary>
    public SkillUpgradeType? warmUpUpgrade;

    /// <summary>Of the bar that shows its warmth; clear for the bar's own.</summary>
    public Color warmthColor;

    /// <summary>Stands on that bar in place of a cartridge.</summary>
    public Sprite? warmthIcon;

    /// <summary>Barrels turn while it is warm; otherwise it is current that hums.</summary>
    public bool hasTurningBarrels;

    /// <summary>A flame: it leaves the muzzle level, and sounds as long as it burns.</summary>
    public bool isStream;

    public bool throwsCases;
    public SoundIds shotSound = SoundIds.SOUND_PLAYER_WEAPON;

    public WeaponSpecs copy() => (WeaponSpecs)MemberwiseClone();

    /// <summary>The time between shots under a modifier, so that a whole number of shots fills the burst.</summary>
    public float GetCorrectedFireRate(float modifier)
    {
        float shots = MathF.Ceiling(fireBurstTime / firerate);
        return fireBurstTime / MathF.Ceiling(fireBurstTime / (fireBurstTime / shots * modifier));
    }

    /// <summary>Clears what means nothing for its kind of weapon.</summary>
    internal void Validate()
    {
        if (!isMeleeAttack)
        {
            (meleeAttackAngle, meleeKnockbackForce, meleeContactDelay) = (0, 0, 0);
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
