/*
 * Lays out the larger shared components on one page, in the same way as the sheet of components: a
 * backdrop, a centred sheet of 1920 by 1080, and one method per group with fixed coordinates. The
 * groups are independent, and their values are samples. Within lines, columns and the scrolling
 * row at the bottom, the container places the pieces, so those are given sizes but no positions of
 * their own.
 */
using Grimsquad.Content;
using Grimsquad.Events;

namespace Grimsquad.Trials;

/// <summary>Larger components that many screens share: houses, entries, rewards, lines, times, marks and pictures.</summary>
internal static class PiecesSheet
{
    public static void Build(SceneObject canvas)
    {
        canvas.AddBox(Place.Fill(), Look.Night, 0);
        var sheet = canvas.AddRect("Sheet", Place.Center(0, 0, 1920, 1080));
        AddHouses(sheet);
        AddEntries(sheet);
        AddLines(sheet);
        AddButtons(sheet);
        AddRow(sheet);
        // Added to the canvas and not to the sheet, so it stays in the corner of the screen if the
        // canvas is wider than the sheet.
        Gallery.AddBackButton(canvas, Place.TopRight(32, 20, 280, 64));
    }

    private static void AddHouses(SceneObject sheet)
    {
        // A constant, because the static lambda below may not capture a local variable but may use
        // a constant.
        const string Text = "It looks like a popup and leaves the rest of the screen alone.";
        sheet.AddPanel("Panel", Place.TopLeft(64, 48, 560, 300),
            static panel => panel.AddParagraph(Text, Lettering.Body, Place.Fill(32, 108, 32, 32)), static () => { }, Look.Rarities[2]);
        (string name, Color? roof)[] houses = [("House", null), ("Chosen", Look.Bone), ("Epic", Look.Rarities[2])];
        // Houses of 230 with gaps of 30. The first passes null for its roof to show the default,
        // next to one in the chosen colour and one in a rarity's.
        for (int i = 0; i < houses.Length; i++)
            sheet.AddHouse(houses[i].name, Place.TopLeft(680 + i * 260, 48, 230, 300),
                static house => house.AddRect<LitWindows>("Windows", Place.Fill(16, 72, 16, 16)), houses[i].roof, "2 / 5");
    }

    private static void AddEntries(SceneObject sheet)
    {
        sheet.AddEntry(Place.TopLeft(64, 400, 560, 122), Pictures.Gems, 108, "500 gems", "For chests, or for new people");
        // The chosen entry swaps both colours: a light ground needs dark ink, so changing one
        // without the other would make the text hard to read.
        sheet.AddEntry(Place.TopLeft(64, 534, 560, 88), Icons.Squad.line, 44, "Chosen", "Its ground is Bone", Look.Bone, Look.Ink);
        // The tint is named to skip the ground before it, which keeps its default.
        sheet.AddEntry(Place.TopLeft(64, 634, 560, 88), Icons.Bolt.line, 44, "Not chosen", "A tile as the others", tint: Look.Soft);
        sheet.AddReward(Place.TopLeft(680, 400, 190, 206), Pictures.Coins, "500", "Coins");
        // Leaves out the second text, to show a reward with a single label beside one with an
        // amount.
        sheet.AddReward(Place.TopLeft(886, 400, 190, 206), Pictures.Of(Chests.SmallChest), "Small chest");
    }

    private static void AddLines(SceneObject sheet)
    {
        // Both children ask for the same place, Left(0, 0); the line sets them side by side with
        // 32 between them.
        sheet.AddLine(Place.TopLeft(680, 660), 32, static line =>
        {
            line.AddTextWithIcon(Icons.Skull.solid, "12 waves", Lettering.StrongBody, Place.Left(0, 0));
            line.AddTextWithIcon(Icons.Check.line, "Paid once", Lettering.StrongBody, Place.Left(0, 0), iconColor: Look.Mint);
        });
        sheet.AddTime("Ends in 14:22:05", Place.TopLeft(1120, 400));
        sheet.AddAmount(Icons.Ticket, "3", Place.TopLeft(1380, 394));
        (string text, Color color)[] tags = [("40% SALE", Look.Brick),
            ("Twice as much", Look.Mint), ("New best", Look.Lamp), ("×2", Look.Bone), ("Resting", Look.RoofSill)];
        // Not static like the lambda above, since it reads the tags array from the method around
        // it.
        sheet.AddLine(Place.TopLeft(1120, 490), 12, line =>
        {
            foreach (var (text, color) in tags)
                line.AddTag(text, Place.Left(0, 0), color);
        });
        sheet.AddSeal(Icons.Check, Place.TopLeft(1120, 536, 56, 56), Look.Mint);
        sheet.AddSeal(Icons.Close, Place.TopLeft(1192, 536, 56, 56), Look.Brick);
        // The two times differ much in the natural width of their digits, as 1 is narrow in many
        // fonts. With even digits they line up in a column, and a running clock would not jitter.
        for (int i = 0; i < 2; i++)
            sheet.AddText(i == 0 ? "1:11.17" : "8:42.90", Lettering.Title, Place.TopLeft(1300, 546 + i * 40)).hasEvenDigits = true;
        sheet.AddColumn(Place.TopLeft(1600, 520, 256), 0, static column => column.AddSection("Section", 2, static rows =>
        {
            rows.AddField("A field", "Its value");
            rows.AddField("Another one", "12");
        }, "A note"));
    }

    private static void AddButtons(SceneObject sheet)
    {
        // The configure argument is named because the click action before it is left out; these
        // buttons only show a price.
        sheet.AddButton("Buy", ButtonKind.Ordinary, Place.TopLeft(1120, 640, 300, 72),
            configure: static face => (face.currency, face.price) = (Icons.Gem, "15"));
        sheet.AddButton("Buy", ButtonKind.Ordinary, Place.TopLeft(1440, 640, 300, 72),
            configure: static face =>
            {
                face.currency = Icons.Gem;
                face.price = "5 000";
                // canPay is a function and not a fixed value, so the face can ask again when a
                // balance changes. Here it answers no, to show the look of a price that can't be
                // paid next to one that can.
                face.canPay = static () => false;
            });
    }

    /// <summary>
    /// Each piece asks for a width of 240 at 0, and the row spaces them by 16. The ten fixed pieces
    /// alone need 10 * 240 + 9 * 16 = 2544, more than the 1792 in view, so the row has to scroll.
    /// </summary>
    private static void AddRow(SceneObject sheet) => sheet.AddSideScroll(Place.TopLeft(64, 770, 1792, 250), 16, static row =>
    {
        // Takes every mode in the list, so new modes appear by themselves. The grades and keys
        // below are counted by hand, and their limits must be raised when a picture is added.
        foreach (var mode in EventMode.All)
            row.AddReward(Place.AlongLeft(0, 240), Pictures.Of(mode.id), "Island");
        for (int grade = 0; grade < 5; grade++)
            row.AddReward(Place.AlongLeft(0, 240), Pictures.GemsOf(grade), $"Grade {grade}");
        for (int kind = 0; kind < 3; kind++)
            row.AddReward(Place.AlongLeft(0, 240), Pictures.Key(kind), "Key");
        row.AddReward(Place.AlongLeft(0, 240), Pictures.Lantern, "Lantern");
        row.AddReward(Place.AlongLeft(0, 240), Pictures.Tickets, "Tickets");
    });
}
