/*
 * Turns the drawing methods and frequencies chosen for a district into the set of templates that
 * the map generator works with. ToPrefabs goes through the lists once, and small helpers wrap each
 * drawing as a plain, unwalkable, furnished, roadside or strewn template, in the colours of the
 * district. Variants of a drawing differ in their seed, which is computed from list positions, so
 * the order of a list affects how things look. Templates are also named after the drawing methods.
 */
using Grimsquad.Mapgen;
using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

using static TilePatterns;

/// <summary>Everything in which a district differs from others. The rest is the same everywhere, in the district's colours.</summary>
internal sealed record Theme(District district)
{
    /// <summary>
    /// Must not be empty, as StreetBlock takes a remainder by its length. Each road is made with
    /// three seeds.
    /// </summary>
    public required Action<Draft>[] roads { get; init; }
    /// <summary>
    /// The position in the list is the seed, and the frequency is handed on beside the template.
    /// </summary>
    public required (Action<Draft> draw, float frequency)[] lanes { get; init; }

    /// <summary>One lane of a pedestrian crossing, and the signal that stops traffic in front of it.</summary>
    public required Action<Draft> crossing { get; init; }
    /// <summary>
    /// Made with district.Standing, whereas the crossing itself is made with district.Flat.
    /// </summary>
    public required Action<Draft> signal { get; init; }

    /// <summary>Things on roads and parking lots.</summary>
    public required (Action<Draft> draw, Color[]? paints, float frequency)[] cars { get; init; }

    /// <summary>Street furniture for tiles of pavement.</summary>
    public required (Action<Draft> draw, float frequency)[] corners { get; init; }

    /// <summary>Things on the other half of a pavement.</summary>
    public required Action<Draft>[] nooks { get; init; }

    /// <summary>Things in rows along the kerbs.</summary>
    public required Action<Draft>[] rows { get; init; }

    /// <summary>Uses of the open ground between houses.</summary>
    public required Venue[] places { get; init; }

    /// <summary>Things at street corners.</summary>
    public Action<Draft>[] crossings { get; init; } = [Crossings.News, Crossings.Phone, Crossings.Posters, Crossings.Tubs, Crossings.Guard,
        Crossings.Signposts, Crossings.Hydrant];

    /// <summary>A landmark at crossings that shows which district this is.</summary>
    public required Action<Draft> emblem { get; init; }

    /// <summary>Things lying on pavements that are otherwise kept free.</summary>
    public Action<Draft>[] leftovers { get; init; } = [Leftovers.Blankets,
        Leftovers.Spill, Leftovers.Cover, Leftovers.Flowers, Nooks.Luggage];

    /// <summary>The ground between houses.</summary>
    public required Action<Draft>[] squares { get; init; }

    /// <summary>The ground under the rows of things on a place, a tile at a time along x. Null leaves the usual one.</summary>
    public Action<Draft>? rowGround { get; init; }

    /// <summary>Buildings and other things that fill single tiles.</summary>
    public required Action<Draft>[] landmarks { get; init; }
    /// <summary>
    /// The number of tiles of a house decides which group it joins in Groups.
    /// </summary>
    public required House[] houses { get; init; }
    /// <summary>
    /// These join the group of two-tile houses, so they appear only in a theme that has at least
    /// one house of that size.
    /// </summary>
    public Template[] yards { get; init; } = [];
    /// <summary>
    /// Like the tall ones, these make their own brush from the district's colours.
    /// </summary>
    public required Flats flats { get; init; }
    public required Flats tallFlats { get; init; }

    /// <summary>
    /// Creates one furnisher for each set of prefabs, so that all furnished pavements of that set
    /// share it.
    /// </summary>
    public MapGeneratorPrefabs ToPrefabs() => ToPrefabs(new Furnisher(this));

