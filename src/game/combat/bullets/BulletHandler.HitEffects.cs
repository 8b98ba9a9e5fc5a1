using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// What comes with a bullet's hit: effects and sounds, and with some bullets a splash or a leap to another enemy.
/// </summary>
public partial class BulletHandler
{
    private const float RicochetRadius = 5;

    /// <summary>Effect of a hit. Each bullet keeps one copy.</summary>
    public Template? hitFxPrefab;

    /// <summary>Effect on the ground below some hits.</summary>
    public PoolIds effectAfterBulletOnGround = PoolIds.POOLED_UNNASSIGNED;

    public SoundIds hitSound = SoundIds.SOUND_NONE;

    /// <summary>Plays the hit sound even if the victim has a sound of its own.</summary>
    public bool PlayHitSoundOnEnemiesHitToo;

    /// <summary>Gives a share of its damage to others near the victim.</summary>
    public bool IndirectRangeDamage;
    public HealthType[] IndirectRangeDamageTypes = [];
    public float IndirectRangeDamageRadius = 5, IndirectRangeDamagePercent = 20;

    private Effect? _hitFx;

    /// <summary>Whether it leaps on to another enemy after this hit.</summary>
    public virtual bool shouldRicochet() => false;

    /// <summary>Plays the hit effect at the bullet's place.</summary>
    public void showHitFx()
    {
        if (_hitFx == null)
            return;
        _hitFx.transform.position = transform.position;
        _hitFx.transform.rotation = transform.rotation;
        _hitFx.Play();
    }

    private void PlayHitSound(bool isOnVictim, bool hasVictimSounded)
    {
        if (!SoundsOn(isOnVictim)) // never in the game
            return;
        if (!hasVictimSounded || PlayHitSoundOnEnemiesHitToo)
            AudioManager.Instance?.playSoundAtPosition(hitSound, transform.position);
    }

    /// <summary>Leaves a mark below one in ten of the things that it hits, but not below people.</summary>
    private void MarkGround(SceneObject touched)
    {
        bool isPerson = touched.tag is "Player" or "Enemy";
        if (effectAfterBulletOnGround == PoolIds.POOLED_UNNASSIGNED || isPerson || touched.tag == "Objective Indicator"
            || Chance.Sparkle.value <= 0.9f || PoolConfig.Take(effectAfterBulletOnGround) is not { } mark)
            return;
        mark.transform.localPosition = touched.transform.position with { Y = 0 };
        mark.transform.localRotation = Headings.ToRotation(-90, 0, 0);
    }

    private void Splash(HealthHandler victim, float damage)
    {
        var place = transform.position;
        using var around = Nearby.Find(place, IndirectRangeDamageRadius);
        foreach (var info in around)
        {
            if (info.healthHandler is { } near && near != victim && Array.IndexOf(IndirectRangeDamageTypes, near.type) >= 0)
                near.getHit(new Hit(damage * IndirectRangeDamagePercent / 100, DamageType.TYPE_CRITICAL)
                    { means = hit.means, push = UnitVector.FromTo(place, info.obj.transform.position) * PushFactor });
        }
    }

    /// <summary>Sends the bullet on to another enemy nearby, or else in a random direction ahead.</summary>
    private void Ricochet()
    {
        var place = transform.position;
        using var around = Nearby.Find(place, RicochetRadius);
        foreach (var info in around)
        {
            if (info.healthHandler is { type: HealthType.TYPE_HOSTILE } && Vector3.DistanceSquared(info.obj.transform.position, place) > 2)
            {
                _movementHandler?.setTarget(info.obj);
                return;
            }
        }
        _movementHandler?.setTarget(place + Vector3.Transform(transform.forward, Headings.ToRotation(Chance.Range(-90, 90))));
    }
}
