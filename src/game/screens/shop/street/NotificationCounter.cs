namespace Grimsquad.Screens;

/// <summary>
/// Shows an arrow at each edge beyond which the street goes on. It counts the houses with something free or new there, as the menu's button
/// does for the whole street, and leads to the nearest of them, or else on by a page.
/// </summary>
public sealed class NotificationCounter : Component
{
    private const float Tolerance = 25;

    public ShopStreet street = null!;

    private readonly List<ShopTile> _tiles = [];
    private Edge _left = null!, _right = null!;
    private long _second;
    private float _position;

    protected override void Awake()
    {
        (_left, _right) = (AddEdge(-1), AddEdge(1));
        _tiles.AddRange(street.tiles);
    }

    protected override void Update()
    {
        long second = Utils.getSystemTimestamp();
        bool looks = second != _second;
        if (!looks && street.position == _position)
            return;
        (_second, _position) = (second, street.position);
        int left = 0, right = 0;
        ShopTile? lastPage = null, nextPage = null, lastNews = null, nextNews = null;
        foreach (var tile in _tiles)
        {
            if (looks)
                tile.LookForNews();
            if (!tile.isOpen)
                continue;
            float x = ShopStreet.LeftOf(tile) - street.position;
            if (x + tile.width / 2 < -Tolerance)
            {
                if (x > -street.viewWidth)
                    lastPage ??= tile;
                if (tile.hasNews)
                    (left, lastNews) = (left + 1, tile);
            }
            else if (x + tile.width / 2 > street.viewWidth + Tolerance)
            {
                nextPage ??= tile;
                if (tile.hasNews)
                {
                    right++;
                    nextNews ??= tile;
                }
            }
        }
        _left.Show(left, lastNews ?? lastPage);
        _right.Show(right, nextNews ?? nextPage);
    }

    private Edge AddEdge(int side)
    {
        var edge = new Edge();
        // on the pavement, so that it covers no house
        var place = side < 0 ? Place.BottomLeft(0, 5, Edge.Width, 42) : Place.BottomRight(MenuPanel.Right, 5, Edge.Width, 42);
        edge.button = sceneObject.AddButton("", ButtonKind.Ordinary, place, () =>
            {
                if (edge.goal != null) // an arrow that is vanishing has none
                    street.GoTo(edge.goal);
            }, face =>
            {
                face.icon = side < 0 ? Icons.Left : Icons.Right;
                face.endsWithIcon = side > 0;
                face.size = 22;
            });
        edge.button.takesFocus = false; // the keyboard goes from house to house
        edge.button.sceneObject.SetActive(false);
        return edge;
    }

    private sealed class Edge
    {
        public const float Width = 64;

        private const float WidthWithCount = 110, Seconds = 0.4f, Delay = 0.02f;

        public DisableableButton button = null!;

        /// <summary>The house to which the arrow leads; null if there is none on this side.</summary>
        public ShopTile? goal;

        private int _count;

        public void Show(int count, ShopTile? to)
        {
            if (count != _count)
            {
                _count = count;
                button.rectTransform.SetWidth(count > 0 ? WidthWithCount : Width);
                button.Get<ButtonFace>()!.label.text = count > 0 ? NumberToStringPool.Get[count] : "";
            }
            bool wasThere = goal != null, isThere = to != null;
            goal = to;
            if (wasThere != isThere)
                button.sceneObject.Appear(isThere, Seconds, isThere ? Ease.OutBack : Ease.OutExpo, Delay);
        }
    }
}
