using System.Runtime.InteropServices;
using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Enemies;

/// <summary>
/// The course of a fight against a giant, in three phases of a third of its health each. It has two special attacks: one for the first
/// phase, one for the second, and both for the last stand. Each leaves it dazed if the player escapes, and all hits during a daze count.
/// Otherwise it is guarded until its last stand. The later phases begin with a fury, in which it takes little damage and attacks
/// several times in a row. An attack that has begun comes first. It also roars when the player first sees it hunt.
/// </summary>
[Order(1)] // runs after the attacks, whose state it reads
public sealed class Fury : Component
{
    /// <summary>The number of parts of its health, each of which ends in a fury.</summary>
    public const int Thirds = 3;

    private const int FuriousSpin = 20;

    /// <summary>
    /// Metres by which a dazed giant seems nearer to guns that find their targets themselves. That is more than their reach, so it always
    /// comes first.
    /// </summary>
    public const int DazedPriority = 30;

    /// <summary>Metres within which a giant throws back the leader when it comes to, and how far.</summary>
    private const float ArmsLength = 2.2f, ThrownFar = 1.6f;

    /// <summary>The longest fury in seconds, for giants that don't get at their target.</summary>
    private const float LongestFury = 11;

    /// <summary>The distance in metres at which its target hears the first roar at the latest, and prefers the leader.</summary>
    private const float Earshot = 14;

    /// <summary>In metres: the radius of the body that breaks things in its way, and the height from which on it leaps over them.</summary>
    private const float BodyRadius = 0.7f, AboveThings = 0.8f;

    /// <summary>The share of the damage to a guarded giant that it takes while furious.</summary>
    private const float FuriousDamageShare = 0.5f;

    /// <summary>The last share of its health, which squad-mates leave to the player.</summary>
    private const float LeadersShare = 0.1f;

    /// <summary>The share of the damage by squad-mates and turrets that counts, because the fight is the leader's.</summary>
    private const float HelpersShare = 0.6f;

    /// <summary>Damage factors while it is dazed, while it isn't, and for blades during a daze.</summary>
    private const float OpenFactor = 1.1f, GuardedFactor = 0.45f, BladeFactor = 4;

    private static readonly SceneValue<List<Fury>> _all = new(static () => []);

    public LeapAIAction leap = null!;

    /// <summary>The attacks of the first two phases. One is the leap.</summary>
    public SpecialAIAction first = null!, second = null!;

    /// <summary>Shows its mood by colour and spin.</summary>
    public GroundRing? aura;

    /// <summary>Shown in its last stand.</summary>
    public SceneObject? embers;

    private readonly List<SpecialAIAction> _attacks = [];
    private HealthHandler _health = null!;
    private AIController _mind = null!;
    private AIAttackHandler? _hands;
    private HeavyBlows? _blows;
    private AttackTarget? _lure;
    private bool _hasRoared, _isThreat, _isAttacking;

    /// <summary>Thirds of its health after the current one.</summary>
    private int _thirdsLeft = Thirds - 1;
    private float _ends, _calmSpin;

    /// <summary>The health at which its next fury starts.</summary>
    private float _nextFuryHealth => (float)_health.getMaxHealth() * _thirdsLeft / Thirds;

    /// <summary>All giants in play.</summary>
    public static ReadOnlySpan<Fury> all => CollectionsMarshal.AsSpan(_all.value);

    /// <summary>Returns true if no giant in play has more than a share of its health.</summary>
    public static bool AreDownTo(float share)
    {
        foreach (var giant in all)
        {
            if (giant.health.getHealthPercentage() > share)
                return false;
        }
        return true;
    }

    public bool isFurious { get; private set; }

    /// <summary>True in the last third of its health.</summary>
    public bool isLastStand => _thirdsLeft == 0;

    /// <summary>True while it is dazed and open to damage.</summary>
    public bool isOpen => openShare > 0;

