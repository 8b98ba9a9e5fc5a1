namespace Grimsquad.Combat;

public enum StatusEffectIds { STATUS_NONE, STATUS_FROZEN }

/// <summary>
/// A status effect on one kind of unit. Of several applications, the latest end and the highest damage count. The damage counts until the
/// unit dies, also for applications after the end.
/// </summary>
public sealed class StatusEffect
{
    public StatusEffectIds id;

    /// <summary>Shown on the unit while the effect lasts.</summary>
    public Template? effectPrefab;
    public DamageType damageType;

    /// <summary>Share by which duration and damage are reduced.</summary>
    public float resistance;
    [ExternalOnly] public Vector3 offset;
    public Vector3 scale = Vector3.One;

    internal SceneObject? effect;

    /// <summary>Whether the end of the effect hasn't been handled yet.</summary>
    internal bool shouldFinish;

    private float _timestamp;
    private float _dps = -1;

    public void start(float duration, float dps)
    {
        _dps = MathF.Max(_dps, dps);
        _timestamp = MathF.Max(_timestamp, Time.now + (1 - resistance) * duration);
        shouldFinish = true;
    }

    public void end() => (_timestamp, _dps) = (0, -1);

    public bool isActive() => Time.now < _timestamp;

    public float getTotalDps() => _dps * (1 - resistance);
}
