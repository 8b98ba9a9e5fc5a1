/*
 * Checks the geometry of outlines and spheres against values worked out by hand.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Tests.Presentation;

public sealed class ShapeTests
{
    [Fact]
    public void AnOutlineMovesInwardsAlongItsCornersBisectors()
    {
        var square = ProceduralOutline.Move([new(0, 0), new(1, 0), new(1, 1), new(0, 1)], 0.1f);
        // A step of 0.1 along the diagonal is 0.1/√2 = 0.0707 on each axis.
        Assert.Equal(0.0707f, square[0].X, 0.0001f);
        Assert.Equal(0.9293f, square[2].Y, 0.0001f);
        // A point on a straight edge has no corner to follow, so it stays.
        Assert.Equal(new Vector2(1, 0), ProceduralOutline.Move([new(0, 0), new(1, 0), new(2, 0), new(1, 5)], 1)[1]);
    }

    [Theory]
    [InlineData(80, 80)]
    [InlineData(20, 20)]
    [InlineData(100, 80)]
    [InlineData(1, 2)]
    public void ASphereConsistsOfCompleteRingsOfTiles(int wanted, int given) =>
        Assert.Equal(given, SphereMaker.GetPointsOnSphere2(wanted).Count);
}
