/*
 * Lets time pass for effects that run by themselves, and checks when they switch objects on, off
 * or destroy them.
 */
using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Tests.Presentation;

public sealed class EffectTests : GameFixture
{
    [Fact]
    public void TheBeamOfAStrikeNarrowsThenShootsThenStrikes()
    {
        SceneObject shot = null!, impact = null!;
        var strike = new SceneObject("Strike", strike =>
        {
            var beam = strike.AddChild("Beam").Add<ParticleEmitter>();
            (shot, impact) = (strike.AddChild("Shot"), strike.AddChild("Impact"));
            shot.SetActive(false);
            impact.SetActive(false);
            strike.Add<VFX_laserBeamSize>(
                laser => (laser.laserBeamEffect, laser.shootEffect, laser.impactEffects) = (beam, shot, [impact]));
        });
        var laser = strike.Get<VFX_laserBeamSize>()!;
        laser.setRadiusOfEffect(0.6f, 1);
        RunSeconds(1.2f);
        Assert.Equal((false, false), (shot.activeSelf, impact.activeSelf));
        // Nothing has fired after 1.2 seconds. With 0.5 instead of 0.6, the shot comes within 0.75
        // seconds and the impact only after it, by 1.05.
        laser.setRadiusOfEffect(0.5f, 1);
        RunSeconds(0.75f);
        Assert.Equal((true, false), (shot.activeSelf, impact.activeSelf));
        RunSeconds(0.3f);
        Assert.True(impact.activeSelf);
    }

    [Fact]
    public void HelpersEndTheirObjectsInTime()
    {
        SceneObject heir = new("Heir"), paused = new("Paused");
        paused.Add<WaitAndDestroy>(wait => wait.DisableInsteadOfDestroy = true);
        var parent = new SceneObject("Parent", parent => parent.AddChild("Child").transform.localPosition = Vector3.UnitX);
        parent.Add<TimedDestroy>(end => (end.DestroyDelay, end.TargetParent) = (2, heir));
        // With time stopped, WaitAndDestroy must still finish, so it counts real seconds, while
        // TimedDestroy waits for the game's time and needs its 2 seconds after the restart.
        Time.scale = 0;
        RunSeconds(1.1f);
        Assert.Equal((false, false), (paused.activeSelf, parent.isDestroyed));
        Time.scale = 1;
        RunSeconds(2.1f);
        Assert.True(parent.isDestroyed);
        // The child outlives its parent by moving to the heir, and keeps its local position.
        Assert.Equal(Vector3.UnitX, heir.transform[0].localPosition);
    }
}
