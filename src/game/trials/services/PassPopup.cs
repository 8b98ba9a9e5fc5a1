/*
 * Lays out the pass popup: the hero at the left, a grid of eight rewards and the buy button at the
 * right. LayPanel builds it, calling LayHero once and AddReward for each tile. Names and pictures
 * of the rewards come from ChallengePage.Levels, in the order of that list.
 */
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>Sells the pass by showing its next rewards and the last one.</summary>
internal sealed class PassPopup : GameScreen
{
    private const float Width = 1400, Left = 452, Tile = 218;

    protected override void Lay(SceneObject canvas) => canvas.AddPopup("Lantern pass", Width, 800, LayPanel, Close, Look.Rarities[2]);

    private static void LayPanel(SceneObject panel)
    {
        LayHero(panel.AddBox(Place.TopLeft(32, 108, 388, 660), Color.Mix(Look.Rarities[2], Look.Night, 0.45f), 12));
        panel.AddText("A second reward for every level", Lettering.Label, Place.TopLeft(Left, 130));
        panel.AddText("Three of them are yours at once: you have earned them.", Lettering.Body, Place.TopLeft(Left, 170), Look.Soft);
        // Four tiles a row, by whole division: tile 5 goes to column 1, row 1, at 684 and 420. The
        // fourth column ends at 1366, so wider tiles need a wider panel.
        for (int i = 0; i < 8; i++)
            AddReward(panel, i, Place.TopLeft(Left + i % 4 * (Tile + 14), 206 + i / 4 * 214, Tile, 200));
        panel.AddSigned(Icons.Check.line, "Paid once, no subscription", Lettering.StrongSmall, Place.BottomLeft(Left, 97), signColor: Look.Mint);
        panel.AddSigned(Icons.Check.line, "Stays for every ladder to come", Lettering.StrongSmall, Place.BottomLeft(Left, 57), signColor: Look.Mint);
        panel.AddButton("Buy for 9.99", ButtonKind.Main, Place.BottomRight(32, 32, 460, 104), null, static face => face.size = 34).WithKey(Key.Enter, PadButton.South);
    }

    /// <summary>Who joins at the ladder's end.</summary>
    private static void LayHero(Image wall)
    {
        wall.endColor = Look.Tile;
        var room = wall.sceneObject;
        room.AddRect<LitWindows>("Windows", Place.Fill(0, 0, 0, 120));
        // Taken at twice the size of its place, 776 × 1040 for 388 × 520.
        room.AddIcon(Studio.Photograph(Core.CharacterIds.CHARACTER_BLACK_MALE, 776, 1040, Shot.Figure with { height = 2.35f }), Place.Top(0, 16, 388, 520));
        room.AddBox(Place.AlongBottom(0, 120), Look.Tile, 12);
        room.AddText("Orson joins", Lettering.Title, Place.BottomLeft(24, 78));
        room.AddText("With level 30, the last one", Lettering.Small, Place.BottomLeft(24, 38), Look.Soft);
    }

    private static void AddReward(SceneObject panel, int index, Place place)
    {
        // The list needs at least eight levels, or the index throws.
        var (_, _, _, reward) = ChallengePage.Levels[index];
        // Agrees with "Three of them" in the panel's text, which is written out by hand.
        bool isEarned = index < 3;
        var tile = panel.AddReward(place, reward.picture, reward.name, ground: isEarned ? Look.Face : null);
        tile.AddText((index + 1).ToString(), Lettering.StrongSmall, Place.TopLeft(14, 24), Look.Soft);
        if (isEarned)
            tile.AddSeal(Icons.Check, Place.TopRight(10, 10, 28, 28), Look.Mint);
    }
}
