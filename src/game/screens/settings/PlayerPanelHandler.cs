/*
 * Builds its rows once in Awake, choosing them by whether a menu exists and by the state of the
 * player's data, and then fits the grid to their number. While enabled, it listens for changes of
 * the name to keep the name's row current.
 */
using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>
/// The player's own settings: name, language, codes, privacy, reminders and lessons. During missions, only the language.
/// </summary>
public sealed class PlayerPanelHandler : Component
{
    /// <summary>Bounds for the number of rows, so that their height hardly changes.</summary>
    private const int MinRows = 6, MaxRows = 8;

    /// <summary>Only for players who haven't chosen a name yet.</summary>
    private Text? _name;

    private static GameData game => GameData.Instance;

    protected override void Awake()
    {
        // Without a menu manager a mission is running, and only the language row is added.
        bool isInMenu = MenuStateManager.Instance != null;
        if (isInMenu && game.isUnnamed)
        {
            _name = sceneObject.AddLinkRow(Localizer.text("PLAYER_NAME"), "", NamePopup.Show);
            _name.hasMarks = false;
        }
        sceneObject.AddLinkRow(Localizer.text("LANGUAGE"), LanguageSelectPopupHandler.CurrentName(),
            static () => GameScreen.Open<LanguageSelectPopupHandler>(order: 50), LanguageSelectPopupHandler.TellWhen());
        if (isInMenu)
            AddRowsOfMenu();
        // Comes after the rows, since it looks for the first control among them. The language row
        // is added in either case, so there is one to find.
        sceneObject.GetInChildren<Selectable>()!.isStart = true;
        sceneObject.Add<GridLayout>(static grid => (grid.columns, grid.spacing) = (1, new Vector2(0, SettingsRows.Gap)));
        sceneObject.Add<GridLayoutSizeAdjustor>(rows =>
        {
            rows.adjustableX = true;
            rows.adjustableY = true;
            // The single row of a mission counts as 6, while seven rows count as 7.
            rows.rows = Math.Clamp(sceneObject.transform.childCount, MinRows, MaxRows);
        });
    }

    private void AddRowsOfMenu()
    {
        if (FennickServer.inst is { isExchangeEnable: true })
            sceneObject.AddLinkRow(Localizer.text("CODE_TITLE"), "", ExchangePanel.Show);
        sceneObject.AddLinkRow(Localizer.text("PRIVACY"), "", PopupHandlerGDPR.ShowPopupDetails);
        sceneObject.AddSwitch(Localizer.text("REMINDERS"), PushNotificationsManager.isWanted,
            static isOn => PushNotificationsManager.isWanted = isOn, Localizer.text("REMINDERS_HINT"));
        if (game.lessons.areBasicsDone)
            sceneObject.AddSwitch(Localizer.text("LESSONS_AGAIN"), game.lessons.HasLearnt(Lesson.Again), game.lessons.Repeat);
        // Leaving the earlier progress changes nothing, so the row stays. Taking it asks for the
        // menu scene again, as the rows here were built from the replaced data.
        if (game.FindBetterReplaced() is { } better)
            sceneObject.AddLinkRow(Localizer.text("EARLIER_PROGRESS"), "", () => MessagePopup.Offer(Localizer.text("EARLIER_PROGRESS"),
                string.Format(Localizer.text("EARLIER_PROGRESS_MESSAGE"), ConnectionNotices.Describe(better)),
                (Localizer.text("EARLIER_PROGRESS_LEAVE"), static () => { }),
                (Localizer.text("EARLIER_PROGRESS_TAKE"), () =>
                {
                    game.TakeBack(better);
                    SceneChange.Ask(SceneNames.Menu);
                })));
    }

    protected override void OnEnable()
    {
        game.PlayerNameChanged += ShowName;
        // The name may have changed while the panel was disabled and not listening, so it is shown
        // once right away.
        ShowName(game.shownName);
    }

    /// <summary>
    /// Find may return null, unlike what the use of Instance elsewhere expects, so disabling the
    /// panel without game data does nothing.
    /// </summary>
    protected override void OnDisable() => GameData.Find()?.PlayerNameChanged -= ShowName;

    /// <summary>Shows the name as soon as there is one. Elsewhere the leader's stands for it until then.</summary>
    private void ShowName(string name) => _name?.text = game.isUnnamed ? "" : name;
}
