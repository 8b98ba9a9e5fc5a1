/*
 * Describes the plain zombie in two strains and three outfits. GetShape picks the outfit from the
 * number of the individual. The three shape methods first call Dress, which builds the body they
 * share and leaves the chest chosen; they then add clothes there and go on to the head. Only the
 * second strain gets an extra attack, and Grow adds armour to what the base class gives a giant.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content;

/// <summary>
/// The plain zombies: clerks, mechanics and students in everyday clothes. Their shirts are tinted, so that a crowd looks varied.
/// </summary>
internal sealed class Townspeople : EnemyKind
{
    /// <summary>What is tinted, and what is made of leather.</summary>
    private static readonly Color Linen = Color.Hex("DEDCD6"), Leather = Color.Hex("6B5C58");

    /// <summary>
    /// Reveller uses this voice as well, so a change is heard in both.
    /// </summary>
    public static readonly ZombieVoice Voice = new("Townsman", pitch: 88, size: 1.02f, roughness: 0.45f, breath: 0.22f);

    public override Strain first { get; } = new(EnemyIds.ENEMY_ZOMBIE_PLAIN, health: 20, damage: 7, speed: 1.9f, xp: 30);
    public override Strain second { get; } = new(EnemyIds.ENEMY_ZOMBIE_PLAIN_2, health: 34, damage: 9, speed: 2.1f, xp: 50);
    public override char planLetter => 'W';
    public override ZombieVoice voice => Voice;
    public override AnimationGraph graph { get; } = CastGraphs.Zombie(Manners.Shamble, ZombieClips.Claw);

    public override void AddAttacks(SceneObject enemy, Strain strain)
    {
        // The first strain gets no sprint at all; the condition below is only for the second.
        if (strain == first)
            return;
        // One in four can sprint; nothing tells which.
        enemy.Add<SpurtAIAction>(static spurt => spurt.condition = new AIConditionsGroup
        {
            conditions = [new AIChanceCondition { share = 0.25f }, new AIDistanceToTargetCondition { distanceToTarget = 5 }],
        });
    }

    /// <summary>Its giants are violet brutes, whose clothes hardly show any more.</summary>
    public override float violetAsGiant => 0.8f;

    public override void Grow(MeshBuilder giant, float shoulder)
    {
        // Keeps what the base class adds for giants and puts the armour on afterwards, whereas
        // Punk and Runner replace it all.
        base.Grow(giant, shoulder);
        giant.Armour();
    }

    /// <summary>
    /// Number 6 gives the clerk, 7 the mechanic and 8 the student, so neighbouring numbers look
    /// different. A negative remainder falls to the student, so no number fails.
    /// </summary>
    protected override Action<MeshBuilder, Flesh> GetShape(int individual) => (individual % 3) switch
    {
        0 => Shape,
        1 => ShapeMechanic,
        _ => ShapeStudent,
    };

    /// <summary>A clerk.</summary>
    protected override void Shape(MeshBuilder body, Flesh flesh)
    {
        // Has to come first: it leaves the chest chosen, and the wound and the tie are placed
        // without naming a bone.
        Dress(body, flesh, flesh.Cloth(Color.Hex("4D5273"), Color.Hex("3A3550")), Linen);
        body.Wound(flesh, -0.09f, 0.1f, 0.155f);
        var tie = Color.Hex("9C4A3C");
        body.Face([new(0, 0.08f, 0.18f), new(0.045f, 0.14f, 0.175f), new(0.025f, 0.45f, 0.14f), new(-0.025f, 0.45f, 0.14f),
            new(-0.045f, 0.14f, 0.175f)], tie, new Vector3(0, 0.2f, -1));
        // Comes last because it moves on to the head; a chest part added after it would land
        // there.
        Crop(body, Color.Hex("4A3550"));
    }

    private static void ShapeMechanic(MeshBuilder body, Flesh flesh)
    {
        var denim = flesh.Cloth(Color.Hex("6A5560"), Color.Hex("453D5C"));
        // Passing the skin as the sleeve gives bare arms, which Dress then leaves untinted.
        Dress(body, flesh, denim, flesh.skin);
        foreach (int side in BodyBuilder.Sides)
            body.Box(side * 0.08f, 0, -0.165f, side * 0.15f, 0.52f, 0.165f, denim, bevel: 0.02f);
        body.Box(-0.15f, -0.02f, 0.13f, 0.15f, 0.22f, 0.175f, denim);
        // Stands 0.01 in front of the bib, and is lighter, so that the pocket can be told apart.
        body.Box(-0.06f, 0.06f, 0.17f, 0.06f, 0.15f, 0.185f, denim.Times(1.3f));
        // A woollen cap
        body.On(Bones.Head)
            .Body(Color.Hex("5E93A3"), 0.05f, new(0.22f, 0.18f, 0.17f, -0.01f),
                new(0.3f, 0.18f, 0.175f, -0.01f), new(0.44f, 0.1f, 0.1f, -0.02f));
    }

    private static void ShapeStudent(MeshBuilder body, Flesh flesh)
    {
        Dress(body, flesh, flesh.Cloth(Color.Hex("3F5A66"), Color.Hex("33405C")), Linen);
        body.Box(-0.26f, 0.18f, -0.165f, 0.26f, 0.25f, 0.165f, Palette.Cream.Times(0.7f));
        // The satchel hangs from one strap.
        body.Box(-0.2f, 0, -0.32f, 0.12f, 0.3f, -0.15f, Leather, bevel: 0.03f);
        var hair = Color.Hex("3E3F58");
        body.On(Bones.Head).Body(hair, 0.05f, new(0.1f, 0.175f, 0.09f, -0.1f),
            new(0.3f, 0.185f, 0.17f, -0.02f), new(0.41f, 0.12f, 0.13f, -0.02f));
        // Still on the head: a second piece that hangs behind, down to -0.14, below the first,
        // which starts at 0.1.
        body.Body(hair, 0.03f, new(-0.14f, 0.12f, 0.05f, -0.15f), new(0.15f, 0.15f, 0.06f, -0.15f));
    }

    private static void Dress(MeshBuilder body, Flesh flesh, Color trousers, Color sleeve)
    {
        // Sleeves of cloth are tinted along with the shirt below, while bare skin is not. The
        // comparison is by colour, so a sleeve of exactly the skin's colour counts as bare.
        body.Arms(sleeve, flesh.skin, flesh.skin, hasClaws: true, isTinted: sleeve != flesh.skin);
        body.Legs(trousers, Palette.Plum.Times(0.8f));
        body.Hips(trousers);
        body.Chest(Linen, isTinted: true);
        body.Spurs(flesh);
        body.ZombieHead(flesh);
        body.On(Bones.Chest);
    }

    private static void Crop(MeshBuilder body, Color hair) =>
        body.On(Bones.Head).Body(hair, 0.05f, new(0.22f, 0.172f, 0.13f, -0.05f),
            new(0.36f, 0.16f, 0.16f, -0.01f), new(0.43f, 0.1f, 0.1f, -0.02f));
}
