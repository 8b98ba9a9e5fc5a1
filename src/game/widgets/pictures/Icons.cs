/*
 * Builds the interface's icon sets while this static class is initialized: each field passes a
 * drawing function to IconSet, which runs it at once on a new IconPen and renders the variants
 * from the collected strokes. Coordinates are x, y pairs with y growing downwards. The pen method
 * decides the look: Shape, Box and Circle are filled, Edge and Ring join the silhouette unfilled,
 * and Line, Dot and Arc become details, which solid paints in a second colour. An icon without a
 * colour of its own falls back to Look.Soft. Key, HeartOutline and Around supply shared or
 * calculated strokes.
 */
namespace Grimsquad.Widgets;

/// <summary>All icons of the interface.</summary>
public static class Icons
{
    // Things to own
    public static readonly IconSet Coin = new(p =>
    {
        p.Circle(12, 12, 8);
        p.Line(12, 8.5f, 12, 15.5f);
    }, Look.Coin);

    /// <summary>A voucher of the city's relief fund, which is play money.</summary>
    public static readonly IconSet Voucher = new(p =>
    {
        p.Box(2, 6, 20, 12, 2.5f);
        // The heart ends on its first point, 12, 15.4, because Line does not close itself as Shape
        // does.
        p.Line(12, 15.4f, 8.4f, 11.8f, 8.6f, 9.7f, 10.4f, 9, 12, 10.4f, 13.6f, 9, 15.4f, 9.7f, 15.6f, 11.8f, 12, 15.4f);
    }, Look.Mint);

    public static readonly IconSet Gem = new(p =>
    {
        // Shape joins the last corner, 3, 10, back to the first. The details below start from
        // these corners, so move them together.
        p.Shape(7, 4.5f, 17, 4.5f, 21, 10, 12, 20, 3, 10);
        p.Line(3, 10, 21, 10);
        p.Line(9, 10, 12, 19);
        p.Line(15, 10, 12, 19);
    }, Look.Gem);

    /// <summary>
    /// The three keys differ in teeth as well as colour, which keeps them distinct in line and
    /// full, where their own colour is not used.
    /// </summary>
    public static readonly IconSet SilverKey = new(p => Key(p, 1), Color.Hex("B5BDC9"));
    public static readonly IconSet GoldKey = new(p => Key(p, 2), Color.Hex("E9A23B"));
    public static readonly IconSet EpicKey = new(p => Key(p, 3), Look.Rarities[2]);

    public static readonly IconSet Ticket = new(p =>
    {
        p.Box(3, 7, 18, 10, 1.5f);
        p.Dot(14.5f, 9.6f, 1);
        p.Dot(14.5f, 14.4f, 1);
        p.Line(7, 12, 10, 12);
    }, Look.Ticket);

    /// <summary>
    /// Ten corners alternate between tips at 9.4 and notches at 4.6. Corner 0 is at -90 degrees,
    /// straight up at y = 12.8 - 9.4 = 3.4, and the lower tips reach about 20.4. The middle is
    /// lowered to 12.8 so that the star sits centred in height.
    /// </summary>
    public static readonly IconSet Star = new(p => p.Shape([.. Around(10, i => (i * 36 - 90, i % 2 == 0 ? 9.4f : 4.6f), 12.8f)]),
        Look.Lamp);

    public static readonly IconSet Skull = new(p =>
    {
        // The corner 16, 17 is split by the line break. Keep the count of numbers even:
        // IconPen.Points reads them in twos and would throw on a single one left over.
        p.Shape(8, 17, 8, 15.5f, 5, 13.5f, 4, 10, 5.5f, 6, 9, 3.8f, 12, 3.3f, 15, 3.8f, 18.5f, 6, 20, 10, 19, 13.5f, 16, 15.5f, 16,
            17, 16, 20.5f, 8, 20.5f);
        // The eyes are details, so they stand out in line and solid but merge with the filled head
        // in full.
        p.Dot(9, 10.6f, 1.9f);
        p.Dot(15, 10.6f, 1.9f);
        p.Line(12, 17.5f, 12, 20);
    }, Look.Moss);

    public static readonly IconSet Hunt = new(p =>
    {
        p.Circle(12, 12, 7);
        p.Dot(12, 12, 1.6f);
        // The cast gives the list a type, which foreach needs.
        foreach (int side in (int[])[-1, 1])
        {
            // For side 1 this runs from 17, 12 to 22, 12, so it starts inside the circle of radius
            // 7 and leaves no gap. As an Edge it takes the body's colour.
            p.Edge(12 + side * 5, 12, 12 + side * 10, 12);
            p.Edge(12, 12 + side * 5, 12, 12 + side * 10);
        }
    }, Color.Hex("E58A5B"));

