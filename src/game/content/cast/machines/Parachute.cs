/*
 * Models a canopy of five hinged panels and plays one clip of three seconds in which it opens,
 * sways, lands and folds. The middle panel and the cords hang on the pelvis, the inner side panels
 * on the thighs and the outer ones on the shins, so a turn of an inner panel carries the outer one
 * along. Build attaches the model and its animator.
 */
namespace Grimsquad.Content;

using static Posing;

/// <summary>A parachute above the person at its origin. After two seconds it folds up on the ground ahead, where it hides nobody.</summary>
internal static class Parachute
{
    private const float Height = 4.6f, Cell = 1.25f;

    private static readonly Clip Fall = new Clip("fall", 3, phase =>
    {
        // Opening takes the first 0.24 seconds, and folding starts at 1.98, just before the
        // landing events at 2.0. The factor 1 - landed calms the flutter, and the sway below, as
        // the canopy comes down.
        float landed = Rise(phase, 0.66f, 0.95f), open = Rise(phase, 0, 0.08f), flutter = 0.05f * MathF.Sin(phase * 70) * (1 - landed);
        var pose = Pose.Rest;
        pose.turns[Bones.Pelvis] = Turn(1.45f * landed + 0.12f * MathF.Sin(phase * 13) * (1 - landed),
            0, 0.1f * MathF.Sin(phase * 9) * (1 - landed));
        // The outer panels fold onto the inner ones, and the canopy sinks to the ground.
        float bend = 0.3f + 1.1f * (1 - open), inner = bend + 1.1f * landed, outer = bend - 3.2f * landed;
        pose.shift = new Vector3(0, -1.2f, 0.6f) * landed;
        // Left and right get opposite signs to mirror each other. When landed, the inner angle is
        // 0.3 + 1.1 = 1.4 and the outer one 0.3 - 3.2 = -2.9, almost half a turn back.
        pose.turns[Bones.LeftThigh] = Turn(0, 0, inner + flutter);
        pose.turns[Bones.LeftShin] = Turn(0, 0, outer - flutter);
        pose.turns[Bones.RightThigh] = Turn(0, 0, -inner - flutter);
        pose.turns[Bones.RightShin] = Turn(0, 0, -outer + flutter);
        return pose;
    }).Call(0.02f, "ParachuteOpenSound").Call(0.667f, "ParachuteLandSound").Call(0.667f, "AnimationEvent", "LANDED");

    private static readonly AnimationGraph Graph = AnimationGraph.Of(Fall);

    private static readonly Lazy<FigureModel> Model = new(() =>
    {
        var canopy = new MeshBuilder();
        canopy.On(Bones.Pelvis);
        foreach (int side in BodyBuilder.Sides)
        {
            foreach (int end in BodyBuilder.Sides)
                canopy.Bar(new Vector3(side * 0.14f, 0.2f, 0), new Vector3(side * Cell / 2, Height, end * 0.7f), 0.025f, Palette.Cream);
        }
        Panel(canopy, -Cell / 2, Cell / 2, Height, Palette.Leader);
        foreach (int side in BodyBuilder.Sides)
        {
            // Side panels start at 0, their own hinge, and reach outwards by one Cell.
            Panel(canopy.On(BodyBuilder.Thigh(side)), 0, side * Cell, 0, Palette.Cream);
            Panel(canopy.On(BodyBuilder.Shin(side)), 0, side * Cell, 0, Palette.Leader);
        }
        var joints = new Vector3[Bones.Count];
        joints[Bones.LeftThigh] = new Vector3(-Cell / 2, Height, 0);
        // Relative to the thigh, so one Cell further out is the edge of the inner panel.
        joints[Bones.LeftShin] = new Vector3(-Cell, 0, 0);
        joints[Bones.RightThigh] = new Vector3(Cell / 2, Height, 0);
        joints[Bones.RightShin] = new Vector3(Cell, 0, 0);
        return new FigureModel("Parachute", canopy.Build(), joints) { hasExactShadow = true };
    });

    public static Animator Build(SceneObject parachute)
    {
        parachute.Add<Figure>(figure => figure.model = Model.Value);
        return parachute.Add<Animator>(animator => animator.graph = Graph);
    }

    private static void Panel(MeshBuilder canopy, float x0, float x1, float y, Color color) => canopy.Loft(
        [
            [new(x0, y, -0.95f), new(x1, y, -0.95f), new(x1, y, 0.95f), new(x0, y, 0.95f)],
            [new(x0, y + 0.2f, -0.6f), new(x1, y + 0.2f, -0.6f), new(x1, y + 0.24f, 0.6f), new(x0, y + 0.24f, 0.6f)],
        ],
        [color.Times(0.8f), color]);
}
