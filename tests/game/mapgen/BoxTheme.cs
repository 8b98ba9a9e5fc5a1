/*
 * Builds a complete MapGeneratorPrefabs in code, so that a district can be generated from coloured
 * boxes. Create fills the slots through small helpers: Flat makes pieces that are only seen, Solid
 * adds a collider and a bounding box, and Piece, Quay, Wall and Flats tie shapes to tile patterns.
 * Shapes are given as minimum and maximum corners around the piece's own origin. A ground tile is
 * 5 by 5 units, from -2.5 to 2.5 on x and z, and many sizes follow from that.
 */
using Grimsquad.Mapgen;

namespace Grimsquad.Tests.Mapgen;

/// <summary>A district of plain boxes in the places of the real pieces.</summary>
internal static class BoxTheme
{
    private static readonly Color Road = Color.Hex("53566C"), Pavement = Color.Hex("B3A79F"),
        Kerb = Color.Hex("E8D6B4"), Paint = Color.White,
        House = Color.Hex("BC5B49"), Car = Color.Hex("D8A244"), Thing = Color.Hex("2F6B62"), Sea = Color.Hex("2C6F7E");

    /// <summary>
    /// Each call builds new templates and meshes, except for Blocker, which is shared. Paint lies
    /// at most 0.01 high and the road tile has the same height, while pavement rises to 0.02 and
    /// its kerbs to 0.15. The kerb lists must agree with their patterns: a Strip has kerbs on both
    /// sides, an OuterCorner ahead and to the right, and an InnerCorner just a 0.3 square where
    /// those two would meet.
    /// </summary>
    public static MapGeneratorPrefabs Create() => new()
    {
        name = "Boxes",
        RoadPrefabs = new(Flat("Road", Road, Tile(0.01f))),
        CarsPrefabs = new(Solid("Car", Car, new(-0.95f, 0, -2.2f), new(0.95f, 1.5f, 2.2f)),
            Solid("Van", Car, new(-1, 0, -2.5f), new(1, 2.1f, 2.5f))),
        RoadTreesDividerPrefab = Solid("Divider", Thing, new(-0.7f, 0, -4.5f), new(0.7f, 0.5f, 4.5f)),
        GiveWaySignPrefab = Solid("GiveWaySign", Thing, new(2.7f, 0, -0.1f), new(2.9f, 2.5f, 0.1f)),
        SidewalksDecorationPrefabs = new(Solid("Lamp", Thing, new(-0.1f, 0, 1.6f), new(0.1f, 5, 1.8f)),
            Solid("Bench", Thing, new(-0.9f, 0, 0.5f), new(0.9f, 0.9f, 1))),
        BridgeStartPrefab = Solid("BridgeStart", Kerb, new(-10, 0, 1.5f), new(-9, 1.5f, 2.5f)),
        BridgeEdgePrefab = Solid("BridgeEdge", Kerb, new(2.2f, -1, -2.5f), new(2.5f, 1, 2.5f)),
        BridgeSupportPrefab = Flat("BridgeSupport", Kerb, (new(-8, -2, -0.7f), new(8, 3.3f, 0.7f))),
        SidewalkBrush = new(
            Piece(TilePatterns.Island, "PavementIsland", Ahead, Behind, Left, Right),
            Piece(TilePatterns.Tip, "PavementTip", Ahead, Left, Right),
            Piece(TilePatterns.Strip, "PavementStrip", Left, Right), Piece(TilePatterns.OuterCorner, "PavementCorner", Ahead, Right),
            Piece(TilePatterns.Edge, "PavementEdge", Ahead),
            Piece(TilePatterns.InnerCorner, "PavementInnerCorner", (new(2.2f, 0, 2.2f), new(2.5f, 0.15f, 2.5f))),
            Piece(TilePatterns.Any, "Pavement")),
        PedestrianCrossingPrefab = Flat("Crossing", Paint, (new(-2, 0, -1.8f), new(2, 0.01f, -0.8f)),
            (new(-2, 0, 0.8f), new(2, 0.01f, 1.8f))),
        RoadDividerLinesPrefabs = new(Flat("MiddleLine", Paint, (new(-2.5f, 0, -1), new(-2.4f, 0.01f, 1)))),
        ForwardDirectionArrowPrefab = Flat("Arrow", Paint, (new(-0.1f, 0, -1.5f), new(0.1f, 0.01f, 1)),
            (new(-0.5f, 0, 0.6f), new(0.5f, 0.01f, 1))),
        ChangeDirectionArrowPrefab = Flat("TurnArrow", Paint, (new(-0.1f, 0, -1.5f), new(0.1f, 0.01f, 1)),
            (new(0, 0, 0.8f), new(1.2f, 0.01f, 1))),
        ParkingLinesPrefab = Flat("ParkingLines", Paint, Line(-5), Line(-5 / 3f), Line(5 / 3f), Line(5)),
        DistortedRoadPrefab = Flat("ShiftedRoad", Color.Hex("8A6784"), (new(-12.5f, 0, -5), new(-2.5f, 0.02f, 0)),
            (new(2.5f, 0, 0), new(12.5f, 0.02f, 5))),
        TrafficLights = Solid("TrafficLights", Thing, new(5.4f, 0, -0.1f), new(5.6f, 4, 0.1f)),
        BuildingsGroups = [new(1, [Building(1)]), new(2, [Building(2)]), new(3, [Building(3)])],
        ApartmentsBrush = Flats(9),
        TallApartmentsBrush = Flats(15),
        WaterEdgesBrush = new(
            Quay(TilePatterns.Island), Quay(TilePatterns.Tip), Quay(TilePatterns.Strip),
            Quay(TilePatterns.OuterCorner), Quay(TilePatterns.Edge), Quay(TilePatterns.InnerCorner), new(TilePatterns.Any, new(Blocker))),
        WaterSurfacePrefab = Flat("Water", Sea, (new(-15, 2, -15), new(15, 2.1f, 15))),
        NavMeshModifierCollider = Blocker,
        WallsBrush = new(
            Wall(TilePatterns.Strip, new(-2.5f, 0, -0.3f), new(2.5f, 3, 0.3f)),
            Wall(TilePatterns.OuterCorner, new(-0.3f, 0, -0.3f), new(2.5f, 3, 2.5f)),
            Wall(TilePatterns.Edge, new(-0.3f, 0, -0.3f), new(0.3f, 3, 2.5f)),
            Wall(TilePatterns.Any, new(-2.5f, 0, -0.3f), new(2.5f, 3, 0.3f))),
        MapEdgeGradientPrefab = new("Curtain", static _ => { }),
        TrashPrefabs = [Litter("Bag", 0.7f), Litter("Cup", 0.2f)],
        SuppliesPrefabs = [],
        CampaignDropBox = Prop("DropBox", 1.2f),
    };

