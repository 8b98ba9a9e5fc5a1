using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>
/// Makes the blows of a giant slower than those of others. While it raises its arm against the player, a ring shows how far it reaches, so
/// that he can step out.
/// </summary>
[Order(1)] // runs after the attacks, whose state it reads
public sealed class HeavyBlows : Component
{
    /// <summary>The speed of a blow, as a share of that of its kind.</summary>
    private const float Speed = 0.5f;

    /// <summary>Seconds until the arm comes down in a blow of normal speed.</summary>
    private const float Seconds = 0.39f;

    private AIAttackHandler _hands = null!;
    private DangerRing? _ring;

    /// <summary>The share of its way that the arm has made. It hits at 1.</summary>
    private float _raised;

    /// <inheritdoc cref="SpecialAIAction.warning"/>
    public string? warning => _raised > 0 ? "OUT_OF_RING" : null;

    protected override void Awake() => _hands = Get<AIAttackHandler>()!;

    protected override void OnEnable() => SetPace(Speed);

    protected override void OnDisable()
    {
        SetPace(1 / Speed);
        _ring?.Hide();
    }

    protected override void OnDestroy() => _ring?.Destroy();

    private void SetPace(float factor)
    {
        _hands.meleeAttackSpeedModifier *= factor;
        _hands.meleeDelayBetweenAttacks /= factor;
    }

    protected override void Update()
    {
        if (Fight.leader is not { } player || !_hands.WasMeleeAttack() || !_hands.IsAboutToHit(player))
        {
            _raised = 0;
            _ring?.Hide();
            return;
        }
        _raised += Time.delta * _hands.meleeAttackSpeedModifier / Seconds;
        (_ring ??= new DangerRing()).Show(transform.position, _hands.GetHitReach(player), MathF.Min(1, _raised), _hands.blowDamage);
    }
}
