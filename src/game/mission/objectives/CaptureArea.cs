/*
 * Runs a timer while the area is held and reports it as a share of the capture time. The base
 * update settles first whether the circle is active; the timer then grows with time and kills, or
 * falls if the data says so.
 */
namespace Grimsquad.Missions;

public sealed class CaptureAreaSpecificData
{
    /// <summary>In seconds.</summary>
    public float CaptureTime = 10;

    /// <summary>The progress falls while nobody is inside.</summary>
    [ExternalOnly] public bool DecreaseCaptureTimeWhenCircleIsInactive;

    /// <summary>Seconds that each kill saves while somebody is inside.</summary>
    public float SecondsPerKill;
}

/// <summary>Stay inside until the time is over.</summary>
public class CaptureArea : AreaObjective
{
    public CaptureAreaSpecificData captureAreaSpecificData = new();

    private float captureTimer;
    /// <summary>
    /// Starts at the maximum, so the first difference is negative and kills already in the tally
    /// earn nothing.
    /// </summary>
    private int _killsBefore = int.MaxValue;

    /// <summary>
    /// With a bonus per kill no minimum holds, as kills can cut the wait short.
    /// </summary>
    public override float leastSeconds =>
        captureAreaSpecificData.SecondsPerKill > 0 ? 0 : Math.Max(0, captureAreaSpecificData.CaptureTime - captureTimer);

    protected override string outsideId => "AREA_HELD_BY_SQUAD";

    protected override string returnId => "AREA_STOPPED";

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (IsObjectiveCompleted)
            return;
        int kills = GameData.Instance.run.tally.kills;
        if (isCircleActive)
            captureTimer += Time.delta + Math.Max(0, kills - _killsBefore) * captureAreaSpecificData.SecondsPerKill;
        else if (captureAreaSpecificData.DecreaseCaptureTimeWhenCircleIsInactive)
            captureTimer = Math.Max(0, captureTimer - Time.delta);
        // Also stored while the circle is inactive, so kills from that time aren't credited on
        // return.
        _killsBefore = kills;
    }

    protected override float updateObjectiveProgress() => Math.Clamp(captureTimer / captureAreaSpecificData.CaptureTime, 0, 1);
}
