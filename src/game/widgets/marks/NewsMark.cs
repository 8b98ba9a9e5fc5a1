namespace Grimsquad.Widgets;

/// <summary>
/// Marks a button that leads to something new: with the number of rewards that the player hasn't looked at yet, or with a quiet dot for
/// everything else. Pointing at the button also shows the number behind the dot.
/// </summary>
public sealed class NewsMark : Graphic
{
    private const float Size = 36, DotSize = 20, Edge = 3;

    private static readonly Lettering Number = new(19, FontWeight.Bold);

    /// <summary>The rewards behind each button when it was last pressed, by topic.</summary>
    private static readonly Dictionary<string, int> Seen = [];

    public Button control = null!;

    /// <summary>Identifies the mark, so that seen rewards are remembered when the menu is rebuilt.</summary>
    public string topic = "";

    private Touch _touch;
    private bool _isQuiet;
    private string _text = "";
    private int _count, _gifts;

    public NewsMark() => takesPointer = false;

    /// <param name="count">The number of things to do.</param>
    /// <param name="gifts">The number of those that only have to be taken.</param>
    public void Show(int count, int gifts)
    {
        (_count, _gifts) = (count, gifts);
        int seen = Math.Min(Seen.GetValueOrDefault(topic), gifts); // rewards that were taken since no longer count
        Seen[topic] = seen;
        _isQuiet = gifts <= seen;
        int number = _isQuiet ? count : gifts;
        _text = number > 9 ? "9+" : NumberToStringPool.Get[number];
        // Restarts the pop animation.
        sceneObject.SetActive(false);
        sceneObject.SetActive(number > 0);
    }

    /// <summary>Marks all rewards as seen.</summary>
    public void See()
    {
        Seen[topic] = _gifts;
        Show(_count, _gifts);
    }

    protected override void Awake() => control.onClick.Add(See);

    protected override void Update() => _touch.Follow(control);

    protected override void Draw(Painter painter)
    {
        float full = Math.Max(Size, TextLayout.Measure(_text, Number.size, Number.weight) + 22), open = _isQuiet ? _touch.lit : 1;
        var size = new Vector2(float.Lerp(DotSize, full, open), float.Lerp(DotSize, Size, open));
        var middle = rectTransform.rect.center;
        painter.Box(Rect.Around(middle, size), Look.Wall, size.Y / 2);
        painter.Box(Rect.Around(middle, size - new Vector2(2 * Edge)), _isQuiet ? Look.Mint : Look.Brick, size.Y / 2 - Edge);
        if (open > 0.5f)
            painter.Text(_text, middle.X, middle.Y, Number.size, Number.weight, _isQuiet ? Look.InkOn(Look.Mint) : Look.BrickInk, TextAlign.Center);
    }
}
