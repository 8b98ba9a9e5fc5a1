using Grimsquad.Presentation;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The player's coins, gems or tickets, on a plate that counts to each new balance and shakes when there are not enough.</summary>
public sealed class CurrencyDisplayHandler : Component
{
    private const float GainDelay = 1, GainSeconds = 1.7f, SpendSeconds = 1, PlainSeconds = 0.5f, PunchDelay = 0.1f, PunchSeconds = 1, Height = 52;

    /// <summary>How far above its place it waits on a screen of its own.</summary>
    private const float Hidden = 100, SlideSeconds = 0.5f;

    /// <summary>Bits of paper that a gain throws up, and how often it does until the count begins.</summary>
    private const int GainBits = 4, GainBursts = 4, SpentBits = 5;

    private static readonly Lettering Number = new(26, FontWeight.Bold);

    public GameCurrency currency;

    /// <summary>It shows what there is to pay with on this screen. In the menu the shop opens for who lacks gems.</summary>
    private bool _standsAlone;

    private Text CurrencyText = null!;
    private RectTransform _plate = null!;
    private int currentDisplayedCurrencyAmount = -1;

    /// <summary>How wide the plate is, so that others can stand beside it.</summary>
    public float width => _plate.size.X;

    /// <summary>How far above its place it still is.</summary>
    public float above => _plate.anchoredPosition.Y;

    /// <summary>The balance as it is written there; it counts to a new one.</summary>
    public string shown => CurrencyText.text;

    /// <summary>Adds one to a screen where something can be had for gems, at the top right or, beside a report, at the top left.</summary>
    public static SceneObject AddGems(SceneObject canvas, bool isLeft = false) =>
        AddAlone(canvas, "Gems", GameCurrency.GEMS, isLeft ? Place.TopLeft(136, 36, 100, Height) : Place.TopRight(MenuPanel.Right, 36, 100, Height));

    /// <summary>Adds one to a screen where something costs tickets, at the top right.</summary>
    public static SceneObject AddTickets(SceneObject canvas) => AddAlone(canvas, "Tickets", GameCurrency.EVENT_TICKETS, Place.TopRight(MenuPanel.Right, 36, 100, Height));

    /// <summary>Lets a plate come down to its place from above the screen.</summary>
    public static void SlideIn(RectTransform plate)
    {
        if (Motion.isReduced)
            return;
        Tweens.Complete(plate);
        plate.anchoredPosition = new Vector2(0, Hidden);
        plate.TweenAnchored(Vector2.Zero, SlideSeconds).SetEase(Ease.OutSine).InRealTime();
    }

    /// <summary>Lets one or several plates go up again, out of sight.</summary>
    public static void SlideOut(RectTransform plates, Action onGone) =>
        plates.TweenAnchored(new Vector2(0, Hidden), Motion.isReduced ? 0 : SlideSeconds).SetEase(Ease.OutSine).OnComplete(onGone).InRealTime();

    /// <summary>Slides out of sight, and then rests.</summary>
    public void HideCounter()
    {
        if (!Tweens.IsTweening(_plate))
            SlideOut(_plate, () => sceneObject.SetActive(false));
    }

    /// <summary>Is seen once more where another screen has come in the place of its own, and slides out of sight.</summary>
    public void Leave()
    {
        sceneObject.SetActive(true);
        Tweens.Complete(_plate);
        HideCounter();
    }

    private bool isGems => currency == GameCurrency.GEMS;

    private int balance => currency switch
    {
        GameCurrency.GEMS => GameData.Instance.getGems(),
        GameCurrency.EVENT_TICKETS => GameData.Instance.getSpecialEventTickets(),
        _ => GameData.Instance.getCoins(),
    };

    protected override void Awake() => _plate = (RectTransform)sceneObject.AddPlate("Plate", Place.Right(0, 0, 100, Height), plate =>
    {
        plate.AddIcon(PriceButtons.SignOf(currency).solid, Place.Left(10, 0, 36, 36));
        CurrencyText = plate.AddText("", Number, Place.Left(52, 0));
    }).transform;

    protected override void OnEnable()
    {
        var game = GameData.Instance;
        if (isGems)
        {
            game.GemsAmountChanged += Count;
            game.NotEnoughGems += ShowLack;
        }
        else if (currency == GameCurrency.EVENT_TICKETS)
        {
            game.SpecialEventTicketsAmountChanged += Count;
        }
        else
        {
            game.CoinsAmountChanged += Count;
            game.NotEnoughCoins += ShowLack;
        }
        updateCurrencyAnimation(balance);
        if (_standsAlone)
            SlideIn(_plate);
    }

