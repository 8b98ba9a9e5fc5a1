using Grimsquad.Combat;

namespace Grimsquad.Events;

/// <summary>One task in a <see cref="ChallengeRushLiveEvent"/>. It counts only while it is on the list, and can come again.</summary>
public abstract class SingleChallenge
{
    /// <summary>The points for completing it.</summary>
    public int ChallengePoints;

    protected ChallengeRushLiveEvent challengeRushLiveEvent { get; private set; } = null!;

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; protected set; }

    public bool isCompleted { get; private set; }

    /// <summary>The task in the player's language.</summary>
    public abstract string ChallengeTranslatedText { get; }

    /// <summary>True if each kill gives a point, instead of the completion.</summary>
    public virtual bool paysByPiece => false;

    /// <summary>Starts it anew.</summary>
    public virtual void ResetChallenge() => (Progress, isCompleted) = (0, false);

    /// <summary>Called in each frame while it is on the list.</summary>
    public virtual void UpdateChallenge() { }

    /// <summary>Called when an enemy dies while it is on the list.</summary>
    public virtual void NoteKill(SceneObject enemy, HealthHandler health) { }

    internal void Initialize(ChallengeRushLiveEvent owner)
    {
        challengeRushLiveEvent = owner;
        AwakeChallenge();
    }

    /// <summary>Called once in a mission.</summary>
    protected virtual void AwakeChallenge() { }

    /// <summary>Sets the progress, and completes the challenge at 1.</summary>
    protected void Reach(float share)
    {
        Progress = Math.Clamp(share, 0, 1);
        isCompleted |= share >= 1;
    }
}
