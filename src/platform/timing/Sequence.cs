/*
 * Runs tweens and calls from a list that Add keeps sorted by start time. The base class turns
 * elapsed time into a cycle and a share. Apply first finishes the cycles that were passed, then
 * Move updates the items between the old and the new position, both counted from the start of the
 * cycle.
 */
namespace Grimsquad.Platform;

/// <summary>
/// Tweens, pauses and calls that run one after another or side by side. New parts start after the last one unless stated otherwise.
/// </summary>
public sealed class Sequence() : Tween(0)
{
    private const float Tolerance = 1e-5f;

    private readonly List<Item> _items = [];
    private float _lastStart;
    private float _position;
    private int _cycle;

    private readonly record struct Item(float start, float length, Tween? tween, Action? call);

    public Sequence Append(Tween tween) => Insert(duration, tween);

    /// <summary>Runs a tween together with the one added last.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    public Sequence Insert(float at, Tween tween)
    {
        if (float.IsInfinity(tween.fullLength))
            throw new ArgumentException("A tween that runs forever can't be part of a sequence.");
        tween.isNested = true;
        // The length is read once, here, so delay and loops have to be set on the tween
        // beforehand.
        return Add(new Item(at, tween.fullLength, tween, null));
    }

    public Sequence AppendInterval(float seconds)
    {
        // _lastStart stays, so a Join after a pause still runs beside the item before it.
        duration += seconds;
        return this;
    }

    public Sequence AppendCallback(Action call) => InsertCallback(duration, call);

    public Sequence InsertCallback(float at, Action call) => Add(new Item(at, 0, null, call));

    private protected override bool canRunBackwards => false;

    /// <summary>
    /// With 0 instead of -1, Move would take a call at 0 as already passed and skip it.
    /// </summary>
    private protected override void Begin() => _position = -1;

    internal override void Rewind()
    {
        base.Rewind();
        Restart(0);
    }

    private protected override void Apply(float share, int cycle, bool withCalls)
    {
        while (_cycle < cycle)
        {
            Move(duration, withCalls);
            Restart(_cycle + 1);
        }
        Move(share * duration, withCalls);
    }

    private void Restart(int cycle)
    {
        (_position, _cycle) = (-1, cycle);
        foreach (var item in _items)
            item.tween?.Rewind();
    }

    private Sequence Add(Item item)
    {
        // Searching from the end keeps items with equal starts in the order they were added.
        int at = _items.Count;
        while (at > 0 && _items[at - 1].start > item.start)
            at--;
        _items.Insert(at, item);
        _lastStart = item.start;
        duration = Math.Max(duration, item.start + item.length);
        return this;
    }

    private void Move(float position, bool withCalls)
    {
        float from = _position;
        _position = position;
        // A call may kill the sequence, which stops the remaining items.
        for (int i = 0; i < _items.Count && isActive; i++)
        {
            var (start, length, tween, call) = _items[i];
            if (start > position + Tolerance)
                break;
            if (from >= start + length - Tolerance)
                continue;
            // A step from 0.9 to 1.6 passes the end of a tween that runs from 1 to 1.5: it gets
            // exactly 0.5, then is skipped until Restart.
            bool isOver = position >= start + length - Tolerance;
            if (tween != null && !Tweens.HasEnded(tween.target))
                tween.Seek(isOver ? length : position - start, withCalls);
            if (withCalls)
                call?.Invoke();
        }
    }
}
