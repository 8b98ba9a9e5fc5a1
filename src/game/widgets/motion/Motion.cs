namespace Grimsquad.Widgets;

/// <summary>How the interface moves. It runs in real time, since a pause stops the game's.</summary>
public static class Motion
{
    /// <summary>The player wants things to fade, but not to move.</summary>
    public static bool isReduced => PictureSettings.isMotionReduced;

    /// <summary>The clock for what sways or drifts without end. It goes in steps too small to see, so that a still screen is seldom drawn.</summary>
    public static float idleClock => MathF.Floor(Time.realNow * 15) / 15;

    /// <summary>Goes from one value towards another, most of the way within a time.</summary>
    public static float Follow(float from, float to, float seconds)
    {
        float next = to + (from - to) * MathF.Exp(-4 * Time.realDelta / seconds);
        return MathF.Abs(to - next) < 0.0005f ? to : next;
    }

    /// <summary>Goes towards another value at an even pace, the way from 0 to 1 in a time.</summary>
    public static float Approach(float from, float to, float seconds)
    {
        float step = Time.realDelta / seconds;
        return from < to ? Math.Min(to, from + step) : Math.Max(to, from - step);
    }

    /// <summary>The scale of what comes from before the screen and springs into its place.</summary>
    /// <param name="from">How many times its size it has at first.</param>
    /// <param name="share">Of its time, from 0 to 1.</param>
    public static float SpringFrom(float from, float share) => isReduced ? 1 : from + (1 - from) * Ease.Spring.At(share);

    /// <summary>Lets something grow out of nothing, or shrink away until it is gone.</summary>
    public static void Appear(this SceneObject thing, bool isThere, float seconds, Ease ease = Ease.Linear, float delay = 0)
    {
        Tweens.Kill(thing.transform);
        if (isThere && !thing.activeSelf)
        {
            thing.transform.localScale = Vector3.Zero;
            thing.SetActive(true);
        }
        thing.transform.TweenScale(isThere ? 1 : 0, isReduced ? 0 : seconds).SetEase(ease).SetDelay(delay).InRealTime().OnComplete(() => thing.SetActive(isThere));
    }
}

/// <summary>How far a control is lit by the pointer and how far it is pressed in, from 0 to 1.</summary>
public struct Touch
{
    private const float Seconds = 0.08f;

    private float _lit, _pressed;

    public readonly float lit => Ease.OutQuad.At(_lit);
    public readonly float pressed => Ease.OutQuad.At(_pressed);

    public void Follow(Selectable control)
    {
        var state = control.state;
        _lit = Motion.Approach(_lit, state is ControlState.Hovered or ControlState.Pressed ? 1 : 0, Seconds);
        _pressed = Motion.Approach(_pressed, state == ControlState.Pressed ? 1 : 0, Seconds);
    }
}
