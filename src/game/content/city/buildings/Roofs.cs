/*
 * Builds the roof of one wing into draft.mesh, starting at wing.height and covering the wing's
 * rectangle. Flat lays a Terrace and puts RoofThings on it, Gable and Hip pick a colour with Tiles
 * and share Sloped, and Mansard adds a Dormer for each stretch of its sides. The mesh carries
 * state from one shape to the next: isTinted and bone are set just before the shapes they are
 * meant for and set back afterwards, and mesh.At holds until its using ends. Random numbers come
 * from draft.chance and draft.lateChance in order, so moving a draw changes the later ones.
 */
namespace Grimsquad.Content.City;

/// <summary>The roofs of a house's wings. What stands on them makes way for the view, as treetops do.</summary>
internal static class Roofs
{
    /// <summary>A flat roof behind a parapet, with vents, tanks and the like.</summary>
    public static void Flat(Draft draft, Wing wing)
    {
        Terrace(draft, wing);
        var (mesh, chance) = (draft.mesh, draft.chance);
        float width = wing.x1 - wing.x0, depth = wing.z1 - wing.z0, y = wing.height;
        // Small wings keep the bare terrace, and no random number is drawn for them.
        if (width < 5 || depth < 5)
            return;

        // The tank is wide, so it needs more than 8 both ways; otherwise a second vent takes its
        // place in the list.
        Action<Draft>[] things = [RoofThings.Vent, RoofThings.Cooler, RoofThings.Skylight,
            width > 8 && depth > 8 ? RoofThings.Tank : RoofThings.Vent, RoofThings.Shed];
        // Four neighbours in the list are used, starting here and wrapping round, so one of the
        // five is left out. With first = 3 these are entries 3, 4, 0 and 1, and the skylight is
        // missing.
        int first = chance.Range(0, things.Length);
        for (int i = 0; i < 4; i++)
        {
            // Bit by bit, i goes through the four quarters of the roof: 0 and 1 lie near z0, 2 and
            // 3 near z1, and even ones near x0.
            float x = wing.x0 + width * (i % 2 == 0 ? 0.28f : 0.72f), z = wing.z0 + depth * (i < 2 ? 0.28f : 0.7f);
            mesh.bone = Vertex.Canopy;
            using (mesh.At(x, y, z, chance.Range(0, 2) * 90))
                things[(first + i) % things.Length](draft);
        }
        mesh.bone = Vertex.Canopy;
        using (mesh.At(wing.x0 + 0.8f, y, wing.z1 - 0.8f))
            RoofThings.Aerial(draft);
        // Without this, whatever is drawn next would also count as canopy and make way for the
        // view.
        mesh.bone = 0;
    }

    /// <summary>A flat roof behind a parapet, without anything on it.</summary>
    public static void Terrace(Draft draft, Wing wing)
    {
        const float Thick = 0.35f;
        var mesh = draft.mesh;
        var (x0, z0, x1, z1, _) = wing;
        float y = wing.height;
        var floor = draft.district.roofs ?? Palette.Roof;
        mesh.Ground(x0, z0, x1, z1, y + 0.01f, floor);
        // A darker patch, 0.02 above the floor so that the two don't lie in the same plane.
        mesh.Ground(x0 + (x1 - x0) * 0.15f, z0 + (z1 - z0) * 0.45f, x0 + (x1 - x0) * 0.6f,
            z0 + (z1 - z0) * 0.8f, y + 0.03f, floor.Times(0.9f));
        // Each entry is x0, z0, x1, z1 of one parapet wall. The first two run the full width and
        // take the corners; the other two fit in between, so the walls don't overlap.
        foreach (var (a, b, c, d) in (ReadOnlySpan<(float, float, float, float)>)
            [(x0 - 0.12f, z0 - 0.12f, x1 + 0.12f, z0 + Thick), (x0 - 0.12f, z1 - Thick, x1 + 0.12f, z1 + 0.12f),
                (x0 - 0.12f, z0 + Thick, x0 + Thick, z1 - Thick), (x1 - Thick, z0 + Thick, x1 + 0.12f, z1 - Thick)])
        {
            mesh.isTinted = true;
            mesh.Box(a, y - 0.2f, b, c, y + 0.5f, d, Color.White.Times(0.92f));
            mesh.isTinted = false;
            mesh.Box(a - 0.07f, y + 0.5f, b - 0.07f, c + 0.07f, y + 0.65f, d + 0.07f, draft.district.trim);
        }
    }

