/*
 * Shows the order question and, beside it, four small sheets for what may follow, all on one
 * canvas. Lay puts the dimmer down first and the sheets after it. AddQuestion fills the large one;
 * AddState builds each small one and runs the action it is given to add the mark.
 */
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>The payment desk: one question, and what may become of it. The small sheets show the other states of the same one.</summary>
internal sealed class PaymentDesk : GameScreen
{
    private const float Width = 680, Height = 712, SmallWidth = 460, SmallHeight = 336;

    protected override void Lay(SceneObject canvas)
    {
        // Takes the pointer, so that clicks beside the sheets don't reach what lies below.
        canvas.AddBox(Place.Fill(), Look.Dimmer, 0).takesPointer = true;
        canvas.AddPanel("Confirm your order", Place.Center(-512, 0, Width, Height), AddQuestion, Close);
        AddState(canvas, 0, "Waiting", "Asking the desk", "This takes a moment.", static sheet => sheet.AddWindows(5, 3, Place.Top(0, 118, 200, 22)), "");
        AddState(canvas, 1, "Done", "160 gems are yours", "Order GS-2041-77 is done.", static sheet => AddMark(sheet, Icons.Check, Look.Mint), "Continue");
        AddState(canvas, 2, "Refused", "Too little play money", "0.02 left. Nothing was taken.", static sheet => AddMark(sheet, Icons.Close, Look.Brick), "Back to the shop");
        AddState(canvas, 3, "Cancelled", "You cancelled", "Nothing was taken.", static sheet => AddMark(sheet, Icons.Back, Look.Face), "Back to the shop");
    }

    /// <summary>
    /// Not static like the other helpers, because Cancel needs the screen's Close.
    /// </summary>
    private void AddQuestion(SceneObject sheet)
    {
        sheet.AddDisplay(Place.TopLeft(32, 108, 156, 150), ShopPieces.Teal, Pictures.GemsOf(1));
        sheet.AddText("160 gems", Lettering.Title, Place.TopLeft(212, 158));
        sheet.AddText("Once, not a subscription", Lettering.Body, Place.TopLeft(212, 202), Look.Soft);
        AddLine(sheet, 300, "Order", "GS-2041-77");
        AddLine(sheet, 356, "Price", "4.99");
        sheet.AddEntry(Place.AlongTop(404, 108, 32, 32), Icons.Info.line, 36, "Play money, 5.01 left.", "No real money is ever taken.");
        sheet.AddButton("Cancel", ButtonKind.Ordinary, Place.BottomLeft(32, 32, 220, 104), Close);
        sheet.AddButton("Pay", ButtonKind.Main, Place.BottomRight(32, 32, 380, 104), null, static face => face.size = 32).WithKey(Key.Enter, PadButton.South);
    }

    private static void AddLine(SceneObject sheet, float y, string name, string value)
    {
        sheet.AddText(name, Lettering.Body, Place.TopLeft(32, y), Look.Soft);
        sheet.AddText(value, Lettering.StrongBody, Place.TopRight(32, y));
        sheet.AddBox(Place.AlongTop(y + 27, 2, 32, 32), Look.Tile, 0);
    }

    private static void AddState(SceneObject canvas, int index, string state, string title, string note, Action<SceneObject> addMark, string button)
    {
        // Whole division gives -1 for 0 and 1, and 1 for 2 and 3 (3 / 2 * 2 - 1 = 1), so the first
        // pair stands above and the second below.
        float side = index / 2 * 2 - 1;
        // The shift is (712 - 336) / 2 = 188, which sets the outer edges level with the large
        // sheet's, 356 from the middle. The two columns have their centres at 108 and 624.
        canvas.AddHouse(state, Place.Center(108 + index % 2 * (SmallWidth + 56), side * (Height - SmallHeight) / 2, SmallWidth, SmallHeight), sheet =>
        {
            addMark(sheet);
            // An empty name leaves the button out, as for "Waiting", and the text then moves 16
            // down into the free room.
            float lower = button.Length > 0 ? 0 : 16;
            sheet.AddText(title, Lettering.Label, Place.Top(0, 180 + lower));
            sheet.AddText(note, Lettering.Small, Place.Top(0, 216 + lower), Look.Soft);
            if (button.Length > 0)
                sheet.AddButton(button, ButtonKind.Ordinary, Place.Bottom(0, 20, 300, 72));
        });
    }

    private static void AddMark(SceneObject sheet, Sign sign, Color color) => sheet.AddSeal(sign, Place.Top(0, 80, 72, 72), color);
}
