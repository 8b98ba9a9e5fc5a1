/*
 * Turns a level's plan into the bytes of its level file. The static Compile lets the plan draw
 * itself, then a compiler made for that one plan chooses a piece for each tile, adds houses and
 * things, scatters litter, lays water, closes gaps and edges, and writes the entities last. These
 * steps share one random generator, so an added or moved draw changes the choices after it. They
 * also fill three tables of names, which can be read only when everything has been added.
 * Positions stay in the plan's metres until Add and AddEntity shift them by half a tile.
 */
using Grimsquad.Content.City;
using Grimsquad.Mapgen;

namespace Grimsquad.Content.Levels;

/// <summary>Compiles a level's plan into its file: lays the ground, furnishes the pavements, and closes the map off.</summary>
internal sealed class LevelCompiler
{
    /// <summary>
    /// Tiles are 5 m wide, as six of them span one 30 m sheet of water in Flood.
    /// </summary>
    private const int Tile = LevelPlan.Tile;

    /// <summary>Tiles beyond the map's edge, which are only seen.</summary>
    private const int Border = 3;

    /// <summary>Distance from the south-west corner, where plans start, to the middle of the first tile.</summary>
    private const float Half = Tile / 2f;

    /// <summary>
    /// Repeated entries raise the odds: Streets.Plain fills three of nine places in Roads, so a
    /// third of the road tiles get it. Low and Tall need equal lengths, because Pavement draws its
    /// index from Low.Length for both.
    /// </summary>
    private static readonly Action<Draft>[]
        Roads = [Streets.Plain, Streets.Patched, Streets.Plain, Streets.Setts, Streets.Cracked, Streets.Plain, Streets.Manhole,
            Streets.Drain, Streets.Skids],
        Trash = [Litter.Papers, Litter.Leaves, Litter.Splat, Litter.Packets, Litter.Leaves, Litter.Papers],
        // Low things stand on the side where the camera looks over them.
        Low = [Corners.Flowers, Corners.LampAndBench, Corners.Cafe, Corners.Post, Corners.Rubbish, Corners.Flowers, Corners.LampAndSign],
        Tall = [Corners.LampAndTree, Corners.LampAndBench, Corners.Cafe,
            Corners.TreeAndBench, Corners.LampAndSign, Corners.Flowers, Corners.Posters];

    /// <summary>Ahead, then clockwise.</summary>
    private static readonly (int x, int z)[] Sides = [(0, 1), (1, 0), (0, -1), (-1, 0)];

    private readonly LevelPlan _plan;
    private readonly Generator _chance;
    private readonly Variety _variety = new();
    /// <summary>
    /// Tiles, objects and entities are numbered separately, so an index from one table means
    /// nothing in another.
    /// </summary>
    private readonly Names _tileNames = new(), _objectNames = new(), _entityNames = new();
    private readonly List<LevelData.LevelObject> _objects = [];
    private readonly List<LevelData.LevelEntity> _entities = [];

    /// <summary>
    /// The seed comes from the size alone: 25 columns and 17 rows give 2517, and plans of equal
    /// size start from the same seed.
    /// </summary>
    private LevelCompiler(LevelPlan plan)
    {
        (_plan, _chance) = (plan, new Generator(plan.columns * 100 + plan.rows));
    }

    public static byte[] Compile(LevelPlan plan)
    {
        // The plan's lists are filled here, so this has to come before the compiler reads them.
        plan.DrawAll();
        var file = new LevelCompiler(plan).Compile().Write();
        // The buffer may be longer than what was written, so only the first bytes, up to size, are
        // kept.
        return file.buffer[..file.size];
    }

    /// <summary>Converts a place on a plan into world coordinates.</summary>
    public static Vector3 ToWorld(float x, float z) => Level.Origin + new Vector3(x - Half, 0, z - Half);

