/*
 * Checks how a hammer blow freezes the player, what has to wait for its end, and how its effects
 * behave. Some tests place the armoury's hammer near the player, give it 2.5 seconds and strike
 * with key 4. The others put a bare MaleeSkill on an object and call activate themselves, which
 * lets them choose durations and prefabs. EnterWith starts the mission and fills the gear slots,
 * and after that nothing moves on unless a test runs frames or seconds.
 */
using Grimsquad.Combat;
using Grimsquad.Content;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests the hammer, which a player finds in a mission.</summary>
public sealed class HammerTests : GearFixture
{
    [Fact]
    public void AHammersEffectIsAsWideAsItsReach()
    {
        EnterWith();
        Armoury.Hammer.Create(new(0, 0, -2));
        RunSeconds(2.5f);
        Click(Key.Digit4);
        float farthest = 0, largest = 0;
        // Samples a second of frames and keeps the maxima, as a particle need not be at its
        // farthest and its largest at the same moment.
        for (int frame = 0; frame < 60; frame++)
        {
            RunSeconds(1 / 60f);
            List<ParticleEmitter> emitters = [];
            Scenes.FindAll(emitters);
            foreach (var emitter in emitters.Where(static emitter => emitter.isLevel))
            {
                foreach (var particle in emitter.particles)
                    (farthest, largest) = (Math.Max(farthest, Vector3.Distance(particle.position, emitter.transform.position)),
                        Math.Max(largest, particle.size));
            }
        }
        // Both maxima start at 0, so the lower bounds also fail the test if no level emitter
        // showed a particle.
        Assert.InRange(farthest, 4, 6);
        Assert.InRange(largest, 0.3f, 0.6f); // the particles don't grow with the blast wave
    }

    [Fact]
    public void ThePlayerCanMoveBeforeADelayedHammerBlowLands()
    {
        EnterWith();
        int struck = 0;
        // The freeze lasts 0.5 seconds but the blow lands after 1, which leaves half a second with
        // a free player and a hammer still at work.
        var hammer = new SceneObject("Hammer").Add<MaleeSkill>(blow =>
        {
            (blow.AnimationLengthSeconds, blow.SpawnEndPrefabAfterSeconds) = (0.5f, 1);
            blow.PrefabSpawnedOnEnd = new Template("Blow", _ => struck++);
        });
        RunFrames(1);
        hammer.activate(-1);
        var controller = level.player!.Get<PlayerController>()!;
        RunSeconds(0.4f);
        Assert.True(controller.isFrozen);
        RunSeconds(0.2f);
        // This is 0.6 seconds in: the object must stay active, as its blow is still to come.
        Assert.Equal((false, 0, true), (controller.isFrozen, struck, hammer.sceneObject.activeSelf));
        RunSeconds(0.5f);
        Assert.Equal((1, false), (struck, hammer.sceneObject.activeSelf));
    }

    [Fact]
    public void AKeyForTheBladePressedDuringAHammerBlowCountsAtItsEnd()
    {
        EnterWith();
        Armoury.Hammer.Create(new(0, 0, -2));
        RunSeconds(2.5f);
        Click(Key.Digit4);
        RunSeconds(0.1f);
        Click(Key.Q);
        var controller = level.player!.Get<PlayerController>()!;
        // Makes sure that the key fell within the freeze and has changed nothing yet.
        Assert.Equal((true, false), (controller.isFrozen, WeaponSwitchHandler.IsMeleeWeaponEquiped()));
        PlayUntil(() => !controller.isFrozen);
        RunFrames(2);
        Assert.True(WeaponSwitchHandler.IsMeleeWeaponEquiped());
    }

    [Fact]
    public void AKeyForGearPressedDuringAHammerBlowCountsAtItsEnd()
    {
        EnterWith(EquipmentIds.GRENADE);
        Armoury.Hammer.Create(new(0, 0, -2));
        RunSeconds(2.5f);
        Click(Key.Digit4);
        RunSeconds(0.1f);
        Click(Key.Digit1);
        var controller = level.player!.Get<PlayerController>()!;
        // The cooldown of slot 0 tells whether the grenade was used.
        Assert.Equal((true, false), (controller.isFrozen, Slot(0).isInCooldown()));
        PlayUntil(() => !controller.isFrozen);
        RunFrames(3);
        Assert.True(Slot(0).isInCooldown());
    }

    [Fact]
    public void AThawDoesNotReleaseGearDuringAHammerBlow()
    {
        EnterWith(EquipmentIds.GRENADE);
        var hammer = new SceneObject("Hammer").Add<MaleeSkill>(static blow => blow.AnimationLengthSeconds = 4);
        RunFrames(1);
        hammer.activate(-1);
        // The ball's freeze begins with the blow and must be shorter than its 4 seconds, so that
        // the thaw comes in the middle of it.
        var ball = PoolConfig.Take(PoolIds.POOLED_FREEZING_BULLET)!.Get<FreezingBulletHandler>()!;
        ball.collidedWith(level.player!);
        var gear = Slot(0).Get<SkillSlotAimedButton>()!;
        RunSeconds(ball.freezeDuration + 0.1f);
        Assert.Equal((true, false), (level.player!.Get<PlayerController>()!.isFrozen, gear.GetInteractable()));
        // Together with the wait above this makes 4.1 seconds, just past the end of the blow.
        RunSeconds(4 - ball.freezeDuration);
        Assert.Equal((false, true), (level.player.Get<PlayerController>()!.isFrozen, gear.GetInteractable()));
    }

    [Fact]
    public void AHammersEffectFollowsItAndEndsWithIt()
    {
        EnterWith();
        var hammer = new SceneObject("Hammer").Add<MaleeSkill>(static blow =>
            (blow.PrefabSpawnedOnBegin, blow.PrefabSpawnedOnEnd, blow.ShouldParentBeginPrefab) =
                (new Template("Glow", static _ => { }), new Template("Blow", static _ => { }), true));
        RunFrames(1);
        hammer.activate(-1);
        RunSeconds(1.5f);
        // Only the glow hangs on the hammer, so it goes when the hammer does, while the blow has
        // no parent and outlives it.
        var (glow, struck) = (Scenes.Find("Glow(Clone)")!, Scenes.Find("Blow(Clone)")!);
        Assert.Equal((hammer.transform, null), (glow.transform.parent, struck.transform.parent));
        RunSeconds(1);
        Assert.Equal((false, true), (glow.IsAlive(), struck.IsAlive()));
    }
}
