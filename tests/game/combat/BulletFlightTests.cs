/*
 * Flies shots without a gun and checks their path, aim and arrival for straight, guided, level and
 * missile movement. Fly creates the mover and lets one frame pass, then the test sets a target and
 * runs the time that speed 10 makes easy to reckon.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

public sealed class BulletFlightTests : CombatFixture
{
    [Fact]
    public void AStraightShotFliesPastItsTarget()
    {
        var mover = Fly<LinearMovementHandler>(new(0, 1, 0));
        Assert.Equal((false, false, 0f), (mover.hasTarget(), mover.hasReachedTarget(), mover.getTimeToTarget()));
        mover.setTarget(new Vector3(0, 1, 5));
        // 5 m at speed 10 take half a second. After a whole second the shot is at 10 m, so the
        // target doesn't stop it.
        Assert.Equal(0.5f, mover.getTimeToTarget());
        RunSeconds(1);
        Assert.Equal(10, mover.transform.position.Z, 0.3f);
    }

    [Fact]
    public void AGuidedShotFollowsItsTargetUnlessThatIsPrevented()
    {
        var actor = Actor(new(0, 0, 8));
        var follower = Fly<LinearMovementHandler>(new(0, 1, 0));
        var straight = Fly<LinearMovementHandler>(new(0, 1, 0), mover => mover.preventTargetLock = true);
        follower.setTarget(actor.sceneObject);
        straight.setTarget(actor.sceneObject);
        // Moved after both shots have their target: only the guided one may follow, to the centre
        // of the collider.
        actor.transform.position = new(6, 0, 6);
        RunSeconds(1);
        Assert.Equal(actor.Get<Collider>()!.bounds.center, follower.transform.position);
        Assert.Equal(0, straight.transform.position.X, 0.01f);
    }

    [Fact]
    public void APooledShotForgetsItsLastTarget()
    {
        var actor = Actor(new(5, 0, 0));
        var mover = Fly<LinearMovementHandler>(default);
        mover.setTarget(actor.sceneObject);
        RunFrames(2);
        // Switching the object off and on stands for its return to a pool and its next use. The
        // old target lay along x, so any drift in x would betray it.
        mover.sceneObject.SetActive(false);
        mover.transform.position = default;
        mover.sceneObject.SetActive(true);
        mover.setTarget(new Vector3(0, 0, 9));
        RunSeconds(0.5f);
        Assert.Equal(0, mover.transform.position.X, 0.01f);
    }

    [Fact]
    public void ALevelShotSettlesAtItsHeight()
    {
        var mover = Fly<ConstantYMovementHandler>(new(0, 2, 0));
        mover.setTarget(new Vector3(0, 7, 9));
        RunSeconds(1);
        // The target's height of 7 has no effect. The shot sinks from 2 to 1 in the first second
        // and to 0.5 in the next.
        Assert.Equal(1, mover.transform.position.Y, 0.05f);
        RunSeconds(1);
        Assert.Equal(0.5f, mover.transform.position.Y, 0.05f);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)]
    [InlineData(2, -2)]
    [InlineData(5, 4)]
    public void MissilesOfAVolleySwingOutAndMeetAtTheirTarget(int number, float swing)
    {
        var missile = Fly<MissileLauncher>(new(0, 4, 0), static missile => (missile.maxDistance, missile.amplitude) = (20, 2));
        missile.SetNumber(number);
        missile.speed = 1;
        missile.setTarget(new Vector3(30, 0, 0));
        float farthest = 0;
        while (!missile.hasReachedTarget())
        {
            RunFrames(1);
            // Sizes are compared without their sign, but the sign is kept, as it tells the side of
            // the swing.
            if (MathF.Abs(missile.transform.position.Z) > MathF.Abs(farthest))
                farthest = missile.transform.position.Z;
        }
        Assert.Equal(swing, farthest, 0.05f);
        // The target is 30 m away, but maxDistance ends the flight at 20.
        Assert.InRange(Vector3.Distance(missile.transform.position, new(20, 0, 0)), 0, 0.7f);
    }

    private static T Fly<T>(Vector3 from, Action<T>? configure = null) where T : MovementHandler, new()
    {
        var mover = new SceneObject("Shot", shot => shot.transform.position = from).Add<T>(added =>
        {
            added.speed = 10;
            // Runs after the speed is set, so a test can override it.
            configure?.Invoke(added);
        });
        RunFrames(1);
        return mover;
    }
}
