namespace Grimsquad.Platform;

/// <summary>Makes clips on threads of its own, in the order in which they were asked for. While no sound is heard it makes none.</summary>
public static class ClipMaker
{
    private static readonly int MostWorkers = Math.Clamp(Environment.ProcessorCount / 2, 1, 4);
    private static readonly Queue<AudioClip> Wanted = [];
    private static int _workers;

    /// <summary>Whether the game waits for each clip, so that a recording misses none.</summary>
    public static bool isWaitedFor { get; set; }

    public static void Ask(AudioClip clip)
    {
        if (clip.isAskedFor || !AudioMixer.isHeard)
            return;
        clip.isAskedFor = true;
        if (isWaitedFor)
        {
            clip.Make();
            return;
        }
        lock (Wanted)
        {
            Wanted.Enqueue(clip);
            if (_workers == MostWorkers)
                return;
            _workers++;
        }
        new Thread(Work) { Name = "Clips", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
    }

    private static void Work()
    {
        while (Next() is { } clip)
            clip.Make();
    }

    private static AudioClip? Next()
    {
        lock (Wanted)
        {
            if (Wanted.TryDequeue(out var clip))
                return clip;
            _workers--;
            return null;
        }
    }
}
