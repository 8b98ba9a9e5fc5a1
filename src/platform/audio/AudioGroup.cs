namespace Grimsquad.Platform;

/// <summary>Sounds whose volume changes together. The mixer's faders with the given names set it.</summary>
public sealed class AudioGroup
{
    // How far the measured loudness rises and falls in a block, and how far the gain follows, as shares of the difference.
    private const float RiseShare = 0.35f, FallShare = 0.012f, GainShare = 0.25f;

    /// <summary>The loudness (RMS) from which on others yield to a group as far as they can.</summary>
    private const float FullLoudness = 0.125f;

    /// <summary>The limit of the group's loudness (RMS, from 0 to 1), however many sounds it has.</summary>
    public float most = 1;

    /// <summary>This group gets quieter while the other one sounds, and while any group sounds that the other one yields to.</summary>
    public AudioGroup? yieldsTo;

    /// <summary>The share of its volume that this group keeps then.</summary>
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

    /// <summary>The share of its volume that the others leave it now.</summary>
    private float share => yieldsTo == null ? 1 : (1 - (1 - yielding) * MathF.Min(1, yieldsTo._loudness / FullLoudness)) * yieldsTo.share;

    public override string ToString() => name;

    /// <summary>The buffer to which voices add their samples.</summary>
    internal Span<float> Open()
    {
        _isSilent = false;
        return _sum;
    }

    internal void Reset()
    {
        _sum.AsSpan().Clear();
        _isSilent = true;
        _faderGain = 1;
        _gain = 1;
        _loudness = 0;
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
        _loudness += (loudness - _loudness) * (loudness > _loudness ? RiseShare : FallShare);
        float wanted = _faderGain * MathF.Min(1, most / MathF.Max(_loudness, 1e-6f)) * share;

        if (_isSilent)
        {
            _gain = wanted;
            return;
        }
        float step = (wanted - _gain) * GainShare / AudioMixer.Block;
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
