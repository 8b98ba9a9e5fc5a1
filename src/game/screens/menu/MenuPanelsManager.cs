namespace Grimsquad.Screens;

/// <summary>Shows one of the menu's panels at a time.</summary>
public sealed class MenuPanelsManager : Component
{
    /// <summary>In seconds: how long nobody may have pressed anything before the next panels are prepared, and the pause between two pieces of that.</summary>
    private const float Quiet = 1, Pause = 0.1f;

    public readonly List<MenuPanel> MenuPanels = [];
    public MenuPanel InitialMenuPanel = null!;

    private float _preparesAt;
    private int _prepared;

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
        Time.scale = 1; // a mission may have been left while it was paused
        GameData.Instance.FadeInGlobalVolume();
    }

    /// <summary>While the player looks on, the other panels are made ready piece by piece, so that each opens at once.</summary>
    protected override void Update()
    {
        if (_prepared == MenuPanels.Count || Studio.isClosed)
            return;
        if (Input.anyPressed || Input.IsDown(PointerButton.Left) || _preparesAt == 0)
            _preparesAt = Time.realNow + Quiet;
        if (Time.realNow < _preparesAt)
            return;
        _preparesAt = Time.realNow + Pause;
        var panel = MenuPanels[_prepared];
        if (panel == currentActivePanel || panel.lockedUntil != "" || !panel.Prepare())
            _prepared++;
    }

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
    }
}
