using Grimsquad.Combat;
using Grimsquad.Content;

namespace Grimsquad.Enemies;

/// <summary>
/// Keeps a giant from falling to one good salvo. Each third of its health that it loses makes it furious: it hardly feels anything and leaps
/// twice, and then stands dazed, open to all that one has.
/// </summary>
public sealed class Fury : Component
{
    private const int Thirds = 3, Leaps = 2, Whirl = 20;

    /// <summary>Where it can't leap, it calms down all the same.</summary>
    private const float Longest = 4;

    /// <summary>The share of a hit that it feels meanwhile.</summary>
    private const float Felt = 0.1f;

    public LeapAIAction leap = null!;

    /// <summary>Shows how it feels.</summary>
    public GroundRing? aura;

    private HealthHandler _health = null!;
    private int _thirdsLeft = Thirds - 1;
    private float _ends;

    public bool isFurious { get; private set; }

    protected override void Awake()
    {
        _health = Get<HealthHandler>()!;
        _health.onHitAction += Bear;
    }

    protected override void OnDestroy() => _health.onHitAction -= Bear;

    protected override void Update()
    {
        if (isFurious && (Time.now >= _ends || leap.leapsLeft == 0))
            Show(isFurious = false);
    }

    private void Bear(SceneObject? attacker, ref float damage)
    {
        float max = _health.getMaxHealth();
        if (damage <= 0 || damage >= max) // nothing in a fight hits so hard
            return;
        if (isFurious)
            damage *= Felt;
        float bearable = _health.getHealth() - max * _thirdsLeft / Thirds;
        if (_thirdsLeft == 0 || damage < bearable)
            return;
        damage = MathF.Max(0, bearable);
        _thirdsLeft--;
        _ends = Time.now + Longest;
        leap.Provoke(Leaps);
        Show(isFurious = true);
    }

    private void Show(bool furious)
    {
        if (aura != null)
            (aura.color, aura.spin) = furious ? (Palette.Hostile, aura.spin * Whirl) : (Palette.Elite, aura.spin / Whirl);
    }
}
