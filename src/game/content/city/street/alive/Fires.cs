using Grimsquad.Content.Sounds;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

/// <summary>Sparks and a crackle for whatever burns in the street.</summary>
internal static class Fires
{
    internal static readonly AudioClip[] Crackle = Variants.Make("Fire", 2, -30, Gear.Embers);

    public static void Add(SceneObject piece, Vector3 at) => piece.AddChild("Fire", fire =>
    {
        fire.transform.localPosition = at;
        fire.Add<StaysApart>();
        var sound = fire.Add<AudioSource>(static source => (source.group, source.isSpatial) = (Groups.Small, true));
        var sparks = fire.Add<ParticleEmitter>(static spark =>
        {
            Effects.Burst(spark, ParticleShape.Shard, 0, Gradient.Fading(Palette.Lamp, 0.6f), size: (0.03f, 0.07f), speed: (0.5f, 1.3f), spread: 40,
                lifetime: (0.6f, 1.3f), gravity: -0.15f, spin: 200);
            (spark.rate, spark.most, spark.isLooping, spark.radius, spark.isReal) = (9, 14, true, 0.2f, true); // whoever pauses still sees it burn
        });
        var flares = fire.Add<VFX_lavaSplashGenerator>(flares => (flares.lavaSplashEffect, flares.minDelay, flares.maxDelay) = ([AddFlare(fire, 6, 0.14f), AddFlare(fire, 10, 0.2f)], 3, 10));
        fire.Add<BurningTrashFXAndSoundHandler>(burning => (burning.FireParticleSystem, burning.Flares, burning.FireAudioSourceAndClips) = (sparks, flares, Variants.On(sound, Crackle, softest: 0.7f)));
    });

    /// <summary>Something in it catches.</summary>
    private static SceneObject AddFlare(SceneObject fire, int flames, float size) => fire.AddChild("Flare", flare =>
    {
        flare.SetActive(false);
        flare.transform.localRotation = Headings.ToRotation(-90, 0, 0);
        flare.Add<ParticleEmitter>(flame => Effects.Burst(flame, ParticleShape.Puff, flames, new Gradient(Palette.Lamp, Palette.Leader, Palette.Plum.WithAlpha(0)),
            size: (size * 0.6f, size), speed: (0.8f, 2), spread: 30, lifetime: (0.4f, 0.8f), growth: 0.5f, gravity: -0.3f, spin: 120));
        flare.Add<Effect>();
    });
}
