/*
 * Shows the subscription as a popup with a picture on the left and its terms in a column on the
 * right. Lay hands the popup its contents and Close; AddWatchman fills the left side. Everything
 * is placed by fixed numbers, so a longer text or another row means moving what stands below it.
 */
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>The subscription: what comes at once, what comes each day, and in plain words how it goes on and how it ends.</summary>
internal sealed class SubscriptionPopup : GameScreen
{
    /// <summary>
    /// The column begins at 704: a margin of 32, the picture's 640 and another 32. It is 764 wide,
    /// which leaves 32 on the right.
    /// </summary>
    private const float Width = 1500, Height = 880, SceneWidth = 640, SceneHeight = 740, Column = SceneWidth + 64, ColumnWidth = Width - Column - 32;

    protected override void Lay(SceneObject canvas) => canvas.AddPopup("Night watch", Width, Height, static panel =>
    {
        AddWatchman(panel);
        panel.AddText("Every day", Lettering.Label, Place.TopLeft(Column, 132));
        (Sprite picture, string amount, string name)[] supplies = [(Pictures.Coins, "300", "Coins"), (Pictures.Gems, "8", "Gems"), (Icons.Ticket.solid, "1", "Event ticket")];
        // Two gaps of 16 are taken off before dividing, so a cell is 244 wide and the third ends
        // at 1468, in line with the column. The 3 must match the number of supplies.
        float cell = (ColumnWidth - 32) / 3;
        for (int i = 0; i < supplies.Length; i++)
            panel.AddReward(Place.TopLeft(Column + i * (cell + 16), 160, cell, 206), supplies[i].picture, supplies[i].amount, supplies[i].name);
        panel.AddSigned(Icons.Experience.solid, "25% more coins and experience from each mission", Lettering.StrongBody, Place.TopLeft(Column, 408));
        panel.AddEntry(Place.TopLeft(Column, 450, ColumnWidth, 96), Pictures.Gems, 80, "100 gems on top", "For those who start in their first two days").AddTime("1 d 4 h left", Place.Right(16, 0));
        panel.AddText("3.99 a month, until you cancel", Lettering.StrongBody, Place.TopLeft(Column, 594));
        panel.AddParagraph("It renews by itself each month. Cancel here at any time: the days you have paid for go on to their end, and nothing more is taken.",
            Lettering.Small.At(21), Place.TopLeft(Column, 620, ColumnWidth, 100));
        // The two buttons share the column's width: this one ends at 876 and the next begins at
        // 896.
        panel.AddButton("Terms", ButtonKind.Quiet, Place.BottomLeft(Column - 8, 32, 180, 104), null, static face => (face.icon, face.size) = (Icons.Info, 24));
        panel.AddButton("Start for 3.99 a month", ButtonKind.Main, Place.BottomRight(32, 32, ColumnWidth - 192, 104), null, static face => face.size = 30).WithKey(Key.Enter, PadButton.South);
    }, Close);

    private static void AddWatchman(SceneObject panel)
    {
        var scene = panel.AddScene(Place.TopLeft(32, 108, SceneWidth, SceneHeight), Pictures.TakeOnSquare(new(SceneWidth, SceneHeight), 3, 0.34f, 1, CharacterIds.CHARACTER_BLACK_MALE, 0.05f));
        // The box fades from clear to dark night and is added before the two texts, which would
        // otherwise be hard to read on the picture.
        scene.AddBox(Place.AlongBottom(0, 190), Look.Night.WithAlpha(0), 10).endColor = Look.Night.WithAlpha(0.85f);
        scene.AddText("Orson joins at once", Lettering.Title, Place.BottomLeft(24, 72));
        scene.AddText("With a medium chest. He stays, even if you cancel.", Lettering.Body, Place.BottomLeft(24, 34), Look.Soft);
    }
}
