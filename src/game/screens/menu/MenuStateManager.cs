using Grimsquad.Content;
using Grimsquad.Content.Sounds;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The menu: its panels between the bars, and what is to be seen first when the player comes home.</summary>
public sealed partial class MenuStateManager : GameScreen
{
    /// <summary>The panel that one comes home to.</summary>
    public MenuPanel mainPanel = null!;

    /// <summary>For the menu's questions and notices. Other screens of the menu may use it, too.</summary>
    public PopupHandler PopupScreen = null!;

    public NotEnoughCurrencyPopup NotEnoughCurrencyPopUp = null!;

    /// <summary>A tutorial leads the player: what could come between rests. What the back key does meanwhile is the tutorial's own.</summary>
    public bool contextTutorialRunning => MenuTutorial.isRunning;

    /// <summary>The panels that led to the one that is shown, the nearest last, and what to do there again.</summary>
    private readonly List<(MenuPanel panel, Action whenBack)> _wayBack = [];

    private MenuPanelsManager _panels = null!;
    private MenuNavigationBar navigationBar = null!;
    private DuskTown _town = null!;
    private SceneObject _room = null!;

    /// <summary>That of the menu, while it is there.</summary>
    public static MenuStateManager? Instance { get; private set; }

    public static void Build()
    {
        if (!StartScenes.HasPlayer())
            return;
        _ = new SceneObject("Music", static music => music.Add<PlayMusic>(evening => (evening.music, evening.fadeIn) = (Music.Menu, true)));
        Open<MenuStateManager>(order: 0);
    }

    /// <summary>The panels, in the order of the navigation bar, which has room for six. The first is the one that one comes home to.</summary>
    private void AddPanels()
    {
        Add<CampaignPanel>();
        Add<CharactersPanelHandler>();
        Add<EquipmentPanelHandler>();
        Add<ShopPanelHandler>();
        Add<LiveEventsPanel>();
        Add<RanksProgressionPanelHandler>();
    }

    /// <summary>Shows a panel, and lights its button. The way back leads to where the player is now.</summary>
    /// <param name="whenBack">Opens again what was closed for it.</param>
    public void Show<T>(Action? whenBack = null) where T : MenuPanel => Show(_panels.Find<T>(), whenBack);

