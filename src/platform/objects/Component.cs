using System.Diagnostics.CodeAnalysis;

namespace Grimsquad.Platform;

/// <summary>
/// A behaviour of a <see cref="SceneObject"/>. Methods that a type doesn't override cost nothing. Awake runs once, when the object first
/// becomes active in the world; OnEnable and OnDisable follow its activity; Start runs before the first update.
/// </summary>
public abstract class Component
{
    internal enum Life : byte { Asleep, Awake, Destroyed }

    internal readonly ComponentKind kind;
    internal Life life;
    internal bool isRunning;
    internal bool hasStarted;
    internal bool isAwaitingStart;
    internal bool isDoomed;
    internal List<Routine>? routines;
    internal readonly int[] slots = [-1, -1, -1];
    private bool _enabled = true;

    protected Component() => kind = ComponentKind.Of(GetType());

    public SceneObject sceneObject { get; internal set; } = null!;
    public Transform transform => sceneObject.transform;
    public string name => sceneObject.name;

    /// <summary>Switches only this component. Its routines, contacts and direct calls continue while it is off.</summary>
    public bool enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;
            _enabled = value;
            if (life != Life.Awake)
                return;
            if (!value)
                Lifecycle.Disable(this);
            else if (sceneObject.activeInHierarchy)
                Lifecycle.Enable(this);
        }
    }

    /// <summary>Whether the component is enabled and awake, and its object and all parents are active.</summary>
    public bool isActiveAndEnabled => isRunning;

    protected internal virtual void Awake() { }
    protected internal virtual void OnEnable() { }
    protected internal virtual void Start() { }
    protected internal virtual void FixedUpdate() { }
    protected internal virtual void Update() { }
    protected internal virtual void LateUpdate() { }
    protected internal virtual void OnDisable() { }
    protected internal virtual void OnDestroy() { }

    protected internal virtual void OnCollisionEnter(Collision contact) { }
    protected internal virtual void OnCollisionStay(Collision contact) { }
    protected internal virtual void OnTriggerEnter(Collider other) { }
    protected internal virtual void OnTriggerStay(Collider other) { }
    protected internal virtual void OnTriggerExit(Collider other) { }

    /// <summary>Runs when the program goes to the background, and when it returns.</summary>
    protected internal virtual void OnApplicationPause(bool isPaused) { }
    protected internal virtual void OnApplicationFocus(bool hasFocus) { }
    protected internal virtual void OnApplicationQuit() { }

    public T? Get<T>() where T : class => sceneObject.Get<T>();

    /// <summary>
    /// Starts a routine and runs its first step at once. The routine ends when the object is deactivated, not when this component is
    /// disabled.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait?> steps) => Routines.Start(this, steps);

    public void StopRoutines()
    {
        while (routines is { Count: > 0 })
            routines[^1].Stop();
    }

    /// <summary>
    /// Calls an action after some game time, even if the object is deactivated meanwhile; not if the component is destroyed.
    /// </summary>
    /// <param name="inRealTime">Also counts while the game is paused.</param>
    public void CallLater(float seconds, Action action, bool inRealTime = false) => DelayedCalls.Add(this, seconds, action, inRealTime);

    /// <summary>Calls an action once in the next frame, no matter how often it was requested.</summary>
    public void CallSoon(Action action)
    {
        CancelCalls(action);
        CallLater(0, action);
    }

    /// <summary>Cancels this component's delayed calls, or only those of one action.</summary>
    public void CancelCalls(Action? action = null) => DelayedCalls.Cancel(this, action);
}

/// <summary>
/// Runs components of a type earlier (below 0) or later (above 0) than others, in each phase of a frame and when they wake.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int order { get; } = order;
}

public static class Existence
{
    /// <summary>False for null and for destroyed objects. Use it for every reference that may outlive its object.</summary>
    public static bool IsAlive([NotNullWhen(true)] this SceneObject? sceneObject) => sceneObject is { isDestroyed: false };

    /// <inheritdoc cref="IsAlive(SceneObject?)"/>
    public static bool IsAlive([NotNullWhen(true)] this Component? component) =>
        component != null && component.life != Component.Life.Destroyed;

    /// <inheritdoc cref="IsAlive(SceneObject?)"/>
    public static bool IsAlive([NotNullWhen(true)] this Transform? transform) => transform is { sceneObject.isDestroyed: false };
}
