/*
 * Puts up a billboard for a night event beside the campaign menu. Show makes a canvas for it and
 * hands the board's rectangle to Lay, which adds Poster as the painted background and then a
 * photographed group of infected, the words, the row of windows and the corner button. The
 * photograph is taken once, while the board is being laid; Poster paints its part each time Draw
 * is called.
 */
using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>An advert on a board at the upper right of the campaign. Of the windows on its frame, one for each picture, the current one is lit.</summary>
internal static class AdvertBoard
{
    private const float Width = 640, Height = 180;

    public static void Show() => Canvas.Create("AdvertBoard", static canvas => canvas.AddRect("Board", Place.TopRight(MenuPanel.Right + 8, 128, Width, Height), Lay), order: 5);

    private static void Lay(SceneObject board)
    {
        board.Add<Poster>();
        // Two pixels for each unit of the board, 1280 by 360, so the picture has the board's own
        // proportions and can fill it undistorted although keepsShape is off.
        var picture = Studio.Photograph((int)Width * 2, (int)Height * 2, new Shot(196, 10, 2.3f, new Vector3(-2.2f, 0.98f, 0)), static root =>
        {
            (EnemyIds id, float x, float z)[] dead =
            [
                (EnemyIds.ENEMY_ZOMBIE_PUNK, -3.2f, -0.6f), (EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, -4.3f, 0.6f), (EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, -2.3f, 0.7f),
                (EnemyIds.ENEMY_ZOMBIE_PLAIN, -5.2f, -0.9f), (EnemyIds.ENEMY_ZOMBIE_TOXIC, -3.4f, 1.7f), (EnemyIds.ENEMY_ZOMBIE_RUNNER, -5.5f, 1.2f),
            ];
            var scene = new Diorama(root);
            for (int i = 0; i < dead.Length; i++)
                scene.AddDead(dead[i].id, new Vector3(dead[i].x, 0, dead[i].z), 60, i);
        }, Atmosphere.Dusk with { vignette = 0, hazeMost = 0 });
        board.AddRect<Image>("Picture", Place.Fill(), image => (image.sprite, image.keepsShape, image.radius) = (picture, false, 8));
        board.AddText("Night horde", Lettering.Title.At(40), Place.TopLeft(28, 62));
        board.AddText("One street. All of them.", Lettering.StrongSmall, Place.TopLeft(28, 106));
        board.AddText("Advert", Lettering.Tag, Place.BottomLeft(28, 28), Look.Soft);
        board.AddWindows(4, 1, Place.BottomLeft(108, 22, 104, 12), Look.Night.WithAlpha(0.6f), 5);
        board.AddButton("", ButtonKind.Quiet, Place.TopRight(6, 6, 48, 48), null, static face => (face.icon, face.size) = (Icons.Close, 22));
    }

    /// <summary>A roof on two posts, and the evening that the dead come out of.</summary>
    private sealed class Poster : Graphic
    {
        protected override void Draw(Painter painter)
        {
            var rect = rectTransform.rect;
            painter.Shadow(rect.Moved(new Vector2(0, -10)), Look.Shade.WithAlpha(0.5f), 30, 12);
            painter.Box(rect, Color.Hex("2A2440"), Color.Hex("8A4F4E"), 8);
            var paint = Color.Hex("3B2C46");
            // This strip follows the board's round lower corners. The square blocks start 20 up,
            // clear of the corner radius of 8, and overlap the strip by 10.
            painter.Box(rect with { height = 30 }, paint, 8);
            // Steps of 71 and a last block of 72 make 8 * 71 + 72 = 640, just the board's Width;
            // another Width needs other numbers here. The remainders give the same uneven roofs at
            // each draw: 42, 54, 50 and 46 high, then 106, 99, 92, 85 and 78.
            for (int i = 0; i < 9; i++)
            {
                // Low where the text stands
                float height = i < 4 ? 42 + i * 3 % 4 * 4 : 74 + i * 53 % 60;
                painter.Box(new Rect(rect.left + i * 71, rect.bottom + 20, i == 8 ? 72 : 71, height - 20), paint);
                if (i >= 4)
                    painter.Box(new Rect(rect.left + i * 71 + 14, rect.bottom + height - 24, 9, 12), Color.Hex("FFC978").WithAlpha(0.7f), 1);
            }
            PanelFace.DrawRoof(painter, new Rect(rect.x - 8, rect.top - 4, rect.width + 16, 18), Look.Roof, Look.RoofSill, 4, 6);
        }
    }
}
