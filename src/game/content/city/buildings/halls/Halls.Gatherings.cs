/*
 * Furnishes halls for audiences, classes and training. Each public method takes a Room, lays its
 * floor and then places furniture through the helpers of Room. Lambdas describe one piece around a
 * local origin, and Fill, AlongWall or At decides where it goes. Seats and Screen hold what
 * several halls share: Theatre and Cinema use the first, Cinema and School the second.
 */
namespace Grimsquad.Content.City;

using static Room;

/// <summary>Where people watch, listen, learn and train.</summary>
internal static partial class Halls
{
    /// <summary>Benches in front of a podium with flags.</summary>
    public static void Council(Room room)
    {
        float x = room.reach, z = room.z;
        room.Boards(Oak, Wide);
        room.Rug(-0.9f, -z, 0.9f, z - 3, Velvet);
        room.Box(-x * 0.8f, z - 3, x * 0.8f, z - 0.1f, 0, 0.3f, Walnut);
        // The height counts from the floor, so the top at 1.2 is 0.9 above the podium, which is
        // 0.3 high.
        room.Counter(-2, z - 2.5f, 2, z - 1.7f, Palette.Wood, Oak, 1.2f);
        room.AlongWall(x / 2, 1, () =>
        {
            room.Box(0.8f, -0.06f, 0.92f, 0.06f, 0.3f, 2.4f, Palette.Cream);
            room.Panel(-0.85f, 0.8f, 1.2f, 2.35f, 0, Palette.Teal);
            // Lies 0.02 nearer to -z than the teal cloth, or the stripe would not show.
            room.Panel(-0.85f, 0.8f, 1.55f, 2, -0.02f, Palette.Cream);
        });
        // Each bench leaves 1.1 free at both ends of its cell, so neighbours are 2.2 apart, wider
        // than the rug of 1.8. The 3.4 behind keeps the benches off the podium, which is 3 deep.
        room.Fill(x, 2, () => room.Bench(1.1f - x / 2, x / 2 - 1.1f, 0, Velvet, isTurned: true), behind: 3.4f);
    }

    /// <summary>Rows of seats in front of a stage with a curtain.</summary>
    public static void Theatre(Room room)
    {
        room.Seats(Velvet);
        room.Box(-room.reach, room.z - 3.4f, room.reach, room.z - 0.1f, 0, 0.5f, Oak);
        // Strips 1 wide every 1.1, standing on the stage, whose top is at 0.5.
        room.AlongWall(1.1f, 0.7f, () => room.Box(-0.5f, -0.25f, 0.5f, 0.25f, 0.5f, Tall, Velvet));
    }

    /// <summary>Rows of seats in front of a screen.</summary>
    public static void Cinema(Room room)
    {
        room.Seats(Palette.Slate);
        room.Screen(0.8f, Palette.Ink, Palette.Cream);
    }

    /// <summary>Desks in front of a blackboard.</summary>
    public static void School(Room room)
    {
        room.Boards(Oak, Wide);
        room.Screen(0.6f, Palette.Wood, Palette.DarkLeaf);
        room.Counter(-1.4f, room.z - 2.8f, 1.4f, room.z - 1.9f, Palette.Wood, Oak, 0.72f);
        room.Fill(3.4f, 3, () =>
        {
            room.At(0, 0.4f, () => room.Table(2.2f, 0.8f, Palette.Cream));
            // Turned to face +z, where the blackboard is. The table is moved to 0.4 to leave space
            // for the bench.
            room.Bench(-0.9f, 0.9f, -0.6f, room.accent, isTurned: true);
        }, behind: 3.2f);
    }

    /// <summary>Grand pianos on carpets.</summary>
    public static void Studio(Room room)
    {
        Vector2[] lid =
            [new(-1.3f, -1.1f), new(1.3f, -1.1f), new(1.3f, 0), new(0.8f, 0.9f), new(0.1f, 1.9f), new(-0.7f, 2.2f), new(-1.3f, 1.9f)];
        room.Boards(Oak, Wide);
        room.Fill(6, 5.6f, () =>
        {
            room.Rug(-2.4f, -2.4f, 2.4f, 2.4f, Velvet);
            // The same outline below and above gives upright sides. The keyboard joins its
            // straight edge at z = -1.1.
            room.Solid(0.3f, lid, 1, lid, Palette.Ink);
            room.Box(-1.3f, -1.5f, 1.3f, -1.1f, 0.5f, 0.7f, Palette.Ink);
            room.Box(-1.2f, -1.45f, 1.2f, -1.1f, 0.7f, 0.76f, Palette.Cream);
            room.Stool(0, -2, Palette.Ink);
        });
    }

    /// <summary>A boxing ring, and treadmills.</summary>
    public static void Gym(Room room)
    {
        // Half of the side of the ring, and the height of its floor. The base reaches 0.4 beyond
        // the ropes.
        const float Half = 3, Deck = 0.5f;
        room.Pave(Screed);
        room.AlongWall(1.7f, 1.4f, () =>
        {
            room.Box(-0.5f, -1, 0.5f, 0.9f, 0, 0.2f, Palette.Ink);
            room.Box(-0.5f, 0.7f, 0.5f, 0.9f, 0.2f, 1.2f, room.accent);
        });
        room.Box(-Half - 0.4f, -Half - 0.4f, Half + 0.4f, Half + 0.4f, 0, Deck, Palette.Slate);
        room.Box(-Half, -Half, Half, Half, Deck, Deck + 0.02f, Palette.Cream);
        foreach (int side in BodyBuilder.Sides)
        {
            foreach (int end in BodyBuilder.Sides)
                room.At(side * Half, end * Half, () => room.Box(-0.12f, -0.12f, 0.12f, 0.12f, Deck, 1.6f, Palette.Brick));
            // Ropes at 0.8, 1.12 and 1.44. The next would be at 1.76, past the limit, and the
            // posts end at 1.6.
            for (float y = Deck + 0.3f; y < 1.5f; y += 0.32f)
            {
                room.Box(side * Half - 0.03f, -Half, side * Half + 0.03f, Half, y, y + 0.08f, Palette.Cream);
                room.Box(-Half, side * Half - 0.03f, Half, side * Half + 0.03f, y, y + 0.08f, Palette.Cream);
            }
        }
    }

    private static void Seats(this Room room, Color cloth)
    {
        room.Pave(Color.Mix(Palette.Plum, Palette.Mauve, 0.5f));
        // The 4 behind keeps seats clear of the stage, which starts 3.4 from the wall.
        room.Fill(1.5f, 1.9f, () => room.Bench(-0.6f, 0.6f, 0, cloth, isTurned: true), behind: 4);
    }

    /// <summary>A wide picture in a frame, in front of the wall at +z.</summary>
    private static void Screen(this Room room, float share, Color frame, Color picture)
    {
        float x = room.x * share, z = room.z - 1;
        room.Box(-x, z, x, z + 0.2f, 0, Tall, frame);
        // Set 0.02 in front of the frame and smaller than it, so that a border of the frame shows.
        room.Panel(0.15f - x, x - 0.15f, 0.25f, Tall - 0.1f, z - 0.02f, picture);
    }
}
