/*
 * Builds small models of the city as children of a given root: an island, a block, or a stretch of
 * street, and dresses enemies to walk on them. The builders choose a theme, then hand drawing
 * callbacks to Model, which runs each on a fresh Draft and adds the mesh as a child. AddHouse and
 * AddDead take their choices from one Generator passed along by the builder, so the order of calls
 * decides what is drawn, and equal arguments give equal seeds. Model also switches the shared
 * Lights.areOn while a callback runs, which is how the won state reaches code that isn't passed
 * it.
 */
using Grimsquad.Progression;

namespace Grimsquad.Content.City;

/// <summary>
/// A piece of the city on the campaign's maps: an island for a mission, or one block among others. Its windows are lit once it
/// has been won; until then, it is covered in moss and full of enemies. It is made to be seen at <see cref="Heading"/>, with its
/// front towards smaller x and z.
/// </summary>
public static class Miniature
{
    public const float Heading = 225, Pitch = 30;

    /// <summary>Length of a block's side, including half of the streets around it.</summary>
    public const float BlockSize = 24.5f;

    /// <summary>Distance of a house from the middle of its block, towards the back.</summary>
    public const float HouseSetback = Street / 2 * 1.4142f;

    public const float IslandRadius = 16.5f;

    /// <summary>
    /// Width of the two streets of a block, which run along its sides at smaller x and z. The
    /// raised pavement takes the remaining 24.5 - 4.6 = 19.9 m of each side.
    /// </summary>
    private const float Street = 4.6f;

    private static readonly Color Moss = Color.Hex("56693A");

    /// <summary>
    /// The position in this array is the district index that callers pass, so reordering it gives
    /// every district another look.
    /// </summary>
    internal static readonly Theme[] Themes = [OldTown.Theme, Business.Theme, Harbour.Theme, Suburb.Theme];

    /// <summary>Names of the houses that blocks of a district can have.</summary>
    public static string[] HousesOf(int district) => Array.ConvertAll(Themes[district].houses, static house => house.name);

    /// <summary>
    /// The height of the tallest wing. A name that the district doesn't know, such as that of a
    /// green square, gives 3.
    /// </summary>
    public static float HeightOf(int district, string house) =>
        Array.Find(Themes[district].houses, known => known.name == house)?.MeasureWings().Max(static wing => wing.height) ?? 3;

    /// <param name="district">Index in <see cref="Districts.All"/>.</param>
    /// <param name="variant">Number of the island in its district.</param>
    /// <param name="house">Name of its large house; null for one that depends on the variant.</param>
    public static void BuildIsland(SceneObject root, int district, int variant, bool isWon, string? house = null)
    {
        FaceCamera(root);
        var theme = Themes[district];
        // Variants below 31 never share a seed with another district: district 1, variant 2 gives
        // 33. The draws below must keep their order, or existing islands change their paints.
        var chance = new Generator(district * 31 + variant);
        Model(root, theme.district, variant, isWon, static (draft, isWon) => Island(draft, isWon));
        // Each theme needs at least one house of either size, because the lengths are used as
        // divisors below, and large[0] is read even if a house is named.
        var (large, small) = (OfSize(theme, 3), OfSize(theme, 2));
        // The small house stands in front, to the left or the right.
        var (first, second) = variant % 2 == 0 ? (new Vector2(-3.4f, 4.8f), new Vector2(8.4f, 2.2f))
            : (new Vector2(4.6f, 3), new Vector2(-6.6f, -1.6f));
        // A null or unknown name falls back to the variant, which wraps around: with 3 large
        // houses, variant 4 takes the second.
        var main = Array.Find(theme.houses, known => known.name == house) ?? large[variant % large.Length];
        // A named house can be of any size, so it is shrunk to the width of the theme's first
        // large house. A half width of 6 against 4.5 gives a scale of 0.75; smaller houses keep
        // their size.
        AddHouse(root, theme, main, first, chance, isWon, scale: Math.Min(1, large[0].half / main.half));
        AddHouse(root, theme, small[variant % small.Length], second, chance, isWon);
        // The dead come last, so that leaving them out on a won island changes no draw of the
        // houses.
        if (!isWon)
            AddDead(root, new Vector2(0.5f, -4.5f), 5, chance);
    }

