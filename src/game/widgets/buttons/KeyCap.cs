namespace Grimsquad.Widgets;

/// <summary>Shows the key for an action, or the gamepad's button while a gamepad is in use.</summary>
public sealed class KeyCap : Graphic
{
    public const float Height = 30;

    private static readonly string[] Digits = ["0", "1", "2", "3", "4", "5", "6", "7", "8", "9"];
    private static readonly string[] Names = Enum.GetNames<Key>();

    /// <summary>Text ids of keys whose names depend on the language.</summary>
    private static readonly Dictionary<Key, string> NameIds = new()
    {
        [Key.Space] = "KEY_SPACE", [Key.Enter] = "KEY_ENTER", [Key.PadEnter] = "KEY_ENTER", [Key.Backspace] = "KEY_BACKSPACE",
        [Key.LeftShift] = "KEY_SHIFT", [Key.RightShift] = "KEY_SHIFT",
        [Key.LeftControl] = "KEY_CONTROL", [Key.RightControl] = "KEY_CONTROL",
        [Key.Insert] = "KEY_INSERT", [Key.Delete] = "KEY_DELETE", [Key.Home] = "KEY_HOME", [Key.End] = "KEY_END",
        [Key.PageUp] = "KEY_PAGE_UP", [Key.PageDown] = "KEY_PAGE_DOWN",
    };

    public Key key;
    public PadButton? padButton;

    /// <summary>Whether the key is one of the fight's, which the player can change.</summary>
    public bool isOfFight;

    /// <summary>Whether the key is framed. Only long lists of buttons do without frames.</summary>
    public bool hasFrame = true;

    /// <summary>The control on which the key is shown, if any.</summary>
    public Selectable? control { get; private set; }

    public bool isShown => isOfFight || !Focus.Diverts(key, padButton, control);

    public KeyCap() => (color, takesPointer) = (Look.Soft, false);

    public override float preferredWidth => Width(label);

    private string label => isOfFight ? NameInFight(key, padButton) : NameOf(key, padButton);

    public static float Width(string name) =>
        name.Length == 0 ? 0 : Math.Max(32, TextLayout.Measure(name, Lettering.Tag.size, Lettering.Tag.weight) + 18);

    /// <summary>Draws a key from its left edge, vertically centred.</summary>
    public static void Draw(Painter painter, string name, float x, float y, Color color)
    {
        if (name == "")
            return;
        float width = Width(name);
        bool isRound = Input.lastDevice == InputDevice.Gamepad;
        painter.Outline(new Rect(x, y - Height / 2, width, Height), color with { a = color.a * 0.62f }, 1.5f, isRound ? Height / 2 : 6);
        painter.Text(name, x + width / 2, y, Lettering.Tag.size, Lettering.Tag.weight, color, TextAlign.Center);
    }

    /// <summary>The name on the key; empty if the device in use has no control for it.</summary>
    public static string NameOf(Key key, PadButton? padButton)
    {
        if (Input.lastDevice == InputDevice.Gamepad)
        {
            return padButton switch
            {
                PadButton.South => "A", PadButton.East => "B", PadButton.West => "X", PadButton.North => "Y",
                PadButton.LeftShoulder => "LB", PadButton.RightShoulder => "RB",
                PadButton.LeftTrigger => "LT", PadButton.RightTrigger => "RT",
                PadButton.Select => "Select", PadButton.Start => "Start", PadButton.Up => "↑", PadButton.Down => "↓",
                PadButton.Left => "←", PadButton.Right => "→", _ => "",
            };
        }
        if (NameIds.TryGetValue(key, out var id))
            return Localizer.text(id);
        return KeyLabels.Of(key) ?? key switch
        {
            Key.None => "",
            >= Key.Digit0 and <= Key.Digit9 and var digit => Digits[digit - Key.Digit0],
            Key.Escape => "Esc",
            Key.Left => "←", Key.Right => "→", Key.Up => "↑", Key.Down => "↓",
            Key.LeftAlt => "Alt", Key.RightAlt => "Alt Gr",
            Key.LeftSuper or Key.RightSuper => "Super",
            var other => Names[(int)other],
        };
    }

    /// <summary>The name on the key that the player has chosen for an action of the fight.</summary>
    public static string NameInFight(Key action, PadButton? padButton) => NameOf(KeyMap.PressedFor(action), padButton);

    protected override void Awake() => control = sceneObject.GetInParents<Selectable>();

    protected override void Draw(Painter painter)
    {
        if (!isShown)
            return;
        var rect = rectTransform.rect;
        if (hasFrame)
            Draw(painter, label, rect.left, rect.center.Y, color);
        else
            painter.Text(label, rect.left, rect.center.Y, Lettering.Tag.size, Lettering.Tag.weight, color);
    }
}
