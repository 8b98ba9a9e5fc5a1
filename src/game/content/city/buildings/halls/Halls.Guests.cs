namespace Grimsquad.Content.City;

using static Room;

/// <summary>Where people eat, drink and sleep.</summary>
internal static partial class Halls
{
    /// <summary>Beds along carpets.</summary>
    public static void Hotel(Room room)
    {
        room.Boards(Walnut, Wide);
        room.Rows(4.2f, () => room.Rug(-room.reach, -2, room.reach, -0.4f, Velvet));
        room.Fill(3, 4.2f, () =>
        {
            room.Bed(-1, -0.9f, 1, 1.7f, room.accent);
            room.Box(-1, 1.7f, 1, 1.85f, 0, 0.8f, Palette.Wood);
        });
    }

    /// <summary>Round tables, and a counter with stools in front of a shelf with bottles.</summary>
    public static void Bar(Room room)
    {
        room.Boards(Walnut, Wide);
        room.Shelf(-room.reach, room.reach, room.z - 0.4f, 0.24f, Palette.Wood.Times(0.7f),
            Palette.DarkLeaf, Palette.Mustard, Palette.Glass, Palette.Brick);
        room.Counter(-room.reach, room.z - 2.6f, room.reach - 1.2f, room.z - 1.9f, Palette.Wood, Oak);
        room.AlongWall(1.4f, 3.1f, () => room.Stool(0, 0, room.accent));
        room.Fill(3.4f, 3, () =>
        {
            room.Drum(0, 0, 0.8f, 0, 0.72f, Oak);
            foreach (int side in BodyBuilder.Sides)
                room.Stool(side * 1.15f, 0, room.accent);
        }, behind: 3.8f);
    }

    /// <summary>Tables between red benches on a chequered floor, and a counter with stools.</summary>
    public static void Diner(Room room)
    {
        room.Tiles(Linen, Color.Mix(Linen, Palette.Slate, 0.45f), 1.3f);
        room.Counter(-room.reach, room.z - 1.5f, room.reach, room.z - 0.6f, Velvet, Linen);
        room.AlongWall(1.5f, 2.1f, () => room.Stool(0, 0, Velvet));
        room.Fill(3.2f, 3.4f, () =>
        {
            room.Bench(-1.1f, 1.1f, 1.05f, Velvet);
            room.Table(2, 0.9f, Oak);
            room.Bench(-1.1f, 1.1f, -1.05f, Velvet, isTurned: true);
        }, behind: 3);
    }
}
