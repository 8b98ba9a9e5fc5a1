using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// A street of houses that scrolls sideways. It consists of parts, which are the shop's tabs, and each part of <see cref="ShopBlock"/>s.
/// </summary>
public sealed class ShopStreet : Element
{
    /// <summary>Distance of the first house's roof from the view's left edge.</summary>
    internal const float Lead = MenuPanel.Left - ViewLeft;

    /// <summary>The view's left edge, and its width on a usual screen.</summary>
    private const float ViewLeft = 98, UsualWidth = 1920 - ViewLeft;

    /// <summary>The pointer rests after the houses have moved, so that nobody buys what has slid under it.</summary>
    private const float RestSeconds = 1;

    private readonly List<ShopBlock> _blocks = [];

    /// <summary>The scroll position at which each part begins; NaN for parts without houses.</summary>
    private readonly List<float> _parts = [];
    private ScrollView _view = null!;
    private DisableWhenInvisibleOnScroll _row = null!;

    /// <summary>Scrolls the street to the goal, an invisible object, until a time.</summary>
    private ScrollToObjectHandler _glide = null!;
    private RectTransform _goal = null!;
    private float _glidesUntil, _restsUntil;

    /// <summary>Takes the pointer while the houses move.</summary>
    private SceneObject _cover = null!;

    /// <summary>The part, scroll position and focus that were last reported. The position is NaN if they must be reported again.</summary>
    private int _part = -1;
    private float _shownAt = float.NaN;
    private Selectable? _focused;

    /// <summary>The part that was asked for and isn't reached yet.</summary>
    private int? _requestedPart;

    /// <summary>Whether some houses aren't built yet, and whether one has changed what it sells.</summary>
    private bool _isUnfinished, _hasChanged;

    /// <summary>Called with the index of the part that is now at the left.</summary>
    public Action<int>? onPart;

    public IEnumerable<ShopTile> tiles => _blocks.SelectMany(static block => block.tiles);

    /// <summary>Distance scrolled from the street's beginning.</summary>
    public float position => -_view.content.anchoredPosition.X;

    public float viewWidth => _view.rectTransform.size.X;

    /// <summary>Adds the street. In a high window it is centred in the space below the heading.</summary>
    public static ShopStreet Add(SceneObject panel) =>
        panel.AddRect<ShopStreet>("Street", MenuPanel.Sinking(Place.AlongTop(226, 854, ViewLeft)));

    /// <summary>Adds a block of houses at the end of the street.</summary>
    /// <param name="part">Index of the part that they belong to. Parts are added in order.</param>
    public void AddBlock(int part, params ReadOnlySpan<Func<SceneObject, ShopTile>> houses)
    {
        var block = new ShopBlock(_view.content.sceneObject, part);
        foreach (var add in houses)
        {
            var tile = add(block.ground.sceneObject);
            tile.onChange = () => _hasChanged = true; // deferred, since a house may change during a refresh
            block.tiles.Add(tile);
        }
        _blocks.Add(block);
        _row.ElementsToDisable.Add(block.ground);
    }

    /// <summary>Returns a function that adds a house to a block.</summary>
    public static Func<SceneObject, ShopTile> House<T>(Action<T>? configure = null) where T : ShopTile, new() => ground =>
    {
        T tile = null!;
        ground.AddRect(typeof(T).Name, Place.BottomLeft(0, 0), house =>
        {
            house.SetActive(false);
            tile = house.Add(configure);
        });
        return tile;
    };

    /// <summary>
    /// Updates the offers and what each house sells, and builds the houses in sight that have something. If a house in sight has closed,
    /// as after a purchase, the street goes back to the beginning of that part, so that it never stops between two houses.
    /// </summary>
    public void Refresh()
    {
        _hasChanged = false;
        ShopOffersManager.DiscardOldShopOffers();
        var seen = tiles.Where(tile => tile.isOpen && IsInSight(tile)).ToList();
        Stock();
        if (PartOf(seen.Find(static tile => !tile.isOpen)) is { } part && HasPart(part))
        {
            GoToPart(part);
            _restsUntil = Time.realNow + RestSeconds;
        }
        while (OpenNext(isInSight: true)) { }
        _isUnfinished = true;
    }

