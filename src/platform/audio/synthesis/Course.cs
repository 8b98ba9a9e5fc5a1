namespace Grimsquad.Platform;

/// <summary>A value that changes over the seconds of a sound. A plain number makes a constant course.</summary>
public readonly struct Course
{
    private readonly float _value;
    private readonly Func<float, float>? _at;

    private Course(float value) => _value = value;

    public Course(Func<float, float> at) => _at = at;

    public static implicit operator Course(float value) => new(value);

    public bool isSteady => _at == null;

    public float this[float seconds] => _at?.Invoke(seconds) ?? _value;

    /// <summary>Moves fast at first, then ever more slowly. After <paramref name="seconds"/> it has gone two thirds of the way.</summary>
    public static Course Slide(float from, float to, float seconds) => new(at => to + (from - to) * MathF.Exp(-at / seconds));

    /// <summary>Moves evenly from point to point.</summary>
    public static Course Through(params (float seconds, float value)[] points) => new(at =>
    {
        if (at <= points[0].seconds)
            return points[0].value;
        for (int i = 1; i < points.Length; i++)
        {
            if (at < points[i].seconds)
                return float.Lerp(points[i - 1].value, points[i].value,
                    (at - points[i - 1].seconds) / (points[i].seconds - points[i - 1].seconds));
        }
        return points[^1].value;
    });

    public static Course operator *(Course course, float factor)
    {
        if (course._at is not { } at)
            return course._value * factor;
        return new Course(seconds => at(seconds) * factor);
    }
}
