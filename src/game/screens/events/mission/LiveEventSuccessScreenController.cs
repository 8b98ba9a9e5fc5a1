using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// The screen after a won live event: first the victory, then the rewards. The player owns all rewards before the screen opens, or as soon
/// as the league answers, so any press may skip the rest.
/// </summary>
public sealed class LiveEventSuccessScreenController : GameScreen
{
    private const float Width = 1148, Gap = 12;

    // Seconds of real time. Those of the report count from its opening.
    private const float LastLook = 3, VictorySeconds = 2.85f, ReportRise = 0.35f,
        RewardsFrom = ReportRise, RewardsApart = 0.25f, RewardPop = 0.3f,
        Patience = 4;

    /// <summary>Seconds in which a reward from the chest appears, and in which a button grows afterwards.</summary>
    private const float TreasurePop = 2 * RewardsApart, ButtonPop = 0.35f;

    /// <summary>
    /// Seconds in which the preview of the next chest and the buttons disappear, of the pause after that, and in which the chest bursts.
    /// </summary>
    private const float NextGoes = 0.5f, ButtonsGo = 0.25f, BeforeBurst = 0.25f, ChestGoes = 0.75f;

    /// <summary>A chest for each reward level.</summary>
    private static readonly TokenCurrencyChest[] ChestSprites = [Chests.FreeChest,
        Chests.SmallChest, Chests.MissionChest, Chests.MediumChest,
        Chests.LargeChest];

    /// <summary>Seconds in which the victory can't be skipped, and the scale from which the report springs in.</summary>
    private readonly float _lockedSeconds = SWRVE.GetResourceAttribute("EventResults", "DeafSeconds", 4.35f), _reportFrom = ReportFrom;

    private readonly List<Counter> _counters = [];
    private readonly List<(Transform thing, float at, float seconds, SoundIds sound)> _reveals = [];
    private EventSummary _summary = null!;
    private SceneObject _victory = null!, _canvas = null!;
    private SceneObject? _report, _gems, _coins, _chest, _nextChest;
    private Image _shade = null!;
    private Group _reportGroup = null!, _buttons = null!;
    private Text _title = null!;
    private XpLevelProgressHandler _rank = null!;
    private float _clock, _before, _startClock, _end;
    private bool _isBursting, _isChestOpen, _isAnnounced, _hasOfferedRevive, _hasOfferedFilm;

    /// <summary>The key windows that light up after all rewards have appeared.</summary>
    private (WindowRow row, float value)? _newKeys;
    private (Rewards?, bool, League.State) _builtFor;

    /// <summary>Scale from which the panels at the end of a live event spring in.</summary>
    public static float ReportFrom => SWRVE.GetResourceAttribute("EventResults", "ReportFrom", 2.5f);

    /// <summary>Scale to which an amount swells when it has grown.</summary>
    public static float Punch => SWRVE.GetResourceAttribute("EventResults", "Punch", 1.15f);

    /// <summary>Whether the run has earned a chest that is still closed.</summary>
    private bool isChestClosed => !_isChestOpen && _summary.rewards is { isEmpty: false };

    /// <summary>Whether a chest is shown instead of the rewards: the earned one, or the first one if the run has earned none.</summary>
    private bool showsChest => isChestClosed || _summary.rewards is { isEmpty: true };

    private TournamentGameMode mode => _summary.mode.tournament.gameMode;
    private EventMode kind => _summary.mode.kind;

    /// <summary>The run's reward level from the league or, until it answers, by the score.</summary>
    private int level => Math.Clamp(_summary.rewards?.xpLevel ?? Leagues.LevelOf(mode, _summary.score), 0, Leagues.Runs.Length);

    /// <summary>Whether the run was too short for any reward, and so isn't called a victory.</summary>
    private bool isWorthNothing => _summary.hasLeague && level == 0;

    private string title => Localizer.text(isWorthNothing ? "WON_NOTHING" : kind.wonId);

    private bool isStage => _summary.mode.tournament.isSpecialTournament;

    /// <summary>Presses the report's main button. Does nothing while the victory is shown.</summary>
    public override void Back()
    {
        if (_report != null && _buttons.isInteractable)
            TakeAll();
    }

