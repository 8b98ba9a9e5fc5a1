/*
 * Lays out the shop as one wide row of houses inside a sideways scroll view, with a title and tabs
 * above it. Build makes the frame, then fills the row part by part through LayOffers, LayChests,
 * LayGems and LayCoins, while CardShop and CoinDoubler add their own houses. Positions are x
 * values counted from the start of the street, and the constants chain: a wider part pushes the
 * later ones to the right. At turns such an x into a place on the ground. Prices and times are
 * written out here, whereas card and coin counts of chests come from the chest itself.
 */
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

using static ShopPieces;

/// <summary>The shop is a street that one scrolls along. Its tabs lead to the parts of it, and the one in view is lit.</summary>
internal static class ShopStreet
{
    /// <summary>Where its parts begin.</summary>
    public const float Offers = 0, Chests = Offers + 950 + Lane, Cards = Chests + 1570 + Lane, Money = Cards + RoomWidth + Lane;

    /// <summary>
    /// Money begins at 4504: chests at 1050, cards at 2720, then a room of 1684 and a lane. One
    /// column of 206 and a gap are added to the last room, because LayCoins puts its fifth pack in
    /// a column beyond it. Without them the street would end before that house.
    /// </summary>
    private const float RoomWidth = 1684, Width = Money + RoomWidth + 206 + Gap + MenuPanel.Right, ViewLeft = 98;

    /// <summary>Between two houses and between two parts.</summary>
    private const float Gap = 26, Lane = 100, Overhang = 8;

    /// <summary>From the ground up. Small houses stand two above each other.</summary>
    private const float Ground = 52, Tall = 776, Small = 376;

    /// <summary>
    /// The part is an x on the street, meant to be one of the constants above, and not the index of
    /// a tab.
    /// </summary>
    public static void Build(SceneObject panel, float part)
    {
        panel.AddText("Shop", Lettering.Screen, Place.TopLeft(MenuPanel.Left, 178));
        string[] parts = ["Offers", "Chests", "Cards", "Gems and coins"];
        // Tabs and steppers are placed from the right edge, so the width of the tabs must be known
        // before the left stepper can stand beyond them. It is measured from the names, which lets
        // longer names push that stepper outwards.
        float width = parts.Sum(static name => TextLayout.Measure(name, Lettering.StrongBody.size, Lettering.StrongBody.weight) + 64) - 8;
        panel.AddStepper(Key.E, PadButton.RightShoulder, 1, Place.TopRight(MenuPanel.Right, 156), static () => { });
        panel.AddTabs(Place.TopRight(MenuPanel.Right + 104, 148, width, 60), parts).selected = part switch { Offers => 0, Cards => 2, _ => 3 };
        panel.AddStepper(Key.Q, PadButton.LeftShoulder, -1, Place.TopRight(MenuPanel.Right + width + 116, 156), static () => { });

        // Its top is 20 above Ground, so the houses stand on the pavement and not on its edge.
        panel.AddRect<Pavement>("Pavement", Place.AlongBottom(0, Ground + 20, ViewLeft));
        // The view begins at 98, left of the menu's margin, so houses can scroll on past that
        // margin. The inner offset of MenuPanel.Left - ViewLeft puts x = 0 of the houses back on
        // the margin, and the street is longer by the same amount to make up for it.
        var view = panel.AddSideScroll(Place.Fill(ViewLeft, 226), 0, static row => row.AddRect("Street", Place.AlongLeft(0, Width + MenuPanel.Left - ViewLeft)).AddRect("Houses", Place.Fill(MenuPanel.Left - ViewLeft), static street =>
        {
            // A lantern is 30 wide and stands in the middle of the lane before a part. For Chests
            // at 1050 the lane runs from 950, and the lantern from 985 to 1015. Offers has no lane
            // before it.
            foreach (float lane in (float[])[Chests, Cards, Money])
                street.AddRect<Lantern>("Lantern", Place.BottomLeft(lane - Lane / 2 - 15, Ground - 10, 30, 620));
            LayOffers(street);
            LayChests(street);
            // At moves the house in by one overhang, so two are taken off its width to let the
            // roof fill the room exactly.
            CardShop.Add(street, At(Cards, RoomWidth - 2 * Overhang, Tall));
            LayGems(street, Money);
            CoinDoubler.Add(street, At(Money + 730, 440, Tall));
            LayCoins(street, Money + 1220);
        }));
        // Moving the content left by the part's x brings that part to where the offers stood: 2720
        // for the cards. It comes last because the content exists only once the view is built.
        view.content.anchoredPosition -= new Vector2(part, 0);
    }

    /// <summary>A house whose roof begins at an x.</summary>
    private static Place At(float x, float width, float height, bool isUpper = false) => Place.BottomLeft(x + Overhang, Ground + (isUpper ? Tall - Small : 0), width, height);

