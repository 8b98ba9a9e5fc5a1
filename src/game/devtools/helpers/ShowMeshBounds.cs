namespace Grimsquad.Devtools;

/// <summary>
/// Draws two boxes around an object: the bounds of its mesh in red, which turn with it, and its upright bounds in the world in green.
/// </summary>
public sealed class ShowMeshBounds : Component
{
    private const float Alpha = 0.2f;

    private MeshRenderer _shown = null!;
    private SceneObject _meshBox = null!, _worldBox = null!;

    protected override void Awake()
    {
        _shown = Get<MeshRenderer>()!;
        _meshBox = MakeBox("Mesh bounds", new Color(1, 0, 0), sceneObject);
        _worldBox = MakeBox("Renderer bounds", new Color(0, 1, 0), parent: null);
    }

    protected override void LateUpdate()
    {
        var own = _shown.mesh.bounds;
        Fit(_meshBox, own);
        Fit(_worldBox, own.Through(transform.toWorld));
    }

    protected override void OnDestroy()
    {
        SceneObject.Destroy(_meshBox);
        SceneObject.Destroy(_worldBox);
    }

    private static void Fit(SceneObject box, Bounds bounds) =>
        (box.transform.localPosition, box.transform.localScale) = (bounds.center, bounds.size);

    private static SceneObject MakeBox(string name, Color color, SceneObject? parent) => new(name, box =>
    {
        var shape = new MeshBuilder();
        shape.Box(-0.5f, -0.5f, -0.5f, 0.5f, 0.5f, 0.5f, color, hasBottom: true);
        box.Add<MeshRenderer>(seen => (seen.mesh, seen.castsShadow, seen.alpha) = (shape.Build(), false, Alpha));
    }, parent);
}
