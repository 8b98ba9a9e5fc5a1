using System.Runtime.CompilerServices;
using Grimsquad.Mapgen;

namespace Grimsquad.Content.City;

/// <summary>
/// Furnishes the pavements of a district: rows of things along the kerbs, and a use for the open ground between houses. Each tile has
/// random numbers of its own, so that its things change nothing elsewhere.
/// </summary>
internal sealed class Furnisher
{
    /// <summary>The meshes of ground without high grass, by those with it.</summary>
    private static readonly ConditionalWeakTable<Mesh, Mesh> Mown = [];

    /// <summary>Distance from an objective within which things match, and size of matching areas elsewhere, in tiles.</summary>
    private const int ObjectiveReach = 4, AreaSize = 6;

    private const int LampDistance = 4;

    /// <summary>Number of variants of each thing.</summary>
    private const int Variants = 2;

    /// <summary>Metres from the tile's middle to things along a kerb, and to the middle of a parked car.</summary>
    private const float Kerbside = 1.75f, Parked = 3.75f;

    /// <summary>Free space around things, which lets even the largest enemies pass, and between parked cars.</summary>
    private static readonly Vector3 FreeSpace = new(1.3f, 0, 1.3f), BetweenCars = new(0.75f, 0, 0.2f);

    private readonly (Model floor, Thing[] things)[] _places;
    private readonly Thing[][] _rows;
    private readonly Thing[] _nooks, _corners, _leftovers, _cars;
    private readonly Thing _lamp;
    private readonly Model _floodWall;
    private readonly Model? _rowGround;

    public Furnisher(Theme theme)
    {
        var district = theme.district;
        Thing[] Make(Action<Draft> draw) => [.. Enumerable.Range(1, Variants).Select(seed => new Thing(new Model(district, seed, draw)))];
        _places = [.. theme.places.Select(place => (new Model(district, 0, place.floor), place.things.SelectMany(Make).ToArray()))];
        _rows = [.. theme.rows.Select(Make)];
        _nooks = [.. theme.nooks.SelectMany(Make)];
        _corners = [.. theme.crossings.SelectMany(Make), .. Make(theme.emblem), .. Make(theme.emblem)];
        _leftovers = [.. theme.leftovers.SelectMany(Make)];
        _cars = [.. from car in theme.cars where car.paints != null select new Thing(new Model(district, 0, car.draw), car.paints)];
        _lamp = new Thing(new Model(district, 0, district.lamp));
        _floodWall = new Model(district, 0, Waterside.FloodWall);
        _rowGround = theme.rowGround is { } ground ? new Model(district, 0, ground) : null;
    }

    public void Furnish(SceneObject tile, MapGenerator city, Pavement kind)
    {
        var map = city.map;
        var at = CityPlan.ToTile(tile.transform.position);
        int seed = map.randomSeed;
        var (floor, things) = _places[PlaceAt(city, at, _places.Length)];
        var chance = new Generator(Mix(seed, at.x, at.y));
        bool isMiddle = city.keyPoints.Contains(at);
        if (isMiddle && kind == Pavement.Open)
            tile.AddChild("Floor", ground => floor.AddTo(ground, castsShadow: false));
        bool isBuiltOn = kind == Pavement.Open && !isMiddle
            && Physics.CheckBox(tile.transform.position with { Y = 1.5f }, new Vector3(0.2f), Quaternion.Identity);
        if (isBuiltOn)
            MowGrass(tile);
        if (map.blockedTiles[at.x, at.y])
        {
            if (kind == Pavement.Kerb && chance.value < 0.8f && !isMiddle && !LiesOnFloor(city, at))
                PickUnlikeNeighbours(_leftovers, at, chance).TryPut(tile, new Vector3(0, 0, -0.3f), 0, FreeSpace, chance);
            if (isBuiltOn)
                CloseQuay(tile, map);
            return;
        }
        switch (kind)
        {
            case Pavement.Kerb:
                LineKerb(tile, map, at, chance);
                if (chance.value < 0.6f)
                    PickUnlikeNeighbours(_nooks, at, chance).TryPut(tile, Vector3.Zero, 0, FreeSpace, chance);
                break;
            case Pavement.Corner:
                if (chance.value < 0.85f)
                    PickUnlikeOtherCorners(tile, seed, chance).TryPut(tile, Vector3.Zero, 0, FreeSpace * 0.7f, chance);
                break;
            case Pavement.Open:
                AddToRow(tile, at, seed, things, chance);
                break;
        }
    }

