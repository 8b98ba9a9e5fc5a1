using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Screens;

public sealed class MissionDisplayTests : WholeGameFixture
{
    /// <summary>In the second mission, the player carries ammunition to a helicopter.</summary>
    [Fact]
    public void ThePanelsOfADeliveryDoNotCoverEachOther()
    {
        StartFirstMission();
        SkipLessons();
        Enter(static () => game.startMission(2));
        PlayUntil(static () => LevelController.Instance!.player!.Get<CarriedItemsHandler>() != null);
        LevelController.Instance!.player!.Get<CarriedItemsHandler>()!.AddItem(new SceneObject("Goods"));
        var delivery = Scenes.Find<HeliObjectivePanelHandler>()!;
        delivery.ShowClock(true);
        MissionController.Instance!.ObjectivePopupComplete!.sceneObject.SetActive(true);
        LevelController.Instance.LendGear(EquipmentIds.GRENADE);
        RunSeconds(2);
        List<GearSlot> gear = [];
        Scenes.FindAll(gear);
        Assert.Equal(4, gear.Count);
        RectTransform[] panels =
        [
            delivery.ElementsWrapperRef, (RectTransform)delivery.clock.transform,
            .. from name in (string[])["Objectives", "Carried items", "Collected COINS", "Pause", "Magazine", "Weapon switch", "Health",
                "Completion"]
                select (RectTransform)Scenes.Find(name)!.transform,
            .. from slot in gear select slot.rectTransform,
        ];
        Assert.All(panels, static panel => Assert.True(panel.sceneObject.activeInHierarchy));
        Assert.All(gear, static slot => Assert.True(slot.rectTransform.screenRect.top < FreePart.onScreen.bottom));
        for (int one = 0; one < panels.Length; one++)
        {
            for (int other = 0; other < one; other++)
            {
                Assert.False(panels[one].screenRect.Intersects(panels[other].screenRect),
                    $"{panels[one].sceneObject.name} and {panels[other].sceneObject.name}");
            }
        }
    }
}
