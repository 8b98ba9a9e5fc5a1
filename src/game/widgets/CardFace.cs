/*
 * Holds what a card says and paints it. The owner sets content, and a control if the card can be
 * pressed; Update follows that control, and Draw turns both into a picture. Draw works out the
 * rectangles once and passes them, with the scale, to a method for each piece, from back to front.
 * Empty texts leave their piece out, and a condition makes the whole card look locked.
 */
namespace Grimsquad.Widgets;

/// <summary>The contents of a card. Texts are already translated.</summary>
public sealed record CardContent(string title, int rarity, string rarityName)
{
    /// <summary>
    /// Without a portrait the window stays empty.
    /// </summary>
    public Sprite? portrait { get; init; }
    public string level { get; init; } = "";

    /// <summary>Tokens towards the next level, as text and as a share.</summary>
    public string tokens { get; init; } = "";
    /// <summary>
    /// A share, so 0.5 is half. At 0 no bar is painted, and above 1 it stays full.
    /// </summary>
    public float progress { get; init; }

    /// <summary>Whether the player has enough cards for an upgrade.</summary>
    public bool isReady { get; init; }

    /// <summary>The number of cards won; empty for cards that the player owns.</summary>
    public string amount { get; init; } = "";

    /// <summary>What the card is used for; empty if it isn't in use.</summary>
    public string use { get; init; } = "";

    /// <summary>The condition for getting the card; empty for cards that the player owns.</summary>
    public string condition { get; init; } = "";
}

/// <summary>
/// A card drawn as a small house. The roof shows the rarity by colour, name and one to four windows. An arrow and the bar's colour mark
/// cards that can be upgraded. The design is 240 units wide and scales with the card.
/// </summary>
public sealed class CardFace : Graphic
{
    public const float Proportion = 1.42f;

    private static readonly Color Bar = new(0.1f, 0.5f, 0.8f), ReadyBar = new(0.2f, 0.67f, 0.06f);

    /// <summary>
    /// Must be set before the card is first drawn, as Draw reads it without a check.
    /// </summary>
    public CardContent content = null!;
    /// <summary>
    /// Without it the card neither lifts nor shows a focus outline.
    /// </summary>
    public Selectable? control;

    private Touch _touch;
    private SelectionCircle? _frame;

    /// <summary>
    /// The frame is made when this is first set, even to false. Until then the card counts as not
    /// selected.
    /// </summary>
    public bool isSelected
    {
        get => _frame is { isSelected: true };
        set => (_frame ??= AddFrame()).Show(value);
    }

    /// <summary>
    /// Pixels for one unit of the design: a card 180 wide gives 0.75, and text of size 21 becomes
    /// 15.75.
    /// </summary>
    private float unit => rectTransform.size.X / 240;

    protected override void Update()
    {
        if (control != null)
            _touch.Follow(control);
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        float unit = this.unit, roof = 34 * unit;
        // A card under the pointer rises by up to 8 units, and pressing takes the rise back. A
        // selected card keeps still, since its frame is an object of its own and would not move
        // along with what is painted here.
        if (!isSelected && !Motion.isReduced)
            rect = rect.Moved(new Vector2(0, 8 * unit * (_touch.lit - _touch.pressed)));
        bool isLocked = content.condition.Length > 0;
        var paint = Look.Rarities[content.rarity];

        painter.Shadow(new Rect(rect.left - 2, rect.bottom - 12 * unit, rect.width + 4, rect.height), Look.Shade.WithAlpha(0.5f), 18, 12);
        if (control is { isFocused: true })
            painter.Outline(new Rect(rect.left - 13 * unit, rect.bottom - 7, rect.width + 26 * unit, rect.height + 14), Look.Bone, 4, 15);
        // The body ends half a roof below the top, so its upper corners stay hidden behind the
        // roof.
        painter.Box(rect with { height = rect.height - roof / 2 }, Look.Tile, 10 * unit);

        // The window reaches 4 units up behind the roof, which is why the roof is painted after
        // it. Its height follows from the card's width, and the title hangs below it.
        var window = rect.FromTop(roof - 4 * unit, rect.width * 0.86f);
        DrawWindow(painter, window, paint, isLocked, unit);
        DrawRoof(painter, rect.FromTop(0, roof).Grow(7 * unit, 0), paint, isLocked, unit);

        painter.Text(content.title, rect.center.X, window.bottom - 24 * unit, 23 * unit, FontWeight.Bold,
            isLocked ? Look.Soft : Look.Bone, TextAlign.Center);
        // The foot has one use at a time: the condition on a locked card, otherwise the tokens if
        // there are any.
        var foot = new Rect(rect.left + 14 * unit, rect.bottom + 14 * unit, rect.width - 28 * unit, 26 * unit);
        if (isLocked)
        {
            painter.Sprite(foot.left + 10 * unit, foot.center.Y, 26 * unit, Icons.Lock.line, Look.Soft);
            painter.Text(content.condition, foot.left + 30 * unit, foot.center.Y, 21 * unit, FontWeight.SemiBold, Look.Soft);
        }
        else if (content.tokens.Length > 0)
        {
            DrawTokens(painter, foot, unit);
        }
        // Painted last because it juts out 8 units past the right edge and lies over the window's
        // lower corner.
        if (content.amount.Length > 0)
            DrawAmount(painter, rect.right + 8 * unit, window.bottom + 22 * unit, unit);
    }

