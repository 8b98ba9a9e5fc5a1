namespace Grimsquad.Platform;

/// <summary>The common changes of an object's place, turn and size. Each starts from where the object is when it begins.</summary>
public static class TransformTweens
{
    public static Tween TweenPosition(this Transform transform, Vector3 to, float seconds) =>
        Tween.From(() => transform.position, to, seconds, value => transform.position = value, Vector3.Lerp).SetTarget(transform);

    public static Tween TweenLocalPosition(this Transform transform, Vector3 to, float seconds) =>
        Tween.From(() => transform.localPosition, to, seconds, value => transform.localPosition = value, Vector3.Lerp).SetTarget(transform);

    public static Tween TweenScale(this Transform transform, Vector3 to, float seconds) =>
        Tween.From(() => transform.localScale, to, seconds, value => transform.localScale = value, Vector3.Lerp).SetTarget(transform);

    public static Tween TweenScale(this Transform transform, float to, float seconds) => transform.TweenScale(new Vector3(to), seconds);

    public static Tween TweenLocalRotation(this Transform transform, Quaternion to, float seconds) =>
        Tween.From(() => transform.localRotation, to, seconds, value => transform.localRotation = value, Quaternion.Slerp).SetTarget(transform);

    /// <summary>Turns by angles in degrees about x, y and z, also by more than a full turn, on top of other turns that go on.</summary>
    public static Tween TweenTurn(this Transform transform, Vector3 by, float seconds) =>
        Add(transform, seconds, share => by * share, (turn, change) => turn.localRotation *= Headings.ToRotation(change.X, change.Y, change.Z));

    /// <summary>Knocks the size out of place; it swings back, the less the lower the elasticity.</summary>
    public static Tween PunchScale(this Transform transform, Vector3 by, float seconds, int vibrato = 10, float elasticity = 1) =>
        Add(transform, seconds, Swing(by, seconds, vibrato, elasticity), static (punched, change) => punched.localScale += change);

    /// <inheritdoc cref="PunchScale"/>
    public static Tween PunchPosition(this Transform transform, Vector3 by, float seconds, int vibrato = 10, float elasticity = 1) =>
        Add(transform, seconds, Swing(by, seconds, vibrato, elasticity), static (punched, change) => punched.localPosition += change);

    public static Tween ShakeScale(this Transform transform, float seconds, Vector3 strength, int vibrato = 10) =>
        Add(transform, seconds, Jitter(strength, seconds, vibrato), static (shaken, change) => shaken.localScale += change);

    public static Tween ShakePosition(this Transform transform, float seconds, Vector3 strength, int vibrato = 10) =>
        Add(transform, seconds, Jitter(strength, seconds, vibrato), static (shaken, change) => shaken.localPosition += change);

    /// <summary>Angles in degrees.</summary>
    public static Tween ShakeRotation(this Transform transform, float seconds, Vector3 strength, int vibrato = 10) =>
        Add(transform, seconds, Jitter(strength, seconds, vibrato), static (shaken, change) => shaken.localRotation *= Headings.ToRotation(change.X, change.Y, change.Z));

    /// <summary>Moves to a place in leaps of a height.</summary>
    public static Tween TweenJump(this Transform transform, Vector3 to, float height, int leaps, float seconds) =>
        Tween.From(() => transform.position, to, seconds, value => transform.position = value, (from, end, share) =>
        {
            float leap = share * leaps % 1;
            return Vector3.Lerp(from, end, share) + Vector3.UnitY * (4 * height * leap * (1 - leap));
        }).SetTarget(transform);

    /// <summary>Applies a course of offsets as differences, so that it ends where it began and mixes with other changes.</summary>
    private static Tween Add(Transform transform, float seconds, Func<float, Vector3> course, Action<Transform, Vector3> apply)
    {
        var last = Vector3.Zero;
        return Tween.Float(0, 1, seconds, share =>
        {
            var offset = course(share);
            apply(transform, offset - last);
            last = offset;
        }).SetTarget(transform);
    }

    private static Func<float, Vector3> Swing(Vector3 by, float seconds, int vibrato, float elasticity)
    {
        float swings = Math.Max(1, MathF.Round(vibrato * seconds));
        return share =>
        {
            float wave = MathF.Sin(MathF.PI * swings * share) * (1 - share);
            return by * (wave < 0 ? wave * elasticity : wave);
        };
    }

    private static Func<float, Vector3> Jitter(Vector3 strength, float seconds, int vibrato)
    {
        float speed = Math.Max(1, vibrato * seconds);
        float seed = Chance.Sparkle.Range(0f, 1000f);
        return share =>
        {
            float at = seed + share * speed;
            var noise = new Vector3(Noise.At(at, 0.5f), Noise.At(at, 10.5f), Noise.At(at, 20.5f)) * 2 - Vector3.One;
            return noise * strength * 2 * (1 - share) * Math.Min(1, share * 10);
        };
    }
}
