namespace Grimsquad.Desktop.Drawing;

/// <summary>The pictures that cameras draw for the interface, each with a draft that is smoothed into it.</summary>
internal sealed class TargetPictures : IDisposable
{
    private const int FramesBetweenSweeps = 600;

    private readonly List<Entry> _entries = [];

    private sealed record Entry(WeakReference<RenderTarget> target, Picture draft, Picture final) : IDisposable
    {
        public void Dispose()
        {
            draft.Dispose();
            final.Dispose();
        }
    }

    public (Picture draft, Picture final) Of(RenderTarget target)
    {
        foreach (var (known, draft, final) in _entries)
        {
            if (known.TryGetTarget(out var holder) && holder == target)
                return (draft, final);
        }
        var added = new Entry(new WeakReference<RenderTarget>(target), new Picture(target.width, target.height, true), new Picture(target.width, target.height, false));
        _entries.Add(added);
        target.texture = added.final.texture;
        return (added.draft, added.final);
    }

    /// <summary>Lets go, now and then, of pictures that nobody holds any more.</summary>
    public void Sweep()
    {
        if (Time.frame % FramesBetweenSweeps != 0)
            return;
        for (int i = _entries.Count - 1; i >= 0; i--)
        {
            if (_entries[i].target.TryGetTarget(out _))
                continue;
            _entries[i].Dispose();
            _entries.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        foreach (var entry in _entries)
            entry.Dispose();
    }
}
