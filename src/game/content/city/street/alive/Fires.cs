/*
 * Adds a "Fire" child to a burning piece, with lasting flames, a crackling sound and bursts of
 * larger flames. Add makes the sound, the flames and the flares first, because the handler added
 * last needs references to them. AddFlare prepares the bursts as inactive children, which the
 * splash generator holds as its effects.
 */
using Grimsquad.Content.Sounds;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

/// <summary>Flames and sounds of fires in the street.</summary>
internal static class Fires
{
    /// <summary>
    /// Made once and shared by the fires, as is usual for static fields.
    /// </summary>
    internal static readonly AudioClip[] Crackle = Variants.Make("Fire", 2, -30, GearSounds.Embers);

    public static void Add(SceneObject piece, Vector3 at) => piece.AddChild("Fire", fire =>
    {
        fire.transform.localPosition = at;
        fire.Add<StaysApart>();
        var sound = fire.Add<AudioSource>(static source => (source.group, source.isSpatial) = (SoundGroups.Small, true));
        var flames = Effects.AddFlames(fire, radius: 0.2f, rate: 24, height: 0.8f);
        foreach (var tongues in flames)
            tongues.isReal = true; // keeps burning during a pause
        var flares = fire.Add<VFX_lavaSplashGenerator>(flares =>
        {
            // A small burst of 6 flames and a larger one of 10.
            flares.lavaSplashEffect = [AddFlare(fire, 6, 0.14f), AddFlare(fire, 10, 0.2f)];
            flares.minDelay = 3;
            flares.maxDelay = 10;
        });
        fire.Add<BurningTrashFXAndSoundHandler>(burning =>
        {
            burning.FireParticleSystem = flames[0];
            burning.Flares = flares;
            burning.FireAudioSourceAndClips = Variants.On(sound, Crackle, softest: 0.7f);
        });
    });

    /// <summary>A short burst of flames.</summary>
    private static SceneObject AddFlare(SceneObject fire, int flames, float size) => fire.AddChild("Flare", flare =>
    {
        // Starts switched off, so that no burst shows when the fire is made.
        flare.SetActive(false);
        flare.transform.localRotation = Headings.ToRotation(-90, 0, 0);
        // The last colour is transparent, so flames fade instead of vanishing at once. Negative
        // gravity makes them rise.
        flare.Add<ParticleEmitter>(flame =>
            Effects.Burst(flame, ParticleShape.Flame, flames,
                new Gradient((0, Palette.Lamp), (0.55f, Palette.Orange), (1, Palette.Plum.WithAlpha(0))),
            size: (size * 0.6f, size), speed: (0.8f, 2), spread: 30, lifetime: (0.4f, 0.8f), growth: 0.5f, gravity: -0.3f, spin: 120));
        flare.Add<Effect>();
    });
}
