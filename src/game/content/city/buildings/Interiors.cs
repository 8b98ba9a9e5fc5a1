/*
 * Furnishes the rooms of a house. Of chooses a list of interiors from the bays and the sign, and
 * the draw method of an entry lays the floor first and then sets furniture into the Room it is
 * given. Positions count from the middle of the room, with room.x and room.z as half its sizes:
 * 0.1f - x lies 0.1 m inside the low wall, x - 0.1f as far inside the high one. Room.Box takes its
 * two heights after the four floor coordinates, unlike MeshBuilder.Box, which takes corners as x,
 * y, z.
 */
namespace Grimsquad.Content.City;

using static Room;

/// <summary>A way to furnish a room, and the greatest length of such a room.</summary>
internal readonly record struct Interior(Action<Room> draw, float most);

internal static class Interiors
{
    /// <summary>The rooms of blocks of flats and other large homes.</summary>
    public static readonly Interior[] Large = [new(Home, float.PositiveInfinity)];

    /// <summary>
    /// The limit belongs to the entry and not to the method: Store may be 12 m long in Works, but 5
    /// m in Shops.
    /// </summary>
    private static readonly Interior[]
        Homes = [new(Parlour, 6), new(Kitchen, 5), new(Bedroom, 5), new(Bath, 3.6f), new(Bedroom, 5)],
        Shops = [new(Shop, 8), new(Kitchen, 5), new(Store, 5), new(Parlour, 5.5f), new(Bedroom, 5)],
        Works = [new(Store, 12), new(Office, 8), new(Store, 12), new(Kitchen, 7)],
        Offices = [new(Office, 12), new(Parlour, 7), new(Office, 10), new(Kitchen, 7)];

    public static Interior[] Of(House house)
    {
        // The first match wins, so a house with both a gate and a lobby is furnished as works.
        if (house.bays.Contains(Bays.Gate) || house.bays.Contains(Bays.Dock))
            return Works;
        if (house.bays.Contains(Bays.Lobby))
            return Offices;
        // Shop bays do not count here: a house that has them but no sign is furnished as a home.
        return house.sign == "" ? Homes : Shops;
    }

    /// <summary>Beds, and tables between benches, in even rows as in <see cref="Halls"/>.</summary>
    private static void Home(Room room)
    {
        room.Boards(Color.Mix(Oak, Screed, 0.4f), 0.9f);
        // Starts at 0 or 1 and lives on between the calls from Fill, so beds and tables alternate
        // and chance decides which comes first.
        int next = room.chance.Range(0, 2);
        room.Fill(3.7f, 3.7f, () =>
        {
            var cloth = room.Cloth();
            room.Rug(-1.6f, -1.6f, 1.6f, 1.6f, room.Cloth());
            if (next++ % 2 == 0)
            {
                room.Bed(-0.9f, -1.2f, 0.9f, 1.2f, cloth);
                return;
            }
            room.Bench(-1.2f, 1.2f, 1, cloth);
            room.Table(1.8f, 0.8f, Palette.Wood);
            room.Bench(-1.2f, 1.2f, -1, cloth, isTurned: true);
        });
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
        // The bed is 1.75 m wide, but stops at the wall where x is below 0.975. With x = 2 it
        // spans -1.8 to -0.05, and the bedside table follows from 0.05 to 0.5.
        float right = MathF.Min(0.25f - x + 1.7f, x);
        room.Bed(0.2f - x, z - 2.15f, right, z - 0.1f, cloth);
        room.Box(right + 0.1f, z - 0.55f, right + 0.55f, z - 0.1f, 0, 0.34f, Palette.Wood);
        room.Box(x - 0.65f, 0.2f - z, x - 0.1f, 1.6f - z, 0, 0.5f, Palette.Wood.Times(0.9f));
    }

    private static void Kitchen(Room room)
    {
        room.Tiles(Linen, Color.Mix(Linen, Palette.Sage, 0.55f));
        var (x, z) = (room.x, room.z);
        room.Counter(0.1f - x, z - 0.7f, x - 0.1f, z - 0.1f, Palette.Cream, Palette.Wood, height: 0.5f);
        room.Box(-0.35f, z - 0.66f, 0.35f, z - 0.14f, 0.5f, 0.52f, Palette.DarkMetal);
        room.Box(-0.6f, -0.75f, 0.6f, 0.15f, 0.2f, 0.42f, Palette.Wood.Times(1.1f));
        foreach (int side in BodyBuilder.Sides)
            room.Box(side * 0.95f - 0.2f, -0.5f, side * 0.95f + 0.2f, -0.1f, 0, 0.26f, room.accent);
    }

    private static void Bath(Room room)
    {
        room.Tiles(Linen, Color.Mix(Linen, Palette.Teal, 0.45f), 0.6f);
        var (x, z) = (room.x, room.z);
        room.Box(0.1f - x, z - 0.9f, MathF.Min(1.8f - x, x), z - 0.1f, 0, 0.36f, Palette.Cream);
        // This limit is that of the tub less 0.1 m, so the water stays inside even where a narrow
        // room cuts the tub short.
        room.Box(0.2f - x, z - 0.8f, MathF.Min(1.7f - x, x - 0.1f), z - 0.2f, 0.36f, 0.37f, Palette.LightGlass);
        room.Box(x - 0.6f, 0.15f - z, x - 0.15f, 0.65f - z, 0, 0.34f, Palette.Cream);
    }

    private static void Shop(Room room)
    {
        room.Boards(Oak);
        var (x, z) = (room.x, room.z);
        room.Rug(-0.9f, 0.2f - z, 0.9f, 1.5f - z, room.accent);
        room.Counter(-x * 0.6f, z - 1.9f, x * 0.6f, z - 1.3f, room.accent, Palette.Cream, height: 0.5f);
        Shelf(room, z - 0.55f);
        foreach (int side in BodyBuilder.Sides)
        {
            float at = side * (x - 0.35f);
            room.Box(at - 0.25f, 0.4f - z, at + 0.25f, z - 2.2f, 0, 0.3f, Palette.Wood);
        }
        // Tables between the door and the counter, with room to walk around them.
        for (float near = 2 - z; near + 1 < z - 2.6f; near += 2.3f)
        {
            // Tables of 1.8 by 1 m leave aisles of 1.1 and 1.3 m. With x = z = 4, left takes -2.5
            // and 0.4 and near takes -2 and 0.3, which makes four tables; with z = 2 there are
            // none.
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
        // Shelf takes the low edge and is 0.4 m deep, so 0.5 here leaves the same 0.1 m to the
        // wall as on the other side.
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
        // The first desks start 0.7 m from the wall because their chairs reach 0.45 m back, which
        // leaves 0.25 m behind them.
        for (float at = 0.7f - z; at < z - 1; at += 2.1f)
        {
            for (float from = 0.5f - x; from < x - 1.5f; from += 2.4f)
            {
                room.Box(from, at, from + 1.5f, at + 0.7f, 0.2f, 0.44f, Linen);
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
