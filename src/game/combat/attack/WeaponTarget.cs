namespace Grimsquad.Combat;

/// <summary>What a weapon attacks: somebody, something breakable, or only a place.</summary>
internal sealed class WeaponTarget
{
    private SceneObject? _target;
    private Vector3? _place;
    private Collider? _collider;

    // Without a target, these describe the last one, because the reach of a blow still includes its radius.
    private float _radius;
    private AttackTarget? _priority;
    private HealthHandler? _health;

    public SceneObject? current => _target.IsAlive() ? _target : null;

    /// <summary>The place that a gun shoots at without a target.</summary>
    public Vector3? place { get => _place; set => _place = value; }
    public Collider? collider => _collider;
    public float radius => _radius;
    public AttackTarget? priority => _priority;
    public HealthHandler? health => _health;

    public bool isLiving => current != null && health?.isDead() == false;

    /// <summary>Whether there was a target that has gone or died since.</summary>
    public bool isLost => _target != null
        && (!_target.IsAlive() || !_target.activeInHierarchy || health?.isDead() == true);

    public void Set(SceneObject? target)
    {
        (_target, _place, _collider) = (target, null, target?.Get<Collider>());
        if (target == null)
            return;
        _radius = RadiusOf(_collider);
        _priority = target.Get<AttackTarget>();
        _health = target.Get<HealthHandler>();
    }

    public static float RadiusOf(Collider? collider) => (collider?.bounds.size.X ?? 0) / 2;
}