    /// <summary>Two tiled slopes, with the ridge along the longer side.</summary>
    public static void Gable(Draft draft, Wing wing) => Sloped(draft, wing, isHipped: false, Tiles(draft));

    /// <summary>Four tiled slopes.</summary>
    public static void Hip(Draft draft, Wing wing) => Sloped(draft, wing, isHipped: true, Tiles(draft));

    /// <summary>Steep sides with dormers, and a flat top.</summary>
    public static void Mansard(Draft draft, Wing wing)
    {
        const float Rise = 2.3f, In = 1;
        var mesh = draft.mesh;
        var (x0, z0, x1, z1, _) = wing;
        float y = wing.height;
        var slate = draft.district.roofs ?? Color.Mix(Palette.Slate, Palette.Plum, 0.35f);
        mesh.Box(x0 - 0.3f, y - 0.12f, z0 - 0.3f, x1 + 0.3f, y + 0.12f, z1 + 0.3f, draft.district.trim, hasBottom: true);
        // The outline at a share of the way up: 0 is the wing's edge at y, 1 is the flat top,
        // moved in by In and up by Rise. A wing has to be wider than 2 * In both ways, or the
        // corners would cross.
        Vector3[] Around(float share)
        {
            float step = share * In, top = y + share * Rise;
            return [new(x0 + step, top, z0 + step), new(x1 - step, top, z0 + step), new(x1 - step, top, z1 - step),
                new(x0 + step, top, z1 - step)];
        }
        // Rows of slates, because a steep side in a single colour looks like no roof from above.
        const int Rows = 4;
        for (int i = 0; i < Rows; i++)
        {
            // The rows come out at 0.95, 0.9, 1.05 and 1 times the slate: lighter upwards, with
            // every other one darker.
            var row = slate.Times(0.95f + i * 0.05f - i % 2 * 0.1f);
            mesh.Loft([Around((float)i / Rows), Around((i + 1f) / Rows)], [row, row], hasBottom: false, hasTop: false);
        }
        mesh.Face(Around(1), slate.Times(1.15f), new Vector3((x0 + x1) / 2, y, (z0 + z1) / 2));
        for (int side = 0; side < 4; side++)
        {
            bool isAlongX = side % 2 == 0;
            float length = isAlongX ? x1 - x0 : z1 - z0;
            float reach = side switch { 0 => -z0, 1 => -x0, 2 => z1, _ => x1 };
            // mesh.At turns around the origin and not around the wing's middle, so the middle
            // changes its sign on sides 1 and 2. For x from 2 to 8, side 2 uses -5, which the half
            // turn brings back to 5. In the turned space, -z points outwards.
            float middle = isAlongX ? (x0 + x1) / 2 * (side == 0 ? 1 : -1) : (z0 + z1) / 2 * (side == 1 ? -1 : 1);
            // Rounded down, so a side shorter than 3.4 gets no dormer. A length of 10 gives two,
            // 1.55 to each side of the middle.
            int count = (int)(length / 3.4f);
            using (mesh.At(0, y, 0, side * 90))
            {
                for (int i = 0; i < count; i++)
                    Dormer(draft, middle + (i - (count - 1) / 2f) * 3.1f, -reach + 0.35f);
            }
        }
    }

