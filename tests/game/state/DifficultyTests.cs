/*
 * Checks the factors that make enemies stronger and the seed of a run. Choosing a mission sets the
 * level and the seed and takes the mission's own factor from the campaign's curves. Further
 * factors are set per kind and owner and are multiplied with it, until they run out or
 * KeepOnlyMission removes them.
 */
using Grimsquad.Progression;

namespace Grimsquad.Tests.State;

public sealed class DifficultyTests : GameFixture
{
    /// <summary>
    /// Level 0 gives a factor of 1 and level 10 a factor of 2, which the expected numbers below
    /// build on.
    /// </summary>
    private static readonly Curve Rising = new((0, 1), (10, 2));

    private readonly Mission first = new() { id = "first" }, second = new() { id = "second" };

    public DifficultyTests()
    {
        // Both missions are listed in the chapter and also have a tile each, as the choice on the
        // city map needs a mission with a place there.
        var city = new Chapter { Missions = [first, second] };
        (city.tileArray[0, 0], city.tileArray[1, 0]) = (new CityTile { mission = first }, new CityTile { mission = second });
        game.galaxyCampaign = new GalaxyCampaign(city)
        {
            EasyModeMultipliers = new MultipliersData
            {
                EnemyHealthMultiplier = Rising, EnemyDamageMultiplier = Rising,
                EliteEnemyHealthMultiplier = Rising, EliteEnemyDamageMultiplier = Rising,
            },
        };
    }

    [Fact]
    public void AMissionsDifficultyFollowsItsPlaceInTheCampaign()
    {
        game.ChooseMission(10, first);
        Assert.Equal((2, 2, 2, 2), (game.getHealthDifficultyMultiplier(), game.getEliteHealthDifficultyMultiplier(),
            game.getDamageDifficultyMultiplier(), game.getEliteDamageDifficultyMultiplier()));
        Assert.Equal((10, 10), (game.run.difficultyLevel, game.run.seed));
    }

    [Fact]
    public void ACityMissionsDifficultyFollowsTheNumberOfWonMissions()
    {
        game.SetLevelAsCompleted(second);
        game.ChooseOnCityMap(first);
        // One mission is won, so the curve is read at 1, whatever the place of the chosen mission.
        Assert.Equal(Rising.Evaluate(1), game.getHealthDifficultyMultiplier());
        // The seed comes from the mission's id here, not from a level.
        Assert.Equal(Utils.getStableHash("first"), game.run.seed);
        Assert.True(game.run.startedByCityMap);
    }

    [Fact]
    public void OnlyTheMissionsOwnFactorSurvivesItsStart()
    {
        game.ChooseMission(10, first);
        game.run.difficulty.Set(MultiplierType.EnemyHealth, this, 3, 0);
        Assert.Equal(6, game.getHealthDifficultyMultiplier());
        game.run.difficulty.Set(MultiplierType.EnemyHealth, this, 4, 0);
        // The same owner's second factor replaces its first: 2 * 4 is 8, not 2 * 3 * 4.
        Assert.Equal(8, game.getHealthDifficultyMultiplier());

        game.run.difficulty.KeepOnlyMission();
        Assert.Equal(2, game.getHealthDifficultyMultiplier());
        game.ChooseMission(0, first);
        Assert.Equal(1, game.getHealthDifficultyMultiplier());
    }

    [Fact]
    public void ATimedFactorCountsFromTheNextChangeAndEndsByItself()
    {
        game.ChooseMission(0, first);
        game.run.difficulty.Set(MultiplierType.EnemyDamage, this, 5, duration: 1);
        Assert.Equal(1, game.getDamageDifficultyMultiplier());
        // A change by another owner brings the timed factor in, so 5 * 2 is 10. Its own duration
        // of 0 means that it doesn't run out, and it alone is left after 1.1 seconds.
        game.run.difficulty.Set(MultiplierType.EnemyDamage, first, 2, 0);
        Assert.Equal(10, game.getDamageDifficultyMultiplier());
        RunSeconds(1.1f);
        Assert.Equal(2, game.getDamageDifficultyMultiplier());
    }

    [Fact]
    public void AnUnknownKindChangesNothing() =>
        Assert.Equal("multiplierType", Assert.Throws<ArgumentOutOfRangeException>(
            () => game.run.difficulty.Set((MultiplierType)7, this, 2, 0)).ParamName);

    [Fact]
    public void ACurveIsReadFromTextWithoutItsInvalidPoints()
    {
        // The x is no number and the 7 has no second value, so both points are left out. Spaces
        // around numbers and brackets don't matter.
        var curve = DifficultyFactors.ReadCurve(" [0-1] [x-3][10 - 1.5][7]");
        Assert.Equal([new CurveKey(0, 1), new CurveKey(10, 1.5f)], curve.keys);
    }

    [Fact]
    public void ALiveEventHasNoExtraDifficulty()
    {
        var tournament = new Tournament { tournamentId = 7, startTimestamp = 1000 };
        var mission = new Mission { MissionType = MissionType.LiveEvent };
        game.ChooseMission(0, mission, tournament);
        game.run.tournament = tournament;
        // The seed is the tournament's start plus its id, 1000 + 7, so it is the same for everyone
        // who plays it.
        Assert.Equal((1, 1007), (game.getHealthDifficultyMultiplier(), game.run.seed));
    }
}