    /// <summary>
    /// Places the things of a place in rows, with free lanes between them. Three of a kind stand close together. All face the same way, but
    /// never away from the camera.
    /// </summary>
    private void AddToRow(SceneObject tile, Vector2Int at, int seed, Thing[] things, Generator chance)
    {
        const int Group = 3;
        int lines = _rowGround == null ? 2 : 3; // goods need wider lanes
        int heading = (seed & 1) * 90;
        var (along, line) = heading == 0 ? (at.x, at.y) : (at.y, at.x);
        int fromMiddle = along % (Group + 1) - Group / 2;
        if (line % lines != 0 || fromMiddle > Group / 2)
            return;
        int kinds = things.Length / Variants, kind = Mix(seed, line, along / (Group + 1)) % kinds;
        for (int i = 0; i < kinds; i++) // smaller things may fit where the first don't
        {
            var thing = things[(kind + i) % kinds * Variants + chance.Range(0, Variants)];
            float shift = -fromMiddle * MathF.Max(0, CityPlan.CellSize - thing.width - FreeSpace.X - 0.1f);
            if (!thing.TryPut(tile, heading == 0 ? new Vector3(shift, 0, 0) : new Vector3(0, 0, shift), heading, FreeSpace, chance))
                continue;
            if (_rowGround == null)
                return;
            tile.AddChild("Bay", bay =>
            {
                bay.transform.localRotation = Headings.ToRotation(heading);
                _rowGround.AddTo(bay, castsShadow: false);
            });
            return;
        }
    }

    /// <summary>Places lamps at equal distances, and between them a row of one kind of thing, or parked cars.</summary>
    private void LineKerb(SceneObject tile, CityPlan map, Vector2Int at, Generator chance)
    {
        var ahead = tile.transform.forward;
        bool runsAlongX = MathF.Abs(ahead.Z) > 0.5f;
        var (along, line) = runsAlongX ? (at.x, at.y) : (at.y, at.x);
        int side = ahead.X + ahead.Z > 0 ? 0 : LampDistance / 2;
        if ((along + side) % LampDistance == 0)
        {
            _lamp.TryPut(tile, new Vector3(0, 0, Kerbside), 0, new Vector3(0.6f, 0, 0.4f), chance);
            return;
        }
        int kind = Mix(map.randomSeed, line * 2 + side, along / 9) % (_rows.Length + 2);
        if (kind < _rows.Length)
        {
            if ((along + side) % 2 == 1)
                Pick(_rows[kind], chance).TryPut(tile, new Vector3(0, 0, Kerbside - 0.2f), 0, FreeSpace with { Z = 0.6f }, chance);
            return;
        }
        var road = CityPlan.ToTile(tile.transform.position + ahead * CityPlan.CellSize);
        int heading = map.roadDirectionMap[road.x, road.y];
        if (heading % 180 == (runsAlongX ? 90 : 0) && !map.blockedTiles[road.x, road.y] && chance.value < 0.7f)
        {
            float own = Headings.Of(ahead);
            Pick(_cars, chance).TryPut(tile, new Vector3(chance.Range(-0.3f, 0.3f), 0, Parked),
                heading - own + chance.Range(-3f, 3f), BetweenCars, chance);
        }
    }

