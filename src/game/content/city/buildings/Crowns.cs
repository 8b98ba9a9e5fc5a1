/*
 * Adds large landmark parts to a draft's mesh, placed by the size of the house and the height of
 * its first wing. Marquee, Billboard and RoofLetters build the same part twice, on the two walls
 * that Fronts returns, while ClockTower and Chimney stand once at a fixed corner. Parts above the
 * roof are drawn with the mesh's bone set to Vertex.Canopy. Each method that changes the bone sets
 * it back to 0, because the mesh is shared and FloorPlan picks the low parts of fronts by bone 0.
 */
namespace Grimsquad.Content.City;

/// <summary>Parts that make one house in a street a landmark.</summary>
internal static class Crowns
{
    /// <summary>A tower with a clock on each side, at the corner that the camera sees first.</summary>
    public static void ClockTower(Draft draft, House house)
    {
        const float Half = 2;
        var (mesh, trim) = (draft.mesh, draft.district.trim);
        float roof = house.MeasureWings()[0].height, top = roof + 4.5f;
        // Puts the tower's axis at the corner of negative x and z, 0.3 m further out than flush:
        // with a half of 6 it stands at -4.3 and reaches from -6.3 to -2.3.
        using (mesh.At(Half - house.half - 0.3f, 0, Half - house.half - 0.3f))
        {
            mesh.isTinted = true;
            mesh.Box(-Half, 0, -Half, Half, roof, Half, Color.White.Times(0.95f), foot: 0.7f);
            // The shaft is split at the roof so that only its upper part belongs to the canopy.
            mesh.bone = Vertex.Canopy;
            mesh.Box(-Half, roof, -Half, Half, top, Half, Color.White.Times(0.95f));
            mesh.isTinted = false;
            mesh.Box(-Half - 0.2f, top, -Half - 0.2f, Half + 0.2f, top + 0.3f, Half + 0.2f, trim, hasBottom: true);
            // Four sides that shrink from a radius of 2.7 to 0.1 make a pointed roof.
            mesh.Cylinder(0, 0, top + 0.3f, Half * 1.35f, top + 3, 0.1f, 4, Palette.Teal.Times(0.8f), Palette.Teal);
            for (int heading = 0; heading < 360; heading += 90)
            {
                using (mesh.At(Side(heading)))
                    Clock(mesh, top - 1.5f);
            }
            // The doors stand at the ground, so they must not move with the canopy's bone.
            mesh.bone = 0;
            for (int heading = 0; heading < 360; heading += 90)
            {
                using (mesh.At(Side(heading)))
                {
                    mesh.Slab(-0.8f, 0, 0.8f, 2.9f, 0.08f, trim);
                    mesh.Pane(-0.62f, 0.1f, 0.62f, 2.7f, 0.09f, Palette.Wood.Times(0.7f));
                }
            }
        }

        // The left matrix applies first: it pushes the side 2 m out from the axis, then the turn
        // carries it around. The other way round, all four would end up on the same side.
        static Matrix4x4 Side(int heading) =>
            Matrix4x4.CreateTranslation(0, 0, -Half) * Matrix4x4.CreateFromQuaternion(Headings.ToRotation(heading));
    }

