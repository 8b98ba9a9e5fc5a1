using Grimsquad.Mapgen;

namespace Grimsquad.Content.City;

/// <summary>The parts of the city that missions are played in. A theme's meshes are modelled when a map first needs them.</summary>
public static class Districts
{
    public static readonly MapGeneratorPrefabs
        OldTown = City.OldTown.Theme.ToPrefabs(), Business = City.Business.Theme.ToPrefabs(), Harbour = City.Harbour.Theme.ToPrefabs(),
            Suburb = City.Suburb.Theme.ToPrefabs();

    /// <summary>Of special events.</summary>
    public static readonly MapGeneratorPrefabs WinterFair = Feasts.WinterFair.ToPrefabs(), LanternFeast = Feasts.LanternFeast.ToPrefabs();

    public static readonly IReadOnlyList<MapGeneratorPrefabs> All = [OldTown, Business, Harbour, Suburb];

    /// <summary>The district that the city of a seed lies in.</summary>
    public static MapGeneratorPrefabs Of(int seed) => All[(int)((uint)seed % All.Count)];

    /// <summary>The district of a live event, which a special event in progress may bring along.</summary>
    /// <param name="scheme">The special event's look; none without one.</param>
    public static MapGeneratorPrefabs OfEvent(string? scheme, int seed) => scheme switch
    {
        "Christmas" => WinterFair,
        "ChineseNewYear" => LanternFeast,
        _ => Of(seed),
    };

    /// <summary>The place in <see cref="All"/> of the district that a chapter's missions lie in. Behind the last one they start over.</summary>
    public static int OfChapter(int number) => ((number - 1) % All.Count) switch { 0 => 0, 1 => 2, 2 => 1, _ => 3 };

    /// <summary>The text id of a district's name, by its place in <see cref="All"/>.</summary>
    public static string NameIdOf(int district) => $"DISTRICT_{All[district].name.Replace(' ', '_')}";

    /// <summary>Gives back the memory that the others' pieces take, once a city stands. The next mission is likely to lie in the same district.</summary>
    public static void ReleaseAllBut(MapGeneratorPrefabs district) => Model.ForgetAllBut(district.name);
}
