/*
 * Measures the damage multiplier at the start of a mission: losses lower it step by step only
 * while GentlerAfterLoss is on, only for the mission that was lost, and only until it is won.
 */
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Missions;

public sealed class MercyTests : GameTest
{
    [Fact]
    public void WhoLostAMissionMayMeetTheDeadCalmerUntilHeWinsIt()
    {
        float usual = StrengthIn(14);
        game.IncrementFailureCountInCurrentMission();
        Assert.Equal(usual, StrengthIn(14));

        folder.Set("""{ "Gameplay": { "GentlerAfterLoss": true } }""");
        float after = StrengthIn(14);
        game.IncrementFailureCountInCurrentMission();
        Assert.True(StrengthIn(14) < after && after < usual);
        Assert.Equal(usual, StrengthIn(14, id: "Other"));

        // Called for its effect, not its result: it makes "Test" the current mission again after
        // "Other", so that the win below counts for it.
        StrengthIn(14);
        game.levelCompleted();
        Assert.Equal(usual, StrengthIn(14));
    }

    /// <summary>How hard the dead hit when a mission begins.</summary>
    private float StrengthIn(int level, string id = "Test")
    {
        game.setSessionDataForLevel(level, new Mission { id = id }, null);
        game.ClearAllMultipliersBesidesFirstOne();
        var streets = new SceneObject("Streets");
        streets.Add<Unrest>();
        RunFrames(1);
        SceneObject.Destroy(streets);
        return game.getDamageDifficultyMultiplier();
    }
}
