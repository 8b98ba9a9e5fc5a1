/*
 * Describes a zombie in two strains that fights from afar and draws others in. AddAttacks gives it
 * the throw, the retreat and the alert, whose distances are tuned to each other. The alert also
 * takes its icon from the enemy's status display, by the same status that the warning property
 * names. ShowHint lays out a small scene for the hint, and Shape builds the mesh with the knife on
 * the weapon bone.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>A zombie in a wide dress and an apron. It throws knives, keeps its distance and calls others with a scream.</summary>
internal sealed class Housewife : EnemyKind
{
    public override Strain first { get; } =
        new(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, health: 17, damage: 8,
            speed: 2.2f, xp: 40, throws: PoolIds.POOLED_HOUSEWIFE_KNIFE_BULLET, thrown: 32);
    /// <summary>
    /// Differs from the first in its numbers and in its pool of knives; the bodies, voice, graph
    /// and attack timings below serve both strains.
    /// </summary>
    public override Strain second { get; } =
        new(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE_2, health: 29, damage: 12,
            speed: 2.4f, xp: 66, throws: PoolIds.POOLED_HOUSEWIFE_KNIFE_BULLET_2, thrown: 46);
    public override PoolIds bodies => PoolIds.POOLED_HOUSEWIFE_ZOMBIE_EXPLOSION;
    public override char planLetter => 'H';
    public override string hint => "HINT_HOUSEWIVES";
    public override ZombieVoice voice { get; } = new("Housewife", pitch: 172, size: 0.86f, roughness: 0.5f, breath: 0.2f);
    public override AnimationGraph graph { get; } = CastGraphs.Zombie(Manners.Trip, ZombieClips.ThrowKnife);
    /// <summary>
    /// AddAttacks searches for a sign with this same status, so change the two together.
    /// </summary>
    public override Warning warning { get; } = new(AIStatus.ALERT, "!!!", Palette.Lamp, height: 0.34f);
    protected override Physique physique { get; } = new(scale: 0.98f, shoulder: 0.29f);

    public override void AddAttacks(SceneObject enemy, Strain strain)
    {
        AttackParts.Throw(enemy, strain, range: 7.5f, pause: 2.4f, speed: 10);
        // It backs off when a target is within 3.5 and makes for 6, which is still inside the
        // throwing range of 7.5, so it can go on throwing after a retreat.
        enemy.Add<RetreatAIAction>(static retreat => (retreat.retreatCheckDistance, retreat.retreatDistance) = (3.5f, 6));
        enemy.Add<AlertAIAction>(alert =>
        {
            alert.aiStatus = enemy.Get<AIStatusDisplayer>();
            // Stays null if the enemy has no status display or if no sign has this status. The
            // display has to be fetched first, on the line above.
            alert.alertIndicator = alert.aiStatus?.statusConfig.Find(static sign => sign.status == AIStatus.ALERT)?.statusIcon;
            alert.startAlertDistance = 7;
            alert.alertAuraDistance = 8;
            alert.timeToAlertOthers = 0.5f;
            alert.word = "CALLS_OTHERS";
            // The ring is made on this very enemy, which is why this lambda captures it and cannot
            // be static like the one for the retreat.
            alert.alertAura = AttackParts.AddMark(enemy, "Call", 1, Palette.Lamp.WithAlpha(0.25f), shine: 0).Get<GroundRing>();
            alert.voice = SpecialSounds.Scream(enemy);
        });
    }

    public override void ShowHint(HintScene scene, EnemyIds id)
    {
        scene.AddLeader(-3, -0.4f, 85);
        // The one body of this kind follows the id that is passed in, so each strain can show its
        // own; the four beside it are plain zombies.
        scene.AddDead(id, 265, (0.4f, -0.2f));
        scene.AddDead(EnemyIds.ENEMY_ZOMBIE_PLAIN, 270, (2.4f, 1.2f), (2.9f, -0.6f), (3.9f, 0.5f), (4.2f, -1.6f));
    }

    protected override void Shape(MeshBuilder body, Flesh flesh)
    {
        var (dress, apron) = (flesh.Cloth(Color.Hex("B5768C"), Color.Hex("94496A")), Palette.Cream);
        body.Arms(dress, flesh.skin, flesh.skin, girth: 0.85f, hasClaws: true);
        body.Legs(flesh.skin, flesh.Cloth(Color.Hex("D08A9A"), Color.Hex("C9B487")), girth: 0.85f);
        body.On(Bones.Pelvis).Body(dress, 0.12f, new(-0.42f, 0.36f, 0.34f), new(-0.1f, 0.25f, 0.22f), new(0.13f, 0.15f, 0.12f));
        // Still on the pelvis. The last number of each ring moves it forward: at height -0.1 the
        // apron reaches 0.2 + 0.04 = 0.24, just in front of the dress at 0.22.
        body.Body(apron, 0.05f, new(-0.34f, 0.2f, 0.05f, 0.3f), new(-0.1f, 0.17f, 0.04f, 0.2f), new(0.12f, 0.12f, 0.03f, 0.105f));
        body.Chest(dress, 0.24f, 0.14f);
        body.Box(-0.12f, 0, 0.1f, 0.12f, 0.34f, 0.165f, apron);
        body.Wound(flesh, 0.03f, 0.12f, 0.17f);
        foreach (int side in Sides)
            body.Bar(new Vector3(0, 0.04f, -0.16f), new Vector3(side * 0.22f, 0.12f, -0.24f), 0.05f, apron, 0.15f);
        body.Spurs(flesh, 0.24f);
        body.ZombieHead(flesh);
        var hair = flesh.Cloth(Color.Hex("6E4A48"), Color.Hex("6A6E80"));
        body.Body(hair, 0.05f, new(0.06f, 0.18f, 0.11f, -0.09f), new(0.3f, 0.19f, 0.18f, -0.02f), new(0.42f, 0.12f, 0.12f, -0.03f));
        // Curlers, pinned across
        foreach (var (y, z, width) in new[] { (0.42f, 0.06f, 0.13f),
            (0.45f, -0.07f, 0.16f), (0.36f, -0.18f, 0.15f), (0.22f, -0.2f, 0.13f) })
            body.Bar(new Vector3(-width, y, z), new Vector3(width, y, z), 0.105f, Palette.LightGlass);
        body.On(Bones.Weapon).Bar(new Vector3(0, 0, -0.08f), new Vector3(0, 0, 0.12f), 0.05f, Palette.Wood);
        // The blade is flat at x 0, so the same outline is drawn twice, with the last point on
        // either side, to be seen from both. Change both outlines together. It starts at 0.12,
        // where the handle ends.
        body.Face([new(0, -0.06f, 0.12f), new(0, 0.06f, 0.12f), new(0, 0.05f, 0.46f), new(0, -0.06f, 0.4f)], Color.Hex("D5DCE4"),
            new Vector3(-1, 0, 0.3f));
        body.Face([new(0, -0.06f, 0.12f), new(0, 0.06f, 0.12f), new(0, 0.05f, 0.46f), new(0, -0.06f, 0.4f)], Color.Hex("D5DCE4"),
            new Vector3(1, 0, 0.3f));
    }
}
