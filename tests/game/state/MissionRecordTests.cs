using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.Tests.State;

public sealed class MissionRecordTests : GameTest
{
    public MissionRecordTests() => game.setSessionDataForLevel(0, new Mission { id = "here" }, null);

    [Fact]
    public void KillsAreCountedByWeaponAndGear()
    {
        var enemy = new SceneObject("Enemy");
        var elite = new SceneObject("Elite", elite => elite.Add<EliteEnemyHandler>());
        game.recordKill(EnemyIds.ENEMY_ZOMBIE_PLAIN, enemy, WeaponIds.SHOTGUN, "gun");
        game.recordKill(EnemyIds.ENEMY_ZOMBIE_PLAIN, enemy, WeaponIds.SCRAP_SWORD);
        game.recordKill(EnemyIds.ENEMY_ZOMBIE_PLAIN, elite);
        game.recordKill(EnemyIds.ENEMY_NONE, enemy, WeaponIds.SHOTGUN, "gun");
        game.recordKill(EnemyIds.ENEMY_ZOMBIE_PLAIN, enemy, WeaponIds.SHOTGUN, GameData.airStrikeVisual);

        Assert.Equal((3, 1, 1, 1), (game.getSessionKillCount(), game.getSessionEnemiesKilledByShootingWeapon(),
            game.getSessionEnemiesKilledByMeleeWeapon(), game.getSessionEnemiesKilledByGear()));
        var (all, byGear) = (game.getSessionEnemyKillCountBySourceStringId(), game.getSessionEnemyKillCountByGearBySourceStringId());
        Assert.Equal((1, 2), (all["gun"], all[""]));
        Assert.Equal((0, 1), (byGear["gun"], byGear[""]));
        Assert.Equal(60, game.getSessionEnemyXp()); // giants of the campaign give experience as objectives, not as kills
        Assert.Equal((3, 3), (game.getTotalKillCount(), player.killCounts.Single().value));
    }

    [Fact]
    public void RepeatedObjectivesGiveNoExperience()
    {
        Assert.True(game.recordObjectiveComplete(100, -1));
        Assert.True(game.recordObjectiveComplete(30, 0));
        Assert.Equal((130, 0), (game.getSessionMandatoryObjectivesXp(), game.getSessionOptionalObjectivesXp()));

        game.setLevelAsCompleted(0);
        game.setOptionalObjectiveOnMissionAsCompleted(0, 0);
        game.sessionStarted();
        Assert.False(game.recordObjectiveComplete(100, -1));
        Assert.False(game.recordObjectiveComplete(30, 0));
        Assert.True(game.recordObjectiveComplete(30, 1));
        Assert.Equal((0, 30), (game.getSessionMandatoryObjectivesXp(), game.getSessionOptionalObjectivesXp()));
    }

    [Fact]
    public void WinningACityMissionAgainResetsItsOptionalObjectives()
    {
        var mission = new Mission { id = "there" };
        game.SetLevelAsCompleted(mission);
        Assert.True(game.CompletedCurrentLevelFirstTime);
        game.setOptionalObjectiveOnMissionAsCompleted(mission, 2);

        game.SetLevelAsCompleted(mission);
        Assert.False(game.CompletedCurrentLevelFirstTime);
        Assert.False(game.isOptionalObjectiveOnMissionCompleted(mission, 2));
        Assert.True(game.IsMissionComplete(mission));
        Assert.Equal(-1, game.getHighestCompletedLevel());
    }

    [Fact]
    public void TwoMissionsShareAByteOfStars()
    {
        List<int> totals = [];
        game.MissionStarsAmountChanged += totals.Add;
        game.setMissionStar(5, 2);
        game.setMissionStar(5, 2);
        game.setMissionStar(4, 0);

        Assert.Equal([0, 0, 0b100001], player.collectedStars);
        Assert.Equal([1, 1, 2], totals);
        Assert.False(game.isMissionStarObtained(50, 0));
        player.collectedStars[0] = 0b11000000;
        Assert.Equal(2, game.sumAllObtainedStars());
    }

    [Fact]
    public void ChaptersCountAsStarredFromTheFirstOn()
    {
        game.galaxyCampaign = new GalaxyCampaign(ChapterOf(2), ChapterOf(5));
        game.setCompletedLevels(4);
        for (int mission = 0; mission < 3; mission++)
        {
            for (int star = 0; star < 3; star++)
                game.setMissionStar(mission, star);
        }
        Assert.Equal((3, 1), (game.getNumberOfMissionsWithThreeStars(), game.getHighestNumberOfChapterWithAllMisionsHavingThreeStars()));
    }

    [Fact]
    public void AnOpenedSupplyBoxStaysOpen()
    {
        Assert.False(game.isBoxObtained(3, 1, saveProfileAutomatically: true));
        game.setSessionBoxObtained(1);
        game.setBoxObtained(3, 1);
        Assert.True(game.isBoxObtained(3, 1, saveProfileAutomatically: false));
        Assert.Equal((1, 0, 1), (game.getBoxesObtainedCount(3), game.getBoxesObtainedCount(9), game.getSessionBoxesObtainedCount()));
    }

    [Fact]
    public void AMissingRankKeepsThePlayerAtTheLastWonMission()
    {
        var locked = ChapterOf(5);
        locked.RankNeededToUnlock = 3;
        game.galaxyCampaign = new GalaxyCampaign(ChapterOf(5), locked);
        Assert.Equal(1, game.getCampaign().GetPlayerCurrentMissionNumber());

        game.setCompletedLevels(5);
        Assert.Equal(5, game.getCampaign().GetPlayerCurrentMissionNumber());
        game.setPlayerProgressionClaimedLevelNumber(3);
        Assert.Equal(6, game.getCampaign().GetPlayerCurrentMissionNumber());

        game.setCompletedLevels(12);
        Assert.Equal((13, 4), (game.getCampaign().GetPlayerCurrentMissionNumber(), game.getCampaign().GetChaptersAmount()));
    }

    [Fact]
    public void MissionsAreNumberedThroughAllChapters()
    {
        var campaign = new GalaxyCampaign(ChapterOf(5), ChapterOf(6), ChapterOf(5));
        Assert.Equal([1, 1, 2, 2, 3, 4, 4, 5], new[] { 1, 5, 6, 11, 16, 17, 21, 22 }.Select(campaign.GetMissionChapterNumber));
        Assert.Equal([1, 6, 12, 17, 22], new[] { 1, 2, 3, 4, 5 }.Select(campaign.GetChapterFirstPlanetNumber));
    }

    private static Chapter ChapterOf(int missions) => new() { Missions = [.. Enumerable.Range(0, missions).Select(_ => new Mission())] };
}
