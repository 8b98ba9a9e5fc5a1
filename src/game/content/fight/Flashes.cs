using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>What shines at the muzzles.</summary>
internal sealed class Flashes : ContentSubject
{
    internal override void Register()
    {
        Add("AssaultRifle", 0.85f, Palette.Leader, 5);
        Add("Shotgun", 1.35f, Palette.Leader, 8);
        Add("ShotgunSheriff", 0.95f, Color.Hex("FFB83D"), 8);
        Add("GrenadeLauncher", 0.9f, Palette.Leader, 6);
        Add("MachineGun", 1.05f, Color.Hex("FF5A28"), 6);
        Add("Turret", 0.45f, Palette.Leader, 4);
        Add("FireworksGun", 0.8f, Color.Hex("FF6B8A"), 5);
        Add("RocketBattery", 1.1f, Color.Hex("FF8A3A"), 7);
        Add("FragMortar", 1.1f, Palette.Leader, 7);
        Add("EnergyTurret", 0.3f, Palette.Spark, 4);
        Add("SantaGun", 0, Color.Hex("A8E6F5"), 2);
        Add("Flamethrower", 0, Color.Hex("FF8A3A"), 5);
        Add("EnergyGun", 0, Palette.Spark, 5);
    }

    private static void Add(string weapon, float size, Color color, float light)
    {
        var template = new Template($"{weapon} flash", flash =>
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
                Effects.Burst(glow, ParticleShape.Glow, 1, Gradient.Fading(color.WithAlpha(0.45f)), size: 0.5f + size, lifetime: 0.06f, isAdditive: true);
                glow.isLocal = true;
            });
            flash.Add<PointLight>(lamp => (lamp.color, lamp.radius) = (Color.Mix(color, Palette.Lamp, 0.6f), 5.5f));
            flash.Add<FadingLight>(fading => (fading.seconds, fading.intensity) = (0.08f, light * 0.5f));
        });
        Resources.Add($"Effects/MuzzleFlashes/{weapon}", () => template);
    }
}
