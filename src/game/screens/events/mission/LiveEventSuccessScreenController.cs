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
    internal const float Width = 1148, Gap = 12;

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
        Chests.SmallChest, Chests.MissionChest, Chests.MediumChest, Chests.LargeChest];

    /// <summary>Seconds in which the victory can't be skipped, and the scale from which the report springs in.</summary>
    private readonly float _lockedSeconds = SWRVE.GetResourceAttribute("EventResults", "DeafSeconds", 4.35f), _reportFrom = ReportFrom;

    private readonly List<Counter> _counters = [];
    private readonly List<(Transform thing, float at, float seconds, SoundIds sound)> _reveals = [];
    private EventSummary _summary = null!;
    private RunTiles _run = null!;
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

    /// <summary>Presses the report's main button. Does nothing while the victory is shown.</summary>
    public override void Back()
    {
        if (_report != null && _buttons.isInteractable)
            TakeAll();
    }

    protected override void Lay(SceneObject canvas)
    {
        (_canvas, _summary) = (canvas, LiveEventModeController.Instance!.summary!);
        _run = new(_summary);
        _shade = Reports.AddShade(canvas, GoOn);
        _victory = canvas.AddRect("Victory", Place.Fill(), banner =>
        {
            banner.Add<Group>();
            _title = banner.AddText(_run.title, Lettering.Screen.At(120), Place.Center(0, -40));
            banner.AddText(_run.ending, Lettering.Label, Place.Center(0, 60), Look.Soft);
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
        if (!_isBursting && _builtFor != (_summary.rewards, _summary.isLeagueOut, League.state))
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
        var posture = _run.isWorthNothing ? Posture.Defeat : _summary.hasFallen ? Posture.Relief
            : _summary.isNewBest ? Posture.Triumph : Posture.Contentment;
        _canvas.AddIcon(Pictures.Photograph(posture, 660, 900), Place.Left(30, 40, 660, 900));
        BuildReport();
        AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_SHOW);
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
            report.AddText(_run.title, Lettering.Screen.At(76), Place.TopLeft(0, 44));
            report.AddText(_run.ending, Lettering.Label.At(27) with { weight = FontWeight.Medium }, Place.TopLeft(3, 112), Look.Soft);
            _run.AddTo(report);
            AddRewards(report);
            _rank = XpLevelProgressHandler.Create(report, Place.TopLeft(0, 580, Width, 96));
            _rank.Show(_summary.rank, _summary.rankExperience, _summary.experience, XpLevelProgressHandler.EnabledDelay - _clock);
            if (_isChestOpen)
                _rank.Complete();
            if (showsChest)
                AddWatch(_rank.sceneObject, Place.TopRight(10, -14), ReportRise);
            if (!_run.isStage)
                _newKeys = _run.AddKeys(report);
            _buttons = report.AddRect("Buttons", Place.AlongBottom(0, 104), AddChoices).Add<Group>();
        });
    }

    /// <summary>Adds the chest of the run's reward level and the next better one. A run without a reward shows the first chest.</summary>
    private void AddChest(SceneObject report)
    {
        bool isNone = _run.level == 0;
        report.AddText(Localizer.text(isNone ? "NEXT_REWARD" : "REWARDS"), Lettering.Label, Place.TopLeft(0, 400));
        var plate = report.AddBox(Place.TopLeft(0, 436, Width, 132), Look.Tile, 12).sceneObject;
        _chest = plate.AddRect("Chest", Place.Left(24, 0, 148, 148), chest =>
        {
            if (!isNone)
                chest.AddRect<Splendor>("Splendor", Place.Center(0, 0, 200, 150));
            chest.AddIcon(Pictures.Of(ChestSprites[Math.Clamp(_run.level - 1, 0, ChestSprites.Length - 1)]), Place.Fill(),
                Color.White.WithAlpha(isNone ? 0.45f : 1));
        });
        int next = Leagues.ScoreOf(_run.mode, Math.Min(_run.level + 1, ChestSprites.Length));
        string condition = string.Format(Localizer.text("REWARD_LEVEL_NEXT"),
            EventTexts.CoinsOf(Math.Min(_run.level + 1, ChestSprites.Length)),
            EventTexts.Write(_run.mode, next));
        plate.AddText(isNone ? condition : string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.text("REWARD_LEVEL"), _run.level),
            Lettering.Label,
            Place.Left(196, 0));
        _nextChest = null;
        if (isNone || _run.level >= ChestSprites.Length)
            return;
        _nextChest = plate.AddRect("Next", Place.Right(24, 0, 300, 116), ahead =>
        {
            ahead.AddText(Localizer.text("NEXT_REWARD"), Lettering.Small, Place.Right(112, 0), Look.Soft);
            ahead.AddIcon(Pictures.Of(ChestSprites[_run.level]), Place.Right(0, 0, 100, 100), Color.White.WithAlpha(0.45f));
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

    private void AddChoices(SceneObject buttons)
    {
        Grow(buttons.AddButton(Localizer.text(isChestClosed ? "CLAIM" : "CONTINUE"),
            ButtonKind.Main, Place.BottomRight(0, 0, 400, 104), TakeAll,
            static face => face.size = 34).WithKey(Key.Enter, PadButton.South), ButtonPop);
        float x = 0;
        bool takesGems = false;
        bool canGetUp = _summary.hasFallen && !_run.isStage && !_isChestOpen && LiveEventModeController.Instance!.CanRevive();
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
        LiveEventModeController.Instance!.revivePlayer(isLimited);
    }

    private void Leave()
    {
        if (!_run.isStage)
            AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_SHOW);
        GameData.Instance.GameSession.ReturnedToMenuAfterFailure = false;
        PauseScreenHandler.Leave();
    }
}
