using System.Runtime.InteropServices;

namespace Grimsquad.Platform;

/// <summary>Base of all components that are drawn. Each type keeps a list of its enabled components.</summary>
public abstract class Visible<T> : Component where T : Visible<T>
{
    private static readonly List<T> On = new(256);

    private int _place;

    /// <summary>All enabled components of this type, in no fixed order.</summary>
    public static ReadOnlySpan<T> shown => CollectionsMarshal.AsSpan(On);

    protected internal override void OnEnable()
    {
        _place = On.Count;
        On.Add((T)this);
    }

    protected internal override void OnDisable()
    {
        var last = On[^1];
        On[_place] = last;
        last._place = _place;
        On.RemoveAt(On.Count - 1);
    }
}
