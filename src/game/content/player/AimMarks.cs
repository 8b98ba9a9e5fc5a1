using Grimsquad.Combat;

namespace Grimsquad.Content;

/// <summary>What the ground shows of an aim.</summary>
internal static class AimMarks
{
    private const int Dots = 9;

    private static readonly Lazy<Mesh> Dot = new(static () =>
    {
        var dot = new MeshBuilder();
        dot.Blob(Vector3.Zero, new Vector3(0.07f), Color.White.Glowing(0.8f), Color.White.Glowing(0.8f), roughness: 0);
        return dot.Build();
    });

    /// <summary>A landing mark with its arc, and the reach around the thrower.</summary>
    public static AimIndicatorSkill ForGear(SceneObject player) => player.AddChild("Gear aim").Add<AimIndicatorSkill>(aim =>
    {
        (aim.MaxAlpha, aim.ShowTime) = (0.9f, 0.15f);
        aim.landing = aim.sceneObject.AddChild("Landing").Add<GroundRing>(ring => (ring.radius, ring.thickness, ring.dashes, ring.spin) = (0.7f, 0.12f, 8, 40));
        aim.reach = aim.sceneObject.AddChild("Reach").Add<GroundRing>(ring => (ring.thickness, ring.shine) = (0.06f, 0.05f));
        aim.TrajectoryDots = new SceneObject[Dots];
        for (int i = 0; i < Dots; i++)
            aim.TrajectoryDots[i] = aim.sceneObject.AddChild("Dot", dot => dot.Add<MeshRenderer>(renderer => (renderer.mesh, renderer.castsShadow) = (Dot.Value, false)));
    });
}
