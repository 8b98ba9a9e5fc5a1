using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Content.Sounds;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Celebrates a won mission: after the victory come its stars, boxes and rewards.</summary>
public sealed partial class ResultsScreenHandler : VictoryScreen
{
    /// <summary>A player with a smaller share of health left looks relieved.</summary>
    private const float CloseFightHealth = 0.35f;

    private const float VictorySeconds = 5, SpringSeconds = 0.5f, JingleSeconds = 9;

    // In seconds since the report has opened
    private const float StarsFrom = 1, StarsApart = 0.2f, StarPop = 0.2f, BoxesFrom = 2;

    // In seconds since the step before: the rewards appear, are counted together, and the doubler adds its coins.
    private const float RewardsGrow = 0.25f, CountAfter = 1.4f, CountSeconds = 1;

    /// <summary>
    /// Seconds in which screens at the end of a mission ignore input, so that a press meant for the fight chooses nothing.
    /// </summary>
    public const float DeafSeconds = 1;

    private ResultScreenChestsFoundHandler _boxes = null!;
    private MissionSummary? _summary;

    /// <summary>The filled chest that the player opens next.</summary>
    private List<ChestHaul> _chest = [];

    private static GameData game => GameData.Instance;

    protected override string title => _summary is { lost: > 0 } won && won.lost == won.defended
        ? Localizer.text("SUMMARY_WON_LOSS") : game.run.mission.GetHeadline(game.run.difficultyLevel);

    /// <summary>
    /// The mission's name and duration, and what became of the people that had to be defended. With a timed star, the duration is that
    /// star's time.
    /// </summary>
    protected override string ending
    {
        get
        {
            float seconds = _summary!.stars.FirstOrDefault(static star =>
                !star.wasObtained && star.condition.hasTimer())?.condition.GetTimeElapsed() ?? _summary.seconds;
            string won = string.Format(Localizer.text("SUMMARY_WON_MISSION"), game.run.title,
                FinishMissionStarCondition.WriteTaken(seconds));
            return _summary.lost == 0 ? won
                : $"{won} · {string.Format(Localizer.text("SUMMARY_SURVIVORS"), _summary.defended - _summary.lost, _summary.defended)}";
        }
    }

    /// <summary>The leader's pose: relieved after a close fight, triumphant with all stars, otherwise content.</summary>
    protected override Posture posture =>
        Fight.leader?.Get<HealthHandler>() is { } health && health.getHealthPercentage() < CloseFightHealth
            ? Posture.Relief
        : _summary!.stars.Any() && _summary.stars.All(static star => star.wasObtained || star.isWonNow) ? Posture.Triumph
        : Posture.Contentment;

    /// <summary>Ends the mission with this screen or the failure screen.</summary>
    public void showResults(MissionSummary results)
    {
        _summary = results;
        Scenes.Find<CinemaStripes>()?.Open();
        if (results.isWon)
        {
            FillChest();
            Open();
            return;
        }
        AudioManager.Instance?.playMusic(SoundIds.MUSIC_FAIL_JINGLE);
        LevelController.Instance!.HideDisplays();
        FailureScreenHandler.ShowFailure();
    }

    /// <summary>The back key does nothing here; only the buttons lead on.</summary>
    public override void Back() { }

    protected override Pace GetPace() => new(lastLook: 2, DeafSeconds, VictorySeconds, SpringSeconds, victoryFrom: 2.5f, reportFrom: 1);

    protected override void Lay(SceneObject canvas)
    {
        base.Lay(canvas);
        canvas.Add<PlayMusic>(static calm => (calm.music, calm.delay, calm.fadeIn) = (Music.Quiet, JingleSeconds, true));
    }

