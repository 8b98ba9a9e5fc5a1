using Grimsquad.Presentation;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The player's coins, gems or tickets on a plate. It counts to each new balance, and shakes when a purchase fails.</summary>
public sealed class CurrencyDisplayHandler : Component
{
    private const float GainDelay = 1, GainSeconds = 1.7f, SpendSeconds = 1,
        PlainSeconds = 0.5f, PunchDelay = 0.1f, PunchSeconds = 1, Height = 52;

    /// <summary>Distance above its place from which the plate slides in, and seconds that this takes.</summary>
    private const float HiddenOffset = 100, SlideSeconds = 0.5f;

    /// <summary>Bits of confetti for each gain and expense, and the number of bursts before a gain is counted.</summary>
    private const int GainBits = 4, GainBursts = 4, SpentBits = 5;

    /// <summary>Seconds that a display which is otherwise hidden stays after a change.</summary>
    private const float ChangeSeconds = 5;

    public GameCurrency currency;

    /// <summary>
    /// Whether the display is there all the time. Otherwise it only appears for a moment when the balance changes.
    /// </summary>
    public bool isOfUse = true;

    /// <summary>Whether another screen lies over the menu. The time for which a change is shown stands still meanwhile.</summary>
    public bool isCovered;

    /// <summary>Whether it belongs to a screen other than the menu, which can't open the shop.</summary>
    private bool _isOutsideMenu;

    private Balance _balance = null!;
    private Text CurrencyText = null!;
    private RectTransform _plate = null!;
    private int currentDisplayedCurrencyAmount = -1;
    private float _shownUntil;

    private static GameData game => GameData.Instance;

    /// <summary>The plate's width, so that others can be placed beside it; 0 while it is hidden.</summary>
    public float width => _plate.sceneObject.activeSelf ? _plate.size.X : 0;

    /// <summary>The plate's current distance above its place.</summary>
    public float above => _plate.anchoredPosition.Y;

    public RectTransform place => _plate;

    /// <summary>The balance as text, while it still counts to a new one.</summary>
    public string shown => CurrencyText.text;

    /// <summary>Adds a display of gems at the top right.</summary>
    public static SceneObject AddGems(SceneObject canvas, float top = 36) =>
        AddAlone(canvas, "Gems", GameCurrency.GEMS, Place.TopRight(MenuPanel.Right, top, 100, Height));

    /// <summary>Adds a display of tickets at the top right.</summary>
    public static SceneObject AddTickets(SceneObject canvas) =>
        AddAlone(canvas, "Tickets", GameCurrency.EVENT_TICKETS, Place.TopRight(MenuPanel.Right, 36, 100, Height));

    /// <summary>Slides a plate in from above the screen.</summary>
    public static void SlideIn(RectTransform plate)
    {
        if (Motion.isReduced)
            return;
        Tweens.Complete(plate);
        plate.anchoredPosition = new Vector2(0, HiddenOffset);
        plate.TweenAnchored(Vector2.Zero, SlideSeconds).SetEase(Ease.OutSine).InRealTime();
    }

    /// <summary>Slides plates up out of sight.</summary>
    public static void SlideOut(RectTransform plates, Action onGone) =>
        plates.TweenAnchored(new Vector2(0, HiddenOffset), Motion.isReduced ? 0 : SlideSeconds)
            .SetEase(Ease.OutSine).OnComplete(onGone).InRealTime();

    /// <summary>Slides out of sight and is then switched off.</summary>
    public void HideCounter()
    {
        if (!Tweens.IsTweening(_plate))
            SlideOut(_plate, () => sceneObject.SetActive(false));
    }

    /// <summary>Shows the plate once more while another screen replaces its own, and slides it out of sight.</summary>
    public void Leave()
    {
        sceneObject.SetActive(true);
        Tweens.Complete(_plate);
        HideCounter();
    }

    /// <summary>Counts a gain again that another screen may have covered.</summary>
    public void ShowGain(int gain)
    {
        updateCurrencyAnimation(_balance.amount - gain);
        Count(gain);
    }

    private bool isGems => currency == GameCurrency.GEMS;

    protected override void Awake()
    {
        _balance = game.purse.Of(currency);
        CurrencyText = sceneObject.AddAmount(PriceButtons.IconOf(currency), "", Place.Right(0, 0));
        _plate = (RectTransform)CurrencyText.transform.parent!;
    }

