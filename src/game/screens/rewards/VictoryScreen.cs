using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Celebrates a won mission or live event: first the victory, then a report beside the leader's picture. A press skips the rest of either.
/// All rewards are saved before the screen opens, or as soon as the league answers.
/// </summary>
public abstract class VictoryScreen : GameScreen
{
    /// <summary>The report's width, into which its title has to fit.</summary>
    public const float Width = 1148;

    public static readonly Lettering TitleLettering = Lettering.Screen.At(76);

    /// <summary>The gap between the report's rows and between tiles.</summary>
    internal const float Gap = 12;

    /// <summary>Height of the buttons below the report, and the gap above them.</summary>
    protected const float ButtonsHeight = 104, ButtonsGap = 56;

    private const float VictoryFade = 0.15f, ReportFade = 0.35f;

    /// <summary>Seconds in which a second press belongs to a double click, and does nothing.</summary>
    private const float DoubleClick = 0.25f;

    private Pace _pace;
    private SceneObject _victory = null!, _leader = null!;
    private SceneObject? _gems;

    /// <summary>Darkens the scene behind the report. The victory itself is seen in full light.</summary>
    private Group _shade = null!;
    private float _skippableFrom;

    /// <summary>The timing of the screen, in seconds of real time, and the sizes from which its parts spring into place.</summary>
    /// <param name="lastLook">Seconds before the victory, in which the fight can still be seen.</param>
    /// <param name="locked">Seconds in which a press doesn't skip the victory, as it may be meant for the fight.</param>
    protected readonly record struct Pace(float lastLook, float locked, float victory, float spring, float victoryFrom, float reportFrom);

    /// <summary>The steps that are running: those of the victory, then those of the report.</summary>
    protected Sequence show { get; private set; } = null!;

    /// <summary>Null until the victory is over.</summary>
    protected SceneObject? report { get; private set; }

    /// <summary>The player's rank in the report; null while the player doesn't know ranks.</summary>
    protected XpLevelProgressHandler? rank { get; private set; }

    /// <summary>The report's row with the rank, and with what the next ranks bring.</summary>
    protected SceneObject rankRow { get; private set; } = null!;

    /// <summary>The line below the report's title. What is added to it stands at the right.</summary>
    protected SceneObject endingLine { get; private set; } = null!;

    /// <summary>The choices below the report.</summary>
    protected Group buttons { get; set; } = null!;

    protected abstract string title { get; }

    /// <summary>What was won, and how long it took.</summary>
    protected abstract string ending { get; }

    protected abstract Posture posture { get; }

    protected abstract Pace GetPace();

    /// <summary>Builds the report, and adds its steps to the show.</summary>
    protected abstract void LayReport(SceneObject report);

    protected override void Lay(SceneObject canvas)
    {
        _pace = GetPace();
        var page = canvas.Add<Group>();
        canvas.AddRect("Skip", Place.Fill(), static area => area.Add<TouchArea>()).Add<Button>(static button => button.takesFocus = false)
            .WithKey(Key.Enter, PadButton.South).onClick.Bind(GoOn);
        _shade = canvas.AddRect<Image>("Shade", Place.Fill(), static image => (image.color, image.endColor, image.isSideways) =
            (Look.Night.WithAlpha(0.35f), Look.Night.WithAlpha(0.94f), true)).sceneObject.Add<Group>();
        (_shade.alpha, _shade.blocksPointer) = (0, false);
        _leader = canvas.AddIcon(Pictures.Photograph(posture, 660, 1080), Place.Left(30, 0, 660, 1080)).sceneObject;
        _leader.SetActive(false);
        SceneObject headline = null!;
        _victory = canvas.AddRect("Victory", Place.Fill(), banner =>
        {
            banner.AddRect<Image>("Sky", Place.AlongTop(0, 520), static sky =>
                (sky.color, sky.endColor, sky.takesPointer) = (Look.Night.WithAlpha(0.85f), Look.Night.WithAlpha(0), false));
            headline = banner.AddText(title, Lettering.Screen.At(120), AbovePlayer(-60)).sceneObject;
            banner.AddText(ending, Lettering.Label, AbovePlayer(40), Look.Bone);
        });
        SkipHint.Add(canvas, () => canSkip && (report == null || buttons.alpha == 0));
        BeginShow(_pace.locked);
        show.FadeIn(_pace.lastLook, page, VictoryFade)
            .Reveal(_pace.lastLook, headline, _pace.spring, _pace.victoryFrom)
            .InsertCallback(_pace.lastLook, Announce)
            .InsertCallback(_pace.lastLook + _pace.victory, displayResults);

        // The camera shows him at the same share of the height in windows of any shape.
        static Place AbovePlayer(float y) => Place.Center(0, y) with { anchorMin = new(0.5f, 0.75f), anchorMax = new(0.5f, 0.75f) };
    }

