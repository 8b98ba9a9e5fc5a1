using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// The voice of a zombie, and the sounds of hits on it. All zombies share the times of their last sounds, so that a crowd takes turns
/// instead of sounding all at once.
/// </summary>
public sealed class ZombieAudioHandler : Component, IResetable
{
    private const float IdleGap = 0.5f, FirstIdleSound = 0.1f, SpawnSeconds = 0.2f;

    public AudioSourceAndClips Idle = new(), Attack = new(), Spawn = new(), BulletHit = new(), BulletHitAddon = new(), MeleeHit = new(),
        MeleeSwing = new(), KnifeThrow = new(), BrickThrow = new();

    /// <summary>Bounds of the pause between two groans, in seconds.</summary>
    [SetOutside] public float MinNextIdleSoundTimeGap = 4, MaxNextIdleSoundTimeGap = 12;

    /// <summary>Seconds after any zombie's last snarl or spawn sound before the next.</summary>
    [SetOutside] public float MinimumAttackSoundGap = 1, MinimumSpawnSoundGap = 0.08f;

    /// <summary>Probability of a reaction to a hit, from 0 to 1.</summary>
    [SetOutside] public float BulletHitAddonProbability = 0.33f;

    private static readonly SceneValue<Crowd> TheCrowd = new(static () => new());

    private ChaseAIAction? _chase;
    private WanderingAIAction? _wandering;
    private AIAttackHandler? _attack;
    private int idleSoundIndexToPlay;
    private float nextIdleSoundPlayTime, nextAttackSoundPlayTime;
    private bool playerInRange, lastPlayerInRange = true;

    private static Crowd crowd => TheCrowd.value;

    public void OnPlayerInRangeSetAction(bool isInRange)
    {
        playerInRange = isInRange;
        if (isInRange == lastPlayerInRange)
            return;
        lastPlayerInRange = isInRange;
        if (isInRange)
            PlayAttackSound();
        else
            ScheduleIdleSound();
    }

    public void OnAttackAction() => PlayAttackSound();

    public void PlaySpawnSound()
    {
        // An attempt takes a slot even if it is too soon after the last sound to be played.
        int place = Array.FindIndex(crowd.comings, static began => HasPassed(SpawnSeconds, began));
        if (place < 0)
            return;
        crowd.comings[place] = Time.now;
        if (!HasPassed(MinimumSpawnSoundGap, crowd.cameAt))
            return;
        crowd.cameAt = Time.now;
        Spawn.PlaySound(ref crowd.lastSpawn);
    }

    public void PlayBulletHitSound()
    {
        if (BulletHit.AudioSourceRef is not { isActiveAndEnabled: true })
            return;
        BulletHit.PlaySound(ref crowd.lastBulletHit);
        if (Chance.Sparkle.value <= BulletHitAddonProbability)
            BulletHitAddon.PlaySound(ref crowd.lastAddon);
    }

    public void PlayMeleeHitSound() => MeleeHit.PlaySound(ref crowd.lastMeleeHit);

    public void PlayMeleeSwingSound() => MeleeSwing.PlaySound(ref crowd.lastSwing);
    public void PlayKnifeThrowSound() => KnifeThrow.PlaySound(ref crowd.lastKnife);
    public void PlayBrickThrowSound() => BrickThrow.PlaySound(ref crowd.lastBrick);

    public void reset() => (nextIdleSoundPlayTime, idleSoundIndexToPlay, playerInRange) = (0, 0, false);

    protected override void Awake()
    {
        _chase = sceneObject.GetInParents<ChaseAIAction>();
        _wandering = sceneObject.GetInParents<WanderingAIAction>();
        _attack = sceneObject.GetInParents<AIAttackHandler>();
        _chase?.PlayerInRangeSetAction += OnPlayerInRangeSetAction;
        _wandering?.PlayerInRangeSetAction += OnPlayerInRangeSetAction;
        _attack?.PlayerInRangeSetAction += OnPlayerInRangeSetAction;
        _attack?.AttackAction += OnAttackAction;
    }

    protected override void OnDestroy()
    {
        _chase?.PlayerInRangeSetAction -= OnPlayerInRangeSetAction;
        _wandering?.PlayerInRangeSetAction -= OnPlayerInRangeSetAction;
        _attack?.PlayerInRangeSetAction -= OnPlayerInRangeSetAction;
        _attack?.AttackAction -= OnAttackAction;
    }

    protected override void Start()
    {
        WarnWithout(Idle, "IdleState");
        WarnWithout(Attack, "AttackState");
        if (Idle.isReady)
            ScheduleIdleSound();
    }

    private static void WarnWithout(AudioSourceAndClips sound, string state)
    {
        if (!sound.isReady)
            Debug.LogWarning($"{nameof(ZombieAudioHandler)}: {state} Audio not prepared. AudioSource not connected or no sounds added.");
    }

    protected override void Update()
    {
        if (playerInRange)
            Chase();
        else if (Time.now >= nextIdleSoundPlayTime && Idle.isReady)
            Groan();
    }

    private void Groan()
    {
        if (HasPassed(IdleGap, crowd.groanedAt))
        {
            crowd.groanedAt = Time.now;
            Idle.PlaySound(idleSoundIndexToPlay);
        }
        ScheduleIdleSound();
    }

    private void Chase()
    {
        if (!Attack.isReady || Time.now == crowd.chasedAt || Time.now < nextAttackSoundPlayTime)
            return;
        nextAttackSoundPlayTime = Time.now + Chance.Sparkle.Range(2 * MinimumAttackSoundGap, 4 * MinimumAttackSoundGap);
        crowd.chasedAt = Time.now;
        PlayAttackSound();
    }

    private void PlayAttackSound()
    {
        if (!Attack.isReady || !HasPassed(MinimumAttackSoundGap, crowd.snarledAt))
            return;
        crowd.snarledAt = Time.now;
        Attack.PlaySound(ref crowd.lastAttack);
    }

    /// <summary>Draws the next groan and its time. The first may come at once. A voice with only one groan takes every free turn.</summary>
    private void ScheduleIdleSound()
    {
        if (Idle.AudioClipsRef.Length > 1)
            nextIdleSoundPlayTime = nextIdleSoundPlayTime == 0 ? FirstIdleSound
                : Time.now + Chance.Sparkle.Range(MinNextIdleSoundTimeGap, MaxNextIdleSoundTimeGap);
        idleSoundIndexToPlay = AudioSourceAndClips.RandomizeNextSound(Idle.AudioClipsRef.Length, ref crowd.lastIdle);
    }

    private static bool HasPassed(float gap, float since) => Time.now - since > gap;

    /// <summary>What all zombies of a scene share: the numbers of their last clips, and the times of their last sounds.</summary>
    private sealed class Crowd
    {
        public int lastIdle = -1, lastAttack = -1, lastSpawn = -1, lastBulletHit = -1, lastAddon = -1, lastMeleeHit = -1, lastSwing = -1,
            lastKnife = -1, lastBrick = -1;

        public float groanedAt = -1, snarledAt = -1, chasedAt = -1, cameAt = -1;

        /// <summary>Start times of the spawn sounds that can play at the same time.</summary>
        public readonly float[] comings = [-1, -1, -1];
    }
}
