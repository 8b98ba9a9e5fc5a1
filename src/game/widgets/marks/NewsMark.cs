namespace Grimsquad.Widgets;

/// <summary>
/// Marks a button that leads to something new. Among all marks, only the most valuable one with something that the player hasn't looked at
/// yet shows its number in red; the others are small grey dots, until the player has looked. Earned ranks and challenges, the day's
/// supplies, cards that are ready for an upgrade, and all that is free or new in the shop keep a grey number until nothing is left.
/// </summary>
public sealed class NewsMark : Graphic
{
    private const float Size = 36, DotSize = 14, Edge = 3;

    private static readonly Lettering Number = new(19, FontWeight.Bold);

    /// <summary>What was behind each button when it was last pressed, by topic.</summary>
    private static readonly Dictionary<string, (int count, int gifts)> Seen = [];

    public Button control = null!;

    /// <summary>What the mark calls for.</summary>
    public Calling calling = Calling.Nothing;

    /// <summary>Identifies the mark, so that seen rewards are remembered when the menu is rebuilt.</summary>
    public string topic = "";

    private bool _isNew, _isCalling, _isOwed;
    private string _text = "";
    private int _count, _gifts;

    public NewsMark() => takesPointer = false;

    /// <param name="count">The number of things to do.</param>
    /// <param name="gifts">The number of those that only have to be taken.</param>
    public void Show(int count, int gifts)
    {
        (_count, _gifts) = (count, gifts);
        var seen = Seen.GetValueOrDefault(topic);
        Seen[topic] = seen = (Math.Min(seen.count, count), Math.Min(seen.gifts, gifts)); // what was taken since no longer counts
        _isNew = gifts > seen.gifts;
        bool isShop = calling == Calling.ShopGifts;
        _isOwed = isShop ? count > 0 : gifts > 0
            && calling is Calling.Ranks or Calling.DailySupplies or Calling.CharacterUpgrade or Calling.GearUpgrade;
        int number = _isNew && !isShop ? gifts : count;
        _text = number > 9 ? "9+" : NumberToStringPool.Get[number];
        // Restarts the pop animation.
        sceneObject.SetActive(false);
        sceneObject.SetActive(_isNew || _isOwed || count > seen.count);
    }

    protected override void OnEnable()
    {
        if (_isNew)
            Attention.Ask(this, calling);
    }

    protected override void OnDisable() => Attention.Drop(this);

    /// <summary>Marks everything as seen.</summary>
    public void See()
    {
        Seen[topic] = (_count, _gifts);
        Show(_count, _gifts);
    }

    protected override void Awake() => control.onClick.Add(See);

    protected override void Update() => _isCalling = Attention.IsFirst(this);

    protected override void Draw(Painter painter)
    {
        bool hasNumber = _isCalling || _isOwed;
        var size = hasNumber ? new Vector2(Math.Max(Size, TextLayout.Measure(_text, Number.size, Number.weight) + 18), Size)
            : new Vector2(DotSize);
        var middle = rectTransform.rect.center;
        painter.Box(Rect.Around(middle, size), Look.Wall, size.Y / 2);
        painter.Box(Rect.Around(middle, size - new Vector2(2 * Edge)),
            _isCalling ? Look.Brick : hasNumber ? Look.Face : Look.Faint, size.Y / 2 - Edge);
        if (hasNumber)
            painter.Text(_text, middle.X, middle.Y, Number.size, Number.weight, _isCalling ? Look.BrickInk : Look.Bone, TextAlign.Center);
    }
}
