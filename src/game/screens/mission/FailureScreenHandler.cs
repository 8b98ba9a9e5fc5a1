using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>
/// The player is down, or an objective is lost. Once in a mission he may get up again, if he can pay for it; otherwise he tries again or
/// leaves. The fight goes on behind it, slowly.
/// </summary>
public sealed class FailureScreenHandler : GameScreen
{
    private const float Width = 752, SlowMotion = 0.3f;

    private const float GivingUpAfter = 3;

    private readonly float _deafSeconds = ResultsScreenHandler.deafSeconds;

    /// <summary>The player may still get up again.</summary>
    public bool isOffer { get; private set; }

    /// <summary>What stood there before goes first.</summary>
    private const float DisplaysGone = 0.2f;

    private const float SpringSeconds = 0.5f;

    /// <summary>From how many times its size the news that all is lost springs into place.</summary>
    private readonly float _springsFrom = SWRVE.GetResourceAttribute("Results", "FailureFrom", 10f);

    private const float HintAfter = 3, HintTop = 256;

    private Group _page = null!, _choices = null!, _hint = null!;
    private SceneObject _cancelBtn = null!, _balances = null!;
    private Text _message = null!, _count = null!;
    private WindowRow _windows = null!;
    private (int done, int all, float progress) _told;
    private float _openedAt;

    /// <summary>Otherwise he stands, and an objective is lost.</summary>
    private static bool isDown => LevelController.Instance?.player?.Get<HealthHandler>()?.isDead() == true;

    /// <summary>Offers to go on. False if there is nothing to offer.</summary>
    public static bool OfferRevive()
    {
        if (!ReviveOffers.areThere)
            return false;
        LevelController.Instance!.HideDisplays();
        Open<FailureScreenHandler>(FirstOrder, static screen => screen.isOffer = true);
        return true;
    }

    /// <summary>Ends a mission that is lost.</summary>
    public static void ShowFailure()
    {
        GameData.Instance.IncrementFailureCountInCurrentMission();
        Open<FailureScreenHandler>(FirstOrder);
    }

    public override void Back()
    {
        if (isOffer)
            OnCancelBtn();
        else if (Time.realNow - _openedAt >= _deafSeconds)
            continuePressed();
    }

    protected override void Lay(SceneObject canvas)
    {
        (_openedAt, Time.scale) = (Time.realNow, SlowMotion);
        canvas.AddRect<Image>("Shade", Place.Fill(), static shade => (shade.color, shade.endColor, shade.isSideways) = (Look.Night.WithAlpha(0.94f), Look.Night.WithAlpha(0.1f), true));
        LeaderModel.Add(canvas);
        _balances = canvas.AddRect("Balances", Place.Fill(), isOffer ? static plates => ReviveOffers.AddBalances(plates) : ReviveOffers.AddBalanceAtEnd);
        _page = canvas.AddRect("Failure", Place.Left(136, 0, Width, 864), column =>
        {
            string name = GameData.Instance.getSessionMissionName();
            column.AddText(Localizer.text(!isOffer ? "SUMMARY_LOST" : isDown ? "DOWN" : "TOO_LATE"), Lettering.Screen.At(88), Place.TopLeft(0, 56));
            _message = column.AddText("", Lettering.Label with { weight = FontWeight.Medium }, Place.TopLeft(4, 140), Look.Soft);
            AddMission(column, name);
            _choices = column.AddRect("Choices", Place.TopLeft(0, 490, Width, 374), isOffer ? AddOffers : AddEnds).Add<Group>();
        }).Add<Group>();
        TellMission();
        ShowWhatIsDue();
    }

    protected override void Update()
    {
        if (isOffer && MissionController.Instance!.GetMandatoryProgress() != _told)
            TellMission(); // the squad fights on
        ShowWhatIsDue();
    }

    private void TellMission()
    {
        _told = MissionController.Instance!.GetMandatoryProgress();
        bool isAllDone = isDown && _told.done == _told.all;
        _message.text = isOffer ? Localizer.text(isAllDone ? "DOWN_ALL_DONE" : isDown ? "DOWN_MESSAGE" : "TOO_LATE_MESSAGE")
            : isAllDone ? Localizer.text("SUMMARY_LOST_ALL_DONE") : string.Format(Localizer.text("SUMMARY_LOST_MISSION"), GameData.Instance.getSessionMissionName());
        _count.text = string.Format(Localizer.text("OBJECTIVES_DONE"), _told.done, _told.all);
        (_windows.count, _windows.value) = (_told.all, _told.progress);
    }

