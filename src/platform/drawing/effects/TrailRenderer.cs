namespace Grimsquad.Platform;

/// <summary>Leaves a band behind where its object has been.</summary>
public sealed class TrailRenderer : Visible<TrailRenderer>
{
    /// <summary>From the object to the trail's end.</summary>
    public Gradient color = Gradient.Fading(Color.White);
    public float startWidth = 0.1f;
    public float endWidth;

    /// <summary>How long each place stays, in seconds.</summary>
    public float lifetime = 0.3f;

    /// <summary>Adds its light to what is behind, rather than covering it.</summary>
    public bool isAdditive;

    /// <summary>Off, what is there fades and nothing is added.</summary>
    public bool isEmitting = true;

    private const int Most = 48;
    private const float Step = 0.1f;

    private readonly (Vector3 point, float time)[] _places = new (Vector3, float)[Most];
    private int _newest;

    public int pointCount { get; private set; }

    /// <summary>A place of the trail, and its age as a share of its life; 0 is the newest.</summary>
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

        // The newest place goes with the object until it is far enough from the one before.
        var here = transform.position;
        if (pointCount < 2 || Vector3.DistanceSquared(this[1].point, here) > Step * Step)
        {
            _newest = (_newest + 1) % Most;
            pointCount = Math.Min(pointCount + 1, Most);
        }
        _places[_newest] = (here, Time.now);
    }
}
