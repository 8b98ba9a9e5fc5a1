namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws rain and snow where the camera looks.</summary>
internal sealed class WeatherPainter(EffectBatch batch)
{
    private const int Drops = 420;

    // In metres. The drops fill a box of this size, which repeats all over the world, so that they stay in place when the camera moves.
    private const float Area = 34, Height = 12;

    private static readonly uint RainHead = EffectBatch.Paint(new Color(0.75f, 0.84f, 1, 0.37f)), RainTail = EffectBatch.Paint(Color.Clear);
    private static readonly uint Snow = EffectBatch.Paint(new Color(0.95f, 0.97f, 1, 0.95f)),
        SnowRim = EffectBatch.Paint(new Color(0.95f, 0.97f, 1, 0.3f));

    /// <summary>In metres. Drops and flakes nearer to the camera don't look larger.</summary>
    private const float NearEye = 15;

    private readonly Vector3[] _starts = MakeStarts();

    public void Draw(Weather weather, Vector3 middle)
    {
        int count = Math.Min(_starts.Length, (int)(Drops * weather.amount));
        float fallen = Time.now * (weather.isSnow ? 1.6f : 16);
        for (int i = 0; i < count; i++)
        {
            var start = _starts[i];
            var place = new Vector3(Near(start.X, middle.X), Height - (start.Y + fallen) % Height, Near(start.Z, middle.Z));
            float nearness = Math.Min(1, Vector3.Distance(place, batch.eye) / NearEye);
            if (weather.isSnow)
            {
                place.X += MathF.Sin(Time.now + i) * 0.4f;
                float size = 0.055f * nearness;
                batch.Disc(place, batch.right * size, batch.up * size, Snow, SnowRim, 6);
            }
            else
            {
                batch.Beam(place + new Vector3(0.12f, 0.9f, 0) * nearness, place, 0.007f * nearness, 0.022f * nearness, RainTail, RainHead);
            }
        }
    }

    // Returns the repetition of a place that is nearest to the middle.
    private static float Near(float start, float middle) => start + MathF.Round((middle - start) / Area) * Area;

    private static Vector3[] MakeStarts()
    {
        var chance = new Generator(2);
        var starts = new Vector3[Drops * 3];
        foreach (ref var start in starts.AsSpan())
            start = new Vector3(chance.Range(0, Area), chance.Range(0, Height), chance.Range(0, Area));
        return starts;
    }
}