    /// <summary>Things in a block's streets. Until the block is won, its cars are wrecks; after that, one car remains.</summary>
    internal static readonly Dictionary<string, Action<Draft, bool>> RoadThings = new()
    {
        [Van] = static (draft, isWon) => (isWon ? Cars.Van : (Action<Draft>)Cars.Wreck)(draft),
        ["Wreck"] = static (draft, isWon) => { if (!isWon) Cars.Wreck(draft); },
        ["Barrier"] = static (draft, _) => Roadworks.Barrier(draft),
        ["Cone"] = static (draft, _) => Roadworks.Cone(draft),
        ["Crates"] = static (draft, _) => Loads.Crates(draft),
        ["Dig"] = static (draft, _) => Roadworks.Dig(draft),
        ["Dumpster"] = static (draft, _) => Loads.Dumpster(draft),
        ["Sandbags"] = static (draft, _) => Roadworks.Sandbags(draft),
        ["Rubble"] = static (draft, _) => Litter.Rubble(draft),
    };

    /// <summary>
    /// Shared by the table, the usual streets and the check for a tint in Decorate, which must
    /// agree on the text.
    /// </summary>
    private const string Van = "Van";

    /// <summary>The streets of blocks that define no decorations.</summary>
    private static readonly RoadDecorationDefinition?[] Usual = [null, new(Van), null, null, null, new("Wreck"), null];

    /// <param name="house">The house's name in the district. Any other text gives a green square.</param>
    /// <param name="decorations">Things in the block's streets, as in a <see cref="CityTile"/>.</param>
    public static void BuildBlock(SceneObject root, int district, string house, bool isWon, RoadDecorationDefinition?[]? decorations = null)
    {
        FaceCamera(root);
        var theme = Themes[district];
        // The sum of the characters is the same in every run, which string.GetHashCode doesn't
        // promise. Names with the same letters share a seed: "AB" and "BA" both give 131.
        int seed = house.Sum(static letter => letter);
        var chance = new Generator(seed);
        Model(root, theme.district, seed, isWon, static (draft, isWon) => Block(draft, isWon));
        // Only null selects the usual streets; an empty array leaves them bare.
        decorations ??= Usual;
        for (int slot = 0; slot < decorations.Length; slot++)
        {
            if (decorations[slot] is { } decoration)
                Decorate(root, theme.district, decoration, slot, seed, isWon);
        }
        // The middle of the pavement, not of the block: it reaches from -12.25 + 4.6 = -7.65 to
        // 12.25 on both axes, so its middle is at 2.3. HouseSetback is the length of this diagonal
        // offset.
        const float Middle = Street / 2;
        if (theme.houses.FirstOrDefault(known => known.name == house) is { } found)
            AddHouse(root, theme, found, new Vector2(Middle), chance, isWon);
        else
            Model(root, theme.district, seed, isWon, static (draft, _) => draft.Put(Middle, Middle, 0, Landmarks.TreeCircle));
    }

    /// <summary>
    /// Slots run down one street to the crossing and out along the other: 0 to 2 lie on the street
    /// along z, 3 on the crossing, and 4 to 6 on the street along x.
    /// </summary>
    private static void Decorate(SceneObject root, District district, RoadDecorationDefinition decoration, int slot, int seed, bool isWon)
    {
        const float Half = BlockSize / 2, Lane = 2.4f - Half;
        const int Crossing = 3;
        // Distance from the crossing, in thirds of a block. Slot 2 or 4 gives 8.17 - 12.25 =
        // -4.08, and slot 1 or 5 gives 4.08. The clamp moves slot 3 from -12.25 to the lane at
        // -9.85, and slots 0 and 6 from 12.25 to 10.25, inside the block's edge.
        float along = Math.Clamp(Math.Abs(slot - Crossing) / 3f * BlockSize - Half, Lane, Half - 2);
        bool isRight = slot > Crossing;
        float heading = isRight && decoration.flipWhenOnSide ? 90 : 0;
        // Adding the slot to the seed lets equal things in one block differ. The name must be a
        // key of RoadThings, as the lookup has no fallback. The van's tint also colours the wreck
        // that replaces it before the block is won.
        Model(root, district, seed + slot, isWon,
            (draft, isWon) => draft.Put(isRight ? along : Lane, isRight ? Lane : along,
                heading, part => RoadThings[decoration.thing](part, isWon)),
            decoration.thing == Van ? Palette.Mustard : null);
    }

    /// <summary>Builds a stretch of street that fills a picture.</summary>
    public static void BuildStreet(SceneObject root)
    {
        var theme = OldTown.Theme;
        Model(root, theme.district, 0, isWon: false, static (draft, _) => Pave(draft));
        // The same 45 degrees as in Pave, so that the houses line up with the pavement although
        // they are separate objects.
        var row = root.AddChild("Houses", static houses => houses.transform.localRotation = Headings.ToRotation(45));
        var chance = new Generator(7);
        float x = -13;
        foreach (var house in OfSize(theme, 3).Take(3))
        {
            // Subtracting the half width puts the side facing the street at z = -6 for houses of
            // any depth. The next one moves on by this house's full width and 1 m.
            AddHouse(row, theme, house, new Vector2(x, -6 - house.half), chance, isWon: true);
            x += 2 * house.half + 1;
        }
    }