    /// <summary>
    /// Draws for a wall that faces -z, with y as the middle of the dial. Rim, face and hands lie
    /// 0.05, 0.07 and 0.09 in front of the wall, so that they cover each other in this order.
    /// </summary>
    private static void Clock(MeshBuilder wall, float y)
    {
        Span<Vector3> rim = stackalloc Vector3[10], face = stackalloc Vector3[10];
        for (int i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10);
            rim[i] = new Vector3(cos * 1.05f, y + sin * 1.05f, -0.05f);
            face[i] = new Vector3(cos * 0.88f, y + sin * 0.88f, -0.07f);
        }
        // The last argument is a point behind the wall, which tells the disc's back from its
        // front.
        wall.Face(rim, Palette.DarkMetal, new Vector3(0, y, 1));
        wall.Face(face, Palette.Cream.Lit(0.8f), new Vector3(0, y, 1));
        wall.Pane(-0.05f, y - 0.05f, 0.05f, y + 0.7f, 0.09f, Palette.Ink);
        wall.Pane(-0.05f, y - 0.06f, 0.5f, y + 0.06f, 0.09f, Palette.Ink);
    }

    /// <summary>A cinema's canopy with bulbs along its edge and the name of the last film.</summary>
    public static void Marquee(Draft draft, House house)
    {
        foreach (var front in Fronts(house, 0))
        {
            using (draft.mesh.At(front))
            {
                var wall = draft.mesh;
                wall.Slab(-3.4f, 3, 3.4f, 4.3f, 1.7f, Palette.Brick, hasUnderside: true);
                wall.Pane(-3.2f, 3.15f, 3.2f, 4.15f, 1.71f, Palette.Cream.Lit(0.8f));
                wall.Lettering("THE LAST DAY", 0, 3.4f, -1.73f, 0.5f, Palette.Ink, weight: 1.1f);
                // Eleven bulbs, 0.64 apart, run from -3.3 to 3.26 and so end inside the canopy's
                // edge at 3.4. They only fill the depth from 1.55 to 1.7, along its front.
                for (int i = 0; i < 11; i++)
                    wall.Slab(-3.3f + i * 0.64f, 4.3f, -3.14f + i * 0.64f, 4.45f, 1.7f, Palette.Lamp.Lit(1), from: 1.55f);
                draft.Shine(new Vector3(0, 2.8f, -2.4f), Palette.Lamp, 1.6f, 8);
            }
        }
    }

    /// <summary>A billboard on the roof that faces the street.</summary>
    public static void Billboard(Draft draft, House house)
    {
        string[] words = ["SAFE+SOUND", "ORBIT COLA", "FLY SOON", "RADIO 9"];
        var mesh = draft.mesh;
        // Accent and word are picked before the loop, so that both boards match.
        var accent = draft.district.accents[draft.chance.Range(0, draft.district.accents.Length)];
        string word = words[draft.chance.Range(0, words.Length)];
        foreach (var front in Fronts(house, house.MeasureWings()[0].height))
        {
            mesh.bone = Vertex.Canopy;
            // Moves the board 1 m behind the wall, onto the roof. As this applies before the
            // front's own matrix, it leads inwards on both walls.
            using (mesh.At(Matrix4x4.CreateTranslation(0, 0, 1) * front))
            {
                foreach (float x in (ReadOnlySpan<float>)[-2, 2])
                    mesh.Bar(new(x, 0, 0), new(x, 1.3f, 0), 0.14f, Palette.DarkMetal);
                mesh.Box(-3.2f, 1, -0.1f, 3.2f, 3.2f, 0.1f, Palette.DarkMetal, hasBottom: true);
                mesh.Pane(-3.05f, 1.12f, 3.05f, 3.08f, 0.11f, accent.Lit(0.35f), accent.Times(0.7f).Lit(0.35f));
                // Long words shrink to a width of 5.6, inside the pane's 6.1: one that is ten
                // times as wide as it is high gets a height of 0.56 instead of 0.85.
                mesh.Lettering(word, 0, 1.7f, -0.13f, MathF.Min(0.85f, 5.6f * StrokeFont.Height / StrokeFont.Width(word)),
                    Palette.Cream.Lit(), weight: 1.1f);
            }
        }
        mesh.bone = 0;
    }

    /// <summary>Letters as tall as a person along the parapet.</summary>
    public static void RoofLetters(Draft draft, House house)
    {
        var wing = house.MeasureWings()[0];
        // Letters are 1.7 m high unless the sign is wider than the wall less half a metre at each
        // end. With 9 m of room, a sign of 12 m shrinks to 1.275.
        float room = wing.x1 - wing.x0 - 1, length = StrokeFont.Width(house.sign) * 1.7f / StrokeFont.Height,
            height = 1.7f * MathF.Min(1, room / length);
        foreach (var front in Fronts(house, wing.height + 0.8f))
        {
            draft.mesh.bone = Vertex.Canopy;
            using (draft.mesh.At(front))
            {
                draft.mesh.Box(-room / 2, -0.2f, 0.02f, room / 2, -0.08f, 0.12f, Palette.DarkMetal);
                // The remainder keeps the index inside the district's accents, however few it has.
                draft.mesh.Lettering(house.sign, 0, 0, -0.02f, height,
                    Color.Mix(draft.district.accents[house.accent % draft.district.accents.Length], Palette.Cream, 0.7f).Lit(),
                    weight: 1.2f);
            }
        }
        draft.mesh.bone = 0;
    }

    /// <summary>
    /// Two opposite walls of a house's first wing. The camera always sees one of them, whichever way the house is turned.
    /// </summary>
    private static Matrix4x4[] Fronts(House house, float y)
    {
        var wing = house.MeasureWings()[0];
        float middle = (wing.x0 + wing.x1) / 2;
        // Both matrices turn the local -z outwards. The second must turn before it moves, or the
        // turn would also flip the signs of middle and z1 and put the part in the wrong place.
        return [Matrix4x4.CreateTranslation(middle, y, wing.z0),
            Matrix4x4.CreateFromQuaternion(Headings.ToRotation(180)) * Matrix4x4.CreateTranslation(middle, y, wing.z1)];
    }

    /// <summary>A brick chimney without smoke.</summary>
    public static void Chimney(Draft draft, House house)
    {
        // Serves as both x and z, so the chimney stands on the diagonal, towards the corner
        // opposite the clock tower's.
        float x = house.half * 0.55f, roof = house.MeasureWings()[0].height, top = roof + 6;
        draft.mesh.bone = Vertex.Canopy;
        draft.mesh.Cylinder(x, x, roof, 0.95f, top, 0.75f, 8, Palette.Brick.Times(0.85f), Palette.Brick);
        // The band has to stay wider than the tapering shaft, which measures about 0.80 at the
        // band's foot and 0.78 at its top, against 0.88 and 0.85.
        draft.mesh.Cylinder(x, x, top - 1.6f, 0.88f, top - 0.9f, 0.85f, 8, Palette.Cream);
        draft.mesh.Cylinder(x, x, top, 0.95f, top + 0.35f, 0.95f, 8, Palette.DarkMetal, Palette.Ink, hasBottom: true);
        draft.mesh.bone = 0;
    }
}
