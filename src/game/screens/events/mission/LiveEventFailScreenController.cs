using Grimsquad.Events;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The screen after a lost live event: how close the player came, and the choice to revive, try again or leave.</summary>
public sealed class LiveEventFailScreenController : GameScreen
{
    private const float Width = 752, Gap = 16, SlowMotion = 0.3f;

    private const float TipAfter = 3, SpringSeconds = 0.35f, ChoicesFade = 0.2f;

    /// <summary>Seconds before the screen opens if the player is still standing or has lost a stage.</summary>
    private const float LastLook = 1.5f;

    private EventSummary _summary = null!;
    private SceneObject _balances = null!;
    private Group _choices = null!;
    private Sequence _show = null!;

    private static GameData game => GameData.Instance;

    private TournamentGameMode mode => _summary.mode.tournament.gameMode;
    private EventMode kind => _summary.mode.kind;
    private bool isStage => _summary.mode.tournament.isSpecialTournament;
    private HordeLiveEvent? fallenHorde => _summary.hasFallen && !isStage ? _summary.mode as HordeLiveEvent : null;
    private bool keepsAnything => isStage && _summary.experience > 0;

    public static void Show(LiveEventModeController controller, EventSummary run)
    {
        AudioManager.Instance?.playMusic(SoundIds.MUSIC_FAIL_JINGLE);
        AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_SHOW);
        if (run.hasFallen && !run.mode.tournament.isSpecialTournament)
            Open();
        else
            controller.CallLater(LastLook, Open);