    /// <summary>A factory roof with rows of slanted windows.</summary>
    public static void Sawtooth(Draft draft, Wing wing)
    {
        var mesh = draft.mesh;
        var (x0, z0, x1, z1, _) = wing;
        float y = wing.height, rise = 1.7f;
        // Teeth are at least 4 deep, except where the minimum of two makes them shallower: a depth
        // of 13 gives three of 4.33, a depth of 6 two of 3.
        int count = Math.Max(2, (int)((z1 - z0) / 4));
        float step = (z1 - z0) / count;
        var glass = Palette.LightGlass.Times(0.85f);
        for (int i = 0; i < count; i++)
        {
            float a = z0 + i * step, b = a + step;
            // A point within the tooth, from which Face can tell the outer side. The same corner
            // order therefore serves both end walls below.
            var inside = new Vector3((x0 + x1) / 2, y, (a + b) / 2);
            mesh.Face([new(x0, y, a), new(x1, y, a), new(x1, y + rise, a + 0.3f), new(x0, y + rise, a + 0.3f)],
                Lights.areOn ? Palette.Lamp.Glowing(0.55f) : glass, inside);
            mesh.Face([new(x0, y + rise, a + 0.3f), new(x1, y + rise, a + 0.3f), new(x1, y, b), new(x0, y, b)],
                Palette.Roof.Times(0.95f + 0.08f * (i & 1)), inside);
            foreach (float x in (ReadOnlySpan<float>)[x0, x1])
            {
                mesh.isTinted = true;
                mesh.Face([new(x, y, a), new(x, y + rise, a + 0.3f), new(x, y, b)], Color.White.Times(0.9f), inside);
                mesh.isTinted = false;
            }
            for (int k = 1; k < 5; k++)
            {
                float x = float.Lerp(x0, x1, k / 5f);
                mesh.Bar(new(x, y, a - 0.02f), new(x, y + rise, a + 0.28f), 0.08f, Palette.DarkMetal);
            }
        }
        mesh.Box(x0 - 0.15f, y - 0.3f, z0 - 0.15f, x1 + 0.15f, y + 0.05f, z1 + 0.15f, draft.district.trim, hasBottom: true);
    }

