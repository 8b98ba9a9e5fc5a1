namespace Grimsquad.Widgets;

/// <summary>Main marks the next step; each screen has one. Quiet buttons have no face until the pointer is on them.</summary>
public enum ButtonKind { Ordinary, Main, Quiet }

/// <summary>
/// Draws a button: a face with an icon, a label, a price and its key.
/// If that doesn't fit, the text shrinks a little, and then wraps. Where there is no height for two lines, the key is dropped first.
/// </summary>
public sealed class ButtonFace : Graphic
{
    /// <summary>The height of the dark edge below the face.</summary>
    public const float Sill = 6;

    private const float SmallestLabel = 20, LeastForKey = 0.7f;

    /// <summary>The height of a line of text by its size, and the share of a text's width that the longer of two lines may need.</summary>
    private const float LineHeight = 1.15f, LeastForLine = 0.55f;

    /// <summary>How far the label moves up for a note, and the space from its middle to the note.</summary>
    private const float NoteRise = 15, NoteGap = 18;

    public Selectable button = null!;
    public Text label = null!;
    public ButtonKind kind;
    public IconSet? icon;

    /// <summary>Replaces the icon, in its own colours.</summary>
    public Sprite? picture;

    /// <summary>A smaller second line below the label.</summary>
    public Text? note;
    public IconSet? currency;
    public string price = "";
    public Shortcut? shortcut;
    public float size = 28;

    /// <summary>
    /// Asks whether the player can pay the price; null if nothing is paid. A button that is too expensive can be pressed, but is pale and
    /// never the main one.
    /// </summary>
    public Func<bool>? canPay;

    /// <summary>The text colour on an unusual background, such as a coloured roof.</summary>
    public Color? ink;

    /// <summary>Places the icon behind the text.</summary>
    public bool endsWithIcon;

    private Touch _touch;
    private (string text, string price, string key, float size, IconSet? icon, Vector2 room) _arrangedFor;
    private float _shownSize, _labelWidth, _start;
    private string _key = "";

    /// <summary>Whether the button looks off. It is checked once a frame, because that includes all parents.</summary>
    private bool _isOff;
    private bool _isTooExpensive;

    /// <summary>Whether the button shows the key that presses it.</summary>
    public bool showsKey => _key.Length > 0;

    /// <summary>Whether the key was dropped because the text is too long.</summary>
    public bool lacksRoomForKey => label.text != "" && _key == "" && _arrangedFor.key is { Length: > 0 };

    private bool isMain => kind == ButtonKind.Main && !_isTooExpensive;
    private Color paint => _isOff || _isTooExpensive ? Look.Faint : ink ?? (isMain ? Look.LampInk : Look.Bone);

    // The width of each part, including its gap
    private float iconWidth => icon == null ? 0 : _shownSize * 1.25f + (label.text.Length > 0 ? 12 : 0);
    private float priceWidth => price.Length == 0 ? 0 : PriceChip.Width(price, _shownSize) + (label.text.Length > 0 ? 20 : 0);
    private float keyWidth => _key.Length == 0 ? 0 : KeyCap.Width(_key) + 18;
    private float contentWidth => iconWidth + _labelWidth + priceWidth + keyWidth;

    protected override void Update() => _touch.Follow(button);

    protected override void Arrange()
    {
        _isOff = button is Button { isResting: true } || !button.isUsable || shortcut is { isHabit: true };
        _isTooExpensive = canPay?.Invoke() == false;
        var rect = rectTransform.rect;
        string key = shortcut == null || Focus.Diverts(shortcut.key, shortcut.padButton, button) ? ""
            : KeyCap.NameOf(shortcut.key, shortcut.padButton);
        var wanted = (label.text, price, key, size, icon, rect.size);
        if (wanted != _arrangedFor)
        {
            _arrangedFor = wanted;
            Fit(rect.width - (label.text.Length > 0 ? 40 : 4), rect.height - Sill);
        }
        _start = rect.center.X - contentWidth / 2;
        label.color = paint;
        label.rectTransform.Set(Place.Left(_start + (endsWithIcon ? 0 : iconWidth) - rect.left, rect.center.Y - ContentMiddle(rect),
            _labelWidth, rect.height));
        if (note == null)
            return;
        note.color = paint;
        note.rectTransform.Set(Place.Fill(20, rect.height / 2 + rect.center.Y - ContentMiddle(rect) + NoteGap, 20, Sill));
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        if (button.isFocused)
            painter.Outline(rect.Grow(7), Look.Bone, 3, 16);
        DrawFace(painter, rect);

        float y = ContentMiddle(rect), end = _start + contentWidth, x = _start + _labelWidth + (endsWithIcon ? 0 : iconWidth);
        if (price.Length > 0)
            PriceChip.Draw(painter, currency, price, x + priceWidth - PriceChip.Width(price, _shownSize),
                y, _shownSize, _isOff, _isTooExpensive);
        if (_key.Length > 0)
            KeyCap.Draw(painter, _key, x + priceWidth + (label.text.Length > 0 || price.Length > 0 ? 18 : 9), y, paint);
        if (icon != null && picture != null)
            painter.Sprite(_start + _shownSize * 0.62f, y, _shownSize * 1.5f, picture, Color.White);
        else if (icon != null)
            painter.Sprite(endsWithIcon ? end - _shownSize * 0.62f : _start + _shownSize * 0.62f, y, _shownSize * 1.3f,
                icon == Icons.Play ? icon.full : icon.line, paint);
    }

