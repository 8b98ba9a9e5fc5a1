namespace Grimsquad.Platform;

/// <summary>
/// All canvases together. Once a frame their trees are laid out and listed in the order in which they are drawn; the pointer and
/// the focus go by that list, so they meet what the player sees.
/// </summary>
public static class Interface
{
    internal static readonly List<Canvas> Canvases = [];

    private static readonly DrawingOrder Shown = new();
    private static readonly Pointer ThePointer = new();

    /// <summary>Whether the pointer is on something of the interface, so that a click is not for the game.</summary>
    public static bool isPointerOver => ThePointer.isOver;

    /// <summary>Whether an input field or a console takes the keys, so that they are not for the game. It still holds for the key that ends the writing, but for an Escape that has nothing to undo there.</summary>
    public static bool isTyping { get; private set; }

    /// <summary>Whether all keys are for something that isn't part of the game, such as a console over it.</summary>
    public static bool isHeld { get; set; }

    /// <summary>Hears of Escape and of the pad's back button before any shortcut does; says whether it used the press.</summary>
    public static Func<bool>? back { get; set; }

    /// <summary>The topmost thing at a point of the screen that takes the pointer.</summary>
    public static SceneObject? Hit(Vector2 point) => Shown.Hit(point)?.sceneObject;

    /// <summary>Draws all that is shown. The program calls this for its picture, a test to see what would be in it.</summary>
    public static void Paint(Painter painter)
    {
        Shown.Paint(painter);
        if (!painter.atlas.isFull)
            return;
        // It may only be full of sizes from before the window's last change.
        painter.atlas.Restart();
        Shown.Paint(painter);
        while (painter.atlas.isFull && painter.atlas.Grow())
            Shown.Paint(painter);
    }

    internal static void HandleInput()
    {
        isTyping = isHeld || Focus.current is InputField { isEditing: true } field && (field.isChanged || !Input.WasPressed(Key.Escape));
        ThePointer.Step();
        Focus.Step();
    }

    internal static void Arrange() => Shown.Collect(Canvases);

    internal static bool IsCovered(Selectable control) => Shown.IsCovered(control);

    internal static void Clear()
    {
        back = null;
        isHeld = false;
        Canvases.Clear();
        Shown.Clear();
        ThePointer.Clear();
        Focus.Clear();
        Shortcut.Clear();
    }
}
