namespace Grimsquad.Core;

/// <summary>The open windows, and what Escape does. Each window adds its own action on top of those of the windows below it.</summary>
public sealed class AndroidBackButtonManager : Component
{
    private static readonly Action Nothing = static () => { };

    private static AndroidBackButtonManager? instance;

    private readonly List<SceneObject> _windows = [];
    private readonly List<Action> _actions = [];

    public static AndroidBackButtonManager? Instance => instance.IsAlive() ? instance : null;

    /// <summary>The current action. With null, Escape does what the top window wants.</summary>
    public Action? action { get; set; }

    /// <summary>The name of the top window; null if none is open.</summary>
    public string? screenName => _windows.Count > 0 ? _windows[^1].name : null;

    /// <summary>Adds an action on top; null removes the top one.</summary>
    public void SetAndroidBackButton(Action? added)
    {
        if (added != null)
            _actions.Add(added);
        else if (_actions.Count > 0)
            _actions.RemoveAt(_actions.Count - 1);
        UseTop();
    }

    /// <summary>Removes an action from anywhere in the stack: screens don't always close in order.</summary>
    public void Remove(Action removed)
    {
        int index = _actions.LastIndexOf(removed);
        if (index < 0)
            return;
        _actions.RemoveAt(index);
        UseTop();
    }

    public void ClearAndroidBackButton()
    {
        _actions.Clear();
        UseTop();
    }

    /// <summary>Makes Escape do nothing until another action is set.</summary>
    public void Disable() => action = Nothing;

    /// <summary>Runs the current action. Returns false if there is none.</summary>
    public bool Run()
    {
        var current = action; // it may replace itself
        current?.Invoke();
        return current != null;
    }

    public void Open(SceneObject window) => _windows.Add(window);

    /// <summary>Removes a window from any place in the stack.</summary>
    public void Close(SceneObject window) => _windows.Remove(window);

    public void CloseTop()
    {
        if (_windows.Count > 0)
            _windows.RemoveAt(_windows.Count - 1);
    }

    /// <summary>Makes this the only window.</summary>
    public void SetRoot(SceneObject window)
    {
        _windows.Clear();
        _windows.Add(window);
    }

    protected override void Awake()
    {
        if (!this.StaysUnless(instance))
            return;
        instance = this;
        Interface.back = GoBack;
    }

    protected override void OnEnable() => Scenes.sceneUnloaded += Clear;

    protected override void OnDisable() => Scenes.sceneUnloaded -= Clear;

    private void Clear(Scene scene) => ClearAndroidBackButton();

    private bool GoBack()
    {
        if (action == null)
            UseTop();
        return Run();
    }

    private void UseTop() => action = _actions.Count > 0 ? _actions[^1] : null;
}
