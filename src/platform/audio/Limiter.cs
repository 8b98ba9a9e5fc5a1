namespace Grimsquad.Platform;

/// <summary>
/// Keeps the sum below the most that a device can play. It delays the sound by a block, so that it can turn it down before a peak comes.
/// </summary>
internal sealed class Limiter
{
    private const float Most = 0.97f, Release = 0.02f;

    private readonly float[] _waiting = new float[AudioMixer.Block * 2];
    private float _allowed = 1, _gain = 1;

    public void Reset()
    {
        _waiting.AsSpan().Clear();
        _allowed = _gain = 1;
    }

    /// <summary>Replaces a block by the limited block before it.</summary>
    public void Apply(Span<float> block)
    {
        float peak = 0;
        foreach (float sample in block)
            peak = MathF.Max(peak, MathF.Abs(sample));
        float allowedNext = peak > Most ? Most / peak : 1;
        float next = MathF.Min(MathF.Min(_allowed, allowedNext), _gain + (1 - _gain) * Release);
        float step = (next - _gain) / AudioMixer.Block;
        for (int i = 0; i < block.Length; i++)
        {
            float gain = _gain + step * (i / 2 + 1);
            (block[i], _waiting[i]) = (_waiting[i] * gain, block[i]);
        }
        (_gain, _allowed) = (next, allowedNext);
    }
}
