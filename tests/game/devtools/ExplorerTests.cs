/*
 * Lets a visitor walk into a long wall and take off with the camera, by holding keys down for some
 * seconds, and checks where both end up.
 */
using Grimsquad.Devtools;

namespace Grimsquad.Tests.Devtools;

public class ExplorerTests : WorldFixture
{
    [Fact]
    public void AVisitorSlidesAlongWalls()
    {
        new SceneObject("Wall",
            static wall => wall.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(5, 1, 0), new Vector3(1, 4, 100))));
        var visitor = Explorer.Arrive(Vector3.Zero).transform;
        Input.Set(Key.W, true); // "up" on the screen is the diagonal between x and z
        RunSeconds(4);
        // The near face of the wall is at 5 - 1 / 2 = 4.5, so X stops short of it while Z keeps
        // growing.
        Assert.InRange(visitor.position.X, 3.5f, 4.2f);
        Assert.InRange(visitor.position.Z, 12, 15);
    }

    [Fact]
    public void TakingOffLeavesTheVisitorOnTheGround()
    {
        var visitor = Explorer.Arrive(Vector3.Zero).transform;
        RunFrames(2);
        var camera = Camera.main!.transform;
        float height = camera.position.Y;
        Input.Set(Key.F, true);
        Input.Set(Key.E, true);
        RunSeconds(1);
        Assert.Equal(Vector3.Zero, visitor.position);
        Assert.True(camera.position.Y > height + 10, $"It only rose from {height} to {camera.position.Y}.");
    }
}
