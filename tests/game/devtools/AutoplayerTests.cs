using Grimsquad.Devtools;

namespace Grimsquad.Tests.Devtools;

public sealed class AutoplayerTests : WholeGameFixture
{
    private readonly List<string> _misfits = [];

    /// <summary>
    /// Starts a new game and gets to the second mission by presses alone: through results, a chest and the menu. Meanwhile, texts that don't
    /// fit are reported. In this language with long words, the only one is the test's own.
    /// </summary>
    [Fact]
    public void TheAutoplayerGetsFromMissionToMissionAndAllTextsFit()
    {
        CryptoPrefs.SetString("PlayerLanguage", "ru");
        Log.written += CollectMisfits;
        Launch.isAutoplay = true;
        try
        {
            GameScenes.Register();
            Chance.Seed(1);
            Scenes.Load("Screens");
            AddMisfit();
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
            Assert.StartsWith("ru, ", Assert.Single(_misfits));
            Assert.Contains("\"Too long\" reaches", _misfits[0]);
        }
        finally
        {
            Launch.isAutoplay = false;
            Log.written -= CollectMisfits;
            Localizer.Instance.loadStrings("en");
        }
    }

    private static void AddMisfit() => Canvas.Create("Test", static canvas =>
    {
        canvas.Get<Canvas>()!.takesFocus = false;
        canvas.AddBox(Place.TopLeft(0, 0, 40, 20), Look.Wall, 0).sceneObject.AddText("Too long", Lettering.Small, Place.TopLeft(0, 0));
    }).SurviveScenes();

    private void CollectMisfits(LogLevel level, string text)
    {
        if (level == LogLevel.Warning && text.Contains(": \""))
            _misfits.Add(text);
    }
}
