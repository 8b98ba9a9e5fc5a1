/*
 * Checks the state around events: tournament records and leagues, the monthly event with its
 * stages, ways to unlock cards, hunter points, free chests and rewards read from text. The monthly
 * event depends on the server's time and on the player's stage, so its tests set both before they
 * ask. Other tests set the level or the won missions in the same way, and then compare what the
 * game tells the player with what it does.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Tests.State;

public sealed class EventStateTests : GameFixture
{
    /// <summary>
    /// The tests set the time through FennickServer.inst, so the component has to exist before they
    /// run.
    /// </summary>
    public EventStateTests() => new SceneObject("Server").Add<FennickServer>();

    [Fact]
    public void EachTournamentHasItsOwnRecord()
    {
        game.events.Edit(7).highscore = 40;
        // Edit returns the same record again and does not keep the better score: 30 replaces 40.
        game.events.Edit(7).highscore = 30;
        Assert.Equal((0, 30, -1),
            (game.getTournamentProgress(7), game.getTournamentHighScore(7), game.events.Find(7)!.leaderboardPosition));
        // A tournament without a record has a high score of -1, which tells it from one with a
        // score of 0.
        Assert.Equal(-1, game.getTournamentHighScore(8));

        List<int> reached = [];
        game.events.LeagueReached += reached.Add;
        game.events.SetLeague(TournamentGameMode.HORDE, 2);
        Assert.Equal([2], reached);
        // Leagues are kept per mode. A mode that was never set is in league 0, and the highest is
        // taken across the modes.
        Assert.Equal((2, 0, 2), (game.events.LeagueIn(TournamentGameMode.HORDE),
            game.events.LeagueIn(TournamentGameMode.KILLING_FEAST), game.events.highestLeague));
    }

    [Theory]
    [InlineData(1, TournamentGameMode.GATHER_PRESENTS, "400 COINS")]
    [InlineData(4, TournamentGameMode.KILLING_FEAST, "20 GEMS")]
    public void AStageHasItsOwnSettings(int stage, TournamentGameMode mode, string reward)
    {
        FennickServer.inst!.serverTime = new DateTimeOffset(2026, 12, 10, 12, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();
        game.EditPlayer().specialEventCurrentStage = stage;
        var played = EventMode.Of(mode);
        Assert.Same(played, EventMode.All[SpecialEvent.ModeNumberOf(stage)]);
        // Stages count from 1 and the lists from 0, so stage 4 reads the goal and the reward at
        // index 3.
        Assert.Equal((played.stageGoals[stage - 1], 1), (game.GetCurrentStageGoal(), game.GetCurrentStageEnterCost()));
        Assert.Equal(reward, SpecialEvent.rewards[stage - 1].rewardName);
    }

    [Theory]
    [InlineData("2024-03-01 00:00:00", 1, true)]
    [InlineData("2024-03-31 00:00:00", 5, true)]
    [InlineData("2024-03-31 10:00:00", 1, false)]
    [InlineData("2024-03-15 10:00:00", 0, false)]
    [InlineData("2024-03-15 10:00:00", 6, false)]
    public void TheEventRunsForAMonth(string localTime, int stage, bool isRunning)
    {
        // The text is taken as local time and then turned into milliseconds since 1970, so the
        // cases hold in any time zone.
        var time = DateTime.SpecifyKind(DateTime.Parse(localTime), DateTimeKind.Local);
        FennickServer.inst!.serverTime = new DateTimeOffset(time).ToUnixTimeMilliseconds();
        game.EditPlayer().specialEventCurrentStage = stage;
        Assert.Equal(isRunning, game.IsSpecialEventInProgress());
    }

    [Fact]
    public void ALockedCardNamesItsRankOrElseTheEventThatOffersIt()
    {
        var time = new DateTime(2024, 12, 15, 10, 0, 0, DateTimeKind.Local);
        FennickServer.inst!.serverTime = new DateTimeOffset(time).ToUnixTimeMilliseconds();
        game.EditPlayer().specialEventCurrentStage = 3;
        game.experience.SetLevel(game.GetMinimumLevelForEvents());
        var prize = SpecialEvent.month.prize;
        Assert.Equal(string.Format(Localizer.text("RANK_NUMBER"), prize.GetRequiredRankNumber()), FreeWay.Find(prize)!.place);
        // The rank is named first. Only without it does the search get as far as the event, and
        // with stage 0 there is no way left.
        prize.UnlockedByProfileLevel = false;
        try
        {
            Assert.Equal(Localizer.text("LIVE_EVENTS"), FreeWay.Find(prize)!.place);
            game.EditPlayer().specialEventCurrentStage = 0;
            Assert.Null(FreeWay.Find(prize));
        }
        finally
        {
            // The card is shared by all tests, so its setting is restored even if an assertion
            // fails.
            prize.UnlockedByProfileLevel = true;
        }
    }

    [Fact]
    public void ALockedCardNamesTheMissionThatOpensTheRanks()
    {
        game.EditPlayer().hasAllUnlocks = false;
        game.missions.WinFirst(1);
        string way = FreeWay.Find(VantorSkills.Minefield)!.text;
        // Wins one more mission at a time until the text changes. The search must stop at the
        // first change, as the query itself wins the missions. If that is after 4 wins, the
        // earlier text must have said 4.
        int missions = Enumerable.Range(1, 20).First(count =>
        {
            game.missions.WinFirst(count);
            return FreeWay.Find(VantorSkills.Minefield)!.text != way;
        });
        Assert.Equal(string.Format(Localizer.text("RANKS_OPEN"), missions), way);
    }

    [Fact]
    public void ARewardOfCardsNamesAsManyAsItGrants()
    {
        var reward = Enumerable.Range(0, 8).SelectMany(HunterPoints.Settings.GetRewards).OfType<PlayerRewardCards>().First();
        var haul = ChestHaul.Grant(PlayerReward.GrantAll([reward], "").Single());
        // The name's number is compared with the sum over the cards that were really granted.
        Assert.Equal(Localizer.count($"REWARD_CARDS_{reward.Rarity}", haul.cards.Sum(static card => card.amount)), reward.GetName());
    }

    [Fact]
    public void HunterPointsCountFromTheLastGoalAndGoalsRepeat()
    {
        var goals = new HunterPointsSettings
        {
            rewards = [new() { pointsNeeded = 100 }, new() { pointsNeeded = 150 }, new() { pointsNeeded = 200 }],
            commonCardChest = Chests.SmallChest, rareCardChest = Chests.SmallChest,
            epicCardChest = Chests.SmallChest, galacticCardChest = Chests.SmallChest,
        };
        // Index -1 stands for the start. After the third goal the last step of 200 repeats: 450,
        // 650, 850.
        Assert.Equal([0, 100, 250, 450, 650, 850], Enumerable.Range(-1, 6).Select(goals.GetPointsForIndex));
        Assert.Equal(200, goals.GetGoalData(5).pointsNeeded);
        // The fraction counts from the goal before, (120 - 100) / 150, but the text shows the
        // points since the start.
        Assert.Equal((20 / 150f, "120 / 250"), (goals.GetProgress(1, 120), goals.WriteProgress(1, 120)));
        // The second goal lies at 250, so 249 points don't reach it, while 250 reach it and the
        // first.
        Assert.Equal((0, 2), (goals.CountReached(1, 249), goals.CountReached(0, 250)));
        // The fourth goal starts at 450 and takes 200, so 500 points are a quarter of it.
        Assert.Equal(0.25f, goals.GetProgress(3, 500));
    }

    [Fact]
    public void TheTimeToTheNextFreeChestIsKnown()
    {
        long now = Utils.getSystemTimestamp();
        player.freeChests = [new() { openTimestamp = now + 120 }, new() { openTimestamp = now + 30 },
            new() { openTimestamp = now - 5, isOpened = true }];
        Assert.Equal((30, false), (game.GetClosestFreeChestInSeconds(), game.IsFreeChestAvailable()));
        player.freeChests[1].openTimestamp = now;
        // A chest that opens right now is available and no longer waited for, so the next one is
        // 120 seconds away. The opened chest counts for neither.
        Assert.Equal((120, true), (game.GetClosestFreeChestInSeconds(), game.IsFreeChestAvailable()));
    }

    [Theory]
    [InlineData("", RewardType.REWARD_NONE, 0)]
    [InlineData(" 150 coins", RewardType.REWARD_COINS, 150)]
    [InlineData("many GEMS", RewardType.REWARD_GEMS, 0)]
    [InlineData("+3 KEYS", RewardType.REWARD_KEYS, 3)]
    [InlineData("skill_turret", RewardType.REWARD_SKILL, 1)]
    [InlineData("SmallChest", RewardType.REWARD_CHEST, 1)]
    public void RewardsAreReadFromTheirText(string text, RewardType type, int amount)
    {
        var reward = new CustomReward(text);
        Assert.Equal((type, amount, amount), (reward.rewardType, reward.amount, reward.encryptedAmount));
    }
}
