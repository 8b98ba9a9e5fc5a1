using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Content.Sounds;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>
/// Celebrates a won mission: first the victory, then stars, boxes and rewards one after the other. Any press skips the rest.
/// All rewards are saved before the screen opens.
/// </summary>
public sealed partial class ResultsScreenHandler : GameScreen
{
    private const float Width = 1148, Gap = 12;

    /// <summary>A player with a smaller share of health left looks relieved.</summary>
    private const float CloseFightHealth = 0.35f;

    // In seconds of real time; times of the report count from its opening
    private const float VictorySeconds = 5, JingleSeconds = 9, SpringSeconds = 0.5f, ReportRise = 0.35f;
    private const float BoxesFrom = 2, StarsFrom = 1, StarsApart = 0.2f, StarPop = 0.2f, RewardsGrow = 0.25f, CountAfter = 1.4f,
        DoublerAfter = 1;

    /// <summary>The scales from which the victory and the report spring into place.</summary>
    private readonly float _victoryFrom = SWRVE.GetResourceAttribute("Results", "VictoryFrom", 10f),
        _reportFrom = SWRVE.GetResourceAttribute("Results", "ReportFrom", 5.5f);

    /// <summary>The scale by which a badge swells when it appears.</summary>
    private readonly float _badgePunch = SWRVE.GetResourceAttribute("Results", "BadgePunch", 1.15f);

    private readonly List<(Image star, SceneObject tag, float at, int index)> _newStars = [];
    private readonly List<Counter> _counters = [];
    private SceneObject _victory = null!, _report = null!, _rewards = null!, _leader = null!;
    private Group _buttons = null!, _reportGroup = null!;
    private Text _title = null!;
    private XpLevelProgressHandler _rank = null!;
    private ResultScreenChestsFoundHandler _boxes = null!;
    private float _clock;

    /// <summary>Seconds after which the buttons work, the rewards are shown, and their amounts are counted.</summary>
    private float _endsAt, _rewardsFrom, _countedFrom;
    private int _starsHeard;
    private MissionSummary? summary;
    private SceneObject? _watch, _doubler;

    private bool isReportOpen => _report.activeSelf;

    /// <summary>
    /// Seconds in which screens at the end of a mission ignore input, so that a press meant for the fight chooses nothing.
    /// </summary>
    public static float deafSeconds => SWRVE.GetResourceAttribute("Results", "DeafSeconds", 0f);

    /// <summary>Headlines for missions in a row. The third suits the third mission, which is about generators.</summary>
    private static readonly string[] WonTitles =
    [
        "SUMMARY_WON_STREET", "SUMMARY_WON_CITY", "SUMMARY_WON", "SUMMARY_WON_TOMORROW", "SUMMARY_WON_PIGEONS", "SUMMARY_WON_KETTLE",
        "SUMMARY_WON_SWEEP", "SUMMARY_WON_SHUTTERS", "SUMMARY_WON_QUIET", "SUMMARY_WON_SUPPER", "SUMMARY_WON_BUSES", "SUMMARY_WON_NIGHT",
    ];

    private static string wonTitle => Localizer.text(WonTitles[GameData.Instance.GetSessionDifficulty() % WonTitles.Length]);

    /// <summary>The leader's pose: relieved after a close fight, triumphant with all stars, otherwise content.</summary>
    private Posture posture =>
        LevelController.Instance?.player?.Get<HealthHandler>() is { } health && health.getHealthPercentage() < CloseFightHealth
            ? Posture.Relief
        : summary!.stars.Any() && summary.stars.All(static star => star.wasObtained || star.isWonNow) ? Posture.Triumph
        : Posture.Contentment;

    /// <summary>Ends the mission with this screen or the failure screen.</summary>
    public void showResults(MissionSummary results)
    {
        bool success = results.isWon;
        summary = results;
        if (success)
            FillChest();
        AudioManager.Instance?.playMusic(success ? SoundIds.MUSIC_VICTORY_JINGLE : SoundIds.MUSIC_FAIL_JINGLE);
        LevelController.Instance!.HideDisplays();
        Scenes.Find<CinemaStripes>()?.Open();
        if (success)
            Open();
        else
            FailureScreenHandler.ShowFailure();
    }

    /// <summary>The back key does nothing here; only the buttons lead on.</summary>
    public override void Back() { }