    /// <summary>Starts new steps in place of the last ones.</summary>
    /// <param name="locked">Seconds in which a press doesn't skip them.</param>
    protected void BeginShow(float locked = 0)
    {
        show = Reveals.Begin(this);
        _skippableFrom = Time.realNow + locked;
    }

    /// <summary>Skips the rest of the report's steps.</summary>
    protected virtual void SkipReport()
    {
        bool wereOpen = buttons.isInteractable;
        show.Complete();
        rank?.Complete();
        if (wereOpen || !buttons.isInteractable)
            return;
        BeginShow();
        show.FadeIn(DoubleClick, buttons, VictoryFade);
    }

    /// <summary>Adds the column of the report's rows, which begins with the title.</summary>
    /// <param name="alignment">Where the rows stand if they don't fill the column: 0 is the top, 1 the bottom.</param>
    protected SceneObject AddRows(SceneObject report, float alignment)
    {
        var rows = report.AddRect("Rows", Place.Fill(0, 0, 0, ButtonsHeight + ButtonsGap), rows => rows.Add<ColumnLayout>(column =>
            (column.spacing, column.alignment) = (Gap, new Vector2(0, alignment))));
        var top = rows.AddRect("Title", ReportParts.RowOf(ReportParts.TitleHeight));
        top.AddText(title, TitleLettering, Place.TopLeft(0, 44));
        endingLine = top.AddLine(Place.TopLeft(3, 92, Width - 3, 40), 30);
        endingLine.AddText(ending, Lettering.Label.At(27) with { weight = FontWeight.Medium }, color: Look.Soft).Grow().minSize = 17;
        return rows;
    }

    /// <summary>
    /// Adds the player's rank, which replays the gain of experience, and a tile with a reward: that of the rank which the player has just
    /// reached, else that of a challenge if one waits, else the card of the next ranks.
    /// </summary>
    /// <param name="delay">Seconds until the gain is counted.</param>
    protected void AddRank(SceneObject parent, int before, int rankExperience, int gained, float delay)
    {
        var row = rankRow = parent.AddTiles("Rank", ReportParts.RowOf(ReportParts.PlateHeight));
        int level = GameData.Instance.Player.level;
        var (reward, at) = RankLadder.FindNext(level);
        string reason = string.Format(Localizer.text("RANK_REWARD"), at);
        if (level > before && RankLadder.RewardOf(level) is { } reached)
            (reward, reason) = (reached.given, string.Format(Localizer.text("NAME_AND_VALUE"),
                string.Format(Localizer.text("RANK_NUMBER"), level), Localizer.text("RANK_EARNED")));
        else if (GameData.Instance.unlocks.IsKnown(Unlock.Challenges) && ChallengesPanelHandler.FindBest() is { } earned)
            (reward, reason) = (earned, Localizer.text("PASS_DONE"));
        rank = XpLevelProgressHandler.Create(row, ReportParts.TileOf(3, ReportParts.PlateHeight, span: reward == null ? 3 : 2));
        rank.Show(before, rankExperience, gained, delay);
        if (reward != null)
            row.AddNext(ReportParts.TileOf(3, ReportParts.PlateHeight), reward, reason);
    }

    /// <summary>Shows the balance of gems above the title while one of the buttons costs some.</summary>
    protected void ShowGems(bool areNeeded)
    {
        if (areNeeded)
            (_gems ??= CurrencyDisplayHandler.AddGems(sceneObject, top: 20)).SetActive(true);
        else if (_gems is { activeSelf: true })
            _gems.Get<CurrencyDisplayHandler>()!.HideCounter();
    }

    private bool canSkip => Time.realNow >= _skippableFrom && show.isActive;

    private void GoOn()
    {
        if (!canSkip)
            return;
        if (report == null)
            show.Complete();
        else
            SkipReport();
    }

    private static void Announce()
    {
        LevelController.Instance!.HideDisplays();
        AudioManager.Instance?.playMusic(SoundIds.MUSIC_VICTORY_JINGLE);
        AudioManager.Instance?.playSound(SoundIds.SOUND_VICTORY_PANEL);
    }

    /// <summary>Replaces the victory with the report.</summary>
    private void displayResults()
    {
        _victory.SetActive(false);
        BeginShow(DoubleClick);
        report = sceneObject.AddRect("Report", Place.Right(32, 0, Width, 944));
        var page = report.Add<Group>();
        show.Reveal(0, report, _pace.spring, _pace.reportFrom).FadeIn(0, page, ReportFade).FadeIn(0, _shade, ReportFade);
        _leader.Add<SoftEnable>(leader => leader.ReferenceCanvasGroup = page);
        _leader.SetActive(true);
        LayReport(report);
        Fight.leader?.SetActive(false); // he would show between the report's tiles
        AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_SHOW);
    }
}
