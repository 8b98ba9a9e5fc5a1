using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>
/// A screen or popup on a canvas of its own. One file says how it is laid out and what it does; <see cref="Open{T}"/> is all that it
/// takes to show it. While it is open it stands on the stack of windows, and the back key is its own.
/// </summary>
public abstract class GameScreen : Component
{
    /// <summary>What lies below is shown of the world, not over it.</summary>
    public const int FirstOrder = LevelController.FirstScreen;

    private Action? _back;

    /// <summary>Shows a new screen. Those of a higher order lie on top.</summary>
    public static T Open<T>(int order = 20, Action<T>? configure = null) where T : GameScreen, new() => Create(order, isOpen: true, configure);

    /// <summary>Makes a screen that waits, closed. It is laid out when it is first opened.</summary>
    public static T Prepare<T>(int order = 20) where T : GameScreen, new() => Create<T>(order, isOpen: false, null);

    public bool isOpen => sceneObject.activeSelf;

    public void Open() => sceneObject.SetActive(true);

    /// <summary>Closes it. It can be opened again as long as its scene lasts.</summary>
    public virtual void Close() => sceneObject.SetActive(false);

    /// <summary>What the back key does.</summary>
    public virtual void Back() => Close();

    /// <summary>Builds the screen on its canvas, once.</summary>
    protected abstract void Lay(SceneObject canvas);

    protected override void Awake() => Lay(sceneObject);

    protected override void OnEnable()
    {
        GameData.Instance?.pushWindowOnStack(sceneObject);
        AndroidBackButtonManager.Instance?.SetAndroidBackButton(_back ??= Back);
    }

    protected override void OnDisable()
    {
        GameData.Instance?.RemoveWindow(sceneObject);
        AndroidBackButtonManager.Instance?.Remove(_back!);
    }

    private static T Create<T>(int order, bool isOpen, Action<T>? configure) where T : GameScreen, new()
    {
        T screen = null!;
        Canvas.Create(typeof(T).Name, canvas =>
        {
            screen = canvas.Add(configure);
            canvas.SetActive(isOpen);
        }, order);
        return screen;
    }
}
