namespace Grimsquad.Platform;

/// <summary>
/// The simulation's only random source. The algorithm is fixed (xoshiro128**), so a seed gives the same run on every system. Purely visual
/// effects draw from <see cref="Sparkle"/> instead.
/// </summary>
public static class Chance
{
    /// <summary>Random numbers for visual effects that no game rule depends on.</summary>
    public static readonly Generator Sparkle = new(1);

    private static readonly Generator Simulation = new(0);

    public static Generator.State state
    {
        get => Simulation.state;
        set => Simulation.state = value;
    }

    public static void Seed(int seed) => Simulation.Seed(seed);

    /// <summary>A random integer from <paramref name="min"/> (inclusive) to <paramref name="max"/> (exclusive).</summary>
    public static int Range(int min, int max) => Simulation.Range(min, max);

    /// <summary>A random number from <paramref name="min"/> to <paramref name="max"/>, both inclusive.</summary>
    public static float Range(float min, float max) => Simulation.Range(min, max);

    /// <summary>A random number from 0 to 1, both inclusive.</summary>
    public static float value => Simulation.value;

    public static T Pick<T>(IReadOnlyList<T> from) => from[Range(0, from.Count)];
}

/// <summary>A seeded random generator whose state can be saved and restored.</summary>
public sealed class Generator
{
    public readonly record struct State(uint a, uint b, uint c, uint d);

    private uint _a, _b, _c, _d;

    public Generator(int seed) => Seed(seed);

    public State state
    {
        get => new(_a, _b, _c, _d);
        set
        {
            _a = value.a;
            _b = value.b;
            _c = value.c;
            _d = value.d;
        }
    }

    public float value => (Next() >> 8) / 16777215f;

    /// <summary>A random point in the disc of radius 1, evenly distributed.</summary>
    public Vector2 insideDisc
    {
        get
        {
            float radius = MathF.Sqrt(value);
            var (sin, cos) = MathF.SinCos(value * MathF.Tau);
            return new Vector2(cos, sin) * radius;
        }
    }

    public void Seed(int seed)
    {
        // SplitMix32 spreads neighbouring seeds far apart.
        uint x = (uint)seed;
        _a = Spread(ref x);
        _b = Spread(ref x);
        _c = Spread(ref x);
        _d = Spread(ref x);
    }

    public int Range(int min, int max)
    {
        if (max <= min)
            return min;
        uint span = (uint)((long)max - min);
        return (int)(min + (long)((ulong)Next() * span >> 32));
    }

    public float Range(float min, float max) => min + (max - min) * value;

    public uint Next()
    {
        uint result = uint.RotateLeft(_b * 5, 7) * 9;
        uint shifted = _b << 9;
        _c ^= _a;
        _d ^= _b;
        _b ^= _c;
        _a ^= _d;
        _c ^= shifted;
        _d = uint.RotateLeft(_d, 11);
        return result;
    }

    private static uint Spread(ref uint x)
    {
        uint z = x += 0x9E3779B9;
        z = (z ^ (z >> 16)) * 0x85EBCA6B;
        z = (z ^ (z >> 13)) * 0xC2B2AE35;
        return z ^ (z >> 16);
    }
}
