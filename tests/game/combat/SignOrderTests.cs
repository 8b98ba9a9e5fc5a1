/*
 * Checks which signs get room on the screen when they overlap. Signs claim a rectangle with a
 * rank, and the order of the calls decides the outcome, because each claim is judged against those
 * made before it.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

public sealed class SignOrderTests : CombatFixture
{
    private static readonly Rect Place = new(100, 100, 60, 20);

    [Fact]
    public void OfSignsThatTouchOnlyTheMostImportantIsSeenUntilItLeaves()
    {
        object name = new(), bar = new(), laterBar = new(), far = new();
        Assert.True(SignOrder.HasRoom(name, SignRank.Name, Place));
        Assert.True(SignOrder.HasRoom(bar, SignRank.Target, Place));
        // With equal rank, the sign that came first keeps the place.
        Assert.False(SignOrder.HasRoom(laterBar, SignRank.Target, Place));
        Assert.True(SignOrder.HasRoom(far, SignRank.Name, Place.Moved(new(0, 50))));
        // The name had room before, but loses it once the bar of higher rank has claimed the same
        // place.
        Assert.False(SignOrder.HasRoom(name, SignRank.Name, Place));
        Assert.True(SignOrder.FindRise(Place) > Place.height);

        // Nobody renews a claim during these frames, so all of them lapse.
        RunFrames(2);
        Assert.True(SignOrder.HasRoom(name, SignRank.Name, Place));
        Assert.Equal(0, SignOrder.FindRise(Place));
    }

    [Fact]
    public void OnlyDangersAndCallsForHelpMayCoverTheLeader()
    {
        level.player = Actor(default, side: HealthType.TYPE_FRIENDLY).sceneObject;
        var eye = new SceneObject("Eye", static eye => eye.Add<Camera>(static lens => lens.followsRigs = false));
        eye.transform.position = new Vector3(0, 12, -12);
        eye.transform.LookAt(Vector3.UnitY);
        RunFrames(1);
        var middle = Rect.Around(new Vector2(Screen.width, Screen.height) / 2, new(60, 20));
        Assert.False(SignOrder.HasRoom(new(), SignRank.Target, middle));
        // A quarter of the screen's height away, the same rank no longer covers the leader.
        Assert.True(SignOrder.HasRoom(new(), SignRank.Target, middle.Moved(new(0, Screen.height / 4f))));
        Assert.True(SignOrder.HasRoom(new(), SignRank.Help, middle));
        Assert.True(SignOrder.HasRoom(new(), SignRank.Danger, middle));
    }
}
