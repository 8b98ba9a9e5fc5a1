using Raylib_cs;

namespace Grimsquad.Desktop;

/// <summary>Hands the window's keys, pointer and gamepad on to <see cref="Input"/>.</summary>
internal sealed class InputFeed
{
    private const int Gamepad = 0;

    /// <summary>An untouched stick never reports this much.</summary>
    private const float PushedStick = 0.3f;

    private static readonly (KeyboardKey from, Key to)[] Keys =
    [
        .. Row(KeyboardKey.A, Key.A, 26), .. Row(KeyboardKey.Zero, Key.Digit0, 10), .. Row(KeyboardKey.F1, Key.F1, 12),
        (KeyboardKey.Escape, Key.Escape), (KeyboardKey.Enter, Key.Enter),
        (KeyboardKey.Tab, Key.Tab), (KeyboardKey.Backspace, Key.Backspace),
        (KeyboardKey.Space, Key.Space), (KeyboardKey.Insert, Key.Insert), (KeyboardKey.Delete, Key.Delete), (KeyboardKey.Home, Key.Home),
        (KeyboardKey.End, Key.End), (KeyboardKey.PageUp, Key.PageUp), (KeyboardKey.PageDown, Key.PageDown),
        (KeyboardKey.Left, Key.Left), (KeyboardKey.Right, Key.Right), (KeyboardKey.Up, Key.Up), (KeyboardKey.Down, Key.Down),
        (KeyboardKey.LeftShift, Key.LeftShift), (KeyboardKey.RightShift, Key.RightShift), (KeyboardKey.LeftControl, Key.LeftControl),
        (KeyboardKey.RightControl, Key.RightControl), (KeyboardKey.LeftAlt, Key.LeftAlt), (KeyboardKey.RightAlt, Key.RightAlt),
        (KeyboardKey.LeftSuper, Key.LeftSuper), (KeyboardKey.RightSuper, Key.RightSuper),
        (KeyboardKey.Minus, Key.Minus), (KeyboardKey.Equal, Key.Equal), (KeyboardKey.LeftBracket, Key.LeftBracket),
        (KeyboardKey.RightBracket, Key.RightBracket), (KeyboardKey.Backslash, Key.Backslash), (KeyboardKey.Semicolon, Key.Semicolon),
        (KeyboardKey.Apostrophe, Key.Apostrophe), (KeyboardKey.Comma, Key.Comma), (KeyboardKey.Period, Key.Period),
        (KeyboardKey.Slash, Key.Slash), (KeyboardKey.Grave, Key.Grave), (KeyboardKey.KpEnter, Key.PadEnter),
    ];

    private static readonly (MouseButton from, PointerButton to)[] PointerButtons =
        [(MouseButton.Left, PointerButton.Left), (MouseButton.Right, PointerButton.Right), (MouseButton.Middle, PointerButton.Middle)];

    private static readonly (GamepadButton from, PadButton to)[] PadButtons =
    [
        (GamepadButton.RightFaceDown, PadButton.South), (GamepadButton.RightFaceRight, PadButton.East),
        (GamepadButton.RightFaceLeft, PadButton.West), (GamepadButton.RightFaceUp, PadButton.North),
        (GamepadButton.LeftTrigger1, PadButton.LeftShoulder), (GamepadButton.RightTrigger1, PadButton.RightShoulder),
        (GamepadButton.LeftTrigger2, PadButton.LeftTrigger), (GamepadButton.RightTrigger2, PadButton.RightTrigger),
        (GamepadButton.MiddleLeft, PadButton.Select), (GamepadButton.MiddleRight, PadButton.Start),
        (GamepadButton.LeftThumb, PadButton.LeftStick), (GamepadButton.RightThumb, PadButton.RightStick),
        (GamepadButton.LeftFaceUp, PadButton.Up), (GamepadButton.LeftFaceRight, PadButton.Right),
        (GamepadButton.LeftFaceDown, PadButton.Down), (GamepadButton.LeftFaceLeft, PadButton.Left),
    ];

    /// <summary>Key presses that the game hasn't received yet.</summary>
    private readonly Queue<KeyboardKey> _presses = new();

    private Vector2 _mouse = new(float.NaN);
    private bool _isAltHeld, _isEnterTaken;

    /// <summary>Whether F11 or Alt+Enter was pressed since the last frame. The game doesn't receive that Enter.</summary>
    public bool wantsFullScreen { get; private set; }

    /// <summary>Whether a button of the gamepad is held or a stick is pushed.</summary>
    public bool isGamepadInUse { get; private set; }

