namespace Grimsquad.Platform;

/// <summary>A loaded scene with the objects that end with it.</summary>
public sealed class Scene(string name)
{
    internal readonly List<SceneObject> roots = [];

    public string name { get; } = name;
}

/// <summary>
/// Builds scenes by name, switches between them and finds objects. There is always one active scene, and beside it the objects that outlive
/// scenes.
/// </summary>
public static class Scenes
{
    private static readonly Dictionary<string, Action> Builders = [];
    private static readonly List<SceneLoad> Queue = [];
    private static Scene _kept = new("Kept");
    private static List<SceneObject>? _held;

    /// <summary>The scene that new objects join.</summary>
    public static Scene active { get; private set; } = new("Empty");

    /// <summary>
    /// Raised with the old and the new scene when the active scene has changed. The new objects are awake, but not started.
    /// </summary>
    public static event Action<Scene, Scene>? activeSceneChanged;

    /// <summary>Raised when a scene's objects are awake, but not started.</summary>
    public static event Action<Scene>? sceneLoaded;

    /// <summary>Raised when a scene's objects are destroyed and the next scene is not built yet.</summary>
    public static event Action<Scene>? sceneUnloaded;

    /// <summary>Raised when a scene could not be built completely or one of its objects failed to wake. The rest of it is loaded.</summary>
    public static event Action<Scene>? loadFailed;

    public static void Add(string name, Action build) => Builders[name] = build;

    public static bool Has(string name) => Builders.ContainsKey(name);

    /// <summary>Whether the next frame starts by building a scene, which takes long.</summary>
    public static bool isLoadDue => Queue.Count > 0;

    public static IEnumerable<string> names => Builders.Keys.Order(StringComparer.Ordinal);

    /// <summary>Replaces the active scene at the start of the next frame. Routines can wait for the result.</summary>
    public static SceneLoad Load(string name)
    {
        if (!Builders.ContainsKey(name))
            throw new ArgumentException($"There is no scene \"{name}\". There are: {string.Join(", ", names)}.");
        var load = new SceneLoad(name);
        Queue.Add(load);
        return load;
    }

    /// <summary>The topmost objects; those that outlive scenes come last.</summary>
    public static IEnumerable<SceneObject> roots => active.roots.Concat(_kept.roots);

    /// <summary>The first active object with a name.</summary>
    public static SceneObject? Find(string name)
    {
        foreach (var root in roots)
        {
            if (Find(root, name) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>The first active component of a type.</summary>
    public static T? Find<T>(bool includeInactive = false) where T : class =>
        Find<T>(active, includeInactive) ?? Find<T>(_kept, includeInactive);

    /// <summary>Replaces a list's entries by all components of a type, in tree order; those that outlive scenes come last.</summary>
    public static void FindAll<T>(List<T> into, bool includeInactive = false) where T : class
    {
        into.Clear();
        foreach (var root in roots)
            root.GetAllInChildren(into, includeInactive);
    }

    /// <summary>
    /// For builders of scenes whose parts need each other awake. Wakes what the builder has created so far. From then on, objects wake as
    /// soon as they are created. In other scenes, all wake together when the builder returns.
    /// </summary>
    public static void WakeAtOnce()
    {
        if (_held is not { } held)
            return;
        _held = null;
        held.RemoveAll(static root => root.transform.parent != null || root.isDestroyed);
        foreach (var root in held)
            root.MarkLive();
        Lifecycle.Activate(held.ToArray());
    }

    internal static void Place(SceneObject sceneObject)
    {
        if (sceneObject.scene == null)
            Attach(sceneObject, active);
        if (_held != null)
            _held.Add(sceneObject);
        else
            sceneObject.GoLive();
    }

    internal static void Attach(SceneObject sceneObject, Scene scene)
    {
        sceneObject.transform.ownScene = scene;
        scene.roots.Add(sceneObject);
    }

    internal static void Detach(SceneObject sceneObject)
    {
        sceneObject.transform.ownScene?.roots.Remove(sceneObject);
        sceneObject.transform.ownScene = null;
    }

    internal static void Keep(SceneObject sceneObject)
    {
        sceneObject.transform.SetParent(null);
        Detach(sceneObject);
        Attach(sceneObject, _kept);
    }

    internal static void RunLoads()
    {
        // If a scene requests another one, it still gets a frame of its own first.
        for (int count = Queue.Count; count > 0; count--)
        {
            var load = Queue[0];
            Queue.RemoveAt(0);
            Run(load);
        }
    }

    internal static void Clear()
    {
        End(active);
        End(_kept);
        Queue.Clear();
        _held = null;
        _kept = new Scene("Kept");
        active = new Scene("Empty");
        activeSceneChanged = null;
        sceneLoaded = null;
        sceneUnloaded = null;
        loadFailed = null;
    }

    private static void Run(SceneLoad load)
    {
        var previous = active;
        End(previous);
        sceneUnloaded?.Invoke(previous);

        var scene = active = new Scene(load.name);
        int faults = Lifecycle.faults;
        bool isBuilt = Build(scene);
        activeSceneChanged?.Invoke(previous, scene);
        sceneLoaded?.Invoke(scene);
        if (!isBuilt || Lifecycle.faults > faults)
            loadFailed?.Invoke(scene);
        load.isDone = true;
    }

    /// <summary>Builds the whole scene before any of its objects wakes, unless the builder calls <see cref="WakeAtOnce"/>.</summary>
    private static bool Build(Scene scene)
    {
        bool isBuilt = true;
        _held = [];
        try
        {
            Builders[scene.name]();
        }
        catch (Exception exception)
        {
            isBuilt = false;
            Log.Exception(exception);
        }
        Time.MarkSceneLoaded();
        WakeAtOnce();
        return isBuilt;
    }

    private static void End(Scene scene)
    {
        while (scene.roots.Count > 0)
            Lifecycle.End(scene.roots[^1]);
    }

    private static T? Find<T>(Scene scene, bool includeInactive) where T : class
    {
        foreach (var root in scene.roots)
        {
            if (root.GetInChildren<T>(includeInactive) is { } found)
                return found;
        }
        return null;
    }

    private static SceneObject? Find(SceneObject at, string name)
    {
        if (!at.activeInHierarchy)
            return null;
        if (at.name == name)
            return at;
        foreach (var child in at.transform.children)
        {
            if (Find(child.sceneObject, name) is { } found)
                return found;
        }
        return null;
    }
}

/// <summary>A scene that is being loaded; routines can wait for it.</summary>
public sealed class SceneLoad : Wait
{
    internal readonly string name;
    internal bool isDone;

    internal SceneLoad(string name) => this.name = name;

    internal override bool IsOver(Routine routine) => isDone;
}
