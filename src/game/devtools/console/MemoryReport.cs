using System.Globalization;

namespace Grimsquad.Devtools;

/// <summary>What the search for leaks has found, in five lines over a darkened picture. It is there for whoever has no gauges to look at.</summary>
internal sealed class MemoryReport : Component
{
    /// <summary>In pixels, as are the places of the lines.</summary>
    private const float Size = 26, Left = 6, Pause = 0.25f;

    private static readonly float[] Tops = [6, 40, 80, 120, 160];

    public MemoryChecker checker = null!;

    private readonly Text[] _lines = new Text[Tops.Length], _shadows = new Text[Tops.Length];
    private float _next;

    public static SceneObject Show(MemoryChecker checker) => Canvas.Create("Memory", canvas =>
    {
        canvas.Get<Canvas>()!.takesFocus = false;
        canvas.AddBox(Place.Fill(), Color.Black.WithAlpha(0.4f), 0).takesPointer = false;
        canvas.Add<MemoryReport>(report => report.checker = checker);
    }, KxConsole.Order);

    protected override void Awake()
    {
        for (int i = 0; i < Tops.Length; i++)
        {
            _shadows[i] = AddLine(Tops[i] + 2, Left + 2, Color.Black);
            _lines[i] = AddLine(Tops[i], Left, Color.White);
        }
    }

    protected override void Update()
    {
        if (Time.realNow < _next)
            return;
        _next = Time.realNow + Pause;
        bool isLeaking = checker.leakPerS > 0;
        Write(0, "===== MEMORY CHECK ====");
        Write(1, $"Allocated: {Kilobytes(GC.GetTotalMemory(forceFullCollection: false))} kB");
        Write(2, isLeaking ? $"LEAKS: {Kilobytes(checker.leakPerS)} kB/s" : $"LEAKS: Not detected - O.K {(checker.measured ? "" : "Checking / In Progress ...")}");
        _lines[2].color = isLeaking ? new Color(1, 0, 0) : checker.measured ? new Color(0, 1, 0) : new Color(1, 0.92f, 0.016f);
        Write(3, $"TOTAL LEAKAGE: {Kilobytes(checker.totalLeaked)} kB");
        Write(4, $"Checked: {checker.leakChecks} times");
    }

    private Text AddLine(float top, float left, Color color) => sceneObject.AddText("", new Lettering(Size, FontWeight.Medium), Place.TopLeft(left, top + Size / 2), color);

    private void Write(int line, string text) => _lines[line].text = _shadows[line].text = text;

    private static string Kilobytes(double bytes) => (bytes / 1024).ToString("0.00", CultureInfo.InvariantCulture);
}
