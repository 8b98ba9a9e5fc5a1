using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The report after a won live event. The league's rewards come in a chest, which bursts when the player claims them.</summary>
public sealed partial class LiveEventSuccessScreenController : VictoryScreen
{
    /// <summary>Scale from which the title and the panels at the end of a live event spring in.</summary>
    public const float SpringFrom = 2.5f;

    /// <summary>How far an amount swells when it has grown.</summary>
    public const float Punch = 0.15f;

    private const float LastLook = 3, VictorySeconds = 2.85f, SpringSeconds = 0.35f;

    // In seconds: the appearance of each reward, that of one from the chest, and of a button after the chest.
    private const float RewardPop = 0.3f, TreasurePop = 0.5f, ButtonPop = 0.35f;

    private const float RewardsFrom = 0.35f, RewardsApart = 0.25f, ButtonsAfter = 0.5f, ButtonsFade = 0.25f;

    /// <summary>The buttons wait no longer for the league's answer.</summary>
    private const float LeagueWaitSeconds = 4;

    private readonly EventSummary _summary = LiveEventModeController.Instance!.summary!;
    private readonly RunTiles _run;
    private SceneObject? _page, _coins;
    private float _patientUntil;
    private bool _hasOfferedRevive, _hasOfferedFilm;

    /// <summary>What the rows of the report show of the league.</summary>
    private (Rewards?, bool, bool, League.State) _shown;

    public LiveEventSuccessScreenController() => _run = new(_summary);

    protected override string title => _run.title;
    protected override string ending => _run.ending;

    protected override Posture posture => _run.isWorthNothing ? Posture.Defeat : _summary.hasFallen ? Posture.Relief
        : _summary.isNewBest ? Posture.Triumph : Posture.Contentment;

    private static GameData game => GameData.Instance;

    private bool waitsForLeague =>
        _summary is { hasLeague: true, rewards: null, isLeagueOut: false } && Time.realNow < _patientUntil;

    private (Rewards?, bool, bool, League.State) league => (_summary.rewards, _summary.isLeagueOut, waitsForLeague, League.state);

    /// <summary>Presses the report's main button. Does nothing while the victory is shown.</summary>
    public override void Back()
    {
        if (report != null && buttons.isInteractable)
            TakeAll();
    }

    protected override Pace GetPace() => new(
        _summary.hasFallen ? 0 : LastLook, ResultsScreenHandler.DeafSeconds, VictorySeconds, SpringSeconds, SpringFrom, SpringFrom);

    protected override void LayReport(SceneObject report)
    {
        _patientUntil = Time.realNow + LeagueWaitSeconds;
        AddRank(report, _summary.rank, _summary.rankExperience, _summary.experience, XpLevelProgressHandler.EnabledDelay);
        LayRows();
    }

    protected override void Update()
    {
        if (report != null && !_isBursting && _shown != league)
            Refresh();
    }

    /// <summary>Builds the report's rows anew, and shows them without their animation.</summary>
    private void Refresh()
    {
        show.Complete();
        BeginShow();
        LayRows();
        show.Complete();
    }

    private void LayRows()
    {
        _shown = league;
        var before = _page;
        _page = report!.AddRect("Page", Place.Fill());
        var rows = AddRows(_page, alignment: 0);
        RunTiles.AddFight(endingLine);
        _run.AddTo(rows);
        float end = showsChest ? AddChest(rows) : AddRewards(rows);
        MoveRank(rows);
        SceneObject.Destroy(before);
        if (!_run.isStage && _run.AddKeys(rows, countsNew: !isChestClosed) is { } keys && !isChestClosed)
            show.InsertCallback(end, () => keys.row.value = keys.value);
        buttons = _page.AddRect("Buttons", Place.AlongBottom(0, ButtonsHeight), line => AddChoices(line, end)).Add<Group>();
        if (waitsForLeague)
            (buttons.alpha, buttons.isInteractable) = (0, false);
        else
            show.FadeIn(end, buttons, ButtonsFade);
    }

