namespace Grimsquad.Platform;

/// <summary>Colours along a range from 0 to 1. A single colour converts to a gradient.</summary>
public readonly struct Gradient
{
    private readonly Color _color;
    private readonly (float at, Color color)[]? _keys;

    /// <summary>A gradient of evenly spaced colours.</summary>
    public Gradient(params ReadOnlySpan<Color> colors)
    {
        _keys = new (float, Color)[colors.Length];
        for (int i = 0; i < colors.Length; i++)
            _keys[i] = (colors.Length == 1 ? 0 : i / (colors.Length - 1f), colors[i]);
    }

    /// <summary>A gradient of colours at given positions, in ascending order.</summary>
    public Gradient(params ReadOnlySpan<(float at, Color color)> keys) => _keys = keys.ToArray();

    private Gradient(Color color) => _color = color;

    public static implicit operator Gradient(Color color) => new(color);

    /// <summary>A gradient of one colour that becomes transparent towards the end.</summary>
    public static Gradient Fading(Color color, float from = 0) => new((0, color), (from, color), (1, color.WithAlpha(0)));

    public Color At(float share)
    {
        if (_keys == null)
            return _color;
        int next = 0;
        while (next < _keys.Length && _keys[next].at <= share)
            next++;
        if (next == 0)
            return _keys[0].color;
        if (next == _keys.Length)
            return _keys[^1].color;
        var (from, to) = (_keys[next - 1], _keys[next]);
        return Color.Mix(from.color, to.color, (share - from.at) / (to.at - from.at));
    }
}
