using Grimsquad.Combat;
using Grimsquad.Content;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests weapons that burst or jump on, and those that are found in a mission.</summary>
public sealed class HeavyWeaponTests : GearTest
{
    [Fact]
    public void ALevelShotBreaksACrateOfAmmunition()
    {
        EnterWith();
        var crate = Pickups.Supplies.Create(new Vector3(0, 0, 6));
        RunFrames(2);
        Point(crate.transform.position + new Vector3(0, 0.5f, 0));
        RunSeconds(0.5f);
        Input.Set(PointerButton.Left, true);
        for (int i = 0; i < 120 && crate.IsAlive(); i++)
            RunFrames(1); // soon after it breaks, its boxes fly to the player
        Assert.False(crate.IsAlive());
        List<AmmoPickupHandler> boxes = [];
        Scenes.FindAll(boxes);
        Assert.NotEmpty(boxes);
    }

    [Fact]
    public void LightningJumpsOnAndDividesItsDamage()
    {
        who = CharacterIds.CHARACTER_BLACK_MALE;
        EnterWith();
        HealthHandler first = Actor(new(0, 0, 4), 10000), left = Actor(new(-1.5f, 0, 6), 10000),
            right = Actor(new(1.5f, 0, 6), 10000), before = Actor(new(1.6f, 0, 2.5f), 10000);
        Point(new(0, 1, 4));
        Input.Set(PointerButton.Left, true);
        RunSeconds(4);
        float hurt = 10000 - first.getHealth();
        Assert.True(hurt > 40);
        Assert.All((HealthHandler[])[left, right], one => Assert.InRange((10000 - one.getHealth()) / hurt, 0.4f, 0.55f));
        Assert.Equal(10000, before.getHealth());
    }

    [Fact]
    public void AShellThatMeetsAWallBurstsThere()
    {
        EnterWith();
        new SceneObject("Wall", wall => wall.transform.position = new(0, 1.5f, 5)).Add<BoxCollider>(box => box.size = new(8, 3, 1));
        var cornered = Actor(new(1.5f, 0, 3.5f), 10000);
        gun.equipWeapon(WeaponConfig.getSpecs(WeaponIds.FRAG_MORTAR)!);
        Point(new(0, 1, 8));
        Input.Set(PointerButton.Left, true);
        RunSeconds(0.5f);
        Input.Set(PointerButton.Left, false);
        RunSeconds(1);
        Assert.True(cornered.getHealth() < 10000);
    }

    [Theory]
    [InlineData(WeaponIds.ROCKET_BATTERY, 5, CharacterIds.CHARACTER_GRENADE_LAUNCHER)]
    [InlineData(WeaponIds.ROCKET_BATTERY, 5, CharacterIds.CHARACTER_MACHINE_GUN)]
    [InlineData(WeaponIds.FRAG_MORTAR, 8, CharacterIds.CHARACTER_FLAMETHROWER)]
    public void AFoundHeavyWeaponGivesWayToThePlayersOwnWhenItIsEmpty(WeaponIds found, int shots, CharacterIds leader)
    {
        who = leader;
        EnterWith();
        var (own, left) = (gun.weaponId, magazine.GetTotalAmmoSegments());
        HealthHandler[] crowd = [Actor(new(0, 0, 8), 10000), Actor(new(1.5f, 0, 8.5f), 10000), Actor(new(-1.5f, 0, 8.5f), 10000)];
        Click(Key.Q);
        (found == WeaponIds.FRAG_MORTAR ? Armoury.Mortar : Armoury.Rockets).Create(new(0, 0, -2));
        RunSeconds(2.5f);
        Assert.Equal(found, gun.weaponId);
        Assert.False(WeaponSwitchHandler.IsMeleeWeaponEquiped());
        Assert.Equal(shots, magazine.GetTotalAmmoSegments());

        magazine.GiveAmmo(2);
        Point(new(0, 1, 8));
        Input.Set(PointerButton.Left, true);
        for (int i = 0; i < 1200 && gun.weaponId == found; i++)
            RunFrames(1);
        Input.Set(PointerButton.Left, false);
        RunSeconds(1);
        Assert.Equal(own, gun.weaponId);
        Assert.Equal(left + 2, magazine.GetTotalAmmoSegments());
        Assert.All(crowd, static one => Assert.InRange(one.getHealth(), 8000, 9950));

        // The player's own gun shoots as before.
        var next = Actor(new(0, 0, 4), 10000);
        Point(new(0, 1, 4));
        Input.Set(PointerButton.Left, true);
        RunSeconds(2.5f);
        Assert.True(next.getHealth() < 10000);
    }

    [Fact]
    public void AFoundWeaponKeepsItsRangeAndDoesMoreDamageInLaterMissions()
    {
        EnterWith();
        var found = WeaponConfig.getSpecs(WeaponIds.ROCKET_BATTERY)!;
        gun.equipWeapon(found);
        Assert.Equal((found.damage * game.getHealthDifficultyMultiplier(), found.range), (gun.getDamage(), gun.getRange()));
    }

    [Fact]
    public void TheMessageAboutAnEmptyGunDisappearsWhenTheGunIsExchanged()
    {
        EnterWith();
        var banner = level.player!.Get<IngameTextHandler>()!;
        gun.equipWeapon(WeaponConfig.getSpecs(WeaponIds.FRAG_MORTAR)!);
        magazine.Say("PLAYER_MAG_EMPTY");
        Assert.True(banner.isSaying(Localizer.text("PLAYER_MAG_EMPTY")));
        gun.equipWeapon(GameData.Instance.getActiveWeapon());
        Assert.False(banner.isSaying(Localizer.text("PLAYER_MAG_EMPTY")));
    }
}
