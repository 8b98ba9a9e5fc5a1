/*
 * Describes the bat through overrides of Blade: how it is held, its numbers, and a model that runs
 * along z from the knob at -0.2 to the tip at 0.86.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content.Weapons;

/// <summary>A slow and heavy bat with nails in it.</summary>
internal sealed class BaseballBat() : Blade(WeaponIds.BASEBALL_BAT)
{
    public override Hold hold { get; } = new() { edge = new(0, 0, 0.7f), carriage = Carriage.TwoHands, support = new(0, 0, -0.13f) };

    protected override WeaponSpecs numbers => new()
    {
        damage = 8, range = 2.2f, firerate = 0.6f, fireBurstTime = 0.6f, meleeAttackAngle = 170, meleeContactDelay = 0.18f,
        meleeKnockbackForce = 10, meleeAttackAudioClips = SquadSounds.HeavySwings,
    };

    protected override void Shape(MeshBuilder bat)
    {
        var (ash, nail) = (Color.Hex("C99A63"), Color.Hex("D5DCE4"));
        bat.Bar(new Vector3(0, 0, -0.2f), new Vector3(0, 0, -0.15f), 0.08f, ash);
        bat.Bar(new Vector3(0, 0, -0.16f), new Vector3(0, 0, 0.14f), 0.045f, Palette.Leader, 0.05f);
        bat.Bar(new Vector3(0, 0, 0.14f), new Vector3(0, 0, 0.52f), 0.05f, ash, 0.11f);
        bat.Bar(new Vector3(0, 0, 0.52f), new Vector3(0, 0, 0.86f), 0.11f, ash, 0.1f);
        for (int i = 0; i < 6; i++)
        {
            // A step of 2.1 radians is about 120 degrees, so the nails wind around the bat, three
            // to a turn. Each reaches 0.13 from the axis, beyond the wood, and the last starts at
            // 0.54 + 5 * 0.055 = 0.815, still short of the tip.
            var (sin, cos) = MathF.SinCos(i * 2.1f);
            bat.Bar(new Vector3(0, 0, 0.54f + i * 0.055f), new Vector3(sin * 0.13f, cos * 0.13f, 0.55f + i * 0.055f), 0.02f, nail, 0.006f);
        }
    }
}
