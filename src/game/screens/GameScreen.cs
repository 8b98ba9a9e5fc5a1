using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>
/// A screen or popup on a canvas of its own. A subclass lays it out and handles its input; <see cref="Open{T}"/> shows it.
/// While it is open it is on the stack of windows, and receives the back key.
/// </summary>
public abstract class GameScreen : Component
{
    /// <summary>The lowest order above the mission's display.</summary>
    public const int FirstOrder = LevelController.FirstScreen;

    private Action? _back;

    /// <summary>Opens a new screen. Higher orders lie on top.</summary>
    public static T Open<T>(int order = 20, Action<T>? configure = null) where T : GameScreen, new() =>
        Create(order, isOpen: true, configure);

    /// <summary>Creates a closed screen. It is laid out when it first opens.</summary>
    public static T Prepare<T>(int order = 20) where T : GameScreen, new() => Create<T>(order, isOpen: false, null);

    public bool isOpen => sceneObject.activeSelf;

    public void Open() => sceneObject.SetActive(true);

    /// <summary>Closes the screen. It can be opened again until its scene ends.</summary>
    public virtual void Close() => sceneObject.SetActive(false);

    /// <summary>Handles the back key.</summary>
    public virtual void Back() => Close();

    /// <summary>Builds the screen on its canvas, once.</summary>
    protected abstract void Lay(SceneObject canvas);

    protected override void Awake() => Lay(sceneObject);

    protected override void OnEnable()
    {
        AndroidBackButtonManager.Instance?.Open(sceneObject);
        AndroidBackButtonManager.Instance?.SetAndroidBackButton(_back ??= Back);
    }

    protected override void OnDisable()
    {
        AndroidBackButtonManager.Instance?.Close(sceneObject);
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
