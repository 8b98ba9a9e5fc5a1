/*
 * Describes the poisonous cloud as one template: a dashed ring, two looping emitters for fumes and
 * bubbles, and the handler that does the damage. Reach feeds both emitters and the handler, so
 * that the visible cloud and the harmful one change together.
 */
using Grimsquad.Content.Sounds;
using Grimsquad.Enemies;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>The poisonous cloud around toxic enemies and where their spit lands.</summary>
internal static class ToxicAura
{
    private const float Reach = 2.5f;

    public static readonly Template Template = new("Toxic aura", aura =>
    {
        aura.Add<GroundRing>(static ring => (ring.color, ring.thickness, ring.shine, ring.dashes, ring.spin) =
            (Palette.Toxic.WithAlpha(0.8f), 0.07f, 0.28f, 24, 12));
        aura.Add<ParticleEmitter>(static fumes =>
        {
            // With a count of 0 nothing bursts out; the looping rate set below feeds the cloud. At
            // 11 a second and lives of up to 2 s, about 22 puffs float at once, within the limit
            // of 24.
            Effects.Burst(fumes, ParticleShape.Puff, 0, Gradient.Fading(Palette.Toxic.WithAlpha(0.16f), 0.5f), size: (0.3f, 0.55f),
                speed: (0.1f, 0.4f), spread: 180, lifetime: (1.2f, 2), growth: 1.7f, gravity: -0.03f, spin: 30);
            (fumes.rate, fumes.most, fumes.radius, fumes.isLooping, fumes.duration) = (11, 24, Reach, true, 1);
        });
        aura.Add<ParticleEmitter>(static bubbles =>
        {
            // Bubbles keep to 0.8 of the reach, a radius of 2, inside the edge of the fumes.
            Effects.Burst(bubbles, ParticleShape.Glow, 0, Gradient.Fading(Palette.Toxic.WithAlpha(0.8f), 0.5f), size: (0.06f, 0.13f),
                speed: (0.1f, 0.3f), spread: 180, lifetime: (0.6f, 1.1f), gravity: -0.08f, isAdditive: true);
            (bubbles.rate, bubbles.most, bubbles.radius, bubbles.isLooping, bubbles.duration) = (10, 20, Reach * 0.8f, true, 1);
        });
        aura.Add<Effect>(static effect => effect.staysOn = true);
        // Made before the handler, whose setup captures it.
        var burst = SpecialSounds.Burst(aura);
        aura.Add<ToxicAuraHandler>(cloud =>
        {
            // When the cloud bursts, there is still time to run out of it.
            (cloud.toxicAuraRadius, cloud.blowUpScale, cloud.auraDurationTime, cloud.damagePerSecond, cloud.blowUpDamage) = (Reach, 1.3f, 5, 6, 11);
            cloud.InitAndLoopAudioHandlerRef = burst;
        });
    });
}
