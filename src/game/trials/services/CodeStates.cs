/*
 * Shows the gift code panel three times side by side over a dimmed screen, once for each state:
 * writing, refused and accepted. Lay builds each panel from the same helpers: Tell for the hint
 * and its sign, AddCode for the row of CodeWindows, AddMain for the large button. What differs is
 * the flag set on the windows and what stands in the middle: empty tiles, an explanation or the
 * rewards. The codes and results are written out; no code is checked here.
 */
using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>The panel for gift codes as it looks while one writes, after a code that doesn't count, and after one that does.</summary>
internal sealed class CodeStates : GameScreen
{
    /// <summary>
    /// The panels stand 614 apart, which leaves 58 between them.
    /// </summary>
    private const float Width = 556, Height = 560, Margin = 32;

    protected override void Lay(SceneObject canvas)
    {
        // Takes the pointer over the whole screen, so that clicks beside the panels don't reach
        // what lies beneath.
        canvas.AddBox(Place.Fill(), Look.Dimmer, 0).takesPointer = true;
        canvas.AddPanel("Gift code", Place.Center(-614, 0, Width, Height), static panel =>
        {
            Tell(panel, "4 to 10 letters and digits");
            AddCode(panel, code => (code.text, code.isWriting) = ("FERRY2", true));
            foreach (var (sign, i) in ((Sign, int)[])[(Icons.Box, 0), (Icons.Gem, 1), (Icons.Coin, 2)])
                panel.AddBox(TileAt(i), Look.Well).sceneObject.AddIcon(sign.line, Place.Center(0, 0, 64, 64), Look.Face);
            panel.AddButton("Paste", ButtonKind.Ordinary, Place.BottomLeft(Margin, Margin, 180, 88), null, static face => (face.icon, face.size) = (Icons.Copy, 26));
            AddMain(panel, "Redeem", 296);
        }, Close);
        canvas.AddPanel("Gift code", Place.Center(0, 0, Width, Height), static panel =>
        {
            Tell(panel, "4 to 10 letters and digits", isRight: false);
            AddCode(panel, code => (code.text, code.isBad) = ("FERRY2", true));
            // Fills the same band as the tiles of the other two panels, from 264 down and 152
            // high, so the buttons needn't move.
            panel.AddEntry(Place.AlongTop(264, 152, Margin, Margin), Icons.Info.line, 56, "It doesn't count", "This code has been used already.", Look.BrickWell, Look.Brick);
            panel.AddButton("Clear", ButtonKind.Ordinary, Place.BottomLeft(Margin, Margin, 180, 88), null, static face => face.size = 26);
            AddMain(panel, "Try again", 296);
        }, Close);
        canvas.AddPanel("Gift code", Place.Center(614, 0, Width, Height), static panel =>
        {
            Tell(panel, "It counts. Somebody likes you.");
            AddCode(panel, code => (code.text, code.isGood) = ("FERRY24", true));
            (Sprite picture, string name)[] rewards = [(Pictures.Of(Chests.MediumChest), "Chest"), (Pictures.Gems, "30"), (Pictures.Coins, "1 500")];
            for (int i = 0; i < rewards.Length; i++)
                panel.AddReward(TileAt(i), rewards[i].picture, rewards[i].name);
            AddMain(panel, "Take it all", Width - 2 * Margin);
        }, Close);
    }

    /// <summary>
    /// Three tiles of 156 with gaps of 12 make 492, the panel's width less both margins; a fourth
    /// would stick out.
    /// </summary>
    private static Place TileAt(int index) => Place.TopLeft(Margin + index * 168, 264, 156, 152);

    /// <summary>Tells what is wanted, and by a sign whether the length can be right.</summary>
    private static void Tell(SceneObject panel, string text, bool isRight = true)
    {
        // isRight comes from the caller and isn't worked out from the code: the second panel
        // passes false for a code of six characters.
        panel.AddText(text, Lettering.Small, Place.TopLeft(Margin, 122), Look.Soft);
        panel.AddIcon((isRight ? Icons.Check : Icons.Close).line, Place.TopRight(Margin, 106, 32, 32), isRight ? Look.Mint : Look.Brick);
    }

    /// <summary>
    /// The type of configure tells AddRect which graphic to make, so the callers set the fields of
    /// a CodeWindows directly.
    /// </summary>
    private static void AddCode(SceneObject panel, Action<CodeWindows> configure) => panel.AddRect("Code", Place.AlongTop(160, 76, Margin, Margin), configure);

    /// <summary>
    /// Beside the 180 of the left button, a width of 296 leaves a gap of 16 between them.
    /// </summary>
    private static void AddMain(SceneObject panel, string text, float width) =>
        panel.AddButton(text, ButtonKind.Main, Place.BottomRight(Margin, Margin, width, 88), null, static face => face.size = 30).WithKey(Key.Enter, PadButton.South);
}
