/*
 * Enters the walkers one by one in a grid of hashed cells and pairs each with those already
 * entered in its own cell and the eight around it. A walker is entered after its own search, so it
 * isn't paired with itself, and the lower index comes first in a pair. The arrays are reused: the
 * returned span holds until the next Find.
 */
namespace Grimsquad.Platform;

/// <summary>Finds the pairs of walkers that are near each other.</summary>
internal sealed class NeighbourFinder
{
    internal readonly record struct Pair(int a, int b);
    private Pair[] _pairs = new Pair[256];
    private int[] _heads = new int[1024];
    private int[] _next = new int[64];
    private Vector2[] _sorted = [];

    public ReadOnlySpan<Pair> Find(ReadOnlySpan<Crowd.Walker> walkers, float gap)
    {
        // cells in a hash
        float widest = 0;
        foreach (ref readonly var w in walkers) widest = Math.Max(widest, w.radius);
        // Walkers within reach are at most one cell apart: radii of 0.4 and a gap of 0.6 give
        // cells of 1.4.
        float size = widest * 2 + gap;
        int count = 0;
        // A power of two less one, so that it masks negative hashes too: 63 for 10 walkers.
        int mask = (int)BitOperations.RoundUpToPowerOf2((uint)walkers.Length * 4) - 1;
        if (_heads.Length <= mask) _heads = new int[mask + 1];
        if (_next.Length < walkers.Length) _next = new int[walkers.Length * 2];
        var heads = _heads.AsSpan(0, mask + 1); heads.Fill(-1);
        for (int i = 0; i < walkers.Length; i++)
        {
            ref readonly var w = ref walkers[i];
            int x = (int)MathF.Floor(w.position.X / size), z = (int)MathF.Floor(w.position.Y / size);
            for (int dz = -1; dz <= 1; dz++) for (int dx = -1; dx <= 1; dx++)
            {
                for (int j = heads[Hash(x + dx, z + dz) & mask]; j >= 0; j = _next[j])
                {
                    ref readonly var o = ref walkers[j];
                    float reach = w.radius + o.radius + gap;
                    // Also drops walkers of distant cells that share the hash.
                    if (Vector2.DistanceSquared(o.position, w.position) > reach * reach) continue;
                    if (count == _pairs.Length) Array.Resize(ref _pairs, count * 2);
                    _pairs[count++] = new Pair(j, i);
                }
            }
            int h = Hash(x, z) & mask;
            _next[i] = heads[h]; heads[h] = i;
        }
        return _pairs.AsSpan(0, count);
    }
    static int Hash(int x, int z) => x * 73856093 ^ z * 19349663;
}