    private static void LayOffers(SceneObject street)
    {
        street.AddHouse("Old town pack", At(Offers, 586, Tall), static shop =>
        {
            // The picture is asked for at the size of the frame that shows it. Change both sizes
            // together.
            var scene = shop.AddScene(Place.Top(0, 72, 554, 410), Pictures.TakeOnSquare(new(554, 410), 3.7f, 0.34f, 0, CharacterIds.CHARACTER_ASSAULT_RIFLE, 1.35f, OfferPopup.AddGoods));
            scene.AddTag("63% SALE", Place.TopLeft(12, 12), Look.Brick);
            scene.AddTime("Ends in 14:22:05", Place.TopRight(12, 12));
            shop.AddReward(Place.TopLeft(16, 498, 176, 150), Pictures.Of(Content.Chests.MediumChest), "1", "Medium chest");
            shop.AddReward(Place.TopLeft(205, 498, 176, 150), Pictures.Coins, "2 000", "Coins");
            shop.AddReward(Place.TopLeft(394, 498, 176, 150), Pictures.Gems, "410", "Gems");
            shop.AddButton("Buy for 4.99", ButtonKind.Ordinary, Place.Bottom(0, 20, 554, 92));
        });
        // Two small houses share one x here, one above the other. 586 + 26 + 322 and an overhang
        // at both ends give the 950 that Chests counts on.
        street.AddHouse("First purchase", At(Offers + 586 + Gap, 322, Small, isUpper: true), static shop =>
        {
            shop.AddDisplay(Place.Top(0, 70, 290, 198), Blue, Pictures.Welcome).AddTag("67% SALE", Place.TopLeft(8, 8), Look.Brick);
            shop.AddButton("Buy for 3.99", ButtonKind.Ordinary, Place.Bottom(0, 16, 290, 76));
        });
        street.AddHouse("Night watch", At(Offers + 586 + Gap, 322, Small), static shop =>
        {
            shop.AddScene(Place.Top(0, 70, 290, 198), Pictures.TakeOnSquare(new(290, 198), 1.6f, 0.94f, 1, CharacterIds.CHARACTER_BLACK_MALE, 0.3f));
            shop.AddButton("3.99 a month", ButtonKind.Ordinary, Place.Bottom(0, 16, 290, 76));
        });
    }

    private static void LayChests(SceneObject street)
    {
        // The free chest appears twice, once ready and once waiting. The waiting one has no light,
        // and its button offers to open it now for gems.
        AddChest(street, 0, Content.Chests.FreeChest, "Free chest", "Ready", Warm, AddFilm);
        AddChest(street, 1, Content.Chests.FreeChest, "Free chest", "Ready in 2:41:09", null, static shop => AddPrice(shop, "10", "Now"));
        AddChest(street, 2, Content.Chests.SmallChest, "Small chest", "Epic 3 %", Wood, static shop => AddPrice(shop, "25"));
        AddChest(street, 3, Content.Chests.MediumChest, "Medium chest", "Epic 7 %", Teal, static shop => AddPrice(shop, "80"));
        AddChest(street, 4, Content.Chests.LargeChest, "Large chest", "Epic 13 %", Violet, static shop => AddPrice(shop, "220"));
    }

    private static void AddFilm(SceneObject shop) =>
        shop.AddButton("Open it", ButtonKind.Main, Place.Bottom(0, 20, 258, 92), null, static face => face.icon = Icons.Video);

    /// <summary>
    /// Without a label the button shows just the price.
    /// </summary>
    private static void AddPrice(SceneObject shop, string gems, string label = "") =>
        shop.AddButton(label, ButtonKind.Ordinary, Place.Bottom(0, 20, 258, 92)).WithPrice(Icons.Gem, gems);

    /// <param name="light">None for one that isn't ready.</param>
    private static void AddChest(SceneObject street, int index, TokenCurrencyChest chest, string name, string note, Color? light, Action<SceneObject> addButton) =>
        street.AddHouse(name, At(Chests + index * (290 + Gap), 290, Tall), shop =>
        {
            shop.AddButton("", ButtonKind.Quiet, Place.TopRight(0, 3, 52, 52), null, static face => (face.icon, face.size) = (Icons.Info, 24));
            // No light means two things: the display falls back to the colour of wood, and it is
            // not lit.
            shop.AddDisplay(Place.Top(0, 72, 258, 360), light ?? Wood, Pictures.Of(chest), isLit: light != null);
            shop.AddSigned(Icons.Cards.solid, $"{Utils.FormatCount(chest.TotalTokenAmount)} cards", Lettering.StrongBody, Place.TopLeft(24, 476));
            shop.AddSigned(Icons.Coin.solid, $"{Utils.FormatCount(chest.CoinsAmount)} coins", Lettering.StrongBody, Place.TopLeft(24, 532));
            // A chest that costs gems has its note in a rarity colour, a free one in the soft
            // colour. The chest's own cost decides, not the price on the button.
            shop.AddText(note, Lettering.StrongBody, Place.Bottom(0, 156), chest.GemsCost > 0 ? Look.Rarities[2] : Look.Soft);
            addButton(shop);
        });

