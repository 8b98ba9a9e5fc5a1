namespace Grimsquad.Missions;

public sealed class CaptureAreaSpecificData
{
    /// <summary>In seconds.</summary>
    public float CaptureTime = 10;

    /// <summary>What was won is lost again while nobody is inside.</summary>
    public bool DecreaseCaptureTimeWhenCircleIsInactive;
}

/// <summary>Stay inside until the time is full.</summary>
public class CaptureArea : AreaObjective
{
    public CaptureAreaSpecificData captureAreaSpecificData = new();

    private float captureTimer;

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (IsObjectiveCompleted)
            return;
        if (isCircleActive)
            captureTimer += Time.delta;
        else if (captureAreaSpecificData.DecreaseCaptureTimeWhenCircleIsInactive)
            captureTimer = Math.Max(0, captureTimer - Time.delta);
    }

    protected override float updateObjectiveProgress() => Math.Clamp(captureTimer / captureAreaSpecificData.CaptureTime, 0, 1);
}
