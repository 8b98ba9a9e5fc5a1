/*
 * Draws the report of a won event mission: the fighter's picture on the left, and a column of
 * results on the right. Lay creates the column and calls AddScore, AddRewards and AddKeys for its
 * rows, which stand at fixed heights from top to bottom, with the buttons along the lower edge.
 * The rows share Width and Gap, from which the widths of their cells follow.
 */
using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>What an event's mission was worth.</summary>
internal sealed class EventWonScreen : GameScreen
{
    private const float Width = 1148, Gap = 12;

    protected override void Lay(SceneObject canvas)
    {
        // Darkens towards the right, where the report stands, and leaves the figure on the left
        // brighter.
        canvas.AddRect<Image>("Shade", Place.Fill(), static image => (image.color, image.endColor, image.isSideways) = (Look.Night.WithAlpha(0.5f), Look.Night.WithAlpha(0.94f), true));
        // Photographed at the size at which it is shown, so the two pairs of numbers belong
        // together.
        canvas.AddIcon(Studio.Photograph(CharacterIds.CHARACTER_ASSAULT_RIFLE, 660, 900, Shot.Figure), Place.Left(30, 40, 660, 900));
        canvas.AddRect("Report", Place.Right(32, 0, Width, 944), static report =>
        {
            report.AddText("Dinner is over", Lettering.Screen.At(76), Place.TopLeft(0, 44));
            report.AddText("Killing feast. You went down with 0:38 on the clock.", Lettering.Label.At(27) with { weight = FontWeight.Medium }, Place.TopLeft(3, 112), Look.Soft);
            AddScore(report);
            AddRewards(report);
            // The 860 is the same experience that AddRewards lists, so change both together.
            XpLevelProgressHandler.Create(report, Place.TopLeft(0, 580, Width, 96)).Show(14, 9870, 860, 0);
            AddKeys(report);
            // The buttons share one row of 1148: the first ends at 372, the second reaches from
            // 384 to 736, and the main one starts at 1148 - 400 = 748. That leaves a gap of 12
            // each time.
            AddFilm(report, 0, 372, "Get up, go on").WithKey(Key.V, PadButton.West);
            AddFilm(report, 384, 352, "Double coins").WithKey(Key.C, PadButton.North);
            report.AddButton("Take it all", ButtonKind.Main, Place.BottomRight(0, 0, 400, 104), null, static face => face.size = 34).WithKey(Key.Enter, PadButton.South);
        });
    }

    /// <summary>
    /// Returns the button so that the caller can give it its key.
    /// </summary>
    private static DisableableButton AddFilm(SceneObject report, float x, float width, string text) =>
        report.AddButton(text, ButtonKind.Ordinary, Place.BottomLeft(x, 0, width, 104), null, static face => face.icon = Icons.Video);

    private static void AddScore(SceneObject report)
    {
        // Three cells and two gaps fill the row: (1148 - 24) / 3 is about 374.7, and the third
        // cell ends at the right edge.
        float width = (Width - 2 * Gap) / 3;
        report.AddFigure(Place.TopLeft(0, 160, width, 196), "Infected", "156", "13 more than before", Look.Mint).AddTag("New best", Place.TopRight(14, 14), Look.Lamp, 18);
        var division = report.AddFigure(Place.TopLeft(width + Gap, 160, width, 196), "Quarter", "10th", "94 cups behind the 5th");
        division.AddSigned(Icons.Up.line, "12th before", Lettering.Body, Place.TopLeft(176, 96), Look.Soft, Look.Mint);
        var level = report.AddFigure(Place.TopLeft(2 * (width + Gap), 160, width, 196), "Reward level", "3");
        level.AddText("of 5", Lettering.Body, Place.TopLeft(62, 86), Look.Soft);
        level.AddText("Level 4 from 160", Lettering.StrongBody, Place.TopLeft(24, 130));
        // 156 of the 160 infected that level 4 asks for, or 0.975. The first cell shows the same
        // 156.
        level.AddBar(156 / 160f, Look.Lamp, Place.AlongBottom(20, 16, 24, 24));
    }

    private static void AddRewards(SceneObject report)
    {
        report.AddText("Rewards", Lettering.Label, Place.TopLeft(0, 400));
        (Sign sign, string amount, string label)[] rewards =
        [
            (Icons.Coin, "+440", "Coins"), (Icons.Gem, "+1", "Gem"), (Icons.GoldKey, "+2", "Gold keys"), (Icons.Trophy, "+16", "Cups"), (Icons.Experience, "+860", "Experience"),
        ];
        // Follows from the number of rewards, so one more makes the cells narrower and not the row
        // longer. Five give (1148 - 48) / 5 = 220.
        float width = (Width - (rewards.Length - 1) * Gap) / rewards.Length;
        for (int i = 0; i < rewards.Length; i++)
            report.AddEntry(Place.TopLeft(i * (width + Gap), 436, width, 132), rewards[i].sign.solid, 48, rewards[i].amount, rewards[i].label);
    }

    private static void AddKeys(SceneObject report)
    {
        var plate = report.AddBox(Place.TopLeft(0, 688, Width, 96), Look.Wall, 12).sceneObject;
        plate.AddText("Key chest", Lettering.Label, Place.Left(28, 0));
        // Each kind takes 196. Its icon ends at 210 + 44 = 254, and its windows begin 12 further
        // on.
        for (int i = 0; i < 3; i++)
        {
            plate.AddIcon(EventPieces.Keys[i].solid, Place.Left(210 + i * 196, 0, 44, 44));
            plate.AddWindows(3, 3, Place.Left(266 + i * 196, 0, 104, 20), Look.Well);
        }
        plate.AddText("Full. It can be opened.", Lettering.StrongBody, Place.Right(28, 0), Look.Lamp);
    }
}
