namespace Grimsquad.Platform;

/// <summary>
/// All canvases together. Once a frame their trees are laid out and listed in drawing order. The pointer and the focus use the same list,
/// so they match what the player sees.
/// </summary>
public static class Interface
{
    internal static readonly List<Canvas> Canvases = [];

    private static readonly DrawingOrder Shown = new();
    private static readonly Pointer ThePointer = new();

    /// <summary>Whether the pointer is over an interface element, so that a click isn't meant for the game.</summary>
    public static bool isPointerOver => ThePointer.isOver;

    /// <summary>
    /// Whether an input field or a console receives the keys, so that the game must ignore them. This includes the key that ends the input,
    /// except the back key: it closes the field's window at once.
    /// </summary>
    public static bool isTyping { get; private set; }

    /// <summary>Whether something outside the game, such as a console, receives all keys.</summary>
    public static bool isHeld { get; set; }

    /// <summary>Whether Escape or the gamepad's back button was pressed in this frame.</summary>
    internal static bool isBackPressed => Input.WasPressed(Key.Escape) || Input.WasPressed(PadButton.East);

    /// <summary>Handles Escape and the gamepad's back button before any shortcut does. Returns whether it used the press.</summary>
    public static Func<bool>? back { get; set; }

    /// <summary>
    /// Receives the control that Enter or the gamepad's button for it is about to click. Returns whether it used the press for something
    /// else.
    /// </summary>
    public static Func<SceneObject, bool>? enter { get; set; }

    /// <summary>
    /// The button that was clicked, and whose action follows in a moment. Until then the window keeps key presses back, because they are
    /// meant for what the action shows, and the gamepad has no effect.
    /// </summary>
    public static Button? awaited { get; set; }

    /// <summary>The topmost object at a point of the screen that receives the pointer.</summary>
    public static SceneObject? Hit(Vector2 point) => Shown.Hit(point)?.sceneObject;

    /// <summary>
    /// Adds the areas that the texts and icons of an object and its children cover on the screen, in pixels, as of the last frame.
    /// </summary>
    public static void FindSigns(SceneObject within, List<Rect> into) => Shown.FindSigns(within.transform, into);

    /// <summary>Draws the whole interface. The program calls this for its picture, tests to examine what would be drawn.</summary>
    public static void Paint(Painter painter)
    {
        Shown.Paint(painter);
        if (!painter.atlas.isFull)
            return;
        // The atlas may only be full of letter sizes from before the window was resized.
        painter.atlas.Restart();
        Shown.Paint(painter);
        while (painter.atlas.isFull && painter.atlas.Grow())
            Shown.Paint(painter);
    }

    internal static void HandleInput()
    {
        isTyping = isHeld || Focus.current is InputField { isEditing: true } && !isBackPressed;
        ThePointer.Step();
        Focus.Step();
    }

    internal static void Arrange() => Shown.Collect(Canvases);

    public static bool IsCovered(Selectable control) => Shown.IsCovered(control);

    /// <summary>Whether the control isn't scrolled out of view.</summary>
    public static bool IsInSight(Selectable control) =>
        control.sceneObject.GetInParents<Mask>() is not { } mask
            || mask.rectTransform.screenRect.Contains(control.rectTransform.screenRect.center);

    internal static void Clear()
    {
        (back, enter, awaited) = (null, null, null);
        isHeld = false;
        Canvases.Clear();
        Shown.Clear();
        ThePointer.Clear();
        Focus.Clear();
        Shortcut.Clear();
    }
}
