/*
 * Plays short scenes with simulated keys and pointer buttons and checks how many segments the
 * magazine holds, whether it reloads and what its note says. Each test calls Enter first, because
 * the banner, the magazine and the gun belong to a player in a running level. PlayUntil and the
 * Run methods then move the game on, so an input takes effect only in the frames after it. Where a
 * test ends with PlayUntil, reaching that state is itself the check. Tests with the default
 * character cover a gun without a reserve, those with the grenade launcher one with limited
 * ammunition.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests the magazine and its messages.</summary>
public sealed class AmmunitionTests : PlayerFixture
{
    /// <summary>
    /// Looked up at each use, so it belongs to the player whom Enter has put into the level. It is
    /// a different display from magazine.note.
    /// </summary>
    private IngameTextHandler banner => level.player!.Get<IngameTextHandler>()!;

    /// <summary>
    /// The magazine counts the segments used, not those left: with a magazine of 6 and 2 used, this
    /// gives 4. Found ammunition lowers the count of used ones.
    /// </summary>
    private int segmentsLeft => weapon.maxSegmentsAtATime - magazine.GetConsequentShotNumber();

    [Fact]
    public void AHeldTriggerFiresAgainWhenTheMagazineIsFull()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => magazine.IsMagEmpty);
        // Both conditions are needed: a full magazine alone would not show that the held trigger
        // works again. The count of 1 below is the first burst from the new magazine.
        PlayUntil(() => !magazine.IsMagEmpty && gun.isFiring());
        Assert.Equal(1, magazine.GetConsequentShotNumber());
    }

    [Fact]
    public void AnEmptyGunIsReloadedHoweverOftenTheTriggerIsStillHeld()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        for (int i = 0; i < 5; i++)
        {
            // The three waits follow one cycle in order: used up, reloading, done. A cycle that
            // hangs at one stage leaves its wait unmet, and five rounds show that the held trigger
            // keeps working.
            PlayUntil(() => segmentsLeft == 0);
            PlayUntil(() => magazine.IsReloading, seconds: 3);
            PlayUntil(() => !magazine.IsReloading);
        }
    }

    [Fact]
    public void TheDisplayTellsOfAnEmptyMagazineAndThenOfItsReload()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => magazine.IsMagEmpty);
        List<string> told = [];
        // Adds a text only when it differs from the last one, so a note shown for many frames
        // counts once. The wait ends at the second text, and the order of both is compared.
        PlayUntil(() =>
        {
            if (told.LastOrDefault() != magazine.note!.text)
                told.Add(magazine.note.text);
            return told.Count == 2;
        });
        Assert.Equal([Localizer.text("PLAYER_MAG_EMPTY"), Localizer.text("WEAPON_RELOADED")], told);
        Assert.True(banner.takesAsides);
        PlayUntil(() => magazine.IsMagEmpty);
        // The note may follow the state of the magazine one frame later.
        RunFrames(1);
        Assert.Equal(Localizer.text("PLAYER_MAG_EMPTY"), magazine.note!.text); // each time
    }

    [Fact]
    public void ThePlayerCanReloadWithoutWaitingForThePause()
    {
        Enter();
        Click();
        PlayUntil(() => segmentsLeft < weapon.maxSegmentsAtATime);
        Input.Set(Key.R, true);
        // The note answers the key in the next frame, but the reload itself waits for the end of
        // the running burst, hence the burst time and a tenth of a second before it is checked.
        RunFrames(1);
        Assert.Equal(Localizer.text("GUN_RELOADS"), magazine.note!.text);
        RunSeconds(weapon.fireBurstTime + 0.1f);
        Assert.True(magazine.IsReloading);

        // Another press changes nothing, and the display is free again afterwards.
        Input.Set(Key.R, false);
        // A frame with the key up is needed, or setting it down again would not be a new press.
        RunFrames(1);
        Input.Set(Key.R, true);
        PlayUntil(() => !magazine.IsReloading);
        RunFrames(2);
        Assert.Null(magazine.refilled);
    }

    [Fact]
    public void AskingForAReloadFillsTheMagazineEvenWhileTheTriggerIsHeld()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => segmentsLeft == weapon.maxSegmentsAtATime - 3);
        // Three segments are gone here. The number of bursts is kept to show that none begins
        // before the magazine is full, though the button stays down.
        int bursts = trigger.GetClickCount();
        Click(Key.R);
        // The time allows for the rest of the burst and four segments, one more than the three
        // that are missing.
        PlayUntil(() => segmentsLeft == weapon.maxSegmentsAtATime,
            seconds: weapon.fireBurstTime + 4 * weapon.perSegmentReloadTime);
        Assert.Equal(bursts, trigger.GetClickCount());
        PlayUntil(() => trigger.GetClickCount() > bursts);
    }

    [Fact]
    public void TheReloadKeyTakesTheGunFromThePlayerWithTheBlade()
    {
        Enter();
        Click();
        PlayUntil(() => segmentsLeft < weapon.maxSegmentsAtATime);
        Click(Key.Q);
        Click(Key.R);
        Assert.False(WeaponSwitchHandler.IsMeleeWeaponEquiped());
        // One click has used one segment, so the time for two is enough.
        PlayUntil(() => segmentsLeft == weapon.maxSegmentsAtATime, seconds: 2 * weapon.perSegmentReloadTime);
    }

    [Fact]
    public void FoundAmmunitionDoesNotInterruptAReload()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => magazine.IsMagEmpty);
        Input.Set(PointerButton.Left, false);
        PlayUntil(() => magazine.IsReloading);
        // The trigger has been released, so neither a shot nor a click can be the cause if the
        // reload stops here.
        magazine.GiveAmmo(1);
        Assert.True(magazine.IsReloading);
        PlayUntil(() => !magazine.IsReloading, seconds: weapon.maxSegmentsAtATime * weapon.perSegmentReloadTime);
        Assert.Equal(weapon.maxSegmentsAtATime, segmentsLeft);
    }

    [Fact]
    public void TheTriggerWaitsForNoReloadIfFoundAmmunitionHasFilledTheMagazine()
    {
        Enter();
        Click();
        PlayUntil(() => segmentsLeft < weapon.maxSegmentsAtATime);
        Click(Key.R); // the reload would begin after the burst
        magazine.GiveAmmo(weapon.maxSegmentsAtATime);
        Assert.Equal((weapon.maxSegmentsAtATime, false), (segmentsLeft, magazine.IsReloading));
        // A request left over from the key would hold the trigger back, so the shot shows that
        // filling the magazine has cancelled it.
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => segmentsLeft < weapon.maxSegmentsAtATime);
    }

    [Fact]
    public void QuickClicksDoNotInterruptTheReloadOfAnEmptyMagazine()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => magazine.IsMagEmpty);
        int bursts = trigger.GetClickCount();
        // The button is down for four frames and up for four: frames 0 to 3 of each eight are a
        // press. The wait ends with the first burst after the reload.
        PlayUntil(() =>
        {
            Input.Set(PointerButton.Left, Time.frame % 8 < 4);
            return trigger.GetClickCount() > bursts;
        });
        // One less than full means that the reload was complete before that burst. An interrupted
        // one would leave fewer.
        Assert.Equal(weapon.maxSegmentsAtATime - 1, segmentsLeft);
        // The segment of a burst counts until it is used up.
        Assert.Equal($"{weapon.maxSegmentsAtATime}", magazine.ammoText!.text);
    }

    [Fact]
    public void TheBladesDisplayTellsWhatIsLeftInTheGun()
    {
        Enter();
        Click();
        PlayUntil(() => segmentsLeft < weapon.maxSegmentsAtATime);
        Click(Key.Q);
        RunSeconds(3);
        // With a magazine of 6 this reads "5/6". The gun stays one short for the three seconds, so
        // it isn't refilled while the blade is out.
        Assert.Equal($"{weapon.maxSegmentsAtATime - 1}/{weapon.maxSegmentsAtATime}", Scenes.Find<PutAwayMagazine>()!.text.text);
    }

    [Fact]
    public void FoundAmmunitionFillsTheMagazineOfAGunWithoutAReserve()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => magazine.IsMagEmpty);
        Input.Set(PointerButton.Left, false);
        // Must stay the same: here found ammunition goes into the magazine and not into the total.
        int reserve = magazine.GetTotalAmmoSegments();
        magazine.GiveAmmo(4);
        Assert.Equal((false, 4, reserve), (magazine.IsMagEmpty, segmentsLeft, magazine.GetTotalAmmoSegments()));
        // Far more than fits; the rest is dropped at the limit of the magazine.
        magazine.GiveAmmo(99);
        Assert.Equal(weapon.maxSegmentsAtATime, segmentsLeft);
    }

    [Fact]
    public void AGunWithLimitedAmmunitionReloadsFromItsReserve()
    {
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        Click();
        PlayUntil(() => segmentsLeft < weapon.maxSegmentsAtATime);
        PlayUntil(() => segmentsLeft == weapon.maxSegmentsAtATime);
        // The total covers magazine and reserve, so the reload only moves a segment and the one
        // fired is all that is missing.
        Assert.Equal(weapon.initialAmmo - 1, magazine.GetTotalAmmoSegments());
    }

    [Fact]
    public void AVictoryFillsTheMagazineAtOnce()
    {
        Enter();
        Click();
        PlayUntil(() => magazine.IsReloading);
        // The victory comes in the middle of a reload. No frame runs before the check, so the
        // magazine must be filled within these two calls.
        level.NoticeVictory();
        level.player!.Get<PlayerController>()!.disablePlayer(isTutorial: false);
        Assert.Equal((weapon.maxSegmentsAtATime, false, false), (segmentsLeft, magazine.IsReloading, magazine.enabled));
    }

    [Fact]
    public void APlayerWithoutAmmunitionGetsAHintAndCanShootAgainWithFoundAmmunition()
    {
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        // A negative amount takes ammunition away, here all of it.
        magazine.GiveAmmo(-magazine.GetTotalAmmoSegments());
        string help = string.Format(Localizer.text("PLAYER_OUT_OF_AMMUNITION"), "Q");
        PlayUntil(() => banner.isSaying(help));
        Assert.Equal(Localizer.text("PLAYER_MAG_EMPTY"), magazine.note!.text);
        // The exchange must not bring ammunition of its own, or the two found segments would not
        // be the only ones below.
        ExchangeGun();
        magazine.GiveAmmo(2);
        PlayUntil(() => segmentsLeft == 2 && !banner.isSaying(help));
        Click();
        PlayUntil(() => magazine.GetTotalAmmoSegments() == 1);
    }

    [Fact]
    public void AGunWithoutAmmunitionFiresNothingAfterAFoundWeapon()
    {
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        magazine.GiveAmmo(-magazine.GetTotalAmmoSegments());
        ExchangeGun();
        Click();
        // Two burst lengths leave time for a shot that the exchange might have allowed.
        Assert.Equal(0, CountShots(2 * weapon.fireBurstTime));
    }

    [Fact]
    public void TheConsoleFillsUpTheReserveAfterAFoundWeaponToo()
    {
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        int full = magazine.GetTotalAmmoSegments();
        // Leaves the total below its maximum, so that both a refill by the exchange and a missing
        // refill by the console would show.
        magazine.GiveAmmo(-5);
        ExchangeGun();
        Assert.Equal(full - 5, magazine.GetTotalAmmoSegments());
        magazine.consoleAddAmmo("");
        Assert.Equal(full, magazine.GetTotalAmmoSegments());
    }

    [Fact]
    public void AmmunitionDroppedByEnemiesFliesToThePlayer()
    {
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        // A chance of 1 makes the drop certain.
        new SceneObject("Drops").Add<AmmoDropOnDeathHandler>(drops => drops.CampaignDropChance = 1);
        var enemy = Actor(new(2.5f, 0, 0));
        RunFrames(2);
        Hit(enemy, enemy.getHealth());
        // The total can rise above the initial amount, so a full gun collects too.
        PlayUntil(() => magazine.GetTotalAmmoSegments() == weapon.initialAmmo + 1);
    }

    /// <summary>Takes a found weapon, and the player's own again.</summary>
    private void ExchangeGun()
    {
        // The second call equips the active weapon afresh, which must not reset its ammunition.
        gun.equipWeapon(WeaponConfig.getSpecs(WeaponIds.ROCKET_BATTERY)!);
        gun.equipWeapon(game.getActiveWeapon());
    }
}
