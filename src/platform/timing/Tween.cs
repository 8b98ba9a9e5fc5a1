namespace Grimsquad.Platform;

/// <summary>
/// A change over time. It starts with the next frame, reads where it starts from at that moment, and ends with its target's life.
/// <see cref="Kill"/> leaves things as they are and tells nobody; <see cref="Complete"/> jumps to the end.
/// </summary>
public abstract class Tween
{
    public const int Forever = -1;

    internal object? target;
    internal bool isReal;

    /// <summary>A sequence runs it.</summary>
    internal bool isNested;
    private protected float delay;
    private readonly int _madeIn = Time.frame;
    private float _elapsed;
    private int _loops = 1;
    private bool _isYoyo;
    private Ease _ease = Ease.Linear;
    private Action? _onStart, _onStep, _onComplete;
    private bool _hasStarted, _hasCompleted, _isPaused;

    private protected Tween(float seconds)
    {
        duration = Math.Max(0, seconds);
        Tweens.Add(this);
    }

    /// <summary>One cycle, in seconds.</summary>
    public float duration { get; private protected set; }

    private protected virtual bool canRunBackwards => true;

    /// <summary>Still running, or waiting to.</summary>
    public bool isActive { get; private set; } = true;

    /// <summary>From the start of the delay to the end of the last cycle.</summary>
    internal float fullLength => _loops == Forever ? float.PositiveInfinity : delay + duration * _loops;

    public static Tween Float(float from, float to, float seconds, Action<float> set) =>
        new ValueTween<float>(null, from, to, seconds, set, float.Lerp);

    public static Tween Color(Color from, Color to, float seconds, Action<Color> set) =>
        new ValueTween<Color>(null, from, to, seconds, set, Platform.Color.Mix);

    /// <summary>A change whose start is read when it begins.</summary>
    public static Tween From<T>(Func<T> from, T to, float seconds, Action<T> set, Func<T, T, float, T> mix) =>
        new ValueTween<T>(from, default!, to, seconds, set, mix);

    /// <summary>Calls an action after a while; <see cref="InRealTime"/> also while the game is paused.</summary>
    public static Tween Call(float seconds, Action action) => Float(0, 1, seconds, static _ => { }).OnComplete(action);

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

    /// <summary>Repeats it, from the start or to and fro; <see cref="Forever"/> until it is killed.</summary>
    public Tween SetLoops(int count, bool yoyo = false)
    {
        if (yoyo && !canRunBackwards)
            throw new NotSupportedException("A sequence can't run backwards.");
        (_loops, _isYoyo) = (count == 0 ? 1 : count, yoyo);
        return this;
    }

    /// <summary>Names what it belongs to: an object that ends it with its own life, or any mark to find it by.</summary>
    public Tween SetTarget(object mark)
    {
        target = mark;
        return this;
    }

    /// <summary>Runs while the game is paused, too.</summary>
    public Tween InRealTime()
    {
        isReal = true;
        return this;
    }

    /// <summary>Called when the delay is over and it begins.</summary>
    public Tween OnStart(Action action)
    {
        _onStart += action;
        return this;
    }

    public Tween OnStep(Action action)
    {
        _onStep += action;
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

    /// <summary>Jumps to the end. What it would still have called runs now, unless it is told not to. One that runs forever just goes on.</summary>
    public void Complete(bool withCalls = true)
    {
        if (!isActive || _hasCompleted || _loops == Forever)
            return;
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

    /// <summary>Goes to a time since its making, as by itself or within a sequence.</summary>
    internal void Seek(float time, bool withCalls)
    {
        // Each call may kill or complete it.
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
        if (withCalls && isActive)
            _onStep?.Invoke();
        if (withCalls && isActive && isOverNow)
            _onComplete?.Invoke();
    }

    /// <summary>Gets ready to run once more within a sequence that repeats.</summary>
    internal virtual void Rewind() => _hasCompleted = false;

    private protected abstract void Begin();

    private protected abstract void Apply(float share, int cycle, bool withCalls);
}

/// <param name="getStart">Reads where it starts from when it begins, unless that is known.</param>
internal sealed class ValueTween<T>(Func<T>? getStart, T start, T end, float seconds, Action<T> set, Func<T, T, float, T> mix) : Tween(seconds)
{
    private T _start = start;

    private protected override void Begin()
    {
        if (getStart != null)
            _start = getStart();
    }

    private protected override void Apply(float share, int cycle, bool withCalls) => set(mix(_start, end, share));
}
