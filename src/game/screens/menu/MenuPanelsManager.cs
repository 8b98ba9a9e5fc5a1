using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>Shows one of the menu's panels at a time.</summary>
public sealed class MenuPanelsManager : Component
{
    /// <summary>Seconds without input before the other panels are prepared, and seconds between two steps of that.</summary>
    private const float IdleSeconds = 1, StepSeconds = 0.1f;

    public readonly List<MenuPanel> MenuPanels = [];
    public MenuPanel InitialMenuPanel = null!;

    private float _preparesAt;
    private int _preparedCount;

    private static GameData game => GameData.Instance;

    /// <summary>The menu's instance; null outside the menu.</summary>
    public static MenuPanelsManager? inst { get; private set; }

    public MenuPanel currentActivePanel { get; private set; } = null!;

    /// <summary>Whether all panels that are open to the player have been laid out ahead.</summary>
    public bool areAllPrepared => _preparedCount == MenuPanels.Count;

    public event Action<MenuPanel>? ActivePanelChanged;

    public T Find<T>() where T : MenuPanel => (T)MenuPanels.Find(static panel => panel is T)!;

    public void ChangeActivePanel(MenuPanel activePanel)
    {
        game.setRootWindowOnStack(activePanel.sceneObject);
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
        Focus.Set(null); // so that Enter presses the new panel's main button
        ActivePanelChanged?.Invoke(activePanel);
    }

    protected override void Awake() => inst = this;

    protected override void Start()
    {
        currentActivePanel = InitialMenuPanel;
        InitialMenuPanel.ShowWithoutAnimation();
        game.setRootWindowOnStack(InitialMenuPanel.sceneObject);
        Time.scale = 1; // a mission may have been left while it was paused
        game.FadeInGlobalVolume();
    }

    /// <summary>Prepares the other panels step by step while the player is idle, so that each opens at once.</summary>
    protected override void Update()
    {
        if (areAllPrepared || Studio.isClosed)
            return;
        if (Input.anyPressed || Input.IsDown(PointerButton.Left) || _preparesAt == 0)
            _preparesAt = Time.realNow + IdleSeconds;
        if (Time.realNow < _preparesAt)
            return;
        _preparesAt = Time.realNow + StepSeconds;
        var panel = MenuPanels[_preparedCount];
        if (panel == currentActivePanel || panel.lockedUntil != "" || !panel.Prepare())
            _preparedCount++;
    }

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
    }
}
