using Grimsquad.Presentation;
using Grimsquad.Progression;
using static Grimsquad.Core.EnemyIds;

namespace Grimsquad.Content;

/// <summary>
/// The city maps of the chapters. The numbered missions go round the edge, starting beside a block that is already held. The blocks between
/// them have side missions, which the player can leave for later.
/// </summary>
internal static class Cities
{
    internal delegate CityTile Block(Chapter chapter);

    private const int MostThings = 3;

    private static readonly RoadDecorationDefinition[] Things =
        [new("Barrier"), new("Cone", flipWhenOnSide: false), new("Crates", flipWhenOnSide: false),
            new("Dig"), new("Dumpster"), new("Sandbags"), new("Rubble", flipWhenOnSide: false)];

    /// <summary>By x and y. Seen from the front, x grows to the right and y to the left, both away from the first block.</summary>
    public static readonly Block[,] LanternHill =
    {
        {
            Held("Market hall"),
            Own("Noodle bar", DayTimes.Dusk, [Objectives.Ammunition, Objectives.LandingZone],
                (ENEMY_ZOMBIE_PLAIN, 6), (ENEMY_ZOMBIE_RUNNER, 1)),
            Own("Row of shops", DayTimes.Night, [Objectives.SmallHordeInTime, Objectives.LandingZone], (ENEMY_ZOMBIE_PLAIN, 6),
                (ENEMY_ZOMBIE_HOUSEWIFE, 1)),
        },
        { Numbered("Pharmacy", 1), Own("Bookshop", DayTimes.RainyDay, [Objectives.Giant, Objectives.LandingZone], (ENEMY_ZOMBIE_PLAIN, 1)),
            Numbered("Town hall", 5) },
        { Numbered("Tavern", 2), Numbered("Theatre", 3), Numbered("Hotel", 4) },
    };

    public static readonly Block[,] Brineside =
    {
        {
            Held("Customs"),
            Own("Fish market", DayTimes.Day, [Objectives.Fuel, Objectives.LandingZone], (ENEMY_ZOMBIE_PLAIN, 8), (ENEMY_ZOMBIE_PUNK, 1)),
            Own("Cold store", DayTimes.Night, [Objectives.RunningGiant, Objectives.LandingZone], (ENEMY_ZOMBIE_PLAIN, 8),
                (ENEMY_ZOMBIE_FIREFIGHTER, 1)),
        },
        { Numbered("Warehouse", 1), Own("Brick mill", DayTimes.Dusk,
            [Objectives.Survivors, Objectives.LandingZone], (ENEMY_ZOMBIE_PLAIN, 8), (ENEMY_ZOMBIE_RUNNER, 2)), Numbered("Cannery", 5) },
        { Numbered("Shipyard", 2), Numbered("Sailors home", 3), Numbered("Freight hall", 4) },
    };

    public static readonly Block[,] Meridian =
    {
        {
            Held("Radio"),
            Own("Burger bar", DayTimes.Dusk, [Objectives.SmallHordeInTime, Objectives.LandingZone], (ENEMY_ZOMBIE_PLAIN, 8),
                (ENEMY_ZOMBIE_FOOTBALLER, 1)),
            Own("Gym", DayTimes.RainyDay, [Objectives.GiantPunk, Objectives.LandingZone], (ENEMY_ZOMBIE_PLAIN, 8), (ENEMY_ZOMBIE_PUNK, 2)),
        },
        { Numbered("Insurance", 1), Own("Cinema", DayTimes.Night, [Objectives.Barricade, Objectives.LandingZone], (ENEMY_ZOMBIE_PLAIN, 9),
            (ENEMY_ZOMBIE_TOXIC, 1)), Numbered("Headquarters", 5) },
        { Numbered("Offices", 2), Numbered("Orbit bank", 3), Numbered("Department store", 4) },
    };

    /// <summary>Gives a chapter its city map.</summary>
    /// <param name="hunterPoints">Points for each of its missions.</param>
    public static Chapter With(this Chapter chapter, Block[,] city, int hunterPoints)
    {
        chapter.tileArray = new CityTile?[city.GetLength(0), city.GetLength(1)];
        for (int x = 0; x < city.GetLength(0); x++)
        {
            for (int y = 0; y < city.GetLength(1); y++)
            {
                var tile = chapter.tileArray[x, y] = city[x, y](chapter);
                Decorate(tile);
            }
        }
        foreach (var mission in chapter.Missions.Union(chapter.GetAllMissions()))
            mission.hunterPoints = hunterPoints;
        return chapter;
    }

    /// <summary>Adds two cars and up to three other things to the streets around a house, always the same for each house.</summary>
    private static void Decorate(CityTile tile)
    {
        (tile.decorations[1], tile.decorations[5]) = (new("Van"), new("Wreck"));
        var chance = new Generator(Utils.getStableHash(tile.tileType!.house));
        int left = MostThings;
        foreach (int slot in (ReadOnlySpan<int>)[0, 2, 3, 4, 6])
        {
            if (left == 0 || chance.value < 0.5f)
                continue;
            tile.decorations[slot] = Things[chance.Range(0, Things.Length)];
            left--;
        }
    }

    /// <summary>A block without a mission.</summary>
    private static Block Held(string house) => _ => new CityTile { tileType = new(house) };

    /// <param name="number">Number of the mission in its chapter, from 1.</param>
    private static Block Numbered(string house, int number) => chapter => new CityTile
    {
        mission = chapter.Missions[number - 1],
        tileType = new(house, number % 2 == 0 ? [MapEffect.SMOKE, MapEffect.FLAME] : [MapEffect.SMOKE]),
    };

    private static Block Own(string house, DayTimeConfig time, ObjectiveDataAsset[] tasks,
        params (EnemyIds kind, float weight)[] mix) => _ =>
    {
        var mission = Campaign.Mission(house, time, tasks, mix);
        mission.HintId = mix.Select(static entry => Bestiary.Get(entry.kind).kind.hint).FirstOrDefault(static hint => hint != null)
            ?? (tasks[0] == Objectives.Fuel ? "HINT_CRATES" : "HINT_GIANTS");
        return new CityTile { mission = mission, tileType = new(house, MapEffect.SMOKE) };
    };
}