    /// <summary>Moves the rank's row into the new rows, so that the rank goes on counting.</summary>
    private void MoveRank(SceneObject rows)
    {
        var row = rows.AddRect("Rank", ReportParts.RowOf(ReportParts.PlateHeight));
        rankRow.transform.SetParent(row.transform, keepWorldPlace: false);
    }

    /// <summary>Adds the rewards, which appear one after the other. A chest gives keys and cups first.</summary>
    /// <returns>The time at which the buttons can follow.</returns>
    private float AddRewards(SceneObject rows)
    {
        List<(IconSet icon, int amount, string label, int turn, SoundIds sound)> rewards = [];
        if (_summary.rewards is { } league)
        {
            Offer(Icons.Coin, league.CoinsAmount, "COINS", 2, SoundIds.SOUND_RESULTS_PANEL_STAR_3);
            Offer(Icons.Gem, league.GemsAmount, "GEMS", 3, SoundIds.SOUND_RESULTS_PANEL_STAR_2);
            Offer(PriceButtons.IconOf(league.keyKind), league.KeyAmount, "KEYS", 0, SoundIds.SOUND_RESULTS_PANEL_STAR_1);
            Offer(Icons.Trophy, league.EventTrophiesAmount, "CUPS", 1, SoundIds.SOUND_RESULTS_PANEL_STAR_2);
        }
        Offer(Icons.Experience, _summary.experience, "SUMMARY_EXPERIENCE", 4);
        int others = _summary.stageReward == null ? 0 : 1, all = rewards.Count + others, columns = Math.Max(3, all);
        var tiles = rows.AddRewards(all > 0 ? Localizer.text("REWARDS") : "").tiles;
        var place = ReportParts.TileOf(columns, ReportParts.RewardHeight);
        float from = _isChestOpen ? 0 : RewardsFrom,
            apart = _isChestOpen ? TreasurePop : RewardsApart, pop = _isChestOpen ? TreasurePop : RewardPop;
        if (_summary.stageReward is { } prize)
        {
            var tile = tiles.AddEntry(place, RewardTile.Of(prize).picture, 96, prize.GetName(), Localizer.text("STAGE_REWARD"));
            if (prize is PlayerRewardSC && ShopSubscription.isRunning)
                tile.AddWatchTag(Place.TopRight(8, -16));
            show.Reveal(from, tile, pop, ease: Ease.OutBack);
        }
        for (int i = 0; i < rewards.Count; i++)
        {
            var (icon, amount, label, turn, sound) = rewards[i];
            int before = _isChestOpen ? rewards.Count(other => other.turn < turn) : i + others;
            float at = from + before * apart;
            var (tile, text) = tiles.AddCounted(place, icon.solid, Localizer.count(label, amount));
            show.Reveal(at, tile, pop, ease: Ease.OutBack).Count(at, text, 0, amount).PlaySound(at, sound);
            if (icon == Icons.Coin)
                _coins = tile;
            if (icon == Icons.Experience && ShopSubscription.isRunning)
                show.Swell(at, tile.AddWatchTag(Place.TopRight(8, -16)).transform.parent!.sceneObject, Punch);
        }
        return from + all * apart + ButtonsAfter;

        void Offer(IconSet icon, int amount, string label, int turn, SoundIds sound = SoundIds.SOUND_NONE)
        {
            if (amount > 0)
                rewards.Add((icon, amount, label, turn, sound));
        }
    }

