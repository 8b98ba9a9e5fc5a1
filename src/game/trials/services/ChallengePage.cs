/*
 * Lays out the challenge page on a panel that the caller provides. Build adds the heading, the two
 * labels at the left, a sideways scroll with the ladder, and the foot with the reward to claim.
 * Inside the scroll, LayLine draws the progress line first and LayLevel then sets one column for
 * each entry of Levels on it. Place in the ladder, not stored state, decides how a column looks:
 * its number is compared with Current. Everything shares the constants at the top, so the labels,
 * the tiles and the line stay level with each other.
 */
using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>The ladder of challenges, the second page of the ranks: a free reward below the line for each level, and one of the pass above.</summary>
internal static class ChallengePage
{
    /// <summary>
    /// Heights are measured from the top of the panel: 296 for the upper row, 562 for the middle of
    /// the line, 640 for the lower row. Inside the ladder they are used less Top, as its own zero
    /// lies at Top. Step is the distance from one column to the next, of which a tile takes all but
    /// 24.
    /// </summary>
    private const float Top = 296, Line = Top + 266, Below = Top + 344, Side = 232, Step = 208;

    /// <summary>The level under way, counted from 1, and how far its challenge is.</summary>
    private const int Current = 4, Done = 214, Target = 300;

    /// <summary>The first of thirty.</summary>
    public static readonly (Sign sign, int target, RewardTile free, RewardTile pass)[] Levels =
    [
        (Icons.Skull, 100, new(Pictures.Coins, "300 coins"), new(Pictures.Of(Chests.MediumChest), "Medium chest")),
        (Icons.Ammo, 150, new(Pictures.Gems, "5 gems"), new(Pictures.Coins, "1 500 coins")),
        (Icons.Pack, 40, new(Pictures.Of(Chests.SmallChest), "Small chest"), new(Pictures.Gems, "15 gems")),
        (Icons.Skull, 300, new(Pictures.Coins, "500 coins"), new(Pictures.Of(Chests.MediumChest), "Medium chest")),
        (Icons.Star, 1, new(Pictures.Gems, "5 gems"), new(Pictures.Gems, "20 gems")),
        (Icons.Ammo, 300, new(Pictures.Of(Chests.SmallChest), "Small chest"), new(Pictures.Of(Chests.MediumChest), "Medium chest")),
        (Icons.Grenade, 30, new(Pictures.Coins, "800 coins"), new(Pictures.Coins, "2 500 coins")),
        (Icons.Skull, 500, new(Pictures.Gems, "10 gems"), new(Pictures.Of(Chests.LargeChest), "Large chest")),
    ];

    /// <summary>
    /// The texts "Level 4 of 30", "Kill 300 infected", "3 of 30 earned" and the chest at the foot
    /// are written out, and so are the comparisons with 3 in LayLevel. Whoever changes Current,
    /// Target or Levels has to bring them into line.
    /// </summary>
    public static void Build(SceneObject panel)
    {
        LayHead(panel);
        LaySides(panel);
        // The scroll starts 40 above Top and the ladder is set 40 down inside it, which brings the
        // ladder back to Top and leaves room over the tiles.
        panel.AddSideScroll(Place.AlongTop(Top - 40, Below + 256 - Top + 40, MenuPanel.Left + Side - 8, 0), 0, static row =>
        {
            // Eight levels take 28 + 8 * 208 = 1692; the menu's right margin is added so that the
            // last column can be scrolled clear of the edge.
            var strip = row.AddRect("Strip", Place.AlongLeft(0, 28 + Levels.Length * Step + MenuPanel.Right)).AddRect("Ladder", Place.Fill(0, 40));
            LayLine(strip);
            for (int i = 0; i < Levels.Length; i++)
                LayLevel(strip, i + 1, 28 + i * Step);
        });
        LayFoot(panel);
    }

    private static void LayHead(SceneObject panel)
    {
        var ranks = panel.AddText("Ranks", Lettering.Screen, Place.TopLeft(MenuPanel.Left, 178), Look.Line);
        // The second heading starts where the measured first one ends, and the key cap after the
        // second, so other wording or another language moves them along.
        float x = MenuPanel.Left + ranks.preferredWidth + 36;
        var here = panel.AddText("Challenges", Lettering.Screen, Place.TopLeft(x, 178));
        panel.AddKeyCap(Key.Tab, Place.TopLeft(x + here.preferredWidth + 24, 164));
        panel.AddText("Level 4 of 30. With the pass, the last one brings Orson.", Lettering.StrongBody, Place.TopLeft(MenuPanel.Left + 2, 244), Look.Soft);

        var plate = panel.AddBox(Place.TopRight(MenuPanel.Right, 130, 850, 130), Look.Wall, 12).sceneObject;
        plate.AddBox(Place.Left(20, 0, 90, 90), Look.Tile, 10).sceneObject.AddIcon(Icons.Skull.line, Place.Center(0, 0, 56, 56), Look.Bone);
        plate.AddText("Now", Lettering.StrongSmall, Place.TopLeft(132, 30), Look.Soft);
        plate.AddText("Kill 300 infected", Lettering.Label, Place.TopLeft(132, 62));
        // The float factor comes first, or 214 / 300 would be cut to 0 as whole numbers. Here 10 *
        // 214 / 300 lights about 7.1 of the ten windows.
        plate.AddWindows(10, 10f * Done / Target, Place.TopLeft(132, 90, 540, 18), Look.Well, 6);
        plate.AddText($"{Done} / {Target}", Lettering.Label, Place.TopRight(24, 99));
    }

