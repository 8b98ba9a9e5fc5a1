/*
 * Tests what a finished mission pays into the profile and what the results show of it, within the
 * whole game. A test starts a mission, records finds in game.run and calls completeMission, then
 * waits for the summary or for a screen's handler before it reads the profile or the texts on
 * display. MissionSummary.Settle does the paying, and one test calls it directly. Screens fade and
 * count over time, so most checks wait for a condition and not for a number of frames.
 */
using Grimsquad.Content;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Missions;

public sealed class RewardTests : WholeGameFixture
{
    /// <summary>Everything that a mission can add to the profile.</summary>
    private static (int coins, int gems, int experience, int hunterPoints, int stars, int boxes, int cards) Belongings() =>
        (player.coins, player.gems, game.experience.total, player.hunterPoints, player.starsCount, game.stars.CountBoxes(0),
            VantorSkills.SkillsDictionary.Keys.Sum(static card => game.cards.CountOf(card)));

    /// <summary>
    /// Notes the saved files in every frame from the victory until the mission's scene ends, then
    /// starts the game again from each noted state. Each start must find the belongings from before
    /// the payment or those from after it; a mixture would mean that a killed game loses or doubles
    /// something.
    /// </summary>
    [Fact]
    public void AWonMissionPaysOnceEvenIfTheGameIsKilled()
    {
        StartFirstMission();
        var before = Belongings();
        game.recordCollectible(GameCurrency.COINS, 100, CoinsSources.SOURCE_ENEMY);
        game.recordCollectible(GameCurrency.GEMS, 3, CoinsSources.BOX);
        // The kind is set before the cards are recorded, because the tally keeps a single kind for
        // them.
        game.run.tally.cardKind = VantorSkills.Grenade;
        game.recordCollectible(GameCurrency.CARDS, 4, CoinsSources.BOX);
        game.setSessionBoxObtained(1);
        LevelController.Instance!.completeMission();

        var states = new SavedStates(folder);
        for (int frame = 0; frame < 1500 && Scenes.active.name == SceneNames.Game; frame++)
        {
            // Enter is down for one frame in 40, so each time counts as a new press and leads
            // through the next screen. The limit of 1500 frames ends the loop if the scene never
            // changes.
            Input.Set(Key.Enter, frame % 40 == 0);
            RunFrames(1);
            states.Note();
        }
        RunUntil(static () => Scenes.active.name == SceneNames.Menu);
        var after = Belongings();
        // Coins must rise by more than the 100 found, since the victory itself pays too. Gems and
        // cards may also rise by more than was found.
        Assert.True(after.coins > before.coins + 100 && after.gems >= before.gems + 3 && after.cards >= before.cards + 4);
        Assert.Equal((10, 3, 1), (after.hunterPoints, after.stars, after.boxes));

        for (int state = 0; state < states.count; state++)
        {
            states.GoBackTo(state);
            Start();
            Assert.Contains(Belongings(), new[] { before, after });
        }
    }

    /// <summary>The area that skips the report once kept the focus, invisibly, and took Enter from the button for the chest.</summary>
    [Fact]
    public void ArrowKeysDoNotMoveTheFocusToTheAreaThatSkipsAReport()
    {
        StartFirstMission();
        LevelController.Instance!.completeMission();
        PlayUntil(static () => Scenes.Find<ResultsScreenHandler>() is { isOpen: true });
        PlayUntil(static () =>
        {
            // Pressing goes on until the focus shows, as the first presses may come before the
            // report has anything to focus.
            Press(Key.Left);
            return Focus.isShown;
        });
        Assert.NotEqual("Skip", Focus.current?.name);
    }

