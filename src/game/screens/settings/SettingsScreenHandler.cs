namespace Grimsquad.Screens;

/// <summary>The settings, with a page for each subject. Changes apply at once.</summary>
public sealed class SettingsScreenHandler : GameScreen
{
    private const int ControlsTab = 2;

    private static readonly Place Rows = Place.Fill(32, 190, 32, 150);

    /// <summary>The menu panel to restore below the settings when they open again, and its scroll positions.</summary>
    private static (Type panel, Vector2[] scrolled)? _comesBackOver;

    /// <summary>Opens the player's page again once the menu has been rebuilt, over the same panel.</summary>
    public static void ComeBack()
    {
        var below = MenuPanelsManager.inst!.currentActivePanel;
        _comesBackOver = (below.GetType(), [.. ViewsOf(below).Select(static view => view.normalizedPosition)]);
    }

    /// <summary>Opens that page again, if asked for. Popups on arrival wait until it closes.</summary>
    public static bool ShowAgain()
    {
        if (_comesBackOver is not { } below)
            return false;
        _comesBackOver = null;
        var panel = MenuPanelsManager.inst!.MenuPanels.Find(panel => panel.GetType() == below.panel)!;
        MenuStateManager.Instance!.Show(panel);
        panel.CallLater(0, () => // after the layout
        {
            foreach (var (view, scrolled) in ViewsOf(panel).Zip(below.scrolled))
                view.normalizedPosition = scrolled;
        });
        Open<SettingsScreenHandler>(order: 40).TurnToPlayer();
        return true;
    }

    /// <summary>Opens the settings, unless they are open. During missions, the player's own page only has the language.</summary>
    public static void openSettings()
    {
        if (Scenes.Find(nameof(SettingsScreenHandler)) == null)
            Open<SettingsScreenHandler>(order: 40);
    }

    /// <summary>Turns to the page with the keys, and opens the settings if necessary.</summary>
    public static void ShowControls()
    {
        openSettings();
        Scenes.Find<SettingsScreenHandler>()!.sceneObject.GetInChildren<Tabs>()!.selected = ControlsTab;
    }

    /// <summary>Opens the player's own page anew, because another language was chosen during a mission.</summary>
    public static void Reopen()
    {
        Scenes.Find<SettingsScreenHandler>()?.Close();
        Open<SettingsScreenHandler>(order: 40).TurnToPlayer();
    }

    public override void Close()
    {
        GameData.Instance.savePlayerData(true);
        SceneObject.Destroy(sceneObject);
    }

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("SETTINGS"), 980, 880, panel =>
    {
        List<(string name, SceneObject page)> pages =
        [
            ("SETTINGS_SOUND", panel.AddColumn(Rows, SettingsRows.Gap, SoundPage.Build).sceneObject),
            ("SETTINGS_PICTURE", panel.AddColumn(Rows, SettingsRows.Gap, PicturePage.Build).sceneObject),
            ("SETTINGS_CONTROLS", panel.AddColumn(Rows, SettingsRows.Gap, ControlsPage.Build).sceneObject),
            ("SETTINGS_PLAYER", panel.AddRect("Player", Rows, static page => page.Add<PlayerPanelHandler>())),
        ];
        var tabs = panel.AddTabs(Place.AlongTop(108, 56, 32, 32), [.. pages.Select(static page => Localizer.text(page.name))])
            .WithPageKeys();
        tabs.onSelected.Bind(Show);
        foreach (var (_, page) in pages)
            page.GetInChildren<Selectable>(includeInactive: true)?.isStart = true;
        Show(0);
        panel.AddText(SVNRevision.Describe(), Lettering.Small, Place.Bottom(0, 18), Look.Faint);
        panel.AddLine(Place.AlongBottom(36, 88, 24, 32), 0, buttons =>
        {
            if (MenuStateManager.Instance != null)
                AddWay("SYS_QUIT_TITLE", 260, MenuStateManager.AskToQuit);
            buttons.AddSpace();
            AddWay("CREDITS", 210, static () => Open<CreditsPanel>(order: 50));
            AddWay("HELP", 150, static () => HelpScreen.Show());
            buttons.AddButton(Localizer.text("DONE"), ButtonKind.Main, Place.Left(0, 0, 300, 88), Close, static face => face.size = 30)
                .WithKey(Key.Enter, PadButton.Start);

            void AddWay(string nameId, float width, Action open) => buttons.AddButton(Localizer.text(nameId), ButtonKind.Quiet,
                Place.Left(0, 0, width, 80), open, static face => face.size = 24);
        });

        void Show(int selected)
        {
            for (int i = 0; i < pages.Count; i++)
                pages[i].page.SetActive(i == selected);
        }
    }, Close);

    private void TurnToPlayer()
    {
        var pages = sceneObject.GetInChildren<Tabs>()!;
        pages.selected = pages.count - 1;
    }

    private static List<ScrollView> ViewsOf(MenuPanel panel)
    {
        List<ScrollView> views = [];
        panel.sceneObject.GetAllInChildren(views);
        return views;
    }
}
