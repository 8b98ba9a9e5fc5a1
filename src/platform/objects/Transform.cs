namespace Grimsquad.Platform;

/// <summary>
/// Where an object is, how it is turned and scaled, and what it hangs on.
/// x is right, y up, z ahead; a heading grows clockwise as seen from above, in degrees.
/// </summary>
public class Transform
{
    internal readonly List<Transform> children = [];
    internal Scene? ownScene;

    /// <summary>The first of its object's colliders that are switched on; each knows the next.</summary>
    internal Collider? colliders;

    /// <summary>Set by physics, which is to hear of the next move.</summary>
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

    /// <summary>Grows with each move of this or a parent since the last look at its place in the world.</summary>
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

    /// <summary>The turn about the vertical: 0 looks along z, 90 along x.</summary>
    public float heading
    {
        get => Headings.Of(forward);
        set => rotation = Headings.ToRotation(value);
    }

    /// <summary>The scale in the world; exact unless a turned child hangs on an uneven scale.</summary>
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

    /// <summary>Hangs it on another parent, or on none. It stays where it is in the world, or keeps its local place.</summary>
    public void SetParent(Transform? newParent, bool keepWorldPlace = true)
    {
        if (newParent == parent)
            return;
        for (var at = newParent; at != null; at = at.parent)
        {
            if (at == this)
                throw new InvalidOperationException($"{sceneObject} can't hang on {newParent!.sceneObject}, which hangs on it.");
        }
        var (worldPosition, worldRotation, worldScale) = (position, rotation, scale);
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
            localScale = newParent == null ? worldScale : Share(worldScale, newParent.scale);
        }

        if (newParent is { sceneObject.isLive: true } && !sceneObject.isLive)
            sceneObject.MarkLive();
        bool isActive = sceneObject.isLive && sceneObject.activeSelf && (newParent?.sceneObject.activeInHierarchy ?? true);
        if (wasActive && !isActive)
            Lifecycle.Deactivate(sceneObject);
        else if (!wasActive && isActive)
            Lifecycle.Activate([sceneObject]);
    }

    /// <summary>The place among the parent's children; later ones of an interface are drawn on top.</summary>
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

    /// <summary>The first direct child with a name, or one further down by a path such as "Body/Head".</summary>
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

    /// <summary>It hangs on a new parent, but may still be moved to keep its place in the world.</summary>
    protected virtual void OnParentChanged() { }

    /// <summary>The kind of transform that objects made below this one get unless they bring their own.</summary>
    protected internal virtual Transform MakeForChild() => new();

    /// <summary>Makes this and all below work out their place anew when next asked.</summary>
    protected void Invalidate()
    {
        version++;
        if (!_isCurrent)
            return; // then nothing below is current either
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

    /// <summary>What is missing to a size. On a parent without any, it keeps its own for when that one grows.</summary>
    private static Vector3 Share(Vector3 size, Vector3 of) =>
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
