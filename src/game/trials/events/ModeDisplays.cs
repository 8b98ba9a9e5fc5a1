/*
 * Builds the display a mission shows for one tournament mode, with fixed sample values. Build adds
 * the pause plate for every mode and then branches: each case puts a row of counters at the top
 * and a titled list in the corner, and Horde also gets a banner. AddCounters and AddList make the
 * plates, while AddRow and AddCounted fill a list from the callback that AddList runs. AddMark
 * stands apart from Build and ties a plate to something in the world. The class keeps nothing but
 * constants and letterings, so each call adds new plates to the canvas it is given.
 */
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>What a mission shows of its mode: time and score at the top, and in the corner what is to be done. The player's own display goes with it.</summary>
internal static class ModeDisplays
{
    private const float Gap = 32, ListWidth = 440, CellWidth = 226;

    private static readonly Lettering Number = new(42, FontWeight.Bold), Note = new(20, FontWeight.Medium), Row = new(23, FontWeight.SemiBold);

    public static void Build(SceneObject canvas, TournamentGameMode mode)
    {
        // The canvas object must already carry a Canvas, for it is fetched here without a check.
        canvas.Get<Canvas>()!.takesFocus = false;
        canvas.AddPlate("Pause", Place.TopRight(Gap, Gap, 124, 60), static plate =>
        {
            plate.AddIcon(Icons.Pause.full, Place.Left(18, 0, 32, 32), Look.Bone);
            plate.AddKeyCap(Key.Escape, Place.Left(58, 0), PadButton.Start);
        });
        switch (mode)
        {
            case TournamentGameMode.HORDE:
                AddCounters(canvas, (Icons.Clock, "2:08", "Best 2:42"), (Icons.Skull, "23", "in this wave"));
                // List heights are set by hand to fit what is in them. The first row stands at 84
                // under the title, and further rows follow at steps of 58, so a new row needs the
                // height raised by as much.
                AddList(canvas, "Horde", 132, static list => AddCounted(list, 84, "Wave 6 of 6", "", 6, 5));
                AddBanner(canvas, "Wave 6 of 6", "Clear them all. The shorter your time, the better.");
                break;
            case TournamentGameMode.KILLING_FEAST:
                AddCounters(canvas, (Icons.Clock, "0:52", "left"), (Icons.Skull, "96", "Best 143"));
                AddList(canvas, "Killing feast", 176, static list =>
                {
                    // The f matters: 96 / 143 in whole numbers would be 0 and leave the bar empty,
                    // while this gives about 0.67. The note fits the same numbers, 143 less 96
                    // being 47.
                    AddRow(list, 84, "Beat your best", "47 to go", 96 / 143f);
                    list.AddSigned(Icons.Hourglass.solid, "Giants drop hourglasses", Note, Place.TopLeft(18, 142), Look.Soft);
                });
                break;
            case TournamentGameMode.CHALLENGE_RUSH:
                AddCounters(canvas, (Icons.Clock, "1:43", "left"), (Icons.Check, "11", "Best 97"));
                AddList(canvas, "Challenges", 252, static list =>
                {
                    AddRow(list, 84, "Kill a giant", "+12", 0);
                    AddRow(list, 142, "Stay above 40 % health", "+5", 0.7f);
                    AddRow(list, 200, "Pick up 3", "+6", 1, isDone: true);
                });
                break;
            // Takes GATHER_PRESENTS and also any mode without a case of its own, so a new mode
            // shows the presents until it gets one.
            default:
                AddCounters(canvas, (Icons.Clock, "0:48", "left"), (Icons.Present, "7", "of 12"));
                AddList(canvas, "Parcels home", 176, static list =>
                {
                    // The note has to fit the two numbers at the end: 12 less 7 leaves 5 to go,
                    // and the counter above shows the same 7.
                    AddCounted(list, 84, "Bring 12 presents", "5 to go", 12, 7);
                    list.AddSigned(Icons.Present.solid, "Marked infected carry them", Note, Place.TopLeft(18, 142), Look.Soft);
                });
                break;
        }
    }

    /// <summary>Says for less than three seconds what begins. It stays above the middle, where one aims.</summary>
    private static void AddBanner(SceneObject canvas, string title, string rule)
    {
        // Only the rule is measured, with 48 to spare on each side, so the title has to be the
        // narrower of the two. Size and weight given here must match those the rule is written in.
        float width = TextLayout.Measure(rule, 24, FontWeight.Medium) + 96;
        // The counters reach down to 128, so 144 keeps 16 between them and the banner.
        canvas.AddPlate("Banner", Place.Top(0, 144, width, 116), plate =>
        {
            plate.AddText(title, Lettering.Screen.At(46), Place.Top(0, 42));
            plate.AddText(rule, Lettering.Body, Place.Top(0, 88), Look.Soft);
        });
    }

