namespace Grimsquad.Combat;

/// <summary>The pick-up by helicopter.</summary>
public sealed partial class PlayerController
{
    /// <summary>Where a weapon hangs on the player's back.</summary>
    public readonly record struct PlayerBackWeaponTransform(WeaponIds WeaponId, Vector3 Position, Vector3 Rotation);

    private const float SlingSeconds = 0.1f, NobodySeesAfter = 4.5f, WaveSeconds = 1.5f, ShadowStays = 1.2f, ShadowLeaves = 1;

    /// <summary>Metres to the nearest enemy within which he doesn't wave, and those by which he stays away from fire.</summary>
    private const float EnemiesWithin = 8, FromFire = 1;

    public Transform? PlayerBackTransform;
    public PlayerBackWeaponTransform[] PlayerBackWeaponTransforms = [];

    /// <summary>The helicopter that takes the player away; null until it comes.</summary>
    public Animator? helicopter { get; private set; }

    public void PassHelicopterAnimator(Animator helicopter) => this.helicopter = helicopter;

    public bool isEvacuating() => helicopter != null;

    /// <summary>Waves to the city, and then stands on. With enemies or fire around him, he doesn't.</summary>
    public void Wave()
    {
        if (Get<Animator>() is not { } animator || isInDanger)
            return;
        animator.Play("signal", blend: 0.2f);
        CallLater(WaveSeconds, () => animator.Play("play", blend: 0.3f));
    }

    private bool isInDanger
    {
        get
        {
            foreach (var fire in AreaDamage.shown)
            {
                if (Vector3.Distance(fire.transform.position, transform.position) < fire.Radius + FromFire)
                    return true;
            }
            using var enemies = Nearby.Find(transform.position, EnemiesWithin, HealthType.TYPE_HOSTILE);
            return enemies.list.Count > 0;
        }
    }

    public void OnEvacuationStartedAction()
    {
        _fight!.gearLock.Set(true, "Evacuation");
        _healthHandler.healthBarRoot?.SetActive(false);
        CallLater(NobodySeesAfter, () =>
        {
            if (Get<AttackTarget>() is { } target)
                target.defaultPriority = -1;
            sceneObject.GetInChildren<ShadowBlobHandler>()?.ScaleOut(ShadowStays, ShadowLeaves);
        });
    }

    /// <summary>Moves the weapon to the back, and the hands to the ladder. Called by the animation of the pick-up.</summary>
    public void WeaponUnequippedEvent()
    {
        if (PlayerBackTransform != null && _attackHandler is { model: { } weapon, weaponId: var inHand })
        {
            weapon.transform.SetParent(PlayerBackTransform);
            foreach (var (id, position, rotation) in PlayerBackWeaponTransforms)
            {
                if (id != inHand)
                    continue;
                weapon.transform.TweenLocalPosition(position, SlingSeconds);
                weapon.transform.TweenLocalRotation(Headings.ToRotation(rotation.X, rotation.Y, rotation.Z), SlingSeconds);
            }
        }
        Get<Animator>()?.SetTrigger("HelicopterPickupPartTwo");
        helicopter?.SetTrigger("HelicopterPickupPartTwo");
    }
}
