/*
 * Defines the enemy that charges. AddAttacks adjusts the melee handler, makes the enemy a swarm's
 * leader and adds the charge with its signs, particles and sounds; both strains get the same set,
 * scaled by their damage. ShowHint lays out the scene that explains the enemy, and Shape draws the
 * body, the chest's parts before those of the head.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Enemies;

namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>
/// A zombie with a helmet and huge shoulder pads, the leader of a swarm. It charges straight at its target, and is dazed after it.
/// </summary>
internal sealed class Footballer : EnemyKind
{
    public override Strain first { get; } = new(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, health: 62, damage: 18, speed: 2.6f, xp: 85);
    public override Strain second { get; } = new(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER_2, health: 104, damage: 24, speed: 2.8f, xp: 140);
    public override PoolIds bodies => PoolIds.POOLED_FOOTBALLER_ZOMBIE_EXPLOSION;
    public override string hint => "HINT_FOOTBALLERS";
    public override bool needsTrick => true;
    public override bool searchesAllRound => true;
    public override ZombieVoice voice { get; } = new("Footballer", pitch: 56, size: 1.2f, roughness: 0.65f, breath: 0.2f);
    public override AnimationGraph graph { get; } = CastGraphs.Zombie(Manners.Barge, ZombieClips.Bash);
    public override Warning warning { get; } = new(AIStatus.SPECIAL_ATTACK, "!!", Palette.Hostile);
    protected override Physique physique { get; } = new(scale: 1.1f, shoulder: 0.4f, hip: 0.14f);

    public override void AddAttacks(SceneObject enemy, Strain strain)
    {
        // The handler has to be on the enemy already, or the next line throws.
        var attack = enemy.Get<AIAttackHandler>()!;
        (attack.meleeDelayBetweenAttacks, attack.meleeAttackRange) = (1.8f, 1.3f);
        enemy.Add<SwarmEnemyHandler>(); // larger than the others in its first life, and with a skull above its head
        enemy.Add<ChargeAIAction>(charge =>
        {
            // A charge hits harder than a blow: 18 becomes 21.6 for the first strain, 24 becomes
            // 28.8 for the second.
            charge.ChargeDamage = strain.damage * 1.2f;
            // The phases are 0.75 s of preparation, the charge, and 2.5 s of daze. The particles
            // below go with them: the lane before, dust during and stars after the charge.
            charge.PreChargeTime = 0.75f;
            charge.ChargeStunTime = 2.5f;
            charge.NextChargeDelayTime = 4;
            charge.PreChargePartileToEnable = AttackParts.AddLane(enemy);
            charge.WarnPartileToEnable = AttackParts.AddMark(enemy, "Warning", 0.75f, Palette.Giant);
            charge.ChargePartileToEnable = AttackParts.AddChargeDust(enemy);
            charge.StunPartileToEnable = AttackParts.AddStars(enemy);
            charge.PreChargeAudioSource = SpecialSounds.Bellow(enemy);
            charge.ChargeSoundMethodToCall = SpecialSounds.Stampede(enemy);
        });
        AttackParts.BurstOnDeath(enemy);
    }

    /// <summary>
    /// Places the leader, the taxi and the dead footballer in a row at -3.4, -0.4 and 2.6, with the
    /// taxi in between. The id decides which strain lies there.
    /// </summary>
    public override void ShowHint(HintScene scene, EnemyIds id)
    {
        scene.AddLeader(-3.4f, 0.2f, 90);
        scene.AddTaxi(-0.4f, 0);
        scene.AddDead(id, 268, 2.6f, 0.2f, size: 1.25f);
    }

    protected override void Shape(MeshBuilder body, Flesh flesh)
    {
        var jersey = flesh.Cloth(Color.Hex("5A6650"), Color.Hex("44553A"));
        var trim = flesh.Cloth(Palette.Cream, Palette.Mustard);
        body.Arms(jersey, flesh.skin, trim, girth: 1.2f);
        body.Legs(trim, Palette.Ink, girth: 1.2f, shin: jersey);
        body.Hips(trim, 0.22f, 0.16f);
        body.Chest(jersey, 0.33f, 0.19f);
        // On the back, 0.01 behind the chest's depth of 0.19; the number tells the strains apart.
        body.Lettering(flesh.isSecond ? "66" : "13", 0, 0.08f, -0.2f, 0.24f, trim, weight: 1.7f);
        // The pads stand out over the arms.
        body.Body(jersey.Times(1.12f), 0.1f, new(0.34f, 0.5f, 0.23f, -0.01f),
            new(0.45f, 0.47f, 0.24f, -0.01f), new(0.58f, 0.26f, 0.16f, -0.01f));
        foreach (int side in Sides)
            body.Box(side * 0.32f, 0.36f, -0.245f, side * 0.39f, 0.52f, 0.225f, trim, bevel: 0.02f, hasBottom: true);
        body.Spurs(flesh, 0.4f);
        body.ZombieHead(flesh);
        // The lower rim is shifted back to leave the face open: its front is at 0.14 - 0.08 =
        // 0.06, against 0.2 at the brow.
        body.Body(jersey, 0.08f, new(0.02f, 0.2f, 0.14f, -0.08f), new(0.2f, 0.225f, 0.2f, -0.03f), new(0.36f, 0.2f, 0.21f, -0.01f),
            new(0.46f, 0.1f, 0.11f, -0.02f));
        // The stripe reaches 0.48, above the helmet's 0.46, and 0.02 beyond its back, or the shell
        // would swallow it.
        body.Box(-0.045f, 0.3f, -0.24f, 0.045f, 0.48f, 0.19f, trim, bevel: 0.03f);
        // The face guard has two bars, at heights 0.02 and 0.1. Each comes forward from both sides
        // to 0.28, where a crossbar, 0.01 longer at either end, closes the corners.
        foreach (float y in new[] { 0.02f, 0.1f })
        {
            body.Bar(new Vector3(-0.19f, y + 0.02f, 0.06f), new Vector3(-0.1f, y, 0.28f), 0.035f, trim);
            body.Bar(new Vector3(0.19f, y + 0.02f, 0.06f), new Vector3(0.1f, y, 0.28f), 0.035f, trim);
            body.Bar(new Vector3(-0.11f, y, 0.28f), new Vector3(0.11f, y, 0.28f), 0.035f, trim);
        }
    }
}
