namespace Grimsquad.Combat;

/// <summary>
/// A stream of fire that pours from the muzzle while the gun fires. It passes through enemies and ends at the first solid thing.
/// </summary>
public sealed class WeaponEffectHandler : Component
{
    private const float Width = 0.05f;

    /// <summary>
    /// The emitters of the stream, which are moved to the muzzle. They are off wherever nobody can fire, such as in the menu.
    /// </summary>
    public SceneObject shootingEffect = null!;

    private readonly List<ParticleEmitter> _stream = [];

    private PlayerShootingHandler? shootingHandler;
    private HealthHandler? healthHandler;
    private float _particleMaxDistance, _particleClipDistance;

    public void setShootingHandler(PlayerShootingHandler handler)
    {
        (shootingHandler, healthHandler) = (handler, handler.Get<HealthHandler>());
        shootingEffect.GetAllInChildren(_stream, includeInactive: true);
        healthHandler?.addOnDeathCallback(_ => shootingEffect.SetActive(false));
    }

    public void setRange(float range) => _particleMaxDistance = _particleClipDistance = range;

    protected override void LateUpdate()
    {
        if (shootingHandler == null || healthHandler?.isDead() == true)
            return;
        bool isOn = shootingHandler.isStreaming && !shootingHandler.isMagEmpty();
        shootingEffect.SetActive(isOn);
        if (!isOn)
            return;
        Follow(shootingHandler);
        foreach (var emitter in _stream)
            Clip(emitter);
    }

    protected override void OnDisable() => shootingEffect.SetActive(false);

    private void Follow(PlayerShootingHandler gun)
    {
        var muzzle = gun.bulletSpawn!.position;
        var way = gun.rotatedTransform?.forward
            ?? (gun.getTarget()?.Get<Collider>() is { } target ? UnitVector.FromTo(muzzle, target.bounds.center) : gun.GetLineOfFire());
        (shootingEffect.transform.position, shootingEffect.transform.forward) = (muzzle, way);
        _particleClipDistance =
            Physics.SphereCast(muzzle, Width, way, out var hit, _particleMaxDistance, Gunshot.Stops & ~(1 << Layers.Enemy))
            ? MathF.Min(Vector3.Distance(muzzle, hit.collider.bounds.center), _particleMaxDistance)
            : _particleMaxDistance;
    }

    /// <summary>Removes particles beyond the stream's end.</summary>
    private void Clip(ParticleEmitter emitter)
    {
        var origin = shootingEffect.transform.position;
        foreach (ref var particle in emitter.particles)
        {
            if (Vector3.DistanceSquared(particle.position, origin) > _particleClipDistance * _particleClipDistance)
                particle.age = particle.lifetime;
        }
    }
}
