namespace Grimsquad.Platform;

/// <summary>
/// The root of a screen's interface. It is laid out in units of a reference size and scaled to the window; windows of another shape give it
/// additional room. A canvas inside another one only changes the drawing order of its part of the tree.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>The size in units that every window has at least.</summary>
    private static readonly Vector2 ReferenceSize = new(1920, 1080);

    /// <summary>Canvases with a higher order are drawn on top.</summary>
    public int order;

    /// <summary>
    /// Whether arrow keys, Tab and gamepad move the focus on this canvas. Canvases that only display something leave these keys to the
    /// game.
    /// </summary>
    public bool takesFocus = true;

    /// <summary>Whether its letters have dark edges, so that they can be read over the game's picture.</summary>
    public bool hasTextEdges;

    /// <summary>Pixels per unit on canvases that fill the window.</summary>
    public static float windowScale => Math.Min(Screen.width / ReferenceSize.X, Screen.height / ReferenceSize.Y);

    /// <summary>Pixels per unit.</summary>
    public float scale { get; private set; } = 1;

    /// <summary>When the canvas was last shown, in real seconds.</summary>
    internal float shownAt { get; private set; }

    internal bool isRoot => transform.parent is not RectTransform;

    /// <summary>Creates a canvas that receives the pointer. It has its final size before <paramref name="build"/> runs.</summary>
    public static SceneObject Create(string name, Action<SceneObject> build, int order = 0) =>
        new(name, new RectTransform(), root =>
        {
            root.Add<Canvas>(canvas => canvas.order = order).Fit();
            root.Add<PointerReceiver>();
            build(root);
        });

    protected internal override void OnEnable()
    {
        shownAt = Time.realNow;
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
        scale = windowScale;
        var rect = (RectTransform)transform;
        var window = new Vector2(Screen.width, Screen.height);
        if (rect.localScale.X != scale)
            rect.localScale = new Vector3(scale);
        rect.SetSize(window / scale);
        rect.anchoredPosition = window / 2;
    }
}
