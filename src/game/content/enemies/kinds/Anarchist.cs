/*
 * Defines a kind of enemy that throws from a distance. Its two strains carry their own projectile,
 * so AddAttacks needs no branch, and Shape draws one body for both, with colours from flesh. Scarf
 * and hood must follow ZombieHead, because the builder keeps drawing on the bone selected last.
 */
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content;

/// <summary>A hooded and masked zombie that throws what it finds: bricks, or burning bottles.</summary>
internal sealed class Anarchist : EnemyKind
{
    public override Strain first { get; } =
        new(EnemyIds.ENEMY_ZOMBIE_ANARCHIST, health: 24, damage: 9,
            speed: 2.4f, xp: 42, throws: PoolIds.POOLED_BRICK_BULLET, thrown: 58);
    /// <summary>
    /// Tougher and faster than the first, but its bottle has a lower thrown value than the brick,
    /// 40 against 58.
    /// </summary>
    public override Strain second { get; } =
        new(EnemyIds.ENEMY_ZOMBIE_ANARCHIST_2, health: 40, damage: 13,
            speed: 2.6f, xp: 70, throws: PoolIds.POOLED_MOLOTOV_BOTTLE, thrown: 40);
    public override PoolIds bodies => PoolIds.POOLED_ANARCHIST_ZOMBIE_EXPLOSION;
    public override char planLetter => 'A';
    public override string hint => "HINT_THROWERS";
    public override ZombieVoice voice { get; } = new("Anarchist", pitch: 116, size: 0.98f, roughness: 0.7f, breath: 0.35f);
    public override AnimationGraph graph { get; } = CastGraphs.Zombie(Manners.Prowl, ZombieClips.ThrowBrick);

    /// <summary>
    /// At speed 9 a projectile crosses the full range of 8.5 in just under a second.
    /// </summary>
    public override void AddAttacks(SceneObject enemy, Strain strain) =>
        AttackParts.Throw(enemy, strain, range: 8.5f, pause: 3.2f, speed: 9);

    protected override void Shape(MeshBuilder body, Flesh flesh)
    {
        var hoodie = flesh.Cloth(Color.Hex("7A5AA8"), Color.Hex("5E409A"));
        var scarf = flesh.Cloth(Palette.Mustard, Palette.Cream);
        body.Arms(hoodie, hoodie, flesh.skin);
        body.Legs(flesh.Cloth(Color.Hex("6E7560"), Color.Hex("5A5468")), Palette.Ink);
        body.Hips(hoodie, 0.2f, 0.15f);
        body.Chest(hoodie, 0.27f, 0.17f);
        // The letter is on the back, 0.015 behind the chest's depth of 0.17, or the cloth would
        // hide it.
        body.Lettering("A", 0, 0.1f, -0.185f, 0.24f, Palette.Cream, weight: 1.6f);
        body.Spurs(flesh);
        body.ZombieHead(flesh);
        body.Body(scarf, 0.05f, new(-0.1f, 0.12f, 0.13f, 0.05f), new(0.03f, 0.172f, 0.185f, 0.035f), new(0.13f, 0.172f, 0.185f, 0.025f));
        // The hood is open around the face and pointed at the back.
        body.Body(hoodie.Times(1.25f), 0.06f, new(-0.08f, 0.2f, 0.14f, -0.1f),
            new(0.2f, 0.21f, 0.16f, -0.06f), new(0.38f, 0.18f, 0.19f, -0.01f), new(0.47f, 0.07f, 0.12f, -0.04f));
        // Draws the hood's tip, which narrows from 0.2 to 0.02 as it runs backwards.
        body.Bar(new Vector3(0, 0.36f, -0.12f), new Vector3(0, 0.32f, -0.38f), 0.2f, hoodie.Times(1.25f), 0.02f);
        body.On(Bones.Weapon).Box(-0.07f, -0.05f, -0.04f, 0.07f, 0.06f, 0.2f, Palette.Brick, hasBottom: true);
    }
}
