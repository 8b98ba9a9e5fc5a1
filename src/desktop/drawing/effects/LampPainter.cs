namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws the lit air below street lamps, and their mirror images on wet ground.</summary>
internal sealed class LampPainter(EffectBatch batch)
{
    private const float Reach = 28;

    public void Draw(Vector3 middle, bool isWet)
    {
        foreach (var lamp in PointLight.shown)
        {
            if (!lamp.hasBeam || Vector3.DistanceSquared(lamp.transform.position, middle) > Reach * Reach)
                continue;
            DrawBeam(lamp.transform.position, lamp.color);
            if (isWet)
                DrawMirrorImage(lamp.transform.position, lamp.color);
        }
    }

    private void DrawBeam(Vector3 lamp, Color color)
    {
        const int Sides = 12;
        uint clear = EffectBatch.Paint(Color.Clear), air = EffectBatch.Paint(color.WithAlpha(0.13f), true);
        batch.Disc(lamp, batch.right * 1.5f, batch.up * 1.5f, EffectBatch.Paint(color.WithAlpha(0.47f), true), clear);
        var last = Vector3.UnitZ;
        for (int i = 1; i <= Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            var next = new Vector3(sin, 0, cos);
            var ground = lamp with { Y = 0.3f };
            batch.Quad(lamp + last * 0.25f, lamp + next * 0.25f, ground + next * 2.3f, ground + last * 2.3f, air, clear);
            last = next;
        }
    }

    /// <summary>A row of soft dashes towards the viewer, where the ground would show the lamp upside down.</summary>
    private void DrawMirrorImage(Vector3 lamp, Color color)
    {
        const int HalfRow = 6;
        const float Length = 2.6f, Width = 0.75f, Lift = 0.19f;
        float share = batch.eye.Y / (batch.eye.Y + lamp.Y);
        var middle = Vector3.Lerp(batch.eye, lamp with { Y = -lamp.Y }, share) with { Y = Lift };
        var ahead = Vector3.Normalize((batch.eye - lamp) with { Y = 0 });
        var side = new Vector3(-ahead.Z, 0, ahead.X);
        uint clear = EffectBatch.Paint(Color.Clear);
        for (int i = -HalfRow; i <= HalfRow; i++)
        {
            float strength = 1 - MathF.Abs(i) / (HalfRow + 1f);
            // Uneven, as on rough ground.
            float shift = (i * 37 % 5 - 2) * 0.05f, breadth = Width * strength * (0.75f + (i * 53 + 399) % 7 * 0.07f);
            var place = middle + ahead * (i * Length / HalfRow) + side * shift;
            batch.Disc(place, side * breadth, ahead * (Length / HalfRow * 0.5f), EffectBatch.Paint(color.WithAlpha(0.5f * strength), true), clear, 10);
        }
    }
}
