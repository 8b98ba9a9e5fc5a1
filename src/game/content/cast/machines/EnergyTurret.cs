/*
 * Assembles a turret from two child objects: the stand mesh borrowed from GunTurret and a head
 * mesh built once on first use. The head is plain geometry without an animator, and it carries the
 * point where bullets appear. Build returns the head, so that a caller can turn it while the stand
 * stays put.
 */
namespace Grimsquad.Content;

/// <summary>A turret with an electric coil, on the stand of a <see cref="GunTurret"/>.</summary>
internal static class EnergyTurret
{
    private static readonly Lazy<Mesh> Head = new(static () =>
    {
        var head = new MeshBuilder();
        var spark = Palette.Spark.Glowing(1);
        head.Box(-0.3f, 0.04f, -0.42f, 0.3f, 0.5f, 0.24f, Palette.Cream, bevel: 0.08f, chamfer: 0.06f, hasBottom: true);
        head.Box(-0.31f, 0.2f, -0.3f, 0.31f, 0.3f, 0.1f, Palette.Teal);
        // The rings narrow as they rise, from radius 0.24 at height 0.5 to 0.12 at 0.89, and every
        // other one glows.
        for (int i = 0; i < 4; i++)
            head.Cylinder(0, -0.14f, 0.5f + i * 0.13f, 0.24f - i * 0.04f, 0.56f + i * 0.13f, 0.24f - i * 0.04f, 9,
                i % 2 == 0 ? spark : Palette.DarkMetal, hasBottom: true);
        head.Blob(new Vector3(0, 1.06f, -0.14f), new Vector3(0.11f), spark, spark, isFine: true);
        // Cylinders are built upright. The quarter turn lays them along z, so the heights below
        // are distances forward, and the move then lifts the barrel to 0.27.
        using (head.At(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 0.27f, 0)))
        {
            head.Cylinder(0, 0, 0.22f, 0.1f, 0.86f, 0.08f, 8, Palette.DarkMetal, hasBottom: true);
            for (int i = 0; i < 3; i++)
                head.Cylinder(0, 0, 0.36f + i * 0.15f, 0.16f, 0.41f + i * 0.15f, 0.16f, 9, i == 1 ? spark : Palette.Metal, hasBottom: true);
            head.Cylinder(0, 0, 0.84f, 0.13f, 0.94f, 0.1f, 9, spark, hasBottom: true);
        }
        return head.Build();
    });

    /// <summary>Adds the turret's parts and returns its head.</summary>
    public static SceneObject Build(SceneObject turret)
    {
        turret.AddChild("Stand", static stand => stand.Add<MeshRenderer>(static renderer => renderer.mesh = GunTurret.Stand.Value));
        return turret.AddChild("Head", static head =>
        {
            head.transform.localPosition = new Vector3(0, 0.78f, 0);
            head.Add<MeshRenderer>(static renderer => renderer.mesh = Head.Value);
            // On the barrel's axis and 0.01 beyond its tip at 0.94. It has to move along with the
            // barrel.
            head.AddChild("BulletSpawnPoint", static muzzle => muzzle.transform.localPosition = new Vector3(0, 0.27f, 0.95f));
        });
    }
}
