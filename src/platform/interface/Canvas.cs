namespace Grimsquad.Platform;

/// <summary>
/// The root of a screen's interface. It is laid out in units of a reference size and scaled to the window; where the window's
/// shape differs, there is more room. Below another canvas it lifts its part of the tree to a place of its own in the drawing order.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>Canvases of a higher order are drawn later, on top.</summary>
    public int order;

    /// <summary>The least room that there is in any window.</summary>
    public Vector2 referenceSize = new(1920, 1080);

    /// <summary>Whether arrow keys, Tab and gamepad move the focus here. A display that is only looked at leaves them to the game.</summary>
    public bool takesFocus = true;

    /// <summary>Pixels to a unit.</summary>
    public float scale { get; private set; } = 1;

    internal bool isRoot => transform.parent is not RectTransform;

    /// <summary>Makes a canvas that takes the pointer. Its size is right before <paramref name="build"/> runs.</summary>
    public static SceneObject Create(string name, Action<SceneObject> build, int order = 0) =>
        new(name, new RectTransform(), root =>
        {
            root.Add<Canvas>(canvas => canvas.order = order).Fit();
            root.Add<PointerReceiver>();
            build(root);
        });

    protected internal override void OnEnable()
    {
        Interface.Canvases.Add(this);
        Fit();
    }

    protected internal override void OnDisable() => Interface.Canvases.Remove(this);

    internal void Fit()
    {
        if (!isRoot)
        {
            scale = sceneObject.transform.parent!.sceneObject.GetInParents<Canvas>()?.scale ?? 1;
            return;
        }
        scale = Math.Min(Screen.width / referenceSize.X, Screen.height / referenceSize.Y);
        var rect = (RectTransform)transform;
        var window = new Vector2(Screen.width, Screen.height);
        if (rect.localScale.X != scale)
            rect.localScale = new Vector3(scale);
        rect.SetSize(window / scale);
        rect.anchoredPosition = window / 2;
    }
}

/// <summary>Lets the pointer reach the elements of the canvas that it stands beside.</summary>
public sealed class PointerReceiver : Component;
