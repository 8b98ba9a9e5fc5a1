/*
 * Builds a fixed scene out of the same templates that the old town uses. Build lays the floor
 * collider and 5 m ground tiles first, then sets houses, barriers and loose things on them, nearly
 * all through Put, which takes positions relative to the middle of the crossing. Tile indices run
 * from -10 to 9, with -1 and 0 being the two lanes of a street, and the helpers share this
 * numbering. The random state is borrowed for the time of building: it is seeded after the ground
 * is laid and put back at the end.
 */
namespace Grimsquad.Content.City;

/// <summary>
/// A crossing of two streets with houses all around, at the world's origin. It always looks the same. Barriers end the streets.
/// </summary>
public static class StreetBlock
{
    /// <summary>Metres from the middle to the barriers. The town continues behind them, for the view.</summary>
    public const float HalfSize = 27;

    /// <summary>
    /// Ground tiles from the middle to each edge, so the ground has 20 by 20 tiles.
    /// </summary>
    private const int Tiles = 10;
    /// <summary>
    /// A tile is 5 m wide, which gives 50 m here. Ground has the same 5 written into its positions,
    /// so both must change together.
    /// </summary>
    private const float TownHalfSize = Tiles * 5;

    /// <summary>Builds the block as an object of its own, lit if <see cref="Lights.areOn"/>.</summary>
    public static SceneObject Build() => new("Street block", block =>
    {
        var town = Districts.OldTown;
        var district = OldTown.Theme.district;
        Floor(block);
        Ground(block, district);
        // Saved before seeding and restored as the last step, so that building the block does not
        // disturb the random sequence of whoever called it.
        var state = Chance.state;
        Chance.Seed(5);
        string[] corners = ["Noodle bar", "Hotel", "Tavern", "Pharmacy"];
        // Houses are found by name, and First throws if a name is missing, so renaming a house in
        // the old town means renaming it here. The order of the names fixes the indices used
        // below.
        var houses = corners.Select(name => town.BuildingsGroups.SelectMany(group => group.Prefabs).First(house => house.name == name))
            .ToArray();
        for (int i = 0; i < 16; i++)
        {
            // The index runs along x first: 5 gives Row[1] for both, the house at (-17.5, -17.5)
            // that is left out.
            float x = Row[i % 4], z = Row[i / 4];
            // The corner nearest to the camera stays free, as a roof there would hide the crossing.
            if (i != 5)
                Put(block, houses[(i * 3 + i / 4) % 4], x, z);
        }
        Barriers(block, district);
        Things(block, district);
        Chance.state = state;
    });

    /// <summary>Positions of the houses along x and z.</summary>
    private static readonly float[] Row = [-37.5f, -17.5f, 17.5f, 37.5f];

    /// <summary>
    /// Coordinates are relative to the block, and the heading is in degrees.
    /// </summary>
    private static void Put(SceneObject block, Template piece, float x, float z, float heading = 0, float y = 0) =>
        piece.Create(new Vector3(x, y, z), Headings.ToRotation(heading), block);

    private static void Floor(SceneObject block) => block.AddChild("Floor", floor =>
    {
        floor.tag = "Floor";
        floor.layer = Core.Layers.TerrainPlane;
        floor.Add<BoxCollider>(box =>
        {
            // With a height of 10 and its centre at -5, the top of the box lies at exactly 0,
            // where the pieces stand.
            box.center = new Vector3(0, -5, 0);
            box.size = new Vector3(2 * TownHalfSize, 10, 2 * TownHalfSize);
        });
    });

