/*
 * Lays out the result of a lost run and carries out the player's choice. Show opens the screen,
 * and Lay takes the EventSummary from LiveEventModeController, which the properties, texts and
 * buttons then read. Stages of the special event and other tournaments part ways in the choices: a
 * stage is retried for tickets, a tournament freely, and only in a tournament may a fallen player
 * be offered a revive. The choices lead to GetUp, TryAgain or Leave, and the last two lock the
 * buttons and give up the run first.
 */
using Grimsquad.Events;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The screen after a lost live event: how close the player came, and the choice to revive, try again or leave.</summary>
public sealed class LiveEventFailScreenController : GameScreen
{
    private const float SlowMotion = 0.3f, TipAfter = 3, SpringSeconds = 0.35f;

    /// <summary>Seconds before the screen opens if the player is still standing or has lost a stage.</summary>
    private const float LastLook = 1.5f;

    private EventSummary _summary = null!;
    /// <summary>
    /// Set only if the player fell outside a stage, which is also the only case in which GetUp can
    /// be chosen.
    /// </summary>
    private SceneObject _balances = null!;
    private Group _choices = null!;
    private Sequence _show = null!;

    private static GameData game => GameData.Instance;

    private TournamentGameMode mode => _summary.mode.tournament.gameMode;
    private EventMode kind => _summary.mode.kind;
    private bool isStage => _summary.mode.tournament.isSpecialTournament;
    /// <summary>
    /// Null for a stage, even a horde one, so a fall there shows the waves but not the details that
    /// AddRun adds.
    /// </summary>
    private HordeLiveEvent? fallenHorde => _summary.hasFallen && !isStage ? _summary.mode as HordeLiveEvent : null;
    private bool keepsAnything => isStage && _summary.experience > 0;
    private bool isEventOver => SpecialEvent.now > _summary.mode.tournament.endTimestamp;