    protected override void OnEnable()
    {
        _balance.Changed += Count;
        if (isGems)
            game.NotEnoughGems += ShowLack;
        else if (currency == GameCurrency.COINS)
            game.NotEnoughCoins += ShowLack;
        updateCurrencyAnimation(_balance.amount);
        if (_isOutsideMenu)
            SlideIn(_plate);
    }

    protected override void Update()
    {
        if (isCovered)
            _shownUntil += Time.realDelta;
        _plate.sceneObject.SetActive(isOfUse || Time.realNow < _shownUntil);
    }

    protected override void OnDisable()
    {
        _balance.Changed -= Count;
        GameData.Find()?.NotEnoughGems -= ShowLack;
        GameData.Find()?.NotEnoughCoins -= ShowLack;
    }

    private static SceneObject AddAlone(SceneObject canvas, string name, GameCurrency currency, Place place) =>
        canvas.AddRect<CurrencyDisplayHandler>(name, place,
            display => (display.currency, display._isOutsideMenu) = (currency, true)).sceneObject;

    private void Count(int change)
    {
        // A change may be shown only after the menu has closed.
        if (change == 0 || !this.IsAlive())
            return;
        _shownUntil = Time.realNow + ChangeSeconds;
        bool isGain = change > 0, isPlain = _isOutsideMenu || currency == GameCurrency.EVENT_TICKETS;
        Tweens.Kill(this);
        CancelCalls();
        int from = currentDisplayedCurrencyAmount, to = _balance.amount;
        var count = Tween.Float(0, 1, isPlain ? PlainSeconds : isGain ? GainSeconds : SpendSeconds,
            share => updateCurrencyAnimation((int)Math.Round(from + ((double)to - from) * share)))
            .SetEase(isGain ? Ease.InOutSine : Ease.OutExpo).SetTarget(this).InRealTime();
        if (!isGain)
        {
            ThrowConfetti(SpentBits);
            return;
        }
        if (isPlain)
            return;
        count.SetDelay(GainDelay).OnStart(static () => AudioManager.Instance?.playSound(SoundIds.SOUND_EXP_LOOP));
        for (int i = 0; i < GainBursts; i++)
            CallLater(i * GainDelay / (GainBursts - 1), () => ThrowConfetti(GainBits), inRealTime: true);
        if (Motion.isReduced)
            return;
        Tweens.Kill(CurrencyText.transform);
        CurrencyText.transform.localScale = Vector3.One;
        CurrencyText.transform.PunchScale(new Vector3(0, 0.5f, 0), 1.2f, 1).SetEase(Ease.OutExpo).SetDelay(GainDelay).InRealTime();
    }

    /// <summary>
    /// Tells how much is missing, and shakes the plate, unless a question in the menu tells it. The menu's gems never shake, since the shop
    /// opens where they are sold.
    /// </summary>
    private void ShowLack(int lack)
    {
        if (_isOutsideMenu && Tweens.IsTweening(CurrencyText))
            return;
        _shownUntil = Time.realNow + ChangeSeconds;
        if (isGems ? !_isOutsideMenu && !MenuStateManager.canBuyGems : FreeCoins.hasFilmForLack)
            return;
        string missing = string.Format(Localizer.text(isGems ? "OUT_OF_GEM" : "OUT_OF_COIN"), Utils.FormatCount(lack));
        if (isGems && !_isOutsideMenu)
        {
            Toast.Show(missing);
            return;
        }
        Toast.Refuse(missing);
        Tweens.Kill(CurrencyText);
        CurrencyText.color = Look.Brick;
        CurrencyText.TweenColor(Look.Bone, 0.2f).SetDelay(0.7f).SetEase(Ease.OutExpo).InRealTime();
        if (Motion.isReduced)
            return;
        Tweens.Complete(_plate);
        _plate.localScale = Vector3.One;
        _plate.PunchScale(new Vector3(0.25f), PunchSeconds, 1)
            .SetEase(Ease.OutExpo).SetDelay(PunchDelay).InRealTime();
        _plate.PunchPosition(new Vector3(0, -10, 0), PunchSeconds, 1).SetEase(Ease.OutExpo).SetDelay(PunchDelay).InRealTime();
    }

    private void ThrowConfetti(int bits) =>
        Confetti.Burst(_plate,
            currency switch { GameCurrency.GEMS => Look.Gem, GameCurrency.EVENT_TICKETS => Look.Ticket, _ => Look.Lamp }, bits);

    private void updateCurrencyAnimation(int amount)
    {
        if (amount == currentDisplayedCurrencyAmount)
            return;
        currentDisplayedCurrencyAmount = amount;
        CurrencyText.text = Utils.FormatCount(amount);
    }
}