    public static readonly IconSet Heart = new(p => p.Shape([.. HeartOutline()]), Look.Brick);

    /// <summary>A heart with a plus, for everything that gives health back.</summary>
    public static readonly IconSet Healing = new(p =>
    {
        p.Shape([.. HeartOutline()]);
        // Both strokes of the plus are 7 long and cross at 12, 11.5.
        p.Line(12, 8, 12, 15);
        p.Line(8.5f, 11.5f, 15.5f, 11.5f);
    }, Look.Brick);

    public static readonly IconSet Box = new(p =>
    {
        p.Shape(4, 8, 12, 4, 20, 8, 20, 16.5f, 12, 20.5f, 4, 16.5f);
        // Meets the silhouette at its corners 4, 8 and 20, 8, which splits the box into a lid and
        // two sides.
        p.Line(4, 8, 12, 12, 20, 8);
        p.Line(12, 12, 12, 20.5f);
    }, Look.Box);

    public static readonly IconSet Cards = new(p =>
    {
        p.Shape(10.5f, 4, 20, 6, 17.5f, 18.5f, 8.5f, 17);
        // Only the uncovered sides of the rear card are drawn. In line nothing is filled, so
        // hidden sides would show through the front card.
        p.Line(7, 7.5f, 4, 16.5f, 9, 20.5f, 13.5f, 20.5f);
    }, Look.Rarities[1]);

    public static readonly IconSet Experience = new(p =>
    {
        // Edges rather than lines, so that solid paints both chevrons in the icon's own colour.
        p.Edge(5, 12, 12, 5.5f, 19, 12);
        p.Edge(5, 18.5f, 12, 12, 19, 18.5f);
    }, Look.Sky);

    // Gear
    public static readonly IconSet Ammo = new(p =>
    {
        // Each cartridge is 3.6 wide and they stand 6 apart, which leaves 2.4 between neighbouring
        // outlines for the strokes.
        foreach (float x in (float[])[6, 12, 18])
            p.Shape(x - 1.8f, 19.5f, x - 1.8f, 9, x - 1, 6, x, 4.2f, x + 1, 6, x + 1.8f, 9, x + 1.8f, 19.5f);
    });

    /// <summary>A heavy shell with fins.</summary>
    public static readonly IconSet Shell = new(static p =>
    {
        p.Shape(12, 2.5f, 15, 5.5f, 16.2f, 9, 15.5f, 13, 13.5f, 16, 10.5f, 16, 8.5f, 13, 7.8f, 9, 9, 5.5f);
        p.Shape(10.5f, 17, 13.5f, 17, 17, 21, 7, 21);
    });

    /// <summary>An open box with three cartridges.</summary>
    public static readonly IconSet AmmoBox = new(p =>
    {
        foreach (float x in (float[])[5.5f, 12, 18.5f])
            p.Shape(x - 1, 16, x - 1, 7, x, 3, x + 1, 7, x + 1, 16);
        p.Box(3, 16, 18, 4.5f, 1);
        // Separates the cartridges from the box in solid, where both have the same body colour.
        p.Line(3.5f, 15.5f, 20.5f, 15.5f);
    }, Look.Lamp);

    public static readonly IconSet Medicine = new(p =>
    {
        // The handle is an open Edge with its feet on the box's upper side at y = 7, so the space
        // below it stays unfilled.
        p.Edge(9, 7, 9, 4, 15, 4, 15, 7);
        p.Box(3, 7, 18, 13.5f, 2);
        p.Line(12, 10, 12, 17.5f);
        p.Line(8.2f, 13.8f, 15.8f, 13.8f);
    }, Look.Bone);

    public static readonly IconSet Can = new(p =>
    {
        p.Box(6, 3.5f, 12, 17, 2);
        p.Line(6.5f, 8, 17.5f, 8);
        p.Line(6.5f, 16, 17.5f, 16);
    }, Color.Hex("B9C2CC"));

    public static readonly IconSet Blade = new(p =>
    {
        p.Shape(8.8f, 13.2f, 17, 5, 20, 4, 19, 7, 10.8f, 15.2f);
        p.Line(6.5f, 12, 12, 17.5f);
        p.Line(8.8f, 15.2f, 4.5f, 19.5f);
    }, Color.Hex("B9C2CC"));

    public static readonly IconSet Grenade = new(p =>
    {
        p.Circle(10, 15, 5);
        p.Edge(10, 8.5f, 10, 5);
        p.Edge(7, 5, 15, 5, 18.8f, 8.8f, 18.8f, 13.5f);
        p.Line(7.4f, 15, 12.6f, 15);
    }, Color.Hex("8FA65A"));

