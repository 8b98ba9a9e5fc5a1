using System.Diagnostics;
using System.Text.Json;
using System.Text.Json.Serialization;
using Grimsquad.Devtools;

namespace Grimsquad.Desktop;

/// <summary>Measures how long frames take, and writes the figures to the file of --report.</summary>
internal sealed class FrameReport
{
    // The first frames aren't measured, as they include loading and compiling.
    private const int WarmUp = 120;

    private static readonly JsonSerializerOptions Format =
        new() { WriteIndented = true, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    private readonly List<float> _simulation = new(1 << 16);
    private readonly List<float> _draw = new(1 << 16);
    private long _bytesBefore, _bytesAfter;
    private long _frameStart, _drawingStart;
    private double _drawing;
    private int _frames, _longestFrame;
    private double _longest;
    private long _shownAt;

    public void BeginFrame()
    {
        if (_frames++ == WarmUp)
            _bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        _drawing = 0;
        _frameStart = Stopwatch.GetTimestamp();
    }

    public void BeginDrawing() => _drawingStart = Stopwatch.GetTimestamp();

    public void EndDrawing() => _drawing = Stopwatch.GetElapsedTime(_drawingStart).TotalMilliseconds;

    public void EndFrame()
    {
        _simulation.Add((float)(Stopwatch.GetElapsedTime(_frameStart).TotalMilliseconds - _drawing));
        _draw.Add((float)_drawing);
        _bytesAfter = GC.GetAllocatedBytesForCurrentThread();
    }

    /// <summary>Call this after each picture. While a scene loads, one frame shows many pictures.</summary>
    public void Show()
    {
        long now = Stopwatch.GetTimestamp();
        if (_shownAt != 0 && Stopwatch.GetElapsedTime(_shownAt, now).TotalMilliseconds is var still && still > _longest)
            (_longest, _longestFrame) = (still, _frames);
        _shownAt = now;
    }

    /// <param name="mission">The last mission played.</param>
    /// <param name="player">The automatic player, if there was one.</param>
    public void Write(string file, MissionReport? mission, Autoplayer? player)
    {
        int measured = _frames - WarmUp;
        long bytes = measured > 0 ? (_bytesAfter - _bytesBefore) / measured : 0;
        SortMeasured(_simulation);
        SortMeasured(_draw);
        var figures = new
        {
            frames = _frames,
            simulationMsMedian = At(_simulation, 0.5),
            simulationMsP99 = At(_simulation, 0.99),
            drawMsMedian = At(_draw, 0.5),
            drawMsP99 = At(_draw, 0.99),
            // The longest time between two pictures, and the frame in which it occurred.
            longestFrameMs = Math.Round(_longest, 1),
            longestFrame = _longestFrame,
            allocatedBytesPerFrame = bytes,
            peakMemoryMB = Math.Round(Process.GetCurrentProcess().PeakWorkingSet64 / 1048576.0, 1),
            mission,
            @event = mission?.@event,
            missions = player?.reports.Count > 1 ? player.reports : null,
            road = player?.road,
        };
        File.WriteAllText(file, JsonSerializer.Serialize(figures, Format) + "\n");
    }

    private static void SortMeasured(List<float> times)
    {
        if (times.Count > WarmUp * 2)
            times.RemoveRange(0, WarmUp);
        times.Sort();
    }

    private static double At(List<float> sorted, double share) =>
        sorted.Count == 0 ? 0 : Math.Round(sorted[(int)(share * (sorted.Count - 1))], 4);
}
