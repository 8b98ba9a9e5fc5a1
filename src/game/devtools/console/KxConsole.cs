using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Screens;

namespace Grimsquad.Devtools;

internal enum ConsoleTab { Commands, Objects, Scene, Profile }

/// <summary>
/// The developers' console. The key left of 1 opens it over the game, which goes on but gets neither keys nor clicks. While it is
/// closed, it only checks that key.
/// </summary>
[Order(-10)] // runs before the command line, which would type the character of the key that closes it
public sealed class KxConsole : Component
{
    /// <summary>Drawing order, above all other canvases.</summary>
    internal const int Order = 1100;

    private const float Foot = 392, Roof = 56, Edge = 16, Middle = 1028, Seconds = 0.15f, SecondsToClose = 3;
    private const int LongestText = 50;

    /// <summary>Moves the camera so that the player is visible above the console.</summary>
    private static readonly Vector3 CameraOffset = new(-2.4f, 0, -2.4f);

    private readonly SceneObject?[] _pages = new SceneObject?[4];
    private SceneObject? _canvas, _house, _gaugesCanvas;
    private CommandPage _commands = null!;
    private Gauges _gauges = null!;
    private Tabs _tabs = null!;
    private SavedLines _saved = null!;
    private float _openness;
    private bool showConsole;

    /// <summary>Null in a game that was started without the console.</summary>
    public static KxConsole? Instance { get; private set; }

    public LogBook log { get; } = new();

    public bool isOpen => showConsole;

    /// <summary>Whether a field other than the command line is being edited. Escape leaves that field first.</summary>
    private static bool isFiltering => Focus.current is InputField { isEditing: true } and not CommandField;

    /// <summary>Adds the console and its cheats to the game, until the end of the run.</summary>
    public static KxConsole WakeUp()
    {
        if (!Instance.IsAlive())
        {
            _ = new SceneObject("Console", static console =>
            {
                console.Add<ConsoleManager>();
                console.Add<FrameCounter>();
                console.Add<GeneralController>();
                console.Add<KxConsole>();
            });
        }
        return Instance!;
    }

    /// <summary>The first letters of a text that is too long.</summary>
    public static string Trim(string text, int most = LongestText) => text.Length <= most ? text : text[..most];

    /// <summary>Runs a line as if it had been typed.</summary>
    /// <returns>Whether the command succeeded.</returns>
    public bool Run(string line) => CommandBook.Run(line, log);

    public void ShowConsole()
    {
        if (showConsole)
            return;
        showConsole = Interface.isHeld = true;
        if (_canvas == null)
            Canvas.Create("Console", Lay, Order + 1).SurviveScenes();
        _canvas!.SetActive(true);
        _gaugesCanvas!.SetActive(true);
        _commands.Clear();
        _saved.Refresh();
        _tabs.selected = (int)ConsoleTab.Commands;
    }

    public void HideConsole()
    {
        showConsole = Interface.isHeld = false;
        Focus.Set(null);
        _gaugesCanvas?.SetActive(_gauges.isPinned);
    }

    /// <summary>Follows one of the game's links after a few seconds, which leaves time to close the console.</summary>
    internal void TestDeeplink(string deeplink) =>
        CallLater(SecondsToClose, () => Deeplink.Instance?.execute(deeplink), inRealTime: true);

    internal void Show(ConsoleTab tab)
    {
        ShowConsole();
        _tabs.selected = (int)tab;
    }

    /// <returns>Whether the saved lines are visible now.</returns>
    internal bool ToggleSaved()
    {
        ShowConsole();
        _saved.sceneObject.SetActive(!_saved.sceneObject.activeSelf);
        return _saved.sceneObject.activeSelf;
    }

    protected override void Awake()
    {
        Instance = this;
        sceneObject.SurviveScenes();
        PauseScreenHandler.laidOut += DebugCanvasHandler.AddTo;
    }

