using System.Diagnostics;

namespace Grimsquad.Platform;

/// <summary>
/// Adds up all sounds. Its faders have names, and are in decibels: 0 leaves the sound as it is, -80 is silence.
/// A sound device or a recorder takes the sum by <see cref="Mix"/>.
/// </summary>
public static class AudioMixer
{
    /// <summary>Samples a second, for each ear.</summary>
    public const int Rate = 48000;

    /// <summary>The mixer works in blocks of this many samples for each ear.</summary>
    internal const int Block = 128;

    /// <summary>Seconds after which a device that takes no sound counts as gone.</summary>
    private const float DeviceTimeout = 1;

    /// <summary>The longest time in seconds by which a sound waits for its place in what a device takes.</summary>
    private const double LongestWait = 0.03;

    internal static readonly Lock Gate = new();

    private static readonly Dictionary<string, float> Faders = [];
    private static readonly List<AudioGroup> Groups = [];
    private static readonly AudioGroup Ungrouped = new("Ungrouped");
    private static readonly Limiter Limiter = new();
    private static readonly float[] Sum = new float[Block * 2];
    private static int _takenCount = Sum.Length;
    private static float _secondsIdle;

    /// <summary>When a device last took sound; 0 for none.</summary>
    private static long _takenAt;

    /// <summary>Whether a device or a recorder takes the sum. If not, sounds pass unheard with the world's time.</summary>
    public static bool isHeard { get; set; }

    public static float Get(string fader) => Faders.GetValueOrDefault(fader);
    public static void Set(string fader, float decibels) => Faders[fader] = decibels;

    /// <summary>Converts decibels to the factor that a sound is multiplied by.</summary>
    public static float ToGain(float decibels) => decibels <= -80 ? 0 : MathF.Pow(10, decibels / 20);

    /// <summary>
    /// Fills the buffer with the next samples, alternating between left and right, from -1 to 1. Any thread may call this, but only one
    /// at a time.
    /// </summary>
    public static void Mix(Span<float> stereo)
    {
        while (stereo.Length > 0)
        {
            if (_takenCount == Sum.Length)
                MixBlock();
            int count = Math.Min(stereo.Length, Sum.Length - _takenCount);
            Sum.AsSpan(_takenCount, count).CopyTo(stereo);
            stereo = stereo[count..];
            _takenCount += count;
        }
    }

    /// <summary>
    /// As <see cref="Mix"/>, for a device, which takes much at once and then nothing for a while. Sounds that start in between keep their
    /// distance. Otherwise all would start with what it takes next, and the shots of a fast gun would stumble.
    /// </summary>
    public static void MixLive(Span<float> stereo)
    {
        Mix(stereo);
        Volatile.Write(ref _takenAt, Stopwatch.GetTimestamp());
    }

    /// <summary>The number of blocks before the place of a sound that starts now.</summary>
    internal static int blocksToWait
    {
        get
        {
            long takenAt = Volatile.Read(ref _takenAt);
            return takenAt == 0 ? 0 : (int)(Math.Min(Stopwatch.GetElapsedTime(takenAt).TotalSeconds, LongestWait) * Rate / Block);
        }
    }

    internal static void Add(AudioGroup group)
    {
        lock (Gate)
            Groups.Add(group);
    }

    internal static AudioGroup GroupOf(AudioSource source) => source.group ?? Ungrouped;

    /// <summary>Updates all sounds after a frame of the world.</summary>
    internal static void Step(float seconds)
    {
        lock (Gate)
        {
            foreach (var group in Groups)
                group.ReadFaders();
            Voices.Follow();
            _secondsIdle += seconds;
            if (!isHeard || _secondsIdle > DeviceTimeout)
                Voices.Skip(seconds);
        }
    }

    internal static void Clear()
    {
        lock (Gate)
        {
            Voices.Clear();
            Faders.Clear();
            foreach (var group in Groups)
                group.Reset();
            Limiter.Reset();
            _takenCount = Sum.Length;
            _secondsIdle = 0;
            _takenAt = 0;
            AudioListener.volume = 1;
        }
    }

    private static void MixBlock()
    {
        Sum.AsSpan().Clear();
        lock (Gate)
        {
            Voices.Mix();
            foreach (var group in Groups)
                group.AddTo(Sum);
            Limiter.Apply(Sum);
            _secondsIdle = 0;
        }
        _takenCount = 0;
    }
}
