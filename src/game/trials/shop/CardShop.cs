/*
 * Builds the house that sells cards for coins: five slots with a card and a button, a locked
 * sixth, and a foot with the way to other cards. Build sets the slots by number, and At turns that
 * number into a place, so that cards, buttons and the locked place share the same columns. Prices
 * come as ready text.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>Single cards for coins: one of them is free, and the last place opens to those who buy here often.</summary>
internal static class CardShop
{
    private const float CardWidth = 250, Gap = 20, Margin = 34;

    public static void Build(SceneObject street, Place place) => street.AddHouse("Cards for coins", place, static shop =>
    {
        shop.AddTime("New cards in 2:11:42", Place.TopRight(8, 9));
        AddSlot(shop, 0, VantorSkills.Turret, 5, "700");
        AddSlot(shop, 1, VantorSkills.CharacterShotgun, 8, "");
        AddSlot(shop, 2, VantorSkills.CharacterMachineGun, 3, "1 500");
        AddSlot(shop, 3, VantorSkills.HealthPack, 8, "400");
        AddSlot(shop, 4, VantorSkills.Stimpack, 5, "700");
        AddLocked(shop, 5);
        shop.AddRect("Foot", Place.AlongBottom(0, 146), static foot =>
        {
            foot.AddBox(Place.AlongTop(0, 2, Margin, Margin), Look.Tile, 0);
            foot.AddText("None of these?", Lettering.StrongBody, Place.Left(Margin, -16));
            foot.AddText("Others come by themselves every 4 hours.", Lettering.Small, Place.Left(Margin, 18), Look.Soft);
            foot.AddButton("Other cards", ButtonKind.Ordinary, Place.Right(Margin, 0, 380, 80), null, static face => face.icon = Icons.Replay).WithPrice(Icons.Gem, "10").WithKey(Key.R);
        });
    });

    /// <summary>
    /// Columns are 270 apart: slot 0 begins at 34, slot 5 at 1384 and ends at 1634. With the margin
    /// at the right, six slots need a house 1668 wide.
    /// </summary>
    private static Place At(int slot, float y, float height) => Place.TopLeft(Margin + slot * (CardWidth + Gap), y, CardWidth, height);

    /// <param name="price">In coins; none for the free card.</param>
    private static void AddSlot(SceneObject shop, int slot, Skill card, int amount, string price)
    {
        shop.AddSkillCard(At(slot, 108, 0), card, amount);
        // The empty text, not "0", is what makes a card free.
        if (price.Length == 0)
            shop.AddButton("Free", ButtonKind.Main, At(slot, 492, 88), null, static face => face.icon = Icons.Video);
        else
            shop.AddButton("", ButtonKind.Ordinary, At(slot, 492, 88)).WithPrice(Icons.Coin, price);
    }

    private static void AddLocked(SceneObject shop, int slot)
    {
        // The height comes from the card's proportion, so that the place keeps a card's shape at
        // this width.
        shop.AddRect("Locked", At(slot, 108, CardWidth * CardFace.Proportion), static place =>
        {
            place.AddBox(Place.Fill(0, 20), Color.Hex("212534"), 10);
            place.AddBox(Place.AlongTop(0, 34, -7, -7), Look.RoofSill, 6);
            place.AddIcon(Icons.Lock.line, Place.Center(0, -34, 72, 72), Look.Faint);
            place.AddText("Opens after 150 cards", Lettering.StrongSmall, Place.Center(0, 34), Look.Soft);
            place.AddText("bought here", Lettering.StrongSmall, Place.Center(0, 62), Look.Soft);
            // The f makes this a fraction, about 0.59; whole division would give 0. The text below
            // repeats both numbers by hand.
            place.AddBar(88 / 150f, Look.Lamp, Place.Bottom(0, 52, 190, 14));
            place.AddText("88 / 150", Lettering.StrongSmall, Place.Bottom(0, 28));
        });
    }
}