    private LevelData Compile()
    {
        // The array includes the border on both sides, so a plan of 25 x 17 tiles gives 31 x 23,
        // and index 0 stands for column or row -3.
        var tiles = new LevelData.LevelTile[_plan.columns + 2 * Border, _plan.rows + 2 * Border];
        for (int z = 0; z < tiles.GetLength(1); z++)
        {
            for (int x = 0; x < tiles.GetLength(0); x++)
            {
                var (piece, side) = Ground(x - Border, z - Border);
                // Tile numbers are stored one above their index, so the first name is 1, unlike
                // those of objects and entities. A full turn is 256 steps, so three quarter turns
                // make 192.
                tiles[x, z] = new LevelData.LevelTile(_tileNames.Of(piece) + 1, (byte)(side * 64));
            }
        }
        // Plans give a house's south-west tile, but objects are placed by their middle: a house
        // two tiles wide at column 4 is centred at 20 + 5 = 25 m.
        foreach (var (house, column, row) in _plan.houses)
            Add(LevelPieces.House(house), column * Tile + house.tiles * Half, row * Tile + house.tiles * Half);
        foreach (var (piece, x, z, heading, scale) in _plan.things)
            Add(piece, x, z, heading, scale);
        Strew();
        Flood();
        CloseAlleys();
        Enclose();
        foreach (var entity in _plan.entities)
            AddEntity(entity);
        // Missions take objectives from last to first.
        foreach (var objective in Enumerable.Reverse(_plan.objectives))
            AddEntity(objective);

        // The name tables are copied only now, since each Add above may have put a new name in
        // them. The origin of -3 matches the border tiles at the start of the array.
        return new LevelData
        {
            campaignDropBoxes = (byte)_plan.boxes, mapOriginX = -Border, mapOriginZ = -Border, tiles = tiles, dayTimeConfig = _plan.time,
            tilePrefabFilenames = _tileNames.ToArray(), objectPrefabFilenames = _objectNames.ToArray(),
            entityPrefabFilenames = _entityNames.ToArray(),
            objects = [.. _objects], entities = [.. _entities],
        };
    }

    /// <summary>Returns a tile's piece and its rotation in quarter turns, and adds what stands on the tile.</summary>
    private (string piece, int side) Ground(int column, int row)
    {
        float x = column * Tile + Half, z = row * Tile + Half;
        // Border tiles come through here too, so the column and row can be negative or lie past
        // the plan's size.
        switch (_plan.TerrainAt(column, row))
        {
            case Terrain.Road or Terrain.Bridge:
                PaintLane(column, row, x, z);
                return (LevelPieces.Ground(Roads[_chance.Range(0, Roads.Length)], _chance.Range(0, 3)), 0);
            case Terrain.Water:
                // Quay walls go on the sides that meet land. A bridge counts as water here, so
                // that the river runs on beneath it.
                int[] quays = [.. Enumerable.Range(0, 4)
                    .Where(side => Neighbour(column, row, side) is not (Terrain.Water or Terrain.Bridge))];
                return (LevelPieces.Water(quays, _chance.Range(0, 3)), 0);
            case Terrain.Lawn:
                return (LevelPieces.Ground(_chance.Range(0, 3) == 0 ? Squares.Raked : Squares.Lawn, _chance.Range(0, 3)), 0);
            case var kind:
                return Pavement(kind, column, row, x, z);
        }
    }

