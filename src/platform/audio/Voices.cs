namespace Grimsquad.Platform;

/// <summary>The voices that can sound at once. When all are taken, a new sound replaces the quietest.</summary>
internal static class Voices
{
    public const int Most = 64;

    private static readonly Voice[] All = [.. Enumerable.Range(0, Most).Select(_ => new Voice())];

    public static Playback Start(AudioSource source, AudioClip clip, bool isOwn)
    {
        ClipMaker.Ask(clip);
        // Until a clip is made, only loops wait for it: a short sound that comes late is worse than none.
        if (!clip.isReady && !(isOwn && source.loop))
            return default;
        lock (AudioMixer.Gate)
        {
            float loudness = source.mute ? 0 : source.volume * Hearing.From(source).loudness;
            var voice = Free(loudness);
            return voice == null ? default : new Playback(voice, voice.Begin(source, clip, isOwn));
        }
    }

    public static void Follow()
    {
        foreach (var voice in All)
            voice.Follow();
    }

    public static void Skip(float seconds)
    {
        foreach (var voice in All)
            voice.Skip(seconds);
    }

    public static void Mix()
    {
        foreach (var voice in All)
            voice.Mix();
    }

    public static void Clear()
    {
        foreach (var voice in All)
            voice.End();
    }

    private static Voice? Free(float loudness)
    {
        Voice? quietest = null;
        foreach (var voice in All)
        {
            if (!voice.isPlaying)
                return voice;
            if (!voice.loops && voice.loudness < (quietest?.loudness ?? loudness))
                quietest = voice;
        }
        return quietest;
    }
}

/// <summary>One playing of a clip. The ticket tells whether its voice plays something else by now.</summary>
internal readonly record struct Playback(Voice? voice, int ticket)
{
    public bool isPlaying => voice != null && voice.ticket == ticket && voice.isPlaying;

    public void Stop()
    {
        if (voice == null)
            return;
        lock (AudioMixer.Gate)
        {
            if (isPlaying)
                voice.FadeOut();
        }
    }
}

/// <summary>A source's volume in each ear.</summary>
internal readonly record struct Hearing(float left, float right)
{
    public float loudness => MathF.Max(left, right);

    public static Hearing From(AudioSource source)
    {
        if (!source.isSpatial || !AudioListener.current.IsAlive())
            return new Hearing(1, 1);
        var ears = AudioListener.current.transform;
        var way = source.transform.position - ears.position;
        float distance = way.Length();
        float level = MathF.Max(0, source.rollOff.Evaluate(distance));
        if (distance < 1e-3f)
            return new Hearing(level, level);
        var right = Camera.main?.transform.right ?? ears.right;
        float side = Vector3.Dot(way / distance, right) * source.spatialBlend.Evaluate(distance);
        // Power stays constant, and the far ear always hears a little.
        var (sin, cos) = MathF.SinCos((1 + side * 0.85f) * MathF.PI / 4);
        return new Hearing(level * cos * MathF.Sqrt(2), level * sin * MathF.Sqrt(2));
    }
}
