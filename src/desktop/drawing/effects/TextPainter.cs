/*
 * Turns a text into strokes that face the camera and hands them to the batch. The public Draw runs
 * the private one twice, first wide for the outline, then narrower in the text's color. Each pass
 * lays the letters out in the font's grid, and two axes carry the points into the world.
 */
namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws letters in the world as strokes with an outline.</summary>
internal sealed class TextPainter(EffectBatch batch)
{
    public void Draw(WorldText text)
    {
        if (text.color.a <= 0 || text.text.Length == 0)
            return;
        // A stroke gains one Edge on both sides, and the outline takes over the text's opacity so
        // that they fade together.
        Draw(text, WorldText.Weight + 2 * WorldText.Edge, WorldText.Outline.WithAlpha(text.color.a));
        Draw(text, WorldText.Weight, text.color);
    }

    private void Draw(WorldText text, float weight, Color color)
    {
        uint paint = EffectBatch.Paint(color);
        float scale = text.height * text.transform.scale.Y / StrokeFont.Height;
        var (sin, cos) = MathF.SinCos(text.tilt * Headings.DegreesToRadians);
        // Tilt turns both axes together: at 90 degrees, x runs along the camera's up.
        var xAxis = (batch.right * cos + batch.up * sin) * scale;
        var yAxis = (batch.up * cos - batch.right * sin) * scale;
        var center = text.transform.position;
        float left = -StrokeFont.Width(text.text) / 2;
        foreach (char letter in text.text)
        {
            char capital = char.ToUpperInvariant(letter);
            foreach (var (from, to) in StrokeFont.StrokesOf(capital))
                DrawStroke(Place(from, left), Place(to, left));
            left += StrokeFont.AdvanceOf(capital);
        }

        // Draws a bar with pointed ends, so that the joints of strokes look round.
        void DrawStroke(Vector2 a, Vector2 b)
        {
            // Normalizing a stroke without length would give NaN, so a dot takes the y direction.
            // With a weight of 2, the bar reaches 0.35 past each end and its point 1.1.
            var along = (a == b ? Vector2.UnitY : Vector2.Normalize(b - a)) * weight / 2;
            var across = new Vector2(-along.Y, along.X);
            var (from, to) = (a - along * 0.35f, b + along * 0.35f);
            batch.Quad(InWorld(from + across), InWorld(from - across), InWorld(to - across), InWorld(to + across), paint, paint);
            batch.Triangle(InWorld(from + across), InWorld(a - along * 1.1f), InWorld(from - across), paint);
            batch.Triangle(InWorld(to + across), InWorld(b + along * 1.1f), InWorld(to - across), paint);
        }

        Vector3 InWorld(Vector2 point) => center + xAxis * point.X + yAxis * point.Y;
    }

    /// <summary>Converts a point of the font's grid, where y points down, to one relative to the text's middle.</summary>
    private static Vector2 Place(Vector2 point, float left)
    {
        float y = StrokeFont.Height / 2 - point.Y;
        // The slant grows with the height above the middle, so points at half height don't shift.
        return new Vector2(left + point.X + y * WorldText.Slant, y);
    }
}
