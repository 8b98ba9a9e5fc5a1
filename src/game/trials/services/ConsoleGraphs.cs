/*
 * Draws the two small graphs of the developer console, frame times and memory. Both make up their
 * values inside Draw by fixed rules, so each redraw gives the same picture, and neither takes the
 * pointer.
 */
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>How long each of the last frames took. The line is what 60 a second allow.</summary>
internal sealed class FrameGraph : Graphic
{
    private const float Most = 45, Allowed = 16.7f;

    public FrameGraph() => takesPointer = false;

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        painter.Box(rect, Look.Well, 6);
        // The fixed seed, made anew for each draw, keeps the bars from jumping when the graph is
        // painted again.
        var chance = new Generator(5);
        for (int i = 0; i < 66; i++)
        {
            float time = i == 41 ? 41.7f : i is 17 or 42 or 58 ? chance.Range(20f, 27f) : chance.Range(12.5f, 16.4f);
            // Over two allowed frames, 33.4 ms, is bad, over one is a warning: 41.7 turns Brick,
            // 20 to 27 Lamp, and the rest stay Sky.
            var color = time > 2 * Allowed ? Look.Brick : time > Allowed ? Look.Lamp : Look.Sky;
            painter.Box(new Rect(rect.x + 4 + i * 4, rect.y + 3, 3, (rect.height - 6) * time / Most), color);
        }
        // Uses the same scale as the bars, or the line would lie about which of them are too long.
        // Bars aren't clipped, so Most has to stay above the longest time.
        float line = rect.y + 3 + (rect.height - 6) * Allowed / Most;
        painter.Box(new Rect(rect.x, line, rect.width, 1.5f), Look.Bone.WithAlpha(0.7f));
        painter.Text("16.7 ms", rect.x + 8, line + 12, 15, FontWeight.SemiBold, Look.Bone);
    }
}

/// <summary>The memory in use. It falls with each collection; what matters is whether the feet rise.</summary>
internal sealed class MemoryGraph : Graphic
{
    public MemoryGraph() => takesPointer = false;

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        painter.Box(rect, Look.Well, 6);
        float foot = rect.height * 0.5f;
        for (int i = 0; i < 65; i++)
        {
            // A sawtooth: the rise climbs from 0 to 10 / 11 * 24, about 21.8, and drops back at
            // each eleventh bar. The foot is the same for all, which reads as no leak.
            float rise = i % 11 / 11f * 24;
            painter.Box(new Rect(rect.x + 4 + i * 4, rect.y + 3, 4, foot + rise), Look.Mint.WithAlpha(0.35f));
            painter.Box(new Rect(rect.x + 4 + i * 4, rect.y + 3 + foot + rise - 2, 4, 3), Look.Mint);
        }
        // Level with the lower edge of the cap on a bar with no rise, so the line touches the
        // feet.
        painter.Box(new Rect(rect.x, rect.y + 3 + foot - 2, rect.width, 1.5f), Look.Bone.WithAlpha(0.7f));
        painter.Text("after collecting", rect.x + 8, rect.y + foot - 12, 15, FontWeight.SemiBold, Look.Bone);
    }
}
