namespace Grimsquad.Platform;

/// <summary>A loaded scene: the objects that end with it.</summary>
public sealed class Scene(string name)
{
    internal readonly List<SceneObject> roots = [];

    public string name { get; } = name;
    public bool isLoaded { get; internal set; }
}

/// <summary>Knows how to build scenes by name, loads and ends them, and finds objects in them.</summary>
public static class Scenes
{
    private static readonly Dictionary<string, Action> Builders = [];
    private static readonly List<Scene> Loaded = [];
    private static readonly List<SceneLoad> Queue = [];
    private static Scene _kept = new("Kept") { isLoaded = true };
    private static List<SceneObject>? _held;

    /// <summary>The scene that new objects join.</summary>
    public static Scene active { get; private set; } = new("Empty") { isLoaded = true };

    public static IReadOnlyList<Scene> loaded => Loaded;

    /// <summary>The active scene changed from one to another; its objects are awake, but none has started.</summary>
    public static event Action<Scene, Scene>? activeSceneChanged;

    /// <summary>A scene's objects are awake, but none has started.</summary>
    public static event Action<Scene>? sceneLoaded;

    /// <summary>The objects of a scene are gone, and the next is not built yet.</summary>
    public static event Action<Scene>? sceneUnloaded;

    /// <summary>A scene could not be built, or something in it could not wake. What there is of it is loaded.</summary>
    public static event Action<Scene>? loadFailed;

    public static void Add(string name, Action build) => Builders[name] = build;

    public static bool Has(string name) => Builders.ContainsKey(name);

    /// <summary>Whether the next frame begins with building a scene, which takes long.</summary>
    public static bool isLoadDue => Queue.Count > 0;

    public static IEnumerable<string> names => Builders.Keys.Order(StringComparer.Ordinal);

    /// <summary>Asks for a scene at the start of the next frame, in place of the others or beside them. Can be waited for.</summary>
    public static SceneLoad Load(string name, bool beside = false)
    {
        if (!Builders.ContainsKey(name))
            throw new ArgumentException($"There is no scene \"{name}\". There are: {string.Join(", ", names)}.");
        var load = new SceneLoad(name, beside);
        Queue.Add(load);
        return load;
    }

    /// <summary>Ends a scene and its objects when the frame's updates are done.</summary>
    public static void Unload(Scene scene)
    {
        foreach (var root in scene.roots)
            SceneObject.Destroy(root);
        scene.isLoaded = false;
        Loaded.Remove(scene);
    }

    public static void SetActive(Scene scene)
    {
        if (scene == active)
            return;
        var previous = active;
        active = scene;
        activeSceneChanged?.Invoke(previous, scene);
    }

    /// <summary>The topmost objects of all scenes, those that outlive them last.</summary>
    public static IEnumerable<SceneObject> roots => AllScenes().SelectMany(static scene => scene.roots);

    /// <summary>The first active object with a name.</summary>
    public static SceneObject? Find(string name) => First(candidate => candidate.name == name);

    /// <summary>The first active component of a kind.</summary>
    public static T? Find<T>(bool includeInactive = false) where T : class
    {
        // Some ask in every frame, so this makes no list.
        foreach (var scene in Loaded)
        {
            if (Find<T>(scene, includeInactive) is { } found)
                return found;
        }
        return (Loaded.Contains(active) ? null : Find<T>(active, includeInactive)) ?? Find<T>(_kept, includeInactive);
    }

    /// <summary>Adds all components of a kind to a list, in a fixed order: by scene, then by the tree.</summary>
    public static void FindAll<T>(List<T> into, bool includeInactive = false) where T : class
    {
        foreach (var scene in AllScenes())
        {
            foreach (var root in scene.roots)
                root.GetAllInChildren(into, includeInactive);
        }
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
        // A scene that asks for another one has a frame of its own first.
        for (int count = Queue.Count; count > 0; count--)
        {
            var load = Queue[0];
            Queue.RemoveAt(0);
            Run(load);
        }
    }

    internal static void Clear()
    {
        foreach (var scene in AllScenes())
        {
            while (scene.roots.Count > 0)
                Lifecycle.End(scene.roots[^1]);
        }
        Loaded.Clear();
        Queue.Clear();
        _held = null;
        _kept = new Scene("Kept") { isLoaded = true };
        active = new Scene("Empty") { isLoaded = true };
        activeSceneChanged = null;
        sceneLoaded = null;
        sceneUnloaded = null;
        loadFailed = null;
    }

    private static void Run(SceneLoad load)
    {
        var previous = active;
        if (!load.beside)
        {
            foreach (var ending in AllScenes())
            {
                if (ending == _kept)
                    continue;
                while (ending.roots.Count > 0)
                    Lifecycle.End(ending.roots[^1]);
                ending.isLoaded = false;
            }
            Loaded.Clear();
            sceneUnloaded?.Invoke(previous);
        }

        var scene = new Scene(load.name) { isLoaded = true };
        Loaded.Add(scene);
        active = scene;
        var held = _held = [];
        int faults = Lifecycle.faults;
        bool isBuilt = true;
        try
        {
            Builders[load.name]();
        }
        catch (Exception exception)
        {
            isBuilt = false;
            Log.Exception(exception);
        }
        _held = null;
        if (load.beside)
            active = previous;
        held.RemoveAll(static root => root.transform.parent != null || root.isDestroyed);
        foreach (var root in held)
            root.MarkLive();
        if (!load.beside)
            Time.MarkSceneLoaded();
        Lifecycle.Activate(held.ToArray());

        if (!load.beside)
            activeSceneChanged?.Invoke(previous, scene);
        sceneLoaded?.Invoke(scene);
        if (!isBuilt || Lifecycle.faults > faults)
            loadFailed?.Invoke(scene);
        load.Finish(scene);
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

    private static SceneObject? First(Predicate<SceneObject> matches)
    {
        foreach (var scene in AllScenes())
        {
            foreach (var root in scene.roots)
            {
                if (First(root, matches) is { } found)
                    return found;
            }
        }
        return null;
    }

    private static SceneObject? First(SceneObject at, Predicate<SceneObject> matches)
    {
        if (!at.activeInHierarchy)
            return null;
        if (matches(at))
            return at;
        foreach (var child in at.transform.children)
        {
            if (First(child.sceneObject, matches) is { } found)
                return found;
        }
        return null;
    }

    private static List<Scene> AllScenes()
    {
        List<Scene> scenes = [.. Loaded];
        if (!scenes.Contains(active))
            scenes.Add(active);
        scenes.Add(_kept);
        return scenes;
    }
}

/// <summary>A scene on its way; a routine can wait for it.</summary>
public sealed class SceneLoad : Wait
{
    internal SceneLoad(string name, bool beside)
    {
        this.name = name;
        this.beside = beside;
    }

    public string name { get; }
    public bool beside { get; }
    public bool isDone => scene != null;
    public Scene? scene { get; private set; }

    internal override bool IsOver(Routine routine) => isDone;

    internal void Finish(Scene loaded) => scene = loaded;
}