    protected override void OnDisable()
    {
        if (GameData.Instance is not { } game)
            return;
        game.GemsAmountChanged -= Count;
        game.NotEnoughGems -= ShowLack;
        game.SpecialEventTicketsAmountChanged -= Count;
        game.CoinsAmountChanged -= Count;
        game.NotEnoughCoins -= ShowLack;
    }

    private static SceneObject AddAlone(SceneObject canvas, string name, GameCurrency currency, Place place) =>
        canvas.AddRect<CurrencyDisplayHandler>(name, place, display => (display.currency, display._standsAlone) = (currency, true)).sceneObject;

    private void Count(int change)
    {
        // A change that was to be shown later may find the menu gone.
        if (change == 0 || !this.IsAlive())
            return;
        bool isGain = change > 0, isPlain = _standsAlone || currency == GameCurrency.EVENT_TICKETS;
        Tweens.Kill(this);
        int from = currentDisplayedCurrencyAmount, to = balance;
        var count = Tween.Float(0, 1, isPlain ? PlainSeconds : isGain ? GainSeconds : SpendSeconds, share => updateCurrencyAnimation((int)Math.Round(from + ((double)to - from) * share)))
            .SetEase(isGain ? Ease.InOutSine : Ease.OutExpo).SetTarget(this).InRealTime();
        if (!isGain)
        {
            Throw(SpentBits);
            return;
        }
        if (isPlain)
            return;
        count.SetDelay(GainDelay).OnStart(static () => AudioManager.Instance?.playSound(SoundIds.SOUND_EXP_LOOP));
        for (int i = 0; i < GainBursts; i++)
            Tween.Call(i * GainDelay / (GainBursts - 1), () => Throw(GainBits)).SetTarget(this).InRealTime();
        if (Motion.isReduced)
            return;
        Tweens.Kill(CurrencyText.transform);
        CurrencyText.transform.localScale = Vector3.One;
        CurrencyText.transform.PunchScale(new Vector3(0, 0.5f, 0), 1.2f, 1).SetEase(Ease.OutExpo).SetDelay(GainDelay).InRealTime();
    }

    /// <summary>Where something opens that helps, the plate rests.</summary>
    private void ShowLack(int lack)
    {
        if (_standsAlone && Tweens.IsTweening(CurrencyText))
            return;
        bool isOffered = !isGems && FreeCoins.hasFilmForLack, isHelped = isGems ? !_standsAlone : isOffered;
        string missing = string.Format(Localizer.text(isGems ? "OUT_OF_GEM" : "OUT_OF_COIN"), Utils.FormatCount(lack));
        if (isHelped)
            Toast.Show(missing);
        else
            Toast.Refuse(missing);
        if (isHelped)
            return;
        Tweens.Kill(CurrencyText);
        CurrencyText.color = Look.Brick;
        CurrencyText.TweenColor(Look.Bone, 0.2f).SetDelay(0.7f).SetEase(Ease.OutExpo).InRealTime();
        if (Motion.isReduced)
            return;
        Tweens.Complete(_plate);
        _plate.localScale = Vector3.One;
        _plate.PunchScale(new Vector3(SWRVE.GetResourceAttribute("Purse", "LackPunch", _standsAlone ? 1.3f : 1.5f)), PunchSeconds, 1).SetEase(Ease.OutExpo).SetDelay(PunchDelay).InRealTime();
        _plate.PunchPosition(new Vector3(0, -10, 0), PunchSeconds, 1).SetEase(Ease.OutExpo).SetDelay(PunchDelay).InRealTime();
    }

    private void Throw(int bits) => Confetti.Burst(_plate, currency switch { GameCurrency.GEMS => Look.Gem, GameCurrency.EVENT_TICKETS => Look.Ticket, _ => Look.Lamp }, bits);

    private void updateCurrencyAnimation(int amount)
    {
        if (amount == currentDisplayedCurrencyAmount)
            return;
        currentDisplayedCurrencyAmount = amount;
        CurrencyText.text = Utils.FormatCount(amount);
        _plate.SetWidth(CurrencyText.preferredWidth + 72);
    }
}
