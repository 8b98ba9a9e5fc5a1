using Grimsquad.Devtools;

namespace Grimsquad.Tests.Devtools;

public sealed class AutoplayerTests : WholeGameTest
{
    /// <summary>From the very first start through the results, a chest and the menu into the next mission, by presses alone.</summary>
    [Fact]
    public void APlayerFindsTheWayFromMissionToMission()
    {
        Configure("""{ "Lessons": { "ExplainBlade": true } }"""); // it draws its blade when it is told to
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
        Assert.Empty(new[] { "ChestOpeningPanelHandler", "TutorialManager", "CharactersPanelHandler", "PlanetDetailsPopup" }.Except(player.road[1].screens));
        Assert.True(game.getSkillLevel(game.getSelectedCharacterSkill().Id) > 0);
    }
}