    /// <summary>A rounded tin roof.</summary>
    public static void Barrel(Draft draft, Wing wing)
    {
        const int Steps = 6;
        var mesh = draft.mesh;
        var (x0, z0, x1, z1, _) = wing;
        // The arch spans x and runs along z, whichever side is longer. A width of 10 gives half =
        // 5.2, with 0.2 of overhang, and a rise of about 2.18.
        float y = wing.height, middle = (x0 + x1) / 2, half = (x1 - x0) / 2 + 0.2f, rise = half * 0.42f;
        Span<Vector3> end = stackalloc Vector3[Steps + 1];
        for (int i = 0; i <= Steps; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / Steps);
            // Goes from the x0 side over the top to the x1 side. Z is filled in later, since the
            // strips and both end walls use the same points.
            end[i] = new Vector3(middle - cos * half, y + sin * rise, 0);
        }
        var inside = new Vector3(middle, y - 1, (z0 + z1) / 2);
        for (int i = 0; i < Steps; i++)
        {
            mesh.Face([end[i] with { Z = z0 - 0.2f }, end[i + 1] with { Z = z0 - 0.2f }, end[i + 1] with { Z = z1 + 0.2f },
                end[i] with { Z = z1 + 0.2f }],
                Color.Mix(Palette.Metal, Palette.Roof, i % 2 * 0.5f), inside);
        }
        // The end walls stand at the wing's edge, 0.2 behind the rim of the tin. Their Z is
        // written into the shared points, which is fine only because the strips are finished.
        foreach (float z in (ReadOnlySpan<float>)[z0, z1])
        {
            for (int i = 0; i <= Steps; i++)
                end[i].Z = z;
            mesh.isTinted = true;
            mesh.Face(end, Color.White.Times(0.85f), inside);
            mesh.isTinted = false;
        }
    }

    private static Color Tiles(Draft draft)
    {
        // Drawn even if the district has its own roof colour, so that draft.chance moves on
        // equally in all districts.
        var own = draft.chance.Range(0, 3) switch
        {
            0 => Color.Hex("A5574C"),
            1 => Color.Hex("8A5560"),
            _ => Color.Mix(Palette.Slate, Palette.Plum, 0.3f),
        };
        return draft.district.roofs ?? own;
    }

    private static void Sloped(Draft draft, Wing wing, bool isHipped, Color tiles)
    {
        const float Eave = 0.45f, RowWidth = 0.6f;
        var mesh = draft.mesh;
        // From here on the longer side is local x, as mesh.At turns the roof by 90 degrees if that
        // side is z. A square wing keeps its ridge along x.
        bool isAlongX = wing.x1 - wing.x0 >= wing.z1 - wing.z0;
        float half = (isAlongX ? wing.x1 - wing.x0 : wing.z1 - wing.z0) / 2, side = (isAlongX ? wing.z1 - wing.z0 : wing.x1 - wing.x0) / 2;
        // The slope of 0.62 goes on past the wall, so the eaves hang below y = 0 by drop and the
        // tiles cross the wall's top exactly at y = 0.
        float rise = side * 0.62f, drop = Eave * 0.62f;
        using (mesh.At((wing.x0 + wing.x1) / 2, wing.height, (wing.z0 + wing.z1) / 2, isAlongX ? 0 : 90))
        {
            var inside = new Vector3(0, 0, 0);
            // Shortening a hip's ridge by side gives all four slopes the same pitch: a wing of 12
            // by 8 has half 6, side 4 and a ridge from -2 to 2. On a square it would shrink to
            // nothing, hence the minimum. A gable's ridge is as long as its eaves.
            float ridge = isHipped ? MathF.Max(half - side, 0.01f) : half + Eave, eave = half + Eave, edge = side + Eave;
            int rows = (int)(edge / RowWidth);
            foreach (int way in BodyBuilder.Sides)
            {
                for (int i = 0; i < rows; i++)
                {
                    float low = (float)i / rows, high = (i + 1f) / rows;
                    // A corner of a long slope, with share 0 at the eaves and 1 at the ridge; way
                    // picks the slope and end the left or right corner.
                    Vector3 At(float share, int end) =>
                        new(end * float.Lerp(eave, ridge, share), float.Lerp(-drop, rise, share), way * float.Lerp(edge, 0, share));
                    // The same for the slopes at the ends of a hip, with the roles of way and end
                    // swapped. At share 1 both corners meet at the tip of the ridge.
                    Vector3 AtEnd(float share, int end) =>
                        new(way * float.Lerp(eave, ridge, share), float.Lerp(-drop, rise, share), end * float.Lerp(edge, 0, share));
                    // Rows of tiles get lighter towards the ridge, and every other one is darker.
                    var row = tiles.Times(0.95f + low * 0.2f - i % 2 * 0.11f);
                    mesh.Face([At(low, -1), At(low, 1), At(high, 1), At(high, -1)], row, inside);
                    if (isHipped)
                        mesh.Face([AtEnd(low, -1), AtEnd(low, 1), AtEnd(high, 1), AtEnd(high, -1)], row.Times(1.06f), inside);
                }
                if (!isHipped)
                {
                    mesh.isTinted = true;
                    // The wall under the gable stands at the wing's edge, so the tiles reach past
                    // it by Eave.
                    mesh.Face([new(way * half, 0, -side), new(way * half, 0, side), new(way * half, rise, 0)],
                        Color.White.Times(0.96f), inside);
                    mesh.isTinted = false;
                    mesh.Bar(new(way * (half + Eave), -drop, -edge), new(way * (half + Eave), rise, 0), 0.16f, draft.district.trim);
                    mesh.Bar(new(way * (half + Eave), -drop, edge), new(way * (half + Eave), rise, 0), 0.16f, draft.district.trim);
                }
            }
            mesh.Bar(new(-ridge, rise, 0), new(ridge, rise, 0), 0.2f, tiles.Times(0.8f));
            mesh.bone = Vertex.Canopy;
            // The chimney starts at y = 0, inside the roof, so that no gap shows where it comes
            // through the slope. Its height is measured from the ridge.
            using (mesh.At(half * 0.45f, 0, side * 0.35f))
            {
                mesh.Box(-0.4f, 0, -0.4f, 0.4f, rise + 0.9f, 0.4f, Palette.Brick.Times(0.85f));
                mesh.Box(-0.48f, rise + 0.9f, -0.48f, 0.48f, rise + 1.05f, 0.48f, draft.district.trim);
            }
            mesh.bone = 0;
        }
    }

    /// <summary>
    /// Draws one dormer with its window towards local -z, at y = 0 of the space that Mansard has
    /// turned. Its back reaches deep enough to end inside the slope.
    /// </summary>
    private static void Dormer(Draft draft, float x, float z)
    {
        var mesh = draft.mesh;
        mesh.Box(x - 0.65f, 0.1f, z, x + 0.65f, 1.5f, z + 1.2f, draft.district.trim);
        mesh.Box(x - 0.8f, 1.5f, z - 0.12f, x + 0.8f, 1.66f, z + 1.3f, Color.Mix(Palette.Slate, Palette.Plum, 0.6f), hasBottom: true);
        // The number is drawn before the lights are checked, so draft.lateChance moves on equally
        // by day and by night.
        bool isLit = draft.lateChance.value < 0.4f && Lights.areOn;
        using (mesh.At(x, 0, z))
            mesh.Pane(-0.42f, 0.35f, 0.42f, 1.35f, 0.02f, isLit ? Palette.Lamp.Glowing(0.85f) : Palette.Glass);
    }
}
