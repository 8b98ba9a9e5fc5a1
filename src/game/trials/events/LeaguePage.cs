/*
 * Lays out a league page from fixed sample values: a house of divisions on the left, a board of
 * squads in the middle, rewards beside it and the player's own place at the foot. Lay calls one
 * static method for each part, and they share no changing state, only the constants and TopOf.
 * Board rows, the dividing sentence and the reward blocks take their heights from TopOf, so they
 * stay level with each other when the row measures or the break after the fifth row change.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>The week's board of all three tournaments, and the house of all divisions, storey by storey.</summary>
internal sealed class LeaguePage : MenuPanel
{
    private const float RowHeight = 62, RowStep = 68, BoardLeft = 560, BoardTop = 300, BoardWidth = 900, RewardWidth = 412;

    public override string nameId => "LIVE_EVENTS";
    public override Sign sign => Icons.Trophy;

    private static readonly Lettering Number = new(26, FontWeight.Bold);

    /// <summary>
    /// The order is the ranking: the place shown is the index plus one, and nothing sorts by cups.
    /// Entries must therefore stand from most cups to fewest.
    /// </summary>
    private static readonly (string name, int cups)[] Rows =
    [
        ("Ember's patrol, Brineside", 352), ("Orson's patrol, Meridian", 317), ("Marlow's patrol, Brineside", 281), ("Vesna's patrol, Maple Rise", 236), ("Brock's patrol, Lantern Hill", 218),
        ("Nadia's patrol, Meridian", 203), ("Harlan's patrol, Maple Rise", 171), ("Felix's patrol, Lantern Hill", 166), ("Orson's patrol, Maple Rise", 141),
    ];

    protected override void Lay(SceneObject panel)
    {
        panel.AddHead("Practice squads", "Played by the game. Week 2972.");
        panel.AddWayBack(372);
        panel.AddTime("Settled in 2 d 14 h", Place.TopRight(Right, 158));
        AddDivisions(panel);
        AddBoard(panel);
        AddRewards(panel);
        AddOwn(panel);
    }

    /// <summary>One lives a storey higher with each division. Where one is, the lights are on.</summary>
    private static void AddDivisions(SceneObject panel) => panel.AddRect("Divisions", Sinking(Place.TopLeft(Left + 12, BoardTop - 8, 300, 756)), static house =>
    {
        const float Storey = 134;
        house.AddBox(Place.Fill(0, 30, 0, 0), Look.Wall, 4);
        house.AddBox(Place.AlongTop(6, 40, -12, -12), Look.RoofSill, 8);
        house.AddBox(Place.AlongTop(6, 34, -12, -12), Look.Roof, 8);
        house.AddBox(Place.TopLeft(24, -16, 44, 24), Look.RoofSill, 4);
        for (int i = 0; i < EventPieces.Divisions.Length; i++)
        {
            var (name, color) = EventPieces.Divisions[i];
            // Nothing is next when the own division is the last entry, and then no storey gets the
            // arrow.
            bool isOwn = i == EventPieces.OwnDivision, isNext = i == EventPieces.OwnDivision + 1;
            // Counts from the end, because the first division belongs at the bottom: the last
            // entry stands at 58, just under the roof, and each earlier one 134 lower.
            float top = 58 + (EventPieces.Divisions.Length - 1 - i) * Storey;
            var floor = house.AddRect(name, Place.TopLeft(0, top, 300, Storey));
            if (isOwn)
                floor.AddBox(Place.Fill(-12, 2, -12, 8), Look.Bone, 10);
            for (int window = 0; window < 4; window++)
            {
                // Three states tell the storeys apart: the own one is lit, those already passed
                // have a dull brown and those still ahead are dark. The four windows begin at 28,
                // 92, 156 and 220, so the last ends at 270 of 300.
                var frame = floor.AddBox(Place.TopLeft(28 + window * 64, 18, 50, 54), isOwn ? Look.Lamp : i < EventPieces.OwnDivision ? Color.Hex("8A6A3C") : Look.Unlit, 4).sceneObject;
                if (isOwn)
                    frame.AddBox(Place.Top(0, 0, 4, 54), Look.LampSill, 0);
            }
            floor.AddBox(Place.TopLeft(28, 87, 8, 22), color, 3);
            floor.AddText(name, Lettering.StrongBody, Place.TopLeft(46, 98), isOwn ? Look.Ink : isNext ? Look.Bone : Look.Soft);
            if (isOwn)
                floor.AddText("You", Lettering.StrongSmall, Place.TopRight(28, 98), Look.SoftInk);
            if (isNext)
                floor.AddIcon(Icons.Up.line, Place.TopRight(26, 82, 32, 32), Look.Mint);
            // Each line lies on the lower edge of its storey. It is left out under the lowest one,
            // under the own one and under the one right above that, so that no line touches the
            // light box of the own storey.
            if (!isOwn && i > 0 && i - 1 != EventPieces.OwnDivision)
                floor.AddBox(Place.AlongBottom(2, 4, 0, 0), Look.Sill, 0);
        }
    });

    private static void AddBoard(SceneObject panel)
    {
        panel.AddText("Cups", Lettering.Small, Sinking(Place.TopLeft(BoardLeft + BoardWidth - 76, BoardTop - 22)), Look.Soft);
        panel.AddText("What the place brings", Lettering.Small, Sinking(Place.TopLeft(BoardLeft + BoardWidth + 20, BoardTop - 22)), Look.Soft);
        for (int i = 0; i < Rows.Length; i++)
        {
            var (name, cups) = Rows[i];
            float y = TopOf(i);
            var row = panel.AddBox(Sinking(Place.TopLeft(BoardLeft, y, BoardWidth, RowHeight)), Look.Tile, 10).sceneObject;
            // The 5 is the same limit as in TopOf and in the sentence between the rows. Change one
            // and the others must follow.
            row.AddText($"{i + 1}", Number, Place.Left(28, 0), i < 5 ? Look.Mint : Look.Bone);
            row.AddText(name, Lettering.StrongBody, Place.Left(104, 0));
            row.AddText($"{cups}", Lettering.StrongBody, Place.Right(28, 0)).hasEvenDigits = true;
        }
        // Stands in the 16 wide gap between board and rewards, beside the first three rows.
        panel.AddBox(Sinking(Place.TopLeft(BoardLeft + BoardWidth + 5, BoardTop, 6, 190)), Look.Line, 3);
        // Fits in the break that TopOf leaves: the fifth row ends at 634, this goes from 638 to
        // 678, and the sixth row begins at 684.
        panel.AddRect("Line", Sinking(Place.TopLeft(BoardLeft, TopOf(5) - 46, BoardWidth, 40)), static line =>
        {
            line.AddIcon(Icons.Up.line, Place.Left(22, 0, 28, 28), Look.Mint);
            var text = line.AddText("The first five go up to City, the last three down to Block.", Lettering.StrongSmall, Place.Left(62, 0), Look.Mint);
            // Draws a thin rule from the end of the sentence to the right edge. The text begins at
            // 62, so 78 plus its measured width leaves 16 between them, and 19 above and below
            // leave 2 of the 40 as thickness.
            line.AddBox(Place.Fill(78 + TextLayout.Measure(text.text, text.size, text.weight), 19, 8, 19), Look.Mint.WithAlpha(0.5f), 1);
        });
    }

    /// <summary>
    /// Gives the upper edge of a row counted from 0. Rows from the sixth on are pushed down by 44
    /// to make room for the dividing sentence: row 4 is at 572, row 5 at 684 instead of 640.
    /// </summary>
    private static float TopOf(int row) => BoardTop + row * RowStep + (row >= 5 ? 44 : 0);

    private static void AddRewards(SceneObject panel)
    {
        // The two numbers are the first and last row the block stands beside, counted from 0 and
        // both included.
        AddReward(panel, 0, 2, "247", "5 720", Chests.LargeChest, Chests.MediumChest);
        AddReward(panel, 3, 8, "62", "1 320", Chests.MediumChest).AddText("4th to 15th place", Lettering.Small, Place.Bottom(0, 40), Look.Soft);
    }

    /// <summary>Adds the chests of some places beside their rows, and what is in them together.</summary>
    private static SceneObject AddReward(SceneObject panel, int from, int to, string cards, string coins, params ReadOnlySpan<TokenCurrencyChest> chests)
    {
        float top = TopOf(from);
        // The height reaches from the top of the first row to the bottom of the last, with the
        // break in between if there is one: rows 0 to 2 give 198, rows 3 to 8 give 446.
        var block = panel.AddBox(Sinking(Place.TopLeft(BoardLeft + BoardWidth + 16, top, RewardWidth, TopOf(to) + RowHeight - top)), Look.Wall, 10).sceneObject;
        // Centres the chests whatever their number: one stands at 0, two stand at -78 and 78.
        for (int i = 0; i < chests.Length; i++)
            block.AddIcon(Pictures.Of(chests[i]), Place.Center((i - (chests.Length - 1) / 2f) * 156, -26, 132, 132));
        block.AddSigned(Icons.Cards.solid, cards, Number, Place.Center(-92, 70) with { pivot = new Vector2(0.5f) });
        block.AddSigned(Icons.Coin.solid, coins, Number, Place.Center(72, 70) with { pivot = new Vector2(0.5f) });
        return block;
    }

    /// <summary>Stays at the foot while the list goes on above it.</summary>
    private static void AddOwn(SceneObject panel)
    {
        var own = panel.AddBox(Place.BottomLeft(BoardLeft, Bottom, BoardWidth, 88), Look.Bone, 10).sceneObject;
        own.AddText("12", new Lettering(32, FontWeight.Bold), Place.Left(28, 0), Look.Ink);
        own.AddPortrait(Studio.Photograph(CharacterIds.CHARACTER_ASSAULT_RIFLE, 144, 144, Shot.Portrait), Place.Left(96, 0, 64, 64));
        own.AddText("Juno Marsh", Number, Place.Left(180, -14), Look.Ink);
        // Worked out by hand from the fifth entry of Rows: 218 less the own 108 is 110. It has to
        // be changed along with either number.
        own.AddText("110 cups behind the 5th place", Lettering.StrongSmall, Place.Left(180, 20), Look.SoftInk);
        own.AddText("108", new Lettering(32, FontWeight.Bold), Place.Right(28, 0), Look.Ink);
        panel.AddButton("Play Horde", ButtonKind.Main, Place.BottomRight(Right, Bottom, RewardWidth, 92), null, static face => (face.icon, face.size) = (Icons.Play, 32)).WithKey(Key.Enter, PadButton.South);
    }
}