    private static void Pave(Draft draft)
    {
        var (mesh, district) = (draft.mesh, draft.district);
        using (mesh.At(0, 0, 0, heading: 45))
        {
            // The surfaces are stacked to keep them from flickering: road at 0, paint at 0.02,
            // kerb at 0.16 and pavement at 0.17. The pavement ends at -3.5 and the kerb at -3.2,
            // which leaves a visible edge of 0.3.
            mesh.Ground(-12, -12, 12, 12, 0, district.road);
            mesh.Box(-12, 0, -12, 12, 0.16f, -3.2f, district.kerb);
            mesh.Ground(-12, -12, 12, -3.5f, 0.17f, district.pavement);
            for (int i = -3; i < 4; i++)
                mesh.Ground(i * 3, 1.5f, i * 3 + 1.6f, 1.65f, 0.02f, Palette.RoadPaint);
        }
    }

    /// <summary>Builds an enemy who is already walking when the picture is taken.</summary>
    public static void Dress(SceneObject dead, EnemyIds id, int individual, bool isGiant = false)
    {
        // This must come first: the lines below need the Figure, and Loiterer needs the Animator
        // when it starts.
        Cast.Enemy(dead, id, individual);
        var body = dead.Get<Figure>()!;
        if (isGiant)
            body.model = Elite.Of(body.model);
        dead.Add<Loiterer>(walker => walker.isGiant = isGiant);
    }

    /// <summary>Turns the front towards the studio's light.</summary>
    private static void FaceCamera(SceneObject root) => root.transform.localRotation = Headings.ToRotation(180);

    /// <summary>
    /// Keeps the order of the theme's houses, on which the choice by variant depends. Without a
    /// match, the result is empty, not null.
    /// </summary>
    private static House[] OfSize(Theme theme, int tiles) => Array.FindAll(theme.houses, house => house.tiles == tiles);

    /// <summary>
    /// Draws a house around the origin and then moves and scales the finished part, so that damage,
    /// which is placed by the unscaled half width, shrinks with it.
    /// </summary>
    private static void AddHouse(SceneObject root, Theme theme, House house, Vector2 at, Generator chance, bool isWon,
        float scale = 1)
    {
        var paints = house.paints ?? theme.district.walls;
        var paint = paints[chance.Range(0, paints.Length)];
        // Paint and seed are drawn whether or not the house is won, so an island keeps its paints
        // when it changes state.
        int seed = chance.Range(0, 999);
        var built = Model(root, theme.district, seed, isWon, (draft, isWon) =>
        {
            house.Draw(draft);
            if (!isWon)
                Ruins.Draw(draft.mesh, house.half, house.MeasureWings().Max(static wing => wing.height), seed);
        }, isWon ? paint : Color.Mix(paint, Color.Hex("5D6140"), 0.62f));
        built.transform.localPosition = new Vector3(at.X, 0, at.Y);
        built.transform.localScale = new Vector3(scale);
    }

    /// <summary>
    /// Scatters walkers up to 4 m along x and 1.6 m along z from the given point. On an island,
    /// that is x from -3.5 to 4.5 and z from -6.1 to -2.9.
    /// </summary>
    private static void AddDead(SceneObject root, Vector2 around, int count, Generator chance)
    {
        for (int i = 0; i < count; i++)
        {
            int individual = chance.Range(1, 99);
            var at = around + new Vector2(chance.Range(-4f, 4f), chance.Range(-1.6f, 1.6f));
            root.AddChild("Dead", dead =>
            {
                dead.transform.localPosition = new Vector3(at.X, 0.1f, at.Y);
                dead.transform.localScale = new Vector3(1.5f);
                dead.transform.localRotation = Headings.ToRotation(chance.Range(150f, 300f));
                Dress(dead, EnemyIds.ENEMY_ZOMBIE_PLAIN, individual);
            });
        }
    }

    internal static SceneObject Model(SceneObject root, District district,
        int seed, bool isWon, Action<Draft, bool> draw, Color? tint = null)
    {
        // The switch is shared by everything that draws, so the caller's value is put back after
        // the callback.
        bool wereOn = Lights.areOn;
        Lights.areOn = isWon;
        var draft = new Draft(district, seed);
        draw(draft, isWon);
        Lights.areOn = wereOn;
        // The mesh is built only after the drawing is complete. The part is returned so that
        // AddHouse can place it; without a tint it is white.
        return root.AddChild("Part",
            part => part.Add<MeshRenderer>(renderer => (renderer.mesh, renderer.tint) = (draft.mesh.Build(), tint ?? Color.White)));
    }

