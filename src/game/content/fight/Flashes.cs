/*
 * Builds a template for the flash at a gun's muzzle from an optional star, a soft glow and a lamp
 * that fades within a tenth of a second, with size, colour and brightness taken from the arguments
 * of its one method.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>Muzzle flashes.</summary>
internal static class Flashes
{
    /// <param name="size">Size of the star-shaped flash; 0 for none.</param>
    public static Template Make(float size, Color color, float light) => new("Muzzle flash", flash =>
    {
        if (size > 0)
        {
            flash.Add<ParticleEmitter>(star =>
            {
                Effects.Burst(star, ParticleShape.Flash, 1, color, size: (size * 0.85f, size * 1.15f), lifetime: 0.05f);
                star.isLocal = true;
            });
        }
        flash.Add<ParticleEmitter>(glow =>
        {
            // The added 0.5 keeps the glow visible at size 0, when the star is skipped.
            Effects.Burst(glow, ParticleShape.Glow, 1, Gradient.Fading(color.WithAlpha(0.45f)),
                size: 0.5f + size, lifetime: 0.06f, isAdditive: true);
            glow.isLocal = true;
        });
        flash.Add<PointLight>(lamp => (lamp.color, lamp.radius) = (Color.Mix(color, Palette.Lamp, 0.6f), 5.5f));
        flash.Add<FadingLight>(fading => (fading.seconds, fading.intensity) = (0.08f, light * 0.5f));
    });
}
