/*
 * Checks the ladder of ranks: that it opens at the player's own rank, and that turning its pages
 * passes over no rank. The second test reads which ranks are completely in sight, presses a key or
 * shoulder button, and compares the two lists until a press changes nothing.
 */
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

public sealed class RanksPageTests : MenuFixture
{
    [Fact]
    public void ThePageShowsThePlayersOwnRankAlsoWithoutAMouse()
    {
        OpenWholeMenu();
        // A gamepad button comes first, so that the focus is shown when the page opens.
        Press(PadButton.Right);
        Press(Key.Digit4, framesAfter: 3);
        List<LevelProgressHandler> ranks = [];
        Scenes.FindAll(ranks);
        Assert.Equal((true, player.level), (Focus.isShown, ranks.Find(static shown => shown.SelectedSplash.isSelected)?.rank));
    }

    [Theory]
    [InlineData(3, 0)]
    [InlineData(12, 0)]
    [InlineData(12, 300)] // scrolled by hand, so that the ladder rests between two ranks
    [InlineData(28, 0)]
    public void NoRankIsSkippedWhenThePlayerTurnsThePages(int level, float scrolled)
    {
        OpenWholeMenu();
        game.experience.SetLevel(level);
        // No rank is left to claim, so no celebration covers the ladder.
        game.EditPlayer().progressionClaimedRankNumber = level;
        MenuStateManager.Instance!.Show<RanksProgressionPanelHandler>();
        RunFrames(2);
        var ladder = panels.currentActivePanel.sceneObject.GetInChildren<ScrollView>()!;
        ladder.ScrollBy(new Vector2(-scrolled, 0));
        RunSeconds(scrolled > 0 ? 1 : 0);
        var start = FindRanksInSight();
        Assert.Contains(level, start);

        int last = TurnToTheEnd(start, static () => Press(Key.E), 1);
        Assert.Equal(30, last);
        // Back from rank 30 to 1 and forth again, so both directions are tested from the very end
        // too.
        Assert.Equal(1, TurnToTheEnd(FindRanksInSight(), static () => Press(PadButton.LeftShoulder), -1));
        Assert.Equal(30, TurnToTheEnd(FindRanksInSight(), static () => Press(PadButton.RightShoulder), 1));

        // Turns pages until the ranks in sight stay the same, and returns the outermost one. With
        // 4 to 8 in sight, a turn forward has to show 9, and 9 has to be the first one, unless 30
        // is already in sight and the page can't go further.
        int TurnToTheEnd(List<int> seen, Action press, int way)
        {
            while (true)
            {
                press();
                RunSeconds(1);
                var now = FindRanksInSight();
                if (now.SequenceEqual(seen))
                    return way > 0 ? seen[^1] : seen[0];
                int next = way > 0 ? seen[^1] + 1 : seen[0] - 1;
                Assert.Contains(next, now);
                Assert.True(next == (way > 0 ? now[0] : now[^1]) || now.Contains(way > 0 ? 30 : 1), $"{string.Join(",", seen)} > {string.Join(",", now)}");
                seen = now;
            }
        }

        // Counts ranks whose whole width is in view. The view is grown by 1, so that rounding at
        // its edges doesn't drop a rank.
        List<int> FindRanksInSight()
        {
            List<LevelProgressHandler> ranks = [];
            ladder.sceneObject.GetAllInChildren(ranks);
            var view = ladder.rectTransform.screenRect.Grow(1);
            return [.. ranks.Where(rank => rank.rectTransform.screenRect is var area && area.left >= view.left && area.right <= view.right)
                .Select(static rank => rank.rank)];
        }
    }
}
