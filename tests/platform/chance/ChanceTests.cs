/*
 * Tests the shared Chance, the separate Generator and Noise. Chance keeps one state for the whole
 * program, so a test that uses it seeds it first, while the others make a Generator of their own.
 * The checks on spread and smoothness draw many values from fixed starts, so they give the same
 * result in each run.
 */
namespace Grimsquad.Tests;

public class ChanceTests
{
    /// <summary>
    /// These numbers pin down the algorithm itself. Any change to how numbers are drawn fails here,
    /// even if the new ones are just as random.
    /// </summary>
    [Fact]
    public void ASeedGivesTheSameNumbersOnEverySystem()
    {
        Chance.Seed(7);
        int[] drawn = [Chance.Range(0, 1000), Chance.Range(0, 1000), Chance.Range(0, 1000), Chance.Range(0, 1000)];
        Assert.Equal([233, 512, 448, 172], drawn);
    }

    [Fact]
    public void ARestoredStateContinuesTheSameNumbers()
    {
        Chance.Seed(3);
        // One draw before the state is taken, so that it differs from the state right after
        // seeding.
        Chance.Range(0, 10);
        var state = Chance.state;
        int[] first = [Chance.Range(0, 1000), Chance.Range(0, 1000)];
        Chance.state = state;
        int[] again = [Chance.Range(0, 1000), Chance.Range(0, 1000)];
        Assert.Equal(first, again);
    }

    [Fact]
    public void IntegersExcludeTheUpperEndAndFractionsIncludeIt()
    {
        // About 1000 draws for each of 0, 1 and 2. A 3 would be outside the array and throw, which
        // is how the excluded upper end is checked.
        var chance = new Generator(1);
        var counts = new int[3];
        for (int i = 0; i < 3000; i++)
            counts[chance.Range(0, 3)]++;
        Assert.All(counts, count => Assert.InRange(count, 900, 1100));
        Assert.Equal(5, chance.Range(5, 5));

        // Zero bits and all bits set are the two ends.
        Assert.Equal(0, new Generator(0) { state = new(0, 0, 0, 0) }.value);
        float highest = 0;
        for (int i = 0; i < 1_000_000; i++)
            highest = Math.Max(highest, chance.value);
        Assert.InRange(highest, 0.99999f, 1);
    }

    [Fact]
    public void NoiseIsSmoothAndUsesItsWholeRange()
    {
        // The lowest starts at the top and the highest at the bottom, so the first sample replaces
        // both.
        float low = 1, high = 0, steepest = 0;
        for (int i = 0; i < 200_000; i++)
        {
            float x = i * 0.0137f, y = i * 0.0071f;
            float here = Noise.At(x, y);
            // A step of 0.001 may change the noise by at most 0.005, which leaves no room for
            // jumps between its cells.
            steepest = Math.Max(steepest, MathF.Abs(Noise.At(x + 0.001f, y) - here));
            low = Math.Min(low, here);
            high = Math.Max(high, here);
        }
        Assert.InRange(low, 0, 0.15f);
        Assert.InRange(high, 0.85f, 1);
        Assert.InRange(steepest, 0, 0.005f);
    }
}
