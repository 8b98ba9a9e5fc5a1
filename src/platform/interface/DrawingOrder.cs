/*
 * Flattens the trees of the root canvases into one list of graphics, each with the state it
 * inherits, and answers painting, measuring and pointer queries from that list. Collect fits each
 * root canvas, arranges layouts on the way down, fills the entries and then has Sort group them
 * into runs by canvas order. Paint goes through the runs upwards and Hit downwards, so the pointer
 * finds what was drawn last. The list is a snapshot that lasts until the next Collect or Clear, so
 * its readers check again whether a graphic is still running.
 */
using System.Runtime.InteropServices;

namespace Grimsquad.Platform;

/// <summary>Everything that the canvases show, from bottom to top.</summary>
internal sealed class DrawingOrder
{
    /// <summary>The state that an element inherits from the objects above it in the tree.</summary>
    private readonly record struct Setting(int order, float scale, float alpha, Rect clip, bool takesPointer, bool blocksPointer,
        bool hasTextEdges = false);

    private readonly record struct Entry(Graphic graphic, Setting setting);

    /// <summary>Consecutive entries with the same drawing order.</summary>
    private readonly record struct Run(int order, int start, int end);

    /// <summary>
    /// In tree order, parents before their children. Sorting must leave this list alone, because
    /// the runs hold index ranges into it.
    /// </summary>
    private readonly List<Entry> _entries = [];

    /// <summary>Sorted from bottom to top.</summary>
    private readonly List<Run> _runs = [];

    /// <summary>Measures texts and icons without drawing them.</summary>
    private readonly Painter _measure = new();

    public void Collect(List<Canvas> canvases)
    {
        _entries.Clear();
        foreach (var canvas in canvases)
        {
            // Nested canvases are in the list too, but the walk through their root's tree reaches
            // them. Starting from them as well would list their graphics twice.
            if (!canvas.isRoot)
                continue;
            canvas.Fit();
            var window = new Rect(0, 0, Screen.width, Screen.height);
            // The pointer is off until the walk meets a canvas with a running PointerReceiver on
            // the same object.
            Collect((RectTransform)canvas.transform,
                new Setting(canvas.order, canvas.scale, 1, window, takesPointer: false, blocksPointer: true));
        }
        Sort();
    }

    public void Paint(Painter painter)
    {
        painter.Begin();
        foreach (var run in _runs)
        {
            foreach (ref readonly var entry in CollectionsMarshal.AsSpan(_entries)[run.start..run.end])
            {
                if (entry.setting.alpha <= 0 || !entry.graphic.isRunning)
                    continue;
                // Caught for each graphic, so that one failing Draw is logged while the others are
                // still drawn and End is still reached.
                try
                {
                    painter.Enter(entry.graphic.rectTransform, entry.setting.scale, entry.setting.alpha, entry.setting.clip);
                    painter.hasTextEdges = entry.setting.hasTextEdges;
                    entry.graphic.Draw(painter);
                }
                catch (Exception exception)
                {
                    Log.Exception(exception, entry.graphic);
                }
            }
        }
        painter.End();
    }

    /// <summary>Adds the screen areas of all texts and icons of an object and its children.</summary>
    public void FindSigns(Transform within, List<Rect> into)
    {
        _measure.Begin();
        _measure.signs = into;
        foreach (ref readonly var entry in CollectionsMarshal.AsSpan(_entries))
        {
            if (entry.setting.alpha <= 0 || !entry.graphic.isRunning || !entry.graphic.transform.IsWithin(within))
                continue;
            _measure.Enter(entry.graphic.rectTransform, entry.setting.scale, entry.setting.alpha, entry.setting.clip);
            entry.graphic.Draw(_measure);
        }
    }

    /// <summary>
    /// Searches from top to bottom and returns the first match, or null if nothing takes the
    /// pointer there. Alpha plays no part, so a fully transparent graphic can still be hit.
    /// </summary>
    public Graphic? Hit(Vector2 point)
    {
        for (int run = _runs.Count - 1; run >= 0; run--)
        {
            var entries = CollectionsMarshal.AsSpan(_entries)[_runs[run].start.._runs[run].end];
            for (int i = entries.Length - 1; i >= 0; i--)
            {
                ref readonly var entry = ref entries[i];
                if (!entry.setting.takesPointer || !entry.setting.blocksPointer || !entry.setting.clip.Contains(point))
                    continue;
                var graphic = entry.graphic;
                if (!graphic.isRunning || !graphic.takesPointer && graphic.Get<Selectable>() == null)
                    continue;
                // The test runs in the graphic's own space, so rotation and scale are respected.
                // If the matrix can't be inverted, FromScreen returns NaN, which no rectangle
                // contains.
                var inside = graphic.rectTransform.FromScreen(point);
                if (graphic.rectTransform.rect.Contains(inside) && graphic.Covers(inside))
                    return graphic;
            }
        }
        return null;
    }