    public static readonly IconSet Pack = new(p =>
    {
        p.Shape(5, 20.5f, 5, 11, 7, 7.5f, 17, 7.5f, 19, 11, 19, 20.5f);
        p.Edge(9, 7, 9, 4, 15, 4, 15, 7);
        p.Line(8.5f, 20, 8.5f, 15, 15.5f, 15, 15.5f, 20);
        p.Line(10, 11.2f, 14, 11.2f);
    });

    public static readonly IconSet Mine = new(p =>
    {
        p.Shape(3, 18.5f, 5.5f, 13, 18.5f, 13, 21, 18.5f);
        p.Line(9, 13, 9, 10.5f, 15, 10.5f, 15, 13);
        p.Line(12, 7, 12, 4);
        p.Line(7.5f, 7.5f, 6, 5.5f);
        p.Line(16.5f, 7.5f, 18, 5.5f);
    });

    public static readonly IconSet Bolt = new(p => p.Shape(13.5f, 3.5f, 5.5f, 13.5f, 11, 13.5f, 10, 20.5f, 18.5f, 10, 12.8f, 10));

    public static readonly IconSet Aim = new(p =>
    {
        // A Ring has no fill, so the middle stays open around the dot in solid and full, unlike
        // the disc of Hunt.
        p.Ring(12, 12, 6.5f);
        p.Edge(12, 2.5f, 12, 7);
        p.Edge(12, 17, 12, 21.5f);
        p.Edge(2.5f, 12, 7, 12);
        p.Edge(17, 12, 21.5f, 12);
        p.Dot(12, 12, 1.6f);
    });

    public static readonly IconSet Shield = new(p => p.Shape(12, 3.5f, 19, 6, 19, 12, 16.5f, 17, 12, 20.5f, 7.5f, 17, 5, 12, 5, 6));

    public static readonly IconSet Run = new(p =>
    {
        p.Circle(14.5f, 4.8f, 1.3f);
        p.Line(7, 9.5f, 11.5f, 8, 14.5f, 10.5f, 18.5f, 10.5f);
        p.Line(11.5f, 8.5f, 10.5f, 13.5f, 14.5f, 16, 14, 20.5f);
        p.Line(10, 14.5f, 8.5f, 17.5f, 4.5f, 18);
    });

    // Places
    public static readonly IconSet Map = new(p =>
    {
        p.Shape(3, 6, 9, 4, 15, 6.5f, 21, 4.5f, 21, 18, 15, 20, 9, 17.5f, 3, 19.5f);
        // The folds run between opposite corners of the sheet and have to follow them when they
        // move.
        p.Line(9, 4, 9, 17.5f);
        p.Line(15, 6.5f, 15, 20);
    });

    public static readonly IconSet Squad = new(p =>
    {
        p.Circle(9, 8, 3.2f);
        // Goes from the left over the top to the right, since -90 is up. Its ends are at x = 9 -
        // 6.5 = 2.5 and 15.5, where the next line closes it.
        p.Arc(9, 20, 6.5f, -180, 0);
        p.Line(2.5f, 20, 15.5f, 20);
        // Only the right side of the second person is drawn, as the first stands in front.
        p.Arc(16, 8, 3.4f, -70, 80);
        p.Arc(15.8f, 20, 5.8f, -62, 0);
    });

    public static readonly IconSet Shop = new(p =>
    {
        p.Shape(5, 4, 19, 4, 21, 9.5f, 3, 9.5f);
        p.Line(5, 10, 5, 20, 19, 20, 19, 10);
        p.Line(10, 20, 10, 15, 14, 15, 14, 20);
    });

    public static readonly IconSet Trophy = new(p =>
    {
        p.Shape(7, 4, 17, 4, 17, 9, 15.5f, 12.5f, 12, 14.5f, 8.5f, 12.5f, 7, 9);
        p.Line(12, 14.5f, 12, 19);
        p.Line(8, 20, 16, 20);
        // From 90 to 270 the arc passes 180 and makes the left handle; from -90 to 90 it passes 0
        // and makes the right one.
        p.Arc(6.6f, 7.4f, 2.8f, 90, 270);
        p.Arc(17.4f, 7.4f, 2.8f, -90, 90);
    });

