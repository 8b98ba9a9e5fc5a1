/*
 * Supplies the rescued people: one animation graph for them all, and a few models that differ in
 * skin, hair and trousers. Get picks a look from a number, builds it at the first request and
 * returns the same model afterwards. The graph starts from the cowering clip and branches on the
 * triggers "Saved" and "Lost". The run is computed with the same proportions as the model's
 * joints, so the two have to change together.
 */
namespace Grimsquad.Content;

/// <summary>A survivor with one of the squad's blankets.</summary>
internal static class Civilian
{
    /// <summary>
    /// The three arrays are read with one index, so they need equal lengths. A new look takes an
    /// entry in each, and the cache below follows the length of Skins.
    /// </summary>
    private static readonly Color[] Skins = [Palette.Skin, Color.Hex("8A5A44"), Color.Hex("E8B48E")],
        Hairs = [Color.Hex("4A3550"), Palette.Ink, Color.Hex("B5653C")],
        Trousers = [Color.Hex("4D5273"), Color.Hex("6A5560"), Color.Hex("3F5A66")];

    /// <summary>
    /// Static fields are initialised from top to bottom, so this has to stay below Skins.
    /// </summary>
    private static readonly FigureModel?[] Made = new FigureModel?[Skins.Length];

    private static readonly Vector3[] Joints = Anatomy.Joints(0.32f, 0.11f);
    private static readonly Gait Flight = new(stride: 2.8f, lift: 0.32f, drop: 0.1f, spread: 0.1f, ground: 0.4f);

    /// <summary>Sits and trembles until "Saved", then waves, and runs on "Leaves"; or sinks to the ground on "Lost".</summary>
    public static readonly AnimationGraph Graph = new(static graph =>
    {
        var body = graph.AddLayer("Base");
        // The tremble in the chest's last angle runs at five times the phase, on top of the slow
        // rocking.
        var cower = body.Add("cower", new Clip("cower", 2.4f, static phase => new Stance
        {
            body = new(0, -0.66f, -0.1f), hips = new(-0.1f, 0, 0), chest = new(0.45f + 0.03f * Posing.Wave(phase),
                0, 0.02f * Posing.Wave(phase * 5)),
            head = new(0.1f + 0.08f * Posing.Wave(phase), 0.25f * Posing.Swing(phase), 0), leftArm = new(-1.1f, 0, 0.25f),
            rightArm = new(-1.1f, 0, -0.25f),
            leftElbow = 0.9f, rightElbow = 0.9f, feet = (new(-0.14f, 0, 0.42f), new(0.15f, 0, 0.46f)),
        }.ToPose(), loops: true));
        // Both arms add the same term to mirrored angles, so they sway to the same side together.
        // The absolute value turns each dip of the wave into another bounce.
        var wave = body.Add("wave", new Clip("wave", 0.9f, static phase => new Stance
        {
            body = new(0, -0.05f + 0.05f * MathF.Abs(Posing.Wave(phase)), 0), head = new(-0.4f, 0, 0),
            leftArm = new(-2.8f, 0, -0.3f + 0.3f * Posing.Wave(phase)),
            rightArm = new(-2.8f, 0, 0.3f + 0.3f * Posing.Wave(phase)), leftElbow = 0.3f, rightElbow = 0.3f,
        }.ToPose(), loops: true));
        var lie = body.Add("lie", new Clip("lie", 1, static _ => new Stance
        {
            body = new(0, -0.78f, -0.1f), hips = new(0.5f, 0, 0.25f), chest = new(0.9f, 0, 0.2f), head = new(0.7f, 0.4f, 0),
            leftArm = new(-0.5f, 0, 0.5f), rightArm = new(-0.4f, 0, -0.6f), feet = (new(-0.2f, 0, 0.5f), new(0.25f, 0, 0.45f)),
        }.ToPose(), loops: true));
        var run = body.Add("run", new Clip("run", 0.45f, static phase =>
        {
            float swing = 0.9f * Posing.Swing(phase);
            var pose = new Stance
            {
                body = Vector3.Zero, hips = new(0.16f, 0, 0), chest = new(0.1f, 0, 0), feet = null,
                leftArm = new(swing, 0, -0.15f), rightArm = new(-swing, 0, 0.15f), leftElbow = 1.4f, rightElbow = 1.4f,
            }.ToPose();
            // Comes after ToPose because it works on the finished pose; the stance leaves the feet
            // null and sets only trunk and arms.
            Flight.Walk(ref pose, Joints, phase, Vector2.UnitY, 0.05f);
            return pose;
        }, loops: true));
        // Running is reached only through waving, and lying only from cowering. No transition
        // leads out of either.
        cower.To(wave, 0.5f).When("Saved");
        wave.To(run, 0.2f).When("Leaves");
        cower.To(lie, 0.4f).When("Lost");
    });

    public static FigureModel Get(int individual)
    {
        // Wraps round the looks, so 4 gives look 1. The number must not be negative, as the
        // remainder would be too.
        int who = individual % Made.Length;
        if (Made[who] is { } known)
            return known;
        var body = new MeshBuilder();
        body.Arms(Palette.Cream, Palette.Cream, Skins[who]);
        body.Legs(Trousers[who], Palette.Wood);
        body.Hips(Trousers[who]);
        body.Chest(Palette.Cream);
        body.Face(Skins[who]);
        body.On(Bones.Head)
            .Body(Hairs[who], 0.05f, new(0.2f, 0.175f, 0.15f, -0.04f), new(0.34f, 0.17f, 0.17f, -0.01f), new(0.43f, 0.1f, 0.1f, -0.02f));
        // Selects the chest again, since the hair left the head selected; otherwise the blanket
        // would follow the head.
        body.On(Bones.Chest).Body(Palette.Squad.Times(0.75f), 0.07f, new(0.02f, 0.27f, 0.19f, -0.05f), new(0.42f, 0.29f, 0.2f, -0.03f),
            new(0.55f, 0.17f, 0.14f, -0.01f));
        return Made[who] = new FigureModel($"Civilian {who}", body.Build(), Anatomy.Joints(0.32f, 0.11f));
    }
}
