using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Presentation;

namespace Grimsquad.Events;

/// <summary>A challenge, and the spawner of its enemies.</summary>
public sealed record ChallengeSpawnerConnection(SingleChallenge Challenge, ChallengeEnemySpawner ChallengeEnemySpawner)
{
    /// <summary>True while the challenge is on the list.</summary>
    public bool Active { get; internal set; }
}

/// <summary>
/// Several challenges at a time. A completed one stays visible for a moment, and then the next takes its place; after the last comes the
/// first again. The higher the score, the stronger the enemies.
/// </summary>
public sealed class ChallengeRushLiveEvent : CountdownMode
{
    private const float DoneSeconds = 2;

    [SetOutside] public int challengesCountAtATime = 3;

    /// <summary>In the order in which they come.</summary>
    public ChallengeSpawnerConnection[] challenges = [];

    /// <summary>Difficulty by the score.</summary>
    public WaveMultipliers challengeMultipliers = new();

    /// <summary>The most enemies of all challenges in play at once, by the score.</summary>
    public Curve crowd = new((0, float.MaxValue));

    private readonly List<ChallengeSpawnerConnection?> _slots = [];
    private readonly List<float> _doneAt = [];
    private int currentChallengeIndex, challengesDone;

    /// <summary>The current challenges, each in its place. A completed one stays for a moment. Null where there is none.</summary>
    public IReadOnlyList<ChallengeSpawnerConnection?> slots => _slots;

    public override int GetScore() => challengesDone;

    public void IncreaseChallengesDoneCounter(int count) => challengesDone += count;

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        foreach (var entry in challenges)
            entry.Challenge.Initialize(this);
        for (int i = 0; i < challengesCountAtATime; i++)
        {
            _slots.Add(null);
            _doneAt.Add(0);
            Fill(i);
        }
        Action<SceneObject> note = NoteKill;
        SpawnerUtils.EnemySpawned += enemy => enemy.Get<HealthHandler>()?.addOnDeathCallback(note);
        ObjectiveActivatedEvent += Begin;
        ObjectiveCompletedEvent += End;
    }

    /// <summary>Kills by the player's gear count while he is dead.</summary>
    protected override void Update()
    {
        base.Update();
        if (!IsObjectiveActive || playerHealthHandler?.isDead() != true || LiveEventModeController.Instance is not { summary: null })
            return;
        for (int i = 0; i < _slots.Count; i++)
        {
            if (_slots[i] is { Active: true, Challenge.isCompleted: true } done)
                Complete(i, done);
        }
    }

    // The mission clears all multipliers when it starts, after this object has woken.
    protected override void objectiveStart() => updateMultipliers();

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        for (int i = 0; i < _slots.Count; i++)
        {
            if (_slots[i] is { Active: true } running)
            {
                running.Challenge.UpdateChallenge();
                if (running.Challenge.isCompleted)
                    Complete(i, running);
            }
            else if (Time.now >= _doneAt[i] + DoneSeconds)
            {
                Fill(i);
                _slots[i]?.ChallengeEnemySpawner.StartSpawner();
            }
        }
    }

    /// <summary>Returns the share of the time that has passed, or of a stage's goal that is reached.</summary>
    protected override float updateObjectiveProgress() =>
        Math.Clamp(Math.Max(1 - getActualTime() / seconds, base.updateObjectiveProgress()), 0, 1);

    private void Begin()
    {
        updateMultipliers();
        foreach (var slot in _slots)
            slot?.ChallengeEnemySpawner.StartSpawner();
    }

    private void End()
    {
        foreach (var slot in _slots)
            slot?.ChallengeEnemySpawner.SetSpawnerActive(false);
    }

    /// <summary>Puts the next challenge that isn't on the list into a place.</summary>
    private void Fill(int slot)
    {
        _slots[slot] = null;
        for (int tried = 0; tried < challenges.Length; tried++)
        {
            var next = challenges[currentChallengeIndex];
            currentChallengeIndex = (currentChallengeIndex + 1) % challenges.Length;
            if (next.Active || _slots.Contains(next))
                continue;
            next.Challenge.ResetChallenge();
            next.Active = true;
            _slots[slot] = next;
            return;
        }
    }

    private void Complete(int slot, ChallengeSpawnerConnection done)
    {
        done.Active = false;
        done.ChallengeEnemySpawner.SetSpawnerActive(false);
        _doneAt[slot] = Time.now;
        IncreaseChallengesDoneCounter(done.Challenge.ChallengePoints);
        updateMultipliers();
        AudioManager.Instance?.playSound(SoundIds.SOUND_OBJECTIVE_COMPLETED);
    }

    private void NoteKill(SceneObject enemy)
    {
        if (!IsObjectiveActive || enemy.Get<HealthHandler>() is not { } health)
            return;
        foreach (var slot in _slots)
        {
            if (slot is { Active: true, Challenge.isCompleted: false })
                slot.Challenge.NoteKill(enemy, health);
        }
    }

    private void updateMultipliers()
    {
        challengeMultipliers.Apply(this, challengesDone);
        foreach (var entry in challenges)
            entry.ChallengeEnemySpawner.mostInPlay = crowd.Evaluate(challengesDone);
    }
}
