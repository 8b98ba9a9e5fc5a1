namespace Grimsquad.Platform;

/// <summary>Draws a band along the path that its object has taken.</summary>
public sealed class TrailRenderer : Visible<TrailRenderer>
{
    /// <summary>The colours from the object to the trail's end.</summary>
    public Gradient color = Gradient.Fading(Color.White);

    /// <summary>The opacity of the whole trail.</summary>
    public float alpha = 1;
    public float startWidth = 0.1f;
    public float endWidth;

    /// <summary>Seconds that each point of the trail remains.</summary>
    public float lifetime = 0.3f;

    /// <summary>Whether the colour is added to the background instead of covering it.</summary>
    public bool isAdditive;

    /// <summary>If false, the trail fades and doesn't grow.</summary>
    public bool isEmitting = true;

    private const int Most = 48;
    private const float Step = 0.1f;

    private readonly (Vector3 point, float time)[] _places = new (Vector3, float)[Most];
    private int _newest;

    public int pointCount { get; private set; }

    /// <summary>A point of the trail and its age, from 0 (new) to 1.</summary>
    public (Vector3 point, float age) this[int index]
    {
        get
        {
            var (point, time) = _places[(_newest - index + Most) % Most];
            return (point, Math.Clamp((Time.now - time) / lifetime, 0, 1));
        }
    }

    public void Clear() => pointCount = 0;

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Clear();
    }

    protected internal override void LateUpdate()
    {
        while (pointCount > 0 && this[pointCount - 1].age >= 1)
            pointCount--;
        if (!isEmitting)
            return;

        // The newest point moves with the object until it is far enough from the previous one.
        var here = transform.position;
        if (pointCount < 2 || Vector3.DistanceSquared(this[1].point, here) > Step * Step)
        {
            _newest = (_newest + 1) % Most;
            pointCount = Math.Min(pointCount + 1, Most);
        }
        _places[_newest] = (here, Time.now);
    }
}
