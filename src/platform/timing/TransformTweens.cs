namespace Grimsquad.Platform;

/// <summary>Tweens for an object's position, rotation and scale. Each starts from the state at the moment when it begins.</summary>
public static class TransformTweens
{
    public static Tween TweenPosition(this Transform transform, Vector3 to, float seconds) =>
        Tween.From(() => transform.position, to, seconds, value => transform.position = value, Vector3.Lerp).SetTarget(transform);

    /// <summary>Moves the object to a position in an arc of the given height.</summary>
    public static Tween TweenJump(this Transform transform, Vector3 to, float height, float seconds) =>
        Tween.From(() => transform.position, to, seconds, value => transform.position = value,
            (from, goal, way) => Vector3.Lerp(from, goal, way) + new Vector3(0, 4 * height * way * (1 - way), 0)).SetTarget(transform);

    public static Tween TweenLocalPosition(this Transform transform, Vector3 to, float seconds) =>
        Tween.From(() => transform.localPosition, to, seconds, value => transform.localPosition = value, Vector3.Lerp).SetTarget(transform);

    public static Tween TweenScale(this Transform transform, Vector3 to, float seconds) =>
        Tween.From(() => transform.localScale, to, seconds, value => transform.localScale = value, Vector3.Lerp).SetTarget(transform);

    public static Tween TweenScale(this Transform transform, float to, float seconds) => transform.TweenScale(new Vector3(to), seconds);

    public static Tween TweenLocalRotation(this Transform transform, Quaternion to, float seconds) =>
        Tween.From(() => transform.localRotation, to, seconds, value => transform.localRotation = value, Quaternion.Slerp)
            .SetTarget(transform);

    /// <summary>
    /// Turns the object by angles in degrees about x, y and z, in addition to other running turns. Angles may exceed a full turn.
    /// </summary>
    public static Tween TweenTurn(this Transform transform, Vector3 by, float seconds) =>
        Add(transform, seconds, share => by * share,
            (turn, change) => turn.localRotation *= Headings.ToRotation(change.X, change.Y, change.Z));

    /// <summary>Changes the scale at once and lets it swing back; a lower elasticity swings less.</summary>
    public static Tween PunchScale(this Transform transform, Vector3 by, float seconds, int vibrato = 10, float elasticity = 1) =>
        Add(transform, seconds, Swing(by, seconds, vibrato, elasticity), static (punched, change) => punched.localScale += change);

    /// <inheritdoc cref="PunchScale"/>
    public static Tween PunchPosition(this Transform transform, Vector3 by, float seconds, int vibrato = 10, float elasticity = 1) =>
        Add(transform, seconds, Swing(by, seconds, vibrato, elasticity), static (punched, change) => punched.localPosition += change);

    /// <summary>Applies offsets as differences, so that the tween ends where it began and combines with other tweens.</summary>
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