    /// <summary>Cuts the grass of a tile, so that it doesn't grow through the floor of a house.</summary>
    private static void MowGrass(SceneObject tile)
    {
        const float Left = 0.055f; // above the spots and patterns on the ground, and below a floor
        var renderer = tile.Get<MeshRenderer>()!;
        if (renderer.mesh.bounds.max.Y > Left)
            renderer.mesh = Mown.GetValue(renderer.mesh, static grown => new Mesh(Array.ConvertAll(grown.vertices, Mow), grown.indices));

        static Vertex Mow(Vertex corner) =>
            corner with { position = corner.position with { Y = MathF.Min(corner.position.Y, Left) } };
    }

    /// <summary>Closes the gap between a house and the water beside its tile, which looks like a way but leads nowhere.</summary>
    private void CloseQuay(SceneObject tile, CityPlan map)
    {
        for (int heading = 0; heading < 360; heading += 90)
        {
            var beside = CityPlan.ToTile(tile.transform.position + Headings.ToDirection(heading) * CityPlan.CellSize);
            if (MathUtils.IsOutOfBounds(beside, map.mapData) || map.mapData[beside.x, beside.y] != TileCodes.Water)
                continue;
            tile.AddChild("Flood wall", wall =>
            {
                wall.transform.rotation = Headings.ToRotation(heading);
                _floodWall.AddTo(wall);
            });
        }
    }

    private static bool LiesOnFloor(MapGenerator city, Vector2Int at)
    {
        foreach (var point in city.keyPoints)
        {
            if (Math.Abs(point.x - at.x) <= 1 && Math.Abs(point.y - at.y) <= 1 && IsAwayFromRoads(city.map, point))
                return true;
        }
        return false;
    }

    private static bool IsAwayFromRoads(CityPlan map, Vector2Int at)
    {
        for (int x = at.x - 1; x <= at.x + 1; x++)
        {
            for (int y = at.y - 1; y <= at.y + 1; y++)
            {
                if (map.mapData[x, y] == TileCodes.Road)
                    return false;
            }
        }
        return true;
    }

    /// <summary>
    /// The index of the place to which a tile belongs: that of a nearby objective, or of its part of the city. Objectives
    /// differ from each other, and the next mission, whose seed is one higher, doesn't start on a place of this one, unless it
    /// has as many as there are kinds.
    /// </summary>
    private static int PlaceAt(MapGenerator city, Vector2Int at, int kinds)
    {
        for (int i = 0; i < city.keyPoints.Count; i++)
        {
            var way = city.keyPoints[i] - at;
            if (Math.Max(Math.Abs(way.x), Math.Abs(way.y)) <= ObjectiveReach)
                return (i + kinds - (int)((uint)city.map.randomSeed % kinds)) % kinds;
        }
        return Mix(city.map.randomSeed, at.x / AreaSize, at.y / AreaSize) % kinds;
    }

    /// <summary>Picks one of several things. No tile beside or diagonally across from this one gets the same kind.</summary>
    private static Thing PickUnlikeNeighbours(Thing[] things, Vector2Int at, Generator chance) =>
        things[(at.x + 2 * at.y) % (things.Length / Variants) * Variants + chance.Range(0, Variants)];

    /// <summary>Picks the thing for a street corner. The four corners of a crossing differ, but two can have the landmark.</summary>
    private Thing PickUnlikeOtherCorners(SceneObject tile, int seed, Generator chance)
    {
        int corner = (int)MathF.Round(tile.transform.heading / 90) & 3, kinds = _corners.Length / Variants;
        int kind = (int)(((uint)seed + (uint)(corner + 4 * chance.Range(0, kinds / 4))) % (uint)kinds);
        return _corners[kind * Variants + chance.Range(0, Variants)];
    }

    private static Thing Pick(Thing[] things, Generator chance) => things[chance.Range(0, things.Length)];

    /// <summary>A number of at least 0 that differs between neighbours.</summary>
    private static int Mix(int seed, int x, int y)
    {
        uint mixed = (uint)seed * 0x9E3779B1 ^ (uint)x * 0x85EBCA77 ^ (uint)y * 0xC2B2AE3D;
        mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6D;
        return (int)((mixed ^ mixed >> 13) & 0x3FFFFFFF);
    }
}
