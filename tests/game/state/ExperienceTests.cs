/*
 * Checks how experience turns into levels. The first 30 steps come from a table and later ones are
 * calculated, and the player keeps a level and the rest gained within it. Adding experience raises
 * as many levels as it pays for, and has to agree with the methods that predict the result.
 */
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Tests.State;

public sealed class ExperienceTests : GameFixture
{
    [Fact]
    public void TheRankThatAnnouncesLiveEventsOpensThem()
    {
        // FindIndex counts from 0 and ranks from 1, hence the 1 added.
        int rank = Ranks.Defined.Levels.FindIndex(static rank => rank.Reward is PlayerRewardUnlockEvents) + 1;
        game.experience.SetLevel(rank - 1);
        Assert.False(game.AreEventsUnlocked());
        game.experience.SetLevel(rank);
        Assert.True(game.AreEventsUnlocked());
    }

    [Fact]
    public void StepsFollowTheTableAndThenGrowByAFactor()
    {
        Assert.Equal(30, game.experience.steps.Length);
        Assert.Equal(673900, game.experience.TotalAt(31));
        // Beyond level 31 each step is about 1.05 times the one before, with the fraction cut off:
        // 44834 gives 47075.7 and thus 47075.
        Assert.Equal([0, 3500, 42700, 44834, 47075, 49428, 51899, 54493],
            new[] { 1, 2, 31, 32, 33, 34, 35, 36 }.Select(level => game.experience.Needed(level, -1)));
        Assert.Equal(0, game.experience.TotalAt(1));
        // The second argument says how many levels to look back: 3500 and 4000 lead from level 1
        // to 3.
        Assert.Equal(7500, game.experience.Needed(3, -2));
    }

    [Theory]
    [InlineData(3499, 1, 3499, 0)]
    [InlineData(3500, 2, 0, 1)]
    [InlineData(7500, 3, 0, 1)]
    [InlineData(673900 + 44834 + 7, 32, 7, 1)]
    [InlineData(-10, 1, -10, 0)]
    public void ExperienceCanRaiseSeveralLevelsAtOnce(int xp, int level, int rest, int levelEvents)
    {
        var (levels, changes) = (0, 0);
        game.experience.LevelChanged += () => levels++;
        game.experience.Changed += () => changes++;

        Assert.Equal((level, rest), (game.getPlayerLevelAfterAdd(xp, 1, 0), game.getPlayerRestXPAfterAdd(xp, 1, 0)));
        game.experience.Add(xp);
        Assert.Equal((level, rest), (player.level, player.xpRest));
        // Two levels at once still raise a single event, and a loss within level 1 raises none.
        Assert.Equal((levelEvents, 1), (levels, changes));
    }

    [Fact]
    public void FarLevelsNeitherOverflowNorHang()
    {
        Assert.True(game.experience.TotalAt(190) > 0);
        // The sum stops at the largest int instead of turning negative.
        Assert.Equal(int.MaxValue, game.experience.TotalAt(5000));
        game.experience.SetLevel(1_000_000);
        game.experience.Add(int.MaxValue);
        Assert.InRange(player.level, 1_000_000, 1_000_001);
    }

    [Fact]
    public void ProgressCountsWithinTheLevel()
    {
        game.experience.Add(5500);
        // Level 2 starts at 3500, which leaves 2000 of the 4000 that level 3 needs.
        Assert.Equal(0.5f, game.experience.progress);
        Assert.Equal(2000, game.experience.missing);
        Assert.Equal(5500, game.experience.total);
    }
}
