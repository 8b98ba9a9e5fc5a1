using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>Makes its owner faster and invulnerable for some time. Only one at a time is in effect.</summary>
public sealed class StimpackSkill : Activatable
{
    private const string GodModeId = "StimpackSkill";
    private const float FadeSeconds = 0.5f;

    /// <summary>How white the owner's body glows, from 0 to 1.</summary>
    private const float Glow = 0.5f;

    private static readonly Vector3[] WithOwner = [Vector3.Zero];
    private static StimpackSkill? _instance;

    public ParticleEmitter? stimpackFx;

    /// <summary>Ring around the owner's feet. It gets shorter with the time that is left.</summary>
    public GroundRing? mark;

    private HealthHandler? _healthHandler;
    private TapToMove? _movementHandler;
    private Figure? _body;
    private float _speedModifier = 1;

    /// <summary>Seconds of the effect.</summary>
    public float getDurationTime() => ValueOf(SkillUpgradeType.DurationIncreaseUpgrade);

    /// <summary>Returns the seconds for which somebody is still protected.</summary>
    public static float SecondsLeftFor(SceneObject? user) =>
        _instance is { isActivated: true } boost && boost.owner == user ? MathF.Max(0, boost._endTime - Time.now) : 0;

    public float getSpeedModifier() => ValueOf(SkillUpgradeType.SpeedIncreaseUpgrade) / 100 + 1;

    public override Vector3[] getSpawnPosition(Vector3 spawnPosition, Vector3 manualTargetPosition) => WithOwner;

    public override void activate(float end)
    {
        if (_instance.IsAlive() && _instance != this)
        {
            _instance.setEndTime(end);
            sceneObject.SetActive(false);
            return;
        }
        _instance = this;
        _owner = owner;
        (_healthHandler, _movementHandler) = (_owner.Get<HealthHandler>(), _owner.Get<TapToMove>());
        _body = _owner.Get<Figure>();
        _speedModifier = getSpeedModifier();
        _movementHandler?.setMovementSpeedModifier(_movementHandler.getMovementSpeedModifier() * _speedModifier);
        _healthHandler?.SetGodMode(true, GodModeId);
        Shine(true);
        StayWithOwner(Vector3.Zero);
        base.activate(Time.now + getDurationTime());
    }

    public override void deactivate() => sceneObject.SetActive(false);

    protected override void Update()
    {
        StayWithOwner(Vector3.Zero);
        base.Update();
        mark?.share = MathF.Max(0, _endTime - Time.now) / getDurationTime();
        // The effects end early after a victory.
        if (_isActivated && Time.now >= _endTime - FadeSeconds || Fight.Instance is { isWon: true })
            Shine(false);
    }

    /// <summary>Runs after the hits of this frame, which let his body flash.</summary>
    protected override void LateUpdate()
    {
        if (_body.IsAlive() && mark?.enabled == true)
            _body.flash = MathF.Max(_body.flash, Glow);
    }

    /// <summary>Restores the owner's speed, however the effect has ended.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        if (_instance != this)
            return;
        _instance = null;
        Shine(false);
        if (_movementHandler.IsAlive())
            _movementHandler.setMovementSpeedModifier(_movementHandler.getMovementSpeedModifier() / _speedModifier);
        if (_healthHandler.IsAlive())
            _healthHandler.SetGodMode(false, GodModeId);
    }

    private void Shine(bool isOn)
    {
        if (!isOn && mark?.enabled == true && _body.IsAlive())
            _body.flash = 0;
        stimpackFx?.isEmitting = isOn;
        mark?.enabled = isOn;
    }

    private static float ValueOf(SkillUpgradeType stat) => GameData.Instance.cards.ValueOf(nameof(EquipmentIds.STIMPACK), 0, stat);
}