    protected override void Lay(SceneObject canvas)
    {
        (_canvas, _summary) = (canvas, LiveEventModeController.Instance!.summary!);
        _shade = Reports.AddShade(canvas, GoOn);
        _victory = canvas.AddRect("Victory", Place.Fill(), banner =>
        {
            banner.Add<Group>();
            _title = banner.AddText(title, Lettering.Screen.At(120), Place.Center(0, -40));
            banner.AddText(HowItEnded(), Lettering.Label, Place.Center(0, 60), Look.Soft);
        });
        _clock = _before = _startClock = LastLook - SWRVE.GetResourceAttribute("LiveEvents",
            _summary.hasFallen ? "LastLookOfFallen" : "LastLook",
            LastLook);
        ShowVictory();
    }

    protected override void Update()
    {
        float before = _before; // a press may have moved the clock on
        _before = _clock += Time.realDelta;
        if (_report == null)
        {
            if (_clock >= LastLook)
                Announce();
            ShowVictory();
            if (_clock < LastLook + VictorySeconds)
                return;
            OpenReport();
        }
        if (_builtFor != (_summary.rewards, _summary.isLeagueOut, League.state))
            BuildReport();
        ShowReport(before);
    }

    /// <summary>Draws the report at the current time.</summary>
    /// <param name="before">The report's time at the previous frame.</param>
    private void ShowReport(float before)
    {
        _reportGroup.alpha = Math.Min(1, _clock / ReportRise);
        _report!.transform.localScale = new Vector3(Motion.SpringFrom(_reportFrom, _clock / ReportRise));
        foreach (var (thing, at, seconds, sound) in _reveals)
        {
            if (before < at && _clock >= at && _clock < at + seconds && sound != SoundIds.SOUND_NONE)
                AudioManager.Instance?.playSound(sound);
            if (Math.Min(before, _clock) < at + seconds) // later, other animations may change the scale
                thing.localScale = new Vector3(Motion.isReduced ? 1 : Ease.OutBack.At(Math.Clamp((_clock - at) / seconds, 0, 1)));
        }
        foreach (var counter in _counters)
            counter.ShowAt(_clock);
        if (_clock >= _end && !isChestClosed && _newKeys is { } keys)
            keys.row.value = keys.value;
        bool isReady = !_isBursting && _clock >= _end
            && (_summary.rewards != null || _summary.isLeagueOut || !_summary.hasLeague || _clock > Patience);
        _buttons.isInteractable = isReady;
        _buttons.alpha = isReady ? Math.Clamp((_clock - _end) / 0.25f, 0, 1) : _isBursting && !Motion.isReduced ? 1 : 0;
    }

    /// <summary>Hides the mission's displays and plays the victory's music.</summary>
    private void Announce()
    {
        if (_isAnnounced)
            return;
        _isAnnounced = true;
        LevelController.Instance!.HideDisplays();
        AudioManager.Instance?.playMusic(SoundIds.MUSIC_VICTORY_JINGLE);
        AudioManager.Instance?.playSound(SoundIds.SOUND_VICTORY_PANEL);
    }

    private void ShowVictory()
    {
        float since = _clock - LastLook;
        _victory.Get<Group>()!.alpha = Math.Clamp(since / 0.15f, 0, 1);
        _shade.Darken(Math.Clamp(since / 0.3f, 0, 1));
        _title.transform.localScale = new Vector3(Motion.SpringFrom(2.5f, Math.Max(0, since) / ReportRise));
    }

    private void GoOn()
    {
        if (_report != null)
        {
            _clock = Math.Max(_clock, _end);
            _rank.Complete();
        }
        else if (_clock > _startClock + _lockedSeconds)
            OpenReport();
    }

