/*
 * Models a gate whose panel hangs from a hinge between two posts, and the graph that raises it.
 * The trigger "Open" leads from Shut through Rise to Open, and no transition leads back. Lifted
 * turns the panel's bone for both moving and open clips.
 */
namespace Grimsquad.Content;

using static Posing;

/// <summary>A flood gate, 10 m wide along x. "Open" swings it up.</summary>
internal static class FloodGate
{
    private const int Panel = Bones.Chest;
    /// <summary>
    /// Height of the hinge. The panel's shapes subtract it, because they are placed relative to the
    /// joint.
    /// </summary>
    private const float Top = 3.4f;

    public static readonly AnimationGraph Graph = new(static graph =>
    {
        var layer = graph.AddLayer("Base");
        var shut = layer.Add("Shut", new Clip("Shut", 1, static _ => Pose.Rest, loops: true));
        var rise = layer.Add("Rise", new Clip("Rise", 3, static phase => Lifted(Rise(phase, 0, 0.9f))));
        var open = layer.Add("Open", new Clip("Open", 1, static _ => Lifted(1), loops: true));
        shut.To(rise).When("Open");
        // Needs no blending as long as Rise ends in the pose that Open holds.
        rise.Then(open, 0);
    });

    public static readonly Lazy<FigureModel> Model = new(static () =>
    {
        var gate = new MeshBuilder();
        foreach (int side in BodyBuilder.Sides)
            gate.Box(side * 5.2f - 0.35f, 0, -0.5f, side * 5.2f + 0.35f, 4.2f, 0.5f, Palette.DarkPaving, foot: 0.7f);
        gate.Box(-5.5f, 3.6f, -0.4f, 5.5f, 4, 0.4f, Palette.DarkPaving.Times(0.9f), hasBottom: true);
        var panel = gate.On(Panel); // relative to its hinge
        // Five slats with gaps of 0.05, hanging from 3.3 to 0.1 below the hinge.
        for (int i = 0; i < 5; i++)
            panel.Box(-4.85f, 0.1f + i * 0.65f - Top, -0.2f, 4.85f, 0.7f + i * 0.65f - Top, 0.2f,
                i % 2 == 0 ? Palette.Teal : Palette.Teal.Times(0.85f), hasBottom: true);
        panel.Lettering("FLOOD GATE", 0, 1.4f - Top, -0.22f, 0.6f, Palette.Cream);
        var joints = new Vector3[Bones.Count];
        joints[Panel] = new Vector3(0, Top, 0);
        return new FigureModel("Flood gate", gate.Build(), joints) { hidesPeople = true };
    });

    private static Pose Lifted(float share)
    {
        var pose = Pose.Rest;
        // A full lift is 1.5 radians, about 86 degrees, so the panel ends almost level.
        pose.turns[Panel] = Turn(-1.5f * share);
        return pose;
    }
}