    [Fact]
    public void AMissionOfTheCityMapIsWonForTheFirstTimeOnlyOnce()
    {
        StartFirstMission();
        var block = game.getCampaign().Chapters[1].tileArray[0, 1]!.mission!;
        // The same block is won twice. It stays won, but only the first time counts as the first.
        foreach (bool isFirst in (bool[])[true, false])
        {
            PlayUntil(static () => !SceneChange.isTransitioning);
            Enter(() => game.startMission(block));
            LevelController.Instance!.completeMission();
            RunUntil(static () => LevelController.Instance!.summary != null);
            var summary = LevelController.Instance.summary!;
            // The highest mission stays -1: the first mission was only started, and a block of the
            // city map doesn't count towards it.
            Assert.Equal((true, isFirst, true, -1),
                (summary.isWon, summary.isFirstTime, game.missions.IsWon(block), game.missions.highest));
        }
    }

    [Fact]
    public void TheResultsKeepShowingTheSupplyBoxes()
    {
        StartFirstMission();
        PlayUntil(static () => !SceneChange.isTransitioning);
        game.lessons.Learn("BOX_NEAR");
        Enter(static () => game.startMission(2));
        LevelController.Instance!.completeMission();
        RunUntil(static () => Scenes.Find<ResultScreenChestsFoundHandler>() != null);
        // The boxes must still be on display long after the results have appeared. None was found
        // here, hence 0 of 3.
        RunSeconds(15);
        Assert.Equal("0/3", Scenes.Find<ResultScreenChestsFoundHandler>()?.FoundChestsFooterTextRef!.text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheResultsHaveCountedAllCoinsWhenThePlayerCanGoOn(bool areDoubled)
    {
        StartFirstMission();
        if (areDoubled)
        {
            player.hasAllUnlocks = true; // the doubler runs
            CoinsDoublerController.ResetNowCmd();
        }
        game.recordCollectible(GameCurrency.COINS, 135, CoinsSources.SOURCE_ENEMY);
        LevelController.Instance!.completeMission();
        List<Group> groups = [];
        // The row of buttons becomes interactable at the moment when the player can go on. The
        // texts are read right then, without further frames, so a count still running would show a
        // smaller number and fail.
        RunUntil(() =>
        {
            // The same list is filled in every frame, so the finds of earlier frames are removed
            // first.
            groups.Clear();
            Scenes.FindAll(groups);
            return groups.Exists(static row => row.sceneObject.name == "Buttons" && row.isInteractable);
        });
        List<Text> texts = [];
        Scenes.FindAll(texts);
        Assert.Contains($"+{LevelController.Instance.summary!.coins}", texts.Select(static text => text.text));
    }

    [Fact]
    public void TheResultsCountWhatTheDoublerAddsASecondAfterTheMissionsOwnCoins()
    {
        StartFirstMission();
        player.hasAllUnlocks = true; // the doubler runs
        CoinsDoublerController.ResetNowCmd();
        game.recordCollectible(GameCurrency.COINS, 135, CoinsSources.SOURCE_ENEMY);
        LevelController.Instance!.completeMission();
        RunUntil(static () => Scenes.Find<ResultScreenChestsFoundHandler>() != null);
        var won = LevelController.Instance.summary!;
        // Plays until some text shows exactly this amount, and returns the real time of that
        // moment.
        float CountedAt(int coins)
        {
            PlayUntil(() =>
            {
                List<Text> texts = [];
                Scenes.FindAll(texts);
                return texts.Exists(text => text.text == $"+{coins}");
            });
            return Time.realNow;
        }
        // Operands are evaluated from left to right, so the wait for the single amount comes
        // first. In the other order that amount would already be gone from the screen. If it shows
        // at 3.0 s and the doubled one at 4.0 s, the result is 1.
        Assert.Equal(1, -CountedAt(won.coinsOnce) + CountedAt(won.coins), 0.1f);
    }

    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    public void TheResultsOfferTheCityNewsOnceTheMenuHasIntroducedIt(int wonMore, bool isOffered)
    {
        // With -1, the mission won below is the very one that reaches the required number. The
        // results still don't offer the news then, because the menu has yet to introduce them.
        // With 0, the number was reached before the mission.
        int wonBefore = Unlocks.MissionsFor(Unlock.CityNews) + wonMore;
        StartFirstMission();
        SkipLessons();
        (player.hasAllUnlocks, player.introducedUnlocks) = (false, 0);
        game.missions.WinFirst(wonBefore);
        PlayUntil(static () => !SceneChange.isTransitioning);
        Enter(() => game.startMission(wonBefore + 1));
        game.recordCollectible(GameCurrency.COINS, 100, CoinsSources.SOURCE_ENEMY);
        LevelController.Instance!.completeMission();
        RunUntil(static () => Scenes.Find<XpLevelProgressHandler>() != null);
        // The texts are made a little after their handler appears.
        RunFrames(5);
        List<Text> texts = [];
        Scenes.FindAll(texts);
        Assert.Equal(isOffered, texts.Exists(static text => text.text == Localizer.text("FILM_NEWS")));
    }

    [Fact]
    public void ADoubleClickOnTheResultsOnlySkipsTheirAnimation()
    {
        StartFirstMission();
        player.hasAllUnlocks = true; // the report shows the rank
        LevelController.Instance!.completeMission();
        RunUntil(static () => Scenes.Find<ResultsScreenHandler>() != null);
        PlayUntil(static () => Scenes.Find<XpLevelProgressHandler>() != null); // the report follows the victory
        RunSeconds(1); // at first it ignores presses that were meant for the victory
        // Both clicks fall into the animation: the first skips it, and the second, six frames
        // later, must not close the report. Only the separate press below does.
        for (int click = 0; click < 2; click++)
        {
            Input.Set(Key.Enter, true);
            RunFrames(1);
            Input.Set(Key.Enter, false);
            RunFrames(5);
        }
        Assert.NotNull(Scenes.Find<ResultsScreenHandler>());
        Press(Key.Enter);
        Assert.Null(Scenes.Find<ResultsScreenHandler>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheReportNamesTheRewardOfANewRankOrElseTheCardOfTheNextRanks(bool isNew)
    {
        StartFirstMission();
        player.hasAllUnlocks = true;
        // The target is either the rank that brings the minefield or the rank the player already
        // has. In the second case the loop below has nothing to add.
        int rank = isNew ? VantorSkills.Minefield.GetRequiredRankNumber() : player.level;
        while (game.getPlayerLevelAfterAdd(game.run.experience, player.level, player.xpRest) < rank)
            game.run.tally.NoteKill(WeaponIds.NOT_SET, "", experience: 1000);
        LevelController.Instance!.completeMission();
        PlayUntil(static () => Scenes.Find<XpLevelProgressHandler>() != null);
        List<Text> texts = [];
        Scenes.FindAll(texts);
        // Also proves that the steps of 1000 experience didn't carry the player past the rank in
        // question.
        Assert.Equal(rank, player.level);
        var ahead = RankLadder.FindNext(rank).reward!;
        Assert.Equal(isNew, texts.Exists(static text => text.text == VantorSkills.Minefield.GetName()));
        Assert.Equal(!isNew, texts.Exists(text => text.text == ahead.GetName()));
    }

    [Fact]
    public void TheFlightHomeDoesNotCountTowardsTheMissionsTime()
    {
        StartFirstMission();
        // Completing the objectives starts the flight home. The summary appears only after it.
        MissionController.Instance!.CompleteObjectives();
        float seconds = game.run.seconds;
        RunUntil(static () => LevelController.Instance!.summary != null);
        // The run's clock must have gone on during the flight, or else the equality below would
        // prove nothing.
        Assert.True(game.run.seconds > seconds + 0.3f);
        Assert.Equal(seconds, LevelController.Instance!.summary!.seconds);
    }

    [Fact]
    public void WhileTheDoublerRunsAMissionPaysTwice()
    {
        StartFirstMission();
        player.hasAllUnlocks = true;
        CoinsDoublerController.ResetNowCmd();
        game.recordCollectible(GameCurrency.COINS, 100, CoinsSources.SOURCE_ENEMY);
        // Read after the coins were recorded, so the difference is only what Settle pays.
        int before = player.coins;
        var summary = MissionSummary.Settle(LevelController.Instance!, isWon: true);
        Assert.True(summary.coinsOnce >= 100);
        Assert.Equal((2 * summary.coinsOnce, before + summary.coins), (summary.coins, player.coins));
    }
}
