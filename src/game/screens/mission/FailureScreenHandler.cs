using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>
/// Shown when the player is down or an objective has failed. Once in a mission the player can pay to continue; otherwise the choice is to
/// try again or to leave. The fight goes on behind it in slow motion.
/// </summary>
public sealed class FailureScreenHandler : GameScreen
{
    private const float Width = 752, SlowMotion = 0.3f;

    // In seconds of real time
    private const float CancelDelay = 3, SpringSeconds = 0.5f, PageFade = 0.2f;

    /// <summary>Seconds until the mission's display has faded out.</summary>
    private const float DisplayFadeSeconds = 0.2f;

    /// <summary>Whether the screen offers to continue; otherwise the mission is lost.</summary>
    public bool isOffer { get; private set; }

    private Group _choices = null!;
    private SceneObject cancelBtn = null!, _balances = null!;
    private Text _message = null!, _count = null!;
    private WindowRow _windows = null!;
    private (int done, int all, float progress) _shownProgress;

    private static GameData game => GameData.Instance;

    /// <summary>Whether the player is down; otherwise an objective has failed.</summary>
    private static bool isDown => LevelController.Instance?.player?.Get<HealthHandler>()?.isDead() == true;

    /// <summary>Offers to continue. Returns false if there is nothing to offer.</summary>
    public static bool OfferRevive()
    {
        if (!ReviveOffers.areThere)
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
        canvas.AddRect<Image>("Shade", Place.Fill(),
            static shade => (shade.color, shade.endColor, shade.isSideways) =
                (Look.Night.WithAlpha(0.94f), Look.Night.WithAlpha(0.1f), true));
        LeaderModel.Add(canvas);
        _balances = canvas.AddRect("Balances", Place.Fill(),
            isOffer ? static plates => ReviveOffers.AddBalances(plates) : ReviveOffers.AddBalanceAtEnd);
        var page = canvas.AddRect("Failure", Place.Left(136, 0, Width, 864), column =>
        {
            string name = game.run.title;
            column.AddText(Localizer.text(!isOffer ? "SUMMARY_LOST" : isDown ? "DOWN" : "TOO_LATE"),
                Lettering.Screen.At(88), Place.TopLeft(0, 56));
            _message = column.AddText("", Lettering.Label with { weight = FontWeight.Medium }, Place.TopLeft(4, 140), Look.Soft);
            AddMission(column, name);
            DefeatReason.Add(column, Width);
            _choices = column.AddRect("Choices", Place.TopLeft(0, 490, Width, 374), isOffer ? AddOffers : AddEnds).Add<Group>();
        });
        UpdateMission();
        Show(page);
    }

    protected override void Update()
    {
        if (isOffer && MissionController.Instance!.GetMandatoryProgress() != _shownProgress)
            UpdateMission(); // the squad may complete objectives meanwhile
    }

    private void Show(SceneObject page)
    {
        var show = Reveals.Begin(this);
        show.FadeIn(DisplayFadeSeconds, page.Add<Group>(), PageFade);
        // Presses that were meant for the fight make no choice.
        show.FadeIn(ResultsScreenHandler.DeafSeconds, _choices, PageFade);
        if (isOffer)
            show.InsertCallback(CancelDelay, () => cancelBtn.SetActive(true));
        else
            show.Reveal(DisplayFadeSeconds, page, SpringSeconds, SWRVE.GetResourceAttribute("Results", "FailureFrom", 10f));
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

    /// <summary>Shows the mission's progress. Below it stand the rewards at stake or, in a lost mission, what would have helped.</summary>
    private void AddMission(SceneObject column, string name)
    {
        var plate = column.AddBox(Place.TopLeft(0, 200, Width, 232), Look.Wall, 12).sceneObject;
        plate.AddText(name, Lettering.Label, Place.TopLeft(32, 44));
        _count = plate.AddText("", Lettering.Body, Place.TopRight(32, 44), Look.Soft);
        _windows = plate.AddWindows(0, 0, Place.AlongTop(72, 32, 32, 32), gap: 8);
        if (!isOffer)
        {
            plate.AddParagraph(Localizer.text(Tips.TakeNext()), Lettering.StrongBody, Place.Fill(32, 124, 32, 12), Look.Bone).minSize = 18;
            return;
        }
        var run = game.run;
        plate.AddText(Localizer.text("IN_YOUR_POCKETS"), Lettering.Body, Place.TopLeft(32, 168), Look.Soft);
        float right = 32;
        Add(Icons.Box, run.data.boxesFound);
        Add(Icons.Experience, run.experience);
        Add(Icons.Coin, run.data.tally.coins);

        void Add(Sign sign, int amount)
        {
            var text = plate.AddText(Utils.FormatCount(amount), Lettering.Label, Place.TopRight(right, 168));
            right += TextLayout.Measure(text.text, text.size, text.weight) + 12;
            plate.AddIcon(sign.solid, Place.TopRight(right, 150, 36, 36));
            right += 36 + 28;
        }
    }

    private void AddOffers(SceneObject choices)
    {
        float below = ReviveOffers.Add(choices, Localizer.text(isDown ? "GET_UP" : "GO_ON"), Width, _ => ReviveNow());
        choices.AddText(Localizer.text("SAFE_FOR_A_MOMENT"), Lettering.Body, Place.TopLeft(4, below + 24), Look.Soft);
        cancelBtn = choices.AddButton(Localizer.text("GIVE_UP"), ButtonKind.Quiet, Place.TopLeft(-12, below + 56, 260, 72), OnCancelBtn)
            .WithKey(Key.Escape, PadButton.East).sceneObject;
        cancelBtn.SetActive(false);
    }

    private void AddEnds(SceneObject choices)
    {
        choices.AddButton(Localizer.text("TRY_AGAIN"), ButtonKind.Main, Place.TopLeft(0, 0, Width, 128), restartMission,
            static face => (face.icon, face.size) = (Icons.Replay, 40)).WithKey(Key.Enter, PadButton.South);
        bool hasFilm = isDown && ReviveOffers.hasFilmAtEnd;
        float width = hasFilm ? (Width - 16) / 2 : Width;
        if (hasFilm)
            ReviveOffers.AddFilm(choices, Localizer.text("GET_UP"), Place.TopLeft(width + 16, 144, width, 88), _ => ReviveNow());
        choices.AddButton(Localizer.text(PauseScreenHandler.hasMenu ? "TO_MENU" : "QUIT"),
            ButtonKind.Ordinary, Place.TopLeft(0, 144, width, 88), continuePressed).WithKey(Key.Escape, PadButton.East);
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
        LevelController.Instance!.endGameEvents();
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
        LevelController.Instance!.showResults(false);
    }
}
