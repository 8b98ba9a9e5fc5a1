using Grimsquad.Events;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>The pause screen. The mission stops while it is open.</summary>
public sealed class PauseScreenHandler : GameScreen
{
    private const float PanelWidth = 1490, LeastHeight = 616, Margin = 32, LeftWidth = 495, KeysWidth = 410, RightWidth = 437,
        ColumnGap = 42;

    /// <summary>The column about the mission: its top, the gaps between and within its sections, and the heights of its rows.</summary>
    private const float MissionTop = 112, SectionGap = 20, Gap = 8, StarGap = 4, TitleHeight = 24, ObjectiveHeight = 80, RuleHeight = 184,
        BoxesHeight = 90;

    private const float ResumeDelay = 0.3f;

    private static GameData game => GameData.Instance;

    /// <summary>Raised when the screen is laid out, so that others can add to it.</summary>
    public static event Action<SceneObject>? laidOut;

    /// <summary>The question before the window closes.</summary>
    private static PopupHandler? _lastWarning;

    private Popup _popup = null!;
    private SceneObject? _mission;
    private bool _isResuming;

    public bool isPaused => isOpen && !_isResuming;

    /// <summary>Opens the screen, or closes it and resumes the mission a moment later. A mission that is over can't be paused.</summary>
    public void togglePause()
    {
        var level = LevelController.Instance!;
        if (isPaused)
        {
            _isResuming = true;
            _popup.FadeOut(ResumeDelay);
            CallLater(ResumeDelay, GoOn, inRealTime: true);
        }
        else if (level.gameRunning)
        {
            _isResuming = false;
            Open();
            level.HideDisplays();
            level.pauseGame();
        }
    }

    public override void Close()
    {
        if (isPaused)
            togglePause();
    }

    /// <summary>Whether there is a menu to leave for: not before the first mission is won.</summary>
    public static bool hasMenu => game.getStartingSceneName() == SceneNames.Menu;

    /// <summary>Goes to the menu. Before the first mission is won there is none: then it asks whether to quit the game.</summary>
    public static void Leave()
    {
        if (!hasMenu)
        {
            MessagePopup.AskToQuit(Localizer.text("LEAVE_GAME_MESSAGE"));
            return;
        }
        Time.scale = 1;
        game.exitToMenu();
    }

    /// <summary>
    /// Pauses a running mission and warns that it would be lost, when the player closes the window. Closing it again leaves at once.
    /// </summary>
    /// <returns>Whether there is nothing to lose, or the player has been warned already.</returns>
    public static bool AskBeforeClosing()
    {
        if (_lastWarning.IsAlive() || LevelController.Instance is not { isWon: false } level)
            return true;
        if (level.gameRunning)
            level.togglePause!();
        if (Scenes.Find<PauseScreenHandler>() is not { isPaused: true })
            return true;
        _lastWarning = MessagePopup.AskToQuit(Localizer.text(hasMenu ? lossId : "LEAVE_GAME_MESSAGE"));
        return false;
    }

    /// <summary>Ends the pause at once, for commands that need a running mission.</summary>
    public void debugResumeGame()
    {
        if (!isOpen)
            return;
        CancelCalls();
        GoOn();
    }

    private void GoOn()
    {
        LevelController.Instance!.showHiddenObjects();
        Resume();
    }

    private void Resume()
    {
        sceneObject.SetActive(false);
        LevelController.Instance!.resumeGame();
    }

    /// <summary>The text id of what the player loses by leaving.</summary>
    private static string lossId => game.run.kind != RunKind.LiveEvent ? "LEAVE_MISSION_MESSAGE"
        : LiveEventModeController.Instance switch
        {
            { wasEntered: true } => "LEAVE_EVENT_ENTERED_MESSAGE",
            { mode.tournament.isSpecialTournament: true } => "LEAVE_STAGE_MESSAGE",
            _ => "LEAVE_EVENT_MESSAGE",
        };

    /// <summary>Gives the mission up, if the player confirms it. A mission that is won already ends at once.</summary>
    private void exitGame()
    {
        if (LevelController.Instance is { isWon: true } level)
        {
            Resume();
            level.endGame(0);
            return;
        }
        game.GameSession.ReturnedToMenuAfterFailure = false;
        if (hasMenu)
            MessagePopup.AskToLeave(Localizer.text("LEAVE_MISSION_TITLE"), Localizer.text(lossId), Localizer.text("LEAVE_MISSION"), Leave);
        else
            Leave();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowMission();
    }

