using Raylib_cs;

namespace Grimsquad.Desktop;

/// <summary>Finds clicks that were shorter than a frame. The window's library misses them.</summary>
internal sealed class ShortClicks(XServer? screen)
{
    // The window's library may report a click this many frames earlier or later.
    private const int Grace = 2;

    private static readonly (int number, MouseButton button, PointerButton to)[] Buttons =
        [(1, MouseButton.Left, PointerButton.Left), (2, MouseButton.Middle, PointerButton.Middle),
            (3, MouseButton.Right, PointerButton.Right)];

    private readonly int[] _heardIn = new int[Buttons.Length];
    private readonly int[] _heldIn = new int[Buttons.Length];
    private int _frame = Grace;

    /// <summary>Whether a click ends in this frame, or may still count.</summary>
    public bool isClicking
    {
        get
        {
            for (int i = 0; i < Buttons.Length; i++)
            {
                var button = Buttons[i].button;
                if (Raylib.IsMouseButtonReleased(button) || _heardIn[i] != 0 && !Raylib.IsMouseButtonDown(button))
                    return true;
            }
            return false;
        }
    }

    /// <summary>Discards the clicks that haven't counted yet.</summary>
    public void Forget()
    {
        while (NextClick() > 0) { }
        Array.Clear(_heardIn);
    }

    /// <summary>Call this before the keys are read.</summary>
    public void Listen()
    {
        _frame++;
        for (int number = NextClick(); number != 0; number = NextClick())
        {
            for (int i = 0; i < Buttons.Length; i++)
            {
                if (Buttons[i].number == number && Raylib.IsWindowFocused() && Raylib.IsCursorOnScreen())
                    _heardIn[i] = _frame;
            }
        }
    }

    /// <summary>Call this after the buttons' state has been read.</summary>
    public void Read()
    {
        for (int i = 0; i < Buttons.Length; i++)
        {
            if (Raylib.IsMouseButtonDown(Buttons[i].button))
                _heldIn[i] = _frame;
            if (_heardIn[i] == 0 || _frame < _heardIn[i] + Grace - 1)
                continue;
            if (_heldIn[i] < _heardIn[i] - Grace)
            {
                Input.Set(Buttons[i].to, true);
                Input.Set(Buttons[i].to, false);
            }
            _heardIn[i] = 0;
        }
    }

    private int NextClick() => OperatingSystem.IsWindows() ? WindowsMouse.NextClick()
        : OperatingSystem.IsMacOS() ? MacMouse.NextClick()
        : screen?.NextClick() ?? 0;
}
