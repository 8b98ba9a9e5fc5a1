using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Enemies;

/// <summary>
/// Turns an enemy into a giant for its current life: larger, tougher, stronger and visible from afar. It leaps and rages, and its fall
/// shakes the ground. Enemies with this component are elites.
/// </summary>
public sealed class EliteEnemyHandler : Component, IGiant
{
    internal const string AuraPath = "Effects/Particles/VFX_Elite_MagicAura_A";

    private static readonly int MovementSpeed = Animator.Hash("MovementSpeed");

    /// <summary>Coins that it drops when it dies.</summary>
    private const int Coins = 8;

    /// <summary>Metres from its middle, towards the player, around which they land.</summary>
    private const float CoinsReach = 3;

    /// <summary>Enemies within Reach metres of its fall are pushed back at Push metres per second.</summary>
    private const float Reach = 6, Push = 7;

    /// <summary>A giant's health before all factors. It is the same for all kinds, so that each fight is about as long.</summary>
    private const float BaseHealth = 44;

    /// <summary>Seconds that giants wait until the next charge.</summary>
    private const float ChargePause = 2;

    /// <summary>Giants keep this much further away from walls than paths do, which suit ordinary bodies.</summary>
    private const float ExtraWallDistance = 0.5f;

    [SetOutside] public float ScaleModifier = 1.75f;

    /// <summary>Its aura and sounds. The effect also changes the body's look while it exists.</summary>
    private SceneObject? eliteEffect;
    private LeapAIAction? _leap;

    /// <summary>The attack that it learned because its kind has none.</summary>
    private SpecialAIAction? _learned;
    private Fury? _fury;
    private HeavyBlows? _blows;
    private bool _scaleRestarted;

    private static GameData game => GameData.Instance;

    /// <summary>Scales the body in all directions, but its collider only in width.</summary>
    public void changeScale(float scale)
    {
        transform.localScale *= scale;
        if (Get<Agent>() is { } agent)
            agent.radius *= scale;
        if (Get<BoxCollider>() is not { } box)
            return;
        box.size = box.size with { Y = box.size.Y / scale };
        box.center = box.center with { Y = box.center.Y / scale };
    }

    /// <summary>Undoes the scaling once, as soon as the giant dies.</summary>
    private void restartScale()
    {
        if (_scaleRestarted)
            return;
        _scaleRestarted = true;
        changeScale(1 / ScaleModifier);
    }

    protected override void OnEnable()
    {
        _scaleRestarted = false;
        changeScale(ScaleModifier);
        LevelInfo.Instance?.register(sceneObject); // again, because it has grown
        Strengthen();
        if (Get<ChaseAIAction>() is { } chase)
            chase.SetStyle(chase.giant);
        Get<Animator>()?.SetFloat(MovementSpeed, 1 / ScaleModifier);
        eliteEffect = Resources.Load<Template>(AuraPath)?.Create(parent: sceneObject);
        if (Get<AIController>() is { } mind)
            TeachAttacks(mind);
    }

    protected override void FixedUpdate()
    {
        if (Get<Agent>() is { isLed: false } legs)
            legs.KeepOffWalls(ExtraWallDistance);
    }

    private void Strengthen()
    {
        if (Get<HealthHandler>() is { } health)
        {
            health.giantScale = ScaleModifier;
            float factor = game.getEliteHealthDifficultyMultiplier() * BaseHealth / health.healthBase;
            health.setMaxHealth((int)(health.getMaxHealth() * factor));
            health.addOnDeathCallback(Fall);
        }
        Get<AIAttackHandler>()
            ?.SetDifficultyDamageMultiplier(game.getEliteDamageDifficultyMultiplier() * game.getDamageDifficultyMultiplier());
    }

