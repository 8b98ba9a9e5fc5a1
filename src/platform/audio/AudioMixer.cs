namespace Grimsquad.Platform;

/// <summary>
/// Adds up everything that sounds. Faders have names, and are in decibels: 0 leaves the sound as it is, -80 is silence.
/// Whoever has ears for it, a device or a file, takes the sum by <see cref="Mix"/>.
/// </summary>
public static class AudioMixer
{
    /// <summary>Samples in a second, for each ear.</summary>
    public const int Rate = 48000;

    /// <summary>It is worked out in steps of so many.</summary>
    internal const int Block = 128;

    /// <summary>A device that has taken nothing for so long is gone, or the computer has lost it. In seconds.</summary>
    private const float Patience = 1;

    internal static readonly Lock Gate = new();

    private static readonly Dictionary<string, float> Faders = [];
    private static readonly List<AudioGroup> Groups = [];
    private static readonly AudioGroup Ungrouped = new("Ungrouped");
    private static readonly Limiter Limiter = new();
    private static readonly float[] Sum = new float[Block * 2];
    private static int _taken = Sum.Length;
    private static float _untakenFor;

    /// <summary>Somebody takes the sum. While nobody does, sounds pass unheard with the world's time.</summary>
    public static bool isHeard { get; set; }

    public static float Get(string fader) => Faders.GetValueOrDefault(fader);
    public static void Set(string fader, float decibels) => Faders[fader] = decibels;

    /// <summary>What a sound is multiplied by.</summary>
    public static float ToGain(float decibels) => decibels <= -80 ? 0 : MathF.Pow(10, decibels / 20);

    /// <summary>Goes on from where it was last taken: left and right by turns, never beyond -1 and 1. Any one thread may.</summary>
    public static void Mix(Span<float> stereo)
    {
        while (stereo.Length > 0)
        {
            if (_taken == Sum.Length)
                MixBlock();
            int count = Math.Min(stereo.Length, Sum.Length - _taken);
            Sum.AsSpan(_taken, count).CopyTo(stereo);
            stereo = stereo[count..];
            _taken += count;
        }
    }

    internal static void Add(AudioGroup group)
    {
        lock (Gate)
            Groups.Add(group);
    }

    internal static AudioGroup GroupOf(AudioSource source) => source.group ?? Ungrouped;

    /// <summary>Lets what sounds follow the world.</summary>
    internal static void Step(float seconds)
    {
        lock (Gate)
        {
            foreach (var group in Groups)
                group.ReadFaders();
            Voices.Follow();
            _untakenFor += seconds;
            if (!isHeard || _untakenFor > Patience)
                Voices.Skip(seconds);
        }
    }

    internal static void Clear()
    {
        lock (Gate)
        {
            Voices.Clear();
            Faders.Clear();
            Limiter.Reset();
            _taken = Sum.Length;
            _untakenFor = 0;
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
            _untakenFor = 0;
        }
        _taken = 0;
    }
}
