/*
 * Adds, for each lamp with a beam near the middle of the view, a glow that faces the camera and an
 * open cone that fades towards the ground, and in the wet a streak as well. All of it goes to the
 * shared batch, whose Begin must have set the eye and the axes first.
 */
namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws the light cones of street lamps, and their reflections on wet ground.</summary>
internal sealed class LampPainter(EffectBatch batch)
{
    private const float Reach = 28;

    public void Draw(in CameraView view, bool isWet, bool isSnowy)
    {
        float strength = isSnowy ? view.atmosphere.lampShare : 1;
        foreach (var lamp in PointLight.shown)
        {
            if (!lamp.hasBeam || Vector3.DistanceSquared(lamp.transform.position, view.middle) > Reach * Reach)
                continue;
            DrawBeam(lamp.transform.position, lamp.color, strength);
            if (isWet)
                DrawMirrorImage(lamp.transform.position, lamp.color);
        }
    }

    private void DrawBeam(Vector3 lamp, Color color, float strength)
    {
        const int Sides = 12;
        uint clear = EffectBatch.Paint(Color.Clear), air = EffectBatch.Paint(color.WithAlpha(0.13f * strength), true);
        batch.Disc(lamp, batch.right * 1.5f, batch.up * 1.5f, EffectBatch.Paint(color.WithAlpha(0.47f * strength), true), clear);
        // This is the direction at angle 0, so the last of the 12 sides closes the cone.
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

    /// <summary>Draws a soft streak towards the viewer, where the ground would reflect the lamp.</summary>
    private void DrawMirrorImage(Vector3 lamp, Color color)
    {
        const int Steps = 10;
        const float Length = 5.4f, Width = 0.42f, Lift = 0.19f, Strength = 0.34f;
        // The line from the eye to the lamp's mirror image below the ground crosses height 0 at
        // this share. With the eye at 6 and the lamp at 4 it is 0.6: 6 - 0.6 * 10 = 0.
        float share = batch.eye.Y / (batch.eye.Y + lamp.Y);
        var middle = Vector3.Lerp(batch.eye, lamp with { Y = -lamp.Y }, share) with { Y = Lift };
        var ahead = Vector3.Normalize((batch.eye - lamp) with { Y = 0 });
        var side = new Vector3(-ahead.Z, 0, ahead.X);
        uint clear = EffectBatch.Paint(Color.Clear), last = clear;
        var (from, reach) = (middle - ahead * (Length / 2), Vector3.Zero);
        for (int i = 1; i <= Steps; i++)
        {
            // Rises to 1 at step 5 and falls back to 0 at step 10. The streak is brightest there
            // and reaches 0.42 to each side; at the last step it is clear, though still 0.147 wide
            // on each side.
            float bulge = MathF.Sin(MathF.PI * i / Steps);
            uint paint = EffectBatch.Paint(color.WithAlpha(Strength * bulge * bulge), true);
            var to = middle + ahead * (Length * i / Steps - Length / 2);
            var width = side * (Width * (0.35f + 0.65f * bulge));
            foreach (int sign in (ReadOnlySpan<int>)[-1, 1])
            {
                batch.Triangle(from, to, to + width * sign, last, paint, clear);
                batch.Triangle(from, to + width * sign, from + reach * sign, last, clear, clear);
            }
            from = to;
            reach = width;
            last = paint;
        }
    }
}
