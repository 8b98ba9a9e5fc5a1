using System.Globalization;

namespace Grimsquad.Devtools;

/// <summary>
/// Results of the search for leaks, in five lines over a darkened picture. They stay visible while the console is closed.
/// </summary>
internal sealed class MemoryReport : Component
{
    /// <summary>In pixels, like the positions of the lines.</summary>
    private const float Size = 26, Left = 6, Shadow = 2;

    private static readonly float[] Tops = [6, 40, 80, 120, 160];

    public MemoryChecker checker = null!;

    /// <summary>Each line is drawn three times: two black copies beside the white one keep it readable on any background.</summary>
    private readonly Text[][] _lines = new Text[Tops.Length][];

    public static SceneObject Show(MemoryChecker checker) => Canvas.Create("Memory", canvas =>
    {
        canvas.Get<Canvas>()!.takesFocus = false;
        canvas.AddBox(Place.Fill(), Color.Black.WithAlpha(0.4f), 0).takesPointer = false;
        canvas.Add<MemoryReport>(report => report.checker = checker);
    }, KxConsole.Order);

    protected override void Awake()
    {
        for (int i = 0; i < Tops.Length; i++)
            _lines[i] = [AddLine(i, Shadow, Color.Black), AddLine(i, -Shadow, Color.Black), AddLine(i, 0, Color.White)];
    }

    protected override void Update()
    {
        bool isLeaking = checker.leakPerS > 0;
        Write(0, "===== MEMORY CHECK ====");
        Write(1, $"Allocated: {Kilobytes(GC.GetTotalMemory(forceFullCollection: false))} kB");
        Write(2, isLeaking ? $"LEAKS: {Kilobytes(checker.leakPerS)} kB/s"
            : $"LEAKS: Not detected - O.K {(checker.measured ? "" : "Checking / In Progress ...")}");
        _lines[2][^1].color = isLeaking ? new Color(1, 0, 0) : checker.measured ? new Color(0, 1, 0) : new Color(1, 0.92f, 0.016f);
        Write(3, $"TOTAL LEAKAGE: {Kilobytes(checker.totalLeaked)} kB");
        Write(4, $"Checked: {checker.leakChecks} times");
    }

    private Text AddLine(int line, float aside, Color color) =>
        sceneObject.AddText("", new Lettering(Size, FontWeight.Medium), Place.TopLeft(Left + aside, Tops[line] + aside + Size / 2), color);

    private void Write(int line, string text)
    {
        foreach (var layer in _lines[line])
            layer.text = text;
    }

    private static string Kilobytes(double bytes) => (bytes / 1024).ToString("0.00", CultureInfo.InvariantCulture);
}
