namespace Grimsquad.Presentation;

/// <summary>Creates a sphere and spreads copies of a tile evenly over it, each facing the middle.</summary>
public sealed class SphereMaker : Component
{
    private static readonly Lazy<Mesh> Ball = new(static () =>
    {
        var ball = new MeshBuilder { isTinted = true };
        ball.Blob(default, new Vector3(0.5f), Color.White.Times(0.75f), Color.White, roughness: 0, isFine: true);
        return ball.Build();
    });

    public int numberOfPoints = 80;

    /// <summary>Radius of the sphere, in metres.</summary>
    public float scale = 3;
    public Color color = Color.White;

    /// <summary>Creates the sphere at its object instead of at the world's origin.</summary>
    public bool isAtObject;
    public Template hex = null!;

    /// <summary>About as many directions as wanted, in rings that are twisted against each other.</summary>
    public static List<Vector3> GetPointsOnSphere2(int nPoints)
    {
        int rings = (int)(MathF.Sqrt(nPoints / 5f) + 0.5f);
        List<Vector3> points = [-Vector3.UnitY];
        for (int ring = 1 - rings; ring < rings; ring++)
        {
            float latitude = MathF.PI / 2 / rings * ring;
            var (rise, reach) = MathF.SinCos(latitude);
            int count = (int)(4 * rings * reach);
            for (int i = 0; i < count; i++)
            {
                var (sin, cos) = MathF.SinCos(latitude / 2 + i * MathF.Tau / count);
                points.Add(new Vector3(sin * reach, rise, cos * reach));
            }
        }
        points.Add(Vector3.UnitY);
        return points;
    }

    protected override void Start()
    {
        var parent = isAtObject ? sceneObject : null;
        var inner = new SceneObject("Inner Sphere", inner =>
        {
            inner.transform.localScale = new Vector3(2 * scale);
            inner.Add<MeshRenderer>(ball => (ball.mesh, ball.tint) = (Ball.Value, color));
        });
        inner.transform.SetParent(parent?.transform, keepWorldPlace: false);
        foreach (var way in GetPointsOnSphere2(numberOfPoints))
        {
            var tile = hex.Create(parent: parent);
            tile.transform.localPosition = way * scale;
            tile.transform.LookAt(inner.transform.position);
        }
    }
}
