namespace Grimsquad.Content.City;

/// <summary>A way to furnish a room, and the greatest length of such a room.</summary>
internal readonly record struct Interior(Action<Room> draw, float most);

/// <summary>One room, in metres from the middle of its floor. Some rooms are lit.</summary>
internal sealed class Room(Draft draft, House house, Generator chance, float x, float z)
{
    /// <summary>Colours of rooms are mixed with this one, so that they don't attract attention from the fight in the street.</summary>
    public static readonly Color Dust = Color.Hex("6B5A5E");
    private const float Dustiness = 0.6f, LitDustiness = 0.3f;

    /// <summary>How bright the lamp in the room is, from 0 to 1.</summary>
    private readonly float _lamp = !Lights.areOn ? 0 : chance.value < 0.7f ? 1 : 0.4f;

    public float x { get; } = x;
    public float z { get; } = z;
    public Generator chance { get; } = chance;
    public Color accent { get; } = draft.district.accents[house.accent % draft.district.accents.Length];

    /// <summary>A random colour for cloth.</summary>
    public Color Cloth() =>
        Color.Mix(draft.district.accents[chance.Range(0, draft.district.accents.Length)], Palette.Cream, chance.Range(0.1f, 0.35f));

    public void Boards(Color wood)
    {
        const float Wide = 0.46f;
        int rows = Math.Max(1, (int)MathF.Round(2 * z / Wide));
        for (int i = 0; i < rows; i++)
        {
            float near = float.Lerp(-z, z, (float)i / rows), far = float.Lerp(-z, z, (i + 1f) / rows), from = -x;
            while (from < x - 0.01f)
            {
                float to = from + chance.Range(1.3f, 2.6f);
                if (to > x - 0.6f)
                    to = x;
                Flat(from, near, to, far, 0, wood.Times(chance.Range(0.9f, 1.06f)));
                from = to;
            }
        }
    }

    public void Tiles(Color light, Color dark, float size = 0.8f)
    {
        int columns = Math.Max(1, (int)MathF.Round(2 * x / size)), rows = Math.Max(1, (int)MathF.Round(2 * z / size));
        for (int i = 0; i < columns; i++)
        {
            for (int j = 0; j < rows; j++)
                Flat(float.Lerp(-x, x, (float)i / columns), float.Lerp(-z, z, (float)j / rows),
                    float.Lerp(-x, x, (i + 1f) / columns), float.Lerp(-z, z, (j + 1f) / rows), 0, (i + j) % 2 == 0 ? light : dark);
        }
    }

    public void Rug(float x0, float z0, float x1, float z1, Color cloth)
    {
        Flat(x0, z0, x1, z1, 0.006f, cloth.Times(0.78f));
        Flat(x0 + 0.14f, z0 + 0.14f, x1 - 0.14f, z1 - 0.14f, 0.012f, cloth);
        Flat(x0 + 0.34f, z0 + 0.34f, x1 - 0.34f, z1 - 0.34f, 0.018f, Color.Mix(cloth, Palette.Cream, 0.35f));
    }

    /// <summary>A piece of furniture.</summary>
    public void Box(float x0, float z0, float x1, float z1, float low, float high, Color color) =>
        draft.foundation.Box(x0, low, z0, x1, high, z1, Lit(color, (x0 + x1) / 2, (z0 + z1) / 2), foot: 0.75f);

    /// <summary>Stands in the middle of lit rooms.</summary>
    public void Lamp()
    {
        if (_lamp < 1)
            return;
        draft.foundation.Box(-0.03f, 0, -0.03f, 0.03f, 0.6f, 0.03f, Palette.DarkMetal);
        draft.foundation.Box(-0.17f, 0.6f, -0.17f, 0.17f, 0.82f, 0.17f, Palette.Lamp.Glowing(0.8f));
    }

    private void Flat(float x0, float z0, float x1, float z1, float y, Color color) => draft.foundation.Face(
        [new(x0, y, z0), new(x0, y, z1), new(x1, y, z1), new(x1, y, z0)],
        [Lit(color, x0, z0), Lit(color, x0, z1), Lit(color, x1, z1), Lit(color, x1, z0)], new Vector3(0, -9, 0));

