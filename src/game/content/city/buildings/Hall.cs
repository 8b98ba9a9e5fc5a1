using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

/// <summary>
/// The floor of a large building, which shows while the building makes way for a fight: in the building's own colour, with worn lines, a
/// number and light that falls in. Things only stand along the walls behind it, as the camera sees them, so that it stays calm.
/// </summary>
internal sealed class Hall(MeshBuilder mesh, House house, District district)
{
    /// <summary>In metres: the size of tiles, the distance from the walls to the painted line, and its width.</summary>
    private const float Tile = 2.5f, LineInset = 1.7f, LineWidth = 0.13f;

    /// <summary>In metres: how far the things along the walls reach into the hall, and how long they are at most.</summary>
    private const float Deep = 0.62f, Longest = 2.3f;

    /// <summary>The lamps' light on the floor: everywhere, and in addition below the large lamp in the middle.</summary>
    private const float Glow = 0.1f, LampGlow = 0.42f;

    /// <summary>The building's colour is mixed with this one for its floor, so that the floor stays calmer than the street.</summary>
    public static readonly Color Dust = Color.Hex("9A8A94");
    public const float Dustiness = 0.5f;

    /// <summary>The brightness of two neighbouring tiles, as a share of that colour.</summary>
    private const float Light = 0.57f, Dark = 0.535f;

    /// <summary>Layers on the floor lie this many metres above each other.</summary>
    private const float Layer = 0.006f;

    private readonly Generator _chance = new(house.name.Sum(static letter => letter));
    private readonly Color _accent = district.accents[house.accent % district.accents.Length];

    /// <summary>The place of the large lamp, and how far it shines.</summary>
    private (Vector2 place, float reach) _lamp;

    /// <summary>An area of the floor, and which of its sides are outer walls.</summary>
    private readonly record struct Area(float x0, float z0, float x1, float z1, bool south, bool west, bool north, bool east);

    /// <summary>Builds the floor for each heading in which the building may stand, in quarter turns.</summary>
    /// <param name="isPart">Whether it is a piece of a larger building.</param>
    /// <param name="hasWall">Whether the side with a given heading is an outer wall.</param>
    public static Mesh[] Build(House house, District district, bool isPart, Wing[] wings, Func<Wing, int, bool> hasWall, float wall)
    {
        var floors = new Mesh[4];
        for (int i = 0; i < floors.Length; i++)
        {
            int heading = i * 90;
            floors[i] = MeshBuilder.Make(mesh =>
            {
                var hall = new Hall(mesh, house, district);
                using (mesh.At(0, 0, 0, -heading))
                {
                    foreach (var wing in wings)
                        hall.Draw(Turn(wing), hasNumber: !isPart && wing == wings[0]);
                }
            });

            // The area as it lies in the world.
            Area Turn(Wing wing)
            {
                var turn = Headings.ToRotation(heading);
                Vector3 one = Vector3.Transform(new Vector3(wing.x0, 0, wing.z0), turn),
                    other = Vector3.Transform(new Vector3(wing.x1, 0, wing.z1), turn);
                var (low, high) = (Vector3.Min(one, other), Vector3.Max(one, other));
                bool south = IsWall(0), west = IsWall(90), north = IsWall(180), east = IsWall(270);
                return new Area(low.X + (west ? wall : 0), low.Z + (south ? wall : 0), high.X - (east ? wall : 0), high.Z - (north ? wall : 0),
                    south, west, north, east);

                bool IsWall(int side) => hasWall(wing, (side - heading + 360) % 360);
            }
        }
        return floors;
    }

