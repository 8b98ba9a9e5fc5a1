namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// The pictures that cameras draw for the interface. Pictures of one size share a draft, which is smoothed into each of them.
/// </summary>
internal sealed class TargetPictures : IDisposable
{
    private const int FramesBetweenSweeps = 600;

    private readonly List<(WeakReference<RenderTarget> target, Picture picture)> _pictures = [];
    private readonly List<Draft> _drafts = [];

    private sealed record Draft(Picture picture)
    {
        public int usedAt;
    }

    /// <summary>Returns the picture that a camera draws into first. The next camera may draw over it.</summary>
    public Picture DraftOf(RenderTarget target)
    {
        foreach (var known in _drafts)
        {
            if (known.picture.width == target.width && known.picture.height == target.height)
            {
                known.usedAt = Time.frame;
                return known.picture;
            }
        }
        var added = new Draft(new Picture(target.width, target.height, hasDepth: true)) { usedAt = Time.frame };
        _drafts.Add(added);
        return added.picture;
    }

    /// <summary>Returns the finished picture, which the interface shows.</summary>
    public Picture Of(RenderTarget target)
    {
        foreach (var (known, picture) in _pictures)
        {
            if (known.TryGetTarget(out var holder) && holder == target)
                return picture;
        }
        var added = new Picture(target.width, target.height, hasDepth: false);
        _pictures.Add((new WeakReference<RenderTarget>(target), added));
        target.texture = added.texture;
        return added;
    }

    /// <summary>Now and then frees pictures that are no longer used, and drafts that haven't been used lately.</summary>
    public void Sweep()
    {
        if (Time.frame % FramesBetweenSweeps != 0)
            return;
        for (int i = _pictures.Count - 1; i >= 0; i--)
        {
            if (_pictures[i].target.TryGetTarget(out _))
                continue;
            _pictures[i].picture.Dispose();
            _pictures.RemoveAt(i);
        }
        for (int i = _drafts.Count - 1; i >= 0; i--)
        {
            if (Time.frame - _drafts[i].usedAt < FramesBetweenSweeps)
                continue;
            _drafts[i].picture.Dispose();
            _drafts.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        foreach (var (_, picture) in _pictures)
            picture.Dispose();
        foreach (var draft in _drafts)
            draft.picture.Dispose();
    }
}
