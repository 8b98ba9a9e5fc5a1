namespace Grimsquad.Combat;

/// <summary>
/// Changes what hits cost the player, so that he has time to see who hurts him and to get away. All but giants hurt him more while he is
/// healthy and less when he is nearly down: enemies, blasts, fire and poison. Enemies also hurt him more the more of them are around him,
/// and the longer he stands still in a brawl. If he goes on standing there, nothing spares him any more when he is nearly down. Apart from
/// gas, all of them together take at most a share of his health in a second. The settings are in <c>Attacks</c>.
/// </summary>
public sealed class Endurance : Component
{
    /// <summary>Seconds after a hit that cost more because he stood still, within which the hint can appear.</summary>
    private const float HintSeconds = 0.5f;

    /// <summary>
    /// Factors on the damage, by the health that is left in per cent, by the enemies around him, by the seconds for which he has stood
    /// still, and by the mission's number.
    /// </summary>
    private readonly Curve _byHealth = ReadCurve("DamageByHealth"), _byCrowd = ReadCurve("DamageByCrowd"),
        _byStanding = ReadCurve("DamageByStanding"), _byMission = ReadCurve("DamageByMission");
    private readonly float _mercySeconds = SWRVE.GetResourceAttribute("Attacks", "MercySeconds", float.MaxValue),
        _mostPerSecond = SWRVE.GetResourceAttribute("Attacks", "MostPerSecond", 1f),
        _gentleMissions = SWRVE.GetResourceAttribute("Attacks", "GentleMissions", 0f),
        _eventDamage = SWRVE.GetResourceAttribute("Attacks", "EventDamage", 1f);

    /// <summary>The shares of his health that he has lost in the last second.</summary>
    private readonly DueList<float> _wounds = new();

    private HealthHandler _health = null!;
    private PlayerController? _controller;
    private TapToMove? _feet;
    private ThirdPersonCharacter? _body;
    private float _lostLately, _stoodFor, _hurtStandingAt = float.NegativeInfinity;

    /// <summary>Whether he runs, or tries to.</summary>
    private bool isMoving => _feet is { wish: var wish } && wish != Vector3.Zero || _body?.GetCurrentMovement() != Vector3.Zero;

    private bool isAmongFirst => GameData.Instance.run.IsAmongFirst(_gentleMissions);

    /// <summary>Changes damage by the health that he has left. For hits without an attacker; others are changed anyway.</summary>
    public float WeighHealth(float damage)
    {
        float factor = _byHealth.Evaluate(100 * _health.getHealthPercentage());
        return damage * (_stoodFor > _mercySeconds && !isAmongFirst ? MathF.Max(1, factor) : factor);
    }

    protected override void Start()
    {
        _health = Get<HealthHandler>()!;
        (_controller, _feet, _body) = (Get<PlayerController>(), Get<TapToMove>(), Get<ThirdPersonCharacter>());
        _health.onHitAction += Weigh;
        Get<Hints>()?.Add(new("PLAYER_ROOTED", () => Time.now < _hurtStandingAt + HintSeconds)
            { isTrue = static () => Fight.throng.isNear, helpsNow = true });
    }

    protected override void Update()
    {
        while (_wounds.TryTake(out float past))
            _lostLately -= past;
        _stoodFor = Fight.throng.isBrawl && !isMoving && _controller is not { isFrozen: true } ? _stoodFor + Time.delta : 0;
    }

    private void Weigh(SceneObject? attacker, ref float damage)
    {
        var foe = attacker?.Get<HealthHandler>();
        if (damage <= 0 || attacker == null || foe is { isGiant: true })
            return;
        damage = WeighHealth(damage);
        if (foe is { type: HealthType.TYPE_HOSTILE })
            damage *= _byCrowd.Evaluate(Fight.throng.Count(Zone.Brawl)) * WeighStanding();
        float full = _health.getMaxHealth();
        // Later hits in the same second cost less and less, but never nothing.
        float room = MathF.Max(0, _mostPerSecond - _lostLately) * full;
        damage = room * (1 - MathF.Exp(-damage / (_mostPerSecond * full)));
        _lostLately += damage / full;
        _wounds.Add(1, damage / full);
    }

    /// <summary>Live events hurt less, and so do the early missions. The very first ones only tell him that he should move.</summary>
    private float WeighStanding()
    {
        float factor = _byStanding.Evaluate(_stoodFor);
        if (factor > 1)
            _hurtStandingAt = Time.now;
        var run = GameData.Instance.run;
        if (!run.kind.hasCampaignBalance)
            return _eventDamage * factor;
        return _byMission.Evaluate(run.number) * (isAmongFirst ? 1 : factor);
    }

    private static Curve ReadCurve(string setting) =>
        DifficultyFactors.ReadCurve(SWRVE.GetResourceAttribute("Attacks", setting, "[0-1][100-1]"));
}
