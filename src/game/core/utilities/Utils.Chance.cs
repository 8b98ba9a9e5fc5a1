namespace Grimsquad.Core;

public static partial class Utils
{
    private static uint _randSeed;

    // A separate generator for reproducible sequences, independent of the fight's random numbers

    public static void setRandomSeed(uint seed) => _randSeed = seed;

    /// <summary>The generator's state, for restoring it later.</summary>
    public static uint getRandomSeed() => _randSeed;

    /// <summary>A whole number from 0 up to, but not including, a limit.</summary>
    public static int random(int range)
    {
        if (_randSeed == 0)
            _randSeed = (uint)(long)(Time.realNow * 12345);
        _randSeed = _randSeed * 1103515245 + 12345;
        return (int)(_randSeed & 0x7FFFFFFF) % range;
    }

    /// <summary>A number from 0 to a limit, both included.</summary>
    public static float random(float range) => (float)random(int.MaxValue) * (1f / 2147483648f) * range;

    [ExternalOnly] public static float random(float min, float max) => random(max - min) + min;

    // Choices with the simulation's random numbers

    /// <summary>Draws an index according to the weights; 0 if no weight is positive.</summary>
    [ExternalOnly]
    public static int WeightedRandom(IReadOnlyList<int> weights)
    {
        int left = Chance.Range(0, weights.Sum());
        for (int i = 0; i < weights.Count; i++)
        {
            if (left < weights[i])
                return i;
            left -= weights[i];
        }
        return 0;
    }

    /// <inheritdoc cref="WeightedRandom"/>
    public static int PickRandomIndex(IReadOnlyList<float> frequencies)
    {
        float drawn = Chance.Range(0, frequencies.Sum());
        float sum = 0;
        for (int i = 0; i < frequencies.Count; i++)
        {
            if (frequencies[i] <= 0)
                continue;
            sum += frequencies[i];
            if (drawn <= sum)
                return i;
        }
        return 0;
    }

    public static void Shuffle<T>(IList<T> list)
    {
        for (int i = list.Count - 1; i > 0; i--)
        {
            int other = Chance.Range(0, i + 1);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    /// <summary>A hash that is the same in every run and on every device. Maps use it as their seed.</summary>
    public static int getStableHash(string text)
    {
        uint even = 5381, odd = 5381;
        for (int i = 0; i < text.Length && text[i] != '\0'; i++)
        {
            if (i % 2 == 0)
                even = even * 33 ^ text[i];
            else
                odd = odd * 33 ^ text[i];
        }
        return (int)(even + odd * 1566083941);
    }
}
