namespace Grimsquad.Platform;

/// <summary>Slabs between which one can walk.</summary>
internal static class Island
{
    /// <summary>Ground of less than this area, in square metres, that leads nowhere is left out.</summary>
    private const float LeastArea = 2;

    private const int None = -1;
    private const int Unknown = -2;

    /// <summary>Gives each slab the number of its island.</summary>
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
            for (int i = 0; i < island.Count; i++)
            {
                var (below, above) = (slabs[island[i]].below, slabs[island[i]].above);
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
            if (slabs[slab].island != Unknown)
                return;
            slabs[slab].island = number;
            island.Add(slab);
        }
    }
}
