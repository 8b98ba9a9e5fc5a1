namespace Grimsquad.Platform;

/// <summary>
/// The world's clocks, in seconds. Game time runs at <see cref="scale"/> and stops at scale 0; real time is not affected.
/// </summary>
public static class Time
{
    private const float LongestFrame = 0.25f;

    private static float _frameDelta;
    private static double _physicsDebt;

    public static float now => (float)preciseNow;
    public static float realNow => (float)preciseRealNow;

    /// <summary>Game time of this frame, or of the physics step while one is running.</summary>
    public static float delta { get; private set; }
    public static float realDelta { get; private set; }
    public static float smoothDelta { get; private set; }

    /// <summary>Game time since the active scene was loaded.</summary>
    public static float sinceSceneLoad => (float)(preciseNow - _sceneLoadedAt);

    public static float physicsStep { get; set; } = 0.02f;
    public static float scale { get; set; } = 1;
    public static int frame { get; private set; }

    internal static double preciseNow { get; private set; }
    internal static double preciseRealNow { get; private set; }

    private static double _sceneLoadedAt;

    internal static void BeginFrame(float seconds)
    {
        frame++;
        realDelta = Math.Clamp(seconds, 0, LongestFrame);
        delta = _frameDelta = realDelta * Math.Max(0, scale);
        smoothDelta = frame == 1 ? delta : smoothDelta + (delta - smoothDelta) * 0.2f;
        preciseRealNow += realDelta;
        preciseNow += delta;
        _physicsDebt += delta;
    }

    internal static void MarkSceneLoaded() => _sceneLoadedAt = preciseNow;

    /// <summary>The progress towards the next physics step, from 0 to 1.</summary>
    internal static float physicsProgress => Math.Clamp((float)(_physicsDebt / physicsStep), 0, 1);

    internal static bool BeginPhysicsStep()
    {
        if (_physicsDebt + 1e-6 < physicsStep)
            return false;
        _physicsDebt -= physicsStep;
        delta = physicsStep;
        return true;
    }

    internal static void EndPhysicsStep() => delta = _frameDelta;

    internal static void Reset()
    {
        frame = 0;
        delta = 0;
        realDelta = 0;
        smoothDelta = 0;
        scale = 1;
        physicsStep = 0.02f;
        preciseNow = 0;
        preciseRealNow = 0;
        _physicsDebt = 0;
        _sceneLoadedAt = 0;
        _frameDelta = 0;
    }
}