    public void Show(MenuPanel panel, Action? whenBack = null)
    {
        if (panel.lockedUntil is { Length: > 0 } condition)
        {
            Toast.Refuse(string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.text(panel.nameId), condition));
            return;
        }
        var from = _panels.currentActivePanel;
        _wayBack.RemoveAll(step => step.panel == panel);
        if (panel == mainPanel)
            _wayBack.Clear();
        else if (from.IsAlive() && from != panel && (from != mainPanel || whenBack != null))
        {
            var by = Focus.current;
            _wayBack.Add((from, whenBack ?? (() => Focus.Set(by.IsAlive() ? by : null))));
        }
        Change(panel);
    }

    /// <summary>Shows a card on its panel, or the panel alone.</summary>
    public void ShowCard<T>(string id) where T : SkillsPanelHandler
    {
        var cards = _panels.Find<T>();
        if (_panels.currentActivePanel == cards)
            cards.selectSkillById(id);
        else
            cards.SkillIdToShow = id;
        Show(cards);
    }

    /// <summary>Lets the town stand behind the panel, or only its evening sky.</summary>
    public void ShowTown(bool isThere) => _town.hasHouses = isThere;

    /// <summary>
    /// Back to the main panel, or first to the one that led here, if the settings say so; and from there out of the game, if that is meant.
    /// Whether that goes for somebody who still learns is a setting, too.
    /// </summary>
    public override void Back()
    {
        if (_panels.currentActivePanel.Back())
            return;
        if (_panels.currentActivePanel == mainPanel)
            AskToQuit();
        else
            Show(mainPanel);
    }

    /// <summary>Tells when the publisher is lost. Whoever still learns needs nothing from outside.</summary>
    public static void WatchConnection()
    {
        if (GameData.Instance.isTutorialCompleted() && !SWRVE.GetResourceAttribute("TOLK", "DisableInternetConnectionPopup", false))
            OfflineNotice.Create();
    }

    public static void AskToQuit() => MessagePopup.AskToQuit(Localizer.text("SYS_QUIT_MESSAGE"));

    protected override void Lay(SceneObject canvas)
    {
        Instance = this;
        PopupScreen = Prepare<PopupHandler>(order: 60);
        NotEnoughCurrencyPopUp = Prepare<NotEnoughCurrencyPopup>(order: 60);
        _panels = canvas.Add<MenuPanelsManager>();
        _panels.ActivePanelChanged += panel => ShowTown(panel.hasTown);
        _town = canvas.AddRect<DuskTown>("Town", Place.Fill());
        _room = canvas.AddRect("Panels", Place.Fill());
        canvas.AddRect("TopBar", Place.TopLeft(MenuPanel.Left, 28, 800, 72), static bar => bar.Add<TopBarHandler>());
        var purse = canvas.AddRect("Money", Place.TopRight(MenuPanel.Right, 36, 600, 52)).Add<Purse>();
        canvas.AddRect<GiftNaviBar>("Publisher", Place.TopRight(MenuPanel.Right, 30, 100, GiftNaviBar.Height), bar => bar.purse = purse);
        canvas.Add<Deeplink>();
        WatchConnection();
        canvas.AddRect("Navigation", Place.AlongLeft(28, 140), LayNavigation);
        AddPanels();
        AddPopups(navigationBar);
        mainPanel = _panels.InitialMenuPanel = _panels.MenuPanels[0];
        _town.hasHouses = mainPanel.hasTown;
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }

    private void Change(MenuPanel panel)
    {
        _panels.ChangeActivePanel(panel);
        if (navigationBar.NavigationButtons.Find(button => button.panel == panel) is { } button)
            navigationBar.ChangeActiveButton(button);
    }

    /// <summary>Who turns to a panel by himself goes home from there.</summary>
    private void Turn(MenuPanel panel)
    {
        Show(panel);
        if (_panels.currentActivePanel == panel)
            _wayBack.Clear();
    }

    private void LayNavigation(SceneObject bar)
    {
        bar.AddBox(Place.Fill(0, 40, 0, -20), Look.Wall, 0);
        bar.AddBox(Place.AlongTop(24, 26, -12, -12), Look.RoofSill, 8);
        bar.AddBox(Place.AlongTop(24, 21, -12, -12), Look.Roof, 8);
        var ribbon = bar.AddBox(Place.Top(0, 62, 124, 116), Look.Bone, 10);
        navigationBar = bar.Add<MenuNavigationBar>(navigation => navigation.Ribbon = ribbon.rectTransform);
    }

    /// <summary>What opens over the panels stands at the bar's foot. In a window of the usual shape that goes on in the steps of the others.</summary>
    private static void AddPopups(MenuNavigationBar bar)
    {
        var daily = NavigationButton.Add(bar, Place.Bottom(0, 27 + MenuNavigationBar.Step, 124, 116), Key.Digit7, "DAILY_BUTTON", Icons.Box, DailySignPanel.Show, DailySign.CountNews);
        (daily.missionsBefore, daily.isReady) = (Openings.Daily, static () => GiftNaviBar.inst is { hasTime: true });
        NavigationButton.Add(bar, Place.Bottom(0, 27, 124, 116), Key.Digit8, "SETTINGS", Icons.Gear, SettingsScreenHandler.openSettings, static () => 0)
            .Get<Shortcut>()!.padButton = PadButton.Start;
    }

    internal void Add<T>() where T : MenuPanel, new()
    {
        MenuPanel panel = null!;
        _room.AddRect(typeof(T).Name, Place.Fill(), added =>
        {
            panel = added.Add<T>();
            added.SetActive(false);
        });
        NavigationButton.Add(navigationBar, panel, _panels.MenuPanels.Count, () => Turn(panel));
        _panels.MenuPanels.Add(panel);
    }
}