    private (string piece, int side) Pavement(Terrain kind, int column, int row, float x, float z)
    {
        // Holds the sides that touch a road, in ascending order, which the tests below rely on.
        int[] kerbs = [.. Enumerable.Range(0, 4).Where(side => IsRoad(Neighbour(column, row, side)))];
        int variant = _chance.Range(0, 4);
        // An odd difference means that the two roads meet at a corner, while 0 and 2 or 1 and 3
        // lie opposite each other. The corner is turned to the first of its sides, going
        // clockwise: 1 for [1, 2], but 3 for [0, 3], because 0 follows 3.
        if (kerbs.Length == 2 && (kerbs[1] - kerbs[0]) % 2 != 0)
            return (LevelPieces.Ground(Streets.Corner, variant), kerbs is [0, 3] ? 3 : kerbs[0]);
        if (kerbs.Length > 0)
        {
            // Furniture stands only along a single kerb and on every second tile, which leaves
            // room to walk between the pieces.
            if (kerbs.Length == 1 && (column + row) % 2 == 0 && IsFree(x, z))
            {
                var furniture = kerbs[0] < 2 ? Low : Tall;
                int chosen = _variety.Choose(_chance.Range(0, Low.Length), furniture.Length, i => furniture[i].Method.Name, new(x, z));
                Add(LevelPieces.Thing(furniture[chosen], variant), x, z, kerbs[0] * 90);
            }
            // Streets lead onto squares without a kerb.
            if (kind == Terrain.Square)
                kerbs = [.. kerbs.Where(side => !LeadsHere(side))];
            // The name lists the kerbs because the same lambda draws every combination, and the
            // tables tell pieces apart by name alone.
            return (LevelPieces.Ground(tile => Streets.Pavement(tile, kerbs), variant, $"Pavement {string.Join(',', kerbs)}"), 0);
        }
        // No side touches a road here, so only the diagonals are left to check. Side 0 plus side 1
        // gives (1, 1), the tile ahead and to the right. Two or more such corners fall through to
        // plain paving.
        int[] corners = [.. Enumerable.Range(0, 4)
            .Where(side => IsRoad(_plan.TerrainAt(column + Sides[side].x + Sides[(side + 1) % 4].x,
                row + Sides[side].z + Sides[(side + 1) % 4].z)))];
        if (corners.Length == 1)
            return (LevelPieces.Ground(Streets.InnerCorner, variant), corners[0]);
        if (IsClosed(column, row) && !IsBuilt(x, z))
            return (Grove(column, row, variant), 0);
        return (LevelPieces.Ground(kind == Terrain.Square && (column + row) % 5 == 0 ? Squares.Rosette : Squares.Paved, variant), 0);

        // A lane leads here if it runs along the line between the two tiles: axis z for sides 0
        // and 2, axis x for 1 and 3. Lanes that merely pass by keep their kerb.
        bool LeadsHere(int side) => _plan.lanes.TryGetValue((column + Sides[side].x, row + Sides[side].z), out var lane)
            && lane.axis == (side % 2 == 0 ? 'z' : 'x');
    }

    /// <summary>Lays the ground that nobody can enter, which films see from above: a lawn with scattered trees.</summary>
    private string Grove(int column, int row, int variant)
    {
        // Trees on the outermost tiles would hide people on the other side of the hedge.
        if ((column + row) % 2 == 0 && Sides.All(side => IsClosed(column + side.x, row + side.z)))
            Add(LevelPieces.Thing(variant == 0 ? Greenery.Fir : Greenery.Tree, variant),
                column * Tile + 1.5f + variant, row * Tile + 4.5f - (column + variant) % 4, variant * 90);
        return LevelPieces.Ground(Squares.Lawn, variant);
    }

    /// <summary>Whether nobody can enter a tile. This includes all tiles beyond the edge.</summary>
    private bool IsClosed(int column, int row) => column < 0 || column >= _plan.columns || row < 0 || row >= _plan.rows
        || _plan.TerrainAt(column, row) == Terrain.Closed;

