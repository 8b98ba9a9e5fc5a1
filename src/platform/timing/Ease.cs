/*
 * Maps the elapsed share of a movement to its progress. At handles both ends, Linear and Spring
 * itself; for the rest it splits the enum number into a curve and a direction. In holds only the
 * slow-start form of each curve, from which At mirrors the other two. The enum's order must
 * therefore match the cases of In.
 */
namespace Grimsquad.Platform;

/// <summary>How a value moves from start to end: In starts slowly, Out ends slowly.</summary>
public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,

    /// <summary>Overshoots early, then settles.</summary>
    Spring,
}

public static class Eases
{
    /// <summary>The progress, from 0 to 1, at a share of the time. Some curves overshoot.</summary>
    public static float At(this Ease ease, float time)
    {
        if (time <= 0)
            return 0;
        if (time >= 1)
            return 1;
        if (ease == Ease.Linear)
            return time;
        if (ease == Ease.Spring)
            return (MathF.Sin(time * MathF.PI * (0.2f + 2.5f * time * time * time)) * MathF.Pow(1 - time, 2.2f) + time)
                * (1 + 1.2f * (1 - time));
        // After Linear, each curve has three entries: In, Out, InOut.
        int curve = ((int)ease - 1) / 3;
        // OutCubic is 8, so the curve is 2 and the remainder 1; at time 0.5 that gives 1 - 0.125 =
        // 0.875.
        return (((int)ease - 1) % 3) switch
        {
            0 => In(curve, time),
            1 => 1 - In(curve, 1 - time),
            _ => time < 0.5f ? In(curve, time * 2) / 2 : 1 - In(curve, 2 - time * 2) / 2,
        };
    }

    private static float In(int curve, float t) => curve switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => MathF.Pow(2, 10 * (t - 1)),
        5 => 1 - MathF.Sqrt(1 - t * t),
        6 => t * t * (2.70158f * t - 1.70158f),
        7 => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f),
        _ => 1 - Bounce(1 - t),
    };

    private static float Bounce(float t)
    {
        // Height is Width squared, so the first parabola reaches 1 at t = 1 / Width, and the last
        // ends at 0.125 * 0.125 + 0.984375 = 1.
        const float Height = 7.5625f, Width = 2.75f;
        (float middle, float floor) = t switch
        {
            < 1 / Width => (0f, 0f),
            < 2 / Width => (1.5f, 0.75f),
            < 2.5f / Width => (2.25f, 0.9375f),
            _ => (2.625f, 0.984375f),
        };
        t -= middle / Width;
        return Height * t * t + floor;
    }
}