    /// <summary>Updates what each house sells, and lays out those that have something. New houses aren't built yet.</summary>
    /// <param name="isAhead">Whether the shop is prepared before the player opens it.</param>
    public void Stock(bool isAhead = false)
    {
        _parts.Clear();
        float x = DisableWhenInvisibleOnScroll.Margin;
        ShopBlock? last = null; // the last one with a house
        foreach (var block in _blocks)
        {
            while (_parts.Count <= block.part)
                _parts.Add(float.NaN);
            block.Stock(isAhead);
            float start = block.Lay(last, last == null ? 0 : _parts[last.part] + UsualWidth - x);
            if (block.open.Count == 0)
                continue;
            if (float.IsNaN(_parts[block.part]))
                _parts[block.part] = x + start - Lead;
            x += block.ground.size.X;
            last = block;
        }
        // The street goes on behind a short last part, so that this can begin at the left edge like the others.
        if (last != null && _parts[last.part] + Math.Max(UsualWidth, viewWidth) - x is > 0 and var missing)
            last.ground.SetWidth(last.ground.size.X + missing);
        _row.refreshTiles();
        _row.HideFar();
        foreach (var tile in tiles)
        {
            if (tile.isOpen && tile.sceneObject.activeSelf)
                tile.Refresh();
        }
        _shownAt = float.NaN;
    }

    /// <summary>Builds the next house that isn't built yet, optionally only if it is in sight. Returns false if there is none.</summary>
    public bool OpenNext(bool isInSight = false)
    {
        foreach (var block in _blocks)
        {
            var ground = block.ground.sceneObject;
            bool isShown = ground.activeSelf;
            if (isInSight && !isShown)
                continue;
            foreach (var tile in block.open)
            {
                if (tile.sceneObject.activeSelf)
                    continue;
                ground.SetActive(true);
                tile.sceneObject.SetActive(true);
                ground.SetActive(isShown);
                return true;
            }
        }
        return false;
    }

    public bool HasPart(int part) => part < _parts.Count && !float.IsNaN(_parts[part]);

    public void GoToPart(int part, bool atOnce = false) => GoTo(_parts[part], part, atOnce ? 0 : ScrollToObjectHandler.DefaultTime);

    /// <summary>Goes back to the beginning of the part in sight at once.</summary>
    public void Align()
    {
        if (_part >= 0 && HasPart(_part))
            GoToPart(_part, atOnce: true);
    }

    public void GoToBeginning(float seconds) => GoTo(0, null, seconds);

    /// <summary>Scrolls a house to the left edge, as far as the street's end allows.</summary>
    public void GoTo(ShopTile tile, bool atOnce = false) =>
        GoTo(LeftOf(tile) - Lead, PartOf(tile), atOnce ? 0 : ScrollToObjectHandler.DefaultTime);

    /// <summary>Distance of a house's left edge from the street's beginning.</summary>
    public static float LeftOf(ShopTile tile)
    {
        var (rect, block) = ((RectTransform)tile.transform, (RectTransform)tile.transform.parent!);
        return block.anchoredPosition.X - block.size.X / 2 + rect.anchoredPosition.X;
    }

    /// <summary>Whether the middle of a house is in sight.</summary>
    public bool IsInSight(ShopTile tile) => LeftOf(tile) + tile.width / 2 - position is var middle && middle > 0 && middle < viewWidth;