    private void OpenReport()
    {
        Announce();
        _clock = LastLook + 1;
        ShowVictory();
        _clock = 0;
        _victory.SetActive(false);
        var posture = isWorthNothing ? Posture.Defeat : _summary.hasFallen ? Posture.Relief
            : _summary.isNewBest ? Posture.Triumph : Posture.Contentment;
        _canvas.AddIcon(Pictures.Photograph(posture, 660, 900), Place.Left(30, 40, 660, 900));
        BuildReport();
        AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_SHOW);
    }

    private string HowItEnded()
    {
        var played = _summary.mode;
        string name = EventTexts.NameOf(mode), clock = Utils.formatTime(played.getActualTime(), zeroesInFront: false);
        return string.Format(Localizer.text(kind.isTimed ? "ENDED_CLEARED" : _summary.hasFallen ? "ENDED_DOWN" : isStage ? "ENDED_GOAL"
            : "ENDED_TIME"), name, clock);
    }

    /// <summary>Builds the report. It is rebuilt when the league answers.</summary>
    private void BuildReport()
    {
        _builtFor = (_summary.rewards, _summary.isLeagueOut, League.state);
        SceneObject.Destroy(_report);
        _counters.Clear();
        _reveals.Clear();
        _report = _canvas.AddRect("Report", Place.Right(32, 0, Width, 944), report =>
        {
            _reportGroup = report.Add<Group>();
            report.AddText(title, Lettering.Screen.At(76), Place.TopLeft(0, 44));
            report.AddText(HowItEnded(), Lettering.Label.At(27) with { weight = FontWeight.Medium }, Place.TopLeft(3, 112), Look.Soft);
            AddScore(report);
            AddRewards(report);
            _rank = XpLevelProgressHandler.Create(report, Place.TopLeft(0, 580, Width, 96));
            _rank.Show(_summary.rank, _summary.rankExperience, _summary.experience, XpLevelProgressHandler.EnabledDelay - _clock);
            if (_isChestOpen)
                _rank.Complete();
            if (showsChest)
                AddWatch(_rank.sceneObject, Place.TopRight(10, -14), ReportRise);
            if (!isStage)
                AddKeys(report);
            _buttons = report.AddRect("Buttons", Place.AlongBottom(0, 104), AddChoices).Add<Group>();
        });
    }

    private void AddScore(SceneObject report)
    {
        float width = (Width - 2 * Gap) / 3;
        var score = report.AddFigure(Place.TopLeft(0, 160, width, 196), Localizer.text(kind.scoreId),
            EventTexts.Write(mode, _summary.score, showFraction: !isStage), CompareWithBest(), _summary.isNewBest ? Look.Mint : Look.Soft);
        if (_summary.isNewBest)
            score.AddTag(Localizer.text("NEW_BEST"), Place.TopRight(14, 14), Look.Lamp, 18);
        if (_summary.hasLeague)
        {
            AddLeague(report, Place.TopLeft(width + Gap, 160, width, 196));
            AddLevel(report, Place.TopLeft(2 * (width + Gap), 160, width, 196));
        }
        else if (isStage)
            AddStage(report, Place.TopLeft(width + Gap, 160, 2 * width + Gap, 196));
    }

    /// <summary>Adds the place in the league, or the reason why it is unknown.</summary>
    private void AddLeague(SceneObject report, Place place)
    {
        var tile = report.AddFigure(place, EventTexts.NameLeague(), "");
        if (_summary.isLeagueOut)
        {
            tile.AddParagraph(Localizer.text("RUN_KEPT"), Lettering.StrongSmall, Place.TopLeft(24, 52, place.size.X - 48, 80));
            tile.AddButton(Localizer.text("TRY_AGAIN"), ButtonKind.Ordinary,
                Place.BottomLeft(20, 14, place.size.X - 40, 46), _summary.AskLeague,
                static face => (face.icon, face.size) = (Icons.Replay, 21)).WithKey(Key.T);
        }
        else if (_summary.rewards == null || League.state == League.State.Asking)
            tile.AddWindows(5, 0, Place.Center(0, 10, 180, 20), Look.Well).isWaiting = true;
        else if (League.own is { } own)
        {
            tile.AddText(string.Format(Localizer.text("LEAGUE_PLACE"), own.order), new Lettering(60, FontWeight.Bold),
                Place.TopLeft(24, 92, place.size.X - 48)).hasEvenDigits = true;
            tile.AddText(string.Format(Localizer.text("RUN_CUPS"), own.score),
                Lettering.StrongBody, Place.TopLeft(24, 156, place.size.X - 48),
                Look.Soft);
        }
    }

    /// <summary>Adds the completed stage and the next one.</summary>
    private void AddStage(SceneObject report, Place place)
    {
        int next = GameData.Instance.GetSpecialEventCurrentStage(), count = GameData.Instance.GetSpecialEventStagesCount();
        var tile = report.AddFigure(place, Localizer.text("STAGE_DONE"), "");
        tile.AddText(next > 1 ? string.Format(Localizer.text("LIVE_EVENT_SUMMARY_PROMOTED"), next, count) : Localizer.text("STAGES_DONE"),
            Lettering.Title, Place.TopLeft(24, 92));
        tile.AddText(string.Format(Localizer.text(kind.stageGoalId), EventTexts.Write(mode, _summary.mode.currentSpecialEventGoal)),
            Lettering.Small,
            Place.TopRight(24, 32), Look.Soft);
        tile.AddWindows(count, next > 1 ? next - 1 : count, Place.AlongBottom(24, 20, 24, 24));
    }

    /// <summary>Adds the run's reward level, and the score for the next one.</summary>
    private void AddLevel(SceneObject report, Place place)
    {
        int most = Leagues.Runs.Length;
        string all = string.Format(Localizer.text("REWARD_LEVEL_OF"), most);
        if (level == most)
        {
            var top = report.AddFigure(place, Localizer.text("REWARD_LEVEL"), "");
            var number = top.AddText($"{level}", new Lettering(60, FontWeight.Bold), Place.TopLeft(24, 92));
            top.AddText(all, Lettering.Body, Place.TopLeft(24 + number.preferredWidth + 12, 102), Look.Soft);
            top.AddText(Localizer.text("REWARD_LEVEL_TOP"), Lettering.StrongBody, Place.TopLeft(24, 156, place.size.X - 48), Look.Mint);
            return;
        }
        var tile = report.AddFigure(place, Localizer.text("REWARD_LEVEL"), $"{level}");
        tile.AddText(all, Lettering.Body, Place.TopLeft(62, 86), Look.Soft);
        int next = Leagues.ScoreOf(mode, level + 1);
        tile.AddText(string.Format(Localizer.text("REWARD_LEVEL_NEXT"), EventTexts.CoinsOf(level + 1), EventTexts.Write(mode, next)),
            Lettering.StrongBody, Place.TopLeft(24, 130, place.size.X - 48));
        tile.AddBar(kind.isTimed ? (float)next / _summary.score : (float)_summary.score / next,
            Look.Lamp, Place.AlongBottom(20, 16, 24, 24));
    }

    private string CompareWithBest()
    {
        if (_summary.previousBest < 1)
            return Localizer.text("BEST_FIRST");
        int more = Math.Abs(_summary.score - _summary.previousBest);
        string text = Localizer.text(!_summary.isNewBest ? "BEST_MISSED" : kind.isTimed ? "BEST_FASTER" : "BEST_MORE");
        return string.Format(text, EventTexts.Write(mode, more, showFraction: !isStage));
    }

    /// <summary>Adds the chest of the run's reward level and the next better one. A run without a reward shows the first chest.</summary>
    private void AddChest(SceneObject report)
    {
        bool isNone = level == 0;
        report.AddText(Localizer.text(isNone ? "NEXT_REWARD" : "REWARDS"), Lettering.Label, Place.TopLeft(0, 400));
        var plate = report.AddBox(Place.TopLeft(0, 436, Width, 132), Look.Tile, 12).sceneObject;
        _chest = plate.AddRect("Chest", Place.Left(24, 0, 148, 148), chest =>
        {
            if (!isNone)
                chest.AddRect<Splendor>("Splendor", Place.Center(0, 0, 200, 150));
            chest.AddIcon(Pictures.Of(ChestSprites[Math.Clamp(level - 1, 0, ChestSprites.Length - 1)]), Place.Fill(),
                Color.White.WithAlpha(isNone ? 0.45f : 1));
        });
        int next = Leagues.ScoreOf(mode, Math.Min(level + 1, ChestSprites.Length));
        string condition = string.Format(Localizer.text("REWARD_LEVEL_NEXT"), EventTexts.CoinsOf(Math.Min(level + 1, ChestSprites.Length)),
            EventTexts.Write(mode, next));
        plate.AddText(isNone ? condition : string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.text("REWARD_LEVEL"), level),
            Lettering.Label,
            Place.Left(196, 0));
        _nextChest = null;
        if (isNone || level >= ChestSprites.Length)
            return;
        _nextChest = plate.AddRect("Next", Place.Right(24, 0, 300, 116), ahead =>
        {
            ahead.AddText(Localizer.text("NEXT_REWARD"), Lettering.Small, Place.Right(112, 0), Look.Soft);
            ahead.AddIcon(Pictures.Of(ChestSprites[level]), Place.Right(0, 0, 100, 100), Color.White.WithAlpha(0.45f));
        });
    }

    /// <summary>Lets the chest burst, and its rewards appear one after the other.</summary>
    private void ClaimRewards()
    {
        _isBursting = true;
        Debug.LogInfo("ClaimRewardsButton Clicked");
        var burst = new Sequence();
        if (!Motion.isReduced)
        {
            burst.AppendInterval(NextGoes);
            foreach (var button in _buttons.transform)
                burst.Insert(0, button.TweenScale(0, ButtonsGo));
            if (_nextChest != null)
                burst.Insert(0, _nextChest.transform.TweenScale(0, NextGoes));
        }
        burst.AppendInterval(BeforeBurst).AppendCallback(() => Confetti.Burst((RectTransform)_chest!.transform, Look.Lamp, on: _canvas));
        if (!Motion.isReduced)
            burst.Append(_chest!.transform.TweenScale(0, ChestGoes).SetEase(Ease.InOutBack));
        burst.AppendCallback(() =>
        {
            (_isBursting, _isChestOpen, _clock) = (false, true, ReportRise);
            BuildReport();
            ShowReport(_clock);
        }).SetTarget(this).InRealTime();
    }

    private void AddRewards(SceneObject report)
    {
        if (showsChest)
        {
            AddChest(report);
            _end = RewardsFrom + 0.5f;
            return;
        }
        List<(Sign sign, int amount, string label, int turn, SoundIds sound)> rewards = [];
        if (_summary.rewards is { } league)
        {
            Offer(Icons.Coin, league.CoinsAmount, "COINS", 2, SoundIds.SOUND_RESULTS_PANEL_STAR_3);
            Offer(Icons.Gem, league.GemsAmount, "GEMS", 3, SoundIds.SOUND_RESULTS_PANEL_STAR_2);
            Offer(PriceButtons.SignOf(league.keyKind), league.KeyAmount, "KEYS", 0, SoundIds.SOUND_RESULTS_PANEL_STAR_1);
            Offer(Icons.Trophy, league.EventTrophiesAmount, "CUPS", 1, SoundIds.SOUND_RESULTS_PANEL_STAR_2);
        }
        Offer(Icons.Experience, _summary.experience, "SUMMARY_EXPERIENCE", 4);
        int others = _summary.stageReward == null ? 0 : 1, count = Math.Max(3, rewards.Count + others);
        if (rewards.Count + others > 0)
            report.AddText(Localizer.text("REWARDS"), Lettering.Label, Place.TopLeft(0, 400));
        float width = (Width - (count - 1) * Gap) / count;
        if (_summary.stageReward is { } prize)
        {
            var tile = report.AddEntry(Place.TopLeft(0, 436, width, 132), RewardTile.Of(prize).picture, 96, prize.GetName(),
                Localizer.text("STAGE_REWARD"));
            _reveals.Add((tile.transform, RewardsFrom, RewardPop, SoundIds.SOUND_NONE));
        }
        for (int i = 0; i < rewards.Count; i++)
        {
            var (sign, amount, label, turn, sound) = rewards[i];
            // A chest gives keys and cups first.
            float at = RewardsFrom + (_isChestOpen ? 2 * rewards.Count(other => other.turn < turn) : i + others) * RewardsApart;
            var (tile, counter) = report.AddCounted(Place.TopLeft((i + others) * (width + Gap), 436, width, 132), sign.solid, amount,
                Localizer.text(label), at);
            _counters.Add(counter);
            if (sign == Icons.Coin)
                _coins = tile;
            if (sign == Icons.Experience)
                AddWatch(tile, Place.TopRight(10, 8), at);
            _reveals.Add((tile.transform, at, _isChestOpen ? TreasurePop : RewardPop, sound));
        }
        _end = RewardsFrom + (rewards.Count + others) * (_isChestOpen ? 2 : 1) * RewardsApart + 0.5f;

        void Offer(Sign sign, int amount, string label, int turn, SoundIds sound = SoundIds.SOUND_NONE)
        {
            if (amount > 0)
                rewards.Add((sign, amount, label, turn, sound));
        }
    }

    /// <summary>Tags the experience if the subscription has increased it.</summary>
    private void AddWatch(SceneObject tile, Place place, float at)
    {
        if (!ShopSubscription.isRunning)
            return;
        var tag = tile.AddWatchTag(place, 15).transform.parent!;
        if (!Motion.isReduced && _clock < at)
            tag.PunchScale(new Vector3(Punch), 0.5f, 3).SetDelay(at - _clock).InRealTime();
    }

    /// <summary>Adds the progress of the chest that three kinds of keys open.</summary>
    private void AddKeys(SceneObject report)
    {
        _newKeys = null;
        var plate = report.AddBox(Place.TopLeft(0, 688, Width, 96), Look.Wall, 12).sceneObject;
        plate.AddText(Localizer.text("LE_CHEST_POPUP_NAME"), Lettering.Label, Place.Left(28, 0, 210));
        for (int i = 0; i < KeyChest.Kinds.Count; i++)
        {
            var kind = KeyChest.Kinds[i];
            int required = KeyChest.Required(kind);
            plate.AddIcon(PriceButtons.SignOf(kind).solid, Place.Left(250 + i * 186, 0, 44, 44));
            if (required <= 0)
                continue;
            int held = GameData.Instance.getKeys(kind),
                won = _summary.rewards is { } league && league.keyKind == kind ? league.KeyAmount : 0;
            var row = plate.AddWindows(required, Math.Min(required, held - won), Place.Left(306 + i * 186, 0, 104, 20), Look.Well);
            if (won > 0)
                _newKeys = (row, Math.Min(required, held));
        }
        plate.AddText(KeyChest.isReady ? Localizer.text("KEYS_ALL") : string.Format(Localizer.text("KEYS_MISSING"), KeyChest.keysToGo),
            Lettering.StrongBody, Place.Right(28, 0), KeyChest.isReady ? Look.Lamp : Look.Soft);
    }

    private void AddChoices(SceneObject buttons)
    {
        Grow(buttons.AddButton(Localizer.text(isChestClosed ? "CLAIM" : "CONTINUE"),
            ButtonKind.Main, Place.BottomRight(0, 0, 400, 104), TakeAll,
            static face => face.size = 34).WithKey(Key.Enter, PadButton.South), ButtonPop);
        float x = 0;
        bool takesGems = false;
        bool canGetUp = _summary.hasFallen && !isStage && !_isChestOpen && LiveEventModeController.Instance!.CanRevive();
        if (canGetUp
            && ReviveOffers.AddOne(buttons, Localizer.text("GET_UP_GO_ON"), Place.BottomLeft(0, 0, 372, 104), GetUp, _hasOfferedRevive))
        {
            (_hasOfferedRevive, takesGems, x) = (true, !ReviveOffers.hasFilm, 384);
        }
        if (!isChestClosed && _summary.canDoubleCoins
            && SWRVE.GetPlatformSpecificResourceAttribute("AdsRewardedVideos", "DoubleCoinsEnabled", true))
            takesGems |= !AddDoubling(buttons, Place.BottomLeft(x, 0, 352, 104));
        ShowGems(takesGems);
    }

    /// <summary>
    /// Adds the button that doubles the coins for a film or, if none is available, for gems. Returns whether it is for a film.
    /// </summary>
    private bool AddDoubling(SceneObject buttons, Place place)
    {
        int gems = SWRVE.GetPlatformSpecificResourceAttribute("AdsRewardedVideos", "doubleCoinsGemsCost", 1);
        bool isForFilm = InternetConnectionManager.isConnected && AdsManager.HasFilm(AdsPos.DoubleReward)
            && !GameData.Instance.IsRewardedVideoDisabledForGems(gems);
        if (isForFilm && !_hasOfferedFilm)
        {
            GameData.Instance.RecordPotencialRewardedVideo();
            _hasOfferedFilm = true;
        }
        string text = Localizer.text("RESULTS_DOUBLECOINS");
        var button = isForFilm ? buttons.AddButton(text, ButtonKind.Ordinary, place, DoubleForFilm, static face => face.icon = Icons.Video)
            : buttons.AddPriceButton(text, Price.Gems(gems), place, DoubleCoins);
        Grow(button.WithKey(Key.C, PadButton.North), isForFilm ? 0 : ButtonPop);
        return isForFilm;
    }

    /// <summary>Lets the buttons grow one after the other once the chest is open.</summary>
    private void Grow(Button button, float after)
    {
        if (_isChestOpen)
            _reveals.Add((button.transform, _end + after, ButtonPop, SoundIds.SOUND_NONE));
    }

    /// <summary>Shows the balance of gems while one of the buttons costs some.</summary>
    private void ShowGems(bool areTaken)
    {
        if (areTaken)
            _gems ??= CurrencyDisplayHandler.AddGems(_canvas, isLeft: true);
        else if (_gems.IsAlive())
        {
            _gems.Get<CurrencyDisplayHandler>()!.HideCounter();
            _gems = null;
        }
    }

    private void DoubleForFilm() => AdsManager.inst.PlayAds(AdsPos.DoubleReward, () =>
    {
        DoubleCoins();
        GameData.Instance.RecordRewardedVideoWatch();
    }, onNoAds: BuildReport);

    private void DoubleCoins()
    {
        _summary.DoubleCoins();
        BuildReport();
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
        LiveEventModeController.Instance!.revivePlayer();
    }

    private void Leave()
    {
        if (!isStage)
            AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_SHOW);
        GameData.Instance.GameSession.ReturnedToMenuAfterFailure = false;
        PauseScreenHandler.Leave();
    }
}
