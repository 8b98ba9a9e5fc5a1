/*
 * Checks that a SceneValue keeps its value between frames and begins anew from its factory when
 * the next scene is built.
 */
namespace Grimsquad.Tests.Objects;

public sealed class SceneValueTests : WorldFixture
{
    private static readonly SceneValue<int> Count = new(static () => 5);

    [Fact]
    public void AValueLastsUntilTheNextSceneIsBuilt()
    {
        int atStart = 0;
        // Takes the fresh 5 and leaves 6.
        Scenes.Add("Next", () => atStart = Count.value++);
        Count.value = 7;
        RunFrames(1);
        Assert.Equal(7, Count.value);
        Scenes.Load("Next");
        RunFrames(2);
        Assert.Equal((5, 6), (atStart, Count.value));
    }
}
