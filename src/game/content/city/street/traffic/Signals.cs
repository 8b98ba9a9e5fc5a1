/*
 * Draws traffic lights and road signs, whose fronts look towards negative z and so face traffic
 * that drives along z. The lights share Box for the housing, and Stirrings.Amber gets the
 * positions of the middle lights. Signs begin with Pole, which sets the mesh's bone so that later
 * parts move with the pole. They must set it back to 0 when done, or whatever is drawn next would
 * move too.
 */
namespace Grimsquad.Content.City;

/// <summary>Traffic lights and signs.</summary>
internal static class Signals
{
    /// <summary>Height of the middle light in its box.</summary>
    private const float Amber = 0.4f;

    /// <summary>Lights beside and above a road 10 m wide, whose traffic drives along z.</summary>
    public static void TrafficLights(Draft draft) => draft.Put(5.7f, 0, 0, static light =>
    {
        const float Reach = 1.8f;
        var (mesh, iron) = (light.mesh, light.district.iron);
        mesh.Cylinder(0, 0, 0, 0.2f, 0.35f, 0.13f, 6, Palette.DarkMetal);
        mesh.Cylinder(0, 0, 0.35f, 0.09f, 5.4f, 0.07f, 6, iron);
        mesh.Bar(new(0, 5.3f, 0), new(-1.3f, 5.6f, 0.9f), 0.08f, iron);
        using (mesh.At(-1.3f, 5.5f, 0.9f, -55))
        {
            mesh.Box(-0.17f, 0, -0.2f, 0.17f, 0.15f, 0.7f, Palette.Cream, bevel: 0.05f);
            mesh.Box(-0.12f, -0.07f, -0.12f, 0.12f, 0, 0.62f, Palette.Cream.Lit(1), hasBottom: true);
        }
        light.Shine(new(-1.6f, 5, 1.2f), Palette.Lamp, 1.8f, 11, hasBeam: true);
        mesh.Bar(new(0, 4.3f, 0), new(-Reach, 4.3f, 0), 0.1f, iron);
        Box(light, 0, 2.1f);
        // The box on the arm spans 3.6 to 4.6, so the arm at 4.3 runs into it and seems to hold
        // it.
        Box(light, -Reach, 3.6f);
        // Takes one position per box. The heights must repeat those passed to Box, or the effect
        // would miss the lamps.
        Stirrings.Amber(light, (0, 2.1f + Amber, -0.3f), (-Reach, 3.6f + Amber, -0.3f));
        // Only the pole is solid, so traffic can pass under the arm.
        light.Solid(0.35f, 3, 0.35f);
    });

    /// <summary>A low traffic light with a lantern, for old streets.</summary>
    public static void LowLights(Draft draft) => draft.Put(5.7f, 0, 0, static light =>
    {
        var (mesh, iron) = (light.mesh, light.district.iron);
        mesh.Cylinder(0, 0, 0, 0.24f, 0.5f, 0.15f, 6, Palette.DarkMetal);
        mesh.Cylinder(0, 0, 0.5f, 0.1f, 3.6f, 0.08f, 6, iron);
        Box(light, 0, 2.2f);
        Stirrings.Amber(light, (0, 2.2f + Amber, -0.3f));
        mesh.Cylinder(0, 0, 3.6f, 0.17f, 4.05f, 0.3f, 4, Palette.Cream.Lit(1), hasBottom: true);
        mesh.Cylinder(0, 0, 4.05f, 0.4f, 4.4f, 0.05f, 4, iron, hasBottom: true);
        light.Solid(0.35f, 3, 0.35f);
        light.Shine(new(-0.6f, 3.8f, 0.6f), Palette.Lamp, 1.8f, 11, hasBeam: true);
    });

