/*
 * Opens a popup for one tournament mode with a tab for the day and one for the week. Lay builds
 * the tabs, the board and a foot with the player's league. Turn then asks the one ScoreBoard,
 * shared by both tabs, for the places of the chosen tab and rewrites the time left.
 */
using Grimsquad.Content;
using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>A tournament's leaderboards of the day and of the week, with the rewards for their places.</summary>
public sealed class TournamentBoardScreen : GameScreen
{
    private const float Width = 1440, Height = 952, Margin = 32, Top = 172, Foot = 156;

    private TournamentGameMode _mode;
    private ScoreBoard _board = null!;
    private Text _ends = null!;

    public static void Show(TournamentGameMode mode) => Open<TournamentBoardScreen>(order: 35, screen => screen._mode = mode);

    public override void Close() => SceneObject.Destroy(sceneObject);

    private string title => string.Format(Localizer.text("BOARD_TITLE"), EventTexts.NameOf(_mode));

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(title, Width, Height, panel =>
    {
        var tabs = panel.AddTabs(Place.TopLeft(Margin, 100, 900, 52), Localizer.text("BOARD_DAY"), Localizer.text("BOARD_WEEK"))
            .WithPageKeys();
        (tabs.slideSeconds, tabs.slideEase) = (0.4f, Ease.OutExpo);
        tabs.onSelected.Add(Turn);
        _ends = panel.AddText("", Lettering.StrongBody, Place.TopRight(Margin, 126), Look.Soft);
        // The board takes the height between Top and Foot: 952 - 172 - 156 leaves 624.
        _board = panel.AddRect<ScoreBoard>("Board", Place.TopLeft(Margin, Top, Width - 2 * Margin, Height - Top - Foot), board =>
        {
            board.width = Width - 2 * Margin;
            // Scores arrive as text. A number is written in the mode's own form, and what does not
            // parse as an int is shown as it came.
            board.write = score => int.TryParse(score, out int number) ? EventTexts.Write(_mode, number) : score;
        });
        var division = Leagues.Of(League.division);
        string league = League.hasPlayed
            ? string.Format(Localizer.text("BOARD_AND_LEAGUE"), EventTexts.NameInLeague(division), League.own!.order)
            : Localizer.text("LEAGUE_NOT_PLAYED");
        var foot = panel.AddLine(Place.AlongBottom(Margin, 96, Margin, Margin), 16);
        foot.AddBox(Place.Left(0, 0, 8, 60), division.color, 3);
        foot.AddNamed(league, League.isPractice ? Localizer.text("BOARD_BY_GAME") : "", Lettering.StrongBody, Lettering.Body.At(22));
        foot.AddButton(Localizer.text("BACK"), ButtonKind.Main, Place.Left(0, 0, 408, 96), Close, static face => face.size = 32)
            .WithKey(Key.Enter, PadButton.South);
        // Comes last, since Turn writes to _ends and _board, which are only created above.
        Turn(0);
    }, Close);

    private void Turn(int tab)
    {
        var board = new TournamentBoard(_mode, isOfWeek: tab == 1);
        // One reading of the clock serves both the span and the time left, so the two can't fall
        // on different sides of a day's or week's end.
        long now = Utils.getSystemTimestamp();
        int span = TournamentBoard.SpanOf(board.isOfWeek, now);
        _ends.text = string.Format(Localizer.text("EVENT_ENDS_IN"), EventTexts.Write(TournamentBoard.EndOf(board.isOfWeek, span) - now));
        _board.Ask(board.name, _mode, board.places, board.around, [.. board.Rewards(League.division, span)]);
    }
}
