namespace Grimsquad.Mapgen;

/// <summary>
/// A theme: every piece that a city of one district is put together from.
///
/// Rules for all pieces:
/// - A tile is 5 x 5 m. x is right, y up, z ahead; the origin lies at ground level, in the middle of the tile unless said otherwise.
/// - People walk at y = 0 on road and pavement: walkable ground lies between 0 and 0.04, and only the edges of kerbs are higher.
///   Paint is laid 0.05 above the road and is modelled at y = 0. Flat things on the ground, such as litter, begin at 0.06.
/// - A piece is copied up to thousands of times: build its mesh once, when first needed, and share it between the copies.
///   Meshes are static; ground and paint cast no shadow. Lamps and lit windows may carry static point lights.
/// - "Solid" pieces have colliders in the shape of what blocks the way; all others must have none, or cars and rubbish keep off them.
/// - Pieces may be turned by quarter turns and are seen from all sides, though mostly from -x and -z.
/// - Pieces whose copies differ at random draw from <see cref="Chance"/> while they are built or wake, or have a
///   <see cref="RandomDecorationSpawner"/> below them. A seed then still gives the same city.
/// </summary>
public sealed class MapGeneratorPrefabs
{
    /// <summary>The district's name, as on its street signs.</summary>
    public required string name { get; init; }

    /// <summary>How deep snow lies when it snows, from 0 to 1.</summary>
    public float snow { get; init; } = 1;

    /// <summary>One tile of asphalt without paint. It is rotated at random, so nothing on it may continue on the next tile.</summary>
    public required WeightedFrequencyPrefabsContainer RoadPrefabs { get; init; }

    /// <summary>Solid; at least three. Looks along z. Needs a <see cref="PrefabBoundingBox"/>.</summary>
    public required WeightedFrequencyPrefabsContainer CarsPrefabs { get; init; }

    /// <summary>Solid. A green strip between the lanes, up to 1.5 m wide and 9 m long along z. The origin is its middle.</summary>
    public required Template RoadTreesDividerPrefab { get; init; }

    /// <summary>
    /// Solid. Stands beside a one-way road of one tile, whose traffic drives along z. The pole belongs on the pavement near x = 2.8,
    /// and its face looks back along -z.
    /// </summary>
    public required Template GiveWaySignPrefab { get; init; }

    /// <summary>
    /// Solid. Street furniture for one tile of pavement: lamps, trees, benches, bins, stalls. The road lies ahead, beyond z = 2.5.
    /// </summary>
    public required WeightedFrequencyPrefabsContainer SidewalksDecorationPrefabs { get; init; }

    /// <summary>
    /// Solid at its sides. The end of a bridge: 20 m wide, with the land ahead and the bridge behind. The deck itself
    /// is ordinary road and pavement.
    /// </summary>
    public required Template BridgeStartPrefab { get; init; }

    /// <summary>
    /// Solid. The railing and outer side of one tile of a bridge's pavement; the water lies to the right, beyond x = 2.5.
    /// </summary>
    public required Template BridgeEdgePrefab { get; init; }

    /// <summary>A pillar under the deck, which is 20 m wide and runs along z. The origin lies 3.35 m below the street.</summary>
    public required Template BridgeSupportPrefab { get; init; }

    /// <summary>
    /// Pavement. A pattern's "neighbour" is road, which is where the kerb lies. The last pattern must be <see cref="TilePatterns.Any"/>.
    /// </summary>
    public required MapGeneratorBrush SidewalkBrush { get; init; }

    /// <summary>Paint on one lane. People cross along z, so the bars lie along x.</summary>
    public required Template PedestrianCrossingPrefab { get; init; }

    /// <summary>
    /// Paint of one lane and tile. Traffic drives along z; the road's middle line lies at x = -2.5, where the other lane's copy meets it.
    /// </summary>
    public required WeightedFrequencyPrefabsContainer RoadDividerLinesPrefabs { get; init; }

    /// <summary>Paint: an arrow along z.</summary>
    public required Template ForwardDirectionArrowPrefab { get; init; }

    /// <summary>Paint: an arrow along z that bends to the right. It is mirrored for a bend to the left.</summary>
    public required Template ChangeDirectionArrowPrefab { get; init; }

    /// <summary>
    /// Paint for three cars side by side: bays 10/3 m wide along x and 5 m long along z. The origin is the middle of the three.
    /// </summary>
    public required Template ParkingLinesPrefab { get; init; }

