namespace Grimsquad.Combat;

public enum StatusEffectIds { STATUS_NONE, STATUS_FROZEN }

/// <summary>What an effect does to one kind of unit, and how it stands there. A stronger one wins, a later end too.</summary>
public sealed class StatusEffect
{
    public StatusEffectIds id;

    /// <summary>Shown on the unit while it lasts.</summary>
    public Template? effectPrefab;
    public DamageType damageType;

    /// <summary>From 0 to 1: takes this share off the duration and the damage.</summary>
    public float resistance;
    public Vector3 offset;
    public Vector3 scale = Vector3.One;

    internal SceneObject? effect;

    /// <summary>Its end is still to be handled.</summary>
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

    /// <summary>Damage a second.</summary>
    public float getTotalDps() => _dps * (1 - resistance);
}