    protected override void Lay(SceneObject canvas)
    {
        var won = summary!;
        Reports.AddShade(canvas, GoOn);
        _victory = canvas.AddRect("Victory", Place.Fill(), banner =>
        {
            _title = banner.AddText(wonTitle, Lettering.Screen.At(120), Place.Center(0, -40));
            banner.AddText(DescribeDuration(won), Lettering.Label, Place.Center(0, 60), Look.Soft);
        });
        _leader = canvas.AddRect("Leader", Place.Left(30, 40, 660, 900));
        _leader.Add<Image>(image => (image.sprite, image.takesPointer) = (Pictures.Photograph(posture, 660, 900), false));
        _report = canvas.AddRect("Report", Place.Right(32, 0, Width, 944), report =>
        {
            _reportGroup = report.Add<Group>();
            // Without boxes or stars, the rest moves down.
            bool hasBoxes = won.boxes.Length > 0;
            report.AddRect("Rows", Place.TopLeft(0, hasBoxes ? 0 : 108, Width, 688), rows =>
            {
                float top = won.stars.Any() ? 0 : 216;
                rows.AddText(wonTitle, Lettering.Screen.At(76), Place.TopLeft(0, top + 44));
                rows.AddText(DescribeDuration(won), Lettering.Label.At(27) with { weight = FontWeight.Medium },
                    Place.TopLeft(3, top + 112), Look.Soft);
                AddStars(rows, won);
                AddRewards(rows, won);
                _rank = XpLevelProgressHandler.Create(rows, Place.TopLeft(0, 580, Width, 96));
            });
            AddBoxes(report, hasBoxes);
            _buttons = report.AddRect("Buttons", Place.AlongBottom(0, 104), buttons => AddChoices(buttons, won)).Add<Group>();
        });
        _leader.Add<SoftEnable>(leader => leader.ReferenceCanvasGroup = _reportGroup);
        _gems = CurrencyDisplayHandler.AddGems(canvas, isLeft: true);
        _gems.SetActive(false);
        _report.Add<LinkActiveState>(link => link.linkedObjects = [_leader]);
        _report.Add<LinkActiveState>(link => (link.linkedObjects, link.IsStateNegated) = ([_victory], true));
        _report.SetActive(false);
        AudioManager.Instance?.playSound(SoundIds.SOUND_VICTORY_PANEL);
        canvas.Add<PlayMusic>(static calm => (calm.music, calm.delay, calm.fadeIn) = (Music.Quiet, JingleSeconds, true));
    }

    /// <summary>Describes the mission's name and duration. With a timed star, the duration is that star's time.</summary>
    private static string DescribeDuration(MissionSummary won)
    {
        float seconds = won.stars.FirstOrDefault(static star =>
            !star.wasObtained && star.condition.hasTimer())?.condition.GetTimeElapsed() ?? won.seconds;
        return string.Format(Localizer.text("SUMMARY_WON_MISSION"), GameData.Instance.run.title,
            Utils.formatTime(seconds, zeroesInFront: true));
    }

    protected override void Update()
    {
        _clock += Time.realDelta;
        if (!isReportOpen)
        {
            _title.transform.localScale = new Vector3(Motion.SpringFrom(_victoryFrom, _clock / SpringSeconds));
            if (_clock >= VictorySeconds)
                displayResults();
        }
        else
            ShowReport();
    }

    /// <summary>Updates the report for the current time.</summary>
    private void ShowReport()
    {
        _reportGroup.alpha = Math.Min(1, _clock / ReportRise);
        _report.transform.localScale = new Vector3(Motion.SpringFrom(_reportFrom, _clock / SpringSeconds));
        _rewards.transform.localScale =
            new Vector3(Ease.Spring.At(Motion.isReduced && _clock > _rewardsFrom ? 1 : (_clock - _rewardsFrom) / RewardsGrow));
        LightStars();
        foreach (var counter in _counters)
            counter.ShowAt(_clock);
        if (_watch is { activeSelf: false } && _clock >= _countedFrom - CountAfter)
            ShowBadge(_watch);
        if (_doubler is { activeSelf: false } && _clock >= _countedFrom + DoublerAfter)
            ShowDoubler(_doubler);
        if (_coinsForFilm != null)
            OfferMoreCoins();
        _buttons.isInteractable = _clock >= _endsAt;
        _buttons.alpha = Ease.OutExpo.At(_clock - _endsAt);
    }

