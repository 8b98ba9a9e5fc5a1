namespace Grimsquad.Platform;

/// <summary>The common changes of an object's place, turn and size. Each starts from where the object is when it begins.</summary>
public static class TransformTweens
{
    public static Tween TweenPosition(this Transform transform, Vector3 to, float seconds) =>
        Tween.From(() => transform.position, to, seconds, value => transform.position = value, Vector3.Lerp).SetTarget(transform);

    /// <summary>Throws it to a place, in an arc of a height.</summary>
    public static Tween TweenJump(this Transform transform, Vector3 to, float height, float seconds) =>
        Tween.From(() => transform.position, to, seconds, value => transform.position = value,
            (from, goal, way) => Vector3.Lerp(from, goal, way) + new Vector3(0, 4 * height * way * (1 - way), 0)).SetTarget(transform);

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
}
