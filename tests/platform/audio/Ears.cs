namespace Grimsquad.Tests.Audio;

/// <summary>Listens to the mixer while the world runs.</summary>
internal sealed class Ears : IDisposable
{
    private const int Frame = AudioMixer.Rate / 60;

    private readonly float[] _heard = new float[Frame * 2];

    public Ears() => AudioMixer.isHeard = true;

    /// <summary>The loudest sample of the last frame, in each ear.</summary>
    public float left { get; private set; }
    public float right { get; private set; }

    /// <summary>The loudest sample so far.</summary>
    public float loudest { get; private set; }

    /// <summary>The largest step from one sample to the next.</summary>
    public float click { get; set; }

    private float _last;

    public void Dispose() => AudioMixer.isHeard = false;

    public void Listen(float seconds = 0.1f)
    {
        for (int i = 0; i < seconds * 60; i++)
        {
            World.Frame(1 / 60f);
            AudioMixer.Mix(_heard);
            (left, right) = (0, 0);
            for (int at = 0; at < _heard.Length; at += 2)
            {
                left = MathF.Max(left, MathF.Abs(_heard[at]));
                right = MathF.Max(right, MathF.Abs(_heard[at + 1]));
                click = MathF.Max(click, MathF.Abs(_heard[at] - _last));
                _last = _heard[at];
            }
            loudest = MathF.Max(loudest, MathF.Max(left, right));
        }
    }
}
