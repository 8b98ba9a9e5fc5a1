/*
 * Shows one tournament as a popup, with fixed sample values for Horde. Lay opens the popup, hands
 * it Close as the way out, and fills it through three static methods and two buttons. The left
 * column of 760 holds the picture and the rules, the right one of 704 the standing, the rewards
 * and the buttons. Everything is placed by hand from the shared measures, so a change to Width,
 * LeftWidth or Margin moves both columns.
 */
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>One tournament: what it is about, how the player stands in it, and what a run gives.</summary>
internal sealed class TournamentPopup : GameScreen
{
    /// <summary>
    /// Three margins are taken off, one at each side and one between the columns: 1560 less 760
    /// less 96 leaves 704 for the right one.
    /// </summary>
    private const float Width = 1560, Height = 884, Margin = 32, LeftWidth = 760, RightWidth = Width - LeftWidth - 3 * Margin;

    private static readonly Lettering Number = new(26, FontWeight.Bold);

    protected override void Lay(SceneObject canvas) => canvas.AddPopup("Horde", Width, Height, static panel =>
    {
        AddStage(panel);
        AddStanding(panel);
        AddRewards(panel);
        // Both buttons together fill the right column: 280 for this one, a gap of 16 and 408 for
        // Play. The 424 is the width of Play with that gap.
        panel.AddButton("League", ButtonKind.Ordinary, Place.BottomRight(Margin + 424, Margin, RightWidth - 424, 108), null, static face => face.icon = Icons.Trophy).WithKey(Key.L, PadButton.North);
        panel.AddButton("Play", ButtonKind.Main, Place.BottomRight(Margin, Margin, 408, 108), null, static face => (face.icon, face.size) = (Icons.Play, 38)).WithKey(Key.Enter, PadButton.South);
    }, Close);

    private static void AddStage(SceneObject panel)
    {
        var stage = panel.AddBox(Place.TopLeft(Margin, 108, LeftWidth, 572), Color.Hex("1C2030"), 12);
        stage.endColor = Color.Hex("6B5560");
        // Added before the picture so that it lies under it as a shadow. A radius of 55 is half
        // its height and makes the ends fully round.
        var shadow = stage.sceneObject.AddBox(Place.Center(0, 190, 520, 110), Look.Shade.WithAlpha(0.55f), 55);
        shadow.softness = 50;
        stage.sceneObject.AddIcon(Pictures.Of(TournamentGameMode.HORDE), Place.Center(0, -8, 700, 700));
        panel.AddText("Hold the square until the last of 6 waves is down.", Lettering.Label, Place.TopLeft(Margin + 4, 722));
        panel.AddText("Your time is your score. Play as often as you like: each run pays.", Lettering.Body.At(22), Place.TopLeft(Margin + 4, 764), Look.Soft);
        panel.AddLine(Place.TopLeft(Margin, 822), 32, static line =>
        {
            // All entries are given the same place, so spreading them along the row is left to
            // AddLine.
            foreach (var (sign, text) in (ReadOnlySpan<(Sign, string)>)[(Icons.Skull, "6 waves"), (Icons.Clock, "About 3 minutes"), (Icons.SilverKey, "Gives silver keys")])
                line.AddSigned(sign.solid, text, Lettering.StrongSmall.At(22), Place.Left(0, 0));
        });
    }

    private static void AddStanding(SceneObject panel)
    {
        // Two figures with a gap of 16 fill the column, each 344 wide.
        float half = (RightWidth - 16) / 2;
        panel.AddFigure(Place.TopRight(Margin + half + 16, 108, half, 124), "Your best", "2:42.17");
        var place = panel.AddFigure(Place.TopRight(Margin, 108, half, 124), "Quarter, all three modes", "12th");
        // Set by hand to stand behind "12th". A longer place needs it moved further right.
        place.AddText("of 20", Lettering.Body, Place.TopLeft(146, 86), Look.Soft);
        panel.AddText("The first five go up to City, the last three down to Block.", Lettering.Body.At(22), Place.TopLeft(Width - Margin - RightWidth + 4, 262), Look.Soft);
    }

    private static void AddRewards(SceneObject panel)
    {
        // The left edge of the right column, 824, which is one margin beyond the end of the left
        // one.
        float left = Width - Margin - RightWidth;
        panel.AddText("What a run gives", Lettering.Label, Place.TopLeft(left + 4, 320));
        panel.AddText("More in higher divisions", Lettering.Body.At(22), Place.TopRight(Margin + 4, 320), Look.Soft);
        (string time, int cups, int keys, int gems, int coins)[] rewards = [("2:10", 31, 2, 2, 924), ("2:35", 23, 2, 1, 660), ("3:05", 16, 1, 1, 440), ("3:50", 10, 1, 0, 264), ("Cleared", 5, 1, 0, 132)];
        for (int i = 0; i < rewards.Length; i++)
        {
            // The times are upper limits, from best to worst. A best of 2:42 misses 2:35 but stays
            // under 3:05, so the third row is the player's.
            bool isOwn = i == 2;
            var (time, cups, keys, gems, coins) = rewards[i];
            var row = panel.AddBox(Place.TopLeft(left, 350 + i * 74, RightWidth, 66), isOwn ? Look.Bone : Look.Tile, 10).sceneObject;
            var ink = isOwn ? Look.Ink : Look.Bone;
            // Moves up by 12 in the own row to make room for the second line under it.
            row.AddText(time, Number, Place.Left(24, isOwn ? -12 : 0), ink);
            if (isOwn)
                row.AddText("You, 2:42", Lettering.StrongSmall.At(19), Place.Left(24, 17), Look.SoftInk);
            AddAmount(row, Icons.Trophy, $"{cups}", 172, ink, isOwn);
            AddAmount(row, Icons.SilverKey, $"{keys}", 304, ink, isOwn);
            AddAmount(row, Icons.Coin, Utils.FormatCount(coins), 422, ink, isOwn);
            // The last two rows give no gems and leave that column empty instead of showing a 0.
            if (gems > 0)
                AddAmount(row, Icons.Gem, $"{gems}", 574, ink, isOwn);
        }
    }

    /// <summary>On Bone a dark chip keeps the icon's colour apart from the ground.</summary>
    private static void AddAmount(SceneObject row, Sign sign, string text, float x, Color ink, bool isOnBone)
    {
        // Comes before the icon so that it lies behind it, and begins 4 further left to leave a
        // rim.
        if (isOnBone)
            row.AddBox(Place.Left(x - 4, 0, 42, 46), Look.Wall, 8);
        row.AddSigned(sign.solid, text, Number, Place.Left(x, 0), ink);
    }
}
