/*
 * Builds a turret as a fixed stand and a head with its own figure and animator. The trigger
 * "Attack" starts the clip Shoot, which moves the barrels and raises one event per barrel. The
 * clip's bones, the model's joints and the two spawn points describe the same barrels and have to
 * be changed together. EnergyTurret uses the stand as well.
 */
namespace Grimsquad.Content;

using static Posing;

/// <summary>
/// A turret with two barrels on three legs. The head is a separate object, so that the gunner can turn it. One "Attack" fires the left
/// barrel, then the right.
/// </summary>
internal static class GunTurret
{
    private const int LeftBarrel = Bones.LeftUpperArm, RightBarrel = Bones.RightUpperArm;

    private static readonly Clip Rest = new("rest", 1, _ => Pose.Rest, loops: true);

    private static readonly Clip Shoot = new Clip("shoot", 0.3f, phase =>
    {
        var pose = Pose.Rest;
        // Each recoil jumps to 1 at its shot and decays. The left one has fallen to about 0.01
        // when the right one starts at 0.5, so the kicks hardly overlap. The starts match the two
        // events below.
        float left = MathF.Exp(-9 * phase), right = phase < 0.5f ? 0 : MathF.Exp(-9 * (phase - 0.5f));
        pose.shift = new Vector3(0, 0, -0.06f * (left + right));
        // The difference gives the yaw its sign, so each shot twists the head towards a different
        // side.
        pose.turns[Bones.Pelvis] = Turn(-0.05f * (left + right), 0.03f * (right - left));
        // Each barrel is a bundle of three bars, so a third of a turn looks like none. The clip
        // can restart or return to rest without a visible jump.
        pose.turns[LeftBarrel] = Turn(0, 0, phase * MathF.Tau / 3);
        pose.turns[RightBarrel] = Turn(0, 0, -phase * MathF.Tau / 3);
        return pose;
    }).Call(0, "SpawnLeftBullet").Call(0.5f, "SpawnRightBullet");

    private static readonly AnimationGraph Graph = new(graph =>
    {
        // Gives the factor for the speed of "shoot" a starting value, so the clip runs at its own
        // 0.3 seconds unless it is set otherwise.
        graph.Set("AttackSpeed", 1);
        var layer = graph.AddLayer("Base");
        var rest = layer.Add("rest", Rest);
        var shoot = layer.Add("shoot", Shoot, speedBy: "AttackSpeed");
        rest.To(shoot, 0).When("Attack");
        // A further attack waits until the clip has played through, so the right barrel gets its
        // shot before the left one fires again.
        shoot.To(shoot, 0).After(1).When("Attack");
        shoot.Then(rest, 0.1f);
    });

    internal static readonly Lazy<Mesh> Stand = new(() =>
    {
        var stand = new MeshBuilder();
        for (int i = 0; i < 3; i++)
        {
            // Spreads the legs 120 degrees apart. The added 0.5 radians keeps any leg from
            // pointing straight ahead.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + 0.5f);
            stand.Bar(new Vector3(0, 0.55f, 0), new Vector3(sin * 0.85f, 0.06f, cos * 0.85f), 0.16f, Palette.DarkMetal, 0.1f);
            stand.Cylinder(sin * 0.85f, cos * 0.85f, 0, 0.17f, 0.09f, 0.13f, 6, Palette.Ink);
        }
        stand.Cylinder(0, 0, 0.4f, 0.28f, 0.68f, 0.22f, 8, Palette.Metal);
        // The top at 0.78 is where both turrets put their heads.
        stand.Cylinder(0, 0, 0.68f, 0.36f, 0.78f, 0.36f, 10, Palette.Squad.Glowing(0.5f));
        return stand.Build();
    });

    private static readonly Lazy<FigureModel> Head = new(() =>
    {
        var head = new MeshBuilder();
        head.Body(Color.Hex("4E6A78"), 0.1f, new(0, 0.34f, 0.42f), new(0.2f, 0.4f, 0.5f), new(0.46f, 0.34f, 0.44f, -0.02f),
            new(0.58f, 0.2f, 0.28f, -0.06f));
        head.Box(-0.18f, 0.56f, -0.28f, 0.18f, 0.62f, 0.1f, Palette.Cream, bevel: 0.02f);
        head.Box(-0.07f, 0.33f, 0.44f, 0.07f, 0.45f, 0.5f, Palette.Squad.Glowing(1), hasBottom: true);
        head.Cylinder(0, -0.55f, 0.2f, 0.2f, 0.5f, 0.2f, 8, Palette.Leader, hasBottom: true);
        foreach (int side in BodyBuilder.Sides)
        {
            // Set anew for each side, because the first pass leaves the builder on a barrel's
            // bone.
            head.On(Bones.Pelvis)
                .Box(side * 0.38f, 0.08f, -0.22f, side * 0.56f, 0.4f, 0.34f, Palette.Cream, bevel: 0.05f, chamfer: 0.03f, hasBottom: true);
            head.Box(side * 0.56f, 0.14f, -0.1f, side * 0.575f, 0.34f, 0.2f, Palette.Leader, hasBottom: true);
            // From here on, positions are relative to the barrel's joint, which is why the bars
            // are centred on x and y 0.
            head.On(side < 0 ? LeftBarrel : RightBarrel);
            for (int i = 0; i < 3; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3);
                head.Bar(new Vector3(sin * 0.05f, cos * 0.05f, 0), new Vector3(sin * 0.05f, cos * 0.05f, 0.86f), 0.065f, Palette.DarkMetal);
            }
            using (head.At(Matrix4x4.CreateRotationX(MathF.PI / 2)))
                head.Cylinder(0, 0, 0.66f, 0.11f, 0.8f, 0.11f, 6, Palette.Ink, hasBottom: true);
        }
        var joints = new Vector3[Bones.Count];
        joints[LeftBarrel] = new Vector3(-0.16f, 0.27f, 0.4f);
        joints[RightBarrel] = new Vector3(0.16f, 0.27f, 0.4f);
        return new FigureModel("Turret", head.Build(), joints);
    });

    /// <summary>Adds the turret's parts and returns its head.</summary>
    public static SceneObject Build(SceneObject turret)
    {
        turret.AddChild("Stand", stand => stand.Add<MeshRenderer>(renderer => renderer.mesh = Stand.Value));
        return turret.AddChild("Head", head =>
        {
            head.transform.localPosition = new Vector3(0, 0.78f, 0);
            head.Add<Figure>(figure => figure.model = Head.Value);
            head.Add<Animator>(animator => animator.graph = Graph);
            // The bars end at 0.4 + 0.86 = 1.26, so bullets appear 0.04 in front of them, at the x
            // and y of the joints.
            foreach (int side in BodyBuilder.Sides)
                head.AddChild("BulletSpawnPoint", muzzle => muzzle.transform.localPosition = new Vector3(side * 0.16f, 0.27f, 1.3f));
        });
    }
}
