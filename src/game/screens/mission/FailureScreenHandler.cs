using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Shown when the player is down or an objective has failed. Once in a mission the player can pay to continue; otherwise the choice is to
/// try again or to leave. The fight goes on behind it in slow motion.
/// </summary>
public sealed class FailureScreenHandler : GameScreen
{
    private const float SlowMotion = 0.3f;

    // In seconds of real time
    private const float TimeToThink = 3, PageFade = 0.2f;

    /// <summary>Seconds until the mission's display has faded out.</summary>
    private const float DisplayFadeSeconds = 0.2f;

    /// <summary>Whether the screen offers to continue; otherwise the mission is lost.</summary>
    public bool isOffer { get; private set; }

    private Group _choices = null!;
    private SceneObject cancelBtn = null!, _balances = null!;
    private Text _message = null!, _count = null!, _hint = null!;
    private WindowRow _windows = null!;
    private (int done, int all, float progress) _shownProgress;

    private static GameData game => GameData.Instance;

    /// <summary>Whether the player is down; otherwise an objective has failed.</summary>
    private static bool isDown => Fight.leader?.Get<HealthHandler>()?.isDead() == true;

    /// <summary>Offers to continue. Returns false if there is nothing to offer.</summary>
    public static bool OfferRevive()
    {
        if (!ReviveOffers.hasAny)
            return false;
        LevelController.Instance!.HideDisplays();
        Open<FailureScreenHandler>(FirstOrder, static screen => screen.isOffer = true);
        return true;
    }

    /// <summary>Ends a lost mission.</summary>
    public static void ShowFailure()
    {
        game.IncrementFailureCountInCurrentMission();
        Open<FailureScreenHandler>(FirstOrder);
    }

    public override void Back()
    {
        if (isOffer)
            OnCancelBtn();
        else if (_choices.isInteractable)
            continuePressed();
    }

    protected override void Lay(SceneObject canvas)
    {
        Time.scale = SlowMotion;
        (var page, _message) = DefeatPage.Add(canvas, Localizer.text(!isOffer ? "SUMMARY_LOST" : isDown ? "DOWN" : "TOO_LATE"));
        _balances = canvas.AddRect("Balances", Place.Fill(),
            isOffer ? static plates => ReviveOffers.AddBalances(plates) : ReviveOffers.AddBalanceAtEnd);
        AddMission(page);
        var show = Reveals.Begin(this);
        show.FadeIn(DisplayFadeSeconds, page.Add<Group>(), PageFade);
        _choices = DefeatPage.AddChoices(page, show, isOffer ? AddOffers : AddEnds);
        // If the player tries again before that, the loading screen has the tip.
        show.InsertCallback(TimeToThink, isOffer ? () => cancelBtn.SetActive(true) : () => _hint.text = Localizer.text(Tips.TakeNext()));
        UpdateMission();
    }

    protected override void Update()
    {
        if (isOffer && MissionController.Instance!.GetMandatoryProgress() != _shownProgress)
            UpdateMission(); // the squad may complete objectives meanwhile
    }

    private void UpdateMission()
    {
        _shownProgress = MissionController.Instance!.GetMandatoryProgress();
        bool isAllDone = isDown && _shownProgress.done == _shownProgress.all;
        _message.text = isOffer ? Localizer.text(isAllDone ? "DOWN_ALL_DONE" : isDown ? "DOWN_MESSAGE" : "TOO_LATE_MESSAGE")
            : isAllDone ? Localizer.text("SUMMARY_LOST_ALL_DONE")
            : string.Format(Localizer.text("SUMMARY_LOST_MISSION"), game.run.title);
        _count.text = string.Format(Localizer.text("OBJECTIVES_DONE"), _shownProgress.done, _shownProgress.all);
        (_windows.count, _windows.value) = (_shownProgress.all, _shownProgress.progress);
    }

