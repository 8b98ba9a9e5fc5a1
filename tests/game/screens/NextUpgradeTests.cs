using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

public sealed class NextUpgradeTests : MenuFixture
{
    [Fact]
    public void AMissionsChestLeadsToTheLeadersUpgradeAndFromThereToTheNextMission()
    {
        OpenMenu();
        game.lessons.Learn(Lesson.Chest);
        var leader = game.loadout.character;
        int level = game.cards.LevelOf(leader.Id);
        game.cards.Add(leader.Id, leader.GetMissingTokensForCurrentLevel());
        game.purse.coins.Add(leader.upgradePrice.amount, "");
        Enter(static () => game.startMission(2));
        ChestOpeningPanelHandler.OpenAtOnce(ChestHaul.Fill([Chests.MissionChest]));
        string offer = string.Format(Localizer.text("MENU_UPGRADE"), leader.GetName());
        PlayUntil(() =>
        {
            List<ButtonFace> faces = [];
            Scenes.FindAll(faces);
            return faces.Exists(face => face.label.text == offer);
        });
        RunFrames(10);
        Press(Key.U);
        RunUntil(static () => MenuStateManager.Instance != null);
        RunFrames(10);
        Assert.IsType<CharactersPanelHandler>(panels.currentActivePanel);
        PlayUntil(static () => !SceneChange.isTransitioning);

        Press(Key.U);
        Assert.Equal(level + 1, game.cards.LevelOf(leader.Id));
        RunSeconds(1);
        Press(Key.Enter);
        Assert.NotNull(Scenes.Find<PlanetDetailsPopup>());
    }
}
