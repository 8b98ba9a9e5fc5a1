/*
 * Draws the two melee weapons along z, with the right hand at the origin and the grip around it.
 * Solid parts are bars and boxes, while the sword's blade and teeth are flat shapes that go
 * through Plate to be seen from both sides. Arsenal hands these methods to Weapon and places the
 * trail's edge by their lengths.
 */
namespace Grimsquad.Content;

/// <summary>The shapes of what needs no ammunition.</summary>
internal static class Blades
{
    /// <summary>A saw blade on a length of pipe.</summary>
    public static void ScrapSword(MeshBuilder blade)
    {
        var (steel, edge) = (Palette.Metal, Color.Hex("D5DCE4"));
        blade.Bar(new Vector3(0, 0, -0.14f), new Vector3(0, 0, 0.14f), 0.055f, Palette.Wood);
        blade.Box(-0.03f, -0.13f, 0.12f, 0.03f, 0.13f, 0.18f, Palette.DarkMetal, hasBottom: true);
        Plate(blade, steel, new(0, -0.05f, 0.17f), new(0, 0.07f, 0.17f), new(0, 0.09f, 0.86f), new(0, 0, 1.08f), new(0, -0.05f, 0.92f));
        // Tooth i runs from 0.2 + 0.1i to 0.3 + 0.1i, so the seventh ends at 0.9, before the
        // blade's corner at 0.92. The tips lie 0.01 short of the front end, which makes the teeth
        // hook forward. Their base at -0.045 reaches a little into the blade, whose edge is at
        // -0.05.
        for (int i = 0; i < 7; i++)
            Plate(blade, edge, new(0, -0.045f, 0.2f + i * 0.1f), new(0, -0.045f, 0.3f + i * 0.1f), new(0, -0.11f, 0.29f + i * 0.1f));
        blade.Box(-0.025f, -0.02f, 0.3f, 0.025f, 0.05f, 0.38f, Palette.Leader, hasBottom: true);
    }

    public static void BaseballBat(MeshBuilder bat)
    {
        var (ash, nail) = (Color.Hex("C99A63"), Color.Hex("D5DCE4"));
        bat.Bar(new Vector3(0, 0, -0.2f), new Vector3(0, 0, -0.15f), 0.08f, ash);
        bat.Bar(new Vector3(0, 0, -0.16f), new Vector3(0, 0, 0.14f), 0.045f, Palette.Leader, 0.05f);
        // Each bar begins with the width at which the last one ended, 0.05 here and 0.11 next, so
        // the taper has no step.
        bat.Bar(new Vector3(0, 0, 0.14f), new Vector3(0, 0, 0.52f), 0.05f, ash, 0.11f);
        bat.Bar(new Vector3(0, 0, 0.52f), new Vector3(0, 0, 0.86f), 0.11f, ash, 0.1f);
        for (int i = 0; i < 6; i++)
        {
            // A step of 2.1 radians is about a third of a turn, so the nails stand in three rows:
            // the fourth is at 6.3, hardly past the full turn of 6.283.
            var (sin, cos) = MathF.SinCos(i * 2.1f);
            bat.Bar(new Vector3(0, 0, 0.54f + i * 0.055f), new Vector3(sin * 0.13f, cos * 0.13f, 0.55f + i * 0.055f), 0.02f, nail, 0.006f);
        }
    }

    /// <summary>
    /// A flat shape has no thickness, so it is drawn twice, toward a point on either side in x. The
    /// corners are meant to share one x, and at least one is needed, as the first is read.
    /// </summary>
    private static void Plate(MeshBuilder blade, Color color, params ReadOnlySpan<Vector3> corners)
    {
        blade.Face(corners, color, corners[0] + Vector3.UnitX);
        blade.Face(corners, color, corners[0] - Vector3.UnitX);
    }
}
