/*
 * Checks how CameraFollow steers a CameraRig around a player in a world that holds only these
 * objects. The constructor builds the player and the film object afresh for each test, as xUnit
 * creates one instance per test case. Most tests move the pointer or the player, let frames pass
 * and then read the rig: followOffset tells where the camera stands, shift how far the view leans
 * along the ground. The test of effects reads the follower's shaking value directly instead.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Combat;

public sealed class CameraFollowTests : WorldFixture
{
    /// <summary>
    /// Seen from this offset, the right edge of the picture lies towards (0.707, 0, -0.707), which
    /// gives the signs in the assertions below.
    /// </summary>
    private static readonly Vector3 Offset = new(-10, 12, -10);

    private readonly SceneObject _player;
    private readonly CameraFollow _follow;
    private readonly CameraRig _rig;

    public CameraFollowTests()
    {
        _player = new SceneObject("Player");
        var film = new SceneObject("Film", film =>
        {
            film.Add<CameraRig>();
            // The intro offset is 0.7 of the normal one, so the first frame has to lie between 0.6
            // and 0.9 of the full length.
            film.Add<CameraFollow>(follow => (follow.player, follow.offset, follow.introOffset, follow.forwardOffset, follow.walkOffset) =
                (_player.transform, Offset, Offset * 0.7f, 1, 1));
        });
        (_follow, _rig) = (film.Get<CameraFollow>()!, film.Get<CameraRig>()!);
    }

    [Fact]
    public void TheCameraStartsCloseAndThenLooksWhereHeWalks()
    {
        Point(0, 0);
        RunFrames(1);
        Assert.InRange(_rig.followOffset.Length(), 0.6f * Offset.Length(), 0.9f * Offset.Length());
        RunSeconds(4);
        Assert.Equal(Offset, _rig.followOffset);
        Assert.Equal(Vector3.Zero, _rig.shift);

        for (int frame = 0; frame < 120; frame++)
        {
            // Over 120 frames these steps add up to eight metres along X, while the pointer stays
            // in the middle.
            _player.transform.position += new Vector3(4 / 60f, 0, 0);
            RunFrames(1);
        }
        Assert.True(_rig.shift.X > 0.5f, "Running that way, it looks further.");
    }

    /// <summary>The camera stands to the south-west, so the right edge of the picture is in the south-east.</summary>
    [Fact]
    public void TheViewOnlyFollowsThePointerToTheEdgeOfThePictureAndNeverQuickly()
    {
        // The intro has to end first, so that later changes come from the pointer alone.
        RunSeconds(4);
        Point(0.5f, -0.5f);
        RunSeconds(4);
        Assert.Equal(0, _rig.shift.Length(), 0.01f);

        Point(1, 0);
        RunSeconds(0.5f);
        // The full lean has length 1, since 0.707² + 0.707² is about 1. A value below 0.9 after
        // half a second shows that the view is still on its way.
        Assert.InRange(_rig.shift.Length(), 0.1f, 0.9f);
        RunSeconds(4);
        Assert.Equal(0.707f, _rig.shift.X, 0.02f);
        Assert.Equal(-0.707f, _rig.shift.Z, 0.02f);
    }

    [Fact]
    public void TheViewLeansTowardsTheGiantThatIsFoughtUnlessThePointerLeadsAway()
    {
        new SceneObject("Fight").Add<LevelController>();
        var giant = new SceneObject("Giant", static giant => giant.Add<HealthHandler>());
        giant.transform.position = new Vector3(10, 0, -10);
        Point(0, 0);
        RunSeconds(4);
        Fight.throng.giant = giant.Get<HealthHandler>();
        RunSeconds(0.5f);
        Assert.InRange(_rig.shift.Length(), 0.1f, 0.9f);
        RunSeconds(5);
        Assert.Equal(2.4f, _rig.shift.Length(), 0.05f);
        // The giant stands at (10, 0, -10), so a lean straight towards it has X and Z of equal
        // size and opposite sign.
        Assert.Equal(-_rig.shift.Z, _rig.shift.X, 0.01f);

        Point(-1, 0);
        RunSeconds(6);
        // Only the pointer's own lean of length 1 is left here; the 2.4 towards the giant no
        // longer counts.
        Assert.Equal(-0.707f, _rig.shift.X, 0.02f);

        // The throng still refers to the giant after this, and the view has to return to the
        // middle nevertheless.
        SceneObject.Destroy(giant);
        Point(0, 0);
        RunSeconds(4);
        Assert.Equal(0, _rig.shift.Length(), 0.01f);
    }

    /// <summary>Puts the pointer to a share of the way from the middle of the window to its right and upper edges.</summary>
    private static void Point(float right, float up) =>
        Input.MovePointer(new Vector2((1 + right) * Screen.width, (1 + up) * Screen.height) / 2);

    /// <summary>Like a shell, which shakes the ground when it bursts and not when it is fired.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnEffectShakesTheCameraWhenItBeginsOrEnds(bool whenItEnds)
    {
        var effect = new SceneObject("Shell",
            shell => shell.Add<ShakeCameraFX>(burst => (burst.shakeAmount, burst.shakeOnDisable) = (0.5f, whenItEnds)));
        Assert.Equal(whenItEnds ? 0 : 0.5f, _follow.shaking);
        // Clearing the value makes the next assertion see only what disabling the object adds.
        _follow.shaking = 0;
        effect.SetActive(false);
        Assert.Equal(whenItEnds ? 0.5f : 0, _follow.shaking);
    }

    [Fact]
    public void OnlyTheLatestShakeNearbyCounts()
    {
        RunSeconds(4);
        _follow.shake(0.2f, 1);
        _follow.shake(1, 0.5f);
        RunSeconds(0.5f);
        Assert.NotEqual(Offset, _rig.followOffset);
        // While time stands still, the rig has to show the plain offset. The scale is restored
        // afterwards so that the shake can run out.
        Time.scale = 0;
        RunFrames(1);
        Assert.Equal(Offset, _rig.followOffset);
        Time.scale = 1;
        RunSeconds(0.6f);
        Assert.Equal(Offset, _rig.followOffset);
        // This shake happens 25 metres from the player, who is still at the origin, and must not
        // move the camera.
        _follow.shake(1, 1, new Vector3(25, 0, 0));
        RunFrames(1);
        Assert.Equal(Offset, _rig.followOffset);
    }
}
