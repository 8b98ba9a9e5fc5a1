/*
 * Keeps numbers in an array-based heap in which no parent ranks above its children, so the lowest
 * rank is at index 0. Add moves a new entry up from the end, and Take refills the root with the
 * last entry, moving it down.
 */
namespace Grimsquad.Platform;

/// <summary>
/// A priority queue: the number with the lowest rank comes first. Each node has four children, which lie next to each other in memory.
/// </summary>
internal sealed class MinHeap
{
    private Entry[] _entries = new Entry[256];

    private record struct Entry(float rank, int item);

    public int count { get; private set; }
    /// <summary>
    /// Only meaningful while count is above 0, since removed entries stay in the array.
    /// </summary>
    public float lowest => _entries[0].rank;

    public void Clear() => count = 0;

    public void Add(float rank, int item)
    {
        if (count == _entries.Length)
            Array.Resize(ref _entries, count * 2);
        var entries = _entries;
        int at = count++;
        while (at > 0)
        {
            // Children of node n are at 4n + 1 to 4n + 4, so 5 to 8 all give parent 1.
            int parent = (at - 1) >> 2;
            if (entries[parent].rank <= rank)
                break;
            entries[at] = entries[parent];
            at = parent;
        }
        entries[at] = new Entry(rank, item);
    }

    /// <summary>
    /// Needs at least one entry; on an empty heap the index becomes -1 and throws.
    /// </summary>
    public int Take(out float rank)
    {
        var entries = _entries;
        (rank, int item) = entries[0];
        var last = entries[--count];
        int at = 0;
        while (true)
        {
            int lowest = at * 4 + 1;
            if (lowest >= count)
                break;
            int end = Math.Min(lowest + 4, count);
            for (int child = lowest + 1; child < end; child++)
            {
                if (entries[child].rank < entries[lowest].rank)
                    lowest = child;
            }
            if (entries[lowest].rank >= last.rank)
                break;
            entries[at] = entries[lowest];
            at = lowest;
        }
        entries[at] = last;
        return item;
    }
}
