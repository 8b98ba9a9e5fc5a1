namespace Grimsquad.Tests;

/// <summary>Counts what frames allocate.</summary>
internal static class Garbage
{
    /// <summary>
    /// The bytes of the quietest of a few runs. The run-time now and then allocates for itself in one of them, as
    /// when it compiles a method anew.
    /// </summary>
    public static long Of(Action frames)
    {
        long least = long.MaxValue;
        for (int run = 0; run < 4 && least > 0; run++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            frames();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
