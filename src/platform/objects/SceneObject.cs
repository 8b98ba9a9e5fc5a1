namespace Grimsquad.Platform;

/// <summary>
/// A thing in the world: a place, a name and the components that make it what it is.
/// What is set while it is built is there before any of its components wakes.
/// </summary>
public sealed class SceneObject
{
    internal readonly List<Component> components = [];
    internal bool isLive;
    internal bool isDoomed;

    /// <summary>Builds an object. It joins the active scene and wakes when <paramref name="build"/> is done, or with its parent.</summary>
    public SceneObject(string name, Action<SceneObject>? build = null, SceneObject? parent = null)
        : this(name, parent?.transform.MakeForChild() ?? new Transform(), build, parent)
    {
    }

    /// <summary>Builds an object with a transform of a kind of its own.</summary>
    public SceneObject(string name, Transform transform, Action<SceneObject>? build = null, SceneObject? parent = null)
    {
        this.name = name;
        this.transform = transform;
        transform.sceneObject = this;
        parent?.transform.Adopt(transform);
        build?.Invoke(this);
        // It may have found another parent while it was built.
        if (transform.parent == null)
            Scenes.Place(this);
        else if (transform.parent.sceneObject.isLive)
            GoLive();
    }

    public string name { get; set; }
    public string tag { get; set; } = "";

    /// <summary>A number from 0 to 31 that casts, contacts and cameras choose by.</summary>
    public int layer { get; set; }

    public Transform transform { get; }
    public bool activeSelf { get; private set; } = true;
    public bool activeInHierarchy { get; internal set; }
    public bool isDestroyed { get; internal set; }

    /// <summary>The scene it ends with; of a child, that of its topmost parent.</summary>
    public Scene? scene => transform.root.ownScene;

    /// <summary>The template that it was made from.</summary>
    public Template? template { get; internal set; }

    /// <summary>Ends an object with all its children when the frame's updates are done.</summary>
    public static void Destroy(SceneObject? sceneObject)
    {
        if (sceneObject.IsAlive())
            Lifecycle.Doom(sceneObject);
    }

    /// <summary>Ends a component alone, at the same moment.</summary>
    public static void Destroy(Component? component)
    {
        if (component.IsAlive())
            Lifecycle.Doom(component);
    }

    /// <summary>Adds a component. <paramref name="configure"/> sets its fields before it wakes.</summary>
    public T Add<T>(Action<T>? configure = null) where T : Component, new()
    {
        var component = new T { sceneObject = this };
        components.Add(component);
        configure?.Invoke(component);
        if (activeInHierarchy)
        {
            Lifecycle.Wake(component);
            if (component.enabled && activeInHierarchy)
                Lifecycle.Enable(component);
        }
        return component;
    }

    public SceneObject AddChild(string name, Action<SceneObject>? build = null) => new(name, build, this);

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found)
                return found;
        }
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first of a kind on this object or below, in the order of the tree.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !activeInHierarchy)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in transform.children)
        {
            if (child.sceneObject.GetInChildren<T>(includeInactive) is { } found)
                return found;
        }
        return null;
    }

    public T? GetInParents<T>() where T : class
    {
        for (var at = transform; at != null; at = at.parent)
        {
            if (at.sceneObject.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Adds all of a kind on this object to a list.</summary>
    public void GetAll<T>(List<T> into) where T : class
    {
        foreach (var component in components)
        {
            if (component is T found)
                into.Add(found);
        }
    }

    /// <summary>Adds all of a kind on this object and below to a list, in the order of the tree.</summary>
    public void GetAllInChildren<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !activeInHierarchy)
            return;
        GetAll(into);
        foreach (var child in transform.children)
            child.sceneObject.GetAllInChildren(into, includeInactive);
    }

    /// <summary>Switches the object and its children. Wakes, enables or disables their components before it returns.</summary>
    public void SetActive(bool active)
    {
        if (activeSelf == active)
            return;
        activeSelf = active;
        if (!isLive || isDestroyed)
            return;
        if (!active)
            Lifecycle.Deactivate(this);
        else if (transform.parent?.sceneObject.activeInHierarchy ?? true)
            Lifecycle.Activate([this]);
    }

    /// <summary>Keeps the object when its scene ends.</summary>
    public void SurviveScenes() => Scenes.Keep(this);

    public void SetLayerInChildren(int layer)
    {
        this.layer = layer;
        foreach (var child in transform.children)
            child.sceneObject.SetLayerInChildren(layer);
    }

    public override string ToString() => isDestroyed ? $"{name} (destroyed)" : name;

    internal void MarkLive()
    {
        isLive = true;
        foreach (var child in transform.children)
            child.sceneObject.MarkLive();
    }

    internal void GoLive()
    {
        MarkLive();
        if (activeSelf && (transform.parent?.sceneObject.activeInHierarchy ?? true))
            Lifecycle.Activate([this]);
    }
}
