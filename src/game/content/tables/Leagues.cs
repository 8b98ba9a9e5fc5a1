using Grimsquad.Content.City;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>One of the leagues that a player climbs through.</summary>
/// <param name="name">A plain word, by which settings know it.</param>
/// <param name="middleCups">What the squad in the middle of the board wins in a week.</param>
/// <param name="coins">How many times the coins of the first division are given.</param>
/// <param name="bestRun">The reward level that the best practice squad comes to on a good day, and how far it is towards the next.</param>
public sealed record Division(string name, Color color, int middleCups, float coins, float bestRun)
{
    public string nameId => $"LEAGUE_TOURNAMENT_NAME_{Array.IndexOf(Leagues.Divisions, this) + 1}";
}

/// <summary>What a run of a tournament gives.</summary>
public sealed record RunReward(int coins, int gems, int keys, int cups);

/// <summary>The leagues of the live events: who plays there, and what runs and places bring.</summary>
public sealed class Leagues : ContentSubject
{
    public const int Squads = 20, Rising = 5, Falling = 3;

    /// <summary>The chests of each place at the week's end.</summary>
    public const string PlaceRewards = "[1,3]=LARGECHEST,MEDIUMCHEST;[4,15]=MEDIUMCHEST";

    /// <summary>How many stand on a tournament's boards.</summary>
    public const int DayPlaces = 20, WeekPlaces = 50;

    /// <summary>What the places of a tournament's day and of its week bring, unless settings say otherwise. Coins are those of the first division.</summary>
    public const string DayRewards = "[1,1]=100 COINS,1 GEMS;[2,3]=60 COINS;[4,10]=30 COINS",
        WeekRewards = "[1,1]=MEDIUMCHEST,5 GEMS;[2,5]=SMALLCHEST,2 GEMS;[6,15]=150 COINS;[16,50]=50 COINS";

    /// <summary>From the lowest to the highest.</summary>
    public static readonly Division[] Divisions =
    [
        new("Street", Color.Hex("98A2B3"), 110, 1, 3.2f),
        new("Block", Color.Hex("57C795"), 190, 1.5f, 3.6f),
        new("Quarter", Color.Hex("4C9FE0"), 330, 2.2f, 4),
        new("City", Color.Hex("B07CE8"), 560, 3, 4.5f),
        new("Skyline", Color.Hex("FF7D5C"), 900, 4, 5.2f),
    ];

    /// <summary>By level, from 1. From which score they are given, the modes' leagues say.</summary>
    public static readonly RunReward[] Runs =
    [
        new(coins: 60, gems: 0, keys: 1, cups: 5),
        new(coins: 120, gems: 0, keys: 1, cups: 10),
        new(coins: 200, gems: 1, keys: 1, cups: 16),
        new(coins: 300, gems: 1, keys: 2, cups: 23),
        new(coins: 420, gems: 2, keys: 2, cups: 31),
    ];

    /// <summary>How much the practice squads win in a week, as shares of what the one in the middle does.</summary>
    public static readonly float[] Shares = [1.9f, 1.6f, 1.4f, 1.25f, 1.12f, 1, 0.9f, 0.82f, 0.74f, 0.67f, 0.6f, 0.53f, 0.46f, 0.4f, 0.33f, 0.27f, 0.2f, 0.13f, 0.06f];

    /// <summary>The chests that places bring: their coins, and how often their cards are common, rare and epic.</summary>
    public const int MediumCoins = 600, LargeCoins = 2000;
    public const string MediumCards = "62-30-8", LargeCards = "50-35-15";

    /// <summary>The one with a plain name; none if there is no such league.</summary>
    public static Division? Find(string name) => Array.Find(Divisions, division => division.name == name);

    public static Division Of(int league) => Divisions[Math.Clamp(league, 0, Divisions.Length - 1)];

    /// <summary>The level of a run's reward, from 1; 0 if it gives nothing.</summary>
    public static int LevelOf(TournamentGameMode mode, int score) =>
        score < 1 || EventMode.Of(mode) is not { league: { } league } played ? 0 : league.scores.Count(asked => played.isTimed ? score <= asked : score >= asked);

    /// <summary>The score from which a level's reward is given.</summary>
    public static int ScoreOf(TournamentGameMode mode, int level) => EventMode.Of(mode).league!.scores[level - 1];

    /// <summary>Somebody's patrol or watch from some district: all that the practice squads can be called.</summary>
    public static IEnumerable<string> SquadNames() =>
        from kind in (string[])["LEAGUE_SQUAD", "LEAGUE_WATCH"]
        from card in VantorSkills.SkillsDictionary.Values.Where(static card => card.Category == SkillCategory.CharacterSkill)
        from district in Enumerable.Range(0, Districts.All.Count)
        select string.Format(Localizer.text(kind), card.GetName(), Localizer.text(Districts.NameIdOf(district)));

    internal override void Check(ContentFaults faults)
    {
        foreach (var division in Divisions)
            faults.CheckText(division.nameId);
    }
}
