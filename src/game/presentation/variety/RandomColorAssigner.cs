namespace Grimsquad.Presentation;

/// <summary>Paints the tinted faces of all meshes on its object and below in one of some colours, once.</summary>
public sealed class RandomColorAssigner : Component
{
    public IReadOnlyList<Color> colors = [];

    protected override void Awake()
    {
        var color = colors[Chance.Sparkle.Range(0, colors.Count)];
        List<MeshRenderer> renderers = [];
        sceneObject.GetAllInChildren(renderers);
        foreach (var renderer in renderers)
            renderer.tint = color;
        SceneObject.Destroy(this);
    }
}
