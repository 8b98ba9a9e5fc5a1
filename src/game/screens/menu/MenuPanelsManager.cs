namespace Grimsquad.Screens;

/// <summary>Shows one of the menu's panels at a time.</summary>
public sealed class MenuPanelsManager : Component
{
    public readonly List<MenuPanel> MenuPanels = [];
    public MenuPanel InitialMenuPanel = null!;

    /// <summary>That of the menu, while it is there.</summary>
    public static MenuPanelsManager? inst { get; private set; }

    public MenuPanel currentActivePanel { get; private set; } = null!;

    /// <summary>Tells which panel is shown now.</summary>
    public event Action<MenuPanel>? ActivePanelChanged;

    public T Find<T>() where T : MenuPanel => (T)MenuPanels.Find(static panel => panel is T)!;

    public void ChangeActivePanel(MenuPanel activePanel)
    {
        GameData.Instance.setRootWindowOnStack(activePanel.sceneObject);
        if (activePanel == currentActivePanel)
            return;
        foreach (var panel in MenuPanels)
        {
            if (panel != activePanel)
                panel.Hide();
        }
        TopBarHandler.inst?.setUpgradedXpValue(0);
        currentActivePanel = activePanel;
        activePanel.Show();
        Focus.Set(null); // it begins anew, so that Enter does here what the main button says
        ActivePanelChanged?.Invoke(activePanel);
    }

    protected override void Awake() => inst = this;

    protected override void Start()
    {
        currentActivePanel = InitialMenuPanel;
        InitialMenuPanel.ShowWithoutAnimation();
        GameData.Instance.setRootWindowOnStack(InitialMenuPanel.sceneObject);
        GameData.Instance.FadeInGlobalVolume(); // a mission may have been left while it was paused
    }

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
    }
}
