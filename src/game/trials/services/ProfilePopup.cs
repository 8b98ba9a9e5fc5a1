/*
 * Shows the player, the tabs and a street with a house for each achievement. Lay builds the panel,
 * LayPlayer fills its left column and LayStreet the street, where each RankHouse gets its floors
 * and lit windows and paints itself from these two numbers.
 */
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>Who one is, and a house for each achievement: it has a window for each rank that it takes.</summary>
internal sealed class ProfilePopup : GameScreen
{
    public const float Width = 1440, Height = 856, Left = 424;

    /// <summary>
    /// The houses follow from this. The figure "14" and the text "2 of 5" are written out by hand
    /// and must change with it.
    /// </summary>
    private const int Rank = 14;

    private static readonly string[] Names = ["Rookie", "Learner", "Soldier", "Veteran", "Champion"];

    protected override void Lay(SceneObject canvas) => canvas.AddPopup("Profile", Width, Height, static panel =>
    {
        LayPlayer(panel);
        panel.AddTabs(Place.TopLeft(Left, 108, 700, 56), "Achievements", "Friends", "Best players");
        panel.AddText("2 of 5", Lettering.StrongBody, Place.TopRight(32, 136), Look.Soft);
        panel.AddRect("Street", Place.TopLeft(Left, 180, Width - Left - 32, 484), LayStreet);
        panel.AddEntry(Place.BottomLeft(Left, 32, 680, 128), Icons.Squad.line, 60, "You play as a guest", "Your progress is kept on this computer only.", tint: Look.Soft);
        panel.AddButton("Sign in", ButtonKind.Main, Place.BottomRight(32, 32, 288, 128), null, static face => face.size = 34).WithKey(Key.Enter, PadButton.South);
    }, Close);

    /// <summary>
    /// Needs a panel as wide as Width: the figures are placed from the right by Width - 392, so
    /// that they end at 392, the right edge of the picture box.
    /// </summary>
    public static void LayPlayer(SceneObject panel)
    {
        var room = panel.AddBox(Place.TopLeft(32, 108, 360, 430), Color.Hex("35506B"), 12);
        room.endColor = Look.Tile;
        room.sceneObject.AddIcon(Studio.Photograph(Core.CharacterIds.CHARACTER_ASSAULT_RIFLE, 720, 860, Shot.Figure with { height = 2.45f, middle = new Vector3(0, 1.02f, 0) }), Place.Fill(0, 0, 0, 0));
        panel.AddText("Juno Marsh", Lettering.Title, Place.TopLeft(34, 580));
        panel.AddButton("Rename", ButtonKind.Quiet, Place.TopLeft(262, 556, 130, 48), null, static face => face.size = 20);
        (string name, string value)[] figures = [("Rank", "14"), ("Missions won", "20"), ("Stars", "40"), ("Infected laid to rest", "12 480"), ("Time in the city", "9 h 20 min")];
        for (int i = 0; i < figures.Length; i++)
        {
            panel.AddText(figures[i].name, Lettering.Small, Place.TopLeft(34, 636 + i * 40), Look.Soft);
            panel.AddText(figures[i].value, Lettering.StrongSmall.At(22), Place.TopRight(Width - 392, 636 + i * 40));
        }
    }

    private static void LayStreet(SceneObject street)
    {
        street.AddBox(Place.Fill(), Color.Hex("1C1F2C"), 12).endColor = Color.Hex("4A4058");
        street.AddBox(Place.AlongBottom(0, 100), Look.Tile, 12);
        street.AddBox(Place.AlongBottom(88, 12), Look.Face, 0);
        for (int i = 0; i < Names.Length; i++)
        {
            // Each house asks five ranks more than the one before: 5, 10, 15, 20, 25. At rank 14
            // two are earned.
            int rank = (i + 1) * 5;
            bool isEarned = Rank >= rank;
            // Five houses of 176 fill the street of 984: the last runs from 788 to 964, so a sixth
            // name has no room.
            float x = 20 + i * 192;
            // Lit stops at the house's own number of windows: at rank 14 the second gets 10 of 10,
            // the third 14 of 15, the fifth 14 of 25.
            street.AddRect<RankHouse>(Names[i], Place.BottomLeft(x, 100, 176, 60 + (i + 1) * 60), house => (house.floors, house.lit) = (i + 1, Math.Min(Rank, rank)));
            street.AddText(Names[i], Lettering.StrongBody, Place.BottomLeft(x + 88, 58), isEarned || rank < Rank + 5 ? Look.Bone : Look.Soft).align = TextAlign.Center;
            street.AddText(isEarned ? "Earned" : $"Rank {rank}", Lettering.Small, Place.BottomLeft(x + 88, 26), isEarned ? Look.Mint : Look.Soft).align = TextAlign.Center;
        }
    }

    /// <summary>Five windows a floor. They light up with the ranks.</summary>
    private sealed class RankHouse : Graphic
    {
        private const float Floor = 60;

        public int floors, lit;

        protected override void Draw(Painter painter)
        {
            var rect = rectTransform.rect;
            bool isOpen = lit == floors * 5;
            var wall = new Rect(rect.x, rect.y, rect.width, floors * Floor + 16);
            // Three looks: all lit, light on the top floor, or light only below it. With 14 lit, a
            // house of 3 floors has reached its top (14 > 10), one of 4 has not (14 > 15).
            var paint = isOpen ? Look.Face : lit > (floors - 1) * 5 ? Look.Tile.Times(1.1f) : Color.Hex("2C3041");
            // Drawn before the roof, which then covers its foot.
            painter.Box(new Rect(wall.right - 44, wall.top, 20, 34), Color.Mix(paint, Look.Line, 0.4f), 3);
            painter.Box(wall, paint);
            PanelFace.DrawRoof(painter, new Rect(wall.x - 8, wall.top - 6, wall.width + 16, 20), isOpen ? Look.Sky : Look.Roof, isOpen ? Look.Sky.Times(0.55f) : Look.RoofSill, 4, 5);
            for (int i = 0; i < floors * 5; i++)
            {
                // Floors fill from the ground up, since y grows upwards here. Window 7 is the
                // third one on the second floor.
                var window = new Rect(wall.x + 12 + i % 5 * 31.5f, wall.y + 16 + i / 5 * Floor, 26, 36);
                painter.Box(window, i >= lit ? Look.Well : lit > (floors - 1) * 5 ? Look.Lamp : Color.Mix(Look.Lamp, paint, 0.62f), 3);
            }
        }
    }
}
