/*
 * Tests what the game writes down about missions: kills and experience of the current attempt in
 * game.run, lasting wins and objectives in game.missions, stars and supply boxes in game.stars.
 * Several tests win a mission first and then check what a second attempt still gives. The chapter
 * tests use small campaigns made by ChapterOf. Missions, objectives and stars are counted from 0,
 * but the numbers that GalaxyCampaign returns start at 1.
 */
using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.Tests.State;

public sealed class MissionRecordTests : GameFixture
{
    public MissionRecordTests() => game.ChooseMission(0, new Mission { id = "here" });

    [Fact]
    public void KillsAreCountedByWeaponAndGear()
    {
        var enemy = new SceneObject("Enemy");
        var elite = new SceneObject("Elite", elite => elite.Add<EliteEnemyHandler>());
        // The first and the fourth call differ only in the enemy's id, yet "gun" is counted once:
        // a kill of ENEMY_NONE adds nothing.
        game.recordKill(EnemyIds.ENEMY_ZOMBIE_PLAIN, enemy, WeaponIds.SHOTGUN, "gun");
        game.recordKill(EnemyIds.ENEMY_ZOMBIE_PLAIN, enemy, WeaponIds.SCRAP_SWORD);
        game.recordKill(EnemyIds.ENEMY_ZOMBIE_PLAIN, elite);
        game.recordKill(EnemyIds.ENEMY_NONE, enemy, WeaponIds.SHOTGUN, "gun");
        game.recordKill(EnemyIds.ENEMY_ZOMBIE_PLAIN, enemy, WeaponIds.SHOTGUN, GameData.airStrikeVisual);

        var tally = game.run.tally;
        Assert.Equal((3, 1, 1, 1), (tally.kills, tally.killsByGun, tally.killsByBlade, tally.killsByGear));
        var (all, byGear) = (tally.killsBySource, tally.gearKillsBySource);
        // Kills without a source of their own are kept under the empty name, so 1 + 2 gives the
        // three kills above.
        Assert.Equal((1, 2), (all["gun"], all[""]));
        Assert.Equal((0, 1), (byGear["gun"], byGear[""]));
        Assert.Equal(60, tally.experience); // giants of the campaign give experience as objectives, not as kills
        Assert.Equal((3, 3), (player.totalKills, player.killCounts.Single().value));
    }

    [Fact]
    public void RepeatedObjectivesGiveNoExperience()
    {
        Assert.True(game.run.CompleteObjective(100, -1));
        Assert.True(game.run.CompleteObjective(30, 0));
        // Before the first win an optional objective counts towards the mandatory amount too: 100
        // + 30 = 130.
        Assert.Equal((130, 0), (game.run.mandatoryObjectivesXpAmount, game.run.optionalObjectivesXpAmount));

        game.setLevelAsCompleted(0);
        game.missions.Finish(0, 0);
        game.run.BeginPlay();
        Assert.False(game.run.CompleteObjective(100, -1));
        Assert.False(game.run.CompleteObjective(30, 0));
        // Objective 1 is still open and the mission is won by now, so its 30 go to the optional
        // amount.
        Assert.True(game.run.CompleteObjective(30, 1));
        Assert.Equal((0, 30), (game.run.mandatoryObjectivesXpAmount, game.run.optionalObjectivesXpAmount));
    }

    [Fact]
    public void WinningACityMissionAgainResetsItsOptionalObjectives()
    {
        var mission = new Mission { id = "there" };
        game.SetLevelAsCompleted(mission);
        Assert.True(game.run.isFirstVictory);
        game.missions.Finish(mission, 2);

        game.SetLevelAsCompleted(mission);
        Assert.False(game.run.isFirstVictory);
        Assert.False(game.missions.IsDone(mission, 2));
        Assert.True(game.missions.IsWon(mission));
        // A mission passed as an object does not move the campaign's progress, so this stays at
        // -1.
        Assert.Equal(-1, game.missions.highest);
    }

    [Fact]
    public void TwoMissionsShareAByteOfStars()
    {
        List<int> totals = [];
        game.stars.Changed += totals.Add;
        game.stars.Win(5, 2);
        game.stars.Win(5, 2);
        game.stars.Win(4, 0);

        // A byte holds two missions with three bits each. Mission 5 is the upper half of byte 5 /
        // 2 = 2, so its star 2 is bit 3 + 2 = 5; star 0 of mission 4 is bit 0.
        Assert.Equal([0, 0, 0b100001], player.collectedStars);
        // Winning a star again raises the event too, with an unchanged sum.
        Assert.Equal([1, 1, 2], totals);
        Assert.False(game.stars.Has(50, 0));
        // Bits 6 and 7 belong to no mission, so they must not enter the sum.
        player.collectedStars[0] = 0b11000000;
        Assert.Equal(2, game.stars.sum);
    }

    [Fact]
    public void ChaptersCountAsStarredFromTheFirstOn()
    {
        game.galaxyCampaign = new GalaxyCampaign(ChapterOf(2), ChapterOf(5));
        game.missions.WinFirst(4);
        // Missions 0 to 2 fill the first chapter of two but only begin the second.
        for (int mission = 0; mission < 3; mission++)
        {
            for (int star = 0; star < 3; star++)
                game.stars.Win(mission, star);
        }
        Assert.Equal((3, 1), (game.stars.missionsWithAll, game.stars.chaptersWithAll));
    }

    [Fact]
    public void AnOpenedSupplyBoxStaysOpen()
    {
        Assert.False(game.stars.HasBox(3, 1, uploadsNew: true));
        game.setSessionBoxObtained(1);
        game.stars.OpenBox(3, 1);
        Assert.True(game.stars.HasBox(3, 1, uploadsNew: false));
        Assert.Equal((1, 0, 1), (game.stars.CountBoxes(3), game.stars.CountBoxes(9), game.run.boxesFound));
    }

    [Fact]
    public void AMissingRankKeepsThePlayerAtTheLastWonMission()
    {
        var locked = ChapterOf(5);
        locked.RankNeededToUnlock = 3;
        game.galaxyCampaign = new GalaxyCampaign(ChapterOf(5), locked);
        Assert.Equal(1, game.getCampaign().GetPlayerCurrentMissionNumber());

        game.missions.WinFirst(5);
        // Five wins would lead to mission 6, but its chapter needs rank 3.
        Assert.Equal(5, game.getCampaign().GetPlayerCurrentMissionNumber());
        game.EditPlayer().progressionClaimedRankNumber = 3;
        Assert.Equal(6, game.getCampaign().GetPlayerCurrentMissionNumber());

        game.missions.WinFirst(12);
        Assert.Equal((13, 4), (game.getCampaign().GetPlayerCurrentMissionNumber(), game.getCampaign().GetChaptersAmount()));
    }

    [Fact]
    public void MissionsAreNumberedThroughAllChapters()
    {
        var campaign = new GalaxyCampaign(ChapterOf(5), ChapterOf(6), ChapterOf(5));
        // Past the 16 given missions the numbering goes on: 17 to 21 are chapter 4, and 22 begins
        // chapter 5.
        Assert.Equal([1, 1, 2, 2, 3, 4, 4, 5], new[] { 1, 5, 6, 11, 16, 17, 21, 22 }.Select(campaign.GetMissionChapterNumber));
        Assert.Equal([1, 6, 12, 17, 22], new[] { 1, 2, 3, 4, 5 }.Select(campaign.GetChapterFirstPlanetNumber));
    }

    private static Chapter ChapterOf(int missions) => new() { Missions = [.. Enumerable.Range(0, missions).Select(_ => new Mission())] };
}
