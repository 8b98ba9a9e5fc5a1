namespace Grimsquad.Tests;

public sealed class CurveTests
{
    [Fact]
    public void Passes_through_its_points_smoothly_and_stays_level_outside()
    {
        var curve = new Curve((10, 5), (0, 1), (20, 5));
        Assert.Equal([1f, 1f, 5f, 5f, 5f], new[] { -3f, 0f, 10f, 20f, 99f }.Select(curve.Evaluate));
        Assert.Equal(3.25f, curve.Evaluate(5), 3);
        // It leaves a point as it came, so it swings past the level one.
        Assert.InRange(curve.Evaluate(12), 5.01f, 5.4f);
    }

    [Fact]
    public void Keeps_the_first_point_of_a_time()
    {
        var curve = new Curve((1, 2));
        curve.Add(1, 9);
        Assert.Equal(2, curve.Evaluate(1));
        Assert.Equal(0, new Curve().Evaluate(1));
    }
}
