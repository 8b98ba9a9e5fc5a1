using Grimsquad.Content.Sounds;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The menu: its panels, its bars, and the popups on arrival.</summary>
public sealed partial class MenuStateManager : GameScreen
{
    /// <summary>The panel that the menu opens with.</summary>
    public MenuPanel mainPanel = null!;

    /// <summary>The popup for questions and notices, also for other screens of the menu.</summary>
    public PopupHandler PopupScreen = null!;

    public NotEnoughCurrencyPopup NotEnoughCurrencyPopUp = null!;

    private static GameData game => GameData.Instance;

    /// <summary>Whether a lesson is running. Other popups wait until it ends.</summary>
    public bool contextTutorialRunning => MenuTutorial.isRunning;

    /// <summary>
    /// The panels that led to the current one, the latest last, with the action that follows the return to each. A name tells what was open
    /// there, if the player has only left it to prepare for it.
    /// </summary>
    private readonly List<(MenuPanel panel, Action whenBack, string name)> _wayBack = [];

    private MenuPanelsManager _panels = null!;
    private MenuNavigationBar navigationBar = null!;
    private DuskTown _town = null!;
    private SceneObject _room = null!;

    /// <summary>The menu's instance; null outside the menu.</summary>
    public static MenuStateManager? Instance { get; private set; }

    public static void Build()
    {
        _ = new SceneObject("Music", static music => music.Add<PlayMusic>(evening => (evening.music, evening.fadeIn) = (Music.Menu, true)));
        Open<MenuStateManager>(order: 0);
    }

    /// <summary>
    /// Adds the panels in the order of the navigation bar: the order in which they open to the player, so that each keeps its place and
    /// key from the start. The first one is the main panel.
    /// </summary>
    private void AddPanels()
    {
        Add<CampaignPanel>();
        Add<CharactersPanelHandler>();
        Add<EquipmentPanelHandler>();
        Add<RanksProgressionPanelHandler>();
        Add<ShopPanelHandler>();
        Add<LiveEventsPanel>();
    }

    /// <summary>Shows a panel, and lights its button. Escape leads back to the current panel.</summary>
    /// <param name="whenBack">Called when the player returns to the current panel, to open again what was closed there.</param>
    /// <param name="preparesFor">The name of the mission or event that was closed, to which a button leads back.</param>
    public void Show<T>(Action? whenBack = null, string preparesFor = "") where T : MenuPanel =>
        Show(_panels.Find<T>(), whenBack, preparesFor);