    /// <summary>Places barriers across the end of each street, and invisible walls behind the houses.</summary>
    private static void Barriers(SceneObject block, District district)
    {
        var barrier = district.Standing("Barrier", Roadworks.Barrier);
        // One pass for each of the four street ends. Everything is laid out for the end at
        // positive z and then turned about the middle.
        for (int heading = 0; heading < 360; heading += 90)
        {
            var turn = Headings.ToRotation(heading);
            // Nine barriers, 2.3 m apart, reach from -9.2 to 9.2, which spans the 10 m of road and
            // nearly all of the pavements beside it.
            for (int i = -4; i <= 4; i++)
            {
                var place = Vector3.Transform(new Vector3(i * 2.3f, 0, HalfSize), turn);
                // The remainder is taken before the heading is added, and keeps the sign of i. It
                // skews the barriers by -4 to 4 degrees without a random draw: i = 2 gives 14 % 5
                // = 4, i = -4 gives -28 % 5 = -3.
                Put(block, barrier, place.X, place.Z, heading + i * 7 % 5);
            }
            block.AddChild("End of the way", end =>
            {
                end.layer = Core.Layers.InvisibleCollider;
                end.transform.localRotation = turn;
                // The inner face lies at HalfSize, as the centre is half the thickness further
                // out. Each wall is 54 m long, so the four meet at the corners and leave no gap.
                end.Add<BoxCollider>(box => (box.center, box.size) = (new Vector3(0, 2, HalfSize + 0.5f), new Vector3(2 * HalfSize, 4, 1)));
            });
        }
    }

    private static void Ground(SceneObject block, District district)
    {
        Action<Draft>[] roads = OldTown.Theme.roads;
        var lane = district.Flat("Lane", Paint.Dashes);
        var zebra = district.Flat("Crossing", Paint.Zebra);
        for (int i = -Tiles; i < Tiles; i++)
        {
            for (int j = -Tiles; j < Tiles; j++)
            {
                // Streets are two tiles wide. With i = -1 or 0 the tile centres lie at x = -2.5
                // and 2.5.
                bool alongZ = i is -1 or 0, alongX = j is -1 or 0;
                float x = i * 5 + 2.5f, z = j * 5 + 2.5f;
                // A different number for each tile, from 0 to 399, which keeps the look of a tile
                // the same in each build.
                int seed = (i + Tiles) * 2 * Tiles + j + Tiles;
                if (!alongX && !alongZ)
                {
                    Put(block, PavementAt(district, i, j, seed, out int heading), x, z, heading);
                    continue;
                }
                // The factor 7 mixes the kinds of road from tile to tile. It needs a number of
                // roads that is not a multiple of 7: with exactly 7, each tile would get roads[0].
                Put(block, district.Flat("Road", roads[seed * 7 % roads.Length], seed), x, z);
                // At least one of the two is true here, so equal means both: the four tiles in the
                // middle, which carry no markings.
                if (alongX == alongZ)
                    continue;
                // The tiles right next to the middle get the zebra instead of lane lines.
                bool isAtCrossing = alongZ ? j is -2 or 1 : i is -2 or 1;
                int along = alongZ ? i == 0 ? 0 : 180 : j == 0 ? 270 : 90;
                // Markings lie 5 cm above the road, so that the two surfaces do not coincide. The
                // zebra is turned a quarter further than the lane lines.
                Put(block, isAtCrossing ? zebra : lane, x, z, isAtCrossing ? along + 90 : along, 0.05f);
            }
        }
    }

    /// <summary>
    /// Expects a tile off the roads. Kerbs are drawn for side 0, and the heading turns that side to
    /// the road.
    /// </summary>
    private static Template PavementAt(District district, int i, int j, int seed, out int heading)
    {
        // The heading of the side that faces a road. At a corner, the first of the two clockwise.
        int? alongX = j == -2 ? 0 : j == 1 ? 180 : null, alongZ = i == -2 ? 90 : i == 1 ? 270 : null;
        // The two listed pairs are the corners where the heading from i comes first clockwise: 270
        // before 0, and 90 before 180. At the other corners the one from j is first, as with (0,
        // 90). Tiles away from roads get 0.
        heading = (alongX, alongZ) switch { (0, 270) => 270, (180, 90) => 90, _ => alongX ?? alongZ ?? 0 };
        if (alongX != null && alongZ != null)
            return district.Flat("Pavement", Streets.Corner, seed);
        // Open pavement has no kerb side, the other kind has one.
        return alongX == null && alongZ == null
            ? district.Flat("Pavement", static tile => Streets.Pavement(tile), seed)
            : district.Flat("Pavement", static tile => Streets.Pavement(tile, 0), seed);
    }

