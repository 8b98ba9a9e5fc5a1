using Grimsquad.Combat;

namespace Grimsquad.Events;

/// <summary>One thing to do in a <see cref="ChallengeRushLiveEvent"/>. It counts only while it runs, and can come again.</summary>
public abstract class SingleChallenge
{
    /// <summary>What it is worth.</summary>
    public int ChallengePoints;

    protected ChallengeRushLiveEvent challengeRushLiveEvent { get; private set; } = null!;

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; protected set; }

    public bool isCompleted { get; private set; }

    /// <summary>What is to be done, in the player's language.</summary>
    public abstract string ChallengeTranslatedText { get; }

    /// <summary>The points are given for each one that is done, not at the end.</summary>
    public virtual bool paysByPiece => false;

    /// <summary>Begins anew.</summary>
    public virtual void ResetChallenge() => (Progress, isCompleted) = (0, false);

    /// <summary>Runs in each frame while it can be done.</summary>
    public virtual void UpdateChallenge() { }

    /// <summary>Somebody died while it could be done.</summary>
    public virtual void NoteKill(SceneObject enemy, HealthHandler health) { }

    internal void Initialize(ChallengeRushLiveEvent owner)
    {
        challengeRushLiveEvent = owner;
        AwakeChallenge();
    }

    /// <summary>Runs once in a mission.</summary>
    protected virtual void AwakeChallenge() { }

    /// <summary>Shows how far it is, and ends it when that is all.</summary>
    protected void Reach(float share)
    {
        Progress = Math.Clamp(share, 0, 1);
        isCompleted |= share >= 1;
    }
}