    /// <summary>
    /// Each brush written out here ends with the pattern Any, which takes what the particular
    /// patterns before it leave over. The numbers given to Paved and Quay are the sides with an
    /// edge: four for an island, three for a tip, two opposite ones for a strip. Pavement
    /// decorations come in two variants with seeds i * 2 and i * 2 + 1, and both carry the full
    /// frequency.
    /// </summary>
    private MapGeneratorPrefabs ToPrefabs(Furnisher furnisher) => new()
    {
        name = district.name,
        snow = district.snow,
        RoadPrefabs = new(Variants(roads, 3, "Road", district.Flat)),
        CarsPrefabs = new([.. cars.Select((car, i) => (
            (Template?)district.Loose($"Car {car.draw.Method.Name}", car.draw, i, car.paints), car.frequency))]),
        RoadTreesDividerPrefab = district.Standing("Divider", Divider.Draw),
        GiveWaySignPrefab = BesideRoad("Give way", Signals.GiveWay),
        SidewalksDecorationPrefabs = new([.. corners.SelectMany((corner, i) => Enumerable.Range(0, 2).Select(variant =>
            ((Template?)district.Standing($"Pavement with {corner.draw.Method.Name}", corner.draw, i * 2 + variant), corner.frequency)))]),
        BridgeStartPrefab = district.Standing("Bridge start", Waterside.BridgeStart),
        BridgeEdgePrefab = district.Standing("Bridge edge", Waterside.BridgeEdge),
        BridgeSupportPrefab = district.Flat("Bridge support", Waterside.BridgeSupport),
        SidewalkBrush = new(
            Paved(Island, 0, 1, 2, 3), Paved(Tip, 0, 1, 3), Paved(Strip, 1, 3),
            new(OuterCorner, new(Furnished(Streets.Corner, Pavement.Corner, furnisher))),
            new(Edge, new(Furnished(static tile => Streets.Pavement(tile, 0), Pavement.Kerb, furnisher))),
            Ground(TilePatterns.InnerCorner, Streets.InnerCorner),
            new(Any, new([.. squares.SelectMany(square => Furnished(square, Pavement.Open, furnisher))]))),
        PedestrianCrossingPrefab = district.Flat("Crossing", crossing),
        RoadDividerLinesPrefabs = new([.. lanes.Select((lane, i) => ((Template?)district.Flat("Lane", lane.draw, i), lane.frequency))]),
        ForwardDirectionArrowPrefab = district.Flat("Arrow", Paint.Arrow),
        ChangeDirectionArrowPrefab = district.Flat("Turning arrow", Paint.TurnArrow),
        ParkingLinesPrefab = district.Flat("Parking", Paint.Parking),
        DistortedRoadPrefab = district.Flat("Skewed road", SkewedRoad.Draw),
        TrafficLights = district.Standing("Signal", signal),
        BuildingsGroups = Groups(),
        ApartmentsBrush = flats.ToBrush(district),
        TallApartmentsBrush = tallFlats.ToBrush(district),
        WaterEdgesBrush = new(
            Quay(Island, 0, 1, 2, 3), Quay(Tip, 0, 1, 3), Quay(Strip, 1, 3), Quay(OuterCorner, 0, 1), Quay(Edge, 0),
            new(TilePatterns.InnerCorner, new(Unwalkable("Quay corner", Waterside.QuayCorner))), new(Any, new(Blocker))),
        WaterSurfacePrefab = district.Flat("Water", Waterside.Water),
        NavMeshModifierCollider = Blocker,
        WallsBrush = new(Border(Strip, Borders.Straight, 6), Border(OuterCorner, Borders.Corner), Border(Edge, Borders.End),
            Border(Any, Borders.Straight)),
        MapEdgeGradientPrefab = district.Flat("Skyline", Borders.Skyline),
        TrashPrefabs = Variants(
            [Litter.Papers, Litter.Leaves, Litter.Packets, Litter.Leaves, Litter.Papers, Litter.Rubble, Litter.Scraps],
            2, "Litter", Strewn),
        SuppliesPrefabs = [Pickups.Supplies],
        CampaignDropBox = Pickups.DropBox,
    };

    /// <summary>
    /// A tile without a model that only blocks the way. It has no district colours, so one static
    /// template serves all themes.
    /// </summary>
    private static readonly Template Blocker = new("Blocker", Block);