    protected override void OnDestroy()
    {
        PauseScreenHandler.laidOut -= DebugCanvasHandler.AddTo;
        log.Dispose();
        Cheats.End();
        if (Instance == this)
            Instance = null;
    }

    protected override void Update()
    {
        log.Read();
        if (showConsole && (Input.WasPressed(Key.Grave) || Input.WasPressed(Key.Escape) && !isFiltering))
            HideConsole();
        else if (Input.WasPressed(Key.Grave))
            ShowConsole();
    }

    protected override void LateUpdate()
    {
        if (!showConsole && _openness == 0)
            return;
        _openness = Motion.isReduced ? showConsole ? 1 : 0 : Motion.Approach(_openness, showConsole ? 1 : 0, Seconds);
        float share = Ease.OutCubic.At(_openness);
        ((RectTransform)_house!.transform).anchoredPosition = new Vector2(((RectTransform)_house.transform).anchoredPosition.X,
            -14 - (1 - share) * (Foot + Roof));
        if (LevelController.Instance is { player: not null } && Camera.main is { followsRigs: true } camera)
            camera.transform.position += CameraOffset * share;
        if (showConsole && Focus.current is not InputField { isEditing: true })
            _commands.TakeKeys();
        if (_openness == 0)
            _canvas!.SetActive(false);
    }

    private void Lay(SceneObject canvas)
    {
        _canvas = canvas;
        canvas.Get<Canvas>()!.takesFocus = false;
        canvas.AddRect<TouchArea>("Shield", Place.Fill()); // keeps clicks away from the game
        canvas.AddRect("Cheats", Place.TopRight(24, 232, 600, 366), panel => panel.Add<CheatPanel>(cheats => cheats.console = this));
        canvas.AddRect("House", Place.AlongBottom(-14, Foot + Roof + 14, Edge + 8, Edge + 8), house =>
        {
            _house = house;
            house.Add<PanelFace>(static face => (face.roofHeight, face.overhang) = (Roof, 12));
            LayHouse(house.AddRect("Room", Place.Fill(0, Roof, 0, 14)));
        });
        Canvas.Create("Gauges", gauges =>
        {
            _gaugesCanvas = gauges;
            gauges.Get<Canvas>()!.takesFocus = false;
            _gauges = gauges.AddRect<Gauges>("Plate", Place.TopRight(24, 24, 600, 196));
        }, Order + 2).SurviveScenes();
    }

    private void LayHouse(SceneObject room)
    {
        _tabs = room.AddTabs(Place.TopLeft(8, -Roof + 6, 700, 44), "Commands", "Objects", "Scene", "Profile");
        _tabs.onSelected.Bind(ShowPage);
        _saved = room.AddRect<SavedLines>("Saved", Place.TopRight(60, -Roof + 9, 1020, 38), saved => saved.console = this);
        room.AddButton("", ButtonKind.Quiet, Place.TopRight(0, -Roof + 6, 48, 44), HideConsole,
            static face => (face.icon, face.size) = (Icons.Close, 22));
        var place = Place.TopLeft(Edge, 16, Middle - Edge, Foot - 32);
        _commands = room.AddRect<CommandPage>("Commands", place, page => page.console = this);
        _pages[0] = _commands.sceneObject;
        _pages[1] = room.AddRect("Objects", place, page => AddHidden<ObjectFinder>(page).console = this);
        _pages[2] = room.AddRect("Scene", place, page => AddHidden<GameBrowser>(page).console = this);
        _pages[3] = room.AddRect("Profile", place, page => AddHidden<ProfileView>(page).console = this);
        room.AddRect<LogView>("Log", Place.Fill(Middle + 16, 16, Edge, 16), view => view.log = log);
    }

    private static T AddHidden<T>(SceneObject page) where T : Component, new()
    {
        page.SetActive(false);
        return page.Add<T>();
    }

    private void ShowPage(int tab)
    {
        for (int i = 0; i < _pages.Length; i++)
            _pages[i]!.SetActive(i == tab);
    }
}
