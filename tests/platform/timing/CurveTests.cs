namespace Grimsquad.Tests;

public sealed class CurveTests
{
    [Fact]
    public void ACurvePassesSmoothlyThroughItsPoints()
    {
        var curve = new Curve((10, 5), (0, 1), (20, 5));
        Assert.Equal([1f, 1f, 5f, 5f, 5f], new[] { -3f, 0f, 10f, 20f, 99f }.Select(curve.Evaluate));
        Assert.Equal(3.25f, curve.Evaluate(5), 3);
        // The slope is continuous at each point, so the curve overshoots where it turns level.
        Assert.InRange(curve.Evaluate(12), 5.01f, 5.4f);
    }

    [Fact]
    public void ACurveKeepsTheFirstPointOfATime()
    {
        var curve = new Curve((1, 2));
        curve.Add(1, 9);
        Assert.Equal(2, curve.Evaluate(1));
        Assert.Equal(0, new Curve().Evaluate(1));
    }
}
