/*
 * Enters missions while gear, weapons or effects are still at work, and checks that nothing of
 * them carries over. BeginWithEverything unlocks all gear, a test then picks its equipment or
 * character, and Leave starts the first mission so that the choice takes effect. A second Leave
 * cuts the action short. The last test covers the start itself, where the first of several
 * requests wins.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Missions;

/// <summary>Leaves a mission in the middle of the action, and checks that the next one starts clean.</summary>
public sealed class NextMissionTests : WholeGameFixture
{
    [Fact]
    public void GearInUseDoesNotReachTheNextMission()
    {
        BeginWithEverything();
        // The slots follow this order, so the keys 1 to 3 stand for grenade, stimpack and orbital
        // strike.
        player.equippedActiveSkills = [EquipmentIds.GRENADE, EquipmentIds.STIMPACK, EquipmentIds.ORBITAL_STRIKE];
        Leave();

        // The player leaves while aiming, running and striking.
        Use(Key.Digit2);
        Use(Key.Digit3);
        RunSeconds(2.5f);
        // Held across the restart and released only after it, so that the mission ends in the
        // middle of aiming.
        Input.Set(Key.Digit1, true);
        PlayUntil(LevelController.Instance!.gear.all[0].Get<SkillSlotAimedButton>()!.GetIsAiming);
        // The player leaves while frozen, with a found weapon and a requested air strike.
        var hero = Fight.leader!;
        Armoury.Rockets.Create(hero.transform.position + Vector3.UnitX);
        PlayUntil(() => hero.Get<PlayerShootingHandler>()!.weaponId == WeaponIds.ROCKET_BATTERY);
        var raid = EquipmentConfig.getSpecs(EquipmentIds.AIRSTRIKE)!.template!.Create(hero.transform.position).Get<Activatable>()!;
        raid.getSpawnPosition(Vector3.Zero, Vector3.Zero);
        // Due 5 s from now, so the strike is still pending when the mission is left.
        raid.activate(Time.now + 5);
        PoolConfig.Take(PoolIds.POOLED_FREEZING_BULLET)!.Get<FreezingBulletHandler>()!.collidedWith(hero);
        RunFrames(2);
        Assert.True(hero.Get<PlayerController>()!.isFrozen);
        Leave();
        Input.Set(Key.Digit1, false);
        RunFrames(2);

        var level = LevelController.Instance!;
        Assert.Equal(1, level.player!.Get<TapToMove>()!.getMovementSpeedModifier());
        Assert.False(level.player.Get<HealthHandler>()!.isGodModeActive());
        Assert.False(level.player.Get<PlayerController>()!.isFrozen);
        Assert.Equal(game.getActiveWeapon().id, level.player.Get<PlayerShootingHandler>()!.weaponId);
        Assert.True(TargetAimJoystickHandler.Instance!.GetInteractable());
        // Pairs each slot with its key: it must be ready at once in the new mission, and go into
        // cooldown when used.
        foreach (var (slot, key) in level.gear.all.Zip([Key.Digit1, Key.Digit2, Key.Digit3]))
        {
            Assert.False(slot.isInCooldown());
            Use(key);
            Assert.True(slot.isInCooldown());
        }
        // One use per slot in this run; uses from the mission before would raise the sum.
        Assert.Equal(3, game.run.gearUses.Sum());
    }

    [Fact]
    public void LightningDoesNotReachTheNextMission()
    {
        BeginWithEverything();
        player.selectedCharacterId = CharacterIds.CHARACTER_BLACK_MALE;
        Leave();
        // The button stays down while the mission is left, so the beam is still in use at that
        // moment.
        Shoot(true);
        Assert.NotNull(Scenes.Find<TeslaBeamHandler>());
        Leave();
        Shoot(false);
        Assert.Null(Scenes.Find<TeslaBeamHandler>());

        // Firing again shows that the beam was only ended, not lost for good.
        Shoot(true);
        Assert.NotNull(Scenes.Find<TeslaBeamHandler>());
    }

    [Fact]
    public void AMissionThatIsBeingEnteredCannotBeReplaced()
    {
        BeginWithEverything();
        int started = player.totalMissionNo;
        MissionRun? run = null;
        Enter(() =>
        {
            // Of three requests in one go only the first counts: mission 2 runs as level 1, and
            // the total rises by one, not three.
            game.startMission(2);
            game.startMission(3);
            game.RestartMission();
            run = game.run;
        });
        Assert.Equal((1, started + 1), (game.run.activeLevel, player.totalMissionNo));
        Assert.Same(run, LevelController.Instance!.run);
    }

    private static void BeginWithEverything()
    {
        StartFirstMission();
        player.boughtSkillsIds = [.. VantorSkills.SkillsDictionary.Keys];
        game.lessons.SkipBasics(); // lessons hand gear out one by one
    }

    private static void Shoot(bool isHeld)
    {
        Input.Set(PointerButton.Left, isHeld);
        RunSeconds(2);
    }

    private static void Use(Key key)
    {
        Input.Set(key, true);
        RunFrames(2);
        Input.Set(key, false);
        RunFrames(2);
    }

    /// <summary>Restarts the first mission, and waits until the player has landed.</summary>
    private static void Leave()
    {
        Enter(static () => game.startMission(1));
        PlayUntilLanded();
    }
}