    /// <summary>
    /// The run passed in decides only when the screen opens: at once after a fall in a tournament,
    /// otherwise after LastLook. What the screen shows comes from the controller's own summary,
    /// read in Lay.
    /// </summary>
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
        // Going back does the same as the way out, but not before the choices can be pressed, nor
        // after LockChoices.
        if (_choices.isInteractable)
            Leave();
    }

    protected override void Lay(SceneObject canvas)
    {
        // Comes first, because mode, kind and isStage all read _summary, and the title, score and
        // choices depend on them.
        _summary = LiveEventModeController.Instance!.summary!;
        Time.scale = SlowMotion;
        // Has to exist before the score and the choices are added, since they are given their
        // timed steps through it.
        _show = Reveals.Begin(this);
        var (column, message) = DefeatPage.Add(canvas, GetTitle());
        message.text = Localizer.text(kind.lostId);
        if (isStage)
            CurrencyDisplayHandler.AddTickets(canvas);
        else if (_summary.hasFallen)
            _balances = canvas.AddRect("Balances", Place.Fill(),
                static plates => ReviveOffers.AddBalances(plates, !LiveEventModeController.Instance!.CanRevive()));
        AddScore(column.AddBox(Place.AlongTop(0, 0), Look.Wall, 12).sceneObject);
        _choices = DefeatPage.AddChoices(column, _show, isStage ? AddStageChoices : AddChoices);
        var tip = column.AddParagraph(Localizer.text(Tips.TakeNext()), Lettering.Body, color: Look.Soft);
        _show.Reveal(TipAfter, tip.sceneObject, SpringSeconds);
        _show.Reveal(0, column, SpringSeconds, LiveEventSuccessScreenController.SpringFrom);
    }

    /// <summary>
    /// A fall outranks the other reasons. An untimed miss names the gap: a goal of 50 and a score
    /// of 42 give 8.
    /// </summary>
    private string GetTitle() => _summary.hasFallen ? Localizer.text("LOST_DOWN") : kind.isTimed ? Localizer.text("LOST_SLOW")
        : string.Format(Localizer.text("LOST_SHORT"), _summary.mode.currentSpecialEventGoal - _summary.score);

    private void AddScore(SceneObject plate)
    {
        if (_summary.hasFallen)
            DefeatReason.Add(plate);
        plate.StackUp(16, new Padding(32, 26, 32, 26));
        plate.AddLine(Place.AlongTop(0, 0), 16, AddScoreHead);
        var horde = _summary.mode as HordeLiveEvent;
        // After a fall in a horde the waves replace the score: the number is the current wave, the
        // text beside it gives the count of waves, and the windows show those done.
        bool showsWave = horde != null && _summary.hasFallen;
        int goal = _summary.mode.currentSpecialEventGoal;
        plate.AddLine(Place.AlongTop(0, 0), 12, line =>
        {
            line.AddText(showsWave ? $"{horde!.GetCurrentWave()}" : EventTexts.Write(mode, _summary.score), Lettering.Screen);
            if (isStage && !showsWave)
            {
                var arrow = EventTexts.AddBetterArrow(line, kind, Place.Left(0, 0, 30, 30))
                    .sceneObject.GetInChildren<SineMovement>(includeInactive: true)!;
                // The arrow's movement waits until the column has sprung in, 0.35 seconds into the
                // show.
                arrow.enabled = false;
                _show.InsertCallback(SpringSeconds, () => arrow.enabled = true);
            }
            line.AddText(showsWave ? string.Format(Localizer.text("LOST_WAVE"), horde!.GetWavesCount())
                : isStage ? string.Format(Localizer.text(kind.missedGoalId), EventTexts.Write(mode, goal))
                : Localizer.count(kind.scoredId, _summary.score), Lettering.Body, color: Look.Soft).Grow();
            if (_summary.previousBest > 0)
                line.AddText(string.Format(Localizer.text("BEST_BEFORE"), EventTexts.Write(mode, _summary.previousBest)), Lettering.Body,
                    color: Look.Soft);
        });
        if (showsWave)
            plate.AddWindows(horde!.GetWavesCount(), horde.wavesDone, Place.AlongTop(0, 24), gap: 8);
        else if (isStage)
            plate.AddBar(EventTexts.ShareOf(kind, _summary.score, goal), Look.Lamp, Place.AlongTop(0, 28));
        // The two never compete, as kept experience needs a stage and fallenHorde a tournament. A
        // stage without experience, or a tournament lost without a fall in a horde, adds neither.
        if (keepsAnything)
            AddKeptExperience(plate);
        else if (fallenHorde != null)
            AddRun(plate, fallenHorde);
    }

    /// <summary>Adds what the player did in a horde, how little was missing of the wave, and the prize that was still possible.</summary>
    private void AddRun(SceneObject plate, HordeLiveEvent horde)
    {
        plate.AddLine(Place.AlongTop(0, 0), 28, line =>
        {
            line.AddTextWithIcon(Icons.Clock.line, Utils.formatTime(horde.getActualTime(), zeroesInFront: false), Lettering.Label);
            RunTiles.AddKills(line);
            var left = line.AddText($"{horde.enemiesLeft} {Localizer.text("MODE_IN_WAVE")}", Lettering.Body, color: Look.Soft).Grow();
            left.align = TextAlign.Right;
        });
        plate.AddLine(Place.AlongTop(0, 0), 28, line => new RewardAhead(line, horde, isOver: true).Follow());
    }

    /// <summary>Adds the event's name, and what is special about the run.</summary>
    private void AddScoreHead(SceneObject line)
    {
        line.AddText(EventTexts.NameOf(mode), Lettering.Label).Grow();
        if (_summary.isNewBest)
            line.AddTag(Localizer.text("YOUR_BEST_SCORE"), Place.Left(0, 0), Look.Lamp, 18);
        else
            line.AddText(Localizer.text("YOUR_TOTAL_SCORE"), Lettering.Body, color: Look.Soft);
    }

    private void AddKeptExperience(SceneObject plate)
    {
        plate.AddLine(Place.AlongTop(0, 0), 16, line =>
        {
            line.AddText(Localizer.text("YOU_KEEP"), Lettering.Body, color: Look.Soft);
            if (ShopSubscription.isRunning)
            {
                var tag = line.AddWatchTag(Place.Left(0, 0), 15).transform.parent!;
                // Runs in real time, as the game's clock is slowed to 0.3 here and would stretch
                // the half second to about 1.7.
                if (!Motion.isReduced)
                    tag.PunchScale(new Vector3(LiveEventSuccessScreenController.Punch), 0.5f, 3).InRealTime();
            }
            line.AddSpace();
            line.AddTextWithIcon(Icons.Experience.solid, $"+{Utils.FormatCount(_summary.experience)}", Lettering.Label);
        });
        XpLevelProgressHandler.AddLine(plate, Place.AlongTop(0, 34))
            .Show(_summary.rank, _summary.rankExperience, _summary.experience, XpLevelProgressHandler.EnabledDelay);
    }

    /// <summary>Adds the choices after a stage. Trying again costs its tickets, and ends with the event.</summary>
    private void AddStageChoices(SceneObject choices)
    {
        var price = new Price(GameCurrency.EVENT_TICKETS, game.GetCurrentStageEnterCost());
        // Without enough tickets, or after the event's end, there is no retry button and the way
        // out becomes the large main one.
        bool canTry = price.canBePaid && !isEventOver;
        if (canTry)
            choices.AddButton(Localizer.text("TRY_AGAIN"), ButtonKind.Main, Place.AlongTop(0, ReviveOffers.Large),
                () => TryStageAgain(price), face =>
                {
                    face.size = 40;
                    face.ShowPrice(price);
                }).WithKey(Key.Enter, PadButton.South);
        AddWayOut(choices, isMain: !canTry);
        choices.AddText(string.Format(Localizer.text("TICKETS_LEFT"), game.purse.tickets.amount), Lettering.Body, color: Look.Soft);
    }

    /// <summary>Adds the choices after a tournament. Trying again is free.</summary>
    private void AddChoices(SceneObject choices)
    {
        // Offers are added only after a fall, and the result of ReviveOffers.Add sets the rank of
        // the buttons below. With an offer, trying again shrinks to an ordinary button on T and
        // shares its line with the way out. Without one it is the main button on Enter, and the
        // way out gets a line of its own.
        bool canGetUp = _summary.hasFallen
            && ReviveOffers.Add(choices, Localizer.text("GET_UP"), GetUp, !LiveEventModeController.Instance!.CanRevive());
        var line = choices.AddLine(Place.AlongTop(0, 0), ReviveOffers.Gap);
        line.AddButton(Localizer.text("TRY_AGAIN"), canGetUp ? ButtonKind.Ordinary : ButtonKind.Main,
            Place.AlongTop(0, canGetUp ? ReviveOffers.Small : ReviveOffers.Large), TryAgain,
            face => (face.icon, face.size) = (Icons.Replay, canGetUp ? 28 : 40))
            .WithKey(canGetUp ? Key.T : Key.Enter, canGetUp ? PadButton.West : PadButton.South).Grow();
        AddWayOut(canGetUp ? line : choices.AddLine(Place.AlongTop(0, 0), 0), isMain: false).Grow();
    }

    private Button AddWayOut(SceneObject choices, bool isMain) =>
        choices.AddButton(Localizer.text("TO_EVENTS"), isMain ? ButtonKind.Main : ButtonKind.Ordinary,
            Place.AlongTop(0, isMain ? ReviveOffers.Large : ReviveOffers.Small), Leave).WithKey(Key.Escape, PadButton.East);

    private void GetUp(bool isLimited)
    {
        // The balances are seen off before the screen they were laid on is destroyed.
        ReviveOffers.SeeOff(_balances);
        SceneObject.Destroy(sceneObject);
        LiveEventModeController.Instance!.revivePlayer(isLimited);
    }

    /// <summary>Ignores all further presses.</summary>
    private void LockChoices()
    {
        // Completing the show first leaves no later step of it to run after the lock and touch the
        // choices again.
        _show.Complete();
        _choices.isInteractable = false;
    }

    private void TryStageAgain(Price price)
    {
        // The event can end while the screen stands open, so the time is checked again on the
        // press, before tickets are taken. If paying fails, nothing happens and the choices stay
        // open.
        if (isEventOver)
        {
            Leave();
        }
        else if (price.TryPay())
        {
            SWRVE.SendPurchase("SpecialLiveEventRetry", "SPECIAL_EVENT_TICKETS", price.amount, 1);
            TryAgain();
        }
    }

    private void TryAgain()
    {
        LockChoices();
        _summary.GiveUp();
        // A retried stage doesn't count as a failure here, whereas Leave counts stages and
        // tournaments alike.
        if (!isStage)
            game.incrementFailuresForPopupOfferCount();
        // Undoes the slow motion that Lay has set, before the next run starts.
        Time.scale = 1;
        LiveEventsController.Instance!.PlayLiveEvent(_summary.mode.tournament);
    }

    private void Leave()
    {
        // Locked before the run is given up, so that a second press can't give it up again.
        LockChoices();
        _summary.GiveUp();
        game.incrementFailuresForPopupOfferCount();
        // Set before PauseScreenHandler.Leave, so that the session already carries it when the
        // player is taken away.
        game.GameSession.ReturnedToMenuAfterFailure = true;
        PauseScreenHandler.Leave();
    }
}