    private void PaintLane(int column, int row, float x, float z)
    {
        // A road tile without a lane is treated like a crossing and gets no paint.
        var (axis, lane) = _plan.lanes.GetValueOrDefault((column, row), ('+', 0));
        if (axis == '+')
            return;
        bool isAcross = axis == 'x';
        // Here a missing lane yields an empty axis instead of '+', so the end of a road isn't
        // taken for a crossing and gets no zebra.
        bool isAtCrossing = ((int[])[-1, 1]).Any(step =>
            _plan.lanes.GetValueOrDefault(isAcross ? (column + step, row) : (column, row + step)).axis == '+');
        if (isAtCrossing)
            Add(LevelPieces.Painted(Paint.Zebra), x, z, isAcross ? 90 : 0);
        else
            Add(LevelPieces.Painted(Paint.Dashes), x, z, isAcross ? 90 + 180 * lane : 180 - 180 * lane);
        // The second lane's dashes are turned by half a turn against the first's: 90 and 270
        // degrees along x, 180 and 0 along z.
        for (int side = 0; side < 4 && _plan.TerrainAt(column, row) == Terrain.Bridge; side++)
        {
            if (Neighbour(column, row, side) == Terrain.Water)
                Add(LevelPieces.Thing(Waterside.BridgeEdge), x, z, side * 90 + 270);
        }
    }

    private void Strew()
    {
        // This counts attempts, not pieces: 25 x 17 tiles give 212, and those that land on a house
        // or on water are dropped. Bridges do get litter.
        for (int i = 0; i < _plan.columns * _plan.rows / 2; i++)
        {
            float x = _chance.Range(0f, _plan.columns * Tile), z = _chance.Range(0f, _plan.rows * Tile);
            if (!IsBuilt(x, z) && _plan.TerrainAt((int)x / Tile, (int)z / Tile) != Terrain.Water)
                Add(LevelPieces.Ground(Trash[_chance.Range(0, Trash.Length)], i % 2), x, z, _chance.Range(0, 360));
        }
    }

    /// <summary>Lays sheets of water, 30 x 30 m each, below the whole river.</summary>
    private void Flood()
    {
        var river = _plan.ground.Where(static tile => tile.Value is Terrain.Water or Terrain.Bridge)
            .Select(static tile => tile.Key).ToArray();
        // Min and Max throw on an empty sequence, so levels without a river have to leave here.
        if (river.Length == 0)
            return;
        // The sheets cover the rectangle around the river, and adding 3 finds the middle of six
        // tiles. Columns -3 to 26 and rows 8 to 10 need five sheets, the first centred at x = 0.
        for (int x = river.Min(static tile => tile.column); x <= river.Max(static tile => tile.column); x += 6)
        {
            for (int z = river.Min(static tile => tile.row); z <= river.Max(static tile => tile.row); z += 6)
                Add(LevelPieces.Sheet, (x + 3) * Tile, (z + 3) * Tile);
        }
    }

    /// <summary>
    /// Fills the gaps between neighbouring houses with hedges. They are so narrow that a crowd at both ends would trap the player.
    /// </summary>
    private void CloseAlleys()
    {
        for (int row = 0; row < _plan.rows; row++)
        {
            for (int column = 0; column < _plan.columns; column++)
            {
                float x = column * Tile + Half, z = row * Tile + Half;
                var house = HouseAt(x, z);
                if (house == default)
                    continue;
                // Looking only to the right and ahead visits each pair of neighbouring tiles once,
                // so no hedge is added twice.
                if (IsBuilt(x + Tile, z) && HouseAt(x + Tile, z) != house)
                    CloseAlley(new Vector2(x + Half, z), Vector2.UnitY);
                if (IsBuilt(x, z + Tile) && HouseAt(x, z + Tile) != house)
                    CloseAlley(new Vector2(x, z + Half), Vector2.UnitX);
            }
        }
    }

