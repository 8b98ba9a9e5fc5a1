/*
 * Draws flat scenes on the pavement, each method adding thin shapes to the draft's mesh. None of
 * them calls Solid, which keeps the ground open to walk on. Heights start from one shared level
 * just above the floor, and layers on top of each other get small steps between them, because
 * surfaces at the same height would flicker.
 */
namespace Grimsquad.Content.City;

/// <summary>Things dropped on the ground. They are low and not solid, so that they may lie where fights take place.</summary>
internal static class Leftovers
{
    /// <summary>
    /// The lift of 0.006 keeps flat shapes from flickering against the floor.
    /// </summary>
    private const float Ground = Floors.Top + 0.006f;

    /// <summary>Blankets with food.</summary>
    public static void Blankets(Draft draft)
    {
        var (mesh, chance) = (draft.mesh, draft.chance);
        for (int i = 0; i < 2; i++)
        {
            // The fixed range needs a district with at least five accents. Mixing in pavement
            // shade dulls the cloth.
            var cloth = Color.Mix(draft.district.accents[chance.Range(0, 5)], draft.district.pavementShade, 0.55f);
            using (mesh.At(i * 2 - 1, 0, chance.Range(-0.6f, 0.6f), chance.Range(0f, 90f)))
            {
                // Four stripes of 0.45 lie edge to edge from -0.9 to 0.9, every second one
                // lighter.
                for (int j = 0; j < 4; j++)
                    mesh.Ground(-0.9f + j * 0.45f, -0.65f, -0.45f + j * 0.45f, 0.65f, Ground, cloth.Times(j % 2 == 0 ? 1 : 1.15f));
                mesh.Box(-0.5f, Ground, -0.3f, -0.1f, 0.28f, 0, Palette.Wood, bevel: 0.04f);
                mesh.Cylinder(0.35f, 0.2f, Ground, 0.14f, 0.1f, 0.16f, 7, Palette.Cream);
            }
        }
    }

    /// <summary>Hopscotch squares in chalk.</summary>
    public static void Hopscotch(Draft draft)
    {
        var (mesh, chalk) = (draft.mesh, Color.Mix(draft.district.pavement, Palette.Cream, 0.7f));
        using (mesh.At(0, 0, 0, draft.chance.Range(-10f, 10f)))
        {
            for (int i = 0; i < 6; i++)
            {
                // Rows 2 and 5 get two squares, the others one. A single square starts at x -0.31
                // and a pair at -0.62 and 0, so both kinds are centred.
                int across = i % 3 == 2 ? 2 : 1;
                for (int j = 0; j < across; j++)
                {
                    float x = j * 0.62f - across * 0.31f, z = i * 0.62f - 1.9f;
                    mesh.Ground(x, z, x + 0.6f, z + 0.05f, Ground, chalk);
                    mesh.Ground(x, z + 0.55f, x + 0.6f, z + 0.6f, Ground, chalk);
                    // The side strips run only from 0.05 to 0.55, between the cross strips, so
                    // that no chalk overlaps at the same height.
                    mesh.Ground(x, z + 0.05f, x + 0.05f, z + 0.55f, Ground, chalk);
                    mesh.Ground(x + 0.55f, z + 0.05f, x + 0.6f, z + 0.55f, Ground, chalk);
                }
            }
        }
    }

    /// <summary>A knocked-over stall: boards, cloth and fruit.</summary>
    public static void Spill(Draft draft)
    {
        var (mesh, chance) = (draft.mesh, draft.chance);
        // Turned away from a point below, the cloth faces upwards.
        mesh.Face([new(-1.4f, Ground, -0.7f), new(0.5f, Ground, -1), new(0.9f, Ground, 0.5f), new(-1, Ground, 0.8f)],
            Color.Mix(draft.district.accents[0], draft.district.pavementShade, 0.55f), -Vector3.UnitY);
        for (int i = 0; i < 4; i++)
        {
            // Ground goes into the shift here, so the board's own heights count from 0. Each board
            // is 0.006 thicker than the one before, which keeps their tops apart where they cross.
            using (mesh.At(chance.Range(-1.4f, 0.8f), Ground, chance.Range(-0.8f, 0.8f), chance.Range(0f, 180f)))
                mesh.Box(-0.6f, 0, -0.07f, 0.6f, 0.06f + i * 0.006f, 0.07f, Palette.Wood.Times(chance.Range(0.8f, 1.15f)));
        }
        for (int i = 0; i < 9; i++)
            mesh.Cylinder(chance.Range(0, 1.9f), chance.Range(-1.1f, 1.1f), Ground, 0.07f, 0.15f, 0.05f, 5,
                i % 3 == 0 ? Palette.LightLeaf : Color.Hex("B8743F"));
    }

    /// <summary>A flower bed level with the pavement.</summary>
    public static void Flowers(Draft draft)
    {
        var (mesh, chance) = (draft.mesh, draft.chance);
        mesh.Ground(-1.9f, -0.7f, 1.9f, 0.7f, Ground, draft.district.kerb.Times(0.9f));
        mesh.Ground(-1.75f, -0.55f, 1.75f, 0.55f, Ground + 0.008f, Squares.DarkGrass);
        Color[] flowers = [Palette.Cream, Palette.GoldLeaf, Color.Hex("C9879A"), Color.Hex("A9A0D0")];
        for (int i = 0; i < 22; i++)
        {
            // The ranges stop 0.1 short of the grass edge, more than the lower radius of 0.09, so
            // no plant pokes out over the border.
            mesh.Cylinder(chance.Range(-1.65f, 1.65f), chance.Range(-0.45f, 0.45f), Ground, 0.09f, chance.Range(0.15f, 0.32f), 0.06f, 4,
                Squares.Grass, flowers[i % 4]);
        }
    }

    /// <summary>A covered hole with cones around it.</summary>
    public static void Cover(Draft draft)
    {
        draft.mesh.Ground(-0.9f, -0.8f, 0.9f, 0.8f, Ground, Palette.DarkMetal);
        // Bars 0.15 wide at steps of 0.35 leave dark gaps of 0.2, and the last ends at 0.75,
        // within the plate.
        for (int i = 0; i < 5; i++)
            draft.mesh.Ground(-0.8f + i * 0.35f, -0.7f, -0.65f + i * 0.35f, 0.7f, Ground + 0.008f, Palette.Metal.Times(0.8f));
        // The cones stand outside the plate, which ends at 0.9 along x and 0.8 along z.
        draft.Put(-1.3f, -1.1f, 0, Roadworks.Cone);
        draft.Put(1.3f, -0.9f, 0, Roadworks.Cone);
        draft.Put(0.2f, 1.3f, 0, Roadworks.Cone);
    }
}
