/*
 * Hangs a small fire on a piece of scenery: one child object carries a looping spark emitter, a
 * spatial sound source and the handler that is given both.
 */
using Grimsquad.Content.Sounds;
using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

/// <summary>Sparks and a crackle for whatever burns in the street.</summary>
internal static class Fires
{
    internal static readonly AudioClip[] Crackle = Variants.Make("Fire", 2, -30, Gear.Embers);

    public static void Add(SceneObject piece, Vector3 at) => piece.AddChild("Fire", fire =>
    {
        fire.transform.localPosition = at;
        var sound = fire.Add<AudioSource>(static source => (source.group, source.isSpatial) = (Groups.Small, true));
        var sparks = fire.Add<ParticleEmitter>(static spark =>
        {
            // The values set after Burst overrule whatever Burst gave the same settings.
            Effects.Burst(spark, ParticleShape.Shard, 0, Gradient.Fading(Palette.Lamp, 0.6f), size: (0.03f, 0.07f), speed: (0.5f, 1.3f), spread: 40,
                lifetime: (0.6f, 1.3f), gravity: -0.15f, spin: 200);
            (spark.rate, spark.most, spark.isLooping, spark.radius) = (9, 14, true, 0.2f);
        });
        // Comes last because it captures the sound and the emitter made above.
        fire.Add<BurningTrashFXAndSoundHandler>(burning => (burning.FireParticleSystem, burning.FireAudioSourceAndClips) = (sparks, Variants.On(sound, Crackle, softest: 0.7f)));
    });
}
