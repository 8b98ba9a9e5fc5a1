namespace Grimsquad.Platform;

/// <summary>A sound that a recipe makes. It can't be heard until it is made.</summary>
public sealed class AudioClip
{
    // Voices interpolate between four frames. Those beyond an end of the clip come from its other end, as a loop needs them.
    internal const int Before = 1, After = 2;

    private readonly Func<Wave[]> _recipe;
    private readonly Lock _making = new();
    private volatile short[]? _samples;

    public AudioClip(string name, Func<Wave> recipe) : this(name, () => [recipe()])
    {
    }

    /// <summary>The recipe returns one wave for both ears, or one for the left and one for the right.</summary>
    public AudioClip(string name, Func<Wave[]> recipe) => (this.name, _recipe) = (name, recipe);

    public string name { get; }
    public bool isReady => _samples != null;

    /// <summary>The number of equal parts of a piece of music. It can begin with any of them.</summary>
    public int parts { get; init; } = 1;

    public int channels { get; private set; }

    /// <summary>In seconds; 0 until it is made.</summary>
    public float length => (float)frames / AudioMixer.Rate;

    internal int frames { get; private set; }
    internal bool isAskedFor;

    /// <summary>Values from -32768 to 32767; a stereo clip alternates between left and right. Empty until the clip is made.</summary>
    public ReadOnlySpan<short> samples => _samples.AsSpan().Slice(_samples == null ? 0 : Before * channels, frames * channels);

    /// <summary>The samples with <see cref="Before"/> frames before the beginning and <see cref="After"/> frames after the end.</summary>
    internal ReadOnlySpan<short> surroundedSamples => _samples;

    /// <summary>Runs the recipe, unless the clip is made already. Any thread may call this.</summary>
    public void Make()
    {
        lock (_making)
        {
            if (_samples != null)
                return;
            Synthesiser.Seed(name);
            var waves = _recipe();
            (channels, frames) = (waves.Length, waves[0].length);
            _samples = Weave(waves);
        }
    }

    public override string ToString() => name;

    private static short[] Weave(Wave[] waves)
    {
        int count = waves[0].length;
        var woven = new short[(count + Before + After) * waves.Length];
        for (int i = 0; i < woven.Length; i++)
        {
            int frame = i / waves.Length - Before;
            float value = count == 0 ? 0 : waves[i % waves.Length].samples[(frame + count) % count];
            woven[i] = (short)Math.Clamp(MathF.Round(value * short.MaxValue), short.MinValue, short.MaxValue);
        }
        return woven;
    }
}