    /// <summary>Adds dust to a colour, and the light of a lamp in the middle of the room.</summary>
    private Color Lit(Color color, float atX, float atZ)
    {
        if (_lamp == 0)
            return Color.Mix(color, Dust, Dustiness);
        float near = MathF.Max(0, 1 - 0.75f * new Vector2(atX / x, atZ / z).Length());
        color = Color.Mix(color, Dust, LitDustiness);
        return new Color(color.r, color.g * 0.86f, color.b * 0.64f).Glowing(_lamp * (0.15f + 0.6f * near));
    }
}

internal static class Interiors
{
    private static readonly Color Oak = Color.Hex("A97B58"), Walnut = Color.Hex("8C6150"),
        Screed = Color.Hex("8E8A90"), White = Color.Hex("D8CDBB");

    private static readonly Interior[]
        Homes = [new(Parlour, 6), new(Kitchen, 5), new(Bedroom, 5), new(Bath, 3.6f), new(Bedroom, 5)],
        Shops = [new(Shop, 8), new(Kitchen, 5), new(Store, 5), new(Parlour, 5.5f), new(Bedroom, 5)],
        Works = [new(Store, 12), new(Office, 8), new(Store, 12), new(Kitchen, 7)],
        Offices = [new(Office, 12), new(Parlour, 7), new(Office, 10), new(Kitchen, 7)];

    public static Interior[] Of(House house)
    {
        if (house.bays.Contains(Bays.Gate) || house.bays.Contains(Bays.Dock))
            return Works;
        if (house.bays.Contains(Bays.Lobby))
            return Offices;
        return house.sign == "" ? Homes : Shops;
    }

    private static void Parlour(Room room)
    {
        room.Boards(Oak);
        var cloth = room.Cloth();
        float x = room.x;
        float z = room.z;
        room.Rug(-x * 0.6f, -z * 0.5f, x * 0.6f, z * 0.6f, room.Cloth());
        room.Box(-1.1f, z - 0.95f, 1.1f, z - 0.15f, 0, 0.3f, cloth);
        room.Box(-1.1f, z - 0.35f, 1.1f, z - 0.12f, 0.3f, 0.5f, cloth.Times(0.85f));
        room.Box(-0.55f, -0.3f, 0.55f, 0.3f, 0, 0.26f, Palette.Wood);
        Shelf(room, -z + 0.1f);
    }

    private static void Bedroom(Room room)
    {
        room.Boards(Walnut);
        var cloth = room.Cloth();
        float x = room.x;
        float z = room.z;
        room.Rug(-x * 0.2f, -z * 0.6f, x * 0.8f, z * 0.1f, room.Cloth());
        float right = MathF.Min(0.25f - x + 1.7f, x);
        room.Box(0.2f - x, z - 2.15f, right, z - 0.1f, 0, 0.26f, Palette.Wood.Times(0.8f));
        room.Box(0.26f - x, z - 2.1f, right - 0.06f, z - 0.16f, 0.26f, 0.34f, White);
        room.Box(0.24f - x, z - 2.13f, right - 0.04f, z - 0.8f, 0.26f, 0.38f, cloth);
        room.Box(right + 0.1f, z - 0.55f, right + 0.55f, z - 0.1f, 0, 0.34f, Palette.Wood);
        room.Box(x - 0.65f, 0.2f - z, x - 0.1f, 1.6f - z, 0, 0.5f, Palette.Wood.Times(0.9f));
    }

    private static void Kitchen(Room room)
    {
        room.Tiles(White, Color.Mix(White, Palette.Sage, 0.55f));
        var (x, z) = (room.x, room.z);
        room.Box(0.1f - x, z - 0.7f, x - 0.1f, z - 0.1f, 0, 0.46f, Palette.Cream);
        room.Box(0.1f - x, z - 0.72f, x - 0.1f, z - 0.08f, 0.46f, 0.5f, Palette.Wood);
        room.Box(-0.35f, z - 0.66f, 0.35f, z - 0.14f, 0.5f, 0.52f, Palette.DarkMetal);
        room.Box(-0.6f, -0.75f, 0.6f, 0.15f, 0.2f, 0.42f, Palette.Wood.Times(1.1f));
        foreach (int side in BodyBuilder.Sides)
            room.Box(side * 0.95f - 0.2f, -0.5f, side * 0.95f + 0.2f, -0.1f, 0, 0.26f, room.accent);
    }

