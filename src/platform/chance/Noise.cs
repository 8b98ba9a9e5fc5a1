/*
 * Blends slopes from the four corners of the unit cell around a point, each corner's direction
 * picked by a hash of its cell coordinates, so equal inputs give equal results without a seed or
 * stored state.
 */
namespace Grimsquad.Platform;

/// <summary>Smooth gradient noise over a plane, from 0 to 1; identical on every system.</summary>
public static class Noise
{
    public static float At(float x, float y)
    {
        // Floor, not a plain cast, keeps offsets within 0 to 1 below zero too: x = -0.3 gives cell
        // -1 and dx 0.7.
        int cellX = (int)MathF.Floor(x), cellY = (int)MathF.Floor(y);
        float dx = x - cellX, dy = y - cellY;
        float u = Fade(dx), v = Fade(dy);
        float low = float.Lerp(Slope(cellX, cellY, dx, dy), Slope(cellX + 1, cellY, dx - 1, dy), u);
        float high = float.Lerp(Slope(cellX, cellY + 1, dx, dy - 1), Slope(cellX + 1, cellY + 1, dx - 1, dy - 1), u);
        // The gradients are unit vectors, so the sum lies within +-sqrt(1/2).
        return Math.Clamp(0.5f + float.Lerp(low, high, v) * 0.70710678f, 0, 1);
    }

    /// <summary>
    /// Runs from 0 to 1 with no slope at either end, so neighbouring cells join without a visible
    /// crease.
    /// </summary>
    private static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    /// <summary>
    /// Is 0 at the corner itself, so At returns 0.5 at whole coordinates.
    /// </summary>
    private static float Slope(int x, int y, float dx, float dy)
    {
        const float Diagonal = 0.70710678f;
        uint hash = (uint)x * 0x8DA6B343 ^ (uint)y * 0xD8163841;
        hash = (hash ^ (hash >> 15)) * 0x2C1B3C6D;
        hash ^= hash >> 13;
        return (hash & 7) switch
        {
            0 => dx,
            1 => -dx,
            2 => dy,
            3 => -dy,
            4 => (dx + dy) * Diagonal,
            5 => (dx - dy) * Diagonal,
            6 => (dy - dx) * Diagonal,
            _ => (-dx - dy) * Diagonal,
        };
    }
}
