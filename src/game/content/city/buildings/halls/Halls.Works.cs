/*
 * Furnishes workplaces from a Room, each with a floor and large pieces in repeated rows. Where two
 * layers belong together, such as tins on a belt, separate calls to Rows and Fill place them with
 * the same row step, and the pieces meet only while those steps and heights agree. Shipyard also
 * computes its shape, through the local function Hull.
 */
namespace Grimsquad.Content.City;

using static Room;

/// <summary>Where people work.</summary>
internal static partial class Halls
{
    /// <summary>Desks with two screens each.</summary>
    public static void Offices(Room room)
    {
        room.Pave(Color.Mix(Palette.Slate, Palette.Cream, 0.25f));
        room.Fill(4, 3.6f, () =>
        {
            room.Table(2.8f, 1.3f, Linen);
            // Two places for each desk, 0.7 to either side of the middle. The seats at z = -1.1
            // are turned towards the screens.
            foreach (int side in BodyBuilder.Sides)
            {
                float x = side * 0.7f;
                room.Box(x - 0.4f, -0.05f, x + 0.4f, 0.05f, 0.8f, 1.3f, Palette.Ink);
                room.Bench(x - 0.3f, x + 0.3f, -1.1f, room.accent, isTurned: true);
            }
        });
    }

    /// <summary>High shelves with cartons.</summary>
    public static void Warehouse(Room room)
    {
        var carton = Color.Hex("C99A6B");
        room.Pave(Screed);
        room.Shelves(1.3f, Palette.Slate, carton, Oak);
        // The row step of 3 is the one Shelves uses, so these cartons stay with the shelves.
        room.Fill(2, 3, () => room.Box(-0.6f, 0.6f, 0.6f, 1.2f, 1.25f, 1.7f, carton));
    }

    /// <summary>Blocks of ice.</summary>
    public static void ColdStore(Room room)
    {
        room.Pave(Color.Mix(Ice, Palette.Slate, 0.3f));
        room.Fill(3.2f, 3.2f, () =>
        {
            room.Box(-1, -1, 1, 1, 0, 0.15f, Palette.Wood);
            room.Box(-0.9f, -0.9f, 0.9f, 0.9f, 0.15f, 1.1f, Ice.Times(0.9f));
            // A thin, brighter and smaller slab on top, which leaves a darker edge around the
            // block.
            room.Box(-0.75f, -0.75f, 0.75f, 0.75f, 1.1f, 1.12f, Ice);
        });
    }

    /// <summary>Large coils of rope.</summary>
    public static void Ropes(Room room)
    {
        room.Boards(Walnut, Wide);
        room.Fill(3.6f, 3.6f, () =>
        {
            // The radii go 1.2, 1.08, 1.2, and the middle layer is 15% darker, so the turns stand
            // out. The layers end at 0.84, where the wooden disc starts.
            for (int i = 0; i < 3; i++)
                room.Drum(0, 0, 1.2f - i % 2 * 0.12f, i * 0.28f, (i + 1) * 0.28f, Palette.Cream.Times(1 - i % 2 * 0.15f), sides: 10);
            room.Drum(0, 0, 0.75f, 0.84f, 0.86f, Palette.Wood, sides: 10);
            room.Drum(0, 0, 0.5f, 0.86f, 0.88f, Palette.Ink, sides: 10);
        });
    }

    /// <summary>Open boats on trestles.</summary>
    public static void Shipyard(Room room)
    {
        // Half the length of a boat at its rim, which leaves 1.2 metres to room.x at either end.
        float half = room.x - 1.2f;
        room.Pave(Screed);
        room.Rows(5.6f, () =>
        {
            // The bottom is 80% as long and 60% as wide as the rim, so the sides slope outwards.
            room.Solid(0.35f, Hull(0.8f, 0.6f), 1.3f, Hull(1, 1), room.accent);
            // The plates rise by 0.01 each. The darker one is smaller and leaves a pale rim around
            // the inside of the boat.
            room.Plate(1.31f, Palette.Cream, Hull(1, 1));
            room.Plate(1.32f, Palette.Wood.Times(0.55f), Hull(0.95f, 0.86f));
            for (int i = -2; i <= 2; i++)
                room.Box(i * half * 0.3f - 0.2f, -1.5f, i * half * 0.3f + 0.2f, 1.5f, 1.3f, 1.36f, Oak);
            // The trestles end at 0.4 and the hull starts at 0.35, so the boat sits slightly in
            // them.
            foreach (int end in BodyBuilder.Sides)
                room.Box(end * half * 0.6f - 0.2f, -1.7f, end * half * 0.6f + 0.2f, 1.7f, 0, 0.4f, Palette.Wood);
        });

        // The outline at one height. The bow is at +x.
        Vector2[] Hull(float length, float width)
        {
            // Both values are factors. With half = 6, Hull(0.8, 0.6) puts the bow at x = 4.8 and
            // the widest corners at z = 1.14 on either side.
            var size = new Vector2(half * length, width);
            Vector2[] corners =
                [new(-1, -1.3f), new(0.35f, -1.9f), new(0.75f, -1.2f), new(1, 0), new(0.75f, 1.2f), new(0.35f, 1.9f), new(-1, 1.3f)];
            return Array.ConvertAll(corners, corner => corner * size);
        }
    }

    /// <summary>Copper kettles, and belts with tins.</summary>
    public static void Cannery(Room room)
    {
        room.Pave(Screed);
        room.Rows(5.6f, () => room.Counter(-room.reach, -1.5f, room.reach, -0.5f, Palette.DarkMetal, Palette.Ink, 0.72f));
        // Tins start at 0.72, the top of the belt, and stand on its middle line, z = -1.
        room.Fill(1.2f, 5.6f, () => room.Drum(0, -1, 0.32f, 0.72f, 1.2f, Palette.Cream));
        room.Fill(3.4f, 5.6f, () =>
        {
            room.Drum(0, 1.5f, 1.05f, 0, 1.1f, Palette.Wood, sides: 10);
            room.Drum(0, 1.5f, 0.85f, 1.1f, 1.12f, Palette.Brick, sides: 10);
        });
    }
}