    private static void LayGems(SceneObject street, float x)
    {
        // AddMoney makes ordinary buttons, so the free gems set the main kind themselves.
        AddMoney(street, x, 3, 0, "2 gems", Teal, Pictures.Gems, "Free 3/5", static face => (face.icon, face.kind) = (Icons.Video, ButtonKind.Main));
        AddMoney(street, x, 3, 1, "60 gems", Teal, Pictures.GemsOf(0), "1.99");
        AddMoney(street, x, 3, 2, "160 gems", Teal, Pictures.GemsOf(1), "4.99");
        AddMoney(street, x, 3, 3, "410 gems", Teal, Pictures.GemsOf(2), "9.99", tag: "Best seller");
        AddMoney(street, x, 3, 4, "850 gems", Teal, Pictures.GemsOf(3), "19.99");
        AddMoney(street, x, 3, 5, "2 250 gems", Teal, Pictures.GemsOf(4), "49.99");
    }

    private static void LayCoins(SceneObject street, float x)
    {
        // Coins are paid for in gems: the label stays empty, and currency and price are set on the
        // button's face. The first pack is free but waits, so it shows a clock and is not ready.
        AddMoney(street, x, 2, 0, "100 coins", Gold, Pictures.Coins, "8:14:30", static face => face.icon = Icons.Clock, isReady: false);
        AddMoney(street, x, 2, 1, "1 200 coins", Gold, Pictures.CoinsOf(0), "", static face => (face.currency, face.price) = (Icons.Gem, "30"));
        AddMoney(street, x, 2, 2, "3 600 coins", Gold, Pictures.CoinsOf(1), "", static face => (face.currency, face.price) = (Icons.Gem, "80"));
        AddMoney(street, x, 2, 3, "10 000 coins", Gold, Pictures.CoinsOf(2), "", static face => (face.currency, face.price) = (Icons.Gem, "200"));
        // The fifth pack would not fit two columns of two. With one column and index 1 it lands in
        // the lower row (1 < 1 is false), and x is moved by two columns of 232 to put it beside
        // the others.
        AddMoney(street, x + 2 * (206 + Gap), 1, 1, "27 500 coins", Gold, Pictures.CoinsOf(4), "", static face => (face.currency, face.price) = (Icons.Gem, "500"));
    }

    /// <summary>
    /// Fills a grid row by row from the top: indices below the number of columns go to the upper
    /// row. With three columns, index 4 stands in column 4 % 3 = 1, at x + 232, in the lower row.
    /// There are just two heights, so a grid holds at most twice its columns.
    /// </summary>
    private static void AddMoney(SceneObject street, float x, int columns, int index, string name, Color light, Sprite picture, string label, Action<ButtonFace>? configure = null, string tag = "", bool isReady = true) =>
        street.AddHouse(name, At(x + index % columns * (206 + Gap), 206, Small, index < columns), shop =>
        {
            var display = shop.AddDisplay(Place.Top(0, 70, 182, 198), light, picture, isReady);
            if (tag.Length > 0)
                display.AddTag(tag, Place.TopLeft(8, 8), Look.Brick);
            shop.AddButton(label, ButtonKind.Ordinary, Place.Bottom(0, 16, 182, 76), null, configure).SetState(isReady);
        });

    /// <summary>Stands where one part of the street ends.</summary>
    private sealed class Lantern : Graphic
    {
        protected override void Draw(Painter painter)
        {
            // The pole is painted first, so that the lamp and the iron around it cover its upper
            // end. Part measures from the top down and centres each piece, while y itself grows
            // upwards.
            var (rect, iron) = (rectTransform.rect, Color.Hex("1C1E2B"));
            Part(30, rect.height - 30, 6, iron);
            Part(rect.height - 14, 14, 30, iron);
            Part(10, 40, 22, Look.Lamp);
            Part(0, 11, 30, iron);
            Part(48, 8, 26, iron);

            void Part(float top, float height, float width, Color color) => painter.Box(new Rect(rect.center.X - width / 2, rect.top - top - height, width, height), color, 3);
        }
    }

    /// <summary>What the street's houses stand on.</summary>
    private sealed class Pavement : Graphic
    {
        protected override void Draw(Painter painter)
        {
            // Each box is painted over the slab. Setting just the height keeps the bottom edge, so
            // the dark band takes the lowest 16 units and the light line of 7 rests on it.
            var rect = rectTransform.rect;
            painter.Box(rect, Color.Hex("4A465A"));
            painter.Box(rect.FromTop(0, 4), Color.Hex("67627A"));
            painter.Box(rect with { height = 16 }, Color.Hex("2A293A"));
            painter.Box(new Rect(rect.left, rect.bottom + 16, rect.width, 7), Color.Hex("7D7688"));
        }
    }
}
