/*
 * Checks how far an enemy's light reaches along the rays of its fan, and that it goes out when the
 * player is far away.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

public sealed class SightLightTests : CombatFixture
{
    [Fact]
    public void TheLightEndsAtWallsAndWaterAndIsOnlyLitNearThePlayer()
    {
        const float Shore = 6;
        // The ground reaches from Z = -34 to 6, so the player still stands on it at -30.
        Navigation.Bake([new Block(new Vector3(0, -0.5f, Shore - 20), new Vector3(100, 1, 40))]);
        _ = new SceneObject("Wall", wall =>
        {
            wall.transform.position = new(-2, 1, 3);
            wall.Add<BoxCollider>(box => box.size = new(2, 2, 0.2f));
        });
        var player = level.player = Actor(new(0, 0, -10), side: HealthType.TYPE_FRIENDLY).sceneObject;
        var fan = Actor(default).sceneObject.AddChild("Sight").Add<GroundFan>(static fan => fan.rays = new float[13]);
        var light = fan.sceneObject.Add<SightLight>(light => light.fan = fan);
        RunSeconds(1);
        Assert.Equal(1, fan.alpha);
        // The outermost ray stops at the wall, the middle one at the shore.
        Assert.InRange(fan.rays[0], 3, 3.6f);
        Assert.InRange(fan.rays[fan.rays.Length / 2], Shore - 0.7f, Shore + 0.3f);
        // A second of running light must allocate no memory.
        Assert.Equal(0, Garbage.Of(static () => RunSeconds(1)));

        player.transform.position = new(0, 0, -30);
        RunSeconds(1);
        Assert.Equal((0, false), (fan.alpha, light.isLit));
    }
}
