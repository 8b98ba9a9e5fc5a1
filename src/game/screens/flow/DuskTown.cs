/*
 * Builds a fixed street of houses once in Awake and paints it over an evening sky in each Draw.
 * Awake fills two parallel lists, houses and lit windows, with the far row first and the near row
 * after it. Draw walks both lists in that same order, so near houses cover far ones and one
 * running index is enough to find each house's windows.
 */
namespace Grimsquad.Screens;

/// <summary>The town at dusk behind the menus, with few lit windows.</summary>
public sealed class DuskTown : Graphic
{
    /// <summary>Whether houses are drawn; otherwise only the evening sky.</summary>
    public bool hasHouses = true;

    private static readonly Color Far = Color.Hex("4A435A"), Near = Color.Hex("302F44"), Light = Color.Hex("FFC978");

    // Wide enough for two screens side by side
    private const float MostWidth = 4000;

    private readonly record struct House(float x, float width, float height, bool isNear);

    private readonly List<House> _houses = [];
    /// <summary>
    /// Sorted by house, because Awake adds a house's windows just before the house itself. Draw
    /// relies on this order.
    /// </summary>
    private readonly List<(int house, Vector2 at)> _windows = [];

    protected override void Awake()
    {
        foreach (bool isNear in (bool[])[false, true])
        {
            // Each row has its own constant number here, so a change to one row's draws leaves the
            // other row alone.
            var chance = new Generator(isNear ? 12 : 11);
            for (float x = -30; x < MostWidth;)
            {
                // Far houses are at least 190 high and near ones at most 175, so the far row still
                // shows above the near one.
                float width = 70 + chance.Range(0, 90), height = isNear ? 105 + chance.Range(0, 70) : 190 + chance.Range(0, 90);
                for (float y = 16; y < height - 10; y += 27)
                {
                    // Keeps windows off the side walls: a house 70 wide gets columns at 12 and 35,
                    // since 58 is not below 52.
                    for (float at = 12; at < width - 18; at += 23)
                    {
                        if (chance.Range(0, isNear ? 7 : 9) == 0)
                            _windows.Add((_houses.Count, new Vector2(at, y)));
                    }
                }
                _houses.Add(new House(x, width, height, isNear));
                x += width;
            }
        }
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        float horizon = rect.height * 0.57f;
        painter.Box(rect.FromTop(0, horizon), Color.Hex("12141E"), Color.Hex("31354C"));
        painter.Box(rect.FromTop(horizon, rect.height - horizon), Color.Hex("33374F"), Color.Hex("80605F"));
        if (!hasHouses)
            return;
        int next = 0;
        for (int i = 0; i < _houses.Count; i++)
        {
            var house = _houses[i];
            // One unit wider than its share of the street, so that it overlaps the next house and
            // leaves no gap.
            var wall = new Rect(rect.left + house.x, rect.bottom, house.width + 1, house.height);
            var paint = house.isNear ? Near : Far;
            painter.Box(wall, paint);
            painter.Box(new Rect(wall.x - 5, wall.top - 2, wall.width + 10, 9), paint, 2);
            for (; next < _windows.Count && _windows[next].house == i; next++)
            {
                // Tested inside the loop, so that the index also moves past the windows of houses
                // beyond the right edge.
                if (wall.x < rect.right)
                    painter.Box(new Rect(wall.x + _windows[next].at.X, wall.top - _windows[next].at.Y - 14, 10, 14),
                        Light.WithAlpha(house.isNear ? 0.55f : 0.34f), 2);
            }
        }
    }
}
