/*
 * Checks how missions fill the levels of the battle pass, how their rewards are claimed and when
 * the challenges start over. Begin or Offer first puts ladders of levels where BattlePassManager
 * looks for them. Play then runs a whole mission: it records shots, gear and kills in the game and
 * hands the result to MissionResultsScreenDataProcessing. Progress ends up in
 * player.BattlePassData, which the tests read through Value or the manager, or fill themselves to
 * imitate a stored profile.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Progression;
using static Grimsquad.Progression.BattlePassChallengeParameters;
using static Grimsquad.Progression.EBattlePassChallengeTypes;

namespace Grimsquad.Tests.Progression;

public sealed class BattlePassTests : GameFixture
{
    public override void Dispose()
    {
        // Offer has replaced the ladders in the shared Resources, so the tables are registered
        // again for the tests that follow.
        Tables.Register();
        base.Dispose();
    }

    [Fact]
    public void ADisabledPassCountsAndGrantsNothing()
    {
        Begin(Level(BPC_KILL_X_ENEMIES, 1));
        Set("Features", "BattlePassChallenges", false);
        Play(shot: 5);
        Assert.Null(BattlePassManager.ClaimReward(0, isVip: false));
        // Even an empty record would count as progress here, so there must be none at all.
        Assert.Empty(player.BattlePassData);
    }

    /// <summary>The menu claims rewards until none can be claimed, so it would never end if these could.</summary>
    [Fact]
    public void RewardsCannotBeClaimedOnceThePassIsDisabled()
    {
        Begin(Level(BPC_KILL_X_ENEMIES, 1), Level(BPC_KILL_X_ENEMIES, 20));
        // Five kills complete the first level and leave the second, which asks for 20, open.
        Play(shot: 5);
        Assert.True(BattlePassManager.CanClaim(0, isVip: false));
        Set("Features", "BattlePassChallenges", false);
        Assert.False(BattlePassManager.CanClaim(0, isVip: false));
        Assert.Null(BattlePassManager.ClaimReward(0, isVip: false));
    }

    [Fact]
    public void OneMissionCanCompleteSeveralLevelsWithDifferentChallenges()
    {
        Begin(Level(BPC_KILL_X_ENEMIES, 20), Level(BPC_KILL_X_ENEMIES, 20), Level(BPC_KILL_X_ENEMIES_USING_WEAPON, 20));
        // All 30 kills go to the first level, and the 10 beyond its target do not pass to the
        // second, which has the same challenge.
        Play(shot: 30);
        Assert.Equal((30, 0, 1), (Value(0), Value(1), BattlePassManager.GetCurrentSlotIndex()));
        Assert.Equal(3, player.BattlePassData.Count); // the level that comes next has a record, too
        Play(shot: 25);
        // These 25 kills complete the second level and also count for the third, because its
        // challenge is a different one. An index of -1 means that no level is left to play.
        Assert.Equal((25, 25, -1), (Value(1), Value(2), BattlePassManager.GetCurrentSlotIndex()));
    }

    [Fact]
    public void ARevivedMissionIsCountedOnce()
    {
        Begin(Level(BPC_KILL_X_ENEMIES, 6), Level(BPC_KILL_X_ENEMIES, 20));
        Kill(shot: 6);
        var level = new SceneObject("Level").Add<LevelController>(played => played.run = game.run);
        // The six kills complete the first level right here, which makes the second level the
        // current one before the mission has really ended.
        MissionSummary.Settle(level, isWon: false);
        Assert.Equal(6, Value(0)); // the player may leave after the revive
        Kill(shot: 3);
        MissionSummary.Settle(level, isWon: false);
        // The run now holds 6 + 3 = 9 kills. The second settling replaces the 6 by 9 instead of
        // adding up to 15, and it gives nothing to the next level although the first was already
        // complete.
        Assert.Equal((9, 0), (Value(0), Value(1)));
    }

    // Won or lost, how many were shot, and how many each piece of gear killed
    [Theory]
    [InlineData(BPC_KILL_X_ENEMIES, false, 3, 2, 0, 0, 0, 5)]
    [InlineData(BPC_KILL_X_ENEMIES_USING_GEAR, false, 3, 2, 1, 0, 0, 3)]
    [InlineData(BPC_KILL_X_ENEMIES_USING_PARTICULAR_SKILL, false, 3, 1, 2, 0, 0, 2)]
    [InlineData(BPC_USE_3_TYPES_OF_GEAR_TO_KILL_X_ENEMIES_DURING_ONE_MISSION, false, 3, 1, 2, 0, 0, 0)]
    [InlineData(BPC_USE_3_TYPES_OF_GEAR_TO_KILL_X_ENEMIES_DURING_ONE_MISSION, false, 3, 1, 2, 3, 0, 6)]
    [InlineData(BPC_USE_3_TYPES_OF_GEAR_TO_KILL_X_ENEMIES_DURING_ONE_MISSION, false, 3, 1, 2, 3, 4, 10)]
    [InlineData(BPC_FINISH_MISSION_WITHOUT_USING_GEAR, false, 3, 0, 0, 0, 0, 0)]
    [InlineData(BPC_FINISH_MISSION_WITHOUT_USING_GEAR, true, 3, 0, 0, 0, 0, 1)]
    [InlineData(BPC_FINISH_MISSION_WITHOUT_USING_GEAR, true, 3, 1, 0, 0, 0, 0)]
    [InlineData(BPC_FINISH_MISSION_WITHOUT_USING_WEAPON, true, 0, 1, 0, 0, 0, 1)]
    public void EachChallengeCountsItsOwn(EBattlePassChallengeTypes challenge,
        bool isWon, int shot, int byGrenade, int byTurret, int byMines, int byStrike, int counted)
    {
        // Only the challenge for a particular skill needs a parameter to name its card. The target
        // of 100 is above the kills of every row, so the level stays open and shows the plain
        // count.
        Begin(challenge == BPC_KILL_X_ENEMIES_USING_PARTICULAR_SKILL ? Level(challenge, 100, Skill(VantorSkills.Turret.Id))
            : Level(challenge, 100));
        Play(isWon, shot, (VantorSkills.Grenade, byGrenade), (VantorSkills.Turret, byTurret),
            (VantorSkills.Minefield, byMines), (VantorSkills.OrbitalStrike, byStrike));
        // With 3 shot, 2 by grenade and 1 by turret, the gear challenge counts 2 + 1 = 3. The
        // challenge for three types gives 0 for grenade and turret alone, but 1 + 2 + 3 = 6 once
        // mines join in, and a fourth type adds its kills as well.
        Assert.Equal(counted, Value(0));
    }

    [Theory]
    [InlineData(BPC_FINISH_MISSION_WITHOUT_USING_GEAR, 1)]
    [InlineData(BPC_FINISH_MISSION_WITHOUT_USING_WEAPON, 1)]
    [InlineData(BPC_USE_3_TYPES_OF_GEAR_TO_KILL_X_ENEMIES_DURING_ONE_MISSION, 8)]
    public void KillsByTheSquadDontSpoilAChallenge(EBattlePassChallengeTypes challenge, int spared)
    {
        Begin(Level(challenge, 10));
        // Kill records neither a shot nor a used item, unlike Play, so these kills count as the
        // squad's. The player still finished without gear or weapon, which gives 1. For the three
        // types, the kills by gear add up to 5 + 1 + 1 + 1 = 8, without the 5 that were shot.
        Kill(shot: 5, (VantorSkills.Turret, 5), (VantorSkills.Grenade, 1), (VantorSkills.Minefield, 1), (VantorSkills.OrbitalStrike, 1));
        BattlePassManager.MissionResultsScreenDataProcessing(success: true);
        Assert.Equal(spared, Value(0));
    }

    [Fact]
    public void CampaignMissionsDoNotCountForEventChallenges()
    {
        Begin(Level(BPC_KILL_X_ENEMIES, 10, Event));
        Play(shot: 4);
        Assert.Equal(0, Value(0));
        // The same run is settled again as part of an event, and its four kills now count,
        // although the mission is lost.
        game.run.tournament = new Tournament();
        BattlePassManager.MissionResultsScreenDataProcessing(success: false);
        Assert.Equal(4, Value(0));
    }

    [Fact]
    public void StarsCountInARow()
    {
        Begin(Level(BPC_GET_ALL_STARS_IN_X_MISSIONS_IN_A_ROW, 3));
        // The challenge takes over this number instead of counting missions itself, so the value
        // falls back to 0 when the row is broken.
        player.consequentThreeStarsMissionsCount = 2;
        Play();
        Assert.Equal(2, Value(0));
        player.consequentThreeStarsMissionsCount = 0;
        Play();
        Assert.Equal(0, Value(0));
    }

    /// <summary>The row may be from before the challenge.</summary>
    [Fact]
    public void ABlockOfTheCityMapHasNoStarsToCount()
    {
        Begin(Level(BPC_GET_ALL_STARS_IN_X_MISSIONS_IN_A_ROW, 1));
        // A row of 1 would complete the level if this mission were counted.
        player.consequentThreeStarsMissionsCount = 1;
        game.run.startedByCityMap = true;
        BattlePassManager.MissionResultsScreenDataProcessing(success: true);
        Assert.Equal(0, Value(0));
    }

    [Fact]
    public void AChallengeForASingleMissionStartsAgainInEachMission()
    {
        // 40 of 50 kills are dropped at the end of the mission, while 55 in one mission complete
        // the level, the only one in the ladder.
        Begin(new BattlePassLevel(BPC_KILL_X_ENEMIES, 50, new PlayerRewardSC(1),
            new PlayerRewardSC(1)) { IsSingleMissionChallenge = true });
        Play(shot: 40);
        Assert.Equal(0, Value(0));
        Play(shot: 55);
        Assert.Equal(-1, BattlePassManager.GetCurrentSlotIndex());
    }

    [Fact]
    public void ALateBuyerOfThePassGetsEachEarnedRewardOnce()
    {
        Begin(Level(BPC_KILL_X_ENEMIES, 1), Level(BPC_KILL_X_ENEMIES, 1), Level(BPC_KILL_X_ENEMIES, 1));
        // Each mission completes one level, since all levels share a challenge. The third level
        // stays open throughout.
        Play(shot: 1);
        Play(shot: 1);
        Assert.NotNull(BattlePassManager.ClaimReward(0, isVip: false));
        Assert.Null(BattlePassManager.ClaimReward(0, isVip: true));
        // The free reward of the first level gave 10 coins, and the VIP one was refused without
        // the pass. What remains is the free reward of the second level.
        Assert.Equal((10, 1), (game.purse.coins.amount, BattlePassManager.CountClaimable()));

        game.events.SetPassVip(true);
        // Buying the pass opens the VIP rewards of both completed levels, next to the free one
        // that was left.
        Assert.Equal(3, BattlePassManager.CountClaimable());
        // The second round would show a reward that is paid twice. Two VIP rewards of 100 and the
        // earlier 10 give 210, and the unfinished third level gives nothing.
        for (int twice = 0; twice < 2; twice++)
        {
            for (int i = 0; i < 3; i++)
                BattlePassManager.ClaimReward(i, isVip: true);
        }
        Assert.Equal((210, 1), (game.purse.coins.amount, BattlePassManager.CountClaimable()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheChallengesStartAgainWhenAllRewardsAreClaimed(bool hasPass)
    {
        Begin(Level(BPC_KILL_X_ENEMIES, 1));
        game.events.SetPassVip(hasPass);
        Play(shot: 1);
        BattlePassManager.ClaimReward(0, isVip: false);
        // Without the pass the free reward was the last one to claim, so the challenges have
        // started again. With the pass the VIP reward still holds them back.
        Assert.Equal(hasPass ? -1 : 0, BattlePassManager.GetCurrentSlotIndex());
        BattlePassManager.ClaimReward(0, isVip: true);
        // The new start clears the progress but leaves the pass with its owner.
        Assert.Equal((0, 0, hasPass), (BattlePassManager.GetCurrentSlotIndex(), Value(0), player.BattlePassVip));
    }

    [Fact]
    public void AnOwnedCardIsReplacedByTheLevelsOwnReward()
    {
        var card = VantorSkills.CharacterBlackMale;
        // The override takes the place of the VIP reward in the last level alone, and gives way to
        // that level's coins once the card is owned.
        Offer(new BattlePassLevels(Level(BPC_KILL_X_ENEMIES, 1),
            Level(BPC_KILL_X_ENEMIES, 1)) { RewardToOverrideLastRewardWith = new PlayerRewardSkill(card) });
        Assert.IsType<PlayerRewardSC>(BattlePassManager.GetReward(0, isVip: true));
        Assert.IsType<PlayerRewardSkill>(BattlePassManager.GetReward(1, isVip: true));
        game.cards.Buy(card.Id);
        Assert.IsType<PlayerRewardSC>(BattlePassManager.GetReward(1, isVip: true));
    }

    [Fact]
    public void AProfileFromALongerSeriesKeepsItsProgressAndRewardsInTheNext()
    {
        BattlePassLevel[] all = [Level(BPC_KILL_X_ENEMIES, 1), Level(BPC_KILL_X_ENEMIES, 5), Level(BPC_KILL_X_ENEMIES, 20)];
        // The first ladder has one level, the second has three. The profile is still in the first
        // one, but holds records for three levels.
        Offer(new BattlePassLevels(all[0]), new BattlePassLevels(all));
        player.BattlePassData[0] = new() { CurrentLevelValue = 1, Completed = true };
        player.BattlePassData[1] = new() { CurrentLevelValue = 5, Completed = true };
        player.BattlePassData[2] = new() { CurrentLevelValue = 7 };
        // This claims the last open reward of the short ladder and so moves the profile on to the
        // long one.
        BattlePassManager.ClaimReward(0, isVip: false);
        Assert.Equal((1, 2, 7), (player.BattlePassDataIndex, BattlePassManager.GetCurrentSlotIndex(), Value(2)));
        // The claimed first level is not offered again, while the second, which was complete
        // before the move, still has its free reward to give.
        Assert.Equal([(1, false)], BattlePassManager.FindClaimable());
    }

    [Fact]
    public void NoLevelWithAnOpenRewardIsEverLeftOut()
    {
        player.BattlePassDataIndex = 1;
        // Levels 0 to 28 are complete and all but the last of them claimed, so the reward of level
        // 28 is the one that must survive BeginNextWhenDone.
        player.BattlePassData = Enumerable.Range(0, 30).ToDictionary(static idx => idx,
            static idx => new SavedBattlePassData { Completed = idx < 29, Claimed = idx < 28 });
        BattlePassManager.BeginNextWhenDone();
        Assert.Equal([(28, false)], BattlePassManager.FindClaimable());
    }

    [Fact]
    public void AnOldProfilesProgressIsRead()
    {
        // There is one ladder with one level, so both the index 5 and the record 7 set below point
        // outside of it. They must be ignored and not cause an error.
        Begin(Level(BPC_KILL_X_ENEMIES, 1));
        (player.BattlePassDataIndex, player.BattlePassData[7]) = (5, new SavedBattlePassData { Completed = true });
        Assert.Equal((0, 0), (BattlePassManager.GetCurrentSlotIndex(), BattlePassManager.CountClaimable()));
    }

    [Theory]
    [InlineData(BPC_KILL_X_ENEMIES, "", "", "Kill 7 infected")]
    [InlineData(BPC_KILL_X_ENEMIES_USING_WEAPON, "LEVEL_TYPE", "EVENT", "Shoot 7 infected in live events")]
    public void AChallengeNamesItsTargetAndPlace(EBattlePassChallengeTypes challenge, string name, string value, string text) =>
        Assert.Equal(text,
            (name == "" ? Level(challenge, 7) : Level(challenge, 7, new BattlePassChallengeParameters(name, value))).GetDescription());

    /// <summary>
    /// Parameter values are compared with their case. A challenge for one skill needs a SKILL_ID,
    /// and a row of stars cannot be limited to events.
    /// </summary>
    [Theory]
    [InlineData(BPC_KILL_X_ENEMIES, "", "", true)]
    [InlineData(BPC_KILL_X_ENEMIES, "LEVEL_TYPE", "EVENT", true)]
    [InlineData(BPC_KILL_X_ENEMIES, "LEVEL_TYPE", "event", false)]
    [InlineData(BPC_KILL_X_ENEMIES_USING_PARTICULAR_SKILL, "SKILL_ID", "TURRET", true)]
    [InlineData(BPC_KILL_X_ENEMIES_USING_PARTICULAR_SKILL, "LEVEL_TYPE", "EVENT", false)]
    [InlineData(BPC_GET_ALL_STARS_IN_X_MISSIONS_IN_A_ROW, "LEVEL_TYPE", "EVENT", false)]
    [InlineData(BPC_WIN_DAILY_EVENT_X_DAYS_IN_A_ROW, "", "", false)]
    public void TheContentCheckFindsImpossibleChallenges(EBattlePassChallengeTypes challenge, string name, string value, bool canBeDone) =>
        Assert.Equal(canBeDone,
            PassLadders.CanBeDone(name == "" ? Level(challenge, 1) : Level(challenge, 1, new BattlePassChallengeParameters(name, value))));

    /// <summary>
    /// Free rewards give 10 coins and VIP rewards 100, so the purse tells which kind was claimed.
    /// </summary>
    private static BattlePassLevel Level(EBattlePassChallengeTypes challenge, int target, params BattlePassChallengeParameters[] asked) =>
        new(challenge, target, new PlayerRewardSC(10), new PlayerRewardSC(100), asked);

    private static void Begin(params BattlePassLevel[] levels) => Offer(new BattlePassLevels(levels));

    /// <summary>
    /// Each argument is one ladder, and player.BattlePassDataIndex says which of them is in use.
    /// </summary>
    private static void Offer(params BattlePassLevels[] ladders) => Resources.Add(BattlePassManager.LaddersPath, () => ladders);

    private static int Value(int idx) => BattlePassManager.GetChallengeData(idx).CurrentLevelValue;

    /// <summary>Plays a whole mission.</summary>
    private void Play(bool isWon = true, int shot = 0, params (Skill card, int kills)[] byGear)
    {
        // The kills of the mission before would be counted again if the run were not cleared
        // first.
        game.ForgetMission();
        game.run.BeginPlay();
        // Challenges without a weapon or without gear look at these two records and not at the
        // kills, so they are made only when something was used.
        if (shot > 0)
            game.recordShootFromGun();
        if (byGear.Any(static used => used.kills > 0))
            game.recordItemUsed(0);
        Kill(shot, byGear);
        BattlePassManager.MissionResultsScreenDataProcessing(isWon);
    }

    /// <summary>
    /// Adds kills to the current run without starting or settling it. A shot kill names its weapon
    /// and a kill by gear names its card as the source, which is how challenges tell them apart.
    /// </summary>
    private void Kill(int shot, params (Skill card, int kills)[] byGear)
    {
        var enemy = new SceneObject("Enemy");
        for (int i = 0; i < shot; i++)
            game.recordKill(EnemyIds.ENEMY_ZOMBIE_PLAIN, enemy, WeaponIds.ASSAULT_RIFLE);
        foreach (var (card, kills) in byGear)
        {
            for (int i = 0; i < kills; i++)
                game.recordKill(EnemyIds.ENEMY_ZOMBIE_PLAIN, enemy, source: card.Id);
        }
    }
}
