namespace Grimsquad.Widgets;

/// <summary>Helpers for the interface's animations. They run in real time, because a pause stops game time.</summary>
public static class Motion
{
    /// <summary>Whether the player has chosen to see less motion; fades remain.</summary>
    public static bool isReduced => PictureSettings.isMotionReduced;

    /// <summary>A clock for endless animations. It advances in steps too small to see, so that a still screen is rarely redrawn.</summary>
    public static float idleClock => MathF.Floor(Time.realNow * 15) / 15;

    /// <summary>Moves a value towards another, most of the way within the given seconds.</summary>
    public static float Follow(float from, float to, float seconds)
    {
        float next = to + (from - to) * MathF.Exp(-4 * Time.realDelta / seconds);
        return MathF.Abs(to - next) < 0.0005f ? to : next;
    }

    /// <summary>Moves a value towards another at a constant speed: from 0 to 1 in the given seconds.</summary>
    public static float Approach(float from, float to, float seconds) => Step(from, to, Time.realDelta / seconds);

    /// <summary>The same in game time, which stands still while the game is paused.</summary>
    public static float ApproachInGame(float from, float to, float seconds) => Step(from, to, Time.delta / seconds);

    private static float Step(float from, float to, float step) => from < to ? Math.Min(to, from + step) : Math.Max(to, from - step);

    /// <summary>The scale of an element that springs into place from a larger size.</summary>
    /// <param name="from">The scale at the start.</param>
    /// <param name="share">Progress of the animation, from 0 to 1.</param>
    public static float SpringFrom(float from, float share) => isReduced ? 1 : from + (1 - from) * Ease.Spring.At(share);

    /// <summary>Grows an object from nothing, or shrinks it away and switches it off.</summary>
    public static void Appear(this SceneObject thing, bool isThere, float seconds, Ease ease = Ease.Linear, float delay = 0)
    {
        Tweens.Kill(thing.transform);
        if (isThere && !thing.activeSelf)
        {
            thing.transform.localScale = Vector3.Zero;
            thing.SetActive(true);
        }
        thing.transform.TweenScale(isThere ? 1 : 0, isReduced ? 0 : seconds).SetEase(ease).SetDelay(delay).InRealTime()
            .OnComplete(() => thing.SetActive(isThere));
    }
}

/// <summary>How strongly a control is highlighted and pressed in, from 0 to 1.</summary>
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
