/*
 * Furnishes shops from a Room: a floor first, then shelves, tables or machines that Rows and Fill
 * repeat. The lambdas use coordinates around one piece, so their numbers are offsets and not
 * places in the hall. Goods stand on their tables only because both use the same height, and
 * colours from room.Pick are drawn anew for each piece.
 */
namespace Grimsquad.Content.City;

using static Room;

/// <summary>Where people buy things, or have them done.</summary>
internal static partial class Halls
{
    public static void Books(Room room)
    {
        // Shelves repeats one long shelf every 3 metres, and the colours after the wood are those
        // of the goods.
        room.Boards(Oak, Wide);
        room.Shelves(0.3f, Walnut, Palette.Brick, Palette.Teal, Palette.Mustard, Palette.Plum, Palette.DarkLeaf, Palette.Cream);
    }

    /// <summary>White shelves under green crosses.</summary>
    public static void Pharmacy(Room room)
    {
        room.Pave(Color.Mix(Linen, Palette.Sage, 0.4f));
        room.Shelves(1, Linen, Palette.Cream, Palette.Sage, Ice);
        // The step of 3 matches the one in Shelves, and 0.9 is the z of its shelf, so each cross
        // hangs over a shelf. Change them together.
        room.Fill(room.x, 3, () =>
        {
            // The two bars measure 1.5 by 0.5 and share their middle at a height of 1.95, which
            // makes an even cross.
            room.Panel(-0.75f, 0.75f, 1.7f, 2.2f, 0.9f, Palette.Leaf);
            room.Panel(-0.25f, 0.25f, 1.2f, 2.7f, 0.9f, Palette.Leaf);
        });
    }

    /// <summary>Stacks of long boards between shelves with paint.</summary>
    public static void Hardware(Room room)
    {
        room.Pave(Screed);
        room.Rows(4.1f, () =>
        {
            room.Shelf(-room.reach, room.reach, 1.3f, 0.7f, Palette.DarkMetal, Palette.Mustard, Palette.Brick, Palette.Teal, Palette.Cream);
            // Three stacks, each 0.42 wide with gaps of 0.03, the middle one higher. Both ends are
            // drawn separately, up to 0.8 short of the hall's reach, so the boards look uneven.
            for (int i = -1; i <= 1; i++)
                room.Box(room.chance.Range(0, 0.8f) - room.reach, i * 0.45f - 1.2f, room.reach - room.chance.Range(0, 0.8f),
                    i * 0.45f - 0.78f, 0, i == 0 ? 0.75f : 0.5f, i == 0 ? Oak : Palette.Wood);
        });
    }

    /// <summary>Tables with fruit and vegetables.</summary>
    public static void Market(Room room)
    {
        Color[] goods = [Color.Hex("D98A4E"), Palette.Leaf, Palette.Brick, Palette.GoldLeaf];
        room.Pave(Screed);
        room.Fill(4.2f, 3.4f, () =>
        {
            room.Counter(-1.6f, -0.7f, 1.6f, 0.7f, Palette.Wood, Palette.Wood, 0.72f);
            // Crates at -1.05, 0 and 1.05 with gaps of 0.15. They start at 0.72, the height of the
            // counter, and end 0.1 inside its edges.
            for (int i = -1; i <= 1; i++)
                room.Box(i * 1.05f - 0.45f, -0.6f, i * 1.05f + 0.45f, 0.6f, 0.72f, 0.9f, room.Pick(goods));
        });
    }

    /// <summary>Tables of ice with large fish.</summary>
    public static void Fish(Room room)
    {
        room.Pave(Color.Mix(Screed, Palette.Teal, 0.4f));
        room.Fill(4, 3, () =>
        {
            room.Counter(-1.6f, -0.7f, 1.6f, 0.7f, Palette.Slate, Linen, 0.72f);
            foreach (int side in BodyBuilder.Sides)
            {
                // The colour is drawn once for each fish, so that body and tail match.
                var (x, color) = (side * 0.75f, room.Pick(Palette.Glass, Palette.Teal));
                room.Plate(0.75f, color, new(x - 0.6f, 0), new(x - 0.25f, 0.28f), new(x + 0.15f, 0.24f), new(x + 0.42f, 0),
                    new(x + 0.15f, -0.24f), new(x - 0.25f, -0.28f));
                // The tail starts at x + 0.35, inside the body, which ends at x + 0.42, so no gap
                // shows between them.
                room.Plate(0.75f, color, new(x + 0.35f, 0), new(x + 0.65f, 0.28f), new(x + 0.65f, -0.28f));
            }
        });
    }

