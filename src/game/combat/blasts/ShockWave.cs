using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>A spreading ring that hits everybody of another side once.</summary>
public sealed class ShockWave : Component
{
    private const float Push = 500, Lag = 0.05f;

    /// <summary>Particles that spread with the ring, each layer a little slower than the one before.</summary>
    public IReadOnlyList<ParticleEmitter> scaleableParticles = [];

    /// <summary>Id of the gear that caused it, if any.</summary>
    public string sourceId = "";

    private DamageType _damageType;
    private HealthType type;
    private float damage, _force;

    /// <summary>Starts the ring.</summary>
    /// <param name="healthType">The side that it doesn't hurt.</param>
    public void init(float bulletForce, float damage, DamageType type, HealthType healthType, float radius, float time)
    {
        _force = MathF.Max(1, bulletForce);
        this.damage = damage;
        _damageType = type;
        this.type = healthType;
        for (int i = 0; i < scaleableParticles.Count; i++)
        {
            scaleableParticles[i].speed = radius / time * (1 - Lag * i);
            scaleableParticles[i].lifetime = time;
        }
        sceneObject.Add<LinearScalingHandler>(spread =>
        {
            (spread.UseScalingTimeInsteadOfSpeed, spread.scalingTime) = (true, time);
            (spread.startScale, spread.endScale) = (transform.localScale, new Vector3(radius));
        });
        CallLater(time, () => SceneObject.Destroy(sceneObject));
    }

    public void collidedWith(SceneObject obj)
    {
        var way = UnitVector.FromTo(transform.position, obj.transform.position);
        if (obj.Get<HealthHandler>() is { } health && health.type != type && !health.isDead())
            health.getHit(new Hit(damage, _damageType) { push = way * _force * Push, isFromGear = sourceId != "", source = sourceId });
    }

    /// <summary>Emits the particles before the ring has grown, because they would grow with it.</summary>
    protected override void Start()
    {
        List<ParticleEmitter> layers = [];
        sceneObject.GetAllInChildren(layers);
        foreach (var layer in layers)
            layer.Simulate(0);
    }

    protected override void OnTriggerEnter(Collider other) => collidedWith(other.sceneObject);

    protected override void OnCollisionEnter(Collision contact) => collidedWith(contact.sceneObject);
}
