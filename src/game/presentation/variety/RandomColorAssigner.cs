namespace Grimsquad.Presentation;

/// <summary>Tints all meshes on its object and its children in one random colour, once.</summary>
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