    /// <summary>Clothes on rails.</summary>
    public static void Clothes(Room room)
    {
        Color[] cloth = [room.accent, Palette.Slate, Palette.Mauve, Palette.Cream];
        room.Pave(Linen);
        room.Fill(4.4f, 3.4f, () =>
        {
            room.Box(-1.9f, -0.05f, 1.9f, 0.05f, 1.2f, 1.3f, Palette.DarkMetal);
            // Seven garments, each 0.36 wide, every 0.52. They end at 1.15, just under the rail at
            // 1.2.
            for (int i = -3; i <= 3; i++)
                room.Box(i * 0.52f - 0.18f, -0.55f, i * 0.52f + 0.18f, 0.55f, 0.25f, 1.15f, room.Pick(cloth));
        });
    }

    /// <summary>Rows of washing machines.</summary>
    public static void Laundry(Room room)
    {
        room.Pave(Color.Mix(Linen, Palette.Teal, 0.35f));
        room.Fill(1.45f, 4.2f, () =>
        {
            room.Box(-0.65f, 0, 0.65f, 1.1f, 0, 1.15f, Linen);
            // The discs lie in front of the machine's face at z = 0. The glass is nearer and
            // smaller, which leaves a metal ring of 0.1.
            room.Disc(0, 0.58f, -0.02f, 0.42f, Palette.Metal);
            room.Disc(0, 0.58f, -0.04f, 0.32f, Palette.Glass);
        });
    }

    /// <summary>Counters with glass, and a vault with a round door.</summary>
    public static void Bank(Room room)
    {
        const float Half = 2.4f, Wall = 0.5f;
        room.Pave(Color.Mix(Linen, room.accent, 0.2f));
        // Ends 1 metre before the vault, which takes 2 * Half = 4.8 from the wall at +x. The 5.8
        // behind keeps the other counters clear of it too.
        Counter(-room.reach, room.x - 2 * Half - 1, room.z - 2);
        room.Fill(4.4f, 3, () => Counter(-1.7f, 1.7f, 0), behind: 2 * Half + 1);
        room.At(room.x - Half, room.z - Half, () =>
        {
            room.Box(-Half, -Half, Half, Half, 0, 0.02f, Palette.DarkMetal);
            // Only the sides at -x and -z are built, as the walls of the hall close the other two.
            // The second starts at Wall - Half, where the first ends, so they don't overlap.
            room.Box(-Half, -Half, Wall - Half, Half, 0, 1.25f, Palette.Metal);
            room.Box(Wall - Half, -Half, Half, Wall - Half, 0, 1.25f, Palette.Metal);
            room.Disc(0, 1.05f, -Half - 0.04f, 1, Palette.DarkMetal);
            room.Disc(0, 1.05f, -Half - 0.06f, 0.8f, Palette.Cream);
            room.Panel(-0.65f, 0.65f, 0.96f, 1.14f, -Half - 0.08f, Palette.DarkMetal);
            room.Panel(-0.09f, 0.09f, 0.4f, 1.7f, -Half - 0.08f, Palette.DarkMetal);
        });

        // Takes the middle line z of a counter 0.8 deep, and puts a thin pane of glass on it, 0.1
        // shorter at each end.
        void Counter(float x0, float x1, float z)
        {
            room.Counter(x0, z - 0.4f, x1, z + 0.4f, room.accent, Oak);
            room.Box(x0 + 0.1f, z - 0.05f, x1 - 0.1f, z + 0.05f, 0.95f, 1.4f, Palette.LightGlass);
        }
    }
}
