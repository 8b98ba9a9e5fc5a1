using System.Runtime.InteropServices;
using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>
/// Keeps a giant from falling to one good salvo. Each third of its health that it loses makes it furious: it hardly feels anything and leaps
/// after its prey, twice if that gets away. Whoever makes it miss finds it dazed and open, and strikes home until that is over; at other times
/// it may have a thick hide. It also tells by a roar that it comes.
/// </summary>
[Order(1)] // it goes by what its attacks do in this frame
public sealed class Fury : Component
{
    /// <summary>Each of so many parts of its health ends in a fury.</summary>
    public const int Thirds = 3;

    private const int Leaps = 2, Whirl = 20;

    /// <summary>Where it can't leap, it calms down all the same.</summary>
    private const float Longest = 6;

    /// <summary>From so near its prey hears it for the first time.</summary>
    private const float Earshot = 14;

    /// <summary>The share of a hit that it feels meanwhile.</summary>
    private const float Felt = 0.1f;

    /// <summary>What a hit is worth while it is dazed, and otherwise.</summary>
    private readonly float
        _openFactor = SWRVE.GetResourceAttribute("Giants", "OpenDamageMultiplier", 1f),
        _guardedFactor = SWRVE.GetResourceAttribute("Giants", "GuardedDamageMultiplier", 1f),
        _bladeFactor = SWRVE.GetResourceAttribute("Giants", "OpenToBladesMultiplier", 1f); // who comes so near dares more

    private static readonly List<Fury> _all = [];

    public LeapAIAction leap = null!;

    /// <summary>Shows how it feels.</summary>
    public GroundRing? aura;

    private readonly List<SpecialAIAction> _attacks = [];
    private HealthHandler _health = null!;
    private ChaseAIAction? _hunt;
    private bool _hasRoared, _isProvoked;
    private int _thirdsLeft = Thirds - 1;
    private float _ends, _calmSpin;

    /// <summary>One daze costs it a third of its health at most.</summary>
    private float _bearsTo;

    /// <summary>All giants in play.</summary>
    public static ReadOnlySpan<Fury> all => CollectionsMarshal.AsSpan(_all);

    public bool isFurious { get; private set; }

    /// <summary>It has missed and is dazed: now it can be hurt.</summary>
    public bool isOpen { get; private set; }

    /// <summary>It has found its prey.</summary>
    public bool isFighting => _hasRoared || health.hasTakenDamage();

    public HealthHandler health => _health;

    /// <summary>Whom it fights.</summary>
    public SceneObject? prey => leap.prey ?? _hunt?.GetTarget();

    protected override void Awake()
    {
        sceneObject.GetAll(_attacks);
        (_health, _hunt) = (Get<HealthHandler>()!, Get<ChaseAIAction>());
        _health.onHitAction += Bear;
        _calmSpin = aura?.spin ?? 0;
    }

    protected override void OnEnable() => _all.Add(this);

    protected override void OnDisable()
    {
        _all.Remove(this);
        _health.StunModeHitDamageMultiplier = 1;
    }

    protected override void OnDestroy() => _health.onHitAction -= Bear;

    protected override void Update()
    {
        bool wasOpen = isOpen;
        isOpen = false;
        foreach (var attack in _attacks)
            isOpen |= attack.isOpen;
        if (isOpen && !wasOpen)
            _bearsTo = _health.getHealth() - _health.getMaxHealth() / Thirds;
        if (_isProvoked && !isOpen)
            Rage();
        _health.StunModeHitDamageMultiplier = isOpen ? _openFactor : leap.isSpare ? MathF.Sqrt(_guardedFactor) : _guardedFactor;
        if (isFurious && (Time.now >= _ends || leap.leapsLeft == 0))
            isFurious = false;
        if (aura != null)
            (aura.color, aura.spin) = isOpen ? (Palette.Lamp, 0) : isFurious ? (Palette.Hostile, _calmSpin * Whirl) : (Palette.Elite, _calmSpin);
        // Whoever leads the squad is its match.
        if (Fight.Instance?.player is { } leader && _hunt?.GetTarget() is { } other && other != leader && new Opponent(leader).IsTargetable()
            && Vector3.Distance(leader.transform.position, transform.position) < Earshot)
            _hunt.SetTarget(leader);
        if (!_hasRoared && _hunt?.GetTarget() is { } prey && Vector3.Distance(prey.transform.position, transform.position) < Earshot)
            Roar();
    }

    private void Roar()
    {
        _hasRoared = true;
        leap.roar?.Play();
        Fight.Instance?.SetCameraShake(2, 7, 0.5f, true);
        Shake();
    }

    private void Shake()
    {
        PoolConfig.Show(PoolIds.POOLED_SHOCK_WAVE, transform.position with { Y = 0.1f });
    }

    private void Bear(SceneObject? attacker, ref float damage)
    {
        float max = _health.getMaxHealth();
        if (damage <= 0)
            return;
        if (damage >= max) // nothing in a fight hits so hard: it is to die
        {
            damage /= _health.StunModeHitDamageMultiplier;
            return;
        }
        if (isOpen)
        {
            BearDazed(attacker, ref damage);
            return;
        }
        if (isFurious)
            damage *= Felt;
        float bearable = (_health.getHealth() - max * _thirdsLeft / Thirds) / _health.StunModeHitDamageMultiplier;
        if (_thirdsLeft == 0 || damage < bearable)
            return;
        damage = MathF.Max(0, bearable);
        _thirdsLeft--;
        Rage();
    }

    /// <summary>The moment that somebody has earned isn't cut short: its fury waits until it can stand again.</summary>
    private void BearDazed(SceneObject? attacker, ref float damage)
    {
        if (attacker != null && attacker == Fight.Instance?.player && WeaponSwitchHandler.IsMeleeWeaponEquiped())
            damage *= _bladeFactor;
        float bearable = (_health.getHealth() - _bearsTo) / _health.StunModeHitDamageMultiplier;
        bool isTooMuch = _bearsTo > 0 && damage >= bearable;
        if (isTooMuch)
            damage = MathF.Max(0, bearable);
        if (_thirdsLeft > 0 && (isTooMuch || _health.getHealth() - damage * _health.StunModeHitDamageMultiplier <= _health.getMaxHealth() * _thirdsLeft / Thirds))
            (_isProvoked, _thirdsLeft) = (true, _thirdsLeft - 1);
        if (isTooMuch)
            Rage();
    }

    private void Rage()
    {
        (isFurious, isOpen, _isProvoked, _ends) = (true, false, false, Time.now + Longest);
        leap.Provoke(Leaps);
        Shake();
    }
}
