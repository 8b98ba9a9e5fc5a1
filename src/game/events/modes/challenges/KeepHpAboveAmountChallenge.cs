/*
 * Counts the time in which the leader's health is high enough and turns it into progress.
 * AwakeChallenge must fetch the health handler before the first update.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Events;

/// <summary>Keep the health above an amount for a while.</summary>
public sealed class KeepHpAboveAmountChallenge : SingleChallenge
{
    /// <summary>In percent.</summary>
    public float hpPercentageToKeep;
    public float timeNeededToComplete;

    /// <summary>The seconds must follow one another.</summary>
    [SetOutside] public bool resetProgressWhenHpBelowAmount = true;

    private HealthHandler playerHealthHandler = null!;
    private float time;

    public override string ChallengeTranslatedText =>
        string.Format(Localizer.text("STAR_CONDITION_VANTOR_LIFE_MAINTAIN"), hpPercentageToKeep);

    public override void ResetChallenge()
    {
        base.ResetChallenge();
        time = 0;
    }

    public override void UpdateChallenge()
    {
        // Taken before this frame's time is added, so completion comes one update after the time
        // is full.
        float share = time / timeNeededToComplete;
        if (playerHealthHandler.getHealthPercentage() * 100 >= hpPercentageToKeep)
        {
            time += Time.delta;
            Reach(share);
            return;
        }
        // Set without Reach, so a full share can't complete the challenge while the health is too
        // low.
        Progress = Math.Clamp(share, 0, 1);
        if (resetProgressWhenHpBelowAmount)
            time = 0;
    }

    protected override void AwakeChallenge() => playerHealthHandler = Fight.leader!.Get<HealthHandler>()!;
}
