namespace Grimsquad.Platform;

/// <summary>A sound to play, made by a recipe. Until it is made it can't be heard.</summary>
public sealed class AudioClip
{
    // Voices look one sample back and two ahead. A clip that repeats finds there what comes next.
    internal const int Before = 1, After = 2;

    private readonly Func<Wave[]> _recipe;
    private readonly Lock _making = new();
    private volatile short[]? _samples;

    public AudioClip(string name, Func<Wave> recipe) : this(name, () => [recipe()])
    {
    }

    /// <summary>Makes a clip of one wave for both ears, or of one for each.</summary>
    public AudioClip(string name, Func<Wave[]> recipe) => (this.name, _recipe) = (name, recipe);

    public string name { get; }
    public bool isReady => _samples != null;
    public int channels { get; private set; }

    /// <summary>In seconds; 0 until it is made.</summary>
    public float length => (float)frames / AudioMixer.Rate;

    internal int frames { get; private set; }
    internal bool isAskedFor;
    /// <summary>From -32768 to 32767, for each ear by turns; none until it is made.</summary>
    public ReadOnlySpan<short> samples => _samples.AsSpan().Slice(_samples == null ? 0 : Before * channels, frames * channels);

    /// <summary>With what lies before the beginning and behind the end.</summary>
    internal ReadOnlySpan<short> surroundedSamples => _samples;

    /// <summary>Makes it, if nobody has yet. Any thread may.</summary>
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