    public void Show(MenuPanel panel, Action? whenBack = null, string preparesFor = "")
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
        else if (from.IsAlive() && (whenBack != null || from != panel && from != mainPanel))
        {
            var focused = Focus.current;
            _wayBack.Add((from, whenBack ?? (() => Focus.Set(focused.IsAlive() ? focused : null)), preparesFor));
        }
        Change(panel);
    }

    /// <summary>Opens the page that has a card, with the card chosen.</summary>
    /// <inheritdoc cref="Show{T}"/>
    public void ShowCard(Skill card, Action? whenBack = null, string preparesFor = "")
    {
        if (card.Category == SkillCategory.CharacterSkill)
            ShowCard<CharactersPanelHandler>(card.Id, whenBack, preparesFor);
        else
            ShowCard<EquipmentPanelHandler>(card.Id, whenBack, preparesFor);
    }

    /// <summary>Opens a card panel with the given card chosen. An unknown id opens only the panel.</summary>
    /// <inheritdoc cref="Show{T}"/>
    public void ShowCard<T>(string id, Action? whenBack = null, string preparesFor = "") where T : SkillsPanelHandler
    {
        var cards = _panels.Find<T>();
        if (_panels.currentActivePanel == cards)
            cards.selectSkillById(id);
        else
            cards.SkillIdToShow = id;
        Show(cards, whenBack, preparesFor);
    }

    /// <summary>Opens the ranks with the given one chosen.</summary>
    public void ShowRank(int rank)
    {
        var ranks = _panels.Find<RanksProgressionPanelHandler>();
        ranks.rankToShow = rank;
        Show(ranks);
    }

    /// <summary>Opens the challenges beside the ranks.</summary>
    public void ShowChallenges()
    {
        var ranks = _panels.Find<RanksProgressionPanelHandler>();
        ranks.opensChallenges = true;
        Show(ranks);
    }

    /// <summary>Shows or hides the town's houses behind the panel.</summary>
    public void ShowTown(bool isThere) => _town.hasHouses = isThere;

    /// <summary>
    /// Goes back within the panel, or else to the panel that the player came from, and from the main panel out of the
    /// game if the player confirms it.
    /// </summary>
    public override void Back()
    {
        if (_panels.currentActivePanel.Back())
            return;
        if (_panels.currentActivePanel == mainPanel)
            AskToQuit();
        else if (_wayBack.Count == 0)
            Show(mainPanel);
        else
            ReturnTo(_wayBack.Count - 1);
    }

    /// <summary>The mission or event whose details the player has left to prepare for it; empty if there is none.</summary>
    public string preparedFight => _wayBack.FindLast(static step => step.name != "").name ?? "";

    /// <summary>Opens the details of that mission or event again.</summary>
    public void ReturnToFight() => ReturnTo(_wayBack.FindLastIndex(static step => step.name != ""));

    private void ReturnTo(int step)
    {
        var (panel, whenBack, _) = _wayBack[step];
        _wayBack.RemoveRange(step, _wayBack.Count - step);
        panel.ComeBack();
        Change(panel);
        whenBack();
    }

    /// <summary>Creates the notice that is shown while the publisher can't be reached.</summary>
    public static void WatchConnection()
    {
        if (CheckInternetConnection.isWanted)
            OfflineNotice.Create();
    }

    public static void AskToQuit() => ConnectionNotices.AskToQuit();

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
        var moneyBar = canvas.AddRect("Money", Place.TopRight(MenuPanel.Right, 36, 600, 52)).Add<MoneyBar>();
        canvas.AddRect<GiftNaviBar>("Publisher", Place.TopRight(MenuPanel.Right, 30, 100, GiftNaviBar.Height),
            bar => bar.moneyBar = moneyBar);
        canvas.AddRect<MissionButton>("Mission", Place.TopRight(MenuPanel.Right, 30, MissionButton.Width, GiftNaviBar.Height),
            button => button.moneyBar = moneyBar);
        canvas.Add<Deeplink>();
        WatchConnection();
        canvas.AddRect("Navigation", Place.AlongLeft(28, 140), LayNavigation);
        AddPanels();
        AddPopups(navigationBar);
        navigationBar.Arrange();
        mainPanel = _panels.InitialMenuPanel = _panels.MenuPanels[0];
        _town.hasHouses = mainPanel.hasTown;
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }

    /// <summary>Makes a panel the only thing on the screen.</summary>
    private void Change(MenuPanel panel)
    {
        CloseOthers();
        _panels.ChangeActivePanel(panel);
        if (navigationBar.NavigationButtons.Find(button => button.panel == panel) is { } button)
            navigationBar.ChangeActiveButton(button);
    }

    /// <summary>Closes all windows over the menu, except a chest that is being opened.</summary>
    private static void CloseOthers()
    {
        List<GameScreen> open = [];
        Scenes.FindAll(open);
        foreach (var screen in open)
        {
            if (screen is not (MenuStateManager or ChestOpeningPanelHandler or TutorialManager))
                screen.Close();
        }
    }

    /// <summary>
    /// Shows a panel from the navigation bar, from where Escape leads to the main panel. If it is shown already, it goes back to its first
    /// page.
    /// </summary>
    private void Turn(MenuPanel panel)
    {
        if (panel == _panels.currentActivePanel)
        {
            panel.Back();
            return;
        }
        Show(panel);
        if (_panels.currentActivePanel == panel)
            _wayBack.Clear();
    }

    private void LayNavigation(SceneObject bar)
    {
        bar.AddBox(Place.Fill(0, 40, 0, -20), Look.Wall, 0);
        bar.AddBox(Place.AlongTop(24, 26, -12, -12), Look.RoofSill, 8);
        bar.AddBox(Place.AlongTop(24, 21, -12, -12), Look.Roof, 8);
        var ribbon = bar.AddBox(Place.Top(0, 0), Look.Bone, 10);
        navigationBar = bar.Add<MenuNavigationBar>(navigation => navigation.Ribbon = ribbon.rectTransform);
    }

    /// <summary>Adds the buttons at the bar's foot, which open popups over the panels.</summary>
    private static void AddPopups(MenuNavigationBar bar)
    {
        var daily =
            NavigationButton.Add(bar, "DAILY_BUTTON", Icons.Box, DailySignPanel.Show, DailySupplies.CountNews, Calling.DailySupplies);
        daily.unlock = Unlock.Supplies;
        daily.isReady = static () => GiftNaviBar.inst is { hasTime: true };
        NavigationButton.Add(bar, "SETTINGS", Icons.Gear, SettingsScreenHandler.openSettings, static () => 0)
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
        NavigationButton.Add(navigationBar, panel, () => Turn(panel));
        _panels.MenuPanels.Add(panel);
    }
}