    /// <summary>Adds a hedge along one edge of a tile. At its open ends it is flush with the fronts of the houses.</summary>
    private void CloseAlley(Vector2 middle, Vector2 along)
    {
        const float Recess = 0.85f;
        var aside = new Vector2(along.Y, along.X) * Half;
        // Both ends are measured from the middle of the edge. With one open end they are -1.65 and
        // 2.5, so the hedge is 4.15 m long and its centre moves by 0.425 m.
        float start = IsOpen(-1) ? Recess - Half : -Half, end = IsOpen(1) ? Half - Recess : Half;
        var place = middle + along * (start + end) / 2;
        AddHedge(place.X, place.Y, along.Y * 90, end - start);

        bool IsOpen(int way)
        {
            // Steps one tile along the alley, then looks at the tiles on both sides of it. The
            // alley ends there unless both are built on.
            var next = middle + along * way * Tile;
            return !IsBuilt(next.X + aside.X, next.Y + aside.Y) || !IsBuilt(next.X - aside.X, next.Y - aside.Y);
        }
    }

    /// <summary>
    /// The length is part of the name, for instance "Hedge of 415 cm", so that hedges of different
    /// lengths don't share one entry.
    /// </summary>
    private void AddHedge(float x, float z, float heading, float length = Tile) =>
        Add(LevelPieces.Thing(draft => Greenery.Hedge(draft, length), _chance.Range(0, 3),
            name: $"Hedge of {length * 100:0} cm"), x, z, heading);

    /// <summary>
    /// Adds the floor, invisible walls on all ground that is closed or beyond the edge, and visible barriers along them.
    /// </summary>
    private void Enclose()
    {
        const float Beyond = Border * Tile; // so that nobody comes in behind a thin wall
        float width = _plan.columns * Tile, depth = _plan.rows * Tile;
        AddBox(LevelEntities.Floor, width / 2, depth / 2, width + 2 * Beyond, depth + 2 * Beyond);
        foreach (int end in (ReadOnlySpan<int>)[-1, 1])
        {
            // With a width of 125 m and a border of 15 m, these walls are centred at -7.5 and
            // 132.5, so their inner faces lie exactly on the map's edge. They also cover the
            // corners, so the other two need only the map's width.
            AddBox(LevelEntities.Wall, width / 2 + end * (width + Beyond) / 2, depth / 2, Beyond, depth + 2 * Beyond);
            AddBox(LevelEntities.Wall, width / 2, depth / 2 + end * (depth + Beyond) / 2, width, Beyond);
        }
        for (int row = 0; row < _plan.rows; row++)
        {
            for (int column = 0; column < _plan.columns; column++)
            {
                if (_plan.TerrainAt(column, row) == Terrain.Closed)
                {
                    // Joins a run of closed tiles into one wall and moves the outer loop past it.
                    // Columns 0 to 14 become a single box, 75 m wide and centred at 37.5 m.
                    int first = column;
                    while (column + 1 < _plan.columns && _plan.TerrainAt(column + 1, row) == Terrain.Closed)
                        column++;
                    AddBox(LevelEntities.Wall, (first + column + 1) * Half, row * Tile + Half, (column + 1 - first) * Tile, Tile);
                }
                else
                {
                    MarkEdges(column, row);
                }
            }
        }
    }

    private void MarkEdges(int column, int row)
    {
        var kind = _plan.TerrainAt(column, row);
        float x = column * Tile + Half, z = row * Tile + Half;
        if (kind == Terrain.Water)
            return;
        bool isBuilt = IsBuilt(x, z); // here the hedge fills the gap to the house, into which only the slim player would fit
        for (int side = 0; side < 4; side++)
        {
            var (dx, dz) = Sides[side];
            // Beyond the map counts as closed, so its rim is marked too. An open tile facing a
            // house needs no hedge, because the house itself blocks the way.
            if (!IsClosed(column + dx, row + dz)
                || !isBuilt && IsBuilt(x + dx * Tile, z + dz * Tile)
                || isBuilt && HouseAt(x + dx * Tile, z + dz * Tile) == HouseAt(x, z)) // it would run through the house
                continue;
            var edge = new Vector2(x + dx * (Half - 0.4f), z + dz * (Half - 0.4f));
            // A gate keeps the edges within one tile of it open. One at (118.5, 65) is about 2.7 m
            // from the edges at (119.6, 62.5) and (119.6, 67.5), so both lanes stay passable.
            if (_plan.entities.Exists(entity => entity.name == LevelEntities.Gate
                && Vector2.Distance(new Vector2(entity.x, entity.z), edge) < Tile))
                continue;
            if (!IsRoad(kind))
            {
                AddHedge(edge.X, edge.Y, side * 90);
                continue;
            }
            // Multiplying by dz and dx swaps the axes, which spreads the two barriers along the
            // edge and not across it.
            foreach (float aside in (ReadOnlySpan<float>)[-1.2f, 1.2f])
                Add(LevelPieces.Thing(Roadworks.Barrier), edge.X + dz * aside, edge.Y + dx * aside, side * 90 + _chance.Range(-6, 7));
        }
    }

