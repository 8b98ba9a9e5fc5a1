namespace Grimsquad.Content;

/// <summary>The postures and gaits of zombies. Each kind can be recognised by its gait from afar.</summary>
internal static class Manners
{
    /// <summary>Arms stretched out, falling from one foot onto the other.</summary>
    public static readonly Manner Shamble = new("shamble")
    {
        leftArm = new(-1.4f, 0, -0.1f), rightArm = new(-1.4f, 0, 0.1f), leftElbow = 0.25f, rightElbow = 0.35f, isRagged = true,
    };

    /// <summary>Bent low, with the arms thrown back.</summary>
    public static readonly Manner Sprint = new("sprint")
    {
        stride = 2.5f, seconds = 0.56f, lift = 0.4f, drop = 0.15f, spread = 0.08f, ground = 0.38f, bob = 0.06f, lean = 0.42f, hunch = 0.42f,
        sway = 0.05f, twist = 0.34f,
        head = new(-0.72f, 0, 0), leftArm = new(0.95f, 0, -0.35f), rightArm = new(0.95f, 0, 0.35f), leftElbow = 0.5f,
        rightElbow = 0.5f, armSwing = 0.45f,
    };

    /// <summary>Giant runners: on all fours like an ape.</summary>
    public static readonly Manner Lope = Sprint with
    {
        name = "lope", lift = 0.25f, drop = 0.2f, spread = 0.2f, bob = 0.1f, lean = 0.6f, hunch = 0.5f, sway = 0.08f, twist = 0.2f,
        head = new(-0.9f, 0, 0), leftArm = new(-1.15f, 0, -0.25f), rightArm = new(-1.15f, 0, 0.25f), leftElbow = 0.15f, rightElbow = 0.15f,
        armSwing = 0.7f,
    };

    /// <summary>Belly first, rocking on stiff legs.</summary>
    public static readonly Manner Waddle = new("waddle")
    {
        stride = 1.12f, seconds = 0.7f, lift = 0.09f, drop = 0.04f, spread = 0.19f, bob = 0.02f, lean = -0.05f, hunch = 0.02f,
        sway = 0.15f, twist = 0.2f,
        head = new(0.1f, 0, 0), leftArm = new(-0.45f, 0, -0.6f), rightArm = new(-0.45f, 0, 0.6f), leftElbow = 0.7f,
        rightElbow = 0.7f, armSwing = 0.2f,
    };

    /// <summary>Rolling shoulders, with the right hand drawn back for a throw.</summary>
    public static readonly Manner Prowl = new("prowl")
    {
        stride = 1.7f, seconds = 0.71f, drop = 0.12f, spread = 0.14f, lean = 0.2f, hunch = 0.38f, twist = 0.3f, sway = 0.07f,
        head = new(-0.4f, 0, 0), leftArm = new(-0.9f, 0, -0.2f), rightArm = new(0.25f, 0, 0.9f), leftElbow = 0.9f, rightElbow = 1.7f,
        armSwing = 0.18f, weapon = new(0.4f, 0, 0),
    };

    /// <summary>Quick small steps, very upright, with the knife held high.</summary>
    public static readonly Manner Trip = new("trip")
    {
        stride = 0.9f, seconds = 0.41f, lift = 0.1f, drop = 0.03f, spread = 0.08f, bob = 0.02f, lean = 0.03f, hunch = 0.06f,
        sway = 0.1f, twist = 0.12f,
        head = new(0, 0, 0.3f), leftArm = new(-1.2f, 0, -0.15f), rightArm = new(-1.9f, 0, 0.35f), leftElbow = 0.5f, rightElbow = 1.1f,
        armSwing = 0.08f, weapon = new(0.9f, 0, 0),
    };

    /// <summary>Heavy boots, with the axe dragging behind.</summary>
    public static readonly Manner Trudge = new("trudge")
    {
        stride = 1.7f, seconds = 0.85f, lift = 0.17f, drop = 0.09f, spread = 0.17f, bob = 0.05f, lean = 0.08f, hunch = 0.3f,
        sway = 0.12f, twist = 0.22f,
        head = new(-0.25f, 0, 0), leftArm = new(-0.5f, 0, -0.35f), rightArm = new(0.45f, 0, 0.35f), leftElbow = 0.6f, rightElbow = 0.15f,
        armSwing = 0.2f, weapon = new(2.5f, 0, 0),
    };

    /// <summary>Bent under a load, with the bomb in the outstretched hand.</summary>
    public static readonly Manner Stagger = new("stagger")
    {
        stride = 1.65f, seconds = 0.69f, lift = 0.13f, drop = 0.13f,
        spread = 0.17f, lean = 0.22f, hunch = 0.45f, sway = 0.14f, twist = 0.14f,
        head = new(-0.5f, 0, 0), leftArm = new(-0.3f, 0, -0.7f), rightArm = new(-1.1f, 0, 0.25f), leftElbow = 0.5f,
        rightElbow = 0.5f, armSwing = 0.2f,
    };

    /// <summary>On the toes, jerking from side to side, with the chain swinging.</summary>
    public static readonly Manner Strut = new("strut")
    {
        stride = 1.75f, seconds = 0.6f, lift = 0.24f, drop = 0.06f, spread = 0.1f, ground = 0.5f, bob = 0.06f, lean = -0.04f, hunch = 0.12f,
        sway = 0.12f, twist = 0.42f,
        head = new(0.05f, 0, 0), leftArm = new(-0.3f, 0, -0.75f), rightArm = new(-0.3f, 0, 0.75f), leftElbow = 0.8f, rightElbow = 0.6f,
        armSwing = 0.6f, weapon = new(0.7f, 0, 0),
    };

    /// <summary>Giant punks: with the chest out, and the chain held high.</summary>
    public static readonly Manner Swagger = Strut with
    {
        name = "swagger", spread = 0.2f, sway = 0.2f, twist = 0.3f, lean = -0.1f, hunch = -0.02f,
        leftArm = new(0.1f, 0, -0.9f), leftElbow = 1.2f, rightArm = new(-2.5f, 0, 0.7f), rightElbow = 0.5f, armSwing = 0.2f,
        weapon = new(0.2f, 0, 0),
    };

    /// <summary>Low and wide, with bent knees.</summary>
    public static readonly Manner Barge = new("barge")
    {
        stride = 1.65f, seconds = 0.63f, lift = 0.14f, drop = 0.2f, spread = 0.22f, lean = 0.35f, hunch = 0.42f, sway = 0.1f, twist = 0.3f,
        head = new(-0.6f, 0, 0), leftArm = new(-0.25f, 0, -0.55f), rightArm = new(-0.25f, 0, 0.55f), leftElbow = 1.1f,
        rightElbow = 1.1f, armSwing = 0.3f,
    };

    /// <summary>The same at full speed, head first.</summary>
    public static readonly Manner Charge = Barge with
    {
        name = "charge", stride = 3, seconds = 0.46f, lift = 0.32f, ground = 0.4f, bob = 0.07f, lean = 0.5f, hunch = 0.55f, armSwing = 0.7f,
        leftArm = new(0.1f, 0, -0.5f), rightArm = new(0.1f, 0, 0.5f), leftElbow = 1.6f, rightElbow = 1.6f,
    };
}