    /// <summary>Adds a mark to something in the world, on a plate that can be read before any ground.</summary>
    public static void AddMark(SceneObject canvas, Transform target, Sign sign, string text, float height)
    {
        // With text, the width is 48 for the icon's part, the text itself and 18 behind it.
        // Without text the plate is a square of 48, with the icon of 36 in its middle.
        float width = text.Length > 0 ? TextLayout.Measure(text, 24, FontWeight.Bold) + 66 : 48;
        canvas.AddPlate("Mark", Place.Center(0, 0, width, 48), plate =>
        {
            // The place at the centre is only a start. The follower gets the target and an offset
            // that lifts the plate by height along the world's Y axis.
            plate.Add<Follower>(follower => (follower.target, follower.offset) = (target, new Vector3(0, height, 0)));
            plate.AddIcon(sign.solid, Place.Left(6, 0, 36, 36));
            plate.AddText(text, new Lettering(24, FontWeight.Bold), Place.Left(48, 0));
        });
    }

    private static void AddCounters(SceneObject canvas, params ReadOnlySpan<(Sign sign, string number, string note)> cells)
    {
        // The plate grows with the cells: two of them make it 452 wide.
        var plate = canvas.AddPlate("Counters", Place.Top(0, Gap, cells.Length * CellWidth, 96));
        for (int i = 0; i < cells.Length; i++)
        {
            var (sign, number, note) = cells[i];
            var cell = plate.AddRect("Counter", Place.AlongLeft(i * CellWidth, CellWidth));
            // Clock and check are drawn as lines and need a colour from here. Other signs use
            // their solid picture and get null, so no colour is chosen for them.
            bool isLine = sign == Icons.Clock || sign == Icons.Check;
            cell.AddIcon(isLine ? sign.line : sign.solid, Place.Left(20, 0, 52, 52), sign == Icons.Check ? Look.Mint : isLine ? Look.Bone : null);
            cell.AddText(number, Number, Place.TopLeft(84, 34)).hasEvenDigits = true;
            cell.AddText(note, Note.At(19), Place.TopLeft(84, 72), Look.Soft);
            // Draws the divider at the left edge of each cell but the first, which leaves one
            // between two neighbours and none at the ends.
            if (i > 0)
                cell.AddBox(Place.Left(0, 0, 2, 56), Color.Hex("3F455C"), 0);
        }
    }

    private static void AddList(SceneObject canvas, string title, float height, Action<SceneObject> build) => canvas.AddPlate(title, Place.TopLeft(Gap, Gap, ListWidth, height), plate =>
    {
        plate.AddText(title, new Lettering(26, FontWeight.Bold), Place.TopLeft(24, 36));
        plate.AddKeyCap(Key.Tab, Place.TopRight(24, 21), PadButton.Select);
        // Runs last and gets the plate, so what the callback adds is placed from the plate's
        // corner and not from the canvas.
        build(plate);
    });

    private static void AddCounted(SceneObject list, float y, string text, string note, int count, float value)
    {
        list.AddText(text, Row, Place.TopLeft(24, y));
        list.AddText(note, Row, Place.TopRight(24, y));
        // More than 12 windows get 3 as the last value instead of 5. Both present calls, with 6
        // and 12, stay at 5.
        list.AddWindows(count, value, Place.AlongTop(y + 20, 12, 24, 24), Look.Unlit, count > 12 ? 3 : 5);
    }

    private static void AddRow(SceneObject list, float y, string text, string note, float progress, bool isDone = false)
    {
        // A finished row moves its text from 24 to 56, because the seal takes up 22 to 48.
        list.AddText(text, Row, Place.TopLeft(isDone ? 56 : 24, y), isDone ? Look.Mint : Look.Bone);
        if (isDone)
            list.AddSeal(Icons.Check, Place.TopLeft(22, y - 13, 26, 26), Look.Mint);
        // The first sign of the note picks its colour: a reward such as "+12" is soft, a remainder
        // such as "47 to go" is bright, and a finished row is mint in either case.
        list.AddText(note, Row, Place.TopRight(24, y), isDone ? Look.Mint : note.StartsWith('+') ? Look.Soft : Look.Bone);
        list.AddBar(progress, isDone ? Look.Mint : Look.Lamp, Place.AlongTop(y + 20, 8, 24, 24), Look.Unlit);
    }
}