    /// <summary>The share of its daze that is left.</summary>
    public float openShare { get; private set; }

    /// <summary>The warning of its current attack or blow; null if the player needn't escape.</summary>
    public string? warning => danger?.warning ?? _blows?.warning;

    /// <summary>The special attack of which it warns now.</summary>
    public SpecialAIAction? danger
    {
        get
        {
            foreach (var attack in _attacks)
            {
                if (attack.warning != null)
                    return attack;
            }
            return null;
        }
    }

    /// <summary>When the player last hurt it, and when it last began a special attack on him.</summary>
    public float struckAt { get; private set; } = float.NegativeInfinity;
    public float threatenedAt { get; private set; } = float.NegativeInfinity;

    /// <summary>True once it has roared or taken damage.</summary>
    public bool isFighting => _hasRoared || health.hasTakenDamage();

    public HealthHandler health => _health;

    /// <summary>The target that it fights.</summary>
    public SceneObject? prey => leap.prey ?? _mind.chased;

    protected override void Awake()
    {
        sceneObject.GetAll(_attacks);
        (_health, _mind, _lure) = (Get<HealthHandler>()!, Get<AIController>()!, Get<AttackTarget>());
        (_hands, _blows) = (Get<AIAttackHandler>(), Get<HeavyBlows>());
        _health.onHitAction += LimitDamage;
        _calmSpin = aura?.spin ?? 0;
        ChooseAttacks();
    }

    protected override void OnEnable()
    {
        _all.value.Add(this);
        Fight.Instance?.sceneObject.GetOrAdd<GiantDuel>();
    }

    protected override void OnDisable()
    {
        _all.value.Remove(this);
        (_health.StunModeHitDamageMultiplier, _health.isDazedGiant) = (1, false);
        first.isHeldBack = second.isHeldBack = false;
        _lure?.defaultPriority = 0;
    }

    protected override void OnDestroy() => _health.onHitAction -= LimitDamage;

    protected override void Update()
    {
        bool wasOpen = isOpen;
        CheckAttacks();
        if (wasOpen && !isOpen)
            ShakeOffLeader();
        if (!isOpen && !_isAttacking && !isFurious && !isLastStand && _health.getHealth() <= _nextFuryHealth)
            Rage();
        _health.isDazedGiant = isOpen;
        _health.StunModeHitDamageMultiplier = isOpen ? OpenFactor : isLastStand ? 1 : GuardedFactor;
        _lure?.defaultPriority = isOpen ? DazedPriority : 0;
        if (isFurious && !isOpen)
            isFurious = Time.now < _ends && HasAttacksLeft();
        if (aura != null)
            (aura.color, aura.spin) = isOpen ? (Palette.Lamp, 0) : (Palette.Giant, isFurious ? _calmSpin * FuriousSpin : _calmSpin);
        if (transform.position.Y < AboveThings)
            FrailThing.BreakAround(transform.position, BodyRadius);
        PreferLeader();
        NoteThreat();
        if (!_hasRoared && _mind.chased is { } prey && (IsInEarshot(sceneObject, prey) || IsInPicture()))
            Roar();
    }

    private void CheckAttacks()
    {
        (openShare, _isAttacking) = (0, false);
        foreach (var attack in _attacks)
        {
            openShare = MathF.Max(openShare, attack.openShare);
            _isAttacking |= attack.isUnderWay;
        }
    }

    /// <summary>Throws back the leader if he stands close when a daze ends, so that he sees how the next attack begins.</summary>
    private void ShakeOffLeader()
    {
        if (FindLeaderNear(sceneObject) is not { } leader
            || Vector3.Distance(leader.transform.position, transform.position) > ArmsLength)
            return;
        leader.Get<ThirdPersonCharacter>()?.Throw(UnitVector.FromTo(transform.position, leader.transform.position), ThrownFar);
        ShowShockWave();
    }

