namespace Grimsquad.Combat;

/// <summary>What a weapon attacks: somebody, something breakable, or only a place.</summary>
internal sealed class WeaponTarget
{
    private SceneObject? _target;

    public SceneObject? current => _target.IsAlive() ? _target : null;

    /// <summary>The place that a gun shoots at without a target.</summary>
    public Vector3? place { get; set; }

    public Collider? collider { get; private set; }

    // Without a target, these describe the last one, because the reach of a blow still includes its radius.
    public float radius { get; private set; }
    public AttackTarget? priority { get; private set; }
    public HealthHandler? health { get; private set; }

    public bool isLiving => current != null && health?.isDead() == false;

    /// <summary>Whether there was a target that has gone or died since.</summary>
    public bool isLost => _target != null && (!_target.IsAlive() || !_target.activeInHierarchy || health?.isDead() == true);

    public void Set(SceneObject? target)
    {
        (_target, place, collider) = (target, null, target?.Get<Collider>());
        if (target != null)
            (radius, priority, health) = (RadiusOf(collider), target.Get<AttackTarget>(), target.Get<HealthHandler>());
    }

    public static float RadiusOf(Collider? collider) => (collider?.bounds.size.X ?? 0) / 2;
}
