namespace Grimsquad.Platform;

public enum PointerButton { Left, Right, Middle }

public enum PadButton { South, East, West, North, LeftShoulder, RightShoulder,
    LeftTrigger, RightTrigger, Select, Start, LeftStick, RightStick, Up, Right, Down, Left }

/// <summary>The device that the player used last. The interface shows its keys or buttons.</summary>
public enum InputDevice { Mouse, Keyboard, Gamepad }

/// <summary>
/// The state of mouse, keyboard and gamepad in this frame, as set by the program or a test. A press and a release within one frame both
/// count.
/// </summary>
public static class Input
{
    private const int Keys = 0, Pointer = 256, Pad = 264, Count = 288;

    private static readonly bool[] Held = new bool[Count];
    private static readonly bool[] Pressed = new bool[Count];
    private static readonly bool[] Released = new bool[Count];
    private static readonly List<char> Typed = [];

    /// <summary>The pointer in pixels from the window's lower left corner.</summary>
    public static Vector2 pointer { get; private set; }
    public static Vector2 pointerDelta { get; private set; }
    public static Vector2 scroll { get; private set; }

    /// <summary>From -1 to 1 in each direction; up and right are positive. The dead zone is removed.</summary>
    public static Vector2 leftStick { get; private set; }
    public static Vector2 rightStick { get; private set; }
    public static bool hasGamepad { get; set; }

    /// <summary>Whether the system's pointer is hidden, because the game draws its own.</summary>
    public static bool hidesPointer { get; set; }
    public static InputDevice lastDevice { get; private set; }

    /// <summary>The characters typed in this frame.</summary>
    public static IReadOnlyList<char> typed => Typed;

    public static bool anyPressed { get; private set; }

    public static bool IsDown(Key key) => Held[Keys + (int)key];
    public static bool WasPressed(Key key) => Pressed[Keys + (int)key];
    public static bool WasReleased(Key key) => Released[Keys + (int)key];

    public static bool IsDown(PointerButton button) => Held[Pointer + (int)button];
    public static bool WasPressed(PointerButton button) => Pressed[Pointer + (int)button];
    public static bool WasReleased(PointerButton button) => Released[Pointer + (int)button];

    public static bool IsDown(PadButton button) => Held[Pad + (int)button];
    public static bool WasPressed(PadButton button) => Pressed[Pad + (int)button];
    public static bool WasReleased(PadButton button) => Released[Pad + (int)button];

    public static void Set(Key key, bool isDown) => Set(Keys + (int)key, isDown, InputDevice.Keyboard);
    public static void Set(PointerButton button, bool isDown) => Set(Pointer + (int)button, isDown, InputDevice.Mouse);
    public static void Set(PadButton button, bool isDown) => Set(Pad + (int)button, isDown, InputDevice.Gamepad);

    public static void MovePointer(Vector2 to)
    {
        if (to == pointer)
            return;
        pointerDelta += to - pointer;
        pointer = to;
        lastDevice = InputDevice.Mouse;
    }

    public static void Scroll(Vector2 by) => scroll += by;

    public static void Type(char character) => Typed.Add(character);

    public static void SetSticks(Vector2 left, Vector2 right)
    {
        leftStick = WithoutDeadZone(left);
        rightStick = WithoutDeadZone(right);
        if (leftStick != default || rightStick != default)
            lastDevice = InputDevice.Gamepad;
    }

    /// <summary>Releases all keys and buttons, for example when the window loses the focus.</summary>
    public static void ReleaseAll()
    {
        for (int i = 0; i < Count; i++)
        {
            Released[i] |= Held[i];
            Held[i] = false;
        }
        leftStick = rightStick = default;
    }

    internal static void EndFrame()
    {
        Array.Clear(Pressed);
        Array.Clear(Released);
        Typed.Clear();
        pointerDelta = scroll = default;
        anyPressed = false;
    }

    internal static void Reset()
    {
        Array.Clear(Held);
        EndFrame();
        pointer = default;
        leftStick = default;
        rightStick = default;
        lastDevice = InputDevice.Mouse;
        hasGamepad = false;
        hidesPointer = false;
    }

    private static void Set(int index, bool isDown, InputDevice device)
    {
        if (Held[index] == isDown)
            return;
        Held[index] = isDown;
        (isDown ? Pressed : Released)[index] = true;
        anyPressed |= isDown;
        lastDevice = device;
    }

    private static Vector2 WithoutDeadZone(Vector2 stick)
    {
        const float DeadZone = 0.18f;
        float length = stick.Length();
        return length <= DeadZone ? default : stick / length * Math.Min(1, (length - DeadZone) / (1 - DeadZone));
    }
}
