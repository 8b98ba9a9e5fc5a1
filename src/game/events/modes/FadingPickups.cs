using Grimsquad.Combat;

namespace Grimsquad.Events;

/// <summary>Items that enemies drop in live events. The pool grows as needed, and items that are gone are used again.</summary>
internal sealed class FadingPickups
{
    private const int First = 10;

    private readonly Template _template;
    private readonly LiveEventMode _mode;
    private readonly Action _onCollect;
    private readonly List<SceneObject> _pool = [];

    /// <param name="template">The item, with a <see cref="CollectHandler"/> and, unless it stays for good, <see cref="FadesAway"/>.</param>
    public FadingPickups(Template template, LiveEventMode mode, Action onCollect, int count = First)
    {
        (_template, _mode, _onCollect) = (template, mode, onCollect);
        mode.pickups.Add(this);
        for (int i = 0; i < count; i++)
            Add();
    }

    /// <summary>True while the player should collect them.</summary>
    public bool areWanted = true;

    /// <summary>Finds the nearest item on the ground, if it is nearer than the one that is known.</summary>
    public void FindNearest(Vector3 place, ref Vector3? nearest)
    {
        foreach (var item in _pool)
        {
            if (item.activeSelf && (nearest is not { } known
                || Vector3.DistanceSquared(item.transform.position, place) < Vector3.DistanceSquared(known, place)))
                nearest = item.transform.position;
        }
    }

    public void Drop(Vector3 place)
    {
        var item = _pool.Find(static item => !item.activeSelf) ?? Add();
        item.transform.position = place with { Y = 1 };
        item.SetActive(true);
    }

    private SceneObject Add()
    {
        var item = _template.Create(parent: _mode.sceneObject);
        var handler = item.Get<CollectHandler>()!;
        handler.ShouldDestroyOnCollect = false;
        handler.taken += _onCollect;
        item.SetActive(false);
        _pool.Add(item);
        return item;
    }
}

/// <summary>
/// Shrinks an item after a while and removes it, unless it is being picked up. It blinks while it shrinks. The beam of light over it
/// sinks with the time that is left.
/// </summary>
public sealed class FadesAway : Component
{
    private const float BlinksPerSecond = 3, SteadySeconds = 8, BlinkingSeconds = 4;

    /// <summary>The part of the item that blinks.</summary>
    public SceneObject? model;

    public GroundRing? light;

    private CollectHandler? _handler;
    private Vector3 _scale;
    private float _since;

    protected override void Awake() => (_handler, _scale) = (Get<CollectHandler>(), transform.localScale);

    protected override void OnEnable()
    {
        _since = Time.now;
        model?.SetActive(true);
    }

    protected override void Update()
    {
        float gone = (Time.now - _since - SteadySeconds) / BlinkingSeconds;
        light?.beam = GroundSigns.BeamHeight * MathF.Max(0, 1 - (Time.now - _since) / (SteadySeconds + BlinkingSeconds));
        if (gone <= 0)
            return;
        bool isCollected = _handler?.isCollected == true;
        model?.SetActive(isCollected || gone * BlinkingSeconds * BlinksPerSecond % 1 >= 0.4f);
        if (isCollected)
            return;
        transform.localScale = _scale * Math.Max(0, 1 - gone * gone * gone); // large enough to be seen until the last second
        if (gone >= 1)
            sceneObject.SetActive(false);
    }
}
