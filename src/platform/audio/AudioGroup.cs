namespace Grimsquad.Platform;

/// <summary>Sounds that are turned up and down together, by the mixer's faders with the given names.</summary>
public sealed class AudioGroup
{
    // How fast it notices that it got louder or softer, and how fast it answers, as shares of the way in a block.
    private const float Rise = 0.35f, Fall = 0.012f, Haste = 0.25f;

    /// <summary>So loud, a group has all the room that others make for it.</summary>
    private const float Loud = 0.125f;

    /// <summary>However many there are, together they get hardly louder than this; 1 is as loud as anything can be.</summary>
    public float most = 1;

    /// <summary>While that group sounds, this one is quieter.</summary>
    public AudioGroup? yieldsTo;

    /// <summary>How much of it is left then.</summary>
    public float yielding = 0.5f;

    private readonly string[] _faders;
    private readonly float[] _sum = new float[AudioMixer.Block * 2];
    private bool _isSilent = true;
    private float _faderGain = 1, _gain = 1, _loudness;

    public AudioGroup(string name, params string[] faders)
    {
        (this.name, _faders) = (name, faders);
        AudioMixer.Add(this);
    }

    public string name { get; }

    public override string ToString() => name;

    /// <summary>Where voices add themselves.</summary>
    internal Span<float> Open()
    {
        _isSilent = false;
        return _sum;
    }

    internal void ReadFaders()
    {
        float decibels = 0;
        foreach (string fader in _faders)
            decibels += AudioMixer.Get(fader);
        _faderGain = AudioMixer.ToGain(decibels) * AudioListener.volume;
    }

    internal void AddTo(Span<float> all)
    {
        float loudness = _isSilent ? 0 : Loudness();
        _loudness += (loudness - _loudness) * (loudness > _loudness ? Rise : Fall);
        float wanted = _faderGain * MathF.Min(1, most / MathF.Max(_loudness, 1e-6f));
        if (yieldsTo != null)
            wanted *= 1 - (1 - yielding) * MathF.Min(1, yieldsTo._loudness / Loud);

        if (_isSilent)
        {
            _gain = wanted;
            return;
        }
        float step = (wanted - _gain) * Haste / AudioMixer.Block;
        for (int i = 0; i < all.Length; i += 2)
        {
            _gain += step;
            all[i] += _sum[i] * _gain;
            all[i + 1] += _sum[i + 1] * _gain;
        }
        _sum.AsSpan().Clear();
        _isSilent = true;
    }

    private float Loudness()
    {
        float squares = 0;
        foreach (float sample in _sum)
            squares += sample * sample;
        return MathF.Sqrt(squares / _sum.Length);
    }
}