    /// <summary>Names the two rows, and sells the upper one.</summary>
    private static void LaySides(SceneObject panel)
    {
        // As high as a tile, 232, and set at Top, so it reads as the label of the upper row; the
        // free one does the same at Below.
        var pass = panel.AddRect("Pass", Place.TopLeft(MenuPanel.Left, Top, Side - 16, 232), static side => AddRoof(side, Look.Rarities[2]));
        pass.AddIcon(Pictures.Lantern, Place.Top(0, 20, 98, 98));
        pass.AddText("Lantern pass", Lettering.StrongBody, Place.Top(0, 138));
        pass.AddButton("Look inside", ButtonKind.Ordinary, Place.AlongBottom(12, 56, 12, 12), static () => GameScreen.Open<PassPopup>(order: 30), static face => face.size = 24);

        var free = panel.AddRect("Free", Place.TopLeft(MenuPanel.Left, Below, Side - 16, 232), static side => AddRoof(side, Look.Roof));
        free.AddIcon(Icons.Squad.line, Place.Top(0, 44, 68, 68), Look.Soft);
        free.AddText("For everyone", Lettering.StrongBody, Place.Top(0, 140));
        free.AddText("3 of 30 earned", Lettering.Small, Place.Top(0, 180), Look.Soft);
    }

    /// <summary>As low a roof as the rewards have.</summary>
    private static void AddRoof(SceneObject side, Color color)
    {
        side.AddBox(Place.Fill(0, 12), Look.Wall, 12);
        // The sill is 18 high and the roof over it 14, so 4 of the sill stay in sight. The wall
        // begins at 12 and is thus tucked under both.
        side.AddBox(Place.AlongTop(0, 18, -6, -6), Look.SillOf(color), 6);
        side.AddBox(Place.AlongTop(0, 14, -6, -6), color, 6);
    }

    private static void LayLine(SceneObject strip)
    {
        // First is the middle of the first column: 28 + 104 - 12 = 120, the same as middle in
        // LayLevel for x = 28. Last is the middle of the last finished level, here the third, at
        // 120 + 2 * 208 = 536.
        const float First = 28 + Step / 2 - 12, Last = First + (Current - 2) * Step;
        strip.AddBox(Place.TopLeft(First, Line - Top - 6, Last - First, 12), Look.Lamp, 0);
        // The gap between the finished level and the current one. Leaving 38 at both ends clears
        // the number boxes, which reach 32 to each side of their middle.
        strip.AddWindows(3, 3f * Done / Target, Place.TopLeft(Last + 38, Line - Top - 7, Step - 76, 14), Look.Well, 6);
        // Runs from the middle of the current level, 744, over four steps to 1576, the middle of
        // the eighth.
        strip.AddBox(Place.TopLeft(Last + Step, Line - Top - 6, (Levels.Length - Current) * Step, 12), Look.Unlit, 0);
    }

    private static void LayLevel(SceneObject strip, int number, float x)
    {
        // Numbers count from 1, the array from 0.
        var (sign, target, free, pass) = Levels[number - 1];
        bool isDone = number < Current, isCurrent = number == Current;
        float middle = x + (Step - 24) / 2;
        // The upper row is locked at each level, finished or not, since the pass isn't owned here.
        PassTile.Add(strip, Place.TopLeft(x, 0, Step - 24, 232), pass, isPass: true, isDone, isTaken: false, isLocked: true);
        // Levels 1 and 2 are taken, 3 is finished but still to be claimed and so wears the
        // selection circle, and from 4 on they are locked.
        PassTile.Add(strip, Place.TopLeft(x, Below - Top, Step - 24, 232), free, isPass: false, isDone, isTaken: number < 3, isLocked: !isDone)
            .AddSelectionCircle(Place.Fill(-13, -7, -13, -7)).Show(number == 3);

        strip.AddRect("Number", Place.TopLeft(middle - 32, Line - Top - 28, 64, 56), box =>
        {
            box.AddBox(Place.Fill(), Look.Night, 12);
            box.AddBox(Place.Fill(4, 4, 4, 4), isDone ? Look.Lamp : isCurrent ? Look.Bone : Look.Face, 9);
            box.AddText(number.ToString(), new Lettering(26, FontWeight.Bold), Place.Center(0, 0), isDone ? Look.LampInk : isCurrent ? Look.Ink : Look.Bone);
        });
        var ink = isCurrent ? Look.Bone : isDone ? Look.Faint : Look.Soft;
        // The pivot in the middle centres sign and number together under the box, however wide the
        // text is.
        strip.AddSigned((isDone ? Icons.Check : sign).line, isCurrent ? $"{Done} / {target}" : target.ToString(), new Lettering(22, FontWeight.SemiBold), Place.TopLeft(middle, Line - Top + 49) with { pivot = new Vector2(0.5f) }, ink, ink);
    }

    private static void LayFoot(SceneObject panel)
    {
        panel.AddEntry(Place.BottomLeft(MenuPanel.Left, MenuPanel.Bottom, 1228, 128), Pictures.Of(Chests.SmallChest), 120, "A small chest for level 3", "Your gear got 40 infected. They noticed.", Look.Wall);
        panel.AddButton("Claim", ButtonKind.Main, Place.BottomRight(MenuPanel.Right, MenuPanel.Bottom, 440, 128), null, static face => face.size = 34).WithKey(Key.Enter, PadButton.South);
    }
}
