using Grimsquad.Content.City;

namespace Grimsquad.Content;

/// <summary>Pictures for the shop: goods, and squares of the city with a character.</summary>
public static class StillLifes
{
    /// <summary>Light shortly after sunset, with lit windows.</summary>
    public static readonly Atmosphere Evening = Atmosphere.Dusk with
    {
        vignette = 0, hazeStart = 12, hazeDepth = 20, hazeMost = 0.5f, haze = new Vector3(0.1f, 0.075f, 0.17f),
        toSun = new Vector3(0.8f, 0.8f, 0.9f),
        sunLight = new Vector3(1.75f, 1.05f, 0.66f), skyLight = new Vector3(0.36f, 0.38f, 0.74f),
        equatorLight = new Vector3(0.32f, 0.3f, 0.58f),
        groundLight = new Vector3(0.34f, 0.22f, 0.32f), rimLight = new Vector3(0.5f, 0.36f, 0.28f), glow = 1.9f,
    };

    /// <summary>Softer light than the studio's, so that the pieces of heaps stay distinct.</summary>
    public static readonly Atmosphere Soft = new()
    {
        vignette = 0, hazeMost = 0, toSun = new Vector3(1, 1.1f, 0.5f), sunLight = new Vector3(1.9f, 1.45f, 0.95f),
        skyLight = new Vector3(0.42f, 0.46f, 0.7f),
    };

    /// <summary>Finished squares without people, kept because building one takes a while.</summary>
    private static readonly Dictionary<Theme, (Mesh mesh, Color tint, Vector3 at)[]> Squares = [];

    /// <summary>A square in a liberated city, with a character on it, unless it is none.</summary>
    /// <param name="district">Index in <see cref="Districts.All"/>.</param>
    /// <param name="aside">Metres from the middle to the character, to the left.</param>
    /// <param name="addGoods">Adds things at the character's feet.</param>
    public static void BuildSquare(SceneObject root, int district, CharacterIds who, float aside, Action<Diorama>? addGoods = null)
    {
        var theme = Miniature.Themes[district];
        var scene = new Diorama(root);
        if (Squares.TryGetValue(theme, out var parts))
        {
            foreach (var (mesh, tint, at) in parts)
                scene.AddMesh(mesh, at, tint);
        }
        else
        {
            AddSquare(scene, theme);
            List<MeshRenderer> modelled = [];
            root.GetAllInChildren(modelled, includeInactive: true);
            Squares[theme] = [.. modelled.Select(static part => (part.mesh, part.tint, part.transform.localPosition))];
        }
        scene.shade = theme.district.pavement.Times(0.62f);
        // Somebody who is offered looks as on the card.
        if (who != CharacterIds.CHARACTER_NONE)
            scene.AddSoldier(who, new Vector3(aside, 0, 0), 6 - aside * 6, isLeader: Cast.IsLeader(who));
        addGoods?.Invoke(scene);
    }

    /// <summary>Gems or coins; the amount grows with the grade, from 0 to 4.</summary>
    public static void BuildTreasure(SceneObject root, bool isOfGems, int grade)
    {
        var scene = new Diorama(root);
        string chest = isOfGems ? "SmallChest" : "MediumChest";
        switch (grade)
        {
            case 0:
                scene.AddHeap(isOfGems, Vector3.Zero, 34, 0.62f, 2);
                break;
            case 1:
                scene.AddHeap(isOfGems, Vector3.Zero, 110, 0.95f, 3);
                break;
            case 2:
                scene.AddFullChest(chest, Vector3.Zero, 0, isOfGems);
                break;
            case 3:
                scene.AddFullChest(chest, new Vector3(0, 0, -0.35f), 0, isOfGems);
                scene.AddHeap(isOfGems, new Vector3(-0.72f, 0, 0.5f), 40, 0.6f, 6);
                scene.AddHeap(isOfGems, new Vector3(0.66f, 0, 0.56f), 30, 0.5f, 7);
                break;
            default:
                scene.AddFullChest(chest, new Vector3(-0.86f, 0, -0.4f), 14, isOfGems);
                scene.AddFullChest("LargeChest", new Vector3(0.86f, 0, -0.4f), -12, isOfGems);
                scene.AddHeap(isOfGems, new Vector3(0, 0, 0.6f), 120, 1, 6);
                break;
        }
    }

    /// <summary>A square with a road and lit houses behind it.</summary>
    private static void AddSquare(Diorama scene, Theme theme)
    {
        scene.AddDraft(theme.district, 1, static draft =>
        {
            var (mesh, own) = (draft.mesh, draft.district);
            mesh.Box(-24, -0.4f, -4, 24, -0.01f, 9, own.kerb);
            for (int x = -16; x < 16; x++)
            {
                for (int z = 0; z < 9; z++)
                    mesh.Ground(x * 1.4f + 0.03f, 8.6f - (z + 1) * 1.4f, x * 1.4f + 1.37f, 8.54f - z * 1.4f, 0,
                        own.pavement.Times((x * 5 + z * 3 + 99) % 7 == 0 ? 0.9f : (x + z * 2 + 99) % 3 == 0 ? 0.96f : 1));
            }
            mesh.Ground(-24, -11, 24, -4, -0.16f, own.road);
            for (int x = -6; x < 7; x++)
                mesh.Ground(x * 3.4f, -7.6f, x * 3.4f + 1.8f, -7.4f, -0.14f, Palette.RoadPaint);
            mesh.Box(-24, -0.4f, -90, -1.9f, -0.01f, -11, own.kerb);
            mesh.Box(1.9f, -0.4f, -90, 24, -0.01f, -11, own.kerb);
            mesh.Ground(-2, -90, 2, -11, -0.16f, own.road);
            draft.Put(-5.6f, -11.8f, 0, Lamps.Lantern);
            draft.Put(4.8f, -11.8f, 0, Lamps.Lantern);
            draft.Put(-8.6f, -12, 0, Greenery.Tree);
            draft.Put(8.2f, -12, 40, Greenery.Tree);
        });
        scene.AddDraft(theme.district, 3, static draft => draft.Put(-9.4f, -9.4f, 90, Cars.Van),
            new Vector3(0, -0.16f, 0), Palette.Mustard);
        AddHouses(scene, theme);
    }

    /// <summary>Houses on both sides of a lane, with more at its far end.</summary>
    private static void AddHouses(Diorama scene, Theme theme)
    {
        int next = 0;
        foreach (int side in (int[])[-1, 1])
        {
            for (int row = 0; row < 3; row++)
            {
                for (float x = 2.6f; x < (row == 0 ? 20 : 4);)
                    x += Add(side, x, -14 - row * 15);
            }
        }
        for (float x = 0; x < 20;)
            x += Add(1, x - 10, -66);

        float Add(int side, float x, float front)
        {
            var house = theme.houses[next++ * 3 % theme.houses.Length];
            var paints = house.paints ?? theme.district.walls;
            scene.AddDraft(theme.district, next, house.Draw, new Vector3(side * (x + house.half), 0, front - house.half),
                paints[next % paints.Length]);
            return 2 * house.half + 1;
        }
    }
}