    /// <summary>The height at which the contents are centred.</summary>
    private float ContentMiddle(Rect rect) => (note?.text.Length > 0 ? NoteRise : 0)
        + (kind == ButtonKind.Quiet || _isOff ? rect.center.Y : rect.center.Y + Sill / 2 - _touch.pressed * 4);

    private void DrawFace(Painter painter, Rect rect)
    {
        if (_isOff)
        {
            painter.Box(rect, Look.Tile, 10);
            return;
        }
        if (kind == ButtonKind.Quiet)
        {
            painter.Box(rect, Color.Mix(Look.Tile, Look.Face, _touch.pressed).WithAlpha(_touch.lit * color.a), 10);
            return;
        }
        var (plain, lit, sill) = isMain ? (Look.Lamp, Look.LitLamp, Look.LampSill) : (Look.Face, Look.LitFace, Look.Sill);
        var face = Color.Mix(Color.Mix(plain, lit, _touch.lit), Color.Mix(plain, sill, 0.25f), _touch.pressed);
        float down = 4 * _touch.pressed;
        var body = rect with { height = rect.height - down };
        painter.Box(body, sill, 10);
        painter.Box(new Rect(body.x, body.y + Sill - down, body.width, body.height - Sill + down), face, 10);
    }

    /// <summary>Makes the contents fit: the key may be dropped, and the text may shrink or wrap.</summary>
    private void Fit(float width, float height)
    {
        _key = _arrangedFor.key;
        label.wraps = false;
        SetTextSize(size);
        // The text may shrink a little before the key is dropped.
        while (_key != "" && contentWidth > width)
        {
            if (_shownSize - 2 >= Math.Max(SmallestLabel, size * LeastForKey))
            {
                SetTextSize(_shownSize - 2);
                continue;
            }
            if (HasTwoLines(width, height))
                break;
            _key = "";
            SetTextSize(size);
        }
        while (_key == "" && contentWidth > width && _shownSize > SmallestLabel)
            SetTextSize(Math.Max(SmallestLabel, _shownSize - 2));
        if (contentWidth > width)
        {
            // Words aren't broken, even if they reach slightly over the edge.
            float word = TextLayout.MeasureLongestWord(label.text, _shownSize, label.weight);
            label.wraps = word < _labelWidth;
            _labelWidth = Math.Max(Math.Max(_labelWidth * LeastForLine, word), width - (contentWidth - _labelWidth));
        }
        label.size = _shownSize;
    }

    /// <summary>Whether the text fits beside the key if it wraps.</summary>
    private bool HasTwoLines(float width, float height) => note == null && height >= 2 * LineHeight * _shownSize
        && width - (contentWidth - _labelWidth) is var room && room >= LeastForLine * _labelWidth
        && room >= TextLayout.MeasureLongestWord(label.text, _shownSize, label.weight);

    private void SetTextSize(float shown) =>
        (_shownSize, _labelWidth) = (shown, TextLayout.Measure(label.text, shown, label.weight));
}

/// <summary>A price on a dark chip, as shown on buttons.</summary>
internal static class PriceChip
{
    public static float Width(string price, float size) => TextLayout.Measure(price, size, FontWeight.Bold) + size * 1.2f + 28;

    public static void Draw(Painter painter, IconSet? currency, string price, float x, float y, float size, bool isOff, bool isTooExpensive)
    {
        painter.Box(new Rect(x, y - size * 0.85f, Width(price, size), size * 1.7f), Look.Night.WithAlpha(isOff ? 0.35f : 0.82f), 7);
        if (currency != null)
            painter.Sprite(x + 8 + size * 0.55f, y, size * 1.3f, isOff ? currency.full : currency.solid, isOff ? Look.Faint : Color.White);
        painter.Text(price, x + size * 1.2f + 14, y, size, FontWeight.Bold, isOff ? Look.Faint : isTooExpensive ? Look.Brick : Look.Bone);
    }
}
