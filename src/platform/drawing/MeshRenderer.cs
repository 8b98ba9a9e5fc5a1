namespace Grimsquad.Platform;

/// <summary>Shows a mesh where its object is.</summary>
public sealed class MeshRenderer : Component
{
    public Mesh mesh = null!;
    public bool castsShadow = true;

    /// <summary>Below 1 what stands behind shows through.</summary>
    public float alpha = 1;

    /// <summary>Never moves: it may be merged with its neighbours when the scene starts.</summary>
    public bool isStatic;
}