    private void GoOn()
    {
        if (!isReportOpen && _clock >= deafSeconds)
            displayResults();
        else if (isReportOpen && _clock < _endsAt)
            Skip();
    }

    private void displayResults()
    {
        _clock = 0;
        _report.SetActive(true);
        _boxes.ShowChestsFound(summary!.boxes, BoxesFrom);
        _endsAt = summary.boxes.Any(static box => box.now) ? 4.5f : 3.5f;
        (_rewardsFrom, _countedFrom) = (_endsAt + 0.5f, _endsAt + 0.5f + RewardsGrow + CountAfter);
        foreach (var counter in _counters)
            counter.startsAt = _countedFrom;
        _rank.Show(summary.rank, summary.rankExperience, summary.experience, _countedFrom);
        AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_SHOW);
        ShowReport();
    }

    private void Skip()
    {
        (_clock, _starsHeard) = (Math.Max(_endsAt, _countedFrom + 2 * DoublerAfter), int.MaxValue);
        _boxes.Complete();
        _rank.Complete();
    }

    private void LightStars()
    {
        int lit = 0;
        foreach (var (star, tag, at, index) in _newStars)
        {
            float age = _clock - at;
            star.sceneObject.SetActive(age >= 0);
            tag.SetActive(age >= StarPop);
            if (age < 0)
                continue;
            star.transform.localScale = new Vector3(Motion.SpringFrom(3, age / StarPop));
            if (++lit <= _starsHeard)
                continue;
            _starsHeard = lit;
            AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_STAR_1 + index);
        }
    }

    private void AddStars(SceneObject report, MissionSummary won)
    {
        float width = (Width - 2 * Gap) / 3;
        foreach (var star in won.stars)
        {
            bool isMine = star.wasObtained || star.isWonNow;
            var tile = report.AddBox(Place.TopLeft(star.index * (width + Gap), 160, width, 196),
                isMine ? Look.Tile : Look.Wall, 12).sceneObject;
            tile.AddIcon(Icons.Star.full, Place.Top(0, 24, 100, 100), Look.Line);
            var lit = tile.AddIcon(Icons.Star.solid, Place.Top(0, 24, 100, 100));
            lit.sceneObject.SetActive(star.wasObtained);
            var what = tile.AddText(star.condition.getDescription(), Lettering.StrongBody.At(23), Place.Fill(16, 132, 16, 12),
                isMine ? Look.Bone : Look.Soft);
            (what.wraps, what.align, what.level) = (true, TextAlign.Center, TextLevel.Middle);
            if (!star.wasObtained && star.condition.hasTimer())
                tile.AddText(FinishMissionStarCondition.Write((int)star.condition.GetTimeElapsed()), Lettering.StrongSmall,
                    Place.TopLeft(18, 30), Look.Soft);
            if (!star.isWonNow)
                continue;
            var tag = tile.AddBox(Place.TopRight(14, 14, 88, 32), Look.Lamp, 6).sceneObject;
            tag.AddText(Localizer.text("NEW"), Lettering.Tag, Place.Center(0, 0), Look.LampInk);
            _newStars.Add((lit, tag, StarsFrom + _newStars.Count * StarsApart, star.index));
        }
    }

    private void AddRewards(SceneObject report, MissionSummary won)
    {
        _rewards = report.AddRect("Rewards", Place.TopLeft(0, 376, Width, 192));
        _rewards.AddText(Localizer.text("REWARDS"), Lettering.Label, Place.TopLeft(0, 24));
        List<(Sprite picture, int amount, string label)> rewards = [(Icons.Coin.solid, won.coins, "COINS")];
        Offer(Icons.Gem.solid, won.gems, "GEMS");
        Offer(Icons.Ticket.solid, won.tickets, "TICKETS");
        Offer(Icons.Experience.solid, won.experience, "SUMMARY_EXPERIENCE");
        Offer(won.cards.Count == 1 ? Pictures.Of(won.cards.Keys.Single()) : Icons.Cards.solid, won.cards.Values.Sum(), "CARDS");
        Offer(Icons.Hunt.solid, won.hunterPoints, "HUNTER_POINTS");
        float width = (Width - (rewards.Count - 1) * Gap) / rewards.Count;
        for (int i = 0; i < rewards.Count; i++)
        {
            var (picture, amount, label) = rewards[i];
            var (tile, counter) = _rewards.AddCounted(Place.TopLeft(i * (width + Gap), 60, width, 132), picture, amount,
                Localizer.text(label), _countedFrom);
            _counters.Add(counter);
            bool isOfCoins = i == 0;
            if (won.hasWatch && amount > 0 && (isOfCoins || picture == Icons.Experience.solid))
            {
                var watch = tile.AddWatchTag(Place.TopRight(8, -16)).transform.parent!.sceneObject;
                if (isOfCoins)
                    (_watch = watch).SetActive(false);
            }
            // The menu doesn't show the doubler before the shop opens, so until then the coins simply count.
            if (!isOfCoins || won.coinsFactor == 1 || won.coins == 0 || !MenuUnlocks.IsOpen(MenuUnlocks.Shop))
                continue;
            counter.to = won.coinsOnce;
            // Beside the watch's tag there is only room for the factor.
            string factor = won.hasWatch ? $"×{won.coinsFactor}" : $"{Localizer.text("DOUBLER_TITLE")} ×{won.coinsFactor}";
            _doubler = tile.AddRect("Doubler", Place.TopRight(won.hasWatch ? 96 : 8, -16, 60, 36),
                badge => badge.AddTag(factor, Place.Right(0, 0), Look.Lamp));
            _doubler.SetActive(false);
        }

        void Offer(Sprite picture, int amount, string label)
        {
            if (amount > 0)
                rewards.Add((picture, amount, label));
        }
    }

    /// <summary>Counts the doubled coins on from the plain amount.</summary>
    private void ShowDoubler(SceneObject badge)
    {
        ShowBadge(badge);
        (_counters[0].from, _counters[0].to, _counters[0].startsAt) = (summary!.coinsOnce, summary.coins, _countedFrom + DoublerAfter);
    }

    private void ShowBadge(SceneObject badge)
    {
        badge.SetActive(true);
        if (!Motion.isReduced)
            badge.transform.PunchScale(new Vector3(_badgePunch), 0.5f, 3).InRealTime();
    }

    private void AddBoxes(SceneObject report, bool areShown)
    {
        var plate = report.AddBox(Place.TopLeft(0, 688, Width, 96), Look.Wall, 12).sceneObject;
        var name = plate.AddText(Localizer.text("SUPPLY_BOXES"), Lettering.Label, Place.Left(28, 0));
        _boxes = plate.AddRect<ResultScreenChestsFoundHandler>("Boxes",
            Place.Left(28 + TextLayout.Measure(name.text, name.size, name.weight) + 40, 0, 400, 48),
            boxes => boxes.FoundChestsFooterTextRef = plate.AddText("", Lettering.Body, Place.Right(28, 0), Look.Soft));
        plate.SetActive(areShown);
    }

    private void AddChoices(SceneObject buttons, MissionSummary won)
    {
        var open = buttons.AddButton(Localizer.text("OPEN_CHEST"), ButtonKind.Main, Place.BottomRight(0, 0, 450, 104), continuePressed,
            static face => face.size = 34).WithKey(Key.Enter, PadButton.South);
        if (!GameData.Instance.isTutorialCompleted())
            TutorialHandHandler.Create(buttons).setUIPosition(open.sceneObject, aside: 0.35f);
        if (hasExtras && won.coins > 0 && AdsManager.inst != null!)
            AddMoreCoins(buttons, Place.BottomRight(450 + Gap, 0, 400, 104));
        if (hasExtras && won.stars.Any(static star => !star.wasObtained && !star.isWonNow))
            buttons.AddButton(Localizer.text("AGAIN"), ButtonKind.Ordinary, Place.BottomLeft(0, 0, 260, 104), replayMission,
                static face => face.icon = Icons.Replay).WithKey(Key.R, PadButton.North);
    }

    /// <summary>New players are offered only the chest until the tutorial is completed.</summary>
    private static bool hasExtras => GameData.Instance.isTutorialCompleted();

    /// <summary>Grants the chest that ends every won mission. Its contents are saved before it is opened.</summary>
    private void FillChest()
    {
        var opening = ChestOpeningPanelHandler.Instance;
        opening.ChestsConfigs = [Chests.MissionChest];
        opening.ForcedTokensCount = summary!.isFirstTime ? 0 : 1;
        opening.GrantAll();
    }

    private void continuePressed()
    {
        GameData.Instance.GameSession.ReturnedToMenuAfterFailure = false;
        Close();
        ChestOpeningPanelHandler.Instance.Open();
    }

    private static void replayMission() => GameData.Instance.RestartMission();
}
