namespace Grimsquad.Platform;

/// <summary>Draws a mesh at its object's position.</summary>
public sealed class MeshRenderer : Visible<MeshRenderer>, IFadeable
{
    public Mesh mesh = null!;
    public bool castsShadow = true;

    /// <summary>Whether this is a sign that is visible through all scenery. Its faces are drawn in their order.</summary>
    public bool isSign;

    /// <summary>The colour of the mesh's tinted corners.</summary>
    public Color tint = Color.White;

    /// <summary>Whether the object never moves, so that it can be merged with its neighbours.</summary>
    public bool isStatic;

    /// <summary>Whether the object sinks into the ground as it fades. Otherwise a faint veil of it stays.</summary>
    public bool opensUp { get; set => Change(ref field, value); }

    /// <summary>Whether the object is so low that people behind it show as silhouettes.</summary>
    public bool isLow { get; set => Change(ref field, value); }

    /// <summary>Whether the object makes way as a whole, and never turns to glass.</summary>
    public bool isHouse => opensUp && !isLow;

    private float _alpha = 1;

    /// <summary>
    /// Increases whenever a static renderer is added or removed, changes between solid and transparent, or becomes a house.
    /// </summary>
    public static int staticChanges { get; private set; }

    /// <summary>Below 1, the object is transparent.</summary>
    public float alpha
    {
        get => _alpha;
        set
        {
            bool changes = isStatic && value < 1 != _alpha < 1;
            _alpha = value;
            if (changes)
                staticChanges++;
        }
    }

    /// <summary>Hides a static object, which can't move, and returns a copy that can move in its place.</summary>
    public SceneObject ReplaceByCopy()
    {
        var moving = sceneObject.AddChild("Copy", child => child.Add<MeshRenderer>(copy => (copy.mesh, copy.tint) = (mesh, tint)));
        alpha = 0;
        return moving;
    }

    private void Change(ref bool state, bool value)
    {
        if (isStatic && value != state)
            staticChanges++;
        state = value;
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        if (isStatic)
            staticChanges++;
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        if (isStatic)
            staticChanges++;
    }
}
