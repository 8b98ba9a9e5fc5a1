using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>
/// Counts the coins, gems, cards or tickets collected in a mission. It slides in with each find, and out after a while. All but the coins
/// share one place beside them with the notice of a completed objective: the notice comes first, and the counters wait for their turn.
/// </summary>
public sealed class CurrencyGameplayHandler : Component
{
    private const float SlideSeconds = 0.5f, CountSeconds = 0.5f, CoinsShownSeconds = 4, ShownSeconds = 3,
        Hidden = 80, Width = 124, Gap = 8, Lower = FreePart.Overhang / 2;

    /// <summary>The counter that was last shown beside the coins.</summary>
    private static CurrencyGameplayHandler? _besideCoins;

    public GameCurrency currency;

    private Text countText = null!;
    private RectTransform counterRect = null!;
    private int currentDisplayedCurrencyAmount, _collected;
    private float _hidesAt = float.PositiveInfinity;
    private bool _isWaiting;

    /// <summary>Coins use game time, which stops in a pause; the other currencies use real time.</summary>
    private float clock => currency == GameCurrency.COINS ? Time.now : Time.realNow;

    private bool isHidden => float.IsPositiveInfinity(_hidesAt);

    private bool isPlaceTaken => currency != GameCurrency.COINS
        && (MissionController.Instance?.ObjectivePopupComplete is { sceneObject.activeInHierarchy: true }
            || _besideCoins is { isHidden: false } && _besideCoins != this);

    /// <summary>Adds the counters of all currencies, with the right edge of the coins at a distance from that of the window.</summary>
    public static void AddAll(SceneObject canvas, float right)
    {
        foreach (var currency in (GameCurrency[])[GameCurrency.COINS, GameCurrency.GEMS, GameCurrency.CARDS, GameCurrency.EVENT_TICKETS])
        {
            float place = currency == GameCurrency.COINS ? right : right + Width + Gap;
            canvas.AddRect<CurrencyGameplayHandler>($"Collected {currency}", FreePart.OnLine(place, Width, isRight: true),
                counter => counter.currency = currency);
        }
    }

    protected override void Awake()
    {
        var icon = currency == GameCurrency.CARDS ? Icons.Cards : PriceButtons.IconOf(currency);
        var place = Place.TopRight(0, 0, Width, FreePart.LineHeight + FreePart.Overhang);
        counterRect = (RectTransform)sceneObject.AddPlate("Counter", place, plate =>
        {
            plate.Add<GlassyPlate>();
            plate.AddIcon(icon.solid, Place.Left(12, Lower, 32, 32));
            countText = plate.AddText("0", new Lettering(26, FontWeight.Bold), Place.Left(52, Lower));
        }).transform;
        counterRect.anchoredPosition = new Vector2(0, Hidden);
    }

    protected override void OnEnable()
    {
        var game = GameData.Instance;
        if (currency == GameCurrency.GEMS)
            game.GemCollectibleRecorded += Count;
        else if (currency == GameCurrency.CARDS)
            game.CardCollectibleRecorded += Count;
        else if (currency == GameCurrency.EVENT_TICKETS)
            game.TicketCollectibleRecorded += Count;
        else
            game.CoinCollectibleRecorded += Count;
    }

    protected override void Update()
    {
        if (clock >= _hidesAt)
            HideCounter(SlideSeconds);
        if (!isHidden && isPlaceTaken)
        {
            HideCounter(0);
            _isWaiting = currentDisplayedCurrencyAmount < _collected;
        }
        else if (_isWaiting && !isPlaceTaken)
        {
            Show();
        }
    }

    protected override void OnDisable()
    {
        if (GameData.Find() is not { } game)
            return;
        game.GemCollectibleRecorded -= Count;
        game.CardCollectibleRecorded -= Count;
        game.TicketCollectibleRecorded -= Count;
        game.CoinCollectibleRecorded -= Count;
    }

    protected override void OnDestroy()
    {
        if (_besideCoins == this)
            _besideCoins = null;
    }

    private void HideCounter(float seconds)
    {
        _hidesAt = float.PositiveInfinity;
        Slide(Hidden, seconds);
    }

    private void Count(int amount)
    {
        _collected += amount;
        if (isPlaceTaken)
            _isWaiting = true;
        else
            Show();
    }

    private void Show()
    {
        _isWaiting = false;
        if (currency != GameCurrency.COINS)
            _besideCoins = this;
        if (isHidden)
            Slide(0, SlideSeconds);
        _hidesAt = clock + (currency == GameCurrency.COINS ? CoinsShownSeconds : ShownSeconds);
        int from = currentDisplayedCurrencyAmount;
        Tween.Float(from, _collected, CountSeconds, updateCurrencyAnimation).SetDelay(SlideSeconds).SetTarget(this);
    }

    private void Slide(float to, float seconds)
    {
        Tweens.Kill(counterRect);
        counterRect.TweenAnchored(new Vector2(0, to), Motion.isReduced ? 0 : seconds).SetEase(Ease.OutSine).InRealTime();
    }

    /// <summary>Counts of quick finds overlap; the highest value is shown.</summary>
    private void updateCurrencyAnimation(float value)
    {
        if ((int)value <= currentDisplayedCurrencyAmount)
            return;
        currentDisplayedCurrencyAmount = (int)value;
        countText.text = NumberToStringPool.Get[currentDisplayedCurrencyAmount];
    }
}