        static void Open() => Open<LiveEventFailScreenController>(FirstOrder);
    }

    public override void Back()
    {
        if (_choices.isInteractable)
            Leave();
    }

    protected override void Lay(SceneObject canvas)
    {
        _summary = LiveEventModeController.Instance!.summary!;
        Time.scale = SlowMotion;
        _show = Reveals.Begin(this);
        canvas.AddRect<Image>("Shade", Place.Fill(),
            static shade =>
            {
                shade.color = Look.Night.WithAlpha(0.94f);
                shade.endColor = Look.Night.WithAlpha(0.1f);
                shade.isSideways = true;
            });
        LeaderModel.Add(canvas);
        if (isStage)
            CurrencyDisplayHandler.AddTickets(canvas);
        else if (_summary.hasFallen)
            _balances = canvas.AddRect("Balances", Place.Fill(),
                static plates => ReviveOffers.AddBalances(plates, !LiveEventModeController.Instance!.CanRevive()));
        var failure = canvas.AddRect("Failure", Place.Left(136, 0, Width, 900), column =>
        {
            column.AddText(GetTitle(), Lettering.Screen.At(88), Place.TopLeft(0, 56));
            column.AddText(Localizer.text(kind.lostId), Lettering.Label with { weight = FontWeight.Medium },
                Place.TopLeft(4, 140), Look.Soft);
            AddScore(column.AddBox(Place.TopLeft(0, 200, Width, GetScoreHeight()), Look.Wall, 12).sceneObject);
            if (_summary.hasFallen)
                DefeatReason.Add(column, Width);
            _choices = column.AddRect("Choices", Place.TopLeft(0, 216 + GetScoreHeight(), Width, 300),
                isStage ? AddStageChoices : AddChoices).Add<Group>();
            // Presses that were meant for the fight make no choice.
            _show.FadeIn(ResultsScreenHandler.DeafSeconds, _choices, ChoicesFade);
            var tip = column.AddParagraph(Localizer.text(Tips.TakeNext()), Lettering.Body,
                Place.BottomLeft(4, 0, Width, 64), Look.Soft);
            _show.Reveal(TipAfter, tip.sceneObject, SpringSeconds);
        });
        _show.Reveal(0, failure, SpringSeconds, LiveEventSuccessScreenController.ReportFrom);
    }

    private string GetTitle() => _summary.hasFallen ? Localizer.text("LOST_DOWN") : kind.isTimed ? Localizer.text("LOST_SLOW")
        : string.Format(Localizer.text("LOST_SHORT"), _summary.mode.currentSpecialEventGoal - _summary.score);

    private float GetScoreHeight() => fallenHorde != null ? 318 : keepsAnything ? 306 : isStage || kind.isTimed ? 206 : 158;

    private void AddScore(SceneObject plate)
    {
        AddScoreHead(plate);
        var horde = _summary.mode as HordeLiveEvent;
        bool showsWave = horde != null && _summary.hasFallen;
        int goal = _summary.mode.currentSpecialEventGoal;
        string score = showsWave ? $"{horde!.GetCurrentWave()}" : EventTexts.Write(mode, _summary.score);
        string of = showsWave ? string.Format(Localizer.text("LOST_WAVE"), horde!.GetWavesCount())
            : isStage ? string.Format(Localizer.text(kind.missedGoalId), EventTexts.Write(mode, goal))
            : Localizer.count(kind.scoredId, _summary.score);
        plate.AddText(score, Lettering.Screen, Place.TopLeft(30, 108));
        float x = 46 + TextLayout.Measure(score, Lettering.Screen.size, Lettering.Screen.weight);
        if (isStage && !showsWave)
        {
            var arrow = EventTexts.AddWayUp(plate, kind, Place.TopLeft(x, 100, 30, 30))
                .sceneObject.GetInChildren<SineMovement>(includeInactive: true)!;
            arrow.enabled = false;
            _show.InsertCallback(SpringSeconds, () => arrow.enabled = true);
            x += 38;
        }
        plate.AddText(of, Lettering.Body, Place.TopLeft(x, 116), Look.Soft);
        if (_summary.previousBest > 0)
            plate.AddText(string.Format(Localizer.text("BEST_BEFORE"), EventTexts.Write(mode, _summary.previousBest)), Lettering.Body,
                Place.TopRight(32, 116), Look.Soft);
        if (showsWave)
            plate.AddWindows(horde!.GetWavesCount(), horde.wavesDone, Place.AlongTop(152, 24, 32, 32), gap: 8);
        else if (isStage)
            plate.AddBar(EventTexts.ShareOf(kind, _summary.score, goal), Look.Lamp, Place.AlongTop(152, 28, 32, 32));
        if (keepsAnything)
            AddKeptExperience(plate);
        else if (fallenHorde != null)
            AddRun(plate, fallenHorde);
    }

    /// <summary>Adds what the player did in a horde, how little was missing of the wave, and the prize that was still possible.</summary>
    private void AddRun(SceneObject plate, HordeLiveEvent horde)
    {
        plate.AddLine(Place.TopLeft(32, 212), 28, line =>
        {
            line.AddSigned(Icons.Clock.line, Utils.formatTime(horde.getActualTime(), zeroesInFront: false), Lettering.Label,
                Place.Left(0, 0));
            RunTiles.AddKills(line);
            if (_summary.coinsForWaves > 0)
                line.AddSigned(Icons.Coin.solid, $"+{Utils.FormatCount(_summary.coinsForWaves)}", Lettering.Label, Place.Left(0, 0));
        });
        plate.AddText($"{horde.enemiesLeft} {Localizer.text("MODE_IN_WAVE")}", Lettering.Body, Place.TopRight(32, 212), Look.Soft);
        new RewardAhead(plate.AddRect("Prize", Place.Fill(12, 0)), 230, horde, isOver: true).Follow();
    }

    /// <summary>Adds the event's name, and what is special about the run.</summary>
    private void AddScoreHead(SceneObject plate)
    {
        plate.AddText(EventTexts.NameOf(mode), Lettering.Label, Place.TopLeft(32, 44));
        if (_summary is { isNewBest: true, score: > 0 })
            plate.AddTag(Localizer.text("YOUR_BEST_SCORE"), Place.TopRight(32, 28), Look.Lamp, 18);
        else
            plate.AddText(Localizer.text("YOUR_TOTAL_SCORE"), Lettering.Body, Place.TopRight(32, 44), Look.Soft);
    }

    private void AddKeptExperience(SceneObject plate)
    {
        var kept = plate.AddText(Localizer.text("YOU_KEEP"), Lettering.Body, Place.TopLeft(32, 222), Look.Soft);
        if (ShopSubscription.isRunning)
        {
            var tag = plate.AddWatchTag(Place.TopLeft(48 + kept.preferredWidth, 207), 15).transform.parent!;
            if (!Motion.isReduced)
                tag.PunchScale(new Vector3(LiveEventSuccessScreenController.Punch), 0.5f, 3).InRealTime();
        }
        XpLevelProgressHandler.AddLine(plate, Place.AlongTop(250, 34, 32, 32))
            .Show(_summary.rank, _summary.rankExperience, _summary.experience, XpLevelProgressHandler.EnabledDelay);
        plate.AddSigned(Icons.Experience.solid, $"+{Utils.FormatCount(_summary.experience)}", Lettering.Label, Place.TopRight(32, 222));
    }

    /// <summary>Adds the choices after a stage. Trying again costs its tickets.</summary>
    private void AddStageChoices(SceneObject choices)
    {
        var price = new Price(GameCurrency.EVENT_TICKETS, game.GetCurrentStageEnterCost());
        int tickets = game.purse.tickets.amount;
        if (price.canBePaid)
            choices.AddPriceButton(Localizer.text("TRY_AGAIN"), price, Place.TopLeft(0, 0, Width, 128),
                TryStageAgain, ButtonKind.Main, size: 40)
                .WithKey(Key.Enter, PadButton.South);
        AddWayOut(choices, price.canBePaid ? Place.TopLeft(0, 144, Width, 88) : Place.TopLeft(0, 0, Width, 128), isMain: !price.canBePaid);
        choices.AddText(string.Format(Localizer.text("TICKETS_LEFT"), tickets),
            Lettering.Body, Place.TopLeft(4, price.canBePaid ? 268 : 164), Look.Soft);
    }

    /// <summary>Adds the choices after a tournament. Trying again is free.</summary>
    private void AddChoices(SceneObject choices)
    {
        float y = _summary.hasFallen
            ? ReviveOffers.Add(choices, Localizer.text("GET_UP"), Width, GetUp, !LiveEventModeController.Instance!.CanRevive()) : 0;
        var again = y > 0 ? Place.TopLeft(0, y, (Width - Gap) / 2, 88) : Place.TopLeft(0, 0, Width, 128);
        choices.AddButton(Localizer.text("TRY_AGAIN"), y > 0 ? ButtonKind.Ordinary : ButtonKind.Main, again, TryAgain,
            face => (face.icon, face.size) = (Icons.Replay, y > 0 ? 28 : 40))
            .WithKey(y > 0 ? Key.T : Key.Enter, y > 0 ? PadButton.West : PadButton.South);
        AddWayOut(choices,
            y > 0 ? Place.TopLeft((Width + Gap) / 2, y, (Width - Gap) / 2, 88) : Place.TopLeft(0, 144, Width, 88), isMain: false);
    }

    private void AddWayOut(SceneObject choices, Place place, bool isMain) =>
        choices.AddButton(Localizer.text("TO_EVENTS"), isMain ? ButtonKind.Main : ButtonKind.Ordinary, place, Leave)
            .WithKey(Key.Escape, PadButton.East);

    private void GetUp(bool isLimited)
    {
        ReviveOffers.SeeOff(_balances);
        SceneObject.Destroy(sceneObject);
        LiveEventModeController.Instance!.revivePlayer(isLimited);
    }

    /// <summary>Ignores all further presses.</summary>
    private void LockChoices()
    {
        _show.Complete();
        _choices.isInteractable = false;
    }

    private void TryStageAgain()
    {
        SWRVE.SendPurchase("SpecialLiveEventRetry", "SPECIAL_EVENT_TICKETS", game.GetCurrentStageEnterCost(), 1);
        TryAgain();
    }

    private void TryAgain()
    {
        LockChoices();
        _summary.GiveUp();
        if (!isStage)
            game.incrementFailuresForPopupOfferCount();
        Time.scale = 1;
        LiveEventsController.Instance!.PlayLiveEvent(_summary.mode.tournament);
    }

    private void Leave()
    {
        LockChoices();
        _summary.GiveUp();
        game.incrementFailuresForPopupOfferCount();
        game.GameSession.ReturnedToMenuAfterFailure = true;
        PauseScreenHandler.Leave();
    }
}
