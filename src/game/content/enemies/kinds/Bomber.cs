/*
 * Defines the enemy that throws bombs and also bursts when it dies. Both strains get the same
 * attacks and differ in the bomb and the numbers that their Strain carries. Shape draws on the
 * bone selected last, so its order matters: bib, keg and fuse on the chest, the hat after the
 * head, the bomb on the weapon bone.
 */
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>A demolition worker with a keg of powder on the back, who throws bombs. Those of the second strain freeze.</summary>
internal sealed class Bomber : EnemyKind
{
    public override Strain first { get; } =
        new(EnemyIds.ENEMY_ZOMBIE_BOMBER, health: 36, damage: 10,
            speed: 2.4f, xp: 75, throws: PoolIds.POOLED_BOMBER_BOMB, thrown: 30);
    public override Strain second { get; } =
        new(EnemyIds.ENEMY_ZOMBIE_BOMBER_2, health: 60, damage: 14,
            speed: 2.6f, xp: 125, throws: PoolIds.POOLED_BOMBER_FROST_BOMB, thrown: 20);
    public override PoolIds bodies => PoolIds.POOLED_BOMBER_ZOMBIE_EXPLOSION;
    public override string hint => "HINT_BOMBERS";
    public override ZombieVoice voice { get; } = new("Bomber", pitch: 70, size: 1.1f, roughness: 0.6f, breath: 0.3f) { wetness = 0.25f };
    public override AnimationGraph graph { get; } = CastGraphs.Zombie(Manners.Stagger, ZombieClips.Throw);
    protected override Physique physique { get; } = new(scale: 1.02f, shoulder: 0.34f, hip: 0.13f);

    public override void AddAttacks(SceneObject enemy, Strain strain)
    {
        // Speed 7 over a range of 7 gives a flight of about 1 s; the strain says which bomb flies.
        AttackParts.Throw(enemy, strain, range: 7, pause: 4, speed: 7);
        AttackParts.BurstOnDeath(enemy);
    }

    protected override void Shape(MeshBuilder body, Flesh flesh)
    {
        var overall = flesh.Cloth(Color.Hex("57718C"), Color.Hex("456596"));
        var keg = flesh.Cloth(Color.Hex("6F6157"), Palette.DarkMetal);
        var spark = Palette.Lamp.Glowing(1);
        body.Arms(flesh.skin, flesh.skin, flesh.skin, girth: 1.15f);
        body.Legs(overall, Color.Hex("55483F"), girth: 1.1f);
        body.Hips(overall, 0.23f, 0.19f);
        body.On(Bones.Chest).Body(flesh.skin, 0.07f, new(-0.02f, 0.24f, 0.19f, 0.02f),
            new(0.2f, 0.26f, 0.21f, 0.02f), new(0.42f, 0.28f, 0.16f), new(0.52f, 0.15f, 0.11f));
        // The belly's front is at 0.21 + 0.02 = 0.23, so the bib, which ends at 0.25, stands out
        // by 0.02.
        body.Box(-0.17f, -0.02f, 0.15f, 0.17f, 0.26f, 0.25f, overall, bevel: 0.02f);
        foreach (int side in Sides)
            body.Bar(new Vector3(side * 0.13f, 0.2f, 0.22f), new Vector3(side * 0.14f, 0.5f, 0.02f), 0.05f, overall.Times(1.2f));
        // The keg lies across the back, so that it is visible from above.
        using (body.At(Matrix4x4.CreateRotationZ(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 0.34f, -0.36f)))
        {
            // The keg is drawn upright around y = 0; the matrix first lays it on its side, then
            // moves it behind the chest. In the other order the turn would swing it around the
            // bone's origin. Two halves that meet at radius 0.22 give it its bulge.
            body.Cylinder(0, 0, -0.34f, 0.17f, 0, 0.22f, 8, keg, hasBottom: true);
            body.Cylinder(0, 0, 0, 0.22f, 0.34f, 0.17f, 8, keg);
            // The hoops lie at -0.2 to -0.13 and, mirrored, at 0.13 to 0.2. The keg's radius there
            // is 0.201 at most, so hoops of 0.215 show.
            foreach (float y in new[] { -0.2f, 0.13f })
                body.Cylinder(0, 0, y, 0.215f, y + 0.07f, 0.215f, 8, Palette.DarkMetal, hasBottom: true);
        }
        // Outside the using block the chest's own axes hold again. The keg's top is at about 0.54
        // here, so the fuse starts inside it at 0.52.
        body.Bar(new Vector3(0.1f, 0.52f, -0.36f), new Vector3(0.2f, 0.72f, -0.3f), 0.03f, Palette.Cream);
        body.Blob(new Vector3(0.21f, 0.75f, -0.3f), new Vector3(0.06f), spark, spark);
        body.Spurs(flesh, 0.3f);
        body.ZombieHead(flesh);
        // Hard hat with a lamp
        var hat = flesh.Cloth(Color.Hex("A9B4B8"), Color.Hex("6E7488"));
        body.Body(hat, 0.07f, new(0.24f, 0.19f, 0.2f), new(0.36f, 0.17f, 0.18f), new(0.43f, 0.09f, 0.1f));
        body.Box(-0.17f, 0.23f, 0.1f, 0.17f, 0.26f, 0.28f, hat, chamfer: 0.06f, hasBottom: true);
        body.Box(-0.05f, 0.29f, 0.17f, 0.05f, 0.38f, 0.235f, spark, hasBottom: true);
        // A bomb for the hand; its fuse and spark below rely on the weapon bone selected here.
        body.On(Bones.Weapon).Blob(new Vector3(0, 0.02f, 0.1f), new Vector3(0.15f), Palette.Ink, Palette.DarkMetal, roughness: 0);
        body.Bar(new Vector3(0, 0.12f, 0.14f), new Vector3(0.02f, 0.24f, 0.2f), 0.035f, Palette.Cream);
        body.Blob(new Vector3(0.02f, 0.26f, 0.21f), new Vector3(0.05f), spark, spark);
    }
}
