/*
 * Lays out an offer with its view at the left, its contents and the buy button at the right.
 * AddView and AddContents are static and take the panel, so that DoubledOfferPopup can build its
 * own from them. Both count on a panel of Width by Height: the entries are placed from the top
 * left, the note and button from the bottom right.
 */
using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>An offer: what is in it stands beside a view of it, and what it costs on the button.</summary>
internal sealed class OfferPopup : GameScreen
{
    /// <summary>
    /// The view spans 32 to 792; the column begins 32 later, at 824, and is 1420 - 824 - 32 = 564
    /// wide.
    /// </summary>
    public const float Width = 1420, Height = 836, SceneWidth = 760, SceneHeight = 696, Column = SceneWidth + 64, ColumnWidth = Width - Column - 32;

    public static void AddGoods(Diorama goods)
    {
        goods.AddFullChest("MediumChest", new Vector3(-0.6f, 0, 0), 32);
        goods.AddHeap(true, new Vector3(-1.3f, 0, 1.05f), 44, 0.52f);
        goods.AddHeap(false, new Vector3(0.25f, 0, 1.15f), 40, 0.5f);
    }

    /// <summary>Adds the view, at the left.</summary>
    public static SceneObject AddView(SceneObject panel, int district, CharacterIds who, float near, float aside, float rise, Action<Diorama>? goods = null) =>
        panel.AddScene(Place.TopLeft(32, 108, SceneWidth, SceneHeight), Pictures.TakeOnSquare(new(SceneWidth, SceneHeight), near, rise, district, who, aside, goods));

    /// <summary>Adds what is in the offer and the way to buy it, at the right.</summary>
    public static void AddContents(SceneObject panel, string title, string note, bool isGain, params ReadOnlySpan<(Sprite picture, string name, string note)> things)
    {
        panel.AddText(title, Lettering.Label, Place.TopLeft(Column, 132));
        // Room for three things: the third ends at 558 and the note begins at 594, so a fourth,
        // ending at 692, would run into it.
        for (int i = 0; i < things.Length; i++)
            panel.AddEntry(Place.TopLeft(Column, 168 + i * 134, ColumnWidth, 122), things[i].picture, 108, things[i].name, things[i].note, noteColor: isGain ? Look.Mint : null);
        panel.AddParagraph(note, Lettering.Body, Place.BottomRight(32, 176, ColumnWidth, 66));
        panel.AddButton("Buy for 4.99", ButtonKind.Main, Place.BottomRight(32, 64, ColumnWidth, 104), null, static face => face.size = 32).WithKey(Key.Enter, PadButton.South);
        // The rect has the column's width, so that the text can be centred under the button.
        panel.AddRect("Note", Place.BottomRight(32, 24, ColumnWidth, 32)).AddText("You confirm once more before anything is paid.", Lettering.Small, Place.Center(0, 0), Look.Soft);
    }

    protected override void Lay(SceneObject canvas) => canvas.AddPopup("Old town pack", Width, Height, static panel =>
    {
        // AddView hands back the scene, so the tag and the time are placed from its corners, not
        // the panel's.
        var view = AddView(panel, 0, CharacterIds.CHARACTER_ASSAULT_RIFLE, 4.6f, 1.25f, 0.37f, AddGoods);
        view.AddTag("63% SALE", Place.TopLeft(16, 16), Look.Brick);
        view.AddTime("Ends in 14:22:05", Place.BottomLeft(16, 16));
        AddContents(panel, "All of this", "63% less than its parts cost one by one.", isGain: false,
            (Pictures.Of(Chests.MediumChest), "Medium chest", "62 cards, 1 200 coins"), (Pictures.Coins, "2 000 coins", "For upgrades and single cards"), (Pictures.Gems, "410 gems", "For chests, or for new people"));
    }, Close);
}
