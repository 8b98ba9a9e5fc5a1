using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The end of a bullet's flight: its range or its lifetime, and what remains of it.</summary>
public partial class BulletHandler
{
    private const float EffectLift = 0.2f;

    /// <summary>Lifetime in seconds, used only without a range.</summary>
    public float maxLife;

    /// <summary>Whether it ends at the first hit, and what it passes otherwise. Templates choose these with a preset below.</summary>
    public bool removeOnHit { get; private set; }
    public bool penetrateNonAliveObjects { get; private set; }
    public bool DontDestroyOnMaxRange => penetrateNonAliveObjects;

    /// <summary>Effect of a hit. Each bullet keeps one copy.</summary>
    public Template? hitFxPrefab;

    /// <summary>Also shows the hit effect where the bullet ends in the air.</summary>
    public bool showHitFxOnDestroy;

    /// <summary>Effects on the ground: below some hits, where the bullet ends, and where its range ends.</summary>
    public PoolIds effectAfterBulletOnGround = PoolIds.POOLED_UNNASSIGNED, effectAfterDestroyingBullet = PoolIds.POOLED_UNNASSIGNED,
        EndOfRangeExplosionEffect = PoolIds.POOLED_SPIDER_XPLO;
    public bool EndOfRangeExplosionEffectEnabled;
    public SoundIds EndOfRangeExplosionSound = SoundIds.SOUND_NONE;

    public bool FadeOutOnRangeEnd;

    /// <summary>Share of the range at which fading starts.</summary>
    public float FadeOutStartPoint = 0.8f;

    /// <summary>Alpha lost a second.</summary>
    public float FadeOutSpeed;
    public List<IFadeable> ComponentsToFadeOut = [];

    private float[]? OriginalAlphaValues;
    private Effect? _hitFx;
    private float maxRange = -1;
    private float _timestamp;
    private Vector3 StartPosition;

    /// <summary>Runs when this flight ends. Subscribers are removed when the next flight starts.</summary>
    public event Action<SceneObject>? OnDestroyAction;

    /// <summary>Distance in metres after which it ends; 0 or less is unlimited.</summary>
    public float MaxRange { set => maxRange = value; }

    // Presets for templates: what ends the flight

    public void EndAtFirstHit() => (removeOnHit, penetrateNonAliveObjects) = (true, false);

    /// <summary>Flies through the living, and ends at a wall. This is the default.</summary>
    public void PassLiving() => (removeOnHit, penetrateNonAliveObjects) = (false, false);

    /// <summary>Flies through everything, also beyond its range, until its lifetime has passed.</summary>
    /// <param name="lifetime">In seconds.</param>
    public void PassEverything(float lifetime)
    {
        (removeOnHit, penetrateNonAliveObjects) = (false, true);
        maxLife = lifetime;
    }

    public void destroyBullet(bool hitFx)
    {
        ResetAlphaBlendingValues();
        var place = transform.position;
        sceneObject.SetActive(false);
        if (PoolConfig.Take(effectAfterDestroyingBullet) is { } effect)
        {
            effect.transform.position = place;
            if (getOwner()?.Get<HealthHandler>() is { isGiant: true })
                effect.Get<AreaDamage>()?.ApplyEliteModifiers();
        }
        OnDestroyAction?.Invoke(sceneObject);
        if (hitFx)
            showHitFx();
    }

    /// <summary>Plays the hit effect at the bullet's place.</summary>
    public void showHitFx()
    {
        if (_hitFx == null)
            return;
        _hitFx.transform.position = transform.position;
        _hitFx.transform.rotation = transform.rotation;
        _hitFx.Play();
    }

    /// <summary>Leaves a mark below one in ten of the things that it hits, but not below people.</summary>
    private void MarkGround(SceneObject touched)
    {
        bool isPerson = touched.tag is "Player" or "Enemy";
        if (effectAfterBulletOnGround == PoolIds.POOLED_UNNASSIGNED || isPerson || touched.tag == "Objective Indicator"
            || Chance.Range(0f, 10f) <= 9 || PoolConfig.Take(effectAfterBulletOnGround) is not { } mark)
            return;
        mark.transform.localPosition = touched.transform.position with { Y = 0 };
        mark.transform.localRotation = Headings.ToRotation(-90, 0, 0);
    }

    protected override void Update()
    {
        float distance = Vector3.Distance(StartPosition, transform.position);
        if (maxRange <= 0 || DontDestroyOnMaxRange)
        {
            if (Time.now - _timestamp > maxLife)
                destroyBullet(showHitFxOnDestroy);
        }
        else if (distance >= maxRange)
        {
            EndOfRange();
        }
        else
        {
            FadeOut(distance / maxRange);
        }
        if (_movementHandler?.hasReachedTarget() == true)
            _movementHandler.setTarget(null);
    }

    private void EndOfRange()
    {
        if (EndOfRangeExplosionEffectEnabled && PoolConfig.Take(EndOfRangeExplosionEffect) is { } effect)
        {
            effect.transform.position = transform.position + new Vector3(0, EffectLift, 0);
            AudioManager.Instance?.playSoundAtPosition(EndOfRangeExplosionSound, transform.position);
        }
        destroyBullet(showHitFxOnDestroy);
    }

    private void FadeOut(float share)
    {
        if (!FadeOutOnRangeEnd || share < FadeOutStartPoint || !sceneObject.activeSelf)
            return;
        OriginalAlphaValues ??= [.. ComponentsToFadeOut.Select(part => part.alpha)];
        foreach (var part in ComponentsToFadeOut)
            part.alpha = MathF.Max(0, part.alpha - FadeOutSpeed * Time.delta);
    }

    private void ResetAlphaBlendingValues()
    {
        for (int i = 0; i < OriginalAlphaValues?.Length; i++)
            ComponentsToFadeOut[i].alpha = OriginalAlphaValues[i];
    }
}
