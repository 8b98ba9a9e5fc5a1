using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>
/// Win the mission, within a number of seconds if the parameter gives one. The clock only runs while the player is in play, so it begins
/// when he has landed.
/// </summary>
public sealed class FinishMissionStarCondition : StarConditionScript
{
    private int maximumTime;
    private float _timeElapsed;
    private bool _isOver;

    public override bool hasTimer() => maximumTime > 0;
    public override float GetTimeElapsed() => _timeElapsed;
    public override int watched => hasTimer() ? Math.Max(0, (int)MathF.Ceiling(maximumTime - _timeElapsed)) : 0;
    public override string getState() => hasTimer() ? string.Format(Localizer.text("TIME_LEFT"), Write(watched)) : "";
    public override float room => getIsFailure() ? 0 : hasTimer() && !getIsSuccess() ? Math.Max(0, 1 - _timeElapsed / maximumTime) : 1;

    /// <summary>
    /// Only while more of the mission is left than of the time, since a player who keeps that pace wins the star, and while he can still
    /// win it.
    /// </summary>
    public override bool isWarningDue => MissionController.Instance is not { } mission
        || mission.GetLeastSeconds() < maximumTime - _timeElapsed
        && (mission.GetMandatoryProgress() is not { all: > 0 } work || 1 - work.progress / work.all > room);

    public override string getDescription() => hasTimer()
        ? string.Format(Localizer.text("SC_FINISH_MISSION_TIME"), Write(maximumTime)) : Localizer.text("SC_FINISH_MISSION");

    public override string getLoss() => Localizer.text("STAR_LOST_TIME");

    public override void update()
    {
        if (getIsSuccess() || _isOver)
            return;
        if (Fight.leader?.Get<PlayerController>() is not { isInPlay: false })
            _timeElapsed += Time.delta;
        if (hasTimer() && _timeElapsed > maximumTime)
            Fail();
        _isOver = MissionStars.isMissionWon; // the flight home doesn't count
        if (_isOver)
            Succeed();
    }

    internal override StarCondition Harden(string parameter) => new(this, parameter == "" ? "" : "120");

    protected override void setStarConditionValue(string parameter) => maximumTime = ToNumber(parameter);

    /// <summary>Formats the time that a mission took. It is rounded up, so that it is above the limit if the star was lost.</summary>
    public static string WriteTaken(float seconds) => Write((int)MathF.Ceiling(seconds));

    /// <summary>Formats seconds such as "04:00".</summary>
    public static string Write(int seconds) => Utils.timeInSecondsToHMS(seconds, skipZeroHour: true);
}
