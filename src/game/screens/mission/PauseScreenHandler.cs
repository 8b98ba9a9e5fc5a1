using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The pause screen. The mission stops while it is open.</summary>
public sealed class PauseScreenHandler : GameScreen
{
    private const float LeastHeight = 616, Margin = 32, Top = 112, MissionWidth = 495, KeysWidth = 440, RightWidth = 437;

    /// <summary>The gaps between columns, between sections, and within them.</summary>
    private const float ColumnGap = 42, SectionGap = 20, Gap = 10;

    private const float ResumeDelay = 0.3f;

    private static GameData game => GameData.Instance;

    /// <summary>Raised when the screen is laid out, so that others can add to it.</summary>
    public static event Action<SceneObject>? laidOut;

    private Popup _popup = null!;
    private SceneObject? _mission;
    private Text _controls = null!;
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
    /// Asks the player who closes the window whether to quit, if he would lose a running mission, or progress that can't be saved.
    /// </summary>
    /// <returns>Whether the window can close: there is nothing to lose, or the player closes it while he is being asked.</returns>
    public static bool AskBeforeClosing()
    {
        if (MessagePopup.isAskingToQuit)
            return true;
        var level = LevelController.Instance;
        if (level != null && Scenes.Find<FilmScreen>() is { } film)
        {
            Objective[] done = [.. MissionController.Instance?.GetObjectives().Where(static objective => objective.awaitsPlayer) ?? []];
            film.Close(); // its reward or revival comes either way; films in the menu are offered again
            if (level.gameRunning)
                Array.ForEach(done, static objective => objective.Complete()); // they only waited for the revival
        }
        if (level is { isWon: true, results: null, run.kind.endsByObjectives: true })
            level.Settle(isVictory: true); // only the flight home is left
        if (level is { isWon: false, gameRunning: true })
            level.togglePause!();
        if (level is { isWon: false } && Scenes.Find<PauseScreenHandler>() is { isPaused: true })
            MessagePopup.AskToQuit(hasMenu ? TellLoss() : Localizer.text("LEAVE_GAME_MESSAGE"));
        else if (!Preferences.Save())
            ConnectionNotices.AskToQuit();
        return !MessagePopup.isAskingToQuit;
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

    /// <summary>Tells what the player loses by leaving.</summary>
    private static string TellLoss() => game.run.kind != RunKind.LiveEvent ? Localizer.text("LEAVE_MISSION_MESSAGE")
        : LiveEventModeController.Instance switch
        {
            { wasEntered: true } => Localizer.text("LEAVE_EVENT_ENTERED_MESSAGE"),
            { mode.tournament.isSpecialTournament: true } => Localizer.count("LEAVE_STAGE_MESSAGE", game.GetCurrentStageEnterCost()),
            _ => Localizer.text("LEAVE_EVENT_MESSAGE"),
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
            MessagePopup.AskToLeave(Localizer.text("LEAVE_MISSION_TITLE"), TellLoss(), Localizer.text("LEAVE_MISSION"), Leave);
        else
            Leave();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowMission();
    }

    /// <summary>The player can choose other controls in the settings, which open over this screen.</summary>
    protected override void Update() => _controls.text = ControlsPage.Explain();

    protected override void Lay(SceneObject canvas)
    {
        const float Width = MissionWidth + KeysWidth + RightWidth + 2 * (ColumnGap + Margin);
        _popup = canvas.AddPopup(Localizer.text("PAUSED"), Width, LeastHeight, panel =>
        {
            panel.AddColumn(Place.TopRight(Margin + RightWidth + ColumnGap, Top, KeysWidth), 0).sceneObject.AddSection(
                Localizer.text("SETTINGS_CONTROLS"), Gap, keys => _controls = ControlsPage.AddList(keys, Place.TopLeft(0, 0, KeysWidth, 376)));
            var column = panel.AddColumn(Place.AlongRight(Margin, RightWidth, Top, Margin), 12).sceneObject;
            column.AddSection(Localizer.text("SOUND"), Gap, static sound =>
                sound.AddSoundSwitches(Place.AlongTop(0, SoundSwitches.Height)));
            column.AddSpace();
            AddWay("ALL_SETTINGS", Icons.Gear, SettingsScreenHandler.openSettings);
            AddWay(hasMenu ? "LEAVE_MISSION" : "SYS_QUIT_TITLE", Icons.Back, exitGame);
            column.AddButton(Localizer.text("RESUME"), ButtonKind.Main, Place.AlongTop(0, 108), Close,
                static face => (face.icon, face.size) = (Icons.Play, 34)).WithKey(Key.Enter, PadButton.South)
                .sceneObject.Add<Shortcut>(static start => start.padButton = PadButton.Start); // the button that opens the pause

            void AddWay(string nameId, IconSet icon, Action open) =>
                column.AddButton(Localizer.text(nameId), ButtonKind.Ordinary, Place.AlongTop(0, 68), () =>
                {
                    if (isPaused) // while the pause fades out, the fight is about to go on
                        open();
                }, face => face.icon = icon);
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
        var column = _popup.panel.AddColumn(Place.TopLeft(Margin, Top, MissionWidth), SectionGap, sections =>
        {
            sections.AddSection(game.run.title, Gap, list =>
            {
                if (LiveEventModeController.Instance?.mode is { } played)
                    AddRule(list, played.description.Split('\n'));
                else
                    foreach (var objective in mission.GetObjectives())
                        AddObjective(list, objective);
            });
            if (LevelController.Instance!.Get<MissionStars>()?.stars is { Count: > 0 } stars)
                sections.AddColumn(Place.AlongTop(0, 0), 4, list =>
                {
                    foreach (var star in stars)
                        StarConditionHandler.Create(list, Place.AlongTop(0, StarConditionHandler.HeightOf(star) + 8), star);
                }, margin: 16);
            if (game.run.mission?.CampaignDropBoxes is > 0 and var boxes)
                AddBoxes(sections, boxes);
        });
        _mission = column.sceneObject;
        float height = Top + column.PreferredHeight(MissionWidth) + Margin;
        ((RectTransform)_popup.panel.transform).SetHeight(Math.Max(LeastHeight, height));
    }

    /// <summary>Adds the rules of a live event, which has no objectives to list.</summary>
    private static void AddRule(SceneObject list, string[] lines)
    {
        var row = list.AddBox(Place.AlongTop(0, 0), Look.Face).sceneObject;
        row.StackUp(Gap, new Padding(24));
        row.AddText(lines[0], Lettering.StrongBody);
        row.AddParagraph(lines[^1], Lettering.Body);
    }

    /// <summary>Adds the supply boxes: how many are found, and what they are for.</summary>
    private static void AddBoxes(SceneObject sections, int count)
    {
        var boxes = sections.AddColumn(Place.AlongTop(0, 0), 4, margin: 16).sceneObject;
        var head = boxes.AddLine(Place.AlongTop(0, 0), 16);
        head.AddTextWithIcon(Icons.Box.solid, Localizer.text("SUPPLY_BOXES"), Lettering.StrongSmall);
        head.AddSpace();
        head.AddText(string.Format(Localizer.text("BOXES_FOUND"), game.run.boxesFound, count), Lettering.StrongSmall);
        boxes.AddParagraph(Localizer.text("BOXES_ABOUT"), Lettering.Small);
    }

    private static void AddObjective(SceneObject list, Objective objective)
    {
        bool isDone = objective.IsObjectiveCompleted, isOpen = !isDone && objective.IsObjectiveActive;
        var row = list.AddBox(Place.AlongTop(0, 80), isOpen ? Look.Face : Look.Tile).sceneObject;
        row.LineUp(18, left: 18, right: 24);
        var mark = row.AddRect("Mark", Place.Left(0, 0, 30, 30));
        if (isDone && !objective.wasInVain)
            mark.AddSeal(Icons.Check, Place.Center(0, 0, 30, 30), Look.Mint);
        else
            mark.AddBox(Place.Center(0, 0, 16, 16), isOpen ? Look.Lamp : Look.Faint, 8);
        var column = row.AddColumn(Place.Left(0, 0), 6).Grow().sceneObject;
        column.AddText(objective.LocalizedObjectiveName, Lettering.StrongBody, Place.AlongTop(0, 0), isOpen ? Look.Bone : Look.Soft);
        if (isOpen)
            column.AddBar(objective.ObjectiveProgress, Look.Lamp, Place.AlongTop(0, 12));
    }
}
