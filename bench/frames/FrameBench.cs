namespace Grimsquad.Bench;

/// <summary>Measures the cost of a frame itself, with many small components that do next to nothing.</summary>
internal static class FrameBench
{
    private const int Components = 5000;

    private sealed class Drifter : Component
    {
        protected override void Update()
        {
            var position = transform.localPosition;
            position.X += Time.delta;
            transform.localPosition = position;
        }
    }

    public static void Run(string[] args)
    {
        for (int i = 0; i < Components; i++)
            new SceneObject("Drifter", drifter => drifter.Add<Drifter>());
        var (median, p99, bytes) = Measure.Time(2000, () => World.Frame(1 / 60f));
        Measure.Print(new { components = Components, frameMsMedian = median, frameMsP99 = p99, allocatedBytesPerFrame = bytes });
    }
}
