/*
 * Tests the helper containers, the number comparison and the group of routines, mostly at their
 * edges: overwritten or missing keys, NaN, and joining a group that has already ended.
 */
using Grimsquad.Utility;

namespace Grimsquad.Tests.Core;

public sealed class ContainerTests : WorldFixture
{
    private sealed class Host : Component;

    [Fact]
    public void PairsOfKeysKeepTheirOrder()
    {
        var pairs = new DoubleKeyDictionary<int, int, string>();
        pairs.Add(1, 1, "a");
        pairs.Add(2, 1, "b");
        pairs.Add(1, 2, "c");
        // Overwriting keeps the pair's place. Pairs are grouped by their first key, so 1 - 2 comes
        // before 2 - 1 although it was added later.
        pairs[1, 1] = "d";
        Assert.Equal(["1 - 1 - d", "1 - 2 - c", "2 - 1 - b"], pairs.Select(pair => pair.ToString()));
        Assert.Equal((true, false), (pairs.ContainsKey(1, 2), pairs.ContainsKey(3, 1)));
        Assert.Throws<KeyNotFoundException>(() => pairs[2, 2]);
    }

    [Fact]
    public void DictionariesOfPairsAreEqualIfTheOtherHasAllKeys()
    {
        // Equality here looks at keys alone and works one way: the values differ, yet few equals
        // more, while more has the key 1, 3 that few lacks.
        DoubleKeyDictionary<int, int, string> few = new() { { 1, 1, "x" }, { 1, 2, "y" } };
        DoubleKeyDictionary<int, int, string> more = new() { { 1, 1, "y" }, { 1, 2, "x" }, { 1, 3, "z" } };
        Assert.Equal((true, false), (few.Equals(more), more.Equals(few)));
    }

    [Fact]
    public void MissingKeysAndOddNumbersHaveAnAnswer()
    {
        var counts = new SmartDictionary<string, int> { ["a"] = 2 };
        counts["a"]++;
        // A missing key reads as 0, so the increment stores 1.
        counts["b"]++;
        Assert.Equal((3, 1, 0), (counts["a"], counts["b"], counts["c"]));
        Assert.True(Comparison.Compare(1, 1, EComparisonOperator.GreaterOrEqual));
        Assert.False(Comparison.Compare(float.NaN, float.NaN, EComparisonOperator.Equal));
    }

    [Fact]
    public void AGroupEndsWithItsLastRoutine()
    {
        var host = new SceneObject("Host").Add<Host>();
        var group = JoinableGroup.With(host, Frames(1), Frames(4));
        var join = host.StartRoutine(group.Join());
        // After three frames the routine of one frame is over but that of four isn't. Two more
        // frames end both.
        RunFrames(3);
        Assert.False(join.isDone);
        RunFrames(2);
        Assert.True(join.isDone);
        // Joining a finished group is done at once, without a frame in between.
        Assert.True(host.StartRoutine(group.Join()).isDone);
    }

    private static IEnumerator<Wait?> Frames(int count)
    {
        for (int i = 0; i < count; i++)
            yield return null;
    }
}