    private void Draw(Area area, bool hasNumber)
    {
        var size = new Vector2(area.x1 - area.x0, area.z1 - area.z0);
        _lamp = (new Vector2(area.x0, area.z0) + size / 2, hasNumber ? MathF.Max(size.X, size.Y) * 0.55f : 0);
        Pave(area);
        if (!Lights.areOn && area.west)
            LetSunIn(area);
        DrawLines(area);
        if (hasNumber)
            WriteNumber(area);
        if (area.north)
            Furnish(area.x0 + 0.3f, area.x1 - (area.east ? Deep + 0.5f : 0.3f), (along, away) => new Vector3(along, 0, area.z1 - away));
        if (area.east)
            Furnish(area.z0 + 0.3f, area.z1 - (area.north ? Deep + 0.5f : 0.3f), (along, away) => new Vector3(area.x1 - away, 0, along));
    }

    private void Pave(Area area)
    {
        mesh.isTinted = true;
        int columns = Parts(area.x1 - area.x0, Tile), rows = Parts(area.z1 - area.z0, Tile);
        for (int i = 0; i < columns * rows; i++)
        {
            var (column, row) = (i % columns, i / columns);
            float shade = ((column + row) % 2 == 0 ? Light : Dark) * _chance.Range(0.98f, 1.02f);
            Lay(float.Lerp(area.x0, area.x1, (float)column / columns), float.Lerp(area.z0, area.z1, (float)row / rows),
                float.Lerp(area.x0, area.x1, (column + 1f) / columns), float.Lerp(area.z0, area.z1, (row + 1f) / rows),
                0, new Color(shade, shade, shade));
        }
        mesh.isTinted = false;
    }

    /// <summary>Lays the sun's light behind each window of the wall that it shines on.</summary>
    private void LetSunIn(Area area)
    {
        const float Near = 0.9f, Far = 3.1f, Half = 0.75f, Slant = 0.27f;
        int windows = Parts(area.z1 - area.z0, 3.1f);
        float shine = Light * 1.45f;
        var color = new Color(shine, shine * 0.96f, shine * 0.88f);
        mesh.isTinted = true;
        for (int i = 0; i < windows; i++)
        {
            float z = float.Lerp(area.z0, area.z1, (i + 0.5f) / windows);
            if (z - Half - Far * Slant > area.z0)
                mesh.Face([At(Near, -Half), At(Near, Half), At(Far, Half), At(Far, -Half)], color, new Vector3(0, -9, 0));

            Vector3 At(float x, float aside) => new(area.x0 + x, FloorPlan.Floor + Layer, z + aside - x * Slant);
        }
        mesh.isTinted = false;
    }

    /// <summary>Paints a line along the walls. It is worn, so pieces are missing.</summary>
    private void DrawLines(Area area)
    {
        var (x0, z0, x1, z1, south, west, north, east) = area;
        float left = x0 + (west ? LineInset : 0), right = x1 - (east ? LineInset : 0),
            near = z0 + (south ? LineInset : 0), far = z1 - (north ? LineInset : 0);
        if (right - left < 1 || far - near < 1)
            return;
        foreach (var (isThere, z) in ((bool, float)[])[(south, near), (north, far)])
        {
            for (float x = left; isThere && x < right; x += 1.5f)
                Stroke(x, z, MathF.Min(x + 1.5f, right), z + LineWidth);
        }
        foreach (var (isThere, x) in ((bool, float)[])[(west, left), (east, right)])
        {
            for (float z = near; isThere && z < far; z += 1.5f)
                Stroke(x, z, x + LineWidth, MathF.Min(z + 1.5f, far));
        }

        void Stroke(float fromX, float fromZ, float toX, float toZ)
        {
            if (_chance.value > 0.12f)
                Lay(fromX, fromZ, toX, toZ, 2, Paint(_chance.Range(0.4f, 0.52f)));
        }
    }

    private void WriteNumber(Area area)
    {
        const float Height = 3;
        // Upright letters lie down with their feet to the camera.
        using (mesh.At(new Matrix4x4(1, 0, 0, 0, 0, 0, 1, 0, 0, -1, 0, 0,
            (area.x0 + area.x1) / 2, FloorPlan.Floor + 2 * Layer, (area.z0 + area.z1) / 2, 1)))
            mesh.Lettering($"{1 + _chance.Range(0, 9)}", 0, -Height / 2, 0, Height, Lit(Paint(0.32f), (area.x0 + area.x1) / 2,
                (area.z0 + area.z1) / 2), weight: 1.1f);
    }