    /// <summary>Shows the mission's progress. Below it stand the rewards at stake or, in a lost mission, a tip.</summary>
    private void AddMission(SceneObject column)
    {
        var plate = column.AddBox(Place.AlongTop(0, 232), Look.Wall, 12).sceneObject;
        DefeatReason.Add(plate);
        plate.StackUp(20, new Padding(32, 26, 32, 20));
        plate.AddLine(Place.AlongTop(0, 0), 16, head =>
        {
            head.AddText(game.run.title, Lettering.Label).Grow();
            _count = head.AddText("", Lettering.Body, color: Look.Soft);
        });
        _windows = plate.AddWindows(0, 0, Place.AlongTop(0, 32), gap: 8);
        if (isOffer)
            plate.AddLine(Place.AlongTop(0, 0), 28, AddPockets).Grow();
        else
            (_hint = plate.AddParagraph("", Lettering.StrongBody, color: Look.Bone).Grow()).minSize = 18;
    }

    private static void AddPockets(SceneObject line)
    {
        line.AddText(Localizer.text("ONLY_IF_YOU_WIN"), Lettering.Body, color: Look.Soft).Grow();
        line.AddTextWithIcon(Icons.Coin.solid, Utils.FormatCount(game.run.tally.coins), Lettering.Label);
        if (game.unlocks.IsKnown(Unlock.Ranks))
            line.AddTextWithIcon(Icons.Experience.solid, Utils.FormatCount(game.run.experience), Lettering.Label);
        line.AddTextWithIcon(Icons.Box.solid, Utils.FormatCount(game.run.boxesFound), Lettering.Label);
    }

    private void AddOffers(SceneObject choices)
    {
        ReviveOffers.Add(choices, Localizer.text(isDown ? "GET_UP" : "GO_ON"), _ => ReviveNow());
        choices.AddText(Localizer.text("SAFE_FOR_A_MOMENT"), Lettering.Body, color: Look.Soft);
        choices.AddLine(Place.AlongTop(0, 0), 0, line => cancelBtn = line.AddButton(Localizer.text("GIVE_UP"), ButtonKind.Quiet,
            Place.Left(0, 0, 260, 72), OnCancelBtn).WithKey(Key.Escape, PadButton.East).sceneObject);
        cancelBtn.SetActive(false);
    }

    private void AddEnds(SceneObject choices)
    {
        choices.AddButton(Localizer.text("TRY_AGAIN"), ButtonKind.Main, Place.AlongTop(0, ReviveOffers.Large), restartMission,
            static face => (face.icon, face.size) = (Icons.Replay, 40)).WithKey(Key.Enter, PadButton.South);
        choices.AddLine(Place.AlongTop(0, 0), ReviveOffers.Gap, line =>
        {
            var place = Place.Left(0, 0, 0, ReviveOffers.Small);
            line.AddButton(Localizer.text(PauseScreenHandler.hasMenu ? "TO_MENU" : "QUIT"),
                ButtonKind.Ordinary, place, continuePressed).WithKey(Key.Escape, PadButton.East).Grow();
            if (isDown && ReviveOffers.hasFilmAtEnd)
                ReviveOffers.AddFilm(line, Localizer.text("GET_UP"), place, _ => ReviveNow()).Grow();
        });
    }

    private static void continuePressed()
    {
        if (SceneChange.isTransitioning)
            return;
        if (PauseScreenHandler.hasMenu)
        {
            GiveUp();
            game.GameSession.ReturnedToMenuAfterFailure = true;
        }
        PauseScreenHandler.Leave();
    }

    private static void restartMission()
    {
        if (SceneChange.isTransitioning)
            return;
        GiveUp();
        Time.scale = 1;
        game.RestartMission();
    }

    /// <summary>Ends the lost mission for good. After this the player can't revive.</summary>
    private static void GiveUp()
    {
        LevelController.Instance!.ClearStreets();
        game.incrementFailuresForPopupOfferCount();
    }

    private void ReviveNow()
    {
        ReviveOffers.SeeOff(_balances);
        Close();
        LevelController.Instance!.RevivePlayer();
    }

    private void OnCancelBtn()
    {
        if (!cancelBtn.activeSelf)
            return;
        Close();
        LevelController.Instance!.Settle(isVictory: false);
    }
}
