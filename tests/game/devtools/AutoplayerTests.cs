using Grimsquad.Devtools;

namespace Grimsquad.Tests.Devtools;

public sealed class AutoplayerTests : WholeGameFixture
{
    /// <summary>Starts a new game and gets to the second mission by presses alone: through results, a chest and the menu.</summary>
    [Fact]
    public void TheAutoplayerGetsFromMissionToMission()
    {
        GameScenes.Register();
        Chance.Seed(1);
        Scenes.Load(SceneNames.First);
        var player = new Autoplayer(missions: 2);
        while (!World.isQuitting)
        {
            player.Act();
            World.Frame(1 / 60f);
        }
        Assert.Equal([(1, "won"), (2, "won")], player.road.Select(static entry => (entry.number, entry.result)));
        Assert.Empty(new[] { "ChestOpeningPanelHandler", "TutorialManager", "CharactersPanelHandler",
            "PlanetDetailsPopup" }.Except(player.road[1].screens));
        Assert.True(game.cards.LevelOf(game.loadout.character.Id) > 0);
    }
}