    /// <param name="from">The time at which the buttons appear. After the chest they grow one after the other.</param>
    private void AddChoices(SceneObject line, float from)
    {
        line.LineUp(Gap);
        bool takesGems = false;
        if (_summary.hasFallen && !_run.isStage && !_isChestOpen && LiveEventModeController.Instance!.CanRevive()
            && ReviveOffers.AddOne(line, Localizer.text("GET_UP_GO_ON"), Place.Left(0, 0, 372, ButtonsHeight), GetUp, _hasOfferedRevive))
        {
            _hasOfferedRevive = true;
            takesGems = !ReviveOffers.hasFilm;
        }
        if (!isChestClosed && _summary.canDoubleCoins
            && SWRVE.GetPlatformSpecificResourceAttribute("AdsRewardedVideos", "DoubleCoinsEnabled", true))
            takesGems |= !AddDoubling(line, from);
        line.AddSpace();
        if (!isChestClosed && !_run.isStage)
            Grow(line.AddButton(Localizer.text("AGAIN"), ButtonKind.Ordinary, Place.Left(0, 0, 232, ButtonsHeight), PlayAgain,
                static face => face.icon = Icons.Replay).WithKey(Key.R, PadButton.West), from + ButtonPop);
        Grow(line.AddButton(Localizer.text(isChestClosed ? "CLAIM" : "CONTINUE"), ButtonKind.Main, Place.Left(0, 0, 400, ButtonsHeight),
            TakeAll, static face => face.size = 34).WithKey(Key.Enter, PadButton.South), from + ButtonPop);
        ShowGems(takesGems);
    }

    /// <summary>
    /// Adds the button that doubles the coins for a film or, if none is available, for gems. Returns whether it is for a film.
    /// </summary>
    private bool AddDoubling(SceneObject buttons, float from)
    {
        int gems = SWRVE.GetPlatformSpecificResourceAttribute("AdsRewardedVideos", "doubleCoinsGemsCost", 20);
        bool isForFilm = InternetConnectionManager.isConnected && CityNews.HasFilm(AdsPos.DoubleReward)
            && !game.IsRewardedVideoDisabledForGems(gems);
        if (isForFilm && !_hasOfferedFilm)
        {
            game.purchases.NoteOfferedFilm();
            _hasOfferedFilm = true;
        }
        int coins = _summary.rewards!.Value.CoinsAmount;
        if (!isForFilm)
        {
            // It has no key: the one for the news must never spend gems.
            Grow(buttons.AddPriceButton(string.Format(Localizer.text("RESULTS_DOUBLECOINS"), Utils.FormatCount(coins)), Price.Gems(gems),
                Place.Left(0, 0, NewsOffer.Width, ButtonsHeight), DoubleCoins), from + ButtonPop);
            return false;
        }
        var offer = NewsOffer.Add(buttons, ButtonsHeight, PadButton.North, DoubleForFilm);
        offer.ShowGain(coins);
        Grow(offer, from);
        return true;
    }

    private void Grow(Component button, float at)
    {
        if (_isChestOpen)
            show.Reveal(at, button.sceneObject, ButtonPop, ease: Ease.OutBack);
    }

    private void DoubleForFilm() => CityNews.Play(AdsPos.DoubleReward, () =>
    {
        DoubleCoins();
        game.purchases.NoteWatchedFilm();
    }, onNoAds: Refresh);

    private void DoubleCoins()
    {
        _summary.DoubleCoins();
        Refresh();
        if (_coins.IsAlive() && !Motion.isReduced)
            _coins.transform.PunchScale(new Vector3(Punch), 0.45f, 0).InRealTime();
    }

    /// <summary>Handles the main button: opens the chest, or leaves the screen.</summary>
    private void TakeAll()
    {
        if (isChestClosed)
            ClaimRewards();
        else
            Leave();
    }

    private void GetUp(bool isLimited)
    {
        SceneObject.Destroy(sceneObject);
        LiveEventModeController.Instance!.revivePlayer(isLimited);
    }

    private void PlayAgain()
    {
        if (SceneChange.isTransitioning)
            return;
        Time.scale = 1;
        LiveEventsController.Instance!.PlayLiveEvent(_summary.mode.tournament);
    }

    private void Leave()
    {
        if (SceneChange.isTransitioning)
            return;
        if (!_run.isStage)
            AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_SHOW);
        game.GameSession.ReturnedToMenuAfterFailure = false;
        PauseScreenHandler.Leave();
    }
}
