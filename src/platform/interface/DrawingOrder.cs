using System.Runtime.InteropServices;

namespace Grimsquad.Platform;

/// <summary>What all canvases show, from the lowest to the topmost.</summary>
internal sealed class DrawingOrder
{
    /// <summary>How things stand at a point of the tree, by what is set above it.</summary>
    private readonly record struct Setting(int order, float scale, float alpha, Rect clip, bool takesPointer, bool blocksPointer);

    private readonly record struct Entry(Graphic graphic, Setting setting);

    private readonly List<Entry> _entries = [];
    private bool _isSorted;

    public void Collect(List<Canvas> canvases)
    {
        _entries.Clear();
        _isSorted = true;
        foreach (var canvas in canvases)
        {
            if (!canvas.isRoot)
                continue;
            canvas.Fit();
            Collect((RectTransform)canvas.transform, new Setting(canvas.order, canvas.scale, 1, new Rect(0, 0, Screen.width, Screen.height), false, true));
        }
        if (!_isSorted)
            Sort();
    }

    public void Paint(Painter painter)
    {
        painter.Begin();
        foreach (ref readonly var entry in CollectionsMarshal.AsSpan(_entries))
        {
            if (entry.setting.alpha <= 0 || !entry.graphic.isRunning)
                continue;
            try
            {
                painter.Stand(entry.graphic.rectTransform, entry.setting.scale, entry.setting.alpha, entry.setting.clip);
                entry.graphic.Draw(painter);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, entry.graphic);
            }
        }
        painter.End();
    }

    public Graphic? Hit(Vector2 point)
    {
        for (int i = _entries.Count - 1; i >= 0; i--)
        {
            var (graphic, setting) = _entries[i];
            if (!setting.takesPointer || !setting.blocksPointer || !graphic.isRunning || !setting.clip.Contains(point))
                continue;
            if (!graphic.takesPointer && graphic.Get<Selectable>() == null)
                continue;
            var inside = graphic.rectTransform.FromScreen(point);
            if (graphic.rectTransform.rect.Contains(inside) && graphic.Covers(inside))
                return graphic;
        }
        return null;
    }

    /// <summary>Whether something foreign lies over a control, such as the dimmer of a popup.</summary>
    public bool IsCovered(Selectable control)
    {
        var transform = control.transform;
        var point = control.rectTransform.screenRect.center;
        var view = transform;
        if (control.sceneObject.GetInParents<Mask>() is { } mask)
        {
            // Scrolled out of view it isn't covered: then what counts is whether its view is.
            view = mask.transform;
            var window = mask.rectTransform.screenRect;
            if (!window.Contains(point))
                point = window.center; // its edge may lie under something else
        }
        var hit = Hit(point);
        return hit == null || !(IsWithin(hit.transform, view) || IsWithin(transform, hit.transform));
    }

    public void Clear() => _entries.Clear();

    private static bool IsWithin(Transform? inner, Transform outer)
    {
        for (; inner != null; inner = inner.parent)
        {
            if (inner == outer)
                return true;
        }
        return false;
    }

    private void Collect(RectTransform at, Setting setting)
    {
        Layouts.Arrange(at);
        bool isMasked = false, isCanvas = false, isReceiving = false;
        foreach (var component in at.sceneObject.components)
        {
            if (!component.isRunning)
                continue;
            switch (component)
            {
                case Canvas canvas:
                    setting = setting with { order = canvas.order };
                    isCanvas = true;
                    break;
                case PointerReceiver:
                    isReceiving = true;
                    break;
                case Group group:
                    float alpha = group.ignoresParents ? group.alpha : setting.alpha * group.alpha;
                    setting = setting with { alpha = alpha, blocksPointer = group.blocksPointer && (group.ignoresParents || setting.blocksPointer) };
                    break;
                case Mask:
                    isMasked = true;
                    break;
            }
        }
        if (isCanvas)
            setting = setting with { takesPointer = isReceiving };
        foreach (var component in at.sceneObject.components)
        {
            if (!component.kind.isGraphic || !component.isRunning)
                continue;
            _isSorted &= _entries.Count == 0 || _entries[^1].setting.order <= setting.order;
            _entries.Add(new Entry((Graphic)component, setting));
        }
        if (isMasked)
            setting = setting with { clip = setting.clip.And(at.screenRect) };
        foreach (var child in at)
        {
            if (child.sceneObject.activeInHierarchy && child is RectTransform inside)
                Collect(inside, setting);
        }
    }

    /// <summary>Moves up what stands too low. The rest keeps its order, and few canvases need it at a time.</summary>
    private void Sort()
    {
        var entries = CollectionsMarshal.AsSpan(_entries);
        for (int i = 1; i < entries.Length; i++)
        {
            int order = entries[i].setting.order, to = i;
            while (to > 0 && entries[to - 1].setting.order > order)
                to--;
            if (to == i)
                continue;
            var entry = entries[i];
            entries[to..i].CopyTo(entries[(to + 1)..]);
            entries[to] = entry;
        }
    }
}
