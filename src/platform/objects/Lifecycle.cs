/*
 * Takes components from asleep through awake and running to destroyed, and calls their handlers on
 * the way. Activate wakes and enables whole trees; Enable queues a component for RunStarts and
 * lists it in the phases that its kind overrides, which Run then calls. Doom only marks, and
 * SweepDoomed destroys later. Handlers may re-enter these methods, so the awake state, isRunning
 * and hasStarted are set before the handler they belong to, and loops check conditions again for
 * each component.
 */
using System.Runtime.InteropServices;

namespace Grimsquad.Platform;

internal enum Phase { Fixed, Update, Late }

/// <summary>Wakes, enables, starts, runs and destroys components in their order.</summary>
internal static class Lifecycle
{
    private static readonly PhaseList[] Phases = [new(Phase.Fixed), new(Phase.Update), new(Phase.Late)];
    /// <summary>
    /// A stack, because a handler can activate or deactivate another tree while an outer loop still
    /// reads its buffer.
    /// </summary>
    private static readonly Stack<List<Component>> Buffers = new();
    private static readonly List<Component> Doomed = [];
    private static readonly List<SceneObject> DoomedObjects = [];
    private static List<Component> _awaitingStart = [];
    private static List<Component> _starting = [];

    /// <summary>Sort keys: the order in the upper half, the position in the list in the lower half.</summary>
    private static long[] _places = new long[256];

    /// <summary>
    /// Wakes and enables the components of trees that have just become active. All are marked active first, so that they can find each
    /// other.
    /// </summary>
    public static void Activate(ReadOnlySpan<SceneObject> roots)
    {
        var components = RentBuffer();
        foreach (var root in roots)
            Collect(root, components);
        SortByOrder(components);
        foreach (var component in components)
        {
            // An earlier handler in this loop may have switched the object off or destroyed the
            // component.
            if (!component.sceneObject.activeInHierarchy || component.life == Component.Life.Destroyed)
                continue;
            Wake(component);
            // Awake may have cleared enabled or switched its object off; OnEnable then has to
            // wait.
            if (component.enabled && component.sceneObject.activeInHierarchy)
                Enable(component);
        }
        ReturnBuffer(components);
    }

    public static void Deactivate(SceneObject root)
    {
        var components = RentBuffer();
        // Marks the whole tree inactive before any handler runs. The components are then handled
        // in tree order, parents first, not sorted by their order.
        Silence(root, components);
        foreach (var component in components)
        {
            // An OnDisable may have activated the object again. Components not yet reached then
            // simply keep running.
            if (component.sceneObject.activeInHierarchy)
                continue;
            component.StopRoutines();
            Disable(component);
        }
        ReturnBuffer(components);
    }

    public static void Wake(Component component)
    {
        if (component.life != Component.Life.Asleep)
            return;
        component.life = Component.Life.Awake;
        Guard(component, static c => c.Awake());
    }

    public static void Enable(Component component)
    {
        if (component.isRunning || component.life != Component.Life.Awake)
            return;
        component.isRunning = true;
        // The flag keeps a component from being queued twice when it is switched off and on again
        // before RunStarts.
        if (!component.hasStarted && !component.isAwaitingStart)
        {
            component.isAwaitingStart = true;
            _awaitingStart.Add(component);
        }
        for (int phase = 0; phase < Phases.Length; phase++)
        {
            if (component.kind.runsIn[phase])
                Phases[phase].Add(component);
        }
        Guard(component, static c => c.OnEnable());
    }

    public static void Disable(Component component)
    {
        if (!component.isRunning)
            return;
        component.isRunning = false;
        for (int phase = 0; phase < Phases.Length; phase++)
            Phases[phase].Remove(component);
        Guard(component, static c => c.OnDisable());
    }

    /// <summary>Runs Start on everything enabled since the last call, including components that these starts add.</summary>
    public static void RunStarts()
    {
        // A Start that enables components fills _awaitingStart while _starting is being read,
        // hence two lists that are swapped until nothing is queued.
        while (_awaitingStart.Count > 0)
        {
            (_starting, _awaitingStart) = (_awaitingStart, _starting);
            // Pools create thousands of objects and switch them off at once. An object that is switched on again is queued anew.
            _starting.RemoveAll(static component =>
            {
                // Also clears the flag of those that are dropped, or Enable would never queue them
                // again.
                component.isAwaitingStart = component.isRunning;
                return !component.isRunning;
            });
            SortByOrder(_starting);
            foreach (var component in _starting)
            {
                // An earlier Start may have disabled this component. With the flag cleared first,
                // its next Enable queues it again.
                component.isAwaitingStart = false;
                if (!component.isRunning || component.hasStarted)
                    continue;
                // Set before the call, so a component whose Start throws still counts as started
                // and gets its updates.
                component.hasStarted = true;
                if (component.kind.hasStart)
                    Guard(component, static c => c.Start());
            }
            _starting.Clear();
        }
    }

    public static void Run(Phase phase) => Phases[(int)phase].Run();

