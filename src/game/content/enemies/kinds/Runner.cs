using Grimsquad.Combat;
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content;

/// <summary>A thin zombie in a dark red hood, which shows from afar that it is fast. It strikes without stopping.</summary>
internal sealed class Runner : EnemyKind
{
    private static readonly ChaseAIAction.RunningStyle PackMovement = EnemyTemplate.CrowdMovement with
    {
        leastSpeed = 0.94f, mostSpeed = 1.04f, leastLead = 2,
        mostLead = 5,
    };

    public override Strain first { get; } = new(EnemyIds.ENEMY_ZOMBIE_RUNNER, health: 14, damage: 10, speed: 4.8f, xp: 32);
    public override Strain second { get; } = new(EnemyIds.ENEMY_ZOMBIE_RUNNER_2, health: 24, damage: 15, speed: 4.7f, xp: 52);
    public override char planLetter => 'R';
    public override string hint => "HINT_RUNNERS";
    public override ZombieVoice voice { get; } = new("Runner", pitch: 150, size: 0.93f, roughness: 0.75f, breath: 0.55f);
    public override AnimationGraph graph { get; } = CastGraphs.Zombie(Manners.Sprint, ZombieClips.Claw, giant: Manners.Lope);
    protected override Physique physique { get; } = new(shoulder: 0.29f, hip: 0.09f);

    public override void AddAttacks(SceneObject enemy, Strain strain)
    {
        enemy.Get<Agent>()!.acceleration = 12; // shots slow it down, and it is soon as fast as before
        var attack = enemy.Get<AIAttackHandler>()!;
        attack.allowAttackWhileRunning = true;
        attack.meleeDelayBetweenAttacks = 1.1f;
        attack.meleeAttackSpeedModifier = 1.25f;
        enemy.Get<ChaseAIAction>()!.plain = PackMovement;
        // Players took the first one, which came from behind, for a friend.
        enemy.Add<Warcry>(cry => cry.voice = SpecialSounds.Yelp(enemy));
        // They sprint only after running targets, so it is safe to stand and shoot.
        enemy.Add<SpurtAIAction>(static spurt =>
        {
            spurt.speedFactor = 1.35f;
            spurt.condition = new AIConditionsGroup
            {
                conditions = [new AIDistanceToTargetCondition { distanceToTarget = 7 }, new AITargetRunsCondition()],
            };
        });
    }

    public override void ShowHint(HintScene scene, EnemyIds id)
    {
        scene.AddLeader(-2.6f, 0.2f, 95);
        scene.AddDead(id, 270, (0.6f, 0.4f), (1.6f, -0.9f));
        scene.AddDead(EnemyIds.ENEMY_ZOMBIE_PLAIN, 265, (3.6f, 0.8f), (4.2f, -0.6f), (4, -1.8f));
    }

    /// <summary>Fins on its back, a hood that flies behind it, and claws that reach to the ground.</summary>
    public override void Grow(MeshBuilder giant, float shoulder)
    {
        var hood = Color.Hex("8E2F4A");
        giant.On(Bones.Chest);
        for (int i = 0; i < 5; i++)
            giant.Bar(new Vector3(0, 0.02f + i * 0.11f, -0.1f), new Vector3(0, 0.16f + i * 0.17f, -0.62f + 0.05f * Math.Abs(i - 2)), 0.14f,
                i % 2 == 0 ? hood : Palette.Giant.Glowing(0.8f), 0.015f);
        giant.On(Bones.Head);
        for (int i = -1; i < 2; i++)
            giant.Bar(new Vector3(i * 0.11f, 0.3f, -0.05f), new Vector3(i * 0.34f, 0.44f - 0.1f * Math.Abs(i), -0.72f), 0.19f,
                hood, 0.015f);
        foreach (int side in BodyBuilder.Sides)
        {
            giant.On(BodyBuilder.Forearm(side));
            for (int i = -1; i < 2; i++)
                giant.Bar(new Vector3(i * 0.06f, -0.34f, 0.03f), new Vector3(i * 0.11f, -0.82f, 0.14f), 0.075f, Palette.Cream, 0.012f);
        }
    }

    protected override void Shape(MeshBuilder body, Flesh flesh)
    {
        var hood = flesh.Cloth(Color.Hex("743048"), Color.Hex("5E2945")); // darker than the red of enemies who are about to strike
        flesh = flesh with { skin = flesh.Cloth(Color.Hex("C9B0A0"), Color.Hex("A9A3B8")), eyes = Color.Hex("FF4A5E") };
        var trousers = flesh.Cloth(Palette.Ink, Palette.Plum);
        body.Arms(hood, flesh.skin, flesh.skin, girth: 0.82f, hasClaws: true);
        body.Legs(trousers, Palette.Cream, girth: 0.82f);
        body.Hips(trousers, 0.15f, 0.11f);
        body.Chest(hood, 0.25f, 0.13f);
        body.Box(-0.255f, 0.3f, -0.14f, 0.255f, 0.36f, 0.14f, Palette.Cream, chamfer: 0.03f);
        // The spine shows through the back.
        for (int i = 0; i < 4; i++)
            body.Body(Palette.Cream, 0, new(0.06f + i * 0.1f, 0.03f, 0.03f, -0.14f), new(0.12f + i * 0.1f, 0.012f, 0.012f, -0.2f));
        body.Spurs(flesh, 0.24f);
        body.ZombieHead(flesh);
        body.Body(hood.Times(1.1f), 0.05f, new(-0.06f, 0.17f, 0.12f, -0.09f),
            new(0.2f, 0.2f, 0.16f, -0.05f), new(0.4f, 0.15f, 0.16f, -0.03f), new(0.47f, 0.04f, 0.1f, -0.06f));
        for (int i = -1; i < 2; i++)
            body.Bar(new Vector3(i * 0.07f, 0.4f, -0.05f), new Vector3(i * 0.12f, 0.56f, -0.24f), 0.07f, hood, 0.01f);
    }
}