    /// <summary>Places a row of things along a wall, with gaps.</summary>
    /// <param name="place">Turns metres along the wall and away from it into a place.</param>
    private void Furnish(float from, float to, Func<float, float, Vector3> place)
    {
        while (to - from > 0.9f)
        {
            float end = MathF.Min(from + _chance.Range(1.5f, Longest), to);
            switch (_chance.Range(0, 4))
            {
                case 0:
                    Put(from, end, 0.05f, Deep, 0, 0.62f, _accent);
                    Put(from, end, 0, Deep + 0.06f, 0.62f, 0.7f, Palette.Cream);
                    break;
                case 1:
                    Put(from, end, 0.05f, Deep, 0, 0.14f, Palette.Wood.Times(0.8f));
                    Stack(from, end, 0.14f, 0.4f, 0.85f, Palette.Wood);
                    break;
                default:
                    Put(from, end, 0.05f, Deep, 0, 0.46f, Palette.Wood.Times(0.85f));
                    Stack(from, end, 0.46f, 0.62f, 0.95f, Palette.Cream);
                    break;
            }
            from = end + _chance.Range(0.15f, 0.9f);
        }

        void Stack(float at, float end, float low, float least, float most, Color color)
        {
            for (float next; at < end - 0.3f; at = next + 0.08f)
            {
                next = MathF.Min(at + _chance.Range(0.4f, 0.8f), end);
                Put(at, next, 0.12f, Deep - 0.08f, low, _chance.Range(least, most), Color.Mix(color, _accent, _chance.Range(0, 0.5f)));
            }
        }

        void Put(float start, float end, float near, float far, float low, float high, Color color)
        {
            Vector3 one = place(start, near), other = place(end, far);
            mesh.Box(one.X, FloorPlan.Floor + low, one.Z, other.X, FloorPlan.Floor + high, other.Z,
                Lit(Color.Mix(color, Room.Dust, 0.4f), (one.X + other.X) / 2, (one.Z + other.Z) / 2), foot: 0.75f);
        }
    }

    private static int Parts(float length, float size) => Math.Max(1, (int)MathF.Round(length / size));

    /// <summary>Worn paint.</summary>
    private static Color Paint(float strength) => Color.Mix(Room.Dust, Palette.Cream, strength);

    private void Lay(float x0, float z0, float x1, float z1, int layer, Color color)
    {
        float y = FloorPlan.Floor + layer * Layer;
        mesh.Face([new(x0, y, z0), new(x0, y, z1), new(x1, y, z1), new(x1, y, z0)],
            [Lit(color, x0, z0), Lit(color, x0, z1), Lit(color, x1, z1), Lit(color, x1, z0)], new Vector3(0, -9, 0));
    }

    /// <summary>Adds the light of the lamps if they are on.</summary>
    private Color Lit(Color color, float x, float z)
    {
        if (!Lights.areOn)
            return color;
        float light = _lamp.reach > 0 ? MathF.Max(0, 1 - Vector2.Distance(_lamp.place, new Vector2(x, z)) / _lamp.reach) : 0;
        return new Color(color.r, color.g * 0.9f, color.b * 0.74f).Glowing(Glow + LampGlow * light);
    }
}

/// <summary>Shows the floor that was built for the heading in which its building stands.</summary>
public sealed class HallFloor : Component
{
    /// <summary>The floors by quarter turns.</summary>
    public Mesh[] floors = [];

    protected override void Awake() =>
        Get<MeshRenderer>()!.mesh = floors[((int)MathF.Round(Headings.Of(transform.forward) / 90) + 4) % 4];
}