    /// <summary>
    /// A road of two tiles that shifts sideways by one. It comes from -z with its middle at x = 2.5, and continues at x = -2.5. The asphalt
    /// is there already. This piece adds the ground of four more tiles, with slanting kerbs: their middles lie at x = -5 and -10, z = -2.5,
    /// and at x = 5 and 10, z = 2.5. It is mirrored for the other shift.
    /// </summary>
    public required Template DistortedRoadPrefab { get; init; }

    /// <summary>
    /// Solid. Lights for a road of two tiles that runs along z towards the crossing. The origin is the road's middle. The poles belong on
    /// the pavements, beyond x = +-5.
    /// </summary>
    public required Template TrafficLights { get; init; }

    /// <summary>
    /// Separate buildings, from the smallest footprint to the largest. A block is filled from a random group down to the first, with a tile
    /// of pavement around each building. The first group therefore fills the gaps: if it is one tile large, kiosks, sheds, trees or
    /// monuments suit it better than houses.
    /// </summary>
    public required IReadOnlyList<BuildingsGroup> BuildingsGroups { get; init; }

    /// <summary>
    /// Solid. Blocks of flats, tile by tile. A pattern's "neighbour" is the open street, which is where the fronts are. Needed:
    /// <see cref="TilePatterns.OuterCorner"/>, <see cref="TilePatterns.Edge"/>, <see cref="TilePatterns.InnerCorner"/>,
    /// <see cref="TilePatterns.Any"/>.
    /// </summary>
    public required MapGeneratorBrush ApartmentsBrush { get; init; }

    /// <summary>The same, with more floors.</summary>
    public required MapGeneratorBrush TallApartmentsBrush { get; init; }

    /// <summary>
    /// Solid, and unwalkable over the whole tile. The quay, modelled on the water's tile: a pattern's "neighbour" is the land, and the wall
    /// goes down to -4. The last pattern must be <see cref="TilePatterns.Any"/>, which stands for open water and shows nothing.
    /// </summary>
    public required MapGeneratorBrush WaterEdgesBrush { get; init; }

    /// <summary>30 x 30 m of water. The origin is its middle, 4 m below the street; the land hides what lies under it.</summary>
    public required Template WaterSurfacePrefab { get; init; }

    /// <summary>
    /// Invisible. A box collider of one tile, 1 m high, on an object that is not walkable. It is stretched to cover the map's margins.
    /// </summary>
    public required Template NavMeshModifierCollider { get; init; }

    /// <summary>
    /// Solid, higher than a person. The wall around the city. A pattern's "neighbour" is the next piece of the wall:
    /// <see cref="TilePatterns.Strip"/> is a straight piece along x, <see cref="TilePatterns.OuterCorner"/> a corner that
    /// continues ahead and to the right, <see cref="TilePatterns.Edge"/> an end that continues ahead, and
    /// <see cref="TilePatterns.Any"/> a piece that stands alone.
    /// </summary>
    public required MapGeneratorBrush WallsBrush { get; init; }

    /// <summary>
    /// A curtain of 1 x 1 m around its origin, seen from -z, that hides the land behind the wall. It is stretched along
    /// the map's far edges, 10 m high.
    /// </summary>
    public required Template MapEdgeGradientPrefab { get; init; }

    /// <summary>
    /// Litter, bags, splats: thousands of them on roads, pavements and the objectives' places, so never solid, and cheap to draw. Needs a
    /// <see cref="PrefabBoundingBox"/>.
    /// </summary>
    public required IReadOnlyList<Template> TrashPrefabs { get; init; }

    /// <summary>Solid. Supplies, such as crates to break. Needs a <see cref="PrefabBoundingBox"/>.</summary>
    public required IReadOnlyList<Template> SuppliesPrefabs { get; init; }

    /// <summary>Solid. The supply box of a campaign map.</summary>
    public required Template CampaignDropBox { get; init; }
}

/// <summary>
/// Solid buildings that share a square footprint of <see cref="Size"/> tiles a side. The origin is the footprint's middle, and the
/// outermost half metre is best left free. The building's own object has its only box collider and then calls
/// AlphaFadeTrigger.AddTo, as does each piece of a block of flats: it lets the building fade while it hides the player. Panes that
/// must not fade are objects with "Glass" in their name.
/// </summary>
public sealed record BuildingsGroup(int Size, IReadOnlyList<Template> Prefabs);