    private static void Block(SceneObject piece)
    {
        // Covers a whole 5 m tile and reaches from the ground to a height of 1 m.
        piece.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(0, 0.5f, 0), new Vector3(5, 1, 5)));
        piece.Add<NotWalkable>();
    }

    /// <summary>
    /// Makes each kind several times, with a seed of its own for each: with three variants, the
    /// second kind gets 3, 4 and 5. A kind listed twice therefore gets new seeds as well as a
    /// larger share, as Papers does in the litter. An empty list gives an empty array.
    /// </summary>
    private static Template[] Variants(Action<Draft>[] kinds, int each, string name, Func<string, Action<Draft>, int, Template> make) =>
        [.. kinds.SelectMany(
            (draw, i) => Enumerable.Range(0, each).Select(variant => make($"{name} {draw.Method.Name}", draw, i * each + variant)))];

    /// <summary>
    /// Draws kerbs on the given sides, in four variants with seeds 0 to 3.
    /// </summary>
    private BrushPrefabsPattern Paved(MapGeneratorBrushPattern pattern, params int[] kerbs) =>
        Ground(pattern, tile => Streets.Pavement(tile, kerbs), variants: 4);

    /// <summary>Pavements on which things may stand.</summary>
    private Template[] Furnished(Action<Draft> draw, Pavement kind, Furnisher furnisher) => [.. Enumerable.Range(0, 4).Select(seed =>
    {
        // Made once, outside the callback, so that the pieces of this template share one model.
        // The other helpers with a model do the same.
        var model = new Model(district, seed, draw);
        return new Template("Pavement", pavement =>
        {
            model.AddTo(pavement, castsShadow: false);
            // Passes on the kind of pavement, since a corner, a kerb and open ground have
            // different room for things.
            pavement.Add<Furnishing>(furnishing => (furnishing.furnisher, furnishing.kind) = (furnisher, kind));
        });
    })];

    /// <summary>
    /// Unlike Furnished, this adds no Furnishing. With the default of one variant the seed is 0.
    /// </summary>
    private BrushPrefabsPattern Ground(MapGeneratorBrushPattern pattern, Action<Draft> draw, int variants = 1) =>
        new(pattern, new([.. Enumerable.Range(0, variants).Select(seed => district.Flat("Pavement", draw, seed))]));

    /// <summary>
    /// Two variants of a tile at the water, blocked as a whole by Unwalkable.
    /// </summary>
    private BrushPrefabsPattern Quay(MapGeneratorBrushPattern pattern, params int[] sides) =>
        new(pattern, new([.. Enumerable.Range(0, 2).Select(seed => Unwalkable("Quay", draft => Waterside.Quay(draft, sides), seed))]));

    /// <summary>
    /// Straight walls ask for six variants, while corners, ends and the fallback make do with one.
    /// </summary>
    private BrushPrefabsPattern Border(MapGeneratorBrushPattern pattern, Action<Draft> draw, int variants = 1) =>
        new(pattern, new([.. Enumerable.Range(0, variants).Select(seed => district.Standing("Wall", draw, seed))]));

    /// <summary>
    /// Combines a model with the same blocking box as Blocker. The box fills the tile whatever the
    /// drawing covers.
    /// </summary>
    private Template Unwalkable(string name, Action<Draft> draw, int seed = 0)
    {
        var model = new Model(district, seed, draw);
        return new Template(name, piece =>
        {
            model.AddTo(piece);
            Block(piece);
        });
    }

    /// <summary>
    /// The model goes to the Roadside component and is not added to the piece here, so nothing is
    /// visible until that component uses it.
    /// </summary>
    private Template BesideRoad(string name, Action<Draft> draw)
    {
        var model = new Model(district, 0, draw);
        return new Template(name, piece => piece.Add<Roadside>(roadside => roadside.sign = model));
    }

    /// <summary>
    /// Has the parameters that Variants expects of its last argument, so it can stand in the place
    /// of district.Flat. The model goes to the Drift component instead of the piece, hence the
    /// bounding box is given by hand.
    /// </summary>
    private Template Strewn(string name, Action<Draft> draw, int seed)
    {
        var model = new Model(district, seed, draw);
        return new Template(name, piece =>
        {
            piece.Add<Drift>(drift => drift.model = model);
            piece.Add<PrefabBoundingBox>(static box => box.Size = new Vector3(0.9f, 0.5f, 0.9f));
            piece.Add<RandomYAssigner>();
        });
    }

    /// <summary>
    /// Landmarks fill one tile and come first, then the houses from the smallest size to the
    /// largest.
    /// </summary>
    private BuildingsGroup[] Groups()
    {
        // Must stay the first entry, as the return below takes index 0 for the landmarks. With
        // houses of two sizes the result has seven entries, and one of them is landmarks.
        List<BuildingsGroup> groups = [new(1, Variants(landmarks, 2, "Landmark", district.Standing))];
        // Grouping by size makes sure that all templates in a group fill the same number of tiles.
        foreach (var size in houses.GroupBy(house => house.tiles).OrderBy(size => size.Key))
            groups.Add(new(size.Key, [.. size.Select(house => house.ToTemplate(district)), .. size.Key == 2 ? yards : []]));
        // A block starts with a random group. Houses are listed three times, so that few blocks have none.
        return [groups[0], .. groups.Skip(1).SelectMany(group => Enumerable.Repeat(group, 3))];
    }
}
