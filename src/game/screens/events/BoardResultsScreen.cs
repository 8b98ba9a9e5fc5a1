/*
 * Lists finished leaderboard results in a popup and hands out their rewards when it is left.
 * ShowIfDue checks whether the moment is right and passes League.results to Show, which opens the
 * screen with that list. The list only feeds the rows: Take asks League for the rewards itself.
 * The button, the popup's own closing and Close all end in Take, so leaving the screen can't skip
 * the rewards.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using static Grimsquad.Services.FennickServer;

namespace Grimsquad.Screens;

/// <summary>
/// Shows the player's final places on the tournaments' leaderboards, and their rewards, which are granted when the player takes them.
/// </summary>
public sealed class BoardResultsScreen : GameScreen
{
    private const float Width = 1120, Margin = 32, RowHeight = 84, Gap = 10;

    /// <summary>Number of results shown. All results are taken, even if there are more.</summary>
    private const int MostRows = 6;

    private List<BoardResult> _results = [];

    /// <summary>Opens if there are results to take and the live events are in front.</summary>
    public static void ShowIfDue()
    {
        // The panel in front has to be the live events and also match the current screen's name.
        bool areEventsInFront = MenuPanelsManager.inst?.currentActivePanel is LiveEventsPanel shown
            && shown.sceneObject.name == GameData.Instance.getCurrentScreenName();
        // The search for an open screen keeps a repeated call from stacking a second one on top. A
        // missing MenuStateManager counts as not ready, just like a running tutorial.
        if (League.results.Count > 0 && areEventsInFront && MenuStateManager.Instance is { contextTutorialRunning: false }
            && Scenes.Find<BoardResultsScreen>() == null)
            Show(League.results);
    }

    /// <summary>
    /// The list is handed over within Open, because Lay reads it to set the rows and the popup's
    /// height.
    /// </summary>
    public static void Show(List<BoardResult> results) => Open<BoardResultsScreen>(order: 30, screen => screen._results = results);

    public override void Close() => Take();

    protected override void Lay(SceneObject canvas)
    {
        // Keeps the end of the list if it is too long. The popup grows by 94 for each row, so six
        // rows make it 250 + 564 = 814 high.
        var results = _results.TakeLast(MostRows).ToList();
        canvas.AddPopup(Localizer.text("BOARD_RESULTS"), Width, 250 + results.Count * (RowHeight + Gap), panel =>
        {
            panel.AddColumn(Place.AlongTop(108, 0, Margin, Margin), Gap, rows => results.ForEach(result => AddRow(rows, result)));
            panel.AddButton(Localizer.text("TAKE_ALL"), ButtonKind.Main, Place.BottomRight(Margin, Margin, 408, 96), Take,
                static face => face.size = 32).WithKey(Key.Enter, PadButton.South);
        }, Take);
    }

    private static void AddRow(SceneObject rows, BoardResult result)
    {
        var row = rows.AddBox(Place.AlongTop(0, RowHeight), Look.Tile).sceneObject;
        row.LineUp(16, left: 12, right: 24);
        // The mode can be null. The row then has no icon and an empty name, but still shows its
        // place and rewards.
        var mode = EventCalendar.ModeOf(result.leaguetype);
        if (mode != null)
            row.AddIcon(Pictures.Of(mode.id), 84);
        var texts = row.AddColumn(Place.Left(0, 0, 330), 0).sceneObject;
        texts.AddText(mode == null ? "" : EventTexts.NameOf(mode.id), Lettering.Label);
        texts.AddText(Localizer.text(result.ofweek ? "BOARD_OF_WEEK" : "BOARD_OF_DAY"), Lettering.Body.At(22), color: Look.Soft);
        row.AddText(string.Format(Localizer.text("LEAGUE_PLACE"), result.place), Lettering.Label,
            color: result.place == 1 ? Look.Lamp : Look.Bone).Grow();
        // A result without rewards gets a dash in place of the chests.
        if (result.rewards != "")
            ScoreBoard.AddRewards(row, League.RewardsOf(result), Place.Left(0, 0));
        else
            row.AddText("–", Lettering.Label, color: Look.Soft);
    }

    private void Take()
    {
        SceneObject.Destroy(sceneObject);
        // League is asked for new data only after the chests were opened. The notifications are
        // updated after TakeResults has been called, so that they reflect the taking.
        ChestOpeningPanelHandler.Open(League.TakeResults(), whenDone: League.Ask);
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
    }
}
