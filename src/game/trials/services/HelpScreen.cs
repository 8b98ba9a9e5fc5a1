/*
 * Lays out the help popup: topics and links at the left, the ready letter at the right, and the
 * ways to send it below. Lay hands the letter's rect to LayLetter, whose places are counted from
 * the letter's own corner, not the panel's. The content is built by static lambdas and reads
 * nothing from the instance; Close alone comes from there. Last, Lay hides the publisher's bar and
 * has LayNotice put the network notice in its place.
 */
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>The way to whoever can help. The mail is shown as it will go, with all that the game adds.</summary>
internal sealed class HelpScreen : GameScreen
{
    private const float Width = 1360, Height = 800, Letter = 640;

    protected override void Lay(SceneObject canvas)
    {
        canvas.AddPopup("Help", Width, Height, static panel =>
        {
            panel.AddText("What is it about?", Lettering.Label, Place.TopLeft(34, 128));
            (Sign sign, string name, string hint)[] topics =
            [
                (Icons.Receipt, "Something I paid for is missing", "Looks for lost orders first"),
                (Icons.Cards, "My progress is gone", "The game keeps what it replaces"),
                (Icons.Bolt, "It stutters, freezes or crashes", "Adds the last lines of the log"),
                (Icons.Mail, "Something else", "Praise counts, too"),
            ];
            for (int i = 0; i < topics.Length; i++)
            {
                // The third topic is the chosen one, and LayLetter writes the same words as its
                // subject. Both are fixed, so a change to one needs the other.
                bool isChosen = i == 2;
                // Rows are 88 high and 96 apart: the first lies at 160, the last at 448 and ends
                // at 536, above the links.
                panel.AddEntry(Place.TopLeft(32, 160 + i * 96, 624, 88), topics[i].sign.line, 44, topics[i].name, topics[i].hint, isChosen ? Look.Bone : null, isChosen ? Look.Ink : Look.Soft);
            }
            panel.AddText("In the browser", Lettering.StrongSmall, Place.TopLeft(34, 578), Look.Soft);
            AddLink(panel, 32, "Questions and answers");
            AddLink(panel, 372, "Privacy");
            AddLink(panel, 540, "Terms");
            panel.AddRect("Letter", Place.TopRight(32, 108, Letter, 524), LayLetter);
            panel.AddToggle(true, Place.BottomLeft(34, 64));
            panel.AddText("Add the report", Lettering.StrongBody, Place.BottomLeft(136, 96));
            panel.AddText("Nothing goes that isn't in the letter", Lettering.Small, Place.BottomLeft(136, 64), Look.Soft);
            // The 440 is the main button's 424 and a gap of 16. If that button grows, this one
            // must move with it.
            panel.AddButton("Copy", ButtonKind.Ordinary, Place.BottomRight(32 + 440, 32, 200, 108), null, static face => (face.icon, face.size) = (Icons.Copy, 26)).WithKey(Key.C);
            panel.AddButton("Open in mail", ButtonKind.Main, Place.BottomRight(32, 32, 424, 108), null, static face => face.size = 32).WithKey(Key.Enter, PadButton.South);
        }, Close);
        // The name has to match the canvas that PublisherBar creates. Its bar has the very place
        // of the notice laid next, so one would cover the other. Without such a canvas nothing
        // happens.
        Scenes.Find("Publisher")?.SetActive(false); // nothing comes from there now
        LayNotice(canvas);
    }

    private static void AddLink(SceneObject panel, float x, string name) =>
        panel.AddButton(name, ButtonKind.Quiet, Place.TopLeft(x - 26, 594, TextLayout.Measure(name, 22, FontWeight.Bold) + 96, 52), null, static face => (face.icon, face.endsWithIcon, face.size) = (Icons.Out, true, 22));

    private static void LayLetter(SceneObject letter)
    {
        letter.AddBox(Place.Fill(), Look.Well, 10);
        letter.AddBox(Place.AlongTop(0, 116), Look.Tile, 10);
        // Squares off the lower corners of the rounded head by covering its last 16, from 100 to
        // 116.
        letter.AddBox(Place.AlongTop(100, 16), Look.Tile, 0);
        letter.AddText("To", Lettering.Small, Place.TopLeft(24, 34), Look.Soft);
        letter.AddText("help@grimsquad.example", Lettering.StrongSmall, Place.TopLeft(150, 34));
        letter.AddText("Subject", Lettering.Small, Place.TopLeft(24, 80), Look.Soft);
        letter.AddText("It stutters, freezes or crashes", Lettering.StrongSmall, Place.TopLeft(150, 80));
        letter.AddTextArea("Write here what happened.", Place.AlongTop(124, 76, 8, 8)).line.size = Lettering.Small.size;
        letter.AddBox(Place.AlongTop(206, 2, 24, 24), Look.Tile, 0);
        letter.AddText("Added by the game", Lettering.StrongSmall, Place.TopLeft(24, 232), Look.Soft);
        (string name, string value)[] lines =
        [
            ("Game", "1.4.0"), ("System", "Linux 6.8, 64 bit"), ("Graphics", "OpenGL 4.6, 1920 × 1080"), ("Error", "0.100.0"),
            ("Last lines", "21:14:07  Mission 21 begins"), ("", "21:15:32  A frame took 412 ms"), ("", "21:15:33  No connection"),
        ];
        // An empty name leaves the left column blank, so the log's later lines stand under its
        // first. The seventh row lies at 480 in a letter 524 high.
        for (int i = 0; i < lines.Length; i++)
        {
            letter.AddText(lines[i].name, Lettering.Small, Place.TopLeft(24, 264 + i * 36), Look.Soft);
            letter.AddText(lines[i].value, Lettering.Small, Place.TopLeft(150, 264 + i * 36)).hasEvenDigits = true;
        }
    }

    /// <summary>Lies over every screen as long as there is no network. The game goes on below.</summary>
    private static void LayNotice(SceneObject canvas) => canvas.AddRect("Offline", Place.TopRight(352, 30, 544, 64), notice =>
    {
        notice.AddBox(Place.Fill(), Look.Plate.WithAlpha(1), 12);
        // The outline leaves only a rim of brick; a filled box would cover the plate laid just
        // before.
        notice.AddBox(Place.Fill(), Look.Brick, 12).outline = 2;
        notice.AddIcon(Icons.Offline.line, Place.Left(16, 0, 36, 36), Look.Brick);
        notice.AddText("No connection", Lettering.StrongBody, Place.Left(66, 0));
        notice.AddText("Next try in 4 s", Lettering.Small, Place.Left(250, 0), Look.Soft);
        notice.AddButton("Try now", ButtonKind.Ordinary, Place.Right(8, 0, 140, 48), null, static face => face.size = 22);
    });
}