    /// <summary>Whether something unrelated covers a control, such as the dimmed background of a popup.</summary>
    public bool IsCovered(Selectable control)
    {
        var transform = control.transform;
        var point = control.rectTransform.screenRect.center;
        var view = transform;
        if (control.sceneObject.GetInParents<Mask>() is { } mask)
        {
            // A control that is scrolled out of view doesn't count as covered; instead its scroll view is tested.
            view = mask.transform;
            var window = mask.rectTransform.screenRect;
            if (!window.Contains(point))
                point = window.center; // the edge of the view may be covered by something else
        }
        var hit = Hit(point);
        // A hit inside the view, such as a button's label, or on an object that holds the control,
        // such as its panel, doesn't cover it. No hit at all counts as covered.
        return hit == null || !(hit.transform.IsWithin(view) || transform.IsWithin(hit.transform));
    }

    public void Clear()
    {
        _entries.Clear();
        _runs.Clear();
    }

    /// <summary>
    /// Adds an object and then its children, depth first. The setting is a value, so changes made
    /// here reach the descendants but not the siblings.
    /// </summary>
    private void Collect(RectTransform at, Setting setting)
    {
        // Has to come before the descent and before the mask's screenRect is read, as both rely on
        // final positions.
        Layouts.Arrange(at);
        bool isMasked = false, isCanvas = false, isReceiving = false;
        // State is gathered in a pass of its own, so the sequence of components on an object
        // doesn't matter: a Group listed after a graphic still fades it.
        foreach (var component in at.sceneObject.components)
        {
            if (!component.isRunning)
                continue;
            switch (component)
            {
                case Canvas canvas:
                    setting = setting with { order = canvas.order, hasTextEdges = setting.hasTextEdges || canvas.hasTextEdges };
                    isCanvas = true;
                    break;
                case PointerReceiver:
                    isReceiving = true;
                    break;
                case Group group:
                    // Alphas multiply, so a group at 0.5 inside another at 0.5 gives 0.25. Once an
                    // outer group lets the pointer through, an inner one can't block it again.
                    setting = setting with { alpha = setting.alpha * group.alpha, blocksPointer = setting.blocksPointer
                        && group.blocksPointer };
                    break;
                case Mask:
                    isMasked = true;
                    break;
            }
        }
        // Replaced rather than combined: a nested canvas decides for its own part of the tree,
        // whatever the outer canvas does.
        if (isCanvas)
            setting = setting with { takesPointer = isReceiving };
        foreach (var component in at.sceneObject.components)
        {
            if (!component.kind.isGraphic || !component.isRunning)
                continue;
            _entries.Add(new Entry((Graphic)component, setting));
        }
        // Narrowed only after the object's own graphics were added, so a mask clips its children
        // but not itself. Nested masks leave the intersection of their areas.
        if (isMasked)
            setting = setting with { clip = setting.clip.And(at.screenRect) };
        foreach (var child in at)
        {
            // Skipping a child leaves out its whole subtree, also where a plain Transform has
            // interface objects below it.
            if (child.sceneObject.activeInHierarchy && child is RectTransform inside)
                Collect(inside, setting);
        }
    }

    /// <summary>Sorts the few runs instead of the many entries. Runs of equal order stay in sequence.</summary>
    private void Sort()
    {
        _runs.Clear();
        var entries = CollectionsMarshal.AsSpan(_entries);
        for (int start = 0, end; start < entries.Length; start = end)
        {
            int order = entries[start].setting.order, at = _runs.Count;
            for (end = start + 1; end < entries.Length && entries[end].setting.order == order; end++)
            {
            }
            // Stepping back only over higher orders keeps equal ones in sequence. Entries with the
            // orders 0, 0, 5, 0 give the runs 0..2, 2..3 and 3..4; the last one moves before the
            // run of order 5 but stays after the first.
            while (at > 0 && _runs[at - 1].order > order)
                at--;
            _runs.Insert(at, new Run(order, start, end));
        }
    }
}