    /// <summary>A stop sign, with a street lamp beside it.</summary>
    public static void StopSign(Draft draft)
    {
        draft.Put(5.7f, 0, 0, static sign =>
        {
            Pole(sign, 2.3f);
            // Three layers of the same octagon: a rim, a smaller board 0.01 m in front of it, and
            // a back that looks the other way.
            Span<Vector3> rim = stackalloc Vector3[8], board = stackalloc Vector3[8], back = stackalloc Vector3[8];
            for (int i = 0; i < 8; i++)
            {
                // The half step turns the octagon by 22.5 degrees, so that it has flat edges at
                // the top and bottom instead of corners.
                var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 8);
                rim[i] = new Vector3(cos * 0.48f, 2.3f + sin * 0.48f, -0.06f);
                board[i] = new Vector3(cos * 0.42f, 2.3f + sin * 0.42f, -0.07f);
                back[i] = rim[i] with { Z = -0.05f };
            }
            // The last argument is a point far behind the sign, which the face looks away from.
            // The back uses the opposite point.
            sign.mesh.Face(rim, Palette.Cream, Vector3.UnitZ * 9);
            sign.mesh.Face(board, Palette.Brick, Vector3.UnitZ * 9);
            sign.mesh.Face(back, Palette.Metal, -Vector3.UnitZ * 9);
            sign.mesh.Lettering("STOP", 0, 2.19f, -0.08f, 0.23f, Palette.Cream, weight: 1.1f);
            // Must come before the lamp below is placed, or the lamp would move with the sign's
            // pole.
            sign.mesh.bone = 0;
        });
        draft.Put(6.6f, -0.6f, -60, draft.district.lamp);
    }

    /// <summary>
    /// Adds a housing 1 m high, with x at its middle and y at its bottom.
    /// </summary>
    private static void Box(Draft draft, float x, float y)
    {
        var mesh = draft.mesh;
        mesh.Box(x - 0.2f, y, -0.3f, x + 0.2f, y + 1, 0, Palette.Mustard.Times(0.9f), hasBottom: true);
        using (mesh.At(x, y, -0.3f))
        {
            Color[] lights = [Color.Hex("3E6B52"), Color.Hex("8A6A3E"), Color.Hex("7A3B3E")];
            // The colours go from the lowest light up. The second pane starts at 0.09 + 0.31 =
            // 0.4, which is the constant Amber, so change them together.
            for (int i = 0; i < 3; i++)
                mesh.Pane(-0.1f, 0.09f + i * 0.31f, 0.1f, 0.29f + i * 0.31f, 0.015f, lights[i]);
        }
    }

    /// <summary>A give-way sign for a road of one tile. It faces traffic that drives along z.</summary>
    public static void GiveWay(Draft sign)
    {
        // Unlike the stop sign, this stands at the draft's own origin, so the caller chooses the
        // place beside the road.
        Pole(sign, 2.3f);
        using (sign.mesh.At(0, 0, -0.05f))
        {
            sign.mesh.Face([new(0, 1.5f, 0), new(-0.42f, 2.25f, 0), new(0.42f, 2.25f, 0)], Palette.Brick, Vector3.UnitZ * 9);
            sign.mesh.Face([new(0, 1.7f, -0.01f), new(-0.26f, 2.15f, -0.01f), new(0.26f, 2.15f, -0.01f)], Palette.Cream, Vector3.UnitZ * 9);
            sign.mesh.Face([new(0, 1.5f, 0.02f), new(-0.42f, 2.25f, 0.02f), new(0.42f, 2.25f, 0.02f)], Palette.Metal, -Vector3.UnitZ * 9);
        }
        sign.mesh.bone = 0;
    }

    /// <summary>The district's name on two boards.</summary>
    public static void StreetName(Draft draft)
    {
        Pole(draft, 2.75f);
        // Two crossed boards with lettering on both sides make four headings. Those at 0 and 180
        // share the lower board, and those at 90 and 270 the upper, which starts 0.05 m above the
        // lower one's top.
        foreach (int heading in (ReadOnlySpan<int>)[0, 90, 180, 270])
        {
            using (draft.mesh.At(0, heading % 180 == 0 ? 2.31f : 2.72f, 0, heading))
            {
                // A board has two sides, so only the first two headings draw one.
                if (heading < 180)
                    draft.mesh.Box(-1.05f, 0, -0.03f, 1.05f, 0.36f, 0.03f, draft.district.accents[0].Times(0.85f), hasBottom: true);
                // Shrinks long names to 1.9 m, to fit the board of 2.1 m. A name 10 times as wide
                // as high gets 0.19, while one 5 times as wide would get 0.38 and is held to 0.21.
                float height = MathF.Min(0.21f, 1.9f * StrokeFont.Height / StrokeFont.Width(draft.district.name));
                draft.mesh.Lettering(draft.district.name, 0, 0.08f, -0.05f, height, Palette.Cream, weight: 1.3f);
            }
        }
        draft.mesh.bone = 0;
    }

    /// <summary>A route number on a board.</summary>
    public static void RouteSign(Draft draft)
    {
        Pole(draft, 2.6f);
        draft.mesh.Box(-0.34f, 1.85f, -0.06f, 0.34f, 2.6f, 0.06f, Palette.Orange, hasBottom: true);
        // Drawn once, before the loop, so that both sides show the same number.
        string number = $"{draft.chance.Range(2, 10)}";
        foreach (int heading in (ReadOnlySpan<int>)[0, 180])
        {
            using (draft.mesh.At(0, 0, 0, heading))
                draft.mesh.Lettering(number, 0, 2, -0.07f, 0.45f, Palette.Cream, weight: 1.1f);
        }
        draft.mesh.bone = 0;
    }

    /// <summary>Adds the pole of a sign. All that follows makes way with the pole, until the caller resets the mesh's bone.</summary>
    private static void Pole(Draft draft, float height)
    {
        // Set before the cylinder is added, so that the pole itself moves along with what it
        // carries.
        draft.mesh.bone = Vertex.Pole;
        draft.mesh.Cylinder(0, 0, 0, 0.05f, height, 0.05f, 6, Palette.Metal);
        draft.Solid(0.25f, height, 0.25f);
    }
}