    private bool HasAttacksLeft()
    {
        foreach (var attack in _attacks)
        {
            if (attack.attacksLeft > 0)
                return true;
        }
        return false;
    }

    /// <summary>Turns from the rest of the squad to the leader when he is near, even if another one has hit it last.</summary>
    private void PreferLeader()
    {
        if (_mind.chased is not { } chased || FindLeaderNear(sceneObject) is not { } leader)
            return;
        if (chased != leader)
            _mind.Chase(leader);
        if (_hands?.GetTarget() is { } struck && struck != leader && _hands.IsInMeleeRange(leader))
            _hands.SetTarget(leader);
    }

    private void NoteThreat()
    {
        bool wasThreat = _isThreat;
        _isThreat = danger != null && prey is { } threatened && threatened == Fight.leader;
        if (_isThreat && !wasThreat)
            threatenedAt = Time.now;
        if (_isThreat)
            prey!.Get<AttackTarget>()?.HoldThrows(); // he can escape one danger at a time
    }

    /// <summary>Returns the leader if he is near enough for a giant to prefer him to the rest of the squad.</summary>
    internal static SceneObject? FindLeaderNear(SceneObject giant) =>
        Fight.leader is { } leader && new Opponent(leader).IsTargetable() && IsInEarshot(giant, leader) ? leader : null;

    private static bool IsInEarshot(SceneObject giant, SceneObject other) =>
        Vector3.Distance(other.transform.position, giant.transform.position) < Earshot;

    private bool IsInPicture() => Fight.leader is { } player
        && PictureEdge.Encloses(player.transform.position, transform.position, margin: 0);

    private void Roar()
    {
        _hasRoared = true;
        leap.roar?.Play();
        VirtualCameraShake.Shake(2, 7, 0.5f);
        ShowShockWave();
    }

    private void ShowShockWave() => PoolConfig.Show(PoolIds.POOLED_SHOCK_WAVE, transform.position with { Y = 0.1f });

    /// <summary>The damage, before its own factors, that leaves it a certain health. Hundredths of a point don't count.</summary>
    private float Bearable(float healthLeft) =>
        _health.getHealth() - healthLeft is > 0.01f and var spare ? spare / _health.StunModeHitDamageMultiplier : 0;

    private void LimitDamage(SceneObject? attacker, ref float damage)
    {
        if (damage <= 0)
            return;
        if (attacker != null && Fight.Instance is { } fight)
        {
            if (attacker == fight.player)
                struckAt = Time.now;
            else if (attacker.Get<HealthHandler>() is { type: HealthType.TYPE_FRIENDLY })
                damage *= HelpersShare;
            if (fight.squad.IsMate(attacker))
                damage = MathF.Min(damage, Bearable(_health.getMaxHealth() * LeadersShare));
        }
        if (isOpen)
        {
            if (attacker != null && attacker == Fight.leader && WeaponSwitchHandler.IsMeleeWeaponEquiped())
                damage *= BladeFactor;
            return;
        }
        float bearable = Bearable(_nextFuryHealth);
        if (isFurious || _isAttacking && !isLastStand && bearable == 0) // its fury waits for the end of the attack
        {
            damage *= FuriousDamageShare;
            return;
        }
        if (isLastStand || damage < bearable || bearable == 0)
            return;
        damage = bearable;
        if (!_isAttacking)
            Rage();
    }

    /// <summary>Begins the next phase.</summary>
    private void Rage()
    {
        _thirdsLeft--;
        (isFurious, _ends) = (true, Time.now + LongestFury);
        ChooseAttacks();
        if (isLastStand)
            first.Provoke(1);
        second.Provoke(isLastStand ? 1 : second.series);
        embers?.SetActive(isLastStand);
        leap.roar?.Play();
        ShowShockWave();
    }

    private void ChooseAttacks() => (first.isHeldBack, second.isHeldBack) = (_thirdsLeft == 1, _thirdsLeft == 2);
}