    public static readonly IconSet Gear = new(p =>
    {
        // Eight teeth, 45 degrees apart, with four corners each: foot, tip, tip, foot. Corner 5
        // belongs to tooth 1 and lies at 45 - 9.7 = 35.3 degrees on the outer radius of 9. Between
        // two feet, 45 - 2 * 15.5 = 14 degrees remain for the gap.
        p.Shape([.. Around(32,
            i => (i / 4 * 45 + (i % 4) switch { 0 => -15.5f, 1 => -9.7f, 2 => 9.7f, _ => 15.5f }, i % 4 is 1 or 2 ? 9 : 6.6f))]);
        p.Circle(12, 12, 2);
    });

    // Actions and notices
    public static readonly IconSet Play = new(p => p.Shape(7.5f, 5, 18.5f, 12, 7.5f, 19));

    public static readonly IconSet Pause = new(p =>
    {
        p.Box(6, 5, 3, 14, 0.6f);
        p.Box(15, 5, 3, 14, 0.6f);
    });

    /// <summary>
    /// Nothing here is filled, so line and full come out alike, as in other icons made only of
    /// lines.
    /// </summary>
    public static readonly IconSet Back = new(p =>
    {
        p.Line(20, 12, 5, 12);
        p.Line(11, 6, 5, 12, 11, 18);
    });

    public static readonly IconSet Close = new(p =>
    {
        p.Line(6, 6, 18, 18);
        p.Line(18, 6, 6, 18);
    });

    public static readonly IconSet Info = new(p =>
    {
        p.Circle(12, 12, 8);
        p.Line(12, 11.5f, 12, 16);
        p.Dot(12, 8, 1.2f);
    });

    /// <summary>A television set, for the city news.</summary>
    public static readonly IconSet Television = new(p =>
    {
        p.Box(3, 8, 18, 12, 2);
        p.Line(8, 3.5f, 12, 8, 16, 3.5f);
        p.Line(16.5f, 12, 16.5f, 16);
    });

    public static readonly IconSet Clock = new(p =>
    {
        p.Circle(12, 12, 8);
        p.Line(12, 7.5f, 12, 12, 15, 14);
    });

    public static readonly IconSet Lock = new(p =>
    {
        // The upper half of a circle, from 8, 8.5 to 16, 8.5. The two lines below lengthen it to
        // the body at y = 11.
        p.Arc(12, 8.5f, 4, -180, 0);
        p.Line(8, 8.5f, 8, 11);
        p.Line(16, 8.5f, 16, 11);
        p.Box(5, 11, 14, 9.5f, 1.5f);
        p.Line(12, 15, 12, 16.5f);
    });

    /// <summary>One for the other.</summary>
    public static readonly IconSet Change = new(p =>
    {
        p.Line(4, 8.5f, 20, 8.5f);
        p.Line(15.5f, 4, 20, 8.5f, 15.5f, 13);
        // The lower arrow is the upper one after half a turn around 12, 12.5: the tip 20, 8.5
        // becomes 4, 16.5.
        p.Line(20, 16.5f, 4, 16.5f);
        p.Line(8.5f, 12, 4, 16.5f, 8.5f, 21);
    });

    public static readonly IconSet Replay = new(p =>
    {
        // Sweeps 285 degrees clockwise and leaves a gap at the top. It starts near 15.8, 6, where
        // the arrowhead has its tip.
        p.Arc(12, 12.5f, 7.5f, -60, 225);
        p.Line(16.5f, 2.8f, 16, 6.4f, 12.4f, 6);
    });

    public static readonly IconSet Check = new(p => p.Line(5, 12.5f, 10, 17.5f, 19, 7));

    /// <summary>
    /// Left and Right mirror each other: each x becomes 24 - x, such as 8.5 and 15.5.
    /// </summary>
    public static readonly IconSet Left = new(p => p.Line(14.5f, 6, 8.5f, 12, 14.5f, 18));
    public static readonly IconSet Right = new(p => p.Line(9.5f, 6, 15.5f, 12, 9.5f, 18));
    /// <summary>Points down at a control.</summary>
    public static readonly IconSet Pointer = new(p => p.Shape(8, 3.5f, 16, 3.5f, 16, 11.5f, 21, 11.5f, 12, 21, 3, 11.5f, 8, 11.5f),
        Look.Lamp);

    public static readonly IconSet Down = new(p => p.Line(6, 9.5f, 12, 15.5f, 18, 9.5f));

    public static readonly IconSet Up = new(p =>
    {
        p.Line(12, 19, 12, 6);
        p.Line(6.5f, 11, 12, 5.5f, 17.5f, 11);
    });

    public static readonly IconSet Copy = new(p =>
    {
        p.Box(8.5f, 8.5f, 11.5f, 11.5f, 2);
        // An open path that stops where the front sheet covers the rear one.
        p.Edge(15.5f, 5, 15.5f, 4, 4, 4, 4, 15.5f, 5, 15.5f);
    });

