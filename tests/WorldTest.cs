namespace Grimsquad.Tests;

/// <summary>A test that runs in a world of its own. Whatever is logged as an error fails it, but for a publisher who is silent.</summary>
public abstract class WorldTest : IDisposable
{
    protected readonly List<string> errors = [];

    protected WorldTest()
    {
        World.Reset();
        Log.written += Collect;
    }

    public virtual void Dispose()
    {
        Log.written -= Collect;
        World.Reset();
        Assert.Empty(errors);
        GC.SuppressFinalize(this);
    }

    protected static void RunFrames(int count, float seconds = 1 / 60f)
    {
        for (int i = 0; i < count; i++)
            World.Frame(seconds);
    }

    protected static void RunSeconds(float seconds) => RunFrames((int)MathF.Round(seconds * 60));

    private void Collect(LogLevel level, string text)
    {
        if (level == LogLevel.Error && !text.Contains("can't be reached: ") && text is not ("GetLinkAdTag error" or "SyncLoad error!" or "SyncSave error!"))
            errors.Add(text);
    }
}