    /// <param name="takesControls">Whether the game receives the input. Otherwise only the window reacts to it.</param>
    /// <param name="holdsPresses">Whether key presses have to wait, because they may be meant for what a click opens.</param>
    public void Read(bool takesControls, bool holdsPresses)
    {
        ReadPresses(takesControls, holdsPresses);
        if (!takesControls)
            return;
        ReadKeyboard();
        ReadMouse();
        ReadGamepad();
    }

    /// <summary>
    /// Reads the queue of key presses, because a key may already have been released. The game receives one press per frame, so that after a
    /// slow frame each press goes to the screen that the previous one opened.
    /// </summary>
    private void ReadPresses(bool takesControls, bool holdsPresses)
    {
        wantsFullScreen = false;
        _isEnterTaken &= Raylib.IsKeyDown(KeyboardKey.Enter);
        bool wasAltHeld = _isAltHeld;
        _isAltHeld = Raylib.IsKeyDown(KeyboardKey.LeftAlt) || Raylib.IsKeyDown(KeyboardKey.RightAlt);
        bool isWithAlt = _isAltHeld || wasAltHeld;
        for (int next = Raylib.GetKeyPressed(); next != 0; next = Raylib.GetKeyPressed())
        {
            var pressed = (KeyboardKey)next;
            isWithAlt |= pressed is KeyboardKey.LeftAlt or KeyboardKey.RightAlt;
            if (pressed == KeyboardKey.Enter && isWithAlt)
                wantsFullScreen = _isEnterTaken = true;
            else if (pressed == KeyboardKey.F11)
                wantsFullScreen = true;
            else if (takesControls)
                _presses.Enqueue(pressed);
        }
        if (!holdsPresses && _presses.TryDequeue(out var first))
            Press(first);
    }

    private static void Press(KeyboardKey pressed)
    {
        foreach (var (from, to) in Keys)
        {
            if (from != pressed)
                continue;
            Input.Set(to, false); // it may have been released and pressed again in the meantime
            Input.Set(to, true);
        }
    }

    private void ReadKeyboard()
    {
        foreach (var (from, to) in Keys)
            Input.Set(to,
                Raylib.IsKeyDown(from) && !_presses.Contains(from) && !(from == KeyboardKey.Enter && _isEnterTaken));
        for (int typed = Raylib.GetCharPressed(); typed != 0; typed = Raylib.GetCharPressed())
        {
            if (typed <= char.MaxValue)
                Input.Type((char)typed);
        }
    }

    private void ReadMouse()
    {
        // Only a moving mouse sets the pointer, so that a gamepad or an automatic player can move it, too.
        var mouse = Raylib.GetMousePosition() * ((float)Raylib.GetRenderWidth() / Raylib.GetScreenWidth());
        if (mouse != _mouse)
        {
            _mouse = mouse;
            Input.MovePointer(new Vector2(mouse.X, Screen.height - mouse.Y));
        }
        var wheel = Raylib.GetMouseWheelMoveV();
        if (wheel != default)
            Input.Scroll(wheel);
        foreach (var (from, to) in PointerButtons)
            Input.Set(to, Raylib.IsMouseButtonDown(from));
    }

    private void ReadGamepad()
    {
        isGamepadInUse = false;
        bool hadGamepad = Input.hasGamepad;
        Input.hasGamepad = Raylib.IsGamepadAvailable(Gamepad);
        if (!Input.hasGamepad && !hadGamepad)
            return;
        foreach (var (from, to) in PadButtons)
        {
            bool isDown = Raylib.IsGamepadButtonDown(Gamepad, from);
            isGamepadInUse |= isDown;
            Input.Set(to, isDown);
        }
        Vector2 left = Stick(GamepadAxis.LeftX, GamepadAxis.LeftY), right = Stick(GamepadAxis.RightX, GamepadAxis.RightY);
        isGamepadInUse |= left.Length() > PushedStick || right.Length() > PushedStick;
        Input.SetSticks(left, right);
    }

    // The device reports down as positive.
    private static Vector2 Stick(GamepadAxis x, GamepadAxis y) =>
        new(Raylib.GetGamepadAxisMovement(Gamepad, x), -Raylib.GetGamepadAxisMovement(Gamepad, y));

    private static IEnumerable<(KeyboardKey, Key)> Row(KeyboardKey from, Key to, int count) =>
        Enumerable.Range(0, count).Select(i => (from + i, (Key)((int)to + i)));
}