    /// <summary>Leads to the browser.</summary>
    public static readonly IconSet Out = new(p =>
    {
        p.Line(8, 16, 17, 7);
        p.Line(9.5f, 7, 17, 7, 17, 14.5f);
    });

    public static readonly IconSet Offline = new(p =>
    {
        // Both arcs are centred on -90 degrees, so the waves spread upwards from the dot.
        p.Arc(12, 17, 5, -140, -40);
        p.Arc(12, 17, 10, -135, -45);
        p.Dot(12, 17.5f, 1.5f);
        p.Line(4.5f, 4.5f, 19.5f, 19.5f);
    });

    public static readonly IconSet Search = new(p =>
    {
        p.Ring(10.5f, 10.5f, 5.5f);
        // Starts about 6.1 from the ring's middle, just outside its radius of 5.5, so the handle
        // stays out of the glass.
        p.Edge(14.8f, 14.8f, 19.5f, 19.5f);
    });

    // Events
    public static readonly IconSet Hourglass = new(static p =>
    {
        p.Edge(6, 4, 18, 4);
        p.Edge(6, 20, 18, 20);
        // The corner 16.5, 16.5 is split by the line break. The neck at y = 12 is 1.6 wide.
        p.Shape(7.5f, 4.5f, 16.5f, 4.5f, 16.5f, 7.5f, 12.8f, 12, 16.5f,
            16.5f, 16.5f, 19.5f, 7.5f, 19.5f, 7.5f, 16.5f, 11.2f, 12, 7.5f, 7.5f);
        p.Line(10, 17, 14, 17);
    }, Look.Lamp);

    public static readonly IconSet Present = new(static p =>
    {
        p.Box(4, 8.5f, 16, 11.5f, 1);
        p.Edge(12, 8, 8.5f, 4.5f);
        p.Edge(12, 8, 15.5f, 4.5f);
        p.Line(12, 9, 12, 19);
        p.Line(5, 12.5f, 19, 12.5f);
    }, Color.Hex("F08A6C"));

    public static readonly IconSet Lantern = new(static p =>
    {
        p.Edge(8, 8, 16, 8);
        p.Shape(8, 9, 16, 9, 17.5f, 14, 15.5f, 19, 8.5f, 19, 6.5f, 14);
        p.Edge(12, 8, 12, 4.5f);
        p.Line(12, 11.5f, 12, 16.5f);
    }, Look.Lamp);

    /// <summary>
    /// Draws a key from edges only, so solid shows it in one colour with an open bow. The tooth at
    /// the end is drawn for any number; values above 1 and 2 add the second and third towards the
    /// bow.
    /// </summary>
    private static void Key(IconPen p, int teeth)
    {
        p.Ring(7.5f, 12, 3.5f);
        p.Edge(12, 12, 21, 12);
        p.Edge(21, 12, 21, 15.5f);
        if (teeth > 1)
            p.Edge(17, 12, 17, 15.5f);
        if (teeth > 2)
            p.Edge(13.6f, 12, 13.6f, 15);
    }

    /// <summary>
    /// Returns x and y in turn for 32 points on a heart curve, as the pen's Shape expects them. The
    /// first point is not repeated, because Shape closes the outline.
    /// </summary>
    private static IEnumerable<float> HeartOutline()
    {
        for (int i = 0; i < 32; i++)
        {
            float angle = i * MathF.Tau / 32, sin = MathF.Sin(angle);
            // The half width is 8.48, which is 16 * 0.53, the scale used for the height. Change
            // both together to keep the proportions.
            yield return 12 + 8.48f * sin * sin * sin;
            // Subtracted because y grows downwards. At angle 0 the bracket is 5, which puts the
            // notch at 8.95; at half a turn it is -17, which puts the lower tip at 20.61.
            yield return 11.6f
                - 0.53f * (13 * MathF.Cos(angle) - 5 * MathF.Cos(2 * angle) - 2 * MathF.Cos(3 * angle) - MathF.Cos(4 * angle));
        }
    }

    /// <summary>Returns corners around the middle, each given by its angle in degrees and its distance.</summary>
    private static IEnumerable<float> Around(int count, Func<int, (float angle, float radius)> corner, float y = 12)
    {
        for (int i = 0; i < count; i++)
        {
            var (angle, radius) = corner(i);
            // With y downwards, growing angles turn clockwise from the right, as in IconPen.Arc.
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            // x has to come before y, since the pen pairs the numbers in order.
            yield return 12 + cos * radius;
            yield return y + sin * radius;
        }
    }
}
