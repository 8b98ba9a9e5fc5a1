using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests the magazine and its messages.</summary>
public sealed class AmmunitionTests : PlayerTest
{
    [Fact]
    public void AHeldTriggerFiresAgainWhenTheMagazineIsFull()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        RunSeconds(5.3f);
        Assert.True(magazine.IsMagEmpty);
        while (magazine.IsMagEmpty || !gun.isFiring())
            RunFrames(1);
        Assert.Equal(1, magazine.GetConsequentShotNumber());
        Assert.InRange(CountShots(3), 5, 30);
    }

    [Fact]
    public void TheMessageAboutAnEmptyMagazineEndsWithTheSwitchToTheBlade()
    {
        Enter();
        var (banner, note) = (level.player!.Get<IngameTextHandler>()!, magazine.note!);
        string empty = Localizer.text("PLAYER_MAG_EMPTY");
        Input.Set(PointerButton.Left, true);
        for (int i = 0; i < 600 && !banner.isSaying(empty); i++)
            RunFrames(1);
        Input.Set(PointerButton.Left, false);
        Assert.Equal((true, false), (banner.isSaying(empty), note.text == empty));
        Click(Key.Q);
        Assert.False(banner.isSaying(empty));
    }

    [Fact]
    public void AmmunitionFillsTheMagazineOfAGunWithoutAReserve()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        RunSeconds(5.3f);
        Input.Set(PointerButton.Left, false);
        Assert.True(magazine.IsMagEmpty);
        int full = magazine.GetConsequentShotNumber();
        int reserve = magazine.GetTotalAmmoSegments();
        magazine.GiveAmmo(4);
        Assert.Equal((false, reserve), (magazine.IsMagEmpty, magazine.GetTotalAmmoSegments()));
        Assert.Equal(full - 4, magazine.GetConsequentShotNumber());
        magazine.GiveAmmo(99);
        Assert.Equal(0, magazine.GetConsequentShotNumber());
    }

    [Fact]
    public void AGunWithLimitedAmmunitionReloadsFromItsReserve()
    {
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        int all = magazine.GetTotalAmmoSegments();
        Click();
        RunSeconds(3);
        Assert.Equal(all - 1, magazine.GetTotalAmmoSegments());
        Assert.Equal(0, magazine.GetConsequentShotNumber());
    }

    [Fact]
    public void AVictoryFillsTheMagazineAtOnce()
    {
        Enter();
        Click();
        while (!magazine.IsReloading)
            RunFrames(1);
        level.NoticeVictory();
        level.player!.Get<PlayerController>()!.disablePlayer(isTutorial: false);
        Assert.Equal((0, false, false), (magazine.GetConsequentShotNumber(), magazine.IsReloading, magazine.enabled));
    }

    [Fact]
    public void APlayerWithoutAmmunitionGetsAHintAndCanShootAgainWithFoundAmmunition()
    {
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        magazine.GiveAmmo(-magazine.GetTotalAmmoSegments());
        var banner = level.player!.Get<IngameTextHandler>()!;
        string help = string.Format(Localizer.text("PLAYER_OUT_OF_AMMUNITION"), "Q");
        RunSeconds(12);
        Assert.True(banner.isSaying(help));
        var gun = level.player!.Get<PlayerShootingHandler>()!;
        gun.equipWeapon(WeaponConfig.getSpecs(WeaponIds.ROCKET_BATTERY)!);
        gun.equipWeapon(GameData.Instance.getActiveWeapon());
        magazine.GiveAmmo(2);
        RunSeconds(3);
        Assert.Equal((false, false), (magazine.IsMagEmpty, banner.isSaying(help)));
        Click();
        RunSeconds(1);
        Assert.Equal(1, magazine.GetTotalAmmoSegments());
    }

    [Fact]
    public void AmmunitionDroppedByEnemiesFliesToThePlayer()
    {
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        new SceneObject("Drops").Add<AmmoDropOnDeathHandler>(drops => drops.CampaignDropChance = 1);
        var enemy = Actor(new(2.5f, 0, 0));
        RunFrames(2);
        int before = magazine.GetTotalAmmoSegments();
        Hit(enemy, 99);
        RunSeconds(3);
        Assert.Equal(before + 1, magazine.GetTotalAmmoSegments());
    }
}
