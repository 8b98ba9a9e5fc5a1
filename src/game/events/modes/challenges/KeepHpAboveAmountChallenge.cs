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
    public bool resetProgressWhenHpBelowAmount = true;

    private HealthHandler _playerHealthHandler = null!;
    private float _time;

    public override string ChallengeTranslatedText =>
        string.Format(Localizer.text("STAR_CONDITION_VANTOR_LIFE_MAINTAIN"), hpPercentageToKeep);

    public override void ResetChallenge()
    {
        base.ResetChallenge();
        _time = 0;
    }

    public override void UpdateChallenge()
    {
        float share = _time / timeNeededToComplete;
        if (_playerHealthHandler.getHealthPercentage() * 100 >= hpPercentageToKeep)
        {
            _time += Time.delta;
            Reach(share);
            return;
        }
        Progress = Math.Clamp(share, 0, 1);
        if (resetProgressWhenHpBelowAmount)
            _time = 0;
    }

    protected override void AwakeChallenge() => _playerHealthHandler = LevelController.Instance!.player!.Get<HealthHandler>()!;
}
