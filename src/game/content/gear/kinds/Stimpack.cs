/*
 * Describes the stimpack. Build adds the StimpackSkill and hands it two things to show while
 * boosting: the sparks and light made by AddRush, and a ring on the ground. The duration, speed
 * and cooldown upgrades are on the card, and Shape draws the syringe for display.
 */
using Grimsquad.Combat;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Content.Gear;

using static SkillUpgradeType;

internal sealed class Stimpack() : GearKind(EquipmentIds.STIMPACK)
{
    public override Skill card { get; } = Card(nameof(Stimpack), RarityIds.RARE, coins: 4000,
        (DurationIncreaseUpgrade, 6, 10), (SpeedIncreaseUpgrade, 25, 45), (CooldownUpgrade, 30, 21));

    public override (float, float) onStand => (0.45f, 0.9f);
    /// <summary>
    /// The duration equals the first number of the card's duration upgrade, 6; change both
    /// together.
    /// </summary>
    protected override EquipmentSpecs numbers => new() { poolSize = 3, Duration = 6 };

    protected override void Build(SceneObject pack) => pack.Add<StimpackSkill>(boost =>
    {
        boost.activatedSound = SoundIds.SOUND_STIMPACK_USE;
        // This is the emitter on the child named Rush, not one on the pack, so the child's height
        // and rotation apply to the sparks alone.
        boost.stimpackFx = AddRush(pack);
        boost.mark = pack.Add<GroundRing>(static ring =>
        {
            ring.color = Palette.Squad;
            (ring.radius, ring.thickness, ring.fence) = (1.05f, 0.16f, 1);
            (ring.hasEdge, ring.overBodies) = (true, 0.75f);
        });
    });

    protected override void Shape(MeshBuilder m)
    {
        // The syringe is tilted by 0.6 radians and then moved by -0.4. Its top at 1.5 lands at x =
        // 1.5 * sin 0.6 - 0.4, about 0.45, while its foot is at -0.4, so the leaning shape stays
        // roughly centred.
        using (m.At(Matrix4x4.CreateRotationZ(-0.6f) * Matrix4x4.CreateTranslation(-0.4f, 0.1f, 0)))
        {
            m.Cylinder(0, 0, 0, 0.03f, 0.2f, 0.06f, 6, Palette.Metal, hasBottom: true);
            m.Cylinder(0, 0, 0.2f, 0.25f, 0.32f, 0.25f, 8, Palette.Cream, hasBottom: true);
            m.Cylinder(0, 0, 0.3f, 0.2f, 1.1f, 0.2f, 8, Color.Hex("57C795"), Color.Hex("7FE0B4"));
            m.Cylinder(0, 0, 1.08f, 0.25f, 1.2f, 0.25f, 8, Palette.Cream, hasBottom: true);
            m.Cylinder(0, 0, 1.2f, 0.06f, 1.42f, 0.06f, 6, Palette.Metal);
            m.Cylinder(0, 0, 1.42f, 0.2f, 1.5f, 0.2f, 8, Palette.Leader, hasBottom: true);
        }
    }

    /// <summary>Sparks that trail behind a running player.</summary>
    private static ParticleEmitter AddRush(SceneObject pack) => pack.AddChild("Rush", rush =>
    {
        rush.transform.localPosition = new Vector3(0, 0.8f, 0);
        rush.transform.localRotation = Headings.ToRotation(-90, 0, 0);
        rush.Add<PointLight>(light =>
        {
            light.color = Palette.Squad;
            light.radius = 4;
            light.intensity = 3;
        });
    }).Add<ParticleEmitter>(sparks =>
    {
        Effects.Burst(sparks, ParticleShape.Spark, 0, new Gradient(Color.White, Palette.Squad, Palette.Squad.WithAlpha(0)),
            size: (0.09f, 0.15f), speed: (2.5f, 4.5f), spread: 8, lifetime: (0.3f, 0.5f));
        // Burst was given 0, so this rate supplies the sparks. With lives of up to 0.5 seconds
        // about 45 exist at once, just under the limit of 50; a higher rate or longer life needs a
        // higher limit.
        sparks.rate = 90;
        sparks.most = 50;
        sparks.isLooping = true;
        sparks.radius = 1.4f;
    });
}