    protected override void Awake()
    {
        sceneObject.AddBox(Place.AlongBottom(-1000, 1001), Color.Hex("2A293A"), 0);
        sceneObject.AddRect<Pavement>("Pavement", Place.AlongBottom(0, ShopBlock.Ground + 20));
        _view = sceneObject.AddRect<ScrollView>("View", Place.Fill(),
            static view =>
            {
                view.isHorizontal = true;
                view.isVertical = false;
                view.coveredLeft = Lead - 24;
            });
        _view.sceneObject.Add<TouchArea>();
        var window = _view.sceneObject.AddRect("Viewport", Place.Fill(), static added => added.Add<Mask>());
        _view.content = (RectTransform)window.AddRect("Content", Place.AlongLeft(0, 0)).transform;
        _row = _view.content.sceneObject.Add<DisableWhenInvisibleOnScroll>(row =>
        {
            row.Viewport = (RectTransform)window.transform;
            row.ScrollContent = _view.content;
            row.ElementsParent = _view.content;
            row.gap = 0;
            row.reserve = 2 * ShopBlock.Lane;
        });
        _cover = sceneObject.AddRect("Cover", Place.Fill(), static cover => cover.Add<TouchArea>());
        _glide = _view.sceneObject.Add<ScrollToObjectHandler>();
        _goal = (RectTransform)sceneObject.AddRect("Goal", Place.Left(0, 0)).transform;
        _goal.pivot = new Vector2(0.5f);
    }

    protected override void LateUpdate()
    {
        if (_hasChanged)
            Refresh();
        _cover.SetActive(Time.realNow < _restsUntil && !Focus.isShown); // keys choose a house, not a place
        if (_isUnfinished)
        {
            // Builds the houses in sight at once, and the others one per frame.
            while (OpenNext(isInSight: true)) { }
            _isUnfinished = OpenNext();
        }
        if (Time.realNow >= _glidesUntil)
            LookForPart();
    }

    /// <summary>Reports another part when the street has scrolled there, or when the focus has moved to a house in it.</summary>
    private void LookForPart()
    {
        var focused = Focus.isShown ? Focus.current : null;
        if (position == _shownAt && focused == _focused)
            return;
        // A focus that the player hasn't moved yet can be on a house of the part before, which is still in sight at the street's end.
        var chosen = _focused.IsAlive() ? focused : null;
        (_shownAt, _focused) = (position, focused);
        if (_glidesUntil > 0)
        {
            _glidesUntil = 0;
            DropHiddenFocus();
        }
        int part = _requestedPart ?? PartOf(chosen?.sceneObject.GetInParents<ShopTile>()) ?? FindPart();
        _requestedPart = null;
        if (part == _part)
            return;
        _part = part;
        onPart?.Invoke(part);
    }

    /// <summary>Finds the part at the left edge or, at the street's end, the last part.</summary>
    private int FindPart()
    {
        bool isAtEnd = position > 0 && position >= _view.content.size.X - viewWidth - 1;
        int found = -1;
        for (int part = 0; part < _parts.Count; part++)
        {
            if (HasPart(part) && (found < 0 || isAtEnd || _parts[part] <= position + ShopBlock.Lane))
                found = part;
        }
        return Math.Max(0, found);
    }

    private int? PartOf(ShopTile? tile) => tile == null ? null : _blocks.Find(block => block.tiles.Contains(tile))?.part;

    /// <summary>Takes the focus from a house that has scrolled out of sight, so that a key press can't buy there.</summary>
    private void DropHiddenFocus()
    {
        if (Focus.current.IsAlive() && Focus.current.sceneObject.GetInParents<ScrollView>() == _view
            && !_view.rectTransform.screenRect.Contains(Focus.current.rectTransform.screenRect.center))
            Focus.Set(_focused = null);
    }

    private void GoTo(float x, int? part, float seconds)
    {
        // The scroll handler centres its target in the view.
        _goal.anchoredPosition = new Vector2(x + viewWidth / 2, 0);
        _view.Stop();
        _glide.ScrollHorizontally(_goal, seconds);
        _glidesUntil = seconds == 0 ? 0 : Time.realNow + Math.Max(seconds, _glide.time);
        _part = -1;
        _requestedPart = part;
        _shownAt = float.NaN;
    }

    /// <summary>The pavement in front of the houses.</summary>
    private sealed class Pavement : Graphic
    {
        protected override void Draw(Painter painter)
        {
            var rect = rectTransform.rect;
            painter.Box(rect, Color.Hex("4A465A"));
            painter.Box(rect.FromTop(0, 4), Color.Hex("67627A"));
            painter.Box(rect with { height = 16 }, Color.Hex("2A293A"));
            painter.Box(new Rect(rect.left, rect.bottom + 16, rect.width, 7), Color.Hex("7D7688"));
        }
    }
}