    private Terrain Neighbour(int column, int row, int side) => _plan.TerrainAt(column + Sides[side].x, row + Sides[side].z);
    private static bool IsRoad(Terrain kind) => kind is Terrain.Road or Terrain.Bridge;

    private bool IsBuilt(float x, float z) => HouseAt(x, z) != default;

    /// <summary>
    /// Points exactly on a house's outline belong to no house, so callers that ask about a tile
    /// pass its middle. Without a match, Find returns the default value, which IsBuilt tests for.
    /// </summary>
    private LevelPlan.Building HouseAt(float x, float z) => _plan.houses.Find(built =>
        x > built.column * Tile && x < (built.column + built.house.tiles) * Tile && z > built.row * Tile
            && z < (built.row + built.house.tiles) * Tile);

    /// <summary>Whether street furniture can be placed here.</summary>
    private bool IsFree(float x, float z) => !IsBuilt(x, z)
        && !_plan.free.Exists(place => Vector2.Distance(place.middle, new Vector2(x, z)) < place.radius + Half)
        && !_plan.things.Exists(thing => Vector2.Distance(new Vector2(thing.x, thing.z), new Vector2(x, z)) < 2.5f + Half / 2);

    /// <summary>
    /// The file counts from the middle of the first tile, so (2.5, 2.5) on the plan becomes (0, 0).
    /// </summary>
    private void Add(string piece, float x, float z, float heading = 0, float scale = 1) =>
        _objects.Add(new LevelData.LevelObject(_objectNames.Of(piece), new Vector3(x - Half, 0, z - Half),
            0, Angle(heading), 0, new Vector3(scale)));

    /// <summary>
    /// The size travels in the entity's settings. The heading stays 0, so the width runs along x
    /// and the depth along z.
    /// </summary>
    private void AddBox(string name, float x, float z, float width, float depth) =>
        AddEntity(new LevelPlan.Entity(name, x, z, 0, FloorColliderEntity.Write(width, depth)));

    private void AddEntity(LevelPlan.Entity entity) =>
        _entities.Add(new LevelData.LevelEntity(_entityNames.Of(entity.name), entity.x - Half, entity.z - Half,
            Angle(entity.heading), entity.settings));

    /// <summary>
    /// The remainder of a negative number is negative in C#, hence the second step: -6 becomes 354,
    /// and 360 becomes 0.
    /// </summary>
    private static byte Angle(float heading) => LevelData.AngleToInt8((heading % 360 + 360) % 360);

    /// <summary>A table of names, each with its index.</summary>
    private sealed class Names
    {
        private readonly Dictionary<string, int> _places = [];

        public int Of(string name)
        {
            // Count is read before the new name goes in, so the first name gets 0 and the numbers
            // have no gaps.
            if (!_places.TryGetValue(name, out int place))
                _places[name] = place = _places.Count;
            return place;
        }

        /// <summary>
        /// Each name has to stand at its own index. The keys come out in the order they were added
        /// as long as none is ever removed.
        /// </summary>
        public string[] ToArray() => [.. _places.Keys];
    }
}
