using Grimsquad.Combat;

namespace Grimsquad.Screens;

/// <summary>Counts the coins, gems, cards or tickets collected in a mission. It slides in with each find, and out after a while.
/// It widens to sum up finds that follow each other quickly.</summary>
public sealed class CurrencyGameplayHandler : Component
{
    private const float SlideSeconds = 0.5f, CountSeconds = 0.5f, CoinsShownSeconds = 4, ShownSeconds = 3, SumSeconds = 1.2f,
        Hidden = 80, Width = 124, SumWidth = 76, Gap = 8, Lower = FreePart.Overhang / 2;

    public GameCurrency currency;

    private Text countText = null!, _sumText = null!;
    private SceneObject _sum = null!;
    private RectTransform counterRect = null!;
    private int currentDisplayedCurrencyAmount, _collected, _found;
    private float _hidesAt = float.PositiveInfinity, _sumEndsAt;

    /// <summary>Coins use game time, which stops in a pause; the other currencies use real time.</summary>
    private float clock => currency == GameCurrency.COINS ? Time.now : Time.realNow;

    /// <summary>Adds the counters of all currencies side by side, from the right.</summary>
    public static void AddAll(SceneObject canvas, float right)
    {
        foreach (var currency in (GameCurrency[])[GameCurrency.COINS, GameCurrency.GEMS, GameCurrency.CARDS, GameCurrency.EVENT_TICKETS])
        {
            canvas.AddRect<CurrencyGameplayHandler>($"Collected {currency}", FreePart.OnLine(right, Width, isRight: true),
                counter => counter.currency = currency);
            right += Width + SumWidth + Gap;
        }
    }

    protected override void Awake()
    {
        var sign = currency == GameCurrency.CARDS ? Icons.Cards : PriceButtons.SignOf(currency);
        var place = Place.TopRight(0, 0, Width, FreePart.LineHeight + FreePart.Overhang);
        counterRect = (RectTransform)sceneObject.AddPlate("Counter", place, plate =>
        {
            plate.Add<SeenThrough>();
            plate.AddIcon(sign.solid, Place.Left(12, Lower, 32, 32));
            countText = plate.AddText("0", new Lettering(26, FontWeight.Bold), Place.Left(52, Lower));
            _sum = plate.AddRect("Sum", Place.Right(14, Lower));
            _sumText = _sum.AddText("", new Lettering(24, FontWeight.Bold), Place.Right(0, 0), Look.Lamp);
            _sum.SetActive(false);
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
        if (_found > 0 && Time.now >= _sumEndsAt)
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
        ShowSum(_found + amount);
        _hidesAt = clock + (currency == GameCurrency.COINS ? CoinsShownSeconds : ShownSeconds);
        int from = currentDisplayedCurrencyAmount;
        Tween.Float(from, _collected, CountSeconds, updateCurrencyAnimation).SetDelay(SlideSeconds).SetTarget(this);
    }

    private void ShowSum(int sum)
    {
        _found = sum;
        if (sum > 0)
            _sumText.text = $"+{sum}";
        _sum.SetActive(sum > 0);
        counterRect.SetWidth(sum > 0 ? Width + SumWidth : Width);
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