    /// <summary>
    /// Negative insets put the frame outside the card, just where Draw paints the focus outline.
    /// They are worked out once, so the card needs its size before it is first selected.
    /// </summary>
    private SelectionCircle AddFrame() => sceneObject.AddSelectionCircle(Place.Fill(-13 * unit, -7, -13 * unit, -7));

    private void DrawWindow(Painter painter, Rect window, Color paint, bool isLocked, float unit)
    {
        var top = isLocked ? Color.Hex("3A3F52") : Color.Mix(paint, Color.Hex("1A1C28"), 0.42f);
        painter.Box(window, top, Color.Mix(top, Look.Tile, 0.72f));
        // The pattern of lit windows is kept for rarity 2 and up.
        if (content.rarity > 1 && !isLocked)
            LitWindows.Draw(painter, window, content.rarity, 3 * unit);
        if (content.portrait != null)
            painter.Sprite(window.center.X, window.center.Y - 4 * unit, window.height,
                content.portrait, Color.White.WithAlpha(isLocked ? 0.4f : 1));
        if (content.level.Length > 0)
        {
            // The plate fits its text with 9 units on either side and begins 12 below the window's
            // top: 42 less its height of 30.
            var plate = new Rect(window.left + 8 * unit, window.top - 42 * unit,
                TextLayout.Measure(content.level, 21 * unit, FontWeight.Bold) + 18 * unit, 30 * unit);
            painter.Box(plate, Look.Night, 6 * unit); // opaque, as tall pictures reach behind it
            painter.Text(content.level, plate.center.X, plate.center.Y, 21 * unit, FontWeight.Bold, Look.Bone, TextAlign.Center);
        }
        if (content.use.Length > 0)
        {
            var plate = new Rect(window.left + 8 * unit, window.bottom + 10 * unit,
                TextLayout.Measure(content.use, 21 * unit, FontWeight.Bold) + 20 * unit, 34 * unit);
            painter.Box(plate, Look.Bone, 6 * unit);
            painter.Text(content.use, plate.center.X, plate.center.Y, 21 * unit, FontWeight.Bold, Look.Ink, TextAlign.Center);
        }
        if (content.isReady)
        {
            var place = new Vector2(window.right - 24 * unit, window.top - 28 * unit);
            painter.Disc(place, 17 * unit, Look.Mint);
            painter.Sprite(place.X, place.Y, 24 * unit, Icons.Up.line, Look.MintInk);
        }
    }

    private void DrawRoof(Painter painter, Rect roof, Color paint, bool isLocked, float unit)
    {
        // A locked roof loses its rarity colour, but the sill below keeps it.
        PanelFace.DrawRoof(painter, roof, isLocked ? Look.Roof : paint, Look.SillOf(paint), 4 * unit, 6 * unit);
        var ink = isLocked ? Look.Soft : Look.DarkInk;
        float middle = roof.center.Y + 2 * unit;
        painter.Text(content.rarityName, roof.left + 17 * unit, middle, 20 * unit, FontWeight.Bold, ink);
        // Rarity counts from 0, so 0 gives one window and 3 gives four. They are set from the
        // right, 9 wide and 14 apart, towards the name.
        for (int i = 0; i <= content.rarity; i++)
            painter.Box(new Rect(roof.right - 15 * unit - (i + 1) * 14 * unit, middle - 7 * unit, 9 * unit, 14 * unit), ink, 2 * unit);
    }

    private void DrawTokens(Painter painter, Rect foot, float unit)
    {
        // The bar's colour follows isReady and not the progress: a full bar keeps the ordinary
        // colour while the card can't be upgraded.
        var bar = content.isReady ? ReadyBar : Bar;
        painter.Box(foot, Look.Well, 6 * unit);
        if (content.progress > 0)
            painter.Box(foot with { width = foot.width * Math.Min(1, content.progress) }, bar, 6 * unit);
        // Only a full bar lies behind the whole text, so only then does the ink suit the bar and
        // not the well.
        painter.Text(content.tokens, foot.center.X, foot.center.Y, 21 * unit, FontWeight.Bold,
            content.progress >= 1 ? Look.InkOn(bar) : Look.Bone, TextAlign.Center);
    }

    private void DrawAmount(Painter painter, float right, float middle, float unit)
    {
        // The right edge is fixed, so a longer number grows to the left, over the card.
        float width = TextLayout.Measure(content.amount, 30 * unit, FontWeight.Bold) + 22 * unit;
        painter.Box(new Rect(right - width, middle - 22 * unit, width, 44 * unit), Look.Bone, 8 * unit);
        painter.Text(content.amount, right - width / 2, middle, 30 * unit, FontWeight.Bold, Look.Ink, TextAlign.Center);
    }
}