    /// <summary>Every giant leaps, and has a second attack: its kind's own, a barrage if it throws, or else a charge.</summary>
    private void TeachAttacks(AIController mind)
    {
        var attack = Get<AIAttackHandler>();
        var (aura, roar) = (eliteEffect?.Get<GiantAura>(), eliteEffect?.Get<AudioSource>());
        bool isThrower = attack is { attackType: AIAttackHandler.AttackType.MELEE_AND_RANGED };
        var other = Get<SpecialAIAction>();
        if (other == null)
            mind.Learn(other = _learned = isThrower ? sceneObject.Add<BarrageAIAction>() : sceneObject.Add<ChargeAIAction>(charge =>
            {
                (charge.ChargeStunTime, charge.NextChargeDelayTime) = (SpecialAIAction.DazeSeconds, ChargePause);
                (charge.PreChargePartileToEnable, charge.ChargePartileToEnable) = (aura?.arrows, aura?.dust);
                (charge.StunPartileToEnable, charge.PreChargeAudioSource) = (aura?.stars, roar);
            }));
        mind.Learn(_leap = sceneObject.Add<LeapAIAction>(leap =>
        {
            leap.isQuick = attack is { allowAttackWhileRunning: true };
            (leap.roar, leap.landing, leap.stars) = (roar, aura?.landing, aura?.stars);
        }));
        if (attack != null)
            _blows = sceneObject.Add<HeavyBlows>();
        _fury = sceneObject.Add<Fury>(fury =>
        {
            (fury.leap, fury.aura, fury.embers) = (_leap, eliteEffect?.Get<GroundRing>(), aura?.embers);
            // Those that sprint show at once that they do.
            (fury.first, fury.second) = _learned is ChargeAIAction && !_leap.isQuick ? ((SpecialAIAction)_leap, other) : (other, _leap);
        });
    }

    protected override void OnDisable()
    {
        foreach (var learned in (SpecialAIAction?[])[_leap, _learned])
        {
            if (learned != null)
                Get<AIController>()!.Unlearn(learned);
        }
        SceneObject.Destroy(_fury);
        SceneObject.Destroy(_blows);
        SceneObject.Destroy(_leap);
        SceneObject.Destroy(_learned);
        restartScale();
        Get<HealthHandler>()?.giantScale = 1;
        Get<Animator>()?.SetFloat(MovementSpeed, 1);
        eliteEffect?.SetActive(false);
        SceneObject.Destroy(eliteEffect);
        // It may be back in play within this frame, as an ordinary enemy.
        enabled = false;
        SceneObject.Destroy(this);
    }

    /// <summary>Pushes back the other enemies near a giant.</summary>
    /// <param name="reach">In metres.</param>
    /// <param name="push">In metres per second.</param>
    internal static void ThrowBack(SceneObject giant, float reach, float push)
    {
        using var near = Nearby.Find(giant.transform.position, reach);
        foreach (var info in near)
        {
            if (info.obj != giant && info.healthHandler is { type: HealthType.TYPE_HOSTILE })
                info.ThrowBack(giant.transform.position, push);
        }
    }

    /// <summary>Shakes the ground, pushes back enemies nearby and drops the reward.</summary>
    private void Fall(SceneObject giant)
    {
        restartScale();
        giant.transform.position = giant.transform.position with { Y = 0 }; // it may die in the middle of a leap
        VirtualCameraShake.Shake(4, 7, 0.6f);
        AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_ORGANIC_BLOWUP, giant.transform.position);
        PoolConfig.Show(PoolIds.POOLED_SHOCK_WAVE, giant.transform.position with { Y = 0.1f });
        ThrowBack(giant, Reach, Push);
        var (coins, gems) = (0, 0);
        if (game.run.kind.leavesCoins)
        {
            var (from, landing) = (giant.transform.position + Vector3.UnitY, FindRoomForCoins(giant.transform.position));
            coins = Collectibles.Drop(GameCurrency.COINS, Coins, CoinsSources.SOURCE_ENEMY, from, landing);
            gems = Collectibles.Drop(GameCurrency.GEMS, 1, CoinsSources.SOURCE_ENEMY, from, landing);
        }
        Fight.Instance?.NoticeGiantFall(giant, coins, gems);
    }

    /// <summary>Returns a place beside the body on the player's side, where he sees what it leaves.</summary>
    private static Vector3 FindRoomForCoins(Vector3 giant)
    {
        if (Fight.leader is not { } player)
            return giant;
        var way = (player.transform.position - giant) with { Y = 0 };
        Navigation.Raycast(giant, giant + UnitVector.Of(way) * MathF.Min(way.Length(), CoinsReach), out var end);
        return end;
    }
}
