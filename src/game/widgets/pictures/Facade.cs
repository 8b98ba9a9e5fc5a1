namespace Grimsquad.Widgets;

/// <summary>A wall of windows at night. Windows near the middle are lit.</summary>
public sealed class Facade : Graphic
{
    private const int Columns = 19, Rows = 11;
    private const float Width = 101, Height = 99;

    private static readonly Color Wall = Color.Hex("262938"), Dark = Color.Hex("20232F"),
        Lit = Color.Hex("E0A04A"), Sill = Color.Hex("2E3142");

    /// <summary>Distance in units from the top to the centre of the light.</summary>
    public float middle = 860;

    /// <summary>Brightness of the windows, from 0 to 1.</summary>
    public float light = 1;

    private readonly float[] _mood = new float[Columns * Rows];

    protected override void Awake()
    {
        var chance = new Generator(8);
        for (int i = 0; i < _mood.Length; i++)
            _mood[i] = chance.Range(0.35f, 1);
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        painter.Box(rect, Wall);
        // Wide or high windows show more of the wall.
        int beside = (int)MathF.Ceiling(Math.Max(0, rect.width - Columns * Width) / 2 / Width),
            below = (int)MathF.Ceiling(Math.Max(0, rect.height - Rows * Height) / Height);
        for (int row = 0; row < Rows + below; row++)
        {
            for (int column = -beside; column < Columns + beside; column++)
            {
                float x = rect.center.X + (column - Columns / 2f) * Width + 22, y = rect.top - 12 - row * Height;
                var away = new Vector2((x + 28 - rect.center.X) / 820, (rect.top - y + 36 - middle) / 620);
                float glow = Math.Max(0, 1 - away.Length()) * _mood[(row * Columns + column + beside * 7) % _mood.Length] * light;
                painter.Box(new Rect(x, y - 72, 56, 72), Color.Mix(Dark, Lit, glow * 0.8f), 5);
                painter.Box(new Rect(x - 5, y - 79, 66, 5), Sill, 1);
            }
        }
    }
}
