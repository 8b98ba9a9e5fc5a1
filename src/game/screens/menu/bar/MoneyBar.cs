namespace Grimsquad.Screens;

/// <summary>
/// The player's money at the top right of the menu. Coins and gems stand in the same place on each page. At their left, the doubler's badge
/// comes where missions begin and where its time is sold, and tickets where they can be used.
/// </summary>
public sealed class MoneyBar : Component
{
    /// <summary>The width with all kinds of money.</summary>
    private const float UsualWidth = 456;

    private const float Gap = 12;

    /// <summary>Seconds until a gain takes off, and the most icons that fly.</summary>
    private const float FlightDelay = 0.05f;
    private const int MostIcons = 6;

    private CurrencyDisplayHandler _coins = null!, _gems = null!, _tickets = null!;
    private DoublerBadge _doubler = null!;

    private float _width;

    /// <summary>The menu's instance; null outside the menu.</summary>
    public static MoneyBar? Instance { get; private set; }

    /// <summary>
    /// Distance from the screen's right edge at which others can stand. It leaves room for all kinds of money, so that they don't move.
    /// </summary>
    public float right => MenuPanel.Right + Math.Max(_width, UsualWidth) + 24;

    /// <summary>Keeps an element of the top bar at the left of the money.</summary>
    public void PutBeside(SceneObject element)
    {
        var rect = (RectTransform)element.transform;
        rect.anchoredPosition = rect.anchoredPosition with { X = -right };
    }

    /// <summary>Lets a gain fly in from another place of the menu. The balance already includes it.</summary>
    public void Receive(GameCurrency currency, int gain, RectTransform from)
    {
        if (gain == 0)
            return;
        var display = currency == GameCurrency.COINS ? _coins : _gems;
        display.ShowGain(gain);
        // The displays take their places first, since some only appear for the gain.
        if (!Motion.isReduced)
            CallLater(FlightDelay, () => ResourceFlight.Launch(PriceButtons.IconOf(currency), gain, Math.Min(gain, MostIcons),
                from, display.place, static _ => { }), inRealTime: true);
    }

    protected override void Awake()
    {
        Instance = this;
        _coins = Add("Coins", GameCurrency.COINS);
        _gems = Add("Gems", GameCurrency.GEMS);
        _tickets = Add("Tickets", GameCurrency.EVENT_TICKETS);
        _doubler = sceneObject.AddRect<DoublerBadge>("Doubler", Place.Right(0, 0, 100, 52));
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }

    protected override void LateUpdate()
    {
        var panel = MenuPanelsManager.inst?.currentActivePanel;
        _width = 0;
        Put(_coins, panel, isOfUse: true);
        Put(_gems, panel, isOfUse: GameData.Instance.purse.gems.total > 0);
        _doubler.isOfUse = panel is CampaignPanel or ShopPanelHandler;
        PutNext(_doubler, _doubler.width);
        Put(_tickets, panel, isOfUse: panel is LiveEventsPanel { takesTickets: true });
    }

    private void Put(CurrencyDisplayHandler display, MenuPanel? panel, bool isOfUse)
    {
        display.isOfUse = isOfUse;
        display.isCovered = GameData.Instance.getCurrentScreenName() != panel?.sceneObject.name;
        PutNext(display, display.width);
    }

    /// <summary>Places a display at the left of those before it. A hidden one takes no room, but is in its place when it appears.</summary>
    private void PutNext(Component display, float width)
    {
        float fromRight = _width == 0 ? 0 : _width + Gap;
        var rect = (RectTransform)display.transform;
        if (rect.anchoredPosition.X != -fromRight)
            rect.anchoredPosition = new Vector2(-fromRight, 0);
        if (width > 0)
            _width = fromRight + width;
    }

    private CurrencyDisplayHandler Add(string name, GameCurrency currency) =>
        sceneObject.AddRect<CurrencyDisplayHandler>(name, Place.Right(0, 0, 100, 52), display => display.currency = currency);
}
