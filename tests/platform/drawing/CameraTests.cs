/*
 * Tests how a Camera maps between world and screen, and how it follows CameraRig components.
 * AddCamera places a camera that looks at the origin, which makes the origin the middle of the
 * screen. The rig test needs frames to run, since the camera moves only as the world does.
 */
namespace Grimsquad.Tests.Drawing;

public sealed class CameraTests : WorldFixture
{
    [Fact]
    public void XRunsRightYUpAndZAhead()
    {
        var camera = AddCamera(new Vector3(-10, 12, -10));
        var middle = camera.WorldToScreen(Vector3.Zero);
        Assert.Equal(Screen.width / 2f, middle.X, 0.01f);
        Assert.Equal(Screen.height / 2f, middle.Y, 0.01f);
        // The third value is the depth, here the distance to the origin: 100 + 144 + 100 = 344.
        // From this corner, x runs to the right of the screen and z to the left.
        Assert.Equal(MathF.Sqrt(344), middle.Z, 0.001f);
        Assert.True(camera.WorldToScreen(Vector3.UnitX).X > middle.X);
        Assert.True(camera.WorldToScreen(Vector3.UnitZ).X < middle.X);
        Assert.True(camera.WorldToScreen(Vector3.UnitY).Y > middle.Y);
    }

    /// <summary>
    /// Runs without and with an orthographic size, since the rays start and spread differently in
    /// the two.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(6)]
    public void ThePointUnderAPixelLiesOnItsRay(float orthographicSize)
    {
        var camera = AddCamera(new Vector3(-3, 9, -14));
        camera.orthographicSize = orthographicSize;
        var chance = new Generator(1);
        for (int i = 0; i < 20; i++)
        {
            var point = new Vector3(chance.Range(-4f, 4), chance.Range(-1f, 3), chance.Range(-4f, 4));
            var seen = camera.WorldToScreen(point);
            // The way back needs the depth that WorldToScreen put in Z. A pixel alone gives only a
            // ray.
            AssertNear(point, camera.ScreenToWorld(seen));
            var ray = camera.ScreenToRay(new Vector2(seen.X, seen.Y));
            // The dot product is how far along the ray the point lies, provided that the direction
            // has length 1. The ray at that distance must then meet the point.
            AssertNear(point, ray.At(Vector3.Dot(point - ray.origin, ray.direction)));
        }
    }

    [Fact]
    public void TheCameraFollowsTheRigThatWasEnabledLast()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        var player = new SceneObject("Player");
        var usual = new SceneObject("Usual").Add<CameraRig>(
            rig => (rig.follow, rig.lookAt, rig.followOffset) = (player.transform, player.transform, new Vector3(0, 5, -5)));
        RunFrames(2);
        player.transform.position = new Vector3(20, 0, 0);
        RunFrames(1);
        AssertNear(new Vector3(20, 5, -5), camera.transform.position);

        var shot = new SceneObject("Shot", place => place.transform.localPosition = new Vector3(0, 50, 0))
            .Add<CameraRig>(rig => rig.blendTime = 1);
        RunSeconds(0.5f);
        // Halfway through the blend of one second the camera is between the heights 5 and 50,
        // clear of both ends.
        Assert.InRange(camera.transform.position.Y, 10, 45);
        RunSeconds(1);
        AssertNear(new Vector3(0, 50, 0), camera.transform.position);

        shot.enabled = false;
        // Without a blend time the return to the remaining rig takes a single frame.
        usual.blendTime = 0;
        RunFrames(1);
        AssertNear(new Vector3(20, 5, -5), camera.transform.position);
    }

    private static Camera AddCamera(Vector3 place) => new SceneObject("Camera", camera =>
    {
        camera.transform.localPosition = place;
        // The direction depends on the position, so this has to come second.
        camera.transform.LookAt(Vector3.Zero);
    }).Add<Camera>();

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"{actual} isn't {expected}.");
}