    protected override void LayReport(SceneObject report)
    {
        var won = _summary!;
        float rewardsFrom = BoxesFrom + (won.boxes.Any(static box => box.now) ? 1 : 0);
        // Without boxes or stars, the rest moves down.
        var rows = AddRows(report, alignment: 1);
        if (won.stars.Any())
            AddStars(rows, won);
        float countFrom = rewardsFrom + RewardsGrow + CountAfter;
        AddRewards(rows, won, rewardsFrom, countFrom);
        if (game.unlocks.IsKnown(Unlock.Ranks))
            AddRank(rows, won.rank, won.rankExperience, won.experience, delay: countFrom);
        AddBoxes(rows, won);
        buttons = report.AddRect("Buttons", Place.AlongBottom(0, ButtonsHeight), line => AddChoices(line, won)).Add<Group>();
        show.FadeIn(countFrom + CountSeconds * (IsDoubled(won) ? 2 : 1), buttons, 1, Ease.OutExpo);
    }

    protected override void Update()
    {
        if (_coinsForFilm != null)
            OfferMoreCoins();
    }

    protected override void SkipReport()
    {
        base.SkipReport();
        _boxes.Complete();
    }

    private void AddStars(SceneObject rows, MissionSummary won)
    {
        var tiles = rows.AddTiles("Stars", ReportParts.RowOf(ReportParts.TileHeight));
        float at = StarsFrom;
        foreach (var star in won.stars)
        {
            bool isMine = star.wasObtained || star.isWonNow;
            var tile = tiles.AddBox(ReportParts.TileOf(3, ReportParts.TileHeight), isMine ? Look.Tile : Look.Wall, 12).sceneObject;
            tile.AddIcon(Icons.Star.full, Place.Top(0, 24, 100, 100), Look.Line);
            var what = tile.AddText(star.condition.getDescription(), Lettering.StrongBody.At(23), Place.Fill(16, 132, 16, 12),
                isMine ? Look.Bone : Look.Soft);
            (what.wraps, what.align, what.level) = (true, TextAlign.Center, TextLevel.Middle);
            if (!star.wasObtained && star.condition.hasTimer())
                tile.AddText(FinishMissionStarCondition.WriteTaken(star.condition.GetTimeElapsed()), Lettering.StrongBody,
                    Place.TopLeft(18, 30), Look.Soft);
            if (!isMine)
                continue;
            var lit = tile.AddIcon(Icons.Star.solid, Place.Top(0, 24, 100, 100)).sceneObject;
            if (star.wasObtained)
                continue;
            var tag = tile.AddTag(Localizer.text("STAR_NEW"), Place.TopRight(14, 14), Look.Lamp, 18).transform.parent!.sceneObject;
            show.Reveal(at, lit, StarPop, from: 3).PlaySound(at, SoundIds.SOUND_RESULTS_PANEL_STAR_1 + star.index)
                .Reveal(at + StarPop, tag, 0);
            at += StarsApart;
        }
    }

    /// <summary>Adds the rewards, the most valuable last. All are counted at the same time.</summary>
    private void AddRewards(SceneObject rows, MissionSummary won, float from, float countFrom)
    {
        var (row, tiles) = rows.AddRewards(Localizer.text("REWARDS"));
        show.Reveal(from, row, RewardsGrow);
        int experience = game.unlocks.IsKnown(Unlock.Ranks) ? won.experience : 0;
        int hunterPoints = game.unlocks.IsKnown(Unlock.HunterPoints) ? won.hunterPoints : 0;
        int others = new[] { experience, hunterPoints, won.tickets, won.cards.Count, won.gems }.Count(static amount => amount > 0);
        var place = ReportParts.TileOf(others + 1, ReportParts.RewardHeight);
        if (Add(Icons.Experience.solid, experience, "SUMMARY_EXPERIENCE") is { } gained && won.hasWatch)
            gained.AddWatchTag(Place.TopRight(8, -16));
        Add(Icons.Hunt.solid, hunterPoints, "HUNTER_POINTS");
        AddCoins(tiles, place, won, countFrom);
        Add(Icons.Ticket.solid, won.tickets, "TICKETS");
        Add(won.cards.Count == 1 ? Pictures.Of(won.cards.Keys.Single()) : Icons.Cards.solid, won.cards.Values.Sum(), "CARDS");
        Add(Icons.Gem.solid, won.gems, "GEMS");

        SceneObject? Add(Sprite picture, int amount, string label)
        {
            if (amount <= 0)
                return null;
            var (tile, text) = tiles.AddCounted(place, picture, Localizer.count(label, amount));
            show.Count(countFrom, text, 0, amount, CountSeconds);
            return tile;
        }
    }

