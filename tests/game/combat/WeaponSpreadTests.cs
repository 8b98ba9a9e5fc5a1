/*
 * Checks that a time before 0 counts as 0 despite the key at -1, and that an empty curve gives 1.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

public sealed class WeaponSpreadTests
{
    [Fact]
    public void SpreadFollowsItsCurveWithinItsTime()
    {
        var spread = new CurveSystem(new Curve((-1, 9), (0, 3), (2, 8)));
        Assert.Equal([3, 8, 8], new[] { -1f, 2, 5 }.Select(spread.GetValue));
        Assert.Equal(1, new CurveSystem(new Curve()).GetValue(4));
    }
}
