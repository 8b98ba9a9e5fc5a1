namespace Grimsquad.Missions;

/// <summary>A machine that stands still. Its lamps light up one by one while the player holds its area; then it runs.</summary>
public sealed class CaptureAreaRestart : CaptureArea
{
    private const float PopSeconds = 0.25f, SpinSeconds = 2, DegreesPerSecond = 240;

    /// <summary>In the order in which they light up.</summary>
    public SceneObject[] lamps = [];

    /// <summary>Turns once the machine runs.</summary>
    public SceneObject? wheel;

    private int _lit;
    private float _ranSince = -1;

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        foreach (var lamp in lamps)
            lamp.SetActive(false);
        ObjectiveCompletedEvent += () => _ranSince = Time.now;
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        for (int wanted = (int)(ObjectiveProgress * lamps.Length); _lit < wanted; _lit++)
        {
            var lamp = lamps[_lit];
            lamp.SetActive(true);
            lamp.transform.localScale = Vector3.Zero;
            lamp.transform.TweenScale(1, PopSeconds).SetEase(Ease.OutBack);
        }
    }

    protected override void LateUpdate()
    {
        if (_ranSince >= 0 && wheel.IsAlive())
            wheel.transform.Turn(DegreesPerSecond * Math.Min(1, (Time.now - _ranSince) / SpinSeconds) * Time.delta);
    }
}
