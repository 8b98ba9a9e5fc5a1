namespace Grimsquad.Tests.UserInterface;

/// <summary>
/// A test with a canvas in a window of 1920 by 1080, where a canvas unit is a pixel, and with methods for mouse and keys.
/// </summary>
public abstract class InterfaceFixture : WorldFixture
{
    protected readonly SceneObject canvas;

    protected InterfaceFixture()
    {
        Screen.Set(1920, 1080);
        canvas = Canvas.Create("Canvas", _ => { });
    }

    public override void Dispose()
    {
        Screen.Set(1280, 720);
        base.Dispose();
    }

    protected static RectTransform Rect(SceneObject sceneObject) => (RectTransform)sceneObject.transform;

    protected static Button AddButton(SceneObject parent, string name, Place place)
    {
        Button button = null!;
        parent.AddRect(name, place, added =>
        {
            added.Add<Image>();
            button = added.Add<Button>();
        });
        return button;
    }

    /// <summary>Moves the pointer, in pixels from the upper left, and runs a frame.</summary>
    protected static void Point(float x, float y)
    {
        Input.MovePointer(new Vector2(x, Screen.height - y));
        RunFrames(1);
    }

    protected static void Hold(bool isDown)
    {
        Input.Set(PointerButton.Left, isDown);
        RunFrames(1);
    }

    /// <summary>A single click, not the second one of a double click.</summary>
    protected static void Click(float x, float y)
    {
        RunSeconds(0.35f);
        Point(x, y);
        Hold(true);
        Hold(false);
    }

    protected static void Press(Key key)
    {
        Input.Set(key, true);
        Input.Set(key, false);
        RunFrames(1);
    }
}
