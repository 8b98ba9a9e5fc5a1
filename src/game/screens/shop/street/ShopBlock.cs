namespace Grimsquad.Screens;

/// <summary>
/// A group of houses that stand close together in the shop's street. Tall houses come first, then small ones in two rows. Houses with
/// nothing to sell are left out, and the others close the gap.
/// </summary>
internal sealed class ShopBlock
{
    /// <summary>Height of the ground on which the houses stand.</summary>
    public const float Ground = 52;

    /// <summary>Gap between two parts of the street, with a lantern in it.</summary>
    public const float Lane = 100;

    /// <summary>Gap between two blocks of small houses.</summary>
    private const float Air = 34;

    /// <summary>Overhang of the roofs on each side.</summary>
    private const float Overhang = 8;

    public readonly RectTransform ground;

    /// <summary>Index of the part of the street that the block belongs to.</summary>
    public readonly int part;

    public readonly List<ShopTile> tiles = [];

    /// <summary>The houses that have something to sell.</summary>
    public readonly List<ShopTile> open = [];

    private readonly SceneObject _lantern;

    public ShopBlock(SceneObject street, int part)
    {
        this.part = part;
        var place = new Place(Vector2.Zero, new Vector2(0, 1), new Vector2(0.5f), Vector2.Zero, Vector2.Zero);
        ground = (RectTransform)street.AddRect("Block", place).transform;
        _lantern = ground.sceneObject.AddRect<Lantern>("Lantern", Place.BottomLeft(Lane / 2 - 15, Ground - 10, 30, 620)).sceneObject;
    }

    /// <summary>Finds the houses that have something to sell, and closes the others before they can come into sight.</summary>
    /// <param name="isAhead">Whether the shop is prepared before the player opens it.</param>
    public void Stock(bool isAhead)
    {
        open.Clear();
        foreach (var tile in tiles)
        {
            tile.isOpen = !(isAhead && tile.beginsWhenSeen) && tile.Stock();
            if (tile.isOpen)
                open.Add(tile);
            else
                tile.sceneObject.SetActive(false);
        }
    }

    /// <summary>Places the open houses, and gives the block its width. Returns the room that it leaves before its first house.</summary>
    /// <param name="last">The block before it that has houses; null if there is none.</param>
    /// <param name="inSight">Room before it that is in sight while the player looks at the last part.</param>
    public float Lay(ShopBlock? last, float inSight)
    {
        _lantern.SetActive(open.Count > 0 && last != null && part != last.part);
        if (open.Count == 0)
        {
            ground.SetWidth(0);
            return 0;
        }
        float start = FindStart(last, inSight);
        ground.SetWidth(LayHouses(start));
        return start;
    }

    private float FindStart(ShopBlock? last, float inSight)
    {
        if (last == null)
            return ShopStreet.Lead - DisableWhenInvisibleOnScroll.Margin;
        if (part != last.part)
            return Math.Max(Lane - ShopTile.Gap, inSight); // no house is cut off at the right edge
        return open[0].isTall || last.open[0].isTall ? 0 : Air;
    }

    /// <summary>
    /// Places tall houses in a row, followed by small ones in two rows. The lower one is never shorter, and the last house above is as wide
    /// as the rest of it. Returns the right end.
    /// </summary>
    private float LayHouses(float start)
    {
        float x = start, all = 0, upper = 0;
        foreach (var tile in open)
        {
            if (tile.isTall)
                x = PlaceHouse(tile, x, false);
            else
                all += tile.width + ShopTile.Gap;
        }
        float upperX = x, lowerX = x;
        bool isUpper = true;
        ShopTile? lastAbove = null;
        foreach (var tile in open)
        {
            if (tile.isTall)
                continue;
            upper += tile.width + ShopTile.Gap;
            isUpper &= upper <= all - upper;
            if (isUpper)
                upperX = PlaceHouse(lastAbove = tile, upperX, true);
            else
                lowerX = PlaceHouse(tile, lowerX, false);
        }
        ((RectTransform?)lastAbove?.transform)?.SetWidth(lastAbove!.width + lowerX - upperX);
        return lowerX;
    }

    /// <summary>Returns where the next house begins.</summary>
    private static float PlaceHouse(ShopTile tile, float x, bool isUpper)
    {
        float height = tile.isTall ? ShopTile.Tall : ShopTile.Small;
        ((RectTransform)tile.transform).Set(Place.BottomLeft(x + Overhang,
            Ground + (isUpper ? ShopTile.Tall - ShopTile.Small : 0), tile.width, height));
        return x + tile.width + ShopTile.Gap;
    }

    /// <summary>A lantern between two parts of the street.</summary>
    private sealed class Lantern : Graphic
    {
        protected override void Draw(Painter painter)
        {
            var (rect, iron) = (rectTransform.rect, Color.Hex("1C1E2B"));
            // At the view's edge it would look like a scroll bar.
            if (rectTransform.screenRect.center.X < MenuPanel.Left * rectTransform.screenRect.width / rect.width)
                return;
            Part(30, rect.height - 30, 6, iron);
            Part(rect.height - 14, 14, 30, iron);
            Part(10, 40, 22, Look.Lamp);
            Part(0, 11, 30, iron);
            Part(48, 8, 26, iron);

            void Part(float top, float height, float width, Color color) =>
                painter.Box(new Rect(rect.center.X - width / 2, rect.top - top - height, width, height), color, 3);
        }
    }
}
