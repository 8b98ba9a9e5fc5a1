/*
 * Shows a popup with the campaign's leaderboard by stars. Lay builds the heading and a ScoreBoard,
 * sets how it writes scores, then asks it for the rows; Start reports the visit.
 */
using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>The campaign's leaderboard by stars, with the rows around the player's own place.</summary>
public sealed class BestPlayersLeaderboard : GameScreen
{
    private const float Width = 1080, Height = 952, Margin = 32, Top = 148, Foot = 84;
    private const int Rows = 50, Around = 10;

    /// <summary>
    /// Destroys the popup where the base only hides it, so each visit needs a new one.
    /// </summary>
    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Start() => SWRVE.SendEvent("campaign.enterBestPlayers");

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("BOARD_CAMPAIGN"), Width, Height, static panel =>
    {
        panel.AddTextWithIcon(Icons.Star.solid, Localizer.text("BOARD_STARS"),
            Lettering.StrongBody, Place.TopRight(Margin + ScoreBoard.ScoreRight, 118), Look.Soft);
        // The board fills what the margins, heading and foot leave: 1080 - 2 × 32 = 1016 wide, 952
        // - 148 - 84 = 720 high.
        panel.AddRect<ScoreBoard>("Board", Place.TopLeft(Margin, Top, Width - 2 * Margin, Height - Top - Foot), static board =>
        {
            board.width = Width - 2 * Margin;
            board.write = static score => int.TryParse(score, out int stars) ? Utils.FormatCount(stars) : score;
        })
            .Ask("campaign", TournamentGameMode.NONE, Rows, Around, []);
        if (League.isPractice)
            panel.AddText(Localizer.text("BOARD_BY_GAME"), Lettering.Body.At(22), Place.BottomLeft(Margin + 4, 42), Look.Soft);
    }, Close);
}
