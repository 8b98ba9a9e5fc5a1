using Grimsquad.Mapgen;

namespace Grimsquad.Content.City;

/// <summary>The parts of the city in which missions are played. Their meshes are built when a map first needs them.</summary>
public static class Districts
{
    public static readonly MapGeneratorPrefabs
        OldTown = City.OldTown.Theme.ToPrefabs(), Business = City.Business.Theme.ToPrefabs(), Harbour = City.Harbour.Theme.ToPrefabs(),
            Suburb = City.Suburb.Theme.ToPrefabs();

    public static readonly IReadOnlyList<MapGeneratorPrefabs> All = [OldTown, Business, Harbour, Suburb];

    /// <summary>The text ids of the parts of a district that later chapters lead through.</summary>
    private static readonly string[] PartIds = ["DISTRICT_NORTH", "DISTRICT_EAST", "DISTRICT_SOUTH", "DISTRICT_WEST"];

    private static readonly Lazy<MapGeneratorPrefabs[]>
        Winter = new(static () => [.. Feasts.Winter.Select(static theme => theme.ToPrefabs())]),
        Lanterns = new(static () => [.. Feasts.Lanterns.Select(static theme => theme.ToPrefabs())]);

    /// <summary>The same districts during special events. They are made on first use, because few starts of the game need them.</summary>
    public static IReadOnlyList<MapGeneratorPrefabs> InWinter => Winter.Value;

    /// <inheritdoc cref="InWinter"/>
    public static IReadOnlyList<MapGeneratorPrefabs> WithLanterns => Lanterns.Value;

    /// <summary>The district of the city with this seed.</summary>
    public static MapGeneratorPrefabs Of(int seed) => Pick(All, seed);

    /// <summary>The district of a live event. During some special events, all of them are decorated.</summary>
    /// <param name="scheme">The special event's look, or null without one.</param>
    public static MapGeneratorPrefabs OfEvent(string? scheme, int seed) => scheme switch
    {
        "Christmas" => Pick(InWinter, seed),
        "ChineseNewYear" => Pick(WithLanterns, seed),
        _ => Of(seed),
    };

    private static MapGeneratorPrefabs Pick(IReadOnlyList<MapGeneratorPrefabs> districts, int seed) =>
        districts[(int)((uint)seed % districts.Count)];

    /// <summary>Index in <see cref="All"/> of the district of a chapter's missions. After the last district, they start over.</summary>
    public static int OfChapter(int number) => ((number - 1) % All.Count) switch { 0 => 0, 1 => 2, 2 => 1, _ => 3 };

    /// <summary>The text id of a district's name, by its index in <see cref="All"/>.</summary>
    public static string NameIdOf(int district) => $"DISTRICT_{All[district].name.Replace(' ', '_')}";

    /// <summary>
    /// The name of a chapter's zone. When the districts start over, it is another part of its district, such as "Lantern Hill North". When
    /// the parts start over as well, it also gets a number.
    /// </summary>
    public static string NameOfZone(int chapter)
    {
        string name = Localizer.text(NameIdOf(OfChapter(chapter)));
        int visits = (chapter - 1) / All.Count;
        if (visits == 0)
            return name;
        name = string.Format(Localizer.text(PartIds[(visits - 1) % PartIds.Length]), name);
        return visits <= PartIds.Length ? name : $"{name} {(visits - 1) / PartIds.Length + 1}";
    }

    /// <summary>
    /// Frees the memory of all other districts' pieces once a city is built. The next mission is likely to be in the same district.
    /// </summary>
    /// <param name="district">The district to keep; null frees all of them.</param>
    public static void ReleaseAllBut(MapGeneratorPrefabs? district) => Model.ForgetAllBut(district?.name);
}
