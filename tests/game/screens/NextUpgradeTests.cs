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
        ChestOpeningPanelHandler.Open(ChestHaul.Fill([Chests.MissionChest]));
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

    [Fact]
    public void TheSameKeyUpgradesOneCardAfterTheOther()
    {
        OpenMenu();
        player.tokens.Clear();
        Skill[] cards = [game.loadout.character, VantorSkills.Grenade, VantorSkills.Minefield];
        int[] levels = Array.ConvertAll(cards, card => game.cards.LevelOf(card.Id));
        foreach (var card in cards)
        {
            game.cards.Add(card.Id, card.GetMissingTokensForCurrentLevel());
            game.purse.coins.Add(card.upgradePrice.amount, "");
        }
        Press(Key.Digit2);
        for (int press = 0; press < 2 * cards.Length - 1; press++)
            Press(Key.U);
        Assert.Equal(levels.Select(static level => level + 1), cards.Select(card => game.cards.LevelOf(card.Id)));
    }
}