    protected override void Lay(SceneObject canvas)
    {
        _popup = canvas.AddPopup(Localizer.text("PAUSED"), PanelWidth, LeastHeight, panel =>
        {
            const float KeysLeft = Margin + LeftWidth + ColumnGap;
            panel.AddText(Localizer.text("SETTINGS_CONTROLS"), Lettering.Label, Place.TopLeft(KeysLeft, 124));
            ControlsPage.AddList(panel, Place.TopLeft(KeysLeft, 152, KeysWidth, 360));
            panel.AddText(Localizer.text("SOUND"), Lettering.Label, Place.TopRight(Margin + RightWidth, 124)).align = TextAlign.Left;
            panel.AddSoundSwitches(Place.TopRight(Margin, 156, RightWidth, SoundSwitches.Height));
            panel.AddButton(Localizer.text("ALL_SETTINGS"), ButtonKind.Ordinary, Place.BottomRight(Margin, Margin + 204, RightWidth, 68),
                SettingsScreenHandler.openSettings, static face => face.icon = Icons.Gear);
            panel.AddButton(Localizer.text(hasMenu ? "LEAVE_MISSION" : "SYS_QUIT_TITLE"), ButtonKind.Ordinary,
                Place.BottomRight(Margin, Margin + 124, RightWidth, 68), exitGame, static face => face.icon = Icons.Back);
            panel.AddButton(Localizer.text("RESUME"), ButtonKind.Main, Place.BottomRight(Margin, Margin, RightWidth, 108), Close,
                static face => (face.icon, face.size) = (Icons.Play, 34)).WithKey(Key.Enter, PadButton.South)
                .sceneObject.Add<Shortcut>(static start => start.padButton = PadButton.Start); // the button that opens the pause
        }, close: Close);
        _popup.ignoresClicksBeside = true; // a shot fired while pausing would close it again
        laidOut?.Invoke(canvas);
    }

    /// <summary>Shows the current state of the mission.</summary>
    private void ShowMission()
    {
        SceneObject.Destroy(_mission);
        if (MissionController.Instance is not { } mission)
            return;
        var column = _popup.panel.AddColumn(Place.TopLeft(Margin, MissionTop, LeftWidth, 0), SectionGap, sections =>
        {
            sections.AddRect("Title", Place.AlongTop(0, TitleHeight)).AddText(game.run.title, Lettering.Label, Place.Left(0, 0));
            if (LiveEventModeController.Instance?.mode is { } played)
                AddRule(sections, played.description.Split('\n'));
            else
                sections.AddColumn(Place.AlongTop(0, 0), Gap, list =>
                {
                    foreach (var objective in mission.GetObjectives())
                        AddObjective(list, objective, mission.getOptionalObjectiveIndex(objective.sceneObject) >= 0);
                });
            if (LevelController.Instance!.Get<MissionStars>()?.stars is { Count: > 0 } stars)
                sections.AddColumn(Place.AlongTop(0, 0), StarGap, list =>
                {
                    foreach (var star in stars)
                        StarConditionHandler.Create(list, Place.AlongTop(0, StarConditionHandler.HeightOf(star) + 8), star);
                }, margin: 16);
            if (game.run.data.mission?.CampaignDropBoxes is > 0 and var boxes)
                AddBoxes(sections, boxes);
        });
        _mission = column.sceneObject;
        float height = MissionTop + column.PreferredHeight(LeftWidth) + Margin;
        ((RectTransform)_popup.panel.transform).SetHeight(Math.Max(LeastHeight, height));
    }

    /// <summary>Adds the rules of a live event, which has no objectives to list.</summary>
    private static void AddRule(SceneObject sections, string[] lines)
    {
        var row = sections.AddBox(Place.AlongTop(0, RuleHeight), Look.Face).sceneObject;
        row.AddText(lines[0], Lettering.StrongBody, Place.TopLeft(24, 34));
        row.AddParagraph(lines[^1], Lettering.Body, Place.TopLeft(24, 56, LeftWidth - 48, RuleHeight - 72), Look.Soft);
    }

    /// <summary>Adds the supply boxes: how many are found, and what they are for.</summary>
    private static void AddBoxes(SceneObject sections, int count)
    {
        var row = sections.AddRect("Boxes", Place.AlongTop(0, BoxesHeight));
        row.AddSigned(Icons.Box.solid, Localizer.text("SUPPLY_BOXES"), Lettering.StrongSmall, Place.TopLeft(10, 14));
        row.AddText(string.Format(Localizer.text("BOXES_FOUND"), game.run.data.boxesFound, count), Lettering.StrongSmall,
            Place.TopRight(16, 14));
        row.AddParagraph(Localizer.text("BOXES_ABOUT"), Lettering.Small, Place.Fill(48, 34, 16, 0), Look.Soft);
    }

    private static void AddObjective(SceneObject list, Objective objective, bool isOptional)
    {
        bool isDone = objective.IsObjectiveCompleted, isOpen = !isDone && objective.IsObjectiveActive;
        var row = list.AddBox(Place.AlongTop(0, ObjectiveHeight), isOpen ? Look.Face : Look.Tile).sceneObject;
        if (isDone)
            row.AddBox(Place.Left(18, 0, 30, 30), Look.Mint, 15).sceneObject
                .AddIcon(Icons.Check.line, Place.Center(0, 0, 24, 24), Look.MintInk);
        else
            row.AddBox(Place.Left(25, isOpen ? -10 : 0, 16, 16), isOpen ? Look.Lamp : Look.Faint, 8);
        float room = LeftWidth - 66 - 24;
        if (isOptional)
            room -= 16 + row.AddText(Localizer.text("OBJECTIVE_OPTIONAL"), Lettering.Small, Place.Right(24, isOpen ? -10 : 0),
                Look.Soft).preferredWidth;
        row.AddText(objective.LocalizedObjectiveName, Lettering.StrongBody,
            Place.Left(66, isOpen ? -10 : 0, room), isOpen ? Look.Bone : Look.Soft);
        if (isOpen)
            row.AddBar(objective.ObjectiveProgress, Look.Lamp, Place.AlongBottom(14, 12, 66, 24));
    }
}