    private void ShowWhatIsDue()
    {
        float open = Time.realNow - _openedAt;
        _page.alpha = Math.Clamp((open - DisplaysGone) / 0.2f, 0, 1);
        if (!isOffer)
            _page.transform.localScale = new Vector3(Motion.SpringFrom(_springsFrom, (open - DisplaysGone) / SpringSeconds));
        _choices.isInteractable = open >= _deafSeconds;
        _choices.alpha = Math.Clamp((open - _deafSeconds) / 0.2f, 0, 1);
        if (isOffer)
            _cancelBtn.SetActive(open > GivingUpAfter);
        else
            _hint.alpha = Math.Clamp((open - HintAfter) / 0.4f, 0, 1);
    }

    /// <summary>How far it was, and what would be lost.</summary>
    private void AddMission(SceneObject column, string name)
    {
        var game = GameData.Instance;
        var plate = column.AddBox(Place.TopLeft(0, 200, Width, 232), Look.Wall, 12).sceneObject;
        plate.AddText(name, Lettering.Label, Place.TopLeft(32, 44));
        _count = plate.AddText("", Lettering.Body, Place.TopRight(32, 44), Look.Soft);
        _windows = plate.AddWindows(0, 0, Place.AlongTop(72, 32, 32, 32), gap: 8);
        plate.AddText(Localizer.text(isOffer ? "IN_YOUR_POCKETS" : "LOST_WITH_IT"), Lettering.Body, Place.TopLeft(32, 168), Look.Soft);
        int coins = game.getSessionMandatoryObjectivesCoins() + game.getSessionOptionalObjectivesCoins() + game.getSessionEnemyCoins() + game.getSessionBoxCoins();
        float right = 32;
        Add(Icons.Box, game.getSessionBoxesObtainedCount());
        Add(Icons.Experience, MissionSummary.GetTotalXp());
        Add(Icons.Coin, coins);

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
        _cancelBtn = choices.AddButton(Localizer.text("GIVE_UP"), ButtonKind.Quiet, Place.TopLeft(-12, below + 56, 260, 72), OnCancelBtn).WithKey(Key.Escape, PadButton.East).sceneObject;
        _cancelBtn.SetActive(false);
    }

    private void AddEnds(SceneObject choices)
    {
        choices.AddButton(Localizer.text("TRY_AGAIN"), ButtonKind.Main, Place.TopLeft(0, 0, Width, 128), restartMission, static face => (face.icon, face.size) = (Icons.Replay, 40)).WithKey(Key.Enter, PadButton.South);
        bool hasFilm = isDown && ReviveOffers.hasFilmAtEnd;
        float width = hasFilm ? (Width - 16) / 2 : Width;
        if (hasFilm)
            ReviveOffers.AddFilm(choices, Localizer.text("GET_UP"), Place.TopLeft(width + 16, 144, width, 88), _ => ReviveNow());
        AddHint(choices);
        choices.AddButton(Localizer.text(PauseScreenHandler.hasMenu ? "TO_MENU" : "QUIT"), ButtonKind.Ordinary, Place.TopLeft(0, 144, width, 88), continuePressed).WithKey(Key.Escape, PadButton.East);
    }

    /// <summary>Something to try next time, for whoever takes a moment to think.</summary>
    private void AddHint(SceneObject choices)
    {
        var game = GameData.Instance;
        string hint = game.getCampaign().GetRandomMissionHint(game.getSessionLevel() + 1);
        _hint = choices.AddRect("Hint", Place.TopLeft(4, HintTop, Width - 8, 118), text =>
        {
            text.AddText(Localizer.text("ADVICE"), Lettering.StrongBody, Place.TopLeft(0, 18));
            text.AddParagraph(Localizer.text(hint), Lettering.Body, Place.Fill(0, 36, 0, 0), Look.Soft);
        }).Add<Group>(static group => group.alpha = 0);
    }

    private static void continuePressed()
    {
        if (SceneChange.isTransitioning)
            return;
        LevelController.Instance?.endGameEvents();
        GameData.Instance.incrementFailuresForPopupOfferCount();
        GameData.Instance.GameSession.ReturnedToMenuAfterFailure = true;
        PauseScreenHandler.Leave();
    }

    private static void restartMission()
    {
        if (SceneChange.isTransitioning)
            return;
        LevelController.Instance?.endGameEvents();
        GameData.Instance.incrementFailuresForPopupOfferCount();
        Time.scale = 1;
        GameData.Instance.RestartMission();
    }

    /// <summary>The player goes on, and what was lost can be won after all.</summary>
    private void ReviveNow()
    {
        ReviveOffers.SeeOff(_balances);
        Close();
        LevelController.Instance!.RevivePlayer();
        MissionController.Instance!.ReviveObjectives();
    }

    private void OnCancelBtn()
    {
        if (Time.realNow - _openedAt <= GivingUpAfter)
            return;
        Close();
        LevelController.Instance!.showResults(false);
    }
}
