using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

public sealed class CameraFollowTests : WorldTest
{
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
            film.Add<CameraFollow>(follow => (follow.player, follow.offset, follow.introOffset, follow.forwardOffset, follow.walkOffset) =
                (_player.transform, Offset, Offset * 0.7f, 1, 1));
        });
        (_follow, _rig) = (film.Get<CameraFollow>()!, film.Get<CameraRig>()!);
    }

    [Fact]
    public void TheCameraStartsCloseAndThenLooksAhead()
    {
        RunFrames(1);
        Assert.InRange(_rig.followOffset.Length(), 0.6f * Offset.Length(), 0.9f * Offset.Length());
        _player.transform.heading = 90;
        RunSeconds(4);
        Assert.Equal(Offset, _rig.followOffset);
        float standing = _rig.shift.X;
        Assert.True(standing > 0, "It looks to where he aims.");

        for (int frame = 0; frame < 120; frame++)
        {
            _player.transform.position += new Vector3(4 / 60f, 0, 0);
            RunFrames(1);
        }
        Assert.True(_rig.shift.X > standing + 0.5f, "Running that way, it looks further.");
    }

    [Theory]
    [InlineData(45, 135)]
    [InlineData(225, 315)]
    public void TheViewMovesLessAlongItsOwnDirectionThanAside(float along, float aside)
    {
        _follow.depthShare = 0.25f;
        Assert.Equal(0.25f, LookTowards(along), 0.02f);
        Assert.Equal(1, LookTowards(aside), 0.02f);

        float LookTowards(float heading)
        {
            _player.transform.heading = heading;
            RunSeconds(4);
            return _rig.shift.Length();
        }
    }

    [Fact]
    public void OnlyTheLatestShakeNearbyCounts()
    {
        RunSeconds(4);
        _follow.shake(0.2f, 1);
        _follow.shake(1, 0.5f);
        RunSeconds(0.5f);
        Assert.NotEqual(Offset, _rig.followOffset);
        Time.scale = 0;
        RunFrames(1);
        Assert.Equal(Offset, _rig.followOffset);
        Time.scale = 1;
        RunSeconds(0.6f);
        Assert.Equal(Offset, _rig.followOffset);
        _follow.shake(1, 1, new Vector3(25, 0, 0));
        RunFrames(1);
        Assert.Equal(Offset, _rig.followOffset);
    }
}
