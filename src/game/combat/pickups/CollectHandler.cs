using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>An item to pick up. It jumps out, hovers, and flies to a player nearby.</summary>
public sealed class CollectHandler : Visible<CollectHandler>
{
    private const float initialAttractionSpeed = 4, attractionAcceleration = 12;
    private const float Highest = 10, Weight = 7, TurnSpeed = 180;

    /// <summary>The share of its size that is left when it reaches the player, so that it doesn't hide him.</summary>
    private const float SizeAtPlayer = 0.4f;

    /// <summary>Seconds in which a taken item disappears, and after which it counts.</summary>
    private const float ShrinkSeconds = 0.2f, TakingSeconds = 0.5f;

    /// <summary>Half the height in metres over which it rises and sinks while it hovers, and how fast it does.</summary>
    private const float Swing = 0.075f, SwingPace = 4;

    /// <summary>
    /// Distances in metres, along the ground, at which the player takes the item, or notices that he can't carry it.
    /// </summary>
    private const float TakenWithin = 1.14f, FullWithin = 1.22f;

    /// <summary>Distance in metres from which it flies to the player.</summary>
    private const float Reach = 4;

    /// <summary>Seconds before it can be picked up.</summary>
    public float PickupDelayTime;

    /// <summary>Destroys the item when it is collected. Pooled ones are only switched off.</summary>
    public bool ShouldDestroyOnCollect = true;
    public float verticalForce = 3;

    /// <summary>Metres above the ground at which it hovers.</summary>
    public float lowest = 1;

    /// <summary>Whether it is carried instead of used at once. It stays where it is while the player can't carry more.</summary>
    public bool isCarried;

    [SetOutside] public SoundIds CollectedSound = SoundIds.SOUND_ITEM_COLLECT;

    /// <summary>Whether the player's gun sounds instead, like one into which a magazine is pushed.</summary>
    public bool IsAmmoClip;

    private Action? collectCallback;
    private Vector3 initialScale;
    private float _verticalSpeed, attractionSpeed, _readyAt, _hoversSince, _swung;
    private bool collected, startedFloating;

    /// <summary>How near it has flown to the player: 0 where it began, 1 where he takes it.</summary>
    private float _nearness;

    /// <summary>Whether it has been picked up.</summary>
    public bool isCollected => collected;

    /// <summary>Raised at the moment when a player takes it. The callbacks follow when it has disappeared.</summary>
    public event Action? taken;

    public void AddOnCollectCallback(Action callback) => collectCallback += callback;

    public void Pickup()
    {
        if (collected || Time.now < _readyAt)
            return;
        collected = true;
        if (!IsAmmoClip)
            AudioManager.Instance?.playSoundAtPosition(CollectedSound, transform.position);
        if (isCarried)
            Fight.leader?.Get<CarriedItemsHandler>()?.AddItem(sceneObject);
        transform.TweenScale(0, ShrinkSeconds).SetEase(Ease.OutCubic);
        CallLater(TakingSeconds, DelayedCollect);
        taken?.Invoke();
    }

    protected override void Awake() => initialScale = transform.localScale;

    protected override void OnEnable()
    {
        base.OnEnable();
        collected = startedFloating = false;
        _verticalSpeed = verticalForce;
        attractionSpeed = initialAttractionSpeed;
        _readyAt = Time.now + PickupDelayTime;
        transform.localScale = initialScale;
    }

    protected override void Update()
    {
        transform.Turn(TurnSpeed * Time.delta);
        Hover();
        if (Fight.leader is not { } player || !FlyTo(player))
            (attractionSpeed, _nearness) = (initialAttractionSpeed, 0);
        if (!collected)
            transform.localScale = initialScale * float.Lerp(1, SizeAtPlayer, _nearness);
    }

    /// <summary>Flies towards the player, but never past him. Returns false if it stays where it is.</summary>
    private bool FlyTo(SceneObject player)
    {
        var way = (player.transform.position - transform.position) with { Y = 0 };
        float distance = way.Length();
        if (distance > Reach)
            return false;
        if (!collected && isCarried && player.Get<CarriedItemsHandler>() is { CanCarryMoreItems: false } full)
        {
            if (distance <= FullWithin)
                full.MarkFullCapacity();
            return false;
        }
        if (Time.now < _readyAt)
            return false;
        attractionSpeed += attractionAcceleration * Time.delta;
        float step = Math.Min(distance, attractionSpeed * Time.delta);
        if (step > 0)
            transform.position += way * (step / distance);
        _nearness = Math.Clamp((Reach - distance) / (Reach - TakenWithin), 0, 1);
        if (distance - step <= TakenWithin)
            Pickup();
        return true;
    }

    private void Hover()
    {
        float height = transform.position.Y;
        if (startedFloating)
        {
            float swung = collected ? _swung : Swing * (1 - MathF.Cos(SwingPace * (Time.now - _hoversSince)));
            height += swung - _swung;
            _swung = swung;
        }
        else
        {
            height = Math.Clamp(height + _verticalSpeed * Time.delta, lowest, Highest);
            _verticalSpeed -= Weight * Time.delta;
            startedFloating = height <= lowest;
            (_hoversSince, _swung) = (Time.now, 0);
        }
        transform.position = transform.position with { Y = height };
    }

    private void DelayedCollect()
    {
        collectCallback?.Invoke();
        sceneObject.SetActive(false);
        transform.localScale = initialScale; // carried items are seen again when they are delivered
        if (ShouldDestroyOnCollect)
            SceneObject.Destroy(sceneObject);
    }
}
