/*
 * Checks that a burn needs baked ground: the block ends at x = 10, so 15 leaves no decal, while 9
 * leaves one lowered to y = 0.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Tests.Presentation;

public class BurntGroundTests : WorldFixture
{
    [Fact]
    public void ExplosionsBurnTheStreetButNotTheSea()
    {
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(20, 1, 20))]);
        BurntGround.Add(new Vector3(15, 0, 0), 2);
        Assert.True(Decals.shown.IsEmpty);
        BurntGround.Add(new Vector3(9, 1.5f, 0), 2);
        Assert.Equal(new Vector3(9, 0, 0), Decals.shown[0][0].position);
    }
}
