namespace Grimsquad.Platform;

public enum DecalShape
{
    /// <summary>A puddle with drops thrown to one side.</summary>
    Splat,

    /// <summary>Thin forked cracks.</summary>
    Crack,

    /// <summary>A burnt star.</summary>
    Scorch,
}

public readonly record struct Decal(DecalShape shape, Vector3 position, float size, Color color, int seed);

/// <summary>Marks on the ground. Only the latest ones are kept.</summary>
public sealed class Decals : Visible<Decals>
{
    public const int Most = 192;

    private readonly Decal[] _ring = new Decal[Most];

    /// <summary>The number of marks added so far. The latest <see cref="Most"/> of them can be read by their number.</summary>
    public int added { get; private set; }

    public ref readonly Decal this[int number] => ref _ring[number % Most];

    /// <summary>Adds a mark to the ground; the size is its radius in metres.</summary>
    public static void Add(DecalShape shape, Vector3 position, float size, Color color)
    {
        var decals = shown.IsEmpty ? new SceneObject("Decals").Add<Decals>() : shown[0];
        decals._ring[decals.added++ % Most] = new Decal(shape, position, size, color, Chance.Sparkle.Range(0, int.MaxValue));
    }

    /// <summary>The share of the ground around a place that marks cover. Overlapping marks count several times.</summary>
    public static float CoverAt(Vector3 place)
    {
        const float Reach = 2;
        if (shown.IsEmpty)
            return 0;
        var decals = shown[0];
        float covered = 0;
        for (int i = Math.Max(0, decals.added - Most); i < decals.added; i++)
        {
            ref readonly var decal = ref decals[i];
            if (Vector3.DistanceSquared(decal.position, place) < Reach * Reach)
                covered += decal.size * decal.size;
        }
        return covered / (Reach * Reach);
    }
}
