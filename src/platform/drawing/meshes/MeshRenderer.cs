namespace Grimsquad.Platform;

/// <summary>Shows a mesh where its object is.</summary>
public sealed class MeshRenderer : Visible<MeshRenderer>, IFadeable
{
    public Mesh mesh = null!;
    public bool castsShadow = true;

    /// <summary>A sign that shows through all scenery before it. Its faces are drawn in their order.</summary>
    public bool isSign;

    /// <summary>The colour of the mesh's tinted corners.</summary>
    public Color tint = Color.White;

    /// <summary>Never moves: it is merged with its neighbours.</summary>
    public bool isStatic;

    /// <summary>How deep it sinks into the ground when it fades, in metres. At 0 it turns see-through in place of that.</summary>
    public float sinks;

    private float _alpha = 1;

    /// <summary>Grows whenever a static one comes, goes, or changes between solid and see-through.</summary>
    public static int staticChanges { get; private set; }

    /// <summary>Below 1 what stands behind shows through.</summary>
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
