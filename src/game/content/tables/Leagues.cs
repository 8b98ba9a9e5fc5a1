using Grimsquad.Content.City;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>One of the leagues of the live events.</summary>
/// <param name="name">Plain name, for developers.</param>
/// <param name="middleCups">Cups that the middle squad wins in a week.</param>
public sealed record Division(string name, Color color, int middleCups)
{
    public string nameId => $"LEAGUE_TOURNAMENT_NAME_{Array.IndexOf(Leagues.Divisions, this) + 1}";
}

/// <summary>The reward for a run in a tournament.</summary>
/// <param name="coins">Coins for a player of rank 5.</param>
public sealed record RunReward(int coins, int gems, int keys, int cups);

/// <summary>The leagues of the live events, with the rewards for runs and places.</summary>
public sealed class Leagues : ContentSubject
{
    public const int Squads = 20, Rising = 5, Falling = 3;

    /// <summary>Chests for the places at the end of the week.</summary>
    public const string PlaceRewards = "[1,3]=LARGECHEST,MEDIUMCHEST;[4,15]=MEDIUMCHEST";

    /// <summary>From the lowest to the highest.</summary>
    public static readonly Division[] Divisions =
    [
        new("Street", Color.Hex("98A2B3"), 110),
        new("Block", Color.Hex("57C795"), 190),
        new("Quarter", Color.Hex("4C9FE0"), 330),
        new("City", Color.Hex("B07CE8"), 560),
        new("Skyline", Color.Hex("FF7D5C"), 900),
    ];

    /// <summary>By level, from 1. Each mode has a score of its own for each level.</summary>
    public static readonly RunReward[] Runs =
    [
        new(coins: 150, gems: 0, keys: 1, cups: 5),
        new(coins: 300, gems: 0, keys: 1, cups: 10),
        new(coins: 450, gems: 1, keys: 1, cups: 16),
        new(coins: 600, gems: 1, keys: 2, cups: 23),
        new(coins: 800, gems: 2, keys: 2, cups: 31),
    ];

    /// <summary>Cups of the practice squads in a week, as shares of the middle squad's.</summary>
    public static readonly float[] Shares =
        [1.9f, 1.6f, 1.4f, 1.25f, 1.12f, 1, 0.9f, 0.82f, 0.74f, 0.67f, 0.6f, 0.53f, 0.46f, 0.4f, 0.33f, 0.27f, 0.2f, 0.13f, 0.06f];

    public static Division Of(int league) => Divisions[Math.Clamp(league, 0, Divisions.Length - 1)];

    /// <summary>All names that practice squads can have, made of the house where they live and its district.</summary>
    public static IEnumerable<string> SquadNames() =>
        from kind in (string[])["LEAGUE_SQUAD", "LEAGUE_WATCH"]
        from chapter in Enumerable.Range(1, Campaign.Galaxy.Chapters.Count)
        from tile in Campaign.Galaxy.Chapters[chapter - 1].tileArray.OfType<CityTile>()
        select string.Format(Localizer.text(kind), Localizer.nameOfGroup(tile.tileType!.nameId), Districts.NameOfZone(chapter));

    internal override void Check(ContentFaults faults)
    {
        foreach (var division in Divisions)
            faults.CheckText(division.nameId);
    }
}
