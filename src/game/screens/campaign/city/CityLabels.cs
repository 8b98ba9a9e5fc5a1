/*
 * Paints one overlay for the views that the map panel adds after clearing the old page, which are
 * those whose mission can be played. It keeps references, not copies of their state, so position,
 * choice and focus are read anew at each draw. Drawing takes two passes, so that no block's smoke
 * covers another block's name.
 */
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Draws the names of the playable blocks, and smoke and fire over ruins.</summary>
internal sealed class CityLabels : Graphic
{
    private const int Puffs = 7;
    private const float Rise = 2.6f;

    private static readonly Color Smoke = Color.Hex("7C8092"), Ember = Color.Hex("FF9B45"), MossInk = Color.Hex("1B2208");

    private readonly List<CityTileView> _views = [];

    public CityLabels() => takesPointer = false;

    public void Clear() => _views.Clear();

    public void Add(CityTileView view) => _views.Add(view);

    protected override void Draw(Painter painter)
    {
        foreach (var view in _views)
        {
            foreach (var effect in view.tile.tileType?.destroyedEffects ?? [])
                DrawEffect(painter, view, effect);
        }
        foreach (var view in _views)
        {
            var plate = view.plate;
            var face = view.isChosen ? Look.Bone : Look.Moss;
            // Eight strips, narrowing from 18 to 4 units, form a pointer from the plate towards
            // the roof.
            for (int i = 0; i < 8; i++)
                painter.Box(new Rect(plate.center.X - 9 + i, plate.bottom - i, 18 - 2 * i, 2), face);
            painter.Box(plate, face, 8);
            if (view.control.isFocused)
                painter.Outline(plate.Grow(7), Look.Bone, 3, 14);
            painter.Text(view.label, plate.center.X, plate.center.Y, CityTileView.LabelSize, FontWeight.Bold,
                view.isChosen ? Look.Ink : MossInk, TextAlign.Center);
        }
    }

    /// <summary>Draws puffs that rise and fade: grey ones for smoke, glowing ones for fire.</summary>
    private static void DrawEffect(Painter painter, CityTileView view, MapEffect effect)
    {
        var foot = view.top + new Vector2(effect == MapEffect.FLAME ? -46 : 40, -14);
        // The position shifts the clock so that neighbours don't puff in step. With reduced motion
        // the puffs stand still at ages 0, 1/7 and so on.
        float clock = Motion.isReduced ? 0 : Motion.idleClock + view.tile.position.x * 1.3f + view.tile.position.y * 0.7f;
        for (int i = 0; i < Puffs; i++)
        {
            // Age runs from 0 to 1 in Rise seconds. At clock 1.3, puff 0 is at 0.5 and puff 4 has
            // wrapped round to 0.07.
            float age = (clock / Rise + (float)i / Puffs) % 1;
            if (effect == MapEffect.FLAME)
                painter.Disc(foot + new Vector2(MathF.Sin(i * 2.4f + clock) * 7, age * 26), 9 * (1 - age),
                    Color.Mix(Ember, Look.Lamp, age).WithAlpha(0.8f * (1 - age)));
            else
                painter.Disc(foot + new Vector2(age * 34 + MathF.Sin(i * 1.7f) * 5, age * 92), 7 + 15 * age,
                    Smoke.WithAlpha(0.42f * Math.Min(1, age * 6) * (1 - age)));
        }
    }
}
