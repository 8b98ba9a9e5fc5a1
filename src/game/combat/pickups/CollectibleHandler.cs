using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>A coin or gem. It jumps out, lands, flies to the player and is counted.</summary>
public sealed class CollectibleHandler : Component, IResetable
{
    private const float JumpSeconds = 1, JumpHeight = 1, JumpReach = 1.5f, LandingHeight = 0.5f, TurnSpeed = 180, Reach = 1.25f;
    private const float TextSeconds = 1, TextPunch = 0.4f, TextHeight = 1.5f, TextStep = 0.5f, TextSteps = 2;

    /// <summary>Seconds for which a number adds up coins.</summary>
    private const float LongestSum = 1.5f;

    // Squared distances in metres from which they fly to the player. During the jump, half of the value counts.
    private const float NearSquared = 9; // usually
    private const float AnySquared = 90000; // with automatic collection
    private const float AfterVictorySquared = 100; // after a victory
    private const float OfObjectiveSquared = 300; // for those of an objective

    private static readonly Color CoinText = new(1, 0.93f, 0);
    private static readonly SceneValue<List<CollectibleHandler>> UnderWayOfScene = new(static () => []);
    private static List<CollectibleHandler> UnderWay => UnderWayOfScene.value;

    /// <summary>Angle of the next jump and height of the next number. Both change each time.</summary>
    private static readonly SceneValue<int> jumpAngle = new();
    private static readonly SceneValue<float> floatingTextYOffset = new();

    /// <summary>The number over the player, and when it began.</summary>
    private static readonly SceneValue<(FloatingTextDisplayer? text, int sum, float since)> gain = new();

    public SoundIds pickupSoundId = SoundIds.SOUND_NONE;

    private GameCurrency _currency;
    private CoinsSources _source;
    private int _amount;
    private Vector3 _from, _to;
    private float _tossedAt, _attractedAt, _flightSeconds;
    private bool isAttracted;

    /// <summary>Counts all that haven't reached the player yet, so that none are lost when the mission ends.</summary>
    public static void CollectAll()
    {
        for (int i = UnderWay.Count - 1; i >= 0; i--)
            UnderWay[i].Collect(isSeen: false);
    }

    public void reset() => _amount = 0;

    /// <summary>Throws it from a place to one that is near another one.</summary>
    public void Toss(Vector3 place, Vector3 around, GameCurrency currency, int amount, CoinsSources source)
    {
        _currency = currency;
        _amount = amount;
        _source = source;
        _tossedAt = Time.now;
        _attractedAt = 0;
        _flightSeconds = Chance.Sparkle.Range(0.2f, 0.35f);
        isAttracted = false;
        transform.position = _from = place;
        transform.Turn(Chance.Sparkle.Range(0f, 360));
        var landing = around + Headings.ToDirection(jumpAngle.value) * (source == CoinsSources.SOURCE_ENEMY ? JumpReach : 2 * JumpReach);
        jumpAngle.value = (jumpAngle.value + Chance.Sparkle.Range(30, 120)) % 360;
        _to = (Navigation.TryNearest(landing with { Y = 0 }, Reach, out var ground) ? ground : place) with { Y = LandingHeight };
    }

    protected override void OnEnable() => UnderWay.Add(this);

    protected override void OnDisable() => UnderWay.Remove(this);

    protected override void Update()
    {
        transform.Turn(TurnSpeed * Time.delta);
        float jumped = (Time.now - _tossedAt) / JumpSeconds;
        bool isJumping = jumped < 1;
        if (isJumping)
            transform.position = Vector3.Lerp(_from, _to, jumped) + new Vector3(0, 4 * JumpHeight * jumped * (1 - jumped), 0);
        else if (_attractedAt == 0)
            transform.position = _to;
        if (Fight.leader is not { } player)
            return;
        isAttracted = isAttracted
            || Vector3.DistanceSquared(transform.position, player.transform.position) < (isJumping ? reachSquared / 2 : reachSquared);
        if (isJumping || !isAttracted)
            return;
        if (_attractedAt == 0)
            _attractedAt = Time.now;
        var goal = player.transform.position + new Vector3(0, LandingHeight, 0);
        float flown = Time.now - _attractedAt;
        transform.position = Vector3.Lerp(_to, goal, Math.Min(1, flown / (_flightSeconds + 0.15f)));
        if (flown > _flightSeconds)
            Collect(isSeen: true);
    }

    private float reachSquared => _source == CoinsSources.SOURCE_MANDATORY_OBJECTIVE ? OfObjectiveSquared
        : SWRVE.GetResourceAttribute("Gameplay", "AutoCollectCoins", true) ? AnySquared
        : Fight.Instance is { isWon: true } ? AfterVictorySquared : NearSquared;

    private void Collect(bool isSeen)
    {
        if (_amount > 0)
            GameData.Instance.recordCollectible(_currency, _amount, _source);
        if (isSeen)
            Show();
        _amount = 0;
        sceneObject.SetActive(false);
    }

    private void Show()
    {
        if (pickupSoundId != SoundIds.SOUND_NONE)
            AudioManager.Instance?.playSoundAtPosition(pickupSoundId, transform.position);
        if (_currency == GameCurrency.COINS)
            ShowGain(Fight.leader!);
    }

    /// <summary>Shows a number over the player. Coins come in swarms, so those of a moment add up in it.</summary>
    private void ShowGain(SceneObject player)
    {
        var (text, sum, since) = gain.value;
        if (text?.owner != player || Time.now > since + LongestSum)
        {
            text = PoolConfig.Take(PoolIds.POOLED_FLOATING_TEXT_DISPLAYER)?.Get<FloatingTextDisplayer>();
            text?.owner = player;
            (sum, since) = (0, Time.now);
            floatingTextYOffset.value = (floatingTextYOffset.value + TextStep) % TextSteps;
        }
        gain.value = (text, sum += _amount, since);
        text?.ShowText(player.transform.position + new Vector3(0, TextHeight + floatingTextYOffset.value, 0),
            NumberToStringPool.Gains[sum], CoinText, true, TextSeconds, TextPunch);
    }
}
