using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>Shows how the mission went, and adds its experience to the profile.</summary>
public sealed class ResultsScreenHandler : GameScreen
{
    private const float Width = 1148, Gap = 12;

    private static readonly Lettering Number = new(40, FontWeight.Bold);

    /// <summary>What was shown, once the mission is over.</summary>
    public MissionSummary? summary { get; private set; }

    public void showResults(bool success)
    {
        var game = GameData.Instance;
        float seconds = game.getSessionLength();
        LevelController.Instance!.endGameEvents();
        int xp = success ? game.getSessionEnemyXp() + game.getSessionMandatoryObjectivesXp() + game.getSessionOptionalObjectivesXp() : 0;
        summary = new MissionSummary(success, game.getSessionLevel() + 1, game.getSessionKillCount(), seconds, xp, game.getPlayerLevel(), game.getPlayerXp());
        game.addXp(xp);
        game.savePlayerData(isSync: true);
        HideDisplays();
        AudioManager.Instance?.playMusic(success ? SoundIds.MUSIC_VICTORY_JINGLE : SoundIds.MUSIC_FAIL_JINGLE);
        Open();
    }

    /// <summary>Back to the menu.</summary>
    public override void Back() => PauseScreenHandler.Quit();

    protected override void Lay(SceneObject canvas) => canvas.AddRect("Summary", Place.Fill(), screen =>
    {
        var summary = this.summary!;
        var shade = screen.Add<Image>(static image => (image.color, image.endColor, image.isSideways) = (Look.Night.WithAlpha(0.55f), Look.Night.WithAlpha(0.94f), true));
        Tween.Float(0, 1, 0.4f, alpha => shade.color = Look.Night.WithAlpha(0.55f * alpha)).SetTarget(shade).InRealTime();
        screen.AddRect("Leader", Place.Left(30, 40, 660, 900)).Add<Image>(static image => image.sprite = Studio.Photograph(GameData.Instance.getSelectedCharacterId(), 660, 900, Shot.Figure));

        screen.AddRect("Report", Place.Right(36, 0, Width, 560), report =>
        {
            report.AddText(Localizer.text(summary.isWon ? "SUMMARY_WON" : "SUMMARY_LOST"), Lettering.Screen.At(72), Place.TopLeft(0, 40));
            report.AddText(string.Format(Localizer.text(summary.isWon ? "SUMMARY_WON_MISSION" : "SUMMARY_LOST_MISSION"), summary.number),
                Lettering.Label.At(26) with { weight = FontWeight.Medium }, Place.TopLeft(3, 108), Look.Soft);
            AddTile(report, 0, Icons.Skull, Utils.FormatCount(summary.kills), "SUMMARY_KILLS");
            AddTile(report, 1, Icons.Clock, Utils.timeInSecondsToHMS((long)summary.seconds, true), "SUMMARY_TIME");
            AddTile(report, 2, Icons.Experience, $"+{Utils.FormatCount(summary.experience)}", "SUMMARY_EXPERIENCE");
            AddRank(report, summary);
            AddChoices(report, summary);
        });
    });

    private static void AddTile(SceneObject report, int index, Sign sign, string number, string label)
    {
        float width = (Width - 2 * Gap) / 3;
        var tile = report.AddBox(Place.TopLeft(index * (width + Gap), 160, width, 150), Look.Tile, 12).sceneObject;
        tile.AddIcon(sign.solid, Place.Left(24, 0, 64, 64));
        tile.AddText(number, Number, Place.Left(112, -18));
        tile.AddText(Localizer.text(label), Lettering.Small, Place.Left(112, 26), Look.Soft);
    }

    private static void AddRank(SceneObject report, MissionSummary summary)
    {
        var game = GameData.Instance;
        bool hasRisen = game.getPlayerLevel() > summary.rank;
        var plate = report.AddBox(Place.TopLeft(0, 322, Width, 96), Look.Wall, 12).sceneObject;
        plate.AddText($"{Localizer.text("RANK")} {game.getPlayerLevel()}", Lettering.Label, Place.Left(28, 0), hasRisen ? Look.Lamp : Look.Bone);
        var bar = plate.AddBar(hasRisen ? 0 : (float)summary.rankExperience / game.GetCurrentRankTargetProgress(), Look.Sky, Place.Left(190, 0, 670, 28));
        (bar.ahead, bar.pale) = (game.GetCurrentRankProgress(), Look.SkyGain);
        plate.AddText($"{Utils.FormatCount(game.getPlayerXp())} / {Utils.FormatCount(game.GetCurrentRankTargetProgress())}", Lettering.Body, Place.Right(28, 0), Look.Soft);
    }

    private void AddChoices(SceneObject report, MissionSummary summary)
    {
        var game = GameData.Instance;
        (string, Action) next = ("NEXT_MISSION", () => game.startMission(game.getHighestCompletedLevel() + 2)), again = ("AGAIN", () => TransitionManager.Instance!.transitionTo(SceneNames.Game));
        var (main, other) = summary.isWon ? (next, again) : (again, next);
        report.AddButton(Localizer.text(main.Item1), ButtonKind.Main, Place.BottomRight(0, 0, 440, 104), main.Item2, static face => face.size = 34).WithKey(Key.Enter, PadButton.South);
        if (summary.isWon)
            report.AddButton(Localizer.text(other.Item1), ButtonKind.Ordinary, Place.BottomRight(440 + Gap, 0, 300, 104), other.Item2, static face => face.icon = Icons.Replay).WithKey(Key.R, PadButton.North);
        report.AddButton(Localizer.text("QUIT"), ButtonKind.Ordinary, Place.BottomLeft(0, 0, 240, 104), PauseScreenHandler.Quit).WithKey(Key.Escape, PadButton.East);
    }

    /// <summary>What was shown of the mission would only be in the way.</summary>
    private void HideDisplays()
    {
        List<Canvas> canvases = [];
        Scenes.FindAll(canvases);
        foreach (var canvas in canvases)
        {
            if (canvas.order < Get<Canvas>()!.order)
                canvas.sceneObject.SetActive(false);
        }
    }
}

/// <summary>How a mission went.</summary>
/// <param name="rank">Before the experience.</param>
public sealed record MissionSummary(bool isWon, int number, int kills, float seconds, int experience, int rank, int rankExperience);
