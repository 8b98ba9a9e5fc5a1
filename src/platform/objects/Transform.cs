namespace Grimsquad.Platform;

/// <summary>
/// Position, rotation, scale and parent of an object. x is right, y is up, z is forward; headings are in degrees, clockwise as seen from
/// above.
/// </summary>
public class Transform
{
    internal readonly List<Transform> children = [];
    internal Scene? ownScene;

    /// <summary>The first of the object's enabled colliders; each links to the next.</summary>
    internal Collider? colliders;

    /// <summary>Set by physics to be notified of the next move.</summary>
    internal bool reportsMove;
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _toWorld;
    private Quaternion _rotation;
    private bool _isCurrent;

    public SceneObject sceneObject { get; internal set; } = null!;
    public Transform? parent { get; private set; }
    public Transform root => parent?.root ?? this;
    public int childCount => children.Count;

    /// <summary>
    /// Increases when this transform or a parent moves. A parent's moves count once until the world position is read again.
    /// </summary>
    public int version { get; private set; }

    public Vector3 localPosition
    {
        get => _localPosition;
        set
        {
            _localPosition = value;
            Invalidate();
        }
    }

    public Quaternion localRotation
    {
        get => _localRotation;
        set
        {
            _localRotation = value;
            Invalidate();
        }
    }

    public Vector3 localScale
    {
        get => _localScale;
        set
        {
            _localScale = value;
            Invalidate();
        }
    }

    public Vector3 position
    {
        get => parent == null ? _localPosition : toWorld.Translation;
        set => localPosition = parent == null ? value : parent.ToLocal(value);
    }

    public Quaternion rotation
    {
        get
        {
            if (parent == null)
                return _localRotation;
            Refresh();
            return _rotation;
        }
        set => localRotation = parent == null ? value : Quaternion.Normalize(Quaternion.Inverse(parent.rotation) * value);
    }

    /// <summary>The rotation about the vertical axis in degrees: 0 looks along z, 90 along x.</summary>
    public float heading
    {
        get => Headings.Of(forward);
        set => rotation = Headings.ToRotation(value);
    }

    /// <summary>The scale in the world. Exact unless a rotated child has a parent with an uneven scale.</summary>
    public Vector3 scale => parent == null ? _localScale : parent.scale * _localScale;

    public Vector3 forward
    {
        get => Vector3.Transform(Vector3.UnitZ, rotation);
        set => rotation = Headings.Look(value);
    }

    public Vector3 right => Vector3.Transform(Vector3.UnitX, rotation);
    public Vector3 up => Vector3.Transform(Vector3.UnitY, rotation);

    public Matrix4x4 toWorld
    {
        get
        {
            Refresh();
            return _toWorld;
        }
    }

    public Transform this[int index] => children[index];

    public List<Transform>.Enumerator GetEnumerator() => children.GetEnumerator();

    public Vector3 ToWorld(Vector3 point) => Vector3.Transform(point, toWorld);

    public Vector3 ToLocal(Vector3 point) =>
        Matrix4x4.Invert(toWorld, out var inverse) ? Vector3.Transform(point, inverse) : point - position;

    /// <summary>Whether this is another transform, or hangs on it, directly or through others.</summary>
    public bool IsWithin(Transform outer)
    {
        for (var at = this; at != null; at = at.parent)
        {
            if (at == outer)
                return true;
        }
        return false;
    }

    /// <summary>Changes the parent; null makes the object a root. Keeps either its place in the world or its local values.</summary>
    public void SetParent(Transform? newParent, bool keepWorldPlace = true)
    {
        if (newParent == parent)
            return;
        if (newParent?.IsWithin(this) == true)
            throw new InvalidOperationException($"{sceneObject} can't hang on {newParent.sceneObject}, which hangs on it.");
        var worldPosition = position;
        var worldRotation = rotation;
        var worldScale = scale;
        bool wasActive = sceneObject.activeInHierarchy;
        var scene = sceneObject.scene;
        Detach();
        if (newParent != null)
            Adopt(newParent, this);
        else if (scene != null)
            Scenes.Attach(sceneObject, scene);
        Invalidate();
        if (keepWorldPlace)
        {
            position = worldPosition;
            rotation = worldRotation;
            localScale = newParent == null ? worldScale : Divide(worldScale, newParent.scale);
        }

        if (newParent is { sceneObject.isLive: true } && !sceneObject.isLive)
            sceneObject.MarkLive();
        bool isActive = sceneObject.isLive && sceneObject.activeSelf && (newParent?.sceneObject.activeInHierarchy ?? true);
        if (wasActive && !isActive)
            Lifecycle.Deactivate(sceneObject);
        else if (!wasActive && isActive)
            Lifecycle.Activate([sceneObject]);
    }

    /// <summary>The index among the parent's children. In an interface, later children are drawn on top.</summary>
    public int siblingIndex
    {
        get => parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (parent == null)
                return;
            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
        }
    }

    public void SetAsLastSibling() => siblingIndex = int.MaxValue;

    /// <summary>Finds a direct child by name, or a descendant by a path such as "Body/Head".</summary>
    public Transform? Find(string path)
    {
        int slash = path.IndexOf('/');
        var first = slash < 0 ? path : path[..slash];
        foreach (var child in children)
        {
            if (child.sceneObject.name == first)
                return slash < 0 ? child : child.Find(path[(slash + 1)..]);
        }
        return null;
    }

    public void Turn(float degrees) => localRotation = Quaternion.Normalize(Headings.ToRotation(degrees) * localRotation);

    public void LookAt(Vector3 point)
    {
        var direction = point - position;
        if (direction.LengthSquared() > 1e-10f)
            forward = direction;
    }

    /// <summary>
    /// Called when the parent has changed. The position may still be adjusted afterwards, to keep the place in the world.
    /// </summary>
    protected virtual void OnParentChanged() { }

    /// <summary>Creates the transform for new children that don't bring their own.</summary>
    protected internal virtual Transform MakeForChild() => new();

    /// <summary>Marks the world position of this and all descendants as outdated.</summary>
    protected void Invalidate()
    {
        version++;
        if (!_isCurrent)
            return; // then all descendants are outdated, too
        _isCurrent = false;
        if (reportsMove)
            ColliderIndex.Note(this);
        foreach (var child in children)
            child.Invalidate();
    }

    internal void Adopt(Transform child) => Adopt(this, child);

    internal void Detach()
    {
        if (parent != null)
        {
            parent.children.Remove(this);
            parent = null;
        }
        Scenes.Detach(sceneObject);
    }

    private static void Adopt(Transform parent, Transform child)
    {
        child.parent = parent;
        parent.children.Add(child);
        child.OnParentChanged();
    }

    /// <summary>
    /// Divides a world scale by the parent's. Where the parent's scale is 0, the value is kept for when the parent grows.
    /// </summary>
    private static Vector3 Divide(Vector3 size, Vector3 of) =>
        new(of.X == 0 ? size.X : size.X / of.X, of.Y == 0 ? size.Y : size.Y / of.Y, of.Z == 0 ? size.Z : size.Z / of.Z);

    private void Refresh()
    {
        if (_isCurrent)
            return;
        _toWorld = Matrix4x4.CreateScale(_localScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
        _toWorld.Translation = _localPosition;
        _rotation = _localRotation;
        if (parent != null)
        {
            _toWorld *= parent.toWorld;
            _rotation = parent.rotation * _localRotation;
        }
        _isCurrent = true;
    }
}
