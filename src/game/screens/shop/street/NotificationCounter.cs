namespace Grimsquad.Screens;

/// <summary>Counts free and new items beyond both edges of the street. A click scrolls to the nearest one.</summary>
public sealed class NotificationCounter : Component
{
    private const float Tolerance = 25, Width = 260;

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
        foreach (var tile in _tiles)
        {
            if (looks)
                tile.LookForNews();
            if (!tile.isOpen || !tile.hasNews)
                continue;
            float x = ShopStreet.LeftOf(tile) - street.position;
            if (x + tile.width / 2 < -Tolerance)
                (left, _left.nearest) = (left + 1, tile);
            else if (x + tile.width / 2 > street.viewWidth + Tolerance && right++ == 0)
                _right.nearest = tile;
        }
        _left.Show(left);
        _right.Show(right);
    }

    private Edge AddEdge(int side)
    {
        var edge = new Edge();
        // on the pavement, so that it covers no house
        var place = side < 0 ? Place.BottomLeft(0, 5, Width, 42) : Place.BottomRight(MenuPanel.Right, 5, Width, 42);
        edge.button = sceneObject.AddButton(" ", ButtonKind.Ordinary, place, () => street.GoTo(edge.nearest!),
            face =>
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
        private const float Seconds = 0.4f, Delay = 0.02f;

        public DisableableButton button = null!;
        public ShopTile? nearest;

        private int _count;

        public void Show(int count)
        {
            if (count == _count)
                return;
            bool wasThere = _count > 0;
            _count = count;
            if (count > 0)
                button.Get<ButtonFace>()!.label.text = string.Format(Localizer.text("SHOP_BEYOND"), count);
            if (wasThere != count > 0)
                button.sceneObject.Appear(count > 0, Seconds, count > 0 ? Ease.OutBack : Ease.OutExpo, Delay);
        }
    }
}
