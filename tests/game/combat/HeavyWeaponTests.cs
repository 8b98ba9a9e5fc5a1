/*
 * Plays short fights with heavy and special weapons through simulated input and checks what the
 * shots do and what the display shows. A test that needs a certain character sets who before
 * EnterWith; from then on gun and magazine give the state of the player's weapon. Point aims,
 * Input.Set holds the trigger until it is set to false, and PlayUntil lets the game run until a
 * condition holds. A special weapon comes either directly through equipWeapon or as a pickup from
 * Armoury, which also tests the way back to the player's own gun.
 */
using Grimsquad.Combat;
using Grimsquad.Content;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests weapons that burst or jump on, and those that are found in a mission.</summary>
public sealed class HeavyWeaponTests : GearFixture
{
    /// <summary>
    /// Given to actors that must outlast long fire, so that no target dies before its damage is
    /// measured.
    /// </summary>
    private const float Tough = 100000;

    [Fact]
    public void ALevelShotBreaksACrateOfAmmunition()
    {
        EnterWith();
        var crate = Pickups.Supplies.Create(new Vector3(0, 0, 6));
        RunFrames(2);
        Point(crate.transform.position + new Vector3(0, 0.5f, 0));
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => !crate.IsAlive());
        List<AmmoPickupHandler> boxes = [];
        Scenes.FindAll(boxes);
        Assert.NotEmpty(boxes);
    }

    [Fact]
    public void LightningJumpsOnAndDividesItsDamage()
    {
        who = CharacterIds.CHARACTER_BLACK_MALE;
        EnterWith();
        // left and right are 2.5 away from first (1.5 aside and 2 behind). aside is nearer, at
        // about 2.2, but stands in front of first, so the test fails if lightning simply jumps to
        // whoever is closest.
        HealthHandler first = Actor(new(0, 0, 4), Tough), left = Actor(new(-1.5f, 0, 6), Tough),
            right = Actor(new(1.5f, 0, 6), Tough), aside = Actor(new(1.6f, 0, 2.5f), Tough);
        Point(new(0, 1, 4));
        Input.Set(PointerButton.Left, true);
        PlayUntil(() =>
        {
            Point(new(0, 1, 4)); // the camera draws back from the crowd
            // Damage worth more than 20 shots is awaited, so that a single hit hardly sways the
            // ratio below.
            return first.getTotalDamage() > 20 * gun.getDamage();
        });
        Assert.All((HealthHandler[])[left, right],
            one => Assert.InRange(one.getTotalDamage() / first.getTotalDamage(), 0.4f, 0.55f));
        Assert.False(aside.hasTakenDamage());
    }

    [Fact]
    public void AGunThatWarmsUpShowsItsWarmthInPlaceOfTheMagazine()
    {
        who = CharacterIds.CHARACTER_MACHINE_GUN;
        EnterWith();
        var warmth = gun.machineGunWarmUpBar!.Get<WarmthDisplay>()!;
        Assert.Equal((true, false), Plates());
        Point(new(0, 1, 8));
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => warmth.note.text == Localizer.text("GUN_IS_WARM"));
        Input.Set(PointerButton.Left, false);

        // Q changes to the melee weapon, which has neither warmth nor magazine to show; the second
        // click brings the gun and its warmth back.
        Click(Key.Q);
        Assert.Equal((false, false), Plates());
        Click(Key.Q);
        Assert.Equal((true, false), Plates());
        gun.equipWeapon(WeaponConfig.getSpecs(WeaponIds.ROCKET_BATTERY)!);
        Assert.Equal((false, true), Plates());

        (bool, bool) Plates() => (warmth.sceneObject.activeSelf, magazine.GetRootObject()!.activeSelf);
    }

    [Fact]
    public void AShellThatMeetsAWallBurstsThere()
    {
        EnterWith();
        new SceneObject("Wall", wall => wall.transform.position = new(0, 1.5f, 5)).Add<BoxCollider>(box => box.size = new(8, 3, 1));
        // The wall's face is at z = 4.5 and the aim lies behind it. The target stands 1.5 beside
        // the line of fire and 1 before the wall, about 1.8 from the impact, so a burst has to
        // reach him.
        var cornered = Actor(new(1.5f, 0, 3.5f), Tough);
        gun.equipWeapon(WeaponConfig.getSpecs(WeaponIds.FRAG_MORTAR)!);
        Point(new(0, 1, 8));
        Input.Set(PointerButton.Left, true);
        PlayUntil(cornered.hasTakenDamage);
    }

    [Theory]
    [InlineData(WeaponIds.ROCKET_BATTERY, CharacterIds.CHARACTER_GRENADE_LAUNCHER)]
    [InlineData(WeaponIds.ROCKET_BATTERY, CharacterIds.CHARACTER_MACHINE_GUN)]
    [InlineData(WeaponIds.FRAG_MORTAR, CharacterIds.CHARACTER_FLAMETHROWER)]
    public void AFoundHeavyWeaponGivesWayToThePlayersOwnWhenItIsEmpty(WeaponIds found, CharacterIds leader)
    {
        who = leader;
        EnterWith();
        // Noted before the pickup, because both must be found again once the heavy weapon is
        // empty.
        var (own, left) = (gun.weaponId, magazine.GetTotalAmmoSegments());
        HealthHandler[] crowd = [Actor(new(0, 0, 8), Tough), Actor(new(1.5f, 0, 8.5f), Tough), Actor(new(-1.5f, 0, 8.5f), Tough)];
        // The melee weapon is in hand when the pickup comes, so the later check shows that finding
        // a gun also puts it away.
        Click(Key.Q);
        (found == WeaponIds.FRAG_MORTAR ? Armoury.Mortar : Armoury.Rockets).Create(new(0, 0, -2));
        PlayUntil(() => gun.weaponId == found);
        Assert.False(WeaponSwitchHandler.IsMeleeWeaponEquiped());
        Assert.Equal(WeaponConfig.getSpecs(found)!.initialAmmo, magazine.GetTotalAmmoSegments());

        RunFrames(2);
        Assert.Equal(Localizer.text(found == WeaponIds.FRAG_MORTAR ? "MORTAR" : "ROCKETS"), magazine.note!.text);

        magazine.GiveAmmo(2); // goes to the player's own gun
        Point(new(0, 1, 8));
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => gun.weaponId == own);
        // Compared as soon as the own gun is back, since the trigger is still held and would soon
        // use up ammunition.
        Assert.Equal(left + 2, magazine.GetTotalAmmoSegments());
        PlayUntil(() => crowd.All(static one => one.hasTakenDamage()));

        // The player's own gun shoots as before.
        var next = Actor(new(0, 0, 4), Tough);
        // This target was added after the change of weapon, so damage to it shows that firing goes
        // on.
        Point(new(0, 1, 4));
        PlayUntil(next.hasTakenDamage);
    }

    [Theory]
    [InlineData(CharacterIds.CHARACTER_MACHINE_GUN)] // has to warm up
    [InlineData(CharacterIds.CHARACTER_FLAMETHROWER)]
    public void AHeldTriggerGoesOnWithAFoundWeaponAndThenWithThePlayersOwn(CharacterIds leader)
    {
        who = leader;
        EnterWith();
        var own = gun.weaponId;
        Actor(new(0, 0, 6), Tough);
        Point(new(0, 1, 6));
        // Pressed once and not released until the end: both changes of weapon have to carry the
        // held trigger over.
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => gun.isFiring());
        Armoury.Rockets.Create(new(0, 0, -2));
        PlayUntil(() => gun.weaponId == WeaponIds.ROCKET_BATTERY);
        int found = magazine.GetTotalAmmoSegments();
        // Half a second is the limit for the first shot, so the found weapon may not wait for a
        // new press.
        PlayUntil(() => magazine.GetTotalAmmoSegments() < found, seconds: 0.5f);
        PlayUntil(() => gun.weaponId == own);
        // Three seconds leave room for a gun that must warm up again.
        PlayUntil(() => gun.isFiring(), seconds: 3);
    }

    [Fact]
    public void AFoundWeaponKeepsItsRangeAndDoesMoreDamageInLaterMissions()
    {
        EnterWith();
        var found = WeaponConfig.getSpecs(WeaponIds.ROCKET_BATTERY)!;
        gun.equipWeapon(found);
        // The expected damage is the configured value times the mission's multiplier, while the
        // range is expected exactly as configured.
        Assert.Equal((found.damage * game.getHealthDifficultyMultiplier(), found.range), (gun.getDamage(), gun.getRange()));
    }

    [Fact]
    public void TheMessageAboutAnEmptyGunDisappearsWhenTheGunIsExchanged()
    {
        EnterWith();
        gun.equipWeapon(WeaponConfig.getSpecs(WeaponIds.FRAG_MORTAR)!);
        magazine.Say("PLAYER_MAG_EMPTY");
        Assert.Equal(Localizer.text("PLAYER_MAG_EMPTY"), magazine.note!.text);
        gun.equipWeapon(game.getActiveWeapon());
        RunFrames(2);
        Assert.Equal("", magazine.note.text);
    }
}
