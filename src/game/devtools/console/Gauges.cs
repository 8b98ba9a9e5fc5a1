/*
 * Measures frame times and memory, and draws them as two numbers with notes and two graphs.
 * Gauges.Update takes a sample every quarter of a second, writes the texts, and passes memory and
 * leak state on to MemoryGraph. FrameGraph gets nothing from it and reads FrameCounter while
 * drawing. Leak figures come from MemoryChecker, which a click on the memory graph toggles.
 */
using System.Globalization;

namespace Grimsquad.Devtools;

/// <summary>Shows frame times and the memory in use. If pinned, it stays when the console closes.</summary>
internal sealed class Gauges : Component
{
    /// <summary>
    /// Seconds of real time between two samples, which also sets the time that MemoryGraph spans.
    /// </summary>
    private const float Pause = 0.25f;

    /// <summary>Milliseconds of two frames at 60 frames a second. Slower frames are shown in red.</summary>
    private const float Slow = 33;

    /// <summary>
    /// Set by the toggle, and read by KxConsole when it closes to decide whether the gauges stay.
    /// </summary>
    public bool isPinned;

    private Text _rate = null!, _median = null!, _used = null!, _leak = null!;
    private MemoryGraph _graph = null!;
    private float _next;

    protected override void Awake()
    {
        sceneObject.AddBox(Place.Fill(), Look.Plate.WithAlpha(1), 12).takesPointer = true;
        (_rate, _median) = AddMeasure(20, "frames a second");
        sceneObject.AddRect<FrameGraph>("Frames", Place.TopLeft(20, 74, 272, 78));
        (_used, _leak) = AddMeasure(312, "MB");
        _graph = sceneObject.AddRect<MemoryGraph>("Memory", Place.TopLeft(312, 74, 268, 78));
        _graph.sceneObject.MakeButton(static () => MemoryChecker.Toggle());
        sceneObject.AddToggle(isPinned, Place.TopRight(14, 25), isOn => isPinned = isOn).transform.localScale = new Vector3(0.64f);
        sceneObject.AddText("Pin", Lettering.Small, Place.TopRight(76, 38), Look.Soft);
    }

    protected override void Update()
    {
        // Without a frame counter, _next stays as it is, so the next frame tries again.
        if (Time.realNow < _next || FrameCounter.Instance is not { } frames)
            return;
        _next = Time.realNow + Pause;
        // The longest kept frame in milliseconds, shown as a rate: 50 ms reads as 20. It also
        // decides the colour of the whole note, whatever the median is.
        float worst = 0;
        for (int i = 0; i < FrameCounter.Kept; i++)
            worst = Math.Max(worst, frames.TimeAt(i));
        _rate.text = NumberToStringPool.Get[frames.GetRate()];
        _median.text = string.Create(CultureInfo.InvariantCulture,
            $"Median {frames.FindMedian()}, worst {(worst > 0 ? 1000 / worst : 0):0}");
        _median.color = worst > Slow ? Look.Brick : Look.Soft;

        // Bytes to megabytes. Forcing a collection here would stall the game and flatten the rise
        // and fall that the graph is there to show.
        float used = GC.GetTotalMemory(forceFullCollection: false) / 1048576f;
        _graph.Add(used);
        _used.text = used.ToString("0.0", CultureInfo.InvariantCulture);
        bool isLeaking = MemoryChecker.Instance is { leakPerS: > 0 };
        _graph.isLeaking = isLeaking;
        _leak.color = isLeaking ? Look.Brick : Look.Soft;
        // The order matters: no checker, then one that has not measured yet, then a leak, and last
        // a finished check without one.
        _leak.text = MemoryChecker.Instance switch
        {
            null => "Click to look for leaks",
            { measured: false } => "Checking ...",
            { leakPerS: > 0 and var leak } =>
                string.Create(CultureInfo.InvariantCulture,
                    $"{leak / 1024:0.00} kB a second, {MemoryChecker.Instance!.totalLeaked / 1024.0:0} kB in all"),
            { leakChecks: var checks, totalLeaked: var total } =>
                string.Create(CultureInfo.InvariantCulture, $"No leak now, {total / 1024.0:0} kB in {checks} checks"),
        };
    }