    /// <summary>
    /// Kerbs along the four sides of a tile, each 0.3 wide and lying inside the tile's border.
    /// Ahead is +z and Right is +x, so a piece made with these names is drawn in its unrotated
    /// position.
    /// </summary>
    private static readonly (Vector3, Vector3) Ahead = (new(-2.5f, 0, 2.2f), new(2.5f, 0.15f, 2.5f)),
        Behind = (new(-2.5f, 0, -2.5f), new(2.5f, 0.15f, -2.2f)),
        Left = (new(-2.5f, 0, -2.5f), new(-2.2f, 0.15f, 2.5f)), Right = (new(2.2f, 0, -2.5f), new(2.5f, 0.15f, 2.5f));

    /// <summary>
    /// Has a collider and NotWalkable but no mesh, so it closes a tile without being seen. The
    /// collider covers the full 5 by 5 tile from height 0 to 1. It serves both as the navigation
    /// modifier and as the water edge for the Any pattern.
    /// </summary>
    private static readonly Template Blocker = new("Blocker", static blocker =>
    {
        blocker.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(0, 0.5f, 0), new Vector3(5, 1, 5)));
        blocker.Add<NotWalkable>();
    });

    private static (Vector3, Vector3) Tile(float height) => (new(-2.5f, 0, -2.5f), new(2.5f, height, 2.5f));

    /// <summary>
    /// A stripe 0.12 wide and 4.6 long, centred on x. The four parking lines at -5, -1.67, 1.67 and
    /// 5 mark three bays of 3.33 each; the float divisor matters, since 5 / 3 in whole numbers
    /// would give 1.
    /// </summary>
    private static (Vector3, Vector3) Line(float x) => (new(x - 0.06f, 0, -2.3f), new(x + 0.06f, 0.01f, 2.3f));

    /// <summary>
    /// Joins all the boxes into one mesh of a single colour; Piece uses its own builder because it
    /// needs two colours.
    /// </summary>
    private static Mesh Boxes(Color color, params ReadOnlySpan<(Vector3 min, Vector3 max)> boxes)
    {
        var builder = new MeshBuilder();
        foreach (var (min, max) in boxes)
            builder.Box(min.X, min.Y, min.Z, max.X, max.Y, max.Z, color);
        return builder.Build();
    }

    /// <summary>
    /// The mesh is built before the template is made, because a lambda cannot capture the span of
    /// boxes. No collider is added, so these pieces are for show only.
    /// </summary>
    private static Template Flat(string name, Color color, params ReadOnlySpan<(Vector3 min, Vector3 max)> boxes) =>
        Shown(name, Boxes(color, boxes));

    private static Template Shown(string name, Mesh mesh) => new(name, piece => piece.Add<MeshRenderer>(renderer => renderer.mesh = mesh));

    /// <summary>
    /// The collider is worked out from the same corners as the mesh, so the two cannot drift apart.
    /// For the car, corners (-0.95, 0, -2.2) and (0.95, 1.5, 2.2) give the centre (0, 0.75, 0) and
    /// the size (1.9, 1.5, 4.4). The bounding box is given the size alone, so the offset of a piece
    /// such as the lamp, which stands 1.7 from its origin, is not passed on there.
    /// </summary>
    private static Template Solid(string name, Color color, Vector3 min, Vector3 max)
    {
        var mesh = Boxes(color, (min, max));
        return new Template(name, piece =>
        {
            piece.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
            piece.Add<BoxCollider>(box => (box.center, box.size) = ((min + max) / 2, max - min));
            piece.Add<PrefabBoundingBox>(bounds => bounds.Size = max - min);
        });
    }

    private static Template Prop(string name, float side) =>
        Solid(name, Thing, new(-side / 2, 0, -side / 2), new(side / 2, side, side / 2));

    /// <summary>
    /// A cube resting on the ground like Prop, with a bounding box but no collider, which is why it
    /// does not go through Solid.
    /// </summary>
    private static Template Litter(string name, float side)
    {
        var mesh = Boxes(Thing, (new(-side / 2, 0, -side / 2), new(side / 2, side, side / 2)));
        return new Template(name, piece =>
        {
            piece.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
            piece.Add<PrefabBoundingBox>(bounds => bounds.Size = new Vector3(side));
        });
    }

    /// <summary>
    /// The house is a square of the given number of tiles, less 0.5 on each side so that neighbours
    /// do not touch. One tile gives a width of 4 and a height of 7, two give 9 and 10, three give
    /// 14 and 13.
    /// </summary>
    private static Template Building(int tiles)
    {
        float half = tiles * 2.5f - 0.5f;
        return Solid($"House{tiles}", House, new(-half, 0, -half), new(half, 4 + tiles * 3, half));
    }

    /// <summary>
    /// Lays a pavement slab over the whole tile and adds the kerbs to the same mesh. With no kerbs,
    /// as for the Any pattern, only the slab remains.
    /// </summary>
    private static BrushPrefabsPattern Piece(MapGeneratorBrushPattern pattern,
        string name, params ReadOnlySpan<(Vector3 min, Vector3 max)> kerbs)
    {
        var builder = new MeshBuilder();
        builder.Box(-2.5f, 0, -2.5f, 2.5f, 0.02f, 2.5f, Pavement);
        foreach (var (min, max) in kerbs)
            builder.Box(min.X, min.Y, min.Z, max.X, max.Y, max.Z, Kerb);
        return new BrushPrefabsPattern(pattern, new(Shown(name, builder.Build())));
    }

    /// <summary>
    /// The mesh is a thin wall on the +z side, reaching from 4 below the ground to 0.3 above it,
    /// yet the collider covers the whole tile from 0 to 1. The visible shape therefore says little
    /// about where one can walk. The same shape serves each pattern it is called with.
    /// </summary>
    private static BrushPrefabsPattern Quay(MapGeneratorBrushPattern pattern)
    {
        var mesh = Boxes(Kerb, (new(-2.5f, -4, 2.2f), new(2.5f, 0.3f, 2.5f)));
        return new BrushPrefabsPattern(pattern, new(new Template("Quay", quay =>
        {
            quay.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
            quay.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(0, 0.5f, 0), new Vector3(5, 1, 5)));
            quay.Add<NotWalkable>();
        })));
    }

    private static BrushPrefabsPattern Wall(MapGeneratorBrushPattern pattern, Vector3 min, Vector3 max) =>
        new(pattern, new(Solid("Wall", Color.Black, min, max)));

    /// <summary>
    /// A block that fills its tile to the very edge, so adjoining flats form one closed mass. The
    /// single Any pattern means that its neighbours do not change the piece.
    /// </summary>
    private static MapGeneratorBrush Flats(float height)
    {
        var flat = Solid("Flat", Color.Hex("8A6784"), new(-2.5f, 0, -2.5f), new(2.5f, height, 2.5f));
        return new(new BrushPrefabsPattern(TilePatterns.Any, new(flat)));
    }
}