    private static void Things(SceneObject block, District district)
    {
        (Action<Draft> draw, Color paint, float x, float z, float heading)[] cars =
        [
            (Cars.Saloon, Color.Hex("C9563F"), 3.4f, 11, 4), (Cars.Van, Palette.Cream, -3.3f, 19.5f, 183),
            (Cars.Taxi, Palette.Mustard, 16, 3.2f, 92),
            (Cars.Hatchback, Palette.Teal, -17, -3, 268), (Cars.Van, Palette.Slate, 2.8f, -22, 12), (Cars.Wreck, Color.White, -3, -15, 165),
        ];
        foreach (var (draw, paint, x, z, heading) in cars)
            Put(block, district.Loose("Car", draw, paints: [paint]), x, z, heading);

        (Action<Draft> draw, float x, float z, float heading)[] corners =
        [
            (Corners.LampAndTree, 7.5f, 12.5f, 270), (Corners.LampAndBench, 7.5f, 22.5f, 270), (Corners.Posters, -7.5f, 17.5f, 90),
            (Corners.LampAndSign, -7.5f, 27.5f, 90),
            (Corners.LampAndTree, 7.5f, -17.5f, 270), (Corners.Cafe, 7.5f, -12.5f, 270), (Corners.LampAndBench, -7.5f, -12.5f, 90),
            (Corners.Rubbish, -7.5f, -22.5f, 90),
            (Corners.LampAndSign, 12.5f, 7.5f, 180), (Corners.Flowers, 22.5f, 7.5f, 180), (Corners.LampAndTree, 17.5f, -7.5f, 0),
            (Corners.LampAndBench, -17.5f, 7.5f, 180), (Corners.TreeAndBench, -17.5f, -7.5f, 0),
        ];
        // The index serves as the seed, so inserting an entry changes the look of those after it.
        for (int i = 0; i < corners.Length; i++)
            Put(block, district.Standing("Pavement", corners[i].draw, i), corners[i].x, corners[i].z, corners[i].heading);

        (Action<Draft> draw, float x, float z, float heading)[] things =
        [
            (Roadworks.Barrier, -2, 7.2f, -9), (Roadworks.Barrier, 0.6f, 7.5f, 6),
            (Roadworks.Barrier, 9, -1.5f, 85), (Roadworks.Cone, -4, 6.6f, 0),
            (Roadworks.Cone, 2.8f, 7.3f, 0),
            (Roadworks.Cone, 9.5f, 1.2f, 0), (Roadworks.Cone, 9.2f, -4, 0), (Furniture.Hydrant, 6.8f, 8, 0), (Loads.Barrels, 8.6f, 7.6f, 0),
            (Loads.Bags, -7, 8.5f, 0),
        ];
        // The object is named after the drawing method, so entries should be methods and not
        // lambdas.
        foreach (var (draw, x, z, heading) in things)
            Put(block, district.Standing(draw.Method.Name, draw), x, z, heading);
        Action<Draft>[] litter = [Litter.Papers, Litter.Leaves, Litter.Splat, Litter.Packets, Litter.Papers];
        // Even pieces stay within 9 m of the street along x, odd ones spread over the whole block.
        // Positions come from the sequence seeded in Build, x before z, so an extra draw earlier
        // on would move all the litter.
        for (int i = 0; i < 60; i++)
            Put(block, district.Flat("Litter", litter[i % litter.Length], i), Chance.Range(-28f, 28f),
                i % 2 == 0 ? Chance.Range(-9f, 9f) : Chance.Range(-28f, 28f));
    }
}
