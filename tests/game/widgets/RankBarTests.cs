/*
 * Checks that the bar for experience runs full before a new rank is shown, starts again near zero
 * and stops at the right place.
 */
using Grimsquad.Widgets;

namespace Grimsquad.Tests.Widgets;

public sealed class RankBarTests : GameFixture
{
    [Fact]
    public void TheBarFillsUpBeforeEachNewRank()
    {
        XpLevelProgressHandler bar = null!;
        Canvas.Create("Report", report => bar = XpLevelProgressHandler.Create(report, Place.Center(0, 0, 1000, 96)));
        // Enough experience for all of the first rank and half of the next, so the bar must pass
        // one rank and end at 0.5.
        bar.Show(3, 0, game.experience.Needed(4, -1) + game.experience.Needed(5, -1) / 2, delay: 0);
        float before = 0;
        // The condition looks at the bar again and again while it plays. As long as the old rank
        // is shown the bar may not fall back, and the last value seen is kept to prove that it was
        // nearly full.
        PlayUntil(() =>
        {
            bool isNew = bar.currentLevelText.text == "Rank 4";
            if (!isNew)
            {
                Assert.True(bar.levelFillImage.ahead >= before);
                before = bar.levelFillImage.ahead;
            }
            return isNew;
        });
        Assert.InRange(before, 0.9f, 1);
        Assert.InRange(bar.levelFillImage.ahead, 0, 0.1f);
        RunSeconds(2);
        Assert.Equal(0.5f, bar.levelFillImage.ahead, 0.01f);
    }
}