    public static void Doom(Component component)
    {
        if (component.isDoomed || component.life == Component.Life.Destroyed)
            return;
        component.isDoomed = true;
        Doomed.Add(component);
    }

    public static void Doom(SceneObject sceneObject)
    {
        if (sceneObject.isDoomed || sceneObject.isDestroyed)
            return;
        sceneObject.isDoomed = true;
        DoomedObjects.Add(sceneObject);
    }

    /// <summary>Destroys everything that was marked for destruction during the frame.</summary>
    public static void SweepDoomed()
    {
        // Count is read anew each time, so components doomed by a handler here go in the same
        // sweep. Those doomed while the objects below end stay queued for the next one.
        for (int i = 0; i < Doomed.Count; i++)
            End(Doomed[i]);
        Doomed.Clear();
        for (int i = 0; i < DoomedObjects.Count; i++)
            End(DoomedObjects[i]);
        DoomedObjects.Clear();
    }

    public static void End(SceneObject root)
    {
        if (root.isDestroyed)
            return;
        // Lets OnDisable run across the tree before the first OnDestroy.
        if (root.activeInHierarchy)
            Deactivate(root);
        EndTree(root);
        root.transform.Detach();
    }

    /// <summary>The number of handlers that have failed so far.</summary>
    public static int faults { get; private set; }

    /// <summary>Calls a handler and logs its exception instead of letting it interrupt the frame.</summary>
    public static void Guard(Component component, Action<Component> call)
    {
        try
        {
            call(component);
        }
        catch (Exception exception)
        {
            faults++;
            Log.Exception(exception, component);
        }
    }

    public static void Clear()
    {
        foreach (var phase in Phases)
            phase.Clear();
        _awaitingStart.Clear();
        _starting.Clear();
        Doomed.Clear();
        DoomedObjects.Clear();
    }

    private static void EndTree(SceneObject sceneObject)
    {
        // The loop steps to what is still there: at i = 4 with two children left, Math.Min(4, 2) -
        // 1 gives 1, the last of them.
        var children = sceneObject.transform.children;
        // Ending a child may remove others from the tree.
        for (int i = children.Count - 1; i >= 0; i = Math.Min(i, children.Count) - 1)
            EndTree(children[i].sceneObject);
        // Goes backwards, since End removes the component from this list.
        for (int i = sceneObject.components.Count - 1; i >= 0; i--)
            End(sceneObject.components[i]);
        sceneObject.isDestroyed = true;
    }

    private static void End(Component component)
    {
        if (component.life == Component.Life.Destroyed)
            return;
        Disable(component);
        // A component that never woke gets no OnDestroy.
        if (component.life == Component.Life.Awake)
            Guard(component, static c => c.OnDestroy());
        // Set after OnDestroy, during which the component still counts as alive, but before
        // StopRoutines, so that the cleanup of a routine can't start a new one on it.
        component.life = Component.Life.Destroyed;
        component.StopRoutines();
        component.sceneObject.components.Remove(component);
    }

    private static void Collect(SceneObject sceneObject, List<Component> into)
    {
        // An inactive object keeps its whole subtree out. The parents of a root are not checked
        // here, so the caller must pass only roots whose parents are active.
        if (!sceneObject.activeSelf)
            return;
        sceneObject.activeInHierarchy = true;
        into.AddRange(sceneObject.components);
        foreach (var child in sceneObject.transform.children)
            Collect(child.sceneObject, into);
    }

    private static void Silence(SceneObject sceneObject, List<Component> into)
    {
        // Nothing below an inactive object is active, so the walk can stop here.
        if (!sceneObject.activeInHierarchy)
            return;
        sceneObject.activeInHierarchy = false;
        into.AddRange(sceneObject.components);
        foreach (var child in sceneObject.transform.children)
            Silence(child.sceneObject, into);
    }

    /// <summary>A stable sort that also copes with the tens of thousands of components that a city adds at once.</summary>
    private static void SortByOrder(List<Component> components)
    {
        var all = CollectionsMarshal.AsSpan(components);
        if (IsSorted(all))
            return;
        if (_places.Length < all.Length)
            _places = new long[Math.Max(all.Length, 2 * _places.Length)];
        var places = _places.AsSpan(0, all.Length);
        // The position makes each key unique, so the sort, which is not stable by itself, keeps
        // equal orders in sequence. Order -1 at position 2 gives -4294967294 and comes before
        // order 0 at position 0, whose key is 0.
        for (int i = 0; i < all.Length; i++)
            places[i] = ((long)all[i].kind.order << 32) + i;
        places.Sort(all);
    }

    private static bool IsSorted(ReadOnlySpan<Component> components)
    {
        for (int i = 1; i < components.Length; i++)
        {
            if (components[i - 1].kind.order > components[i].kind.order)
                return false;
        }
        return true;
    }

    private static List<Component> RentBuffer() => Buffers.TryPop(out var buffer) ? buffer : [];

    private static void ReturnBuffer(List<Component> buffer)
    {
        buffer.Clear();
        Buffers.Push(buffer);
    }
}
