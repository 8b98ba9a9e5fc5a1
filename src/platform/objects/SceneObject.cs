namespace Grimsquad.Platform;

/// <summary>
/// An object in the world: a name, a transform and components. Everything set while it is built is in place before any of its components
/// wakes.
/// </summary>
public sealed class SceneObject
{
    internal readonly List<Component> components = [];
    internal bool isLive;
    internal bool isDoomed;

    /// <summary>
    /// Creates an object. It joins the active scene and wakes after <paramref name="build"/>, or together with its parent.
    /// </summary>
    public SceneObject(string name, Action<SceneObject>? build = null, SceneObject? parent = null)
        : this(name, parent?.transform.MakeForChild() ?? new Transform(), build, parent)
    {
    }

    /// <summary>Creates an object with a given transform, for example a <see cref="RectTransform"/>.</summary>
    public SceneObject(string name, Transform transform, Action<SceneObject>? build = null, SceneObject? parent = null)
    {
        this.name = name;
        this.transform = transform;
        transform.sceneObject = this;
        parent?.transform.Adopt(transform);
        build?.Invoke(this);
        // The build action may have set another parent.
        if (transform.parent == null)
            Scenes.Place(this);
        else if (transform.parent.sceneObject.isLive)
            GoLive();
    }

    public string name { get; set; }
    public string tag { get; set; } = "";

    /// <summary>The layer, from 0 to 31, that casts and contacts filter by.</summary>
    public int layer { get; set; }

    public Transform transform { get; }
    public bool activeSelf { get; private set; } = true;
    public bool activeInHierarchy { get; internal set; }
    public bool isDestroyed { get; internal set; }

    /// <summary>The scene that the object ends with: that of its topmost parent.</summary>
    public Scene? scene => transform.root.ownScene;

    /// <summary>The template that the object was made from.</summary>
    public Template? template { get; internal set; }

    /// <summary>Destroys an object and its children after the frame's updates.</summary>
    public static void Destroy(SceneObject? sceneObject)
    {
        if (sceneObject.IsAlive())
            Lifecycle.Doom(sceneObject);
    }

    /// <summary>Destroys only a component, after the frame's updates.</summary>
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

    /// <summary>The first component of a type on this object or its descendants, in tree order.</summary>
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

    /// <summary>Adds all components of a type on this object to a list.</summary>
    public void GetAll<T>(List<T> into) where T : class
    {
        foreach (var component in components)
        {
            if (component is T found)
                into.Add(found);
        }
    }

    /// <summary>Adds all components of a type on this object and its descendants to a list, in tree order.</summary>
    public void GetAllInChildren<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !activeInHierarchy)
            return;
        GetAll(into);
        foreach (var child in transform.children)
            child.sceneObject.GetAllInChildren(into, includeInactive);
    }

    /// <summary>
    /// Switches the object and its children on or off. Their components are woken, enabled or disabled before this returns.
    /// </summary>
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

    /// <summary>Keeps the object alive when its scene ends.</summary>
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
