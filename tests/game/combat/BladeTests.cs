using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests the melee weapon.</summary>
public sealed class BladeTests : PlayerTest
{
    [Fact]
    public void ABladeDoesNotMoveTheReticle()
    {
        Enter();
        Input.MovePointer(new(900, 250));
        Click(Key.Q);
        RunSeconds(3);
        float aimed = TargetAimJoystickHandler.Instance!.GetLastAimingDistance();
        Input.Set(PointerButton.Left, true);
        for (int i = 0; i < 90; i++)
        {
            RunFrames(1);
            Assert.Equal(aimed, TargetAimJoystickHandler.Instance.GetLastAimingDistance(), 0.05f);
        }
    }

    [Fact]
    public void AHeldAttackButtonDoesNotStopAPlayerWithABladeWhileNoEnemyIsInReach()
    {
        Enter(CharacterIds.CHARACTER_ASSAULT_RIFLE);
        Click(Key.Q);
        var victim = Actor(new(0, 0, 12), 100000);
        Point(victim.transform.position + Vector3.UnitY);
        Input.Set(PointerButton.Left, true);
        var place = level.player!.transform.position;
        Input.Set(Key.S, true);
        RunSeconds(2);
        Assert.True(Vector3.Distance(place, level.player.transform.position) > 3);

        victim.transform.position = level.player.transform.position + new Vector3(0, 0, 1.2f);
        Input.Set(Key.S, false);
        RunSeconds(1.5f);
        Assert.True(victim.hasTakenDamage());
    }

    [Fact]
    public void ABladeSwingsWhileTheTriggerIsStillHeldFromAnEmptyGun()
    {
        Enter(CharacterIds.CHARACTER_ASSAULT_RIFLE);
        var victim = Actor(new(0, 0, 1.5f), 100000);
        Point(victim.transform.position + Vector3.UnitY);
        Input.Set(PointerButton.Left, true);
        for (int i = 0; i < 600 && !magazine.IsMagEmpty; i++)
            RunFrames(1);
        Click(Key.Q);
        RunSeconds(0.5f);
        float health = victim.getHealth();
        RunSeconds(2);
        Assert.True(victim.getHealth() < health);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALungeDoesNotLeaveAnAreaThatThePlayerHolds(bool holdsGround)
    {
        Enter(CharacterIds.CHARACTER_ASSAULT_RIFLE);
        Click(Key.Q);
        if (holdsGround)
            level.heldGrounds.Add(static place => place.Z < 0.1f);
        var victim = Actor(new(0, 0, 2.2f), 100000);
        Point(victim.transform.position + Vector3.UnitY);
        Input.Set(PointerButton.Left, true);
        RunSeconds(2);
        Assert.True(victim.hasTakenDamage());
        Assert.Equal(holdsGround, level.player!.transform.position.Z < 0.1f);
    }

    [Fact]
    public void BetweenBlowsThePlayerTurnsToEnemiesInReach()
    {
        Enter(CharacterIds.CHARACTER_ASSAULT_RIFLE);
        Click(Key.Q);
        Click(Key.Space); // leaves the aim to the blade
        RunSeconds(2);
        var hero = level.player!.transform;
        hero.heading = 0;
        Actor(hero.position + new Vector3(1.2f, 0, 0), 1000);
        RunSeconds(0.5f);
        Assert.Equal(90, hero.heading, 5f);
    }

    [Fact]
    public void TheLastBlowEndsWhenTheMissionIsOver()
    {
        Enter();
        Click(Key.Q);
        RunSeconds(1);
        Input.Set(PointerButton.Left, true);
        RunSeconds(1);
        level.gameRunning = false;
        RunSeconds(1);
        var blade = level.player!.Get<PlayerMeleeHandler>()!;
        float last = blade.getAttackTimestamp();
        Assert.InRange(last, 0, Time.now);
        RunSeconds(2);
        Assert.Equal(last, blade.getAttackTimestamp());
    }

    [Fact]
    public void ASwingHitsEverybodyInItsArcAndNobodyBehind()
    {
        Enter(CharacterIds.CHARACTER_SHOTGUN);
        List<HealthHandler> ahead = [Actor(new(-0.8f, 0, 1.6f), 1000), Actor(new(0.8f, 0, 1.6f), 1000)];
        var behind = Actor(new(0, 0, -1.6f), 1000);
        Click(Key.Q);
        Assert.True(WeaponSwitchHandler.IsMeleeWeaponEquiped());
        Point(new(0, 1, 9));
        Input.Set(PointerButton.Left, true);
        RunSeconds(0.5f);
        Input.Set(PointerButton.Left, false);
        RunSeconds(1);
        Assert.All(ahead, static one => Assert.Equal(1000 - 18, one.getHealth()));
        Assert.Equal(1000, behind.getHealth());
    }
}