    /// <summary>Adds the tile of the coins. It counts them, and once more what the doubler adds to them.</summary>
    private void AddCoins(SceneObject tiles, Place place, MissionSummary won, float at)
    {
        (var tile, _coins) = tiles.AddCounted(place, Icons.Coin.solid, Localizer.count("COINS", won.coins));
        if (won.hasWatch && won.coins > 0)
            tile.AddWatchTag(Place.TopRight(8, -16));
        bool isDoubled = IsDoubled(won);
        show.Count(at, _coins, 0, isDoubled ? won.coinsOnce : won.coins, CountSeconds);
        if (!isDoubled)
            return;
        at += CountSeconds;
        var doubler = tile.AddRect("Doubler", Place.TopRight(won.hasWatch ? 96 : 8, -16, 60, 36),
            badge => badge.AddTag($"×{won.coinsFactor}", Place.Right(0, 0), Look.Lamp));
        show.Reveal(at, doubler, 0)
            .Swell(at, doubler, 0.15f)
            .Count(at, _coins, won.coinsOnce, won.coins, CountSeconds);
    }

    /// <summary>Whether the coins are counted twice, to show what the doubler adds.</summary>
    private static bool IsDoubled(MissionSummary won) => won.coinsFactor > 1 && won.coins > 0;

    private void AddBoxes(SceneObject rows, MissionSummary won)
    {
        var plate = rows.AddBox(ReportParts.RowOf(ReportParts.PlateHeight), Look.Wall, 12).sceneObject;
        plate.LineUp(40, left: 28, right: 28);
        plate.AddText(Localizer.text("SUPPLY_BOXES"), Lettering.Label);
        _boxes = plate.AddRect<ResultScreenChestsFoundHandler>("Boxes", Place.AlongTop(0, 48)).Grow();
        _boxes.FoundChestsFooterTextRef = plate.AddText("", Lettering.Body, color: Look.Soft);
        _boxes.ShowChestsFound(won.boxes, BoxesFrom);
        plate.SetActive(won.boxes.Length > 0);
    }

    private void AddChoices(SceneObject line, MissionSummary won)
    {
        line.LineUp(Gap);
        if (hasExtras && won.stars.Any(static star => !star.wasObtained && !star.isWonNow))
            line.AddButton(Localizer.text("AGAIN"), ButtonKind.Ordinary, Place.Left(0, 0, 260, ButtonsHeight), replayMission,
                static face => face.icon = Icons.Replay).WithKey(Key.R, PadButton.North);
        line.AddSpace();
        if (hasExtras && won.coins > 0 && AdsManager.inst != null!)
            AddMoreCoins(line);
        var open = line.AddButton(Localizer.text("OPEN_CHEST"), ButtonKind.Main, Place.Left(0, 0, 392, ButtonsHeight),
            continuePressed, static face => face.size = 34).WithKey(Key.Enter, PadButton.South).sceneObject;
        if (!game.lessons.areBasicsDone)
            TutorialHandHandler.Create(open).setUIPosition(open, aside: 0.35f);
    }

    /// <summary>New players are offered only the chest until the tutorial is completed.</summary>
    private static bool hasExtras => game.lessons.areBasicsDone;

    /// <summary>
    /// Grants the chest that ends every won mission. This is the frame in which the mission was settled, so one save has all its rewards.
    /// </summary>
    private void FillChest()
    {
        _chest = ChestHaul.Fill([Chests.MissionChest], mostTokens: _summary!.isFirstTime ? 0 : 1);
        _ = ChestOpeningPanelHandler.Instance; // laid out now, so that it opens without a delay
    }

    private void continuePressed()
    {
        game.GameSession.ReturnedToMenuAfterFailure = false;
        Close();
        ChestOpeningPanelHandler.Open(_chest);
    }

    private static void replayMission() => game.RestartMission();
}
