/*
 * Paints a wall of 5 by 4 windows with some left dark; the component's own Draw passes its
 * rectangle to the static one, which can also paint on any given wall.
 */
namespace Grimsquad.Widgets;

/// <summary>Lit windows as a background for the best rewards.</summary>
public sealed class LitWindows : Graphic
{
    public LitWindows() => takesPointer = false;

    public static void Draw(Painter painter, Rect wall, int rarity, float radius)
    {
        bool isBest = rarity == 3;
        var light = Color.Mix(Look.Rarities[rarity], Color.Hex("FFE9B8"), isBest ? 0.6f : 0.35f).WithAlpha(isBest ? 0.42f : 0.26f);
        for (int column = 0; column < 5; column++)
        {
            for (int row = 0; row < 4; row++)
            {
                // The pattern is fixed for each rarity: at rarity 2, column 0 and row 2 give 12,
                // which divides by 3, so that window stays dark.
                if ((column * 7 + row * 5 + rarity) % 3 != 0)
                    painter.Box(new Rect(wall.left + wall.width * (0.1f + column * 0.17f), wall.top - wall.height * (0.26f + row * 0.23f),
                        wall.width * 0.11f, wall.height * 0.14f), light, radius);
            }
        }
    }

    protected override void Draw(Painter painter) => Draw(painter, rectTransform.rect, rarity: 2, 4);
}