    private static void Bath(Room room)
    {
        room.Tiles(White, Color.Mix(White, Palette.Teal, 0.45f), 0.6f);
        var (x, z) = (room.x, room.z);
        room.Box(0.1f - x, z - 0.9f, MathF.Min(1.8f - x, x), z - 0.1f, 0, 0.36f, Palette.Cream);
        room.Box(0.2f - x, z - 0.8f, MathF.Min(1.7f - x, x - 0.1f), z - 0.2f, 0.36f, 0.37f, Palette.LightGlass);
        room.Box(x - 0.6f, 0.15f - z, x - 0.15f, 0.65f - z, 0, 0.34f, Palette.Cream);
    }

    private static void Shop(Room room)
    {
        room.Boards(Oak);
        var (x, z) = (room.x, room.z);
        room.Rug(-0.9f, 0.2f - z, 0.9f, 1.5f - z, room.accent);
        room.Box(-x * 0.6f, z - 1.9f, x * 0.6f, z - 1.3f, 0, 0.46f, room.accent);
        room.Box(-x * 0.6f - 0.05f, z - 1.95f, x * 0.6f + 0.05f, z - 1.25f, 0.46f, 0.5f, Palette.Cream);
        Shelf(room, z - 0.55f);
        foreach (int side in BodyBuilder.Sides)
        {
            float at = side * (x - 0.35f);
            room.Box(at - 0.25f, 0.4f - z, at + 0.25f, z - 2.2f, 0, 0.3f, Palette.Wood);
        }
        // Tables between the door and the counter, with room to walk around them.
        for (float near = 2 - z; near + 1 < z - 2.6f; near += 2.3f)
        {
            for (float left = 1.5f - x; left + 1.8f < x - 1.2f; left += 2.9f)
                room.Box(left, near, left + 1.8f, near + 1, 0, 0.34f, room.accent);
        }
    }

    private static void Store(Room room)
    {
        room.Tiles(Screed, Screed.Times(0.95f), 2);
        // Long shelves along the walls and an open floor between them. Scattered boxes would look like a maze from above.
        var (x, z) = (room.x, room.z);
        Shelf(room, 0.1f - z);
        Shelf(room, z - 0.5f);
        float left = MathF.Min(0.4f - x, 0);
        room.Box(left, -0.5f, left + 1.2f, 0.5f, 0, 0.16f, Palette.Wood);
        room.Box(left + 0.1f, -0.4f, left + 1.05f, 0.4f, 0.16f, 0.42f, Palette.Wood.Times(1.2f));
    }

    private static void Office(Room room)
    {
        var (x, z) = (room.x, room.z);
        var carpet = Color.Mix(Palette.Slate, Palette.Cream, 0.25f);
        room.Tiles(carpet, carpet.Times(0.96f), 1.2f);
        for (float at = 0.7f - z; at < z - 1; at += 2.1f)
        {
            for (float from = 0.5f - x; from < x - 1.5f; from += 2.4f)
            {
                room.Box(from, at, from + 1.5f, at + 0.7f, 0.2f, 0.44f, White);
                room.Box(from + 0.5f, at + 0.5f, from + 1, at + 0.58f, 0.44f, 0.55f, Palette.DarkMetal);
                room.Box(from + 0.5f, at - 0.45f, from + 0.95f, at - 0.05f, 0, 0.3f, room.accent);
            }
        }
    }

    private static void Shelf(Room room, float z)
    {
        room.Box(0.3f - room.x, z, room.x - 0.3f, z + 0.4f, 0, 0.42f, Palette.Wood.Times(0.85f));
    }
}
