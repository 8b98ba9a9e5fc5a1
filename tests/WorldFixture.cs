using System.Runtime.CompilerServices;

namespace Grimsquad.Tests;

/// <summary>A test with a fresh world. Logged errors fail it, except those about a publisher that doesn't answer.</summary>
public abstract class WorldFixture : IDisposable
{
    /// <summary>
    /// Held during each frame. In the game the built-in publisher answers between two frames, so a test's server takes it for an answer.
    /// </summary>
    internal static readonly Lock Frame = new();

    protected readonly List<string> errors = [];

    protected WorldFixture()
    {
        World.Reset();
        Log.written += Collect;
    }

    public virtual void Dispose()
    {
        Log.written -= Collect;
        World.Reset();
        Utils.deviceClock = static () => DateTime.UtcNow;
        Overrides.Clear();
        Assert.Empty(errors);
        GC.SuppressFinalize(this);
    }

    /// <summary>Replaces a setting's default until the test ends.</summary>
    protected static void Set(string group, string name, object value) => Overrides.Set(group, name, value);

    /// <summary>Replaces several of them by those in a JSON text, by group and name.</summary>
    protected static void Set(string settings) => Overrides.Read(settings);

    protected static void RunFrames(int count, float seconds = 1 / 60f)
    {
        for (int i = 0; i < count; i++)
        {
            lock (Frame)
                World.Frame(seconds);
        }
    }

    protected static void RunSeconds(float seconds) => RunFrames((int)MathF.Round(seconds * 60));

    /// <summary>Runs frames until something happens in the game, however long its animations and pauses take.</summary>
    /// <param name="seconds">After these seconds, without time scale, the test fails.</param>
    protected static void PlayUntil(Func<bool> condition, float seconds = 60,
        [CallerArgumentExpression(nameof(condition))] string awaited = "")
    {
        for (int frames = (int)(seconds * 60); frames > 0 && !condition(); frames--)
            RunFrames(1);
        Assert.True(condition(), $"This didn't happen within {seconds} seconds: {awaited}");
    }

    /// <summary>Runs frames, with real time between them for what happens beside the frame, such as replies over a network.</summary>
    protected static void RunUntil(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string awaited = "")
    {
        long end = Environment.TickCount64 + 60_000;
        for (int i = 0; !condition() && Environment.TickCount64 < end; i++)
        {
            RunFrames(1);
            if (i > 10)
                Thread.Sleep(5);
        }
        Assert.True(condition(), $"This didn't happen within a minute: {awaited}");
    }

    private void Collect(LogLevel level, string text)
    {
        if (level == LogLevel.Error && !text.Contains("can't be reached: ")
            && text is not ("GetLinkAdTag error" or "SyncLoad error!" or "SyncSave error!"))
            errors.Add(text);
    }
}
