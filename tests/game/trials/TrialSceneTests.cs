using Grimsquad.Combat;
using Grimsquad.Trials;

namespace Grimsquad.Tests.Trials;

public sealed class TrialSceneTests : WholeGameFixture
{
    /// <summary>These fights belong to no mission. The fixture fails if anything logs an error.</summary>
    [Theory]
    [InlineData("Horde")]
    [InlineData("Yard")]
    public void FightsToTryThingsOutNeedNoMission(string name)
    {
        GameScenes.Register();
        Scenes.Load(name);
        RunSeconds(90); // by then, giants and footballers have attacked in all their ways
        Assert.NotNull(Fight.Instance?.player);
    }

    [Fact]
    public void TheTrialWithAGiantBringsTheChosenKind()
    {
        Start();
        Assert.All(GiantTrial.Kinds, static kind =>
        {
            GiantTrial.Prepare(number: 6, kind);
            Assert.Equal(kind, game.run.mission.ObjectivesData[0].ObjectiveDataAsset.Giant);
        });
    }
}