    private (Text number, Text note) AddMeasure(float x, string unit)
    {
        // Assigned inside the callback, so this relies on AddLine running it before it returns.
        Text number = null!;
        sceneObject.AddLine(Place.TopLeft(x, 38), 10, line =>
        {
            number = line.AddText("0", new Lettering(34, FontWeight.Bold), Place.Left(0, 0));
            number.hasEvenDigits = true;
            line.AddText(unit, Lettering.Small, Place.Left(0, 0), Look.Soft);
        });
        return (number, sceneObject.AddText("", Lettering.Small.At(18), Place.TopLeft(x, 173), Look.Soft));
    }
}

/// <summary>The times of the latest frames. The line marks 60 frames a second.</summary>
internal sealed class FrameGraph : Graphic
{
    /// <summary>
    /// Milliseconds at the full height of the graph, and for one frame at 60 frames a second.
    /// </summary>
    private const float Most = 45, Allowed = 16.7f;

    public FrameGraph() => takesPointer = false;

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        painter.Box(rect, Look.Well, 6);
        for (int i = 0; i < FrameCounter.Kept; i++)
        {
            float time = FrameCounter.Instance?.TimeAt(i) ?? 0;
            // Red above 33.4 ms and yellow above about 18.4 ms, so a frame of 17 ms still counts
            // as on time.
            var color = time > 2 * Allowed ? Look.Brick : time > Allowed * 1.1f ? Look.Lamp : Look.Sky;
            // A frame of 22.5 ms fills half the height, and anything from 45 ms fills all of it.
            painter.Box(new Rect(rect.x + 4 + i * 4, rect.y + 3, 3, (rect.height - 6) * Math.Min(1, time / Most)), color);
        }
        float line = rect.y + 3 + (rect.height - 6) * Allowed / Most;
        painter.Box(new Rect(rect.x, line, rect.width, 1.5f), Look.Bone.WithAlpha(0.7f));
        painter.Text("16.7 ms", rect.x + 8, line + 12, 15, FontWeight.SemiBold, Look.Bone);
    }
}

/// <summary>The memory in use. Each collection lowers it; if the low points rise, memory leaks.</summary>
internal sealed class MemoryGraph : Graphic
{
    /// <summary>
    /// At four samples a second, 65 cover about 16 seconds; at 4 units each they take 260 of the
    /// graph's 268.
    /// </summary>
    private const int Kept = 65;

    public bool isLeaking;

    private readonly float[] _used = new float[Kept];
    /// <summary>
    /// The slot to be overwritten next, which holds the oldest sample once the ring is full.
    /// </summary>
    private int _next;

    public void Add(float megabytes)
    {
        _used[_next] = megabytes;
        _next = (_next + 1) % Kept;
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        painter.Box(rect, Look.Well, 6);
        // Scales the graph to its highest sample plus a quarter: with a peak of 100 MB the top is
        // 125, so the peak reaches 80% of the height. Starting at 1 avoids a division by zero
        // before the first sample.
        float most = 1;
        foreach (float used in _used)
            most = Math.Max(most, used * 1.25f);
        var color = isLeaking ? Look.Brick : Look.Mint;
        float room = rect.height - 6;
        for (int i = 0; i < Kept; i++)
        {
            // Starts at the oldest slot, so the newest sample is at the right. Slots not yet
            // filled are 0 and are skipped.
            float height = room * _used[(_next + i) % Kept] / most;
            if (height <= 0)
                continue;
            painter.Box(new Rect(rect.x + 4 + i * 4, rect.y + 3, 4, height), color.WithAlpha(0.35f));
            painter.Box(new Rect(rect.x + 4 + i * 4, rect.y + 3 + height - 2, 4, 3), color);
        }
        if (MemoryChecker.Instance is not { floor: > 0 and var floor })
            return;
        // The floor is in bytes and the scale in megabytes. Min keeps the line inside the graph if
        // the floor is above all the samples shown.
        float foot = rect.y + 3 + room * Math.Min(1, floor / 1048576f / most);
        painter.Box(new Rect(rect.x, foot - 2, rect.width, 1.5f), Look.Bone.WithAlpha(0.7f));
        painter.Text("after collecting", rect.x + 8, foot - 14, 15, FontWeight.SemiBold, Look.Bone);
    }
}
