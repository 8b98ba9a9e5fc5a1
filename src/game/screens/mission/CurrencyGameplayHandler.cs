using Grimsquad.Combat;

namespace Grimsquad.Screens;

/// <summary>Counts the coins, gems, cards or tickets collected in a mission. It slides in with each find, and out after a while.
/// A line below sums up finds that follow each other quickly.</summary>
public sealed class CurrencyGameplayHandler : Component
{
    private const float SlideSeconds = 0.5f, CountSeconds = 0.5f, CoinsShownSeconds = 4, ShownSeconds = 3, SumSeconds = 1.2f,
        Hidden = 140, Width = 132, Gap = 12;

    public GameCurrency currency;

    private Text countText = null!, _sumText = null!;
    private SceneObject _sumPlate = null!;
    private RectTransform counterRect = null!;
    private int currentDisplayedCurrencyAmount, _collected, _sum;
    private float _hidesAt = float.PositiveInfinity, _sumEndsAt;

    /// <summary>Coins use game time, which stops in a pause; the other currencies use real time.</summary>
    private float clock => currency == GameCurrency.COINS ? Time.now : Time.realNow;

    /// <summary>Adds the counters of all currencies side by side, from the right.</summary>
    public static void AddAll(SceneObject canvas, float right, float top)
    {
        foreach (var currency in (GameCurrency[])[GameCurrency.COINS, GameCurrency.GEMS, GameCurrency.CARDS, GameCurrency.EVENT_TICKETS])
        {
            canvas.AddRect<CurrencyGameplayHandler>($"Collected {currency}", Place.TopRight(right, top, Width, 60),
                counter => counter.currency = currency);
            right += Width + Gap;
        }
    }

    protected override void Awake()
    {
        var sign = currency == GameCurrency.CARDS ? Icons.Cards : PriceButtons.SignOf(currency);
        counterRect = (RectTransform)sceneObject.AddPlate("Counter", Place.Fill(), plate =>
        {
            plate.Add<SeenThrough>();
            plate.AddIcon(sign.solid, Place.Left(14, 0, 36, 36));
            countText = plate.AddText("0", new Lettering(26, FontWeight.Bold), Place.Left(60, 0));
            _sumPlate = plate.AddPlate("Sum", Place.TopLeft(44, 66, 88, 38), sum =>
            {
                sum.Add<SeenThrough>();
                _sumText = sum.AddText("", new Lettering(24, FontWeight.Bold), Place.Left(16, 0), Look.Lamp);
            });
            _sumPlate.SetActive(false);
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
        if (_sum > 0 && Time.now >= _sumEndsAt)
            ShowSum(0);
        if (clock >= _hidesAt)
            HideCounter();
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

    private void HideCounter()
    {
        _hidesAt = float.PositiveInfinity;
        Slide(Hidden);
    }

    private void Count(int amount)
    {
        _collected += amount;
        bool isHidden = float.IsPositiveInfinity(_hidesAt);
        if (isHidden)
            Slide(0);
        _sumEndsAt = Time.now + SumSeconds;
        ShowSum(_sum + amount);
        _hidesAt = clock + (currency == GameCurrency.COINS ? CoinsShownSeconds : ShownSeconds);
        int from = currentDisplayedCurrencyAmount;
        Tween.Float(from, _collected, CountSeconds, updateCurrencyAnimation).SetDelay(SlideSeconds).SetTarget(this);
    }

    private void ShowSum(int sum)
    {
        _sum = sum;
        if (sum > 0)
            _sumText.text = $"+{sum}";
        _sumPlate.SetActive(sum > 0);
    }

    private void Slide(float to)
    {
        Tweens.Kill(counterRect);
        counterRect.TweenAnchored(new Vector2(0, to), Motion.isReduced ? 0 : SlideSeconds).SetEase(Ease.OutSine).InRealTime();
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
