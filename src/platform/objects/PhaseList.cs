/*
 * Calls one update method on a list of components sorted by order. Add only queues and Remove only
 * leaves a gap, so _running keeps its indexes while a run goes through it; Merge applies both at
 * the start of the next run. The slot of a component ties it to the list: 0 or more is its index
 * in _running, -1 means unlisted, and -2 - n is place n in _joining.
 */
namespace Grimsquad.Platform;

/// <summary>
/// The components that run in one phase of a frame, by order. Components added or removed during a run count from the next run.
/// </summary>
internal sealed class PhaseList(Phase phase)
{
    private readonly List<Component?> _running = new(8192);
    private readonly List<Component> _joining = [];
    private readonly int _phase = (int)phase;
    private bool _hasGaps;

    public void Add(Component component)
    {
        component.slots[_phase] = -2 - _joining.Count;
        _joining.Add(component);
    }

    public void Remove(Component component)
    {
        int slot = component.slots[_phase];
        component.slots[_phase] = -1;
        if (slot < 0)
            return; // still being added, or never listed: Merge skips it by its slot
        // If its turn in the current run has not come yet, the component is already skipped there.
        _running[slot] = null;
        _hasGaps = true;
    }

    public void Run()
    {
        Merge();
        int next = 0;
        while (next < _running.Count)
        {
            try
            {
                switch ((Phase)_phase)
                {
                    case Phase.Fixed: RunFixed(ref next); break;
                    case Phase.Update: RunUpdate(ref next); break;
                    case Phase.Late: RunLate(ref next); break;
                }
            }
            catch (Exception exception)
            {
                // The index has moved on, so next - 1 is the component that threw. The entry is
                // null if it disabled itself first, and the log then names no source.
                Log.Exception(exception, _running[next - 1]);
            }
        }
    }

    public void Clear()
    {
        _running.Clear();
        _joining.Clear();
        _hasGaps = false;
    }

    // The index advances before each call, so that a run continues after a component that threw.
    private void RunFixed(ref int next)
    {
        while (next < _running.Count)
        {
            // Components are listed when enabled, which can be before their Start; until then they
            // are passed over.
            if (_running[next++] is { hasStarted: true } component)
                component.FixedUpdate();
        }
    }

    private void RunUpdate(ref int next)
    {
        while (next < _running.Count)
        {
            if (_running[next++] is { hasStarted: true } component)
                component.Update();
        }
    }

    private void RunLate(ref int next)
    {
        while (next < _running.Count)
        {
            if (_running[next++] is { hasStarted: true } component)
                component.LateUpdate();
        }
    }

    private void Merge()
    {
        if (!_hasGaps && _joining.Count == 0)
            return;
        if (_hasGaps)
        {
            _running.RemoveAll(static component => component == null);
            _hasGaps = false;
        }
        for (int i = 0; i < _joining.Count; i++)
        {
            var component = _joining[i];
            // Skips what was removed or queued again. Added at place 0, removed and added at place
            // 1, a component has slot -3: entry 0 expects -2 and is skipped, entry 1 is taken.
            if (component.slots[_phase] != -2 - i)
                continue;
            // Searches from the end and stops behind equal orders, so that these run in the
            // sequence in which they joined.
            int at = _running.Count;
            while (at > 0 && _running[at - 1]!.kind.order > component.kind.order)
                at--;
            _running.Insert(at, component);
        }
        _joining.Clear();
        for (int i = 0; i < _running.Count; i++)
            _running[i]!.slots[_phase] = i;
    }
}
