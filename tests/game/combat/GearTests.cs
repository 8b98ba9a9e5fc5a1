using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Core;

namespace Grimsquad.Tests.Combat;

/// <summary>Gear, used by the player's own keys.</summary>
public sealed class GearTests : CombatTest
{
    private SkillSlot Slot(int index) => level.getSlot(index);
    private HealthHandler health => level.player!.Get<HealthHandler>()!;

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void AHealthPackHealsItsShareWhateverTheFrameRate(int rate)
    {
        Enter(EquipmentIds.HEALTH_PACK);
        health.setMaxHealth(200);
        health.setHealth(100);
        Press(Key.Digit1, 1 / (float)rate);
        RunFrames(5 * rate, 1f / rate);
        Assert.Equal(160, health.getHealth(), 0.01f);
        RunFrames(3 * rate, 1f / rate);
        Assert.Equal(160, health.getHealth(), 0.01f);
        Assert.True(Slot(0).isInCooldown());
    }

    [Fact]
    public void AShortPressThrowsAtTheNearestAndALongOneWhereThePointerIs()
    {
        Enter(EquipmentIds.GRENADE);
        var near = Actor(new(0, 0, 6), 1000);
        var aside = Actor(new(7, 0, 0), 1000);
        RunFrames(5);
        Press(Key.Digit1);
        RunSeconds(3);
        Assert.Equal(1000 - 45, near.getHealth());
        Assert.Equal(1000, aside.getHealth());

        Slot(0).ResetCooldownTimer();
        Point(aside.transform.position);
        Input.Set(Key.Digit1, true);
        RunSeconds(0.6f);
        Input.Set(Key.Digit1, false);
        RunSeconds(3);
        Assert.Equal(1000 - 45, aside.getHealth());
        Assert.Equal(1000 - 45, near.getHealth());
    }

    [Fact]
    public void AnAimThatIsCalledOffUsesNothingAndGivesTheGunBack()
    {
        Enter(EquipmentIds.GRENADE, EquipmentIds.TURRET);
        Point(new(4, 0, 4));
        Input.Set(Key.Digit1, true);
        RunSeconds(0.6f);
        Assert.False(TargetAimJoystickHandler.Instance!.GetInteractable());
        Assert.False(Slot(1).Get<SkillSlotAimedButton>()!.GetInteractable());
        Input.Set(PointerButton.Right, true);
        RunFrames(2);
        Input.Set(Key.Digit1, false);
        RunFrames(2);
        Assert.False(Slot(0).isInCooldown());
        Assert.True(TargetAimJoystickHandler.Instance!.GetInteractable());
        Assert.True(Slot(1).Get<SkillSlotAimedButton>()!.GetInteractable());
    }

    [Fact]
    public void ATurretFallsWhereItIsSentShootsAndBreaksInTheEnd()
    {
        Enter(EquipmentIds.TURRET);
        var enemy = Actor(new(0, 0, 9), 1000);
        Press(Key.Digit1);
        RunSeconds(5);
        Assert.InRange(enemy.getHealth(), 800, 1000 - 3 * 10);
        var turret = Scenes.Find("Turret(Clone)")!;
        Assert.True(turret.activeInHierarchy);
        RunSeconds(13);
        Assert.False(turret.activeInHierarchy);
    }

    private void Enter(params EquipmentIds[] gear)
    {
        player.boughtSkillsIds = [.. VantorSkills.SkillsDictionary.Keys];
        player.equippedActiveSkills = [.. gear, .. Enumerable.Repeat(EquipmentIds.NONE, 3 - gear.Length)];
        new SceneObject("Floor", floor =>
        {
            floor.layer = Layers.TerrainPlane;
            floor.Add<BoxCollider>(box => (box.center, box.size) = (new(0, -0.5f, 0), new(60, 1, 60)));
        });
        Navigation.Bake(1 << Layers.TerrainPlane);
        // His wounds don't close by themselves.
        SquadLeader.Enter(Vector3.Zero, CharacterIds.CHARACTER_SHOTGUN, heading: 0);
        RunFrames(3);
    }

    private static void Press(Key key, float frame = 1 / 60f)
    {
        Input.Set(key, true);
        RunFrames(2, frame);
        Input.Set(key, false);
        RunFrames(1, frame);
    }

    private static void Point(Vector3 at)
    {
        var seen = Camera.main!.WorldToScreen(at);
        Input.MovePointer(new(seen.X, seen.Y));
        RunFrames(1);
    }
}
