/*
 * Plays fights with the blade and checks whom a blow reaches, where the player turns and moves,
 * and which signs and advice he sees. Most scenes start with EnterWithBlade, place actors around
 * the player at the origin and point at a spot, since the pointer and the enemies in reach
 * together decide where a blow goes. Distances matter: a blow reaches 2.7 m, so an actor's
 * position decides whether he is hit, lunged at or ignored. Headings are in degrees, with 0 along
 * z and 90 along x.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests the melee weapon.</summary>
public sealed class BladeTests : PlayerFixture
{
    /// <summary>
    /// Health that blows don't use up, so that a victim stays in the scene and his damage can be
    /// compared.
    /// </summary>
    private const float Tough = 100000;

    private PlayerMeleeHandler blade => level.player!.Get<PlayerMeleeHandler>()!;

    [Fact]
    public void ABladeDoesNotMoveTheReticle()
    {
        EnterWithBlade();
        Input.MovePointer(new(900, 250));
        RunSeconds(3); // until the camera rests
        float aimed = trigger.GetLastAimingDistance();
        Input.Set(PointerButton.Left, true);
        // The distance is compared at each step of the blow and not just at its end. Without the
        // click count the wait would be over before the blow begins.
        PlayUntil(() =>
        {
            Assert.Equal(aimed, trigger.GetLastAimingDistance(), 0.05f);
            return trigger.GetClickCount() == 1 && !blade.isFiring();
        });
    }

    [Fact]
    public void TheBladesReachIsBrightOnlyWhileABlowWouldHit()
    {
        EnterWithBlade();
        var reach = level.player!.GetInChildren<AimIndicatorMelee>()!.fan;
        RunSeconds(0.5f);
        // Visible but dim, as nobody is in reach yet. With a victim at 1.2 m it becomes 1, and
        // with the gun in hand 0.
        Assert.InRange(reach.alpha, 0.1f, 0.5f);
        var victim = Actor(new(0, 0, 1.2f), Tough);
        Point(victim.transform.position + Vector3.UnitY);
        RunSeconds(0.3f);
        Assert.Equal(1, reach.alpha);
        Click(Key.Q);
        RunSeconds(0.3f);
        Assert.Equal(0, reach.alpha);
    }

    [Fact]
    public void AHeldAttackButtonDoesNotStopAPlayerWithABladeWhileNoEnemyIsInReach()
    {
        EnterWithBlade();
        var victim = Actor(new(0, 0, 12), Tough);
        Point(victim.transform.position + Vector3.UnitY);
        Input.Set(PointerButton.Left, true);
        var (player, start) = (level.player!.transform, level.player.transform.position);
        Input.Set(Key.S, true);
        // The victim at 12 m is far out of reach, so the held button must leave the player free to
        // walk more than 3 m.
        PlayUntil(() => Vector3.Distance(start, player.position) > 3, seconds: 2);

        // The button has been down all along, so the blow needs no new press once somebody is in
        // reach.
        victim.transform.position = player.position + new Vector3(0, 0, 1.2f);
        Input.Set(Key.S, false);
        PlayUntil(victim.hasTakenDamage);
    }

    [Fact]
    public void ABladeSwingsWhileTheTriggerIsStillHeldFromAnEmptyGun()
    {
        Enter();
        var victim = Actor(new(0, 0, 1.5f), Tough);
        Point(victim.transform.position + Vector3.UnitY);
        // Stays down through the change of weapon, so the blade has to take over a trigger that
        // was pressed for the gun.
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => magazine.IsMagEmpty);
        Click(Key.Q);
        PlayUntil(blade.isFiring);
    }

    [Fact]
    public void APlayerWhoWalksOnWithHisBladeIsRemindedOnceOfTheGun()
    {
        EnterWithBlade();
        Assert.True(IsPlateShown());
        var text = level.player!.Get<IngameTextHandler>()!;
        string advice = string.Format(Localizer.text("PLAYER_STILL_BLADE"), "Q");
        var enemy = Actor(new(2, 0, 2), Tough);
        Input.Set(Key.S, true);
        RunSeconds(1);
        // The advice must not come at once: one second of walking is too short, twelve are enough.
        Assert.False(text.isSaying(advice));
        PlayUntil(() => text.isSaying(advice), seconds: 12);
        Assert.False(enemy.isDead());
        Click(Key.Q);
        Assert.False(IsPlateShown());
        Assert.False(text.isSaying(advice));
        // Once given, the advice is no longer news, which keeps it from being repeated.
        Assert.False(game.lessons.IsNews("PLAYER_STILL_BLADE"));

        static bool IsPlateShown() => Scenes.Find<WeaponSwitchHandler>()!.meleePlate!.activeSelf;
    }

    /// <summary>A note has told him to draw it, and he would lose the time that it won him.</summary>
    [Fact]
    public void APlayerWhoDrawsHisBladeInAFightIsNotToldToTakeTheEmptyGunAgain()
    {
        Enter();
        var victim = Actor(new(0, 0, 5), Tough);
        Point(victim.transform.position + Vector3.UnitY);
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => magazine.IsMagEmpty);
        Input.Set(PointerButton.Left, false);
        Click(Key.Q);
        var text = level.player!.Get<IngameTextHandler>()!;
        // Collected over five seconds in steps of a tenth, as a look at the end alone would miss a
        // text that has gone again.
        bool isTold = false;
        for (int i = 0; i < 50; i++)
        {
            RunSeconds(0.1f);
            isTold |= text.isSaying(string.Format(Localizer.text("PLAYER_STILL_BLADE"), "Q"));
        }
        Assert.False(isTold);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALungeDoesNotLeaveAnAreaThatThePlayerHolds(bool holdsGround)
    {
        EnterWithBlade();
        // The held area ends at z 0.1, just ahead of the player, so that even a short lunge would
        // leave it.
        if (holdsGround)
            level.briefing.heldGrounds.Add(static place => place.Z < 0.1f);
        var victim = Actor(new(0, 0, 2.2f), Tough);
        Point(victim.transform.position + Vector3.UnitY);
        Input.Set(PointerButton.Left, true);
        // Three blows give a lunge time to carry him across the line. The victim at 2.2 m is
        // within reach from the start, so he is hurt in both cases.
        PlayUntil(static () => trigger.GetClickCount() == 3);
        Assert.True(victim.hasTakenDamage());
        Assert.Equal(holdsGround, level.player!.transform.position.Z < 0.1f);
    }

    [Fact]
    public void BetweenBlowsThePlayerTurnsToEnemiesInReach()
    {
        EnterWithBlade();
        Click(Key.Space); // leaves the aim to the blade
        PlayUntil(() => !blade.isFiring());
        var player = level.player!.transform;
        player.heading = 0;
        Actor(player.position + new Vector3(1.2f, 0, 0), Tough);
        // The enemy stands along x, which is heading 90. No attack is made after the first blow,
        // so the turn comes from the pause between blows.
        PlayUntil(() => MathF.Abs(Headings.Between(player.heading, 90)) < 5);
    }

    [Fact]
    public void TheLastBlowEndsWhenTheMissionIsOver()
    {
        EnterWithBlade();
        Input.Set(PointerButton.Left, true);
        PlayUntil(blade.isFiring);
        // The mission ends in the middle of a blow while the button is still down.
        level.gameRunning = false;
        float last = blade.getAttackTimestamp();
        // Time for three more blows; an unchanged timestamp shows that none has begun.
        RunSeconds(3 * blade.getSpecs()!.fireBurstTime);
        Assert.Equal(last, blade.getAttackTimestamp());
    }

    [Fact]
    public void ASwingHitsEverybodyInItsArc()
    {
        EnterWithBlade(CharacterIds.CHARACTER_SHOTGUN);
        HealthHandler ahead = Actor(new(0, 0, 1.8f), Tough), behind = Actor(new(0, 0, -1.6f), Tough);
        // These two stand about 63 degrees to either side of the way ahead, 1.8 m off. The one
        // behind is nearer at 1.6 m and is still spared, so the angle decides.
        HealthHandler[] beside = [Actor(new(-1.6f, 0, 0.8f), Tough), Actor(new(1.6f, 0, 0.8f), Tough)];
        Point(new(0, 1, 9));
        Click();
        PlayUntil(ahead.hasTakenDamage);
        Assert.Equal(blade.getDamage(), ahead.getTotalDamage());
        // Each victim takes the full damage; it isn't divided among them.
        Assert.All(beside, one => Assert.Equal(blade.getDamage(), one.getTotalDamage()));
        Assert.False(behind.hasTakenDamage());
    }

    /// <param name="front">Metres to an enemy in front, or 0 if there is none. A blow reaches those within 2.7 m.</param>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1.6f, true)]
    [InlineData(2.9f, false)]
    public void ABlowInACrowdTurnsToAnEnemyBehindOnlyIfItReachesNobodyInFront(float front, bool hasFront)
    {
        EnterWithBlade();
        var behind = Actor(new(0.3f, 0, -1.6f), Tough);
        for (int i = 0; i < 2; i++)
            Actor(new(4, 0, i), Tough); // the player doesn't lunge in a crowd
        // At 1.6 m the enemy in front is within reach and keeps the blow. At 2.9 m he is too far
        // and counts as little as none.
        if (front > 0)
            Actor(new(0, 0, front), Tough);
        Point(new(0, 1, 9));
        RunSeconds(0.2f);
        var reach = level.player!.GetInChildren<AimIndicatorMelee>()!.transform;
        // The fan shows the choice before the click: less than 90 degrees from z means forwards.
        Assert.Equal(hasFront, MathF.Abs(Headings.Between(0, reach.heading)) < 90);
        Click();
        RunSeconds(0.4f);
        Assert.Equal(!hasFront, behind.hasTakenDamage());
        RunSeconds(0.4f);
        // By the end of the blow the player has turned to where it was aimed, to within one
        // degree.
        Assert.InRange(MathF.Abs(Headings.Between(level.player!.transform.heading, trigger.GetLastAimingAngle())), 0, 1);
    }

    [Fact]
    public void WithTheKeyTheFirstBlowGoesToAnEnemyWhoIsStillComing()
    {
        EnterWithBlade();
        // About 4 m away, so beyond the reach of a blow, and far off the direction of the pointer.
        Actor(new(-4, 0, -0.5f), Tough);
        Point(new(0, 1, 9));
        Click(Key.Space);
        PlayUntil(blade.isFiring);
        // A few frames for the turn, which need not be complete when the blow starts.
        RunFrames(3);
        Assert.True(IsFacing(Headings.Of(new(-4, 0, -0.5f))));
    }

    [Fact]
    public void ABlowThrowsItsVictimsBackTheWayThePlayerFaces()
    {
        EnterWithBlade();
        var victim = Actor(new(1, 0, 1.2f), Tough, configure: static body =>
        {
            body.Add<Agent>();
            // The controller is switched off so that the enemy's own steering doesn't change the
            // velocity measured below.
            body.Add<AIController>(static mind => mind.enabled = false);
        });
        Point(new(0, 1, 9));
        Click();
        PlayUntil(victim.hasTakenDamage);
        // The dot product takes only the part of the velocity along the player's forward
        // direction, in metres per second.
        Assert.InRange(Vector3.Dot(victim.Get<Agent>()!.velocity, level.player!.transform.forward), 7, 8.5f);
    }

    [Fact]
    public void ABlowGoesToADazedGiantAndNotToAWalkerBesideIt()
    {
        EnterWithBlade();
        // The giant is about 3.2 m away and the walker 1.5 m, so choosing the nearest would hit
        // the walker.
        HealthHandler giant = Actor(new(-3, 0, 1), Tough), walker = Actor(new(1.5f, 0, -0.3f), Tough);
        giant.isDazedGiant = true;
        Point(new(-3, 1, 1));
        Click();
        PlayUntil(giant.hasTakenDamage);
        Assert.False(walker.hasTakenDamage());
    }

    private void EnterWithBlade(CharacterIds who = CharacterIds.CHARACTER_ASSAULT_RIFLE)
    {
        Enter(who);
        Click(Key.Q);
        // Checked here, so that a failed change of weapon doesn't appear later as a puzzling fault
        // of the blade.
        Assert.True(WeaponSwitchHandler.IsMeleeWeaponEquiped());
    }
}
