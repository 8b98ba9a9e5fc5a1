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

/// <param name="time">When it was added, in seconds of game time.</param>
public readonly record struct Decal(DecalShape shape, Vector3 position, float size, Color color, int seed, float time);

/// <summary>Marks on the ground. They fade after a while, and only the latest ones are kept.</summary>
public sealed class Decals : Visible<Decals>
{
    public const int Most = 192;

    /// <summary>Marks fade in steps, so that many of them can be drawn at once.</summary>
    private const float WholeSeconds = 5, FadeSeconds = 7, Steps = 10;

    private readonly Decal[] _ring = new Decal[Most];

    /// <summary>The number of marks added so far. The latest <see cref="Most"/> of them can be read by their number.</summary>
    public int added { get; private set; }

    public ref readonly Decal this[int number] => ref _ring[number % Most];

    /// <summary>Adds a mark to the ground; the size is its radius in metres.</summary>
    public static void Add(DecalShape shape, Vector3 position, float size, Color color)
    {
        var decals = shown.IsEmpty ? new SceneObject("Decals").Add<Decals>() : shown[0];
        decals._ring[decals.added++ % Most] = new Decal(shape, position, size, color, Chance.Sparkle.Range(0, int.MaxValue), Time.now);
    }

    /// <summary>How much is left of a mark, from 1 to 0.</summary>
    public static float LeftOf(in Decal decal) =>
        MathF.Ceiling(Math.Clamp((WholeSeconds + FadeSeconds - Time.now + decal.time) / FadeSeconds, 0, 1) * Steps) / Steps;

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
                covered += decal.size * decal.size * LeftOf(decal);
        }
        return covered / (Reach * Reach);
    }
}
