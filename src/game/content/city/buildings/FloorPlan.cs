namespace Grimsquad.Content.City;

/// <summary>
/// The part of a house that stays visible while the rest makes way: the foot of its walls, which shows where there is no way through, and
/// its furniture. The outer walls are as high as a gun, because they still stop shots, and keep their doors and windows up to there. All
/// else is lower than a knee. Large buildings are a single hall, or have no walls between their rooms: beside a fight, those would look
/// like a maze.
/// </summary>
internal sealed class FloorPlan(Draft draft, House house, bool isLarge)
{
    /// <summary>The height of floors: above everything flat on the ground, and below the rings that mark places there.</summary>
    public const float Floor = 0.06f;

    private const float Height = 0.38f, Outer = 0.34f, Inner = 0.16f, Doorway = 1.1f;

    /// <summary>In metres: how far parts of a front stand out from the wall at least and at most.</summary>
    private const float Flattest = 0.004f, Deepest = 0.9f;

    /// <summary>The brightness of inner walls, as a share of the rooms'.</summary>
    private const float InnerShade = 0.92f;

    /// <summary>How much of the lamps' light they have at night.</summary>
    private const float InnerGlow = 0.2f;

    private readonly MeshBuilder _mesh = draft.foundation;
    // Separate from the draft's generator, so that the house looks the same with or without this part.
    private readonly Generator _chance = new(house.name.Length * 31 + house.tiles);
    private readonly Interior[] _interiors = isLarge ? Interiors.Large : Interiors.Of(house);
    private int _next;

    /// <param name="hasWall">Whether the side with a given heading is an outer wall. Other sides touch a neighbour.</param>
    public void Draw(Wing[] wings, Func<Wing, int, bool> hasWall)
    {
        foreach (var wing in wings)
        {
            var (x0, z0, x1, z1, _) = wing;
            float south = Side(0), west = Side(90), north = Side(180), east = Side(270);
            Wall(x0, z0, x1, z0 + south, south == Outer);
            Wall(x0, z1 - north, x1, z1, north == Outer);
            Wall(x0, z0 + south, x0 + west, z1 - north, west == Outer);
            Wall(x1 - east, z0 + south, x1, z1 - north, east == Outer);
            if (house.hall == null)
                Divide(x0 + west, z0 + south, x1 - east, z1 - north);

            float Side(int heading) => hasWall(wing, heading) ? Outer : isLarge ? 0 : Inner / 2;
        }
        if (house.hall is { } furnish)
        {
            float half = house.half - Outer;
            var mesh = new MeshBuilder { toCamera = SquadLeader.CameraOffset };
            using (mesh.At(0, Floor, 0))
                furnish(new Room(mesh, draft.district, house, _chance, half, half, isLarge));
            draft.hall = mesh.Finish();
        }
        _mesh.Add(draft.mesh, corner => corner.bone == Vertex.Beside && !Array.Exists(wings, wing => wing.Holds(corner.position)));
        _mesh.AddBelow(Cover.WallHeight, draft.mesh, (corner, middle) => corner.bone == 0 && IsOnFront(wings, middle));
    }

    private static bool IsOnFront(Wing[] wings, Vector3 place) =>
        Array.Exists(wings, wing => wing.Holds(place, Deepest)) && !Array.Exists(wings, wing => wing.Holds(place, Flattest));

    private void Wall(float x0, float z0, float x1, float z1, bool isOuter)
    {
        if (x0 == x1 || z0 == z1)
            return;
        _mesh.isTinted = isOuter;
        if (isOuter)
            Cover.AddWall(_mesh, x0, z0, x1, z1, Color.White);
        else
            _mesh.Box(x0, 0, z0, x1, Height, z1, Room.Dust.Times(InnerShade).Lit(InnerGlow), foot: 0.8f);
        _mesh.isTinted = false;
    }

    /// <summary>Halves an area that is too large for a room, and leaves a doorway.</summary>
    private void Divide(float x0, float z0, float x1, float z1)
    {
        float width = x1 - x0, depth = z1 - z0, most = _interiors[_next % _interiors.Length].most;
        if (MathF.Max(width, depth) <= most)
        {
            Furnish(x0, z0, x1, z1);
            return;
        }
        bool isAlongX = width > depth;
        float share = _chance.Range(0.42f, 0.58f), door = _chance.Range(0.15f, 0.6f);
        if (isAlongX)
        {
            float at = x0 + width * share, gap = z0 + (depth - Doorway) * door;
            Wall(at, z0, at + Inner, gap, false);
            Wall(at, gap + Doorway, at + Inner, z1, false);
            _mesh.Ground(at, gap, at + Inner, gap + Doorway, Floor, Room.Dust);
            Divide(x0, z0, at, z1);
            Divide(at + Inner, z0, x1, z1);
        }
        else
        {
            float at = z0 + depth * share, gap = x0 + (width - Doorway) * door;
            Wall(x0, at, gap, at + Inner, false);
            Wall(gap + Doorway, at, x1, at + Inner, false);
            _mesh.Ground(gap, at, gap + Doorway, at + Inner, Floor, Room.Dust);
            Divide(x0, z0, x1, at);
            Divide(x0, at + Inner, x1, z1);
        }
    }

    private void Furnish(float x0, float z0, float x1, float z1)
    {
        var interior = _interiors[_next++ % _interiors.Length];
        int heading = _chance.Range(0, 4) * 90;
        float width = x1 - x0, depth = z1 - z0;
        if (heading % 180 != 0)
            (width, depth) = (depth, width);
        using (_mesh.At((x0 + x1) / 2, Floor, (z0 + z1) / 2, heading))
        {
            var room = new Room(_mesh, draft.district, house, _chance, width / 2, depth / 2, isLarge);
            interior.draw(room);
            if (!isLarge)
                room.Lamp();
        }
    }
}
