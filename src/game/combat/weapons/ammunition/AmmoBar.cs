namespace Grimsquad.Combat;

/// <summary>Shows the magazine as a row of segments. The one that is being used or refilled is partly lit.</summary>
public sealed class AmmoBar : Graphic
{
    private static readonly Color Dark = Color.Hex("3D3530");

    private float[] _fills = [];
    private Color[] _colors = [];
    private Color _blink;
    private float _blinkLeft;

    /// <summary>Whether used segments come back. Otherwise they disappear.</summary>
    public bool isRefilled = true;

    public AmmoBar() => (color, takesPointer) = (Look.Lamp, false);

    /// <summary>Filled share of a segment, from 0 to 1.</summary>
    public float this[int segment]
    {
        get => _fills[segment];
        set => _fills[segment] = value;
    }

    /// <summary>Creates full segments. Their colours run from the end colour, if there is one, to the bar's own.</summary>
    public void SetSegments(int count, Color? end = null)
    {
        _fills = new float[count];
        _colors = new Color[count];
        Array.Fill(_fills, 1);
        for (int i = 0; i < count; i++)
            _colors[i] = end is { } red && count > 1 ? Color.Mix(color, red, (count - 1f - i) / (count - 1)) : color;
    }

    /// <summary>Tints all full segments. The share of the tint that is left runs from 1 to 0.</summary>
    public void Blink(Color blink, float left) => (_blink, _blinkLeft) = (blink, left);

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        int count = _fills.Length;
        float gap = count == 0 ? 0 : rect.width / count / 10, width = (rect.width - gap * (count - 1)) / count;
        for (int i = 0; i < count; i++)
        {
            var window = rect.FromLeft(i * (width + gap), width);
            if (isRefilled || _fills[i] > 0)
                painter.Box(window, Dark, 3);
            if (_fills[i] > 0)
                painter.Box(window with { width = width * _fills[i] },
                    _fills[i] >= 1 ? Color.Mix(_colors[i], _blink, _blinkLeft) : _colors[i], 3);
        }
    }
}
