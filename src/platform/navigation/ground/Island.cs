/*
 * Flood-fills the slabs through their portals and gives each connected group the index of its
 * first slab as its number. SlabIndex leaves out slabs with a negative number, so the marking has
 * to happen before the index is built.
 */
namespace Grimsquad.Platform;

/// <summary>Numbers the groups of connected slabs.</summary>
internal static class Island
{
    /// <summary>Isolated ground smaller than this, in square metres, is left out.</summary>
    private const float LeastArea = 2;

    private const int None = -1;
    private const int Unknown = -2;

    /// <summary>Sets the island number of each slab.</summary>
    public static void MarkAll(Slab[] slabs, Portal[] portals)
    {
        foreach (ref var slab in slabs.AsSpan())
            slab.island = Unknown;
        List<int> island = [];
        for (int first = 0; first < slabs.Length; first++)
        {
            if (slabs[first].island != Unknown)
                continue;
            island.Clear();
            Add(first, first);
            float area = 0;
            // The list grows while it is read, so it is both the queue of slabs to visit and the
            // record of the group.
            for (int i = 0; i < island.Count; i++)
            {
                var (below, above) = (slabs[island[i]].below, slabs[island[i]].above);
                // A slab is a trapezoid: widths of 2 and 4 at a depth of 1 give an area of 3.
                area += (below.right - below.left + above.right - above.left) / 2 * (above.z - below.z);
                for (int portal = below.firstPortal; portal < below.endPortal; portal++)
                    Add(portals[portal].lowerSlab, first);
                for (int portal = above.firstPortal; portal < above.endPortal; portal++)
                    Add(portals[portal].upperSlab, first);
            }
            if (area >= LeastArea)
                continue;
            foreach (int slab in island)
                slabs[slab].island = None;
        }

        void Add(int slab, int number)
        {
            // Portals lead both ways, so this check is what ends the fill.
            if (slabs[slab].island != Unknown)
                return;
            slabs[slab].island = number;
            island.Add(slab);
        }
    }
}
