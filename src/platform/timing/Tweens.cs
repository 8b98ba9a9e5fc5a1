/*
 * Keeps tweens in one static list, which Add extends and Step advances by one frame's time. Step
 * passes over nested tweens, and so do the methods that look for a target. Killing a tween leaves
 * its entry in place until the sweep at the end of Step, so indexes stay valid while the list is
 * walked.
 */
namespace Grimsquad.Platform;

/// <summary>All running tweens, and methods that stop those of one target.</summary>
public static class Tweens
{
    private static readonly List<Tween> Running = [];

    public static bool IsTweening(object target)
    {
        foreach (var tween in Running)
        {
            if (tween.isActive && IsOf(tween, target))
                return true;
        }
        return false;
    }

    /// <summary>Stops a target's tweens where they are.</summary>
    public static void Kill(object target)
    {
        foreach (var tween in Running)
        {
            if (IsOf(tween, target))
                tween.Kill();
        }
    }

    /// <summary>Moves a target's tweens to their ends. Tweens that their callbacks start keep running.</summary>
    public static void Complete(object target, bool withCalls = true)
    {
        // With the count taken first, a tween that a callback appends to a list of three gets
        // index 3 and isn't reached. The second bound covers a callback that shortens the list, as
        // Clear does.
        int count = Running.Count;
        for (int i = 0; i < count && i < Running.Count; i++)
        {
            if (IsOf(Running[i], target))
                Running[i].Complete(withCalls);
        }
    }

    internal static void Add(Tween tween) => Running.Add(tween);

    internal static void Step(float delta, float realDelta)
    {
        int count = Running.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = Running[i];
            if (!tween.isActive || tween.isNested)
                continue;
            // A target that has ended takes its tween with it, before the tween could write to it.
            if (HasEnded(tween.target))
            {
                tween.Kill();
                continue;
            }
            try
            {
                tween.Step(tween.isReal ? realDelta : delta);
            }
            catch (Exception exception)
            {
                // A tween that throws is ended, so it logs once and the tweens after it still get
                // their step.
                tween.Kill();
                Log.Exception(exception);
            }
        }
        Running.RemoveAll(static tween => !tween.isActive || tween.isNested);
    }

    internal static void Clear() => Running.Clear();

    /// <summary>Tweens within a sequence are controlled by the sequence.</summary>
    private static bool IsOf(Tween tween, object target) => !tween.isNested && Equals(tween.target, target);

    internal static bool HasEnded(object? target) => target switch
    {
        SceneObject sceneObject => !sceneObject.IsAlive(),
        Component component => !component.IsAlive(),
        Transform transform => !transform.IsAlive(),
        _ => false,
    };
}