    private static void Island(Draft draft, bool isWon)
    {
        var mesh = draft.mesh;
        var ground = isWon ? draft.district.pavement : Moss;
        mesh.Cylinder(0, 0, -1.3f, IslandRadius, -0.16f, IslandRadius, 6, ground.Times(0.72f), ground.Times(0.8f));
        mesh.Cylinder(0, 0, -0.16f, IslandRadius, 0, IslandRadius, 6, isWon ? draft.district.kerb : ground.Times(0.9f),
            isWon ? draft.district.kerb : ground.Times(0.95f));
        // The top is 0.7 narrower than the layer below, which leaves that layer visible as a rim:
        // a kerb when won, darker moss before.
        mesh.Cylinder(0, 0, 0, IslandRadius - 0.7f, 0.02f, IslandRadius - 0.7f, 6, ground, ground);
        Lane(mesh, draft.district, new(-11.5f, -7.6f), new(11.5f, -5), 11);
        Tree(draft, 6.5f, -9.6f, 1.1f);
        if (!isWon)
            Tree(draft, 12, 5, 1);
    }

    private static void Block(Draft draft, bool isWon)
    {
        const float Half = BlockSize / 2;
        var (mesh, district) = (draft.mesh, draft.district);
        var road = isWon ? district.road : Color.Mix(district.road, Color.Hex("44503A"), 0.5f);
        mesh.Box(-Half, -2, -Half, Half, 0, Half, road.Times(0.8f));
        mesh.Ground(-Half, -Half, Half, Half, 0.01f, road);
        // Starts at -11.05 and paints seven dashes per street, the last from 9.35 to 10.85. Each
        // pass paints one dash on either street, with x and z swapped.
        for (float at = -Half + 1.2f; at < Half - 1; at += 3.4f)
        {
            mesh.Ground(at, -Half + Street / 2 - 0.15f, at + 1.5f, -Half + Street / 2 + 0.15f,
                0.04f, Palette.RoadPaint.Times(isWon ? 1 : 0.7f));
            mesh.Ground(-Half + Street / 2 - 0.15f, at, -Half + Street / 2 + 0.15f,
                at + 1.5f, 0.04f, Palette.RoadPaint.Times(isWon ? 1 : 0.7f));
        }
        var pavement = isWon ? district.pavement : Moss;
        mesh.Box(-Half + Street, 0, -Half + Street, Half, 0.22f, Half, isWon ? district.kerb : pavement.Times(0.8f));
        // Inset by 0.4 on the two sides with streets only, where the kerb shows; on the others it
        // runs to the block's edge.
        mesh.Ground(-Half + Street + 0.4f, -Half + Street + 0.4f, Half, Half, 0.24f, pavement);
        Tree(draft, -Half + Street + 1.6f, Half - 1.8f, 0.85f);
        Tree(draft, Half - 1.8f, -Half + Street + 1.6f, 0.85f);
    }

    private static void Tree(Draft draft, float x, float z, float scale)
    {
        using (draft.mesh.At(x, 0, z, scale: scale))
            Greenery.Tree(draft);
    }

    /// <summary>A piece of road between two points, with a line of dashes.</summary>
    private static void Lane(MeshBuilder mesh, District district, Vector2 from, Vector2 to, int dashes)
    {
        // The two points must differ, since a direction of length zero can't be normalized.
        var along = Vector2.Normalize(to - from);
        var across = new Vector2(-along.Y, along.X);
        Stripe(from, to, 1.9f, 0.04f, district.road);
        float step = (to - from).Length() / dashes;
        // Paints every other step, so dashes counts painted and empty steps together: 11 gives six
        // painted ones, for i from 0 to 10.
        for (int i = 0; i < dashes; i += 2)
            Stripe(from + along * (i + 0.5f) * step, from + along * (i + 1.5f) * step, 0.14f, 0.06f, Palette.RoadPaint);

        void Stripe(Vector2 a, Vector2 b, float half, float y, Color color)
        {
            Vector3 At(Vector2 point) => new(point.X, y, point.Y);
            // The last argument is a point below the stripe; Ruins and Floors likewise pass a
            // point behind their faces.
            mesh.Face([At(a - across * half), At(b - across * half), At(b + across * half), At(a + across * half)],
                color, new Vector3(a.X, -1, a.Y));
        }
    }

    private sealed class Loiterer : Component
    {
        public bool isGiant;

        protected override void Start()
        {
            var animator = Get<Animator>()!;
            animator.SetFloat("Forward", 0.7f);
            if (isGiant)
                animator.SetFloat("MovementSpeed", 0.5f);
            // Starts each walker at a different point of its stride, so that a group doesn't march
            // in step: individual 37 starts at phase 0.7. Numbers with the same last digit do
            // coincide.
            animator.Play("move", phase: animator.individual % 10 * 0.1f);
        }
    }
}
