namespace Grimsquad.Platform;

public enum DecalShape
{
    /// <summary>A puddle with drops thrown to one side.</summary>
    Splat,

    /// <summary>Thin cracks that fork.</summary>
    Crack,

    /// <summary>A burnt star.</summary>
    Scorch,
}

public readonly record struct Decal(DecalShape shape, Vector3 position, float size, Color color, int seed);

/// <summary>Marks on the ground. A scene keeps the latest; older ones make room.</summary>
public sealed class Decals : Visible<Decals>
{
    public const int Most = 192;

    private readonly Decal[] _ring = new Decal[Most];

    /// <summary>How many were ever added. The latest <see cref="Most"/> of them can still be read, by their number.</summary>
    public int added { get; private set; }

    public ref readonly Decal this[int number] => ref _ring[number % Most];

    /// <summary>Marks the ground at a place; the size is its radius in metres.</summary>
    public static void Add(DecalShape shape, Vector3 position, float size, Color color)
    {
        var decals = shown.IsEmpty ? new SceneObject("Decals").Add<Decals>() : shown[0];
        decals._ring[decals.added++ % Most] = new Decal(shape, position, size, color, Chance.Sparkle.Range(0, int.MaxValue));
    }

    /// <summary>How much of the ground around a place is marked: 0 for nothing, 1 for as much as there is.</summary>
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
