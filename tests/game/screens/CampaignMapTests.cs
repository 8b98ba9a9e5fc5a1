/*
 * Tests the campaign map and what hangs on it: paging between chapters, locked ranks, star chests,
 * hunter goals, and the hints and promises of the next mission. Most tests put a single part on an
 * empty canvas, without the whole menu, so the player's state has to be written before that part
 * is created. Open, Rest and Places serve the paging tests: one builds the map, one waits for a
 * scroll to end, and one reads the islands' positions. Mission indices in the player's data start
 * at 0, while the numbers on the map start at 1.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;
using static Grimsquad.Core.EnemyIds;

namespace Grimsquad.Tests.Screens;

public sealed class CampaignMapTests : GameFixture
{
    /// <summary>
    /// Chapters in the order in which the map reported them, filled by the handler that Open adds.
    /// </summary>
    private readonly List<int> shown = [];

    public CampaignMapTests()
    {
        game.lessons.SkipBasics();
        // High enough to keep the first chapters free. Tests about locked chapters lower it again.
        game.EditPlayer().progressionClaimedRankNumber = 20;
    }

    /// <summary>
    /// Scrolling left from chapter 1 and right from chapter 3 does nothing, and a second scroll is
    /// ignored while one runs. The final list holds each chapter once, so refused scrolls report no
    /// change either.
    /// </summary>
    [Fact]
    public void PagesEndAtTheFirstAndTheLastChapter()
    {
        var map = Open(1);
        map.StartScroll(-1);
        Assert.Equal(1, Rest(map));
        map.StartScroll(1);
        map.StartScroll(1); // one at a time
        Assert.Equal(2, Rest(map));
        map.StartScroll(1);
        Rest(map);
        map.StartScroll(1);
        Assert.Equal(3, Rest(map));
        Assert.Equal([1, 2, 3], shown);
    }

    /// <summary>Far to the left, with a flick to the right at the end.</summary>
    [Theory]
    [InlineData(1, 2)] // there is only one way
    [InlineData(2, 1)]
    public void AFlickDecidesThePageIfThereIsOneInItsDirection(int from, int to)
    {
        var map = Open(from);
        RunFrames(1);
        // The pointer goes to its starting place before the button is pressed, so that this jump
        // isn't part of the drag.
        Input.MovePointer(new Vector2(Screen.width * 0.9f, Screen.height / 2));
        RunFrames(1);
        Input.Set(PointerButton.Left, true);
        // The drag covers 65 hundredths of the width to the left, but its last step goes 5 back to
        // the right. From chapter 2 this flick wins and leads to 1. From chapter 1 nothing lies
        // that way, so the long drag decides and leads to 2.
        foreach (float share in (float[])[0.9f, 0.5f, 0.2f, 0.25f])
        {
            Input.MovePointer(new Vector2(Screen.width * share, Screen.height / 2));
            RunFrames(1);
        }
        Input.Set(PointerButton.Left, false);
        Assert.Equal(to, Rest(map));
    }

    [Theory]
    [InlineData(5, "Reach rank 6")]
    [InlineData(6, "Claim rank 6 first")]
    public void ALockedChapterNamesTheNextStepToItsRank(int reached, string expected)
    {
        // Replaces the 20 from the constructor, as a claimed rank 6 would open chapter 3 and
        // remove the notice.
        game.EditPlayer().progressionClaimedRankNumber = 1;
        game.experience.SetLevel(reached);
        Open(3);
        List<Text> texts = [];
        Scenes.FindAll(texts);
        Assert.Contains(texts, text => text.text == expected);
    }

    /// <summary>
    /// Ten missions are won, so the next one lies in chapter 3, but the map stays at 2 while rank 6
    /// isn't claimed.
    /// </summary>
    [Fact]
    public void TheMapNamesTheRankOfTheNextChapterAndGoesThereOnceItIsClaimed()
    {
        player.highestCompletedLevelIndex = 9;
        player.progressionClaimedRankNumber = 5;
        game.experience.SetLevel(5);
        var map = Canvas.Create("Map", static _ => { }).Add<GalaxyMapPanel>();
        RunFrames(2);
        List<Text> texts = [];
        Scenes.FindAll(texts);
        Assert.Equal(2, map.chapter);
        var condition = texts.Find(static text => text.text == "Reach rank 6")!;

        // The same text object is read again, which shows that the notice follows the rank without
        // a new map.
        game.experience.SetLevel(6); // by an upgrade
        Assert.Equal("Claim rank 6 first", condition.text);

        player.progressionClaimedRankNumber = 6;
        // The map looks for a newly opened chapter when it is switched on, so it is switched off
        // and on. The wait covers the scroll.
        map.sceneObject.SetActive(false); // as when the menu shows the page again
        map.sceneObject.SetActive(true);
        RunSeconds(0.4f);
        Assert.Equal(3, map.chapter);
    }

    /// <summary>
    /// With seven missions won and rank 5 claimed, the notice of the next rank stands on the map.
    /// An empty list means that it cuts no control off from the arrow keys.
    /// </summary>
    [Fact]
    public void TheArrowKeysComeToTheNextChaptersIslandPastTheNoticeOfItsRank()
    {
        player.highestCompletedLevelIndex = 6;
        player.progressionClaimedRankNumber = 5;
        Canvas.Create("Map", static _ => { }).Add<GalaxyMapPanel>();
        RunSeconds(0.5f);
        Assert.Empty(Focus.FindUnreachable());
    }

    [Fact]
    public void ChapterFourHundredLooksTheSameEachTime()
    {
        player.highestCompletedLevelIndex = 1998;
        var map = Open(400);
        // Positions are compared exactly after a trip to chapter 401 and back, so a layout that
        // was drawn at random on each visit would fail.
        var before = Places(map);
        map.StartScroll(1);
        Assert.Equal(401, Rest(map));
        map.StartScroll(-1);
        Rest(map);
        Assert.Equal(before, Places(map));
        // Neighbours never stand side by side.
        Assert.All(before.Zip(before.Skip(1)), pair => Assert.True(MathF.Abs(pair.First.Y - pair.Second.Y) > 149.9f));
    }

    [Fact]
    public void AnIslandNamesTheMissionThatComesFirst()
    {
        game.EditPlayer().progressionClaimedRankNumber = 1;
        // Index 5 means that six missions are won, so mission 7 is next.
        player.highestCompletedLevelIndex = 5;
        var map = Open(2);
        List<string> answers = [];
        int chosen = 0;
        map.UnavailablePlanetSelected += answers.Add;
        map.PlanetSelected += (_, number) => chosen = number;
        // Three islands take three paths: 7 is chosen, 9 is refused with the name of the mission
        // before it, and 11 gives no answer.
        foreach (int mission in (int[])[7, 9, 11])
            map.FindMission(mission)!.PlanetButtonPressed();
        Assert.Equal(7, chosen);
        Assert.Equal(["Mission 7 comes first"], answers); // the eleventh needs a rank, as the notice beside it says
    }

    [Fact]
    public void AWonIslandLightsUpOnceEvenIfTheMenuOpensAgain()
    {
        game.setLevelAsCompleted(0);
        Assert.True(LightsUp());
        Assert.False(LightsUp()); // for example after a change of language

        // Builds a map, looks after one frame whether the first island is still unsettled, and
        // removes the map. Each call is one opening of the menu, and the first uses up the light.
        bool LightsUp()
        {
            var map = Canvas.Create("Map", static _ => { }).Add<GalaxyMapPanel>();
            RunFrames(1);
            bool lightsUp = !map.sceneObject.GetInChildren<ChaptersScrollView>()!.FindMission(1)!.isSettled;
            SceneObject.Destroy(map.sceneObject);
            return lightsUp;
        }
    }

    /// <summary>
    /// After the last defined chest the final gap repeats: 45 - 25 is 20, so 65 and 85 follow.
    /// </summary>
    [Fact]
    public void StarChestsContinueAfterTheLastDefinedOne()
    {
        game.galaxyCampaign = new GalaxyCampaign(new Chapter()) { ChestRewards = [new(10, Chests.SmallChest),
            new(25, Chests.SmallChest), new(45, Chests.LargeChest)] };
        Assert.Equal([10, 25, 45, 65, 85], Enumerable.Range(0, 5).Select(game.getCampaign().GetStarsRequired));
    }

    [Fact]
    public void StarChestsAreOpenedOnceAndOnlyWhenReached()
    {
        var chest = Canvas.Create("Chest", static _ => { }).Add<ChapterChestRewardUIHandler>();
        game.stars.Win(0, 0);
        chest.ClaimButtonClicked();
        Assert.Equal((0, 0), (player.ClaimedCampaignChestsAmount, game.purse.coins.amount));
        game.stars.Win(0, 1);
        game.stars.Win(0, 2);
        // A star on its way doesn't count yet. Three stars are won, but 3 - 1 leaves 2, which is
        // too few for the first chest.
        game.LastMissionStarsObtained = 1; // still on its way
        chest.ClaimButtonClicked();
        Assert.Equal(0, player.ClaimedCampaignChestsAmount);
        game.LastMissionStarsObtained = 0;
        chest.ClaimButtonClicked();
        // The second click must not pay again, so the coins below are those of one small chest.
        chest.ClaimButtonClicked();
        Assert.Equal((1, Chests.SmallChest.CoinsAmount), (player.ClaimedCampaignChestsAmount, game.purse.coins.amount));

        // Spreads the stars over missions, three to each: star 7 is the star with index 1 of the
        // mission with index 2. It stops at what the third chest needs.
        for (int star = 0; star < game.getCampaign().GetStarsRequired(2); star++)
            game.stars.Win(star / 3, star % 3);
        // The clicks bring the second and the third chest. The last one finds too few stars, so
        // the count stays at 3.
        for (int claimed = 2; claimed <= 4; claimed++)
        {
            chest.ClaimButtonClicked();
            Assert.Equal(Math.Min(claimed, 3), player.ClaimedCampaignChestsAmount);
        }
    }

    [Fact]
    public void AStarChestOpensAloneWhileRanksAndHunterPointsWait()
    {
        game.completeTutorialWithoutUltraBossAnimation();
        EarnStarChest();
        // Points for several goals and a new rank wait as well. Claiming the star chest must open
        // one chest and leave the first hunter goal untouched.
        game.purse.hunterPoints.Add(1000);
        game.experience.SetLevel(10);
        Canvas.Create("Chest", static _ => { }).Add<ChapterChestRewardUIHandler>().ClaimButtonClicked();
        Assert.Equal((1, 1, 0, false), (ChestOpeningPanelHandler.Instance.ChestsConfigs.Count, player.ClaimedCampaignChestsAmount,
            player.currentHunterGoalIndex, player.progressionClaimedRankNumber == player.level));
    }

    [Fact]
    public void AStarChestShowsItsContentsForThePlayersRank()
    {
        // The rank is set before the chest is built, as its contents grow with it.
        game.experience.SetLevel(30);
        Canvas.Create("Chest", static _ => { }).Add<ChapterChestRewardUIHandler>();
        List<Text> texts = [];
        Scenes.FindAll(texts);
        Assert.Contains(texts, static text => text.text == "900");
    }

    /// <summary>The first goals bring 500 coins at 20 points, cards at 50 and 20 gems at 90.</summary>
    [Fact]
    public void EnterTakesTheReachedHunterGoalsOneAfterTheOtherAndNothingElse()
    {
        game.completeTutorialWithoutUltraBossAnimation();
        // A star chest lies ready on purpose. Enter in this window must not take it, which the 0
        // among the claimed chests proves at the end.
        EarnStarChest();
        // 95 points reach the goals at 20, 50 and 90 but not the one at 140, so three claims are
        // followed by a button that only leads back.
        game.purse.hunterPoints.Add(95);
        var popup = GameScreen.Open<HunterPointsPopup>();
        Shows("500 coins", "Take it");
        PressEnter();
        Assert.Equal((1, 500), (player.currentHunterGoalIndex, game.purse.coins.amount));
        Shows("30 common cards", "Take it");
        PressEnter();
        Assert.True(ChestOpeningPanelHandler.Instance.isOpen);
        // The cards come in a chest that lies over the window, so this goal takes a second Enter
        // to close it.
        PressEnter();
        Assert.False(ChestOpeningPanelHandler.Instance.isOpen);
        Shows("20 gems", "Take it");
        PressEnter();
        Assert.Equal((3, 20, 0), (player.currentHunterGoalIndex, game.purse.gems.amount, player.ClaimedCampaignChestsAmount));
        Shows("95 / 140", "Back");
        PressEnter();
        Assert.False(popup.IsAlive());

        // Keeps only the texts that match either argument, so each must appear exactly once and
        // the reward must come before the button.
        void Shows(string reward, string button)
        {
            List<Text> texts = [];
            popup.sceneObject.GetAllInChildren(texts);
            Assert.Equal([reward, button], texts.Select(static text => text.text).Where(text => text == reward || text == button));
        }
    }

    /// <summary>A key for another page can close the window in the moment in which its chest opens.</summary>
    [Fact]
    public void TheChestOfAHunterGoalAlsoClosesWithoutTheWindowBelow()
    {
        game.completeTutorialWithoutUltraBossAnimation();
        // Index 1 is the goal at 50 points, whose cards come in a chest.
        player.currentHunterGoalIndex = 1;
        game.purse.hunterPoints.Add(50);
        var popup = GameScreen.Open<HunterPointsPopup>();
        popup.OnClaimRewards();
        // Closes the window in the same frame as the claim. The chest must then open and close on
        // its own.
        popup.Close();
        RunSeconds(8);
        PressEnter();
        Assert.False(ChestOpeningPanelHandler.Instance.isOpen);
    }

    /// <summary>
    /// The missions are read in order, as a foe counts as new only if no earlier mission had it. A
    /// task about a giant goes before the enemies.
    /// </summary>
    [Fact]
    public void AMissionsHintSuitsTheEnemyForWhomItIsRemembered()
    {
        Mission[] missions =
        [
            With(Objectives.LandingZone, ENEMY_ZOMBIE_PLAIN, ENEMY_ZOMBIE_RUNNER),
            With(Objectives.LandingZone, ENEMY_ZOMBIE_PLAIN, ENEMY_ZOMBIE_HOUSEWIFE),
            With(Objectives.LandingZone, ENEMY_ZOMBIE_PLAIN, ENEMY_ZOMBIE_FIREFIGHTER),
            With(Objectives.GiantPunk, ENEMY_ZOMBIE_PLAIN, ENEMY_ZOMBIE_HOUSEWIFE),
            With(Objectives.LandingZone, ENEMY_ZOMBIE_HOUSEWIFE, ENEMY_ZOMBIE_PLAIN),
        ];
        game.galaxyCampaign = new GalaxyCampaign(new Chapter { Missions = [.. missions] }) { HintsIds = ["HINT_CRATES"] };
        // Gives mission 1 a level of its own. Its task wins over the mission's data, which is why
        // a giant is named although only zombies are listed.
        game.campaignConfig = new() { zones = [new() { missions = [new() { levelFilename = "MarketDay" }] }] };
        Assert.Equal(
        [
            ("Giant", false, "HINT_GIANTS"), // the hand-made level's own task
            ("Housewife", true, "HINT_HOUSEWIVES"),
            ("Firefighter", true, "HINT_FIRE"), // he needs no trick
            ("Giant punk", false, "HINT_GIANTS"),
            ("Housewife", false, "HINT_HOUSEWIVES"), // she has come before
        ], missions.Select(static (mission, index) => Tell(MissionFoe.Find(mission, index + 1), index + 1)));

        // Number 6 lies beyond the five missions of the chapter. There a known foe gets the
        // general hint from HintsIds, and a new one still gets its own.
        var known = MissionFoe.Find(missions[^1], 6); // after the chapters
        Assert.Equal(("Housewife", false, "HINT_CRATES"), Tell(known, 6));
        Assert.Equal(("Housewife", true, "HINT_HOUSEWIVES"), Tell(known with { isNew = true }, 6));

        // Gives all enemies the same weight, so only their order and kind can decide who is
        // remembered.
        static Mission With(ObjectiveDataAsset task, params EnemyIds[] enemies) => new()
        {
            ObjectivesData = [new(task)], EasyModeWeights = Array.ConvertAll(enemies, static enemy => new WeightedEnemy(enemy, 1)),
        };

        static (string, bool, string) Tell(MissionFoe foe, int number) => (foe.name, foe.isNew, foe.FindHint(number));
    }

    /// <summary>Characters who are at home in a mission are only recommended to players who have them.</summary>
    [Theory]
    [InlineData(1, "")]
    [InlineData(8, "HINT_CHARACTER_SHOTGUN HINT_CHARACTER_FLAMETHROWER")]
    [InlineData(20, "HINT_CHARACTER_SHOTGUN HINT_CHARACTER_FLAMETHROWER HINT_CHARACTER_MACHINE_GUN")]
    public void NoHintReturnsWithinThreeOfTheFirst25Missions(int rank, string characters)
    {
        game.EditPlayer().progressionClaimedRankNumber = rank;
        var campaign = game.getCampaign();
        string[] hints = [.. Enumerable.Range(1, 25).Select(number =>
        {
            var mission = campaign.GetMission(number);
            return PlanetDetailsPopup.FindHint(mission, number, MissionFoe.Find(mission, number));
        })];
        // Joins the character hints of all 25 missions in order, so the expected text fixes their
        // number and sequence too. At rank 1 there are none.
        Assert.Equal(characters, string.Join(' ', hints.Where(static hint => hint.StartsWith("HINT_CHARACTER", StringComparison.Ordinal))));
        // Compares each hint from the third on with the two before it. The range leaves out its
        // end, so i = 2 checks mission 3 against missions 1 and 2.
        for (int i = 2; i < hints.Length; i++)
            Assert.DoesNotContain(hints[i], hints[(i - 2)..i]);
    }

    [Fact]
    public void TheNextMissionPromisesOnlyWhatAVictoryCanBring()
    {
        player.highestCompletedLevelIndex = 7;
        game.experience.SetLevel(8);
        // Three chests are claimed, so the next one is that with index 3, which is used further
        // down.
        game.EditPlayer().ClaimedCampaignChestsAmount = 3;
        string far = WithinReach.Tell(9);
        // The starting point: nothing is close enough yet, so each later promise comes from the
        // step just before it.
        Assert.DoesNotContain("Within reach", far);

        var grenade = VantorSkills.Grenade;
        game.loadout.Equip(0, EquipmentIds.GRENADE);
        game.cards.Add(grenade.Id, grenade.GetMissingTokensForCurrentLevel());
        // All missing cards are there and one coin is lacking, which a victory can bring.
        game.purse.coins.Add(grenade.upgradePrice.amount - 1, "");
        Assert.Equal($"Within reach: {grenade.GetName()}, level 2", WithinReach.Tell(9));
        (player.hasAllUnlocks, player.highestCompletedLevelIndex) = (false, 0);
        Assert.DoesNotContain(grenade.GetName(), WithinReach.Tell(2)); // the page with gear isn't open yet
        (player.hasAllUnlocks, player.highestCompletedLevelIndex) = (true, 7);
        // Takes the coins back, so that the grenade is out of reach before the character has its
        // turn.
        game.purse.coins.Spend(grenade.upgradePrice.amount - 1);

        var leader = game.loadout.character;
        game.cards.Add(leader.Id, leader.GetMissingTokensForCurrentLevel());
        game.purse.coins.Add(leader.upgradePrice.amount - 1, "");
        // levelInUse starts at 0, so the shown level is one higher and the next one two higher.
        Assert.Equal($"Within reach: {leader.GetName()}, level {leader.levelInUse + 2}", WithinReach.Tell(9));

        int needed = game.getCampaign().GetStarsRequired(3);
        // Leaves four stars missing, one more than a mission has. One further star brings the
        // chest within reach, and it then goes before the character, who is still within reach.
        for (int star = 0; star < needed - 4; star++)
            game.stars.Win(20 + star / 3, star % 3);
        Assert.DoesNotContain("Star chest", WithinReach.Tell(9)); // four are missing, and a mission has three
        game.stars.Win(50, 0);
        Assert.Equal("Within reach: Star chest", WithinReach.Tell(9));

        Assert.Equal("Within reach: Zone 3", TellLast());
        // Leaves a single point to the next rank. Its reward is named before the star chest, which
        // is still within reach.
        game.experience.Add(game.experience.missing - 1);
        Assert.Equal($"Within reach: {RankLadder.RewardOf(9)!.given.GetName()}", WithinReach.Tell(9));

        // Moves the player on to mission 10, the last of chapter 2, whose victory opens the next
        // zone. The change stays in force for the check that follows.
        string TellLast()
        {
            player.highestCompletedLevelIndex = 8;
            return WithinReach.Tell(10);
        }
    }

    /// <summary>
    /// Adds the handler before the chapter is set, so that the opening chapter can be recorded as
    /// well.
    /// </summary>
    private ChaptersScrollView Open(int chapter)
    {
        var map = Canvas.Create("Map", static _ => { }).AddRect<ChaptersScrollView>("Chapters", Place.Fill());
        map.ChapterChanged += shown.Add;
        map.ForceSetCurrentChapter(chapter);
        return map;
    }

    /// <summary>
    /// A scroll takes time, so the chapter is read only after 0.4 seconds.
    /// </summary>
    private static int Rest(ChaptersScrollView map)
    {
        RunSeconds(0.4f);
        return map.currentChapter;
    }

    /// <summary>
    /// Reads the five islands of the current chapter from left to right by number, so two arrays
    /// can be compared place by place.
    /// </summary>
    private static Vector2[] Places(ChaptersScrollView map)
    {
        int first = GameData.Instance.getCampaign().GetChapterFirstPlanetNumber(map.currentChapter);
        return [.. Enumerable.Range(first, 5).Select(number => map.FindMission(number)!.rectTransform.anchoredPosition)];
    }

    /// <summary>
    /// The long wait at the end gives an opening chest time to finish, so that the next press can
    /// close it.
    /// </summary>
    private static void PressEnter()
    {
        RunSeconds(0.6f); // a new screen ignores it at first
        Input.Set(Key.Enter, true);
        RunFrames(2);
        Input.Set(Key.Enter, false);
        RunSeconds(8);
    }

    /// <summary>
    /// Wins just as many stars as the first chest needs, three to a mission, and claims nothing.
    /// </summary>
    private void EarnStarChest()
    {
        for (int star = 0; star < game.getCampaign().GetStarsRequired(0); star++)
            game.stars.Win(star / 3, star % 3);
    }
}
