/*
 * Pins down two opposite sign rules of the grid helpers: RotateVector2Int turns counter-clockwise
 * for positive angles, while Vector2IntToRotation gives headings that agree with the world's own.
 */
using Grimsquad.Mapgen;

namespace Grimsquad.Tests.Mapgen;

public class GridMathTests
{
    /// <summary>
    /// At 45 degrees both axes come to 0.707 and land on 1, so the length isn't kept.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 90, -1, 0)]
    [InlineData(0, 1, 270, 1, 0)]
    [InlineData(0, 1, -90, 1, 0)]
    [InlineData(3, 2, 180, -3, -2)]
    [InlineData(3, 2, 360, 3, 2)]
    [InlineData(1, 0, 45, 1, 1)]
    public void TurnsAreCounterClockwise(int x, int y, int angle, int turnedX, int turnedY) =>
        Assert.Equal(new Vector2Int(turnedX, turnedY), MathUtils.RotateVector2Int(new(x, y), angle));

    [Fact]
    public void HeadingsAreClockwiseAsInTheWorld()
    {
        foreach (var step in new[] { Vector2Int.Up, Vector2Int.Right, Vector2Int.Down, Vector2Int.Left })
            Assert.Equal(Headings.Of(CityPlan.ToWorld(step)), MathUtils.Vector2IntToRotation(step), 0.001f);
        // A diagonal gets 0, not a heading in between.
        Assert.Equal(0, MathUtils.Vector2IntToRotation(new(-1, 1)));
    }

    /// <summary>
    /// X wins whenever it isn't zero, even against a larger Y.
    /// </summary>
    [Theory]
    [InlineData(3, -7, 1, 0)]
    [InlineData(0, -7, 0, -1)]
    [InlineData(0, 0, 0, 0)]
    public void ADirectionPrefersX(int x, int y, int stepX, int stepY) =>
        Assert.Equal(new Vector2Int(stepX, stepY), MathUtils.NormalizeDirection(new(x, y)));
}
