namespace Grimsquad.Platform;

/// <summary>
/// A change over time. It starts in the next frame, reads its start value then, and ends when its target is destroyed. <see cref="Kill"/>
/// stops it where it is, without callbacks; <see cref="Complete"/> jumps to the end.
/// </summary>
public abstract class Tween
{
    public const int Forever = -1;

    internal object? target;
    internal bool isReal;

    /// <summary>Whether a sequence runs this tween.</summary>
    internal bool isNested;
    private protected float delay;
    private readonly int _madeIn = Time.frame;
    private float _elapsed;
    private int _loops = 1;
    private bool _isYoyo;
    private Ease _ease = Ease.Linear;
    private Action? _onStart, _onComplete;
    private bool _hasStarted, _hasCompleted, _isPaused;

    private protected Tween(float seconds)
    {
        duration = Math.Max(0, seconds);
        Tweens.Add(this);
    }

    /// <summary>Seconds of one cycle.</summary>
    public float duration { get; private protected set; }

    private protected virtual bool canRunBackwards => true;

    /// <summary>Whether the tween is running or waiting to start.</summary>
    public bool isActive { get; private set; } = true;

    /// <summary>Whether <see cref="Complete"/> jumps to the end. Callbacks then leave out sounds, which would all play at once.</summary>
    public bool wasSkipped { get; private set; }

    /// <summary>Seconds from the start of the delay to the end of the last cycle.</summary>
    internal float fullLength => _loops == Forever ? float.PositiveInfinity : delay + duration * _loops;

    public static Tween Float(float from, float to, float seconds, Action<float> set) =>
        new ValueTween<float>(null, from, to, seconds, set, float.Lerp);

    public static Tween Color(Color from, Color to, float seconds, Action<Color> set) =>
        new ValueTween<Color>(null, from, to, seconds, set, Platform.Color.Mix);

    /// <summary>A tween that reads its start value when it begins.</summary>
    public static Tween From<T>(Func<T> from, T to, float seconds, Action<T> set, Func<T, T, float, T> mix) =>
        new ValueTween<T>(from, default!, to, seconds, set, mix);

    public Tween SetEase(Ease ease)
    {
        _ease = ease;
        return this;
    }

    public Tween SetDelay(float seconds)
    {
        delay = Math.Max(0, seconds);
        return this;
    }

    /// <summary>Repeats the tween, from the start or back and forth; <see cref="Forever"/> repeats until it is killed.</summary>
    public Tween SetLoops(int count, bool yoyo = false)
    {
        if (yoyo && !canRunBackwards)
            throw new NotSupportedException("A sequence can't run backwards.");
        (_loops, _isYoyo) = (count == 0 ? 1 : count, yoyo);
        return this;
    }

    /// <summary>Sets the owner: an object whose end also ends the tween, or any key to find the tween by.</summary>
    public Tween SetTarget(object mark)
    {
        target = mark;
        return this;
    }

    /// <summary>Runs also while the game is paused.</summary>
    public Tween InRealTime()
    {
        isReal = true;
        return this;
    }

    /// <summary>Adds a callback for the moment when the delay is over.</summary>
    public Tween OnStart(Action action)
    {
        _onStart += action;
        return this;
    }

    public Tween OnComplete(Action action)
    {
        _onComplete += action;
        return this;
    }

    public void Pause() => _isPaused = true;
    public void Play() => _isPaused = false;

    public void Kill() => isActive = false;

    /// <summary>
    /// Jumps to the end and runs the remaining callbacks, unless <paramref name="withCalls"/> is false. Endless tweens are not affected.
    /// </summary>
    public void Complete(bool withCalls = true)
    {
        if (!isActive || _hasCompleted || _loops == Forever)
            return;
        wasSkipped = true;
        Seek(fullLength, withCalls);
        isActive = false;
    }

    internal void Step(float seconds)
    {
        if (_isPaused || _madeIn == Time.frame)
            return;
        _elapsed += seconds;
        Seek(_elapsed, true);
        if (_hasCompleted)
            isActive = false;
    }

    /// <summary>Moves to a time since creation, or since the start within a sequence.</summary>
    internal void Seek(float time, bool withCalls)
    {
        // Each callback may kill or complete the tween.
        if (!isActive)
            return;
        if (!_hasStarted)
        {
            if (time < delay)
                return;
            _hasStarted = true;
            Begin();
            if (withCalls)
                _onStart?.Invoke();
            if (!isActive)
                return;
        }

        float within = Math.Max(0, time - delay);
        bool isOver = _loops != Forever && within >= duration * _loops;
        int cycle = isOver ? _loops - 1 : duration > 0 ? (int)(within / duration) : 0;
        float share = isOver ? 1 : duration > 0 ? within / duration - cycle : 1;
        if (_isYoyo && cycle % 2 == 1)
            share = 1 - share;
        bool isOverNow = isOver && !_hasCompleted;
        _hasCompleted = isOver;
        Apply(_ease.At(share), cycle, withCalls);
        if (withCalls && isActive && isOverNow)
            _onComplete?.Invoke();
    }

    /// <summary>Prepares the tween for another cycle of the sequence that contains it.</summary>
    internal virtual void Rewind() => _hasCompleted = false;

    private protected abstract void Begin();

    private protected abstract void Apply(float share, int cycle, bool withCalls);
}

/// <param name="getStart">Reads the start value when the tween begins; null if it is already known.</param>
internal sealed class ValueTween<T>(Func<T>? getStart, T start, T end,
    float seconds, Action<T> set, Func<T, T, float, T> mix) : Tween(seconds)
{
    private T _start = start;

    private protected override void Begin()
    {
        if (getStart != null)
            _start = getStart();
    }

    private protected override void Apply(float share, int cycle, bool withCalls) => set(mix(_start, end, share));
}
