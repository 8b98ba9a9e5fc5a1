using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>
/// What the publisher says of the shop: the goods on sale, their prices, and the state of orders and of the subscription. It lives for the
/// whole run, and asks again whenever the player enters the menu.
/// </summary>
public sealed partial class ShopManager : Component
{
    private static readonly Wait RetryPause = Wait.RealSeconds(10);

    /// <summary>Whether the player is in the menu, where he can buy things.</summary>
    public Func<bool> isInMenu = static () => false;

    private bool _isAsking, _wasConnected;

    private static GameData game => GameData.Instance;
    private static Assortment goods => Assortment.current;

    /// <summary>Null before the first scene.</summary>
    public static ShopManager? Instance { get; private set; }

    /// <summary>The publisher's price list; null until it arrives.</summary>
    public FennickServer.ShopConfig? shopConfig { get; private set; }

    /// <summary>The price list has arrived.</summary>
    [ExternalOnly] public event Action? InitializationCompleted;

    /// <summary>The offers, the free goods or the connection changed.</summary>
    public event Action? OffersChanged;

    /// <summary>Goods arrived unnoticed, or the subscription ended.</summary>
    public event Action? NewsCame;

    /// <summary>The player's open orders.</summary>
    public OrderBook orders { get; }

    /// <summary>The subscription's state according to the publisher.</summary>
    public FennickServer.SubscriptionState? subscription { get; internal set; }

    /// <summary>Whether the subscription ended because the play money ran out, and the player hasn't been told.</summary>
    public bool hasEndedForLack { get; set; }

    /// <summary>The shop's rewards for films.</summary>
    public FilmReward gemFilms { get; private set; } = null!;

    /// <inheritdoc cref="gemFilms"/>
    public FilmReward coinFilms { get; private set; } = null!;

    public ShopManager() => orders = new OrderBook(this);

    /// <summary>Updates prices, offers and orders when the player enters the menu.</summary>
    public void ComeHome()
    {
        AskForNewList();
        gemFilms.Ask();
        coinFilms.Ask();
        FreeChests.Ask(TellOfChange);
        CardRow.AskForTime(isNew: false);
        AskForOrders();
    }

    /// <summary>Applies the publisher's prices and amounts. Invalid values change nothing.</summary>
    public void Take(FennickServer.ShopConfig config)
    {
        shopConfig = config;
        _prices.Clear();
        if (config.feedback_characters is [var subscription, ..])
            AddServerPrice(goods.subscription, subscription.price);
        foreach (var (offer, gift) in ShopOffersManager.PacksOf(config))
            AddServerPrice(offer, gift.price);
        if (config.shop_giftpacks is [_, { productid: var custom }, ..] && Products.Find(custom) == null)
            Debug.LogWarning($"The publisher sells \"{custom}\", which isn't known here; that is left out.");
        foreach (var (offer, pack) in ShopOffersManager.GemPacksOf(config))
            AddServerPrice(offer, pack.price);
        ShopOffersManager.FillNetConfig(config);
        InitializationCompleted?.Invoke();
        gemFilms.TellOfAll();
        TellOfChange();
    }

    internal void AskForNewList()
    {
        if (!_isAsking)
            StartRoutine(AskForList());
    }

    internal void TellOfChange() => OffersChanged?.Invoke();

    internal void TellOfNews() => NewsCame?.Invoke();

    protected override void Awake()
    {
        Instance = this;
        gemFilms = new FilmReward(this, DailyRewardType.Gem, AdsPos.FreeGem, goods.gems[0]);
        coinFilms = new FilmReward(this, DailyRewardType.Coin, AdsPos.FreeCoin, goods.coins[0]);
        if (!Currency.HasRegion(SWRVE.region))
            Debug.LogError($"server.json: \"{SWRVE.region}\" is no region with prices of its own, such as \"US\", so they are in {Currency.Base.code}.");
        sceneObject.SurviveScenes();
    }

    /// <summary>Restores purchases after the player has reset the progress.</summary>
    protected override void Start() => game.OnResetPlayerProgress += AskForOrders;

    protected override void Update()
    {
        if (_wasConnected == InternetConnectionManager.isConnected)
            return;
        _wasConnected = !_wasConnected;
        TellOfChange();
    }

    protected override void OnDestroy()
    {
        GameData.Find()?.OnResetPlayerProgress -= AskForOrders;
        if (Instance == this)
            Instance = null;
    }

    /// <summary>Asks what became of the subscription, of all orders and of lost purchases.</summary>
    private void AskForOrders()
    {
        ShopSubscription.Ask();
        orders.WatchAll();
        LostPurchases.Ask(orders, whenFound: TellOfNews);
    }

    /// <summary>Asks for the price list when the player comes to the menu, and again while he stays there until it arrives.</summary>
    private IEnumerator<Wait?> AskForList()
    {
        _isAsking = true;
        do
        {
            bool? hasCome = InternetConnectionManager.isLost ? false : null;
            if (hasCome == null)
            {
                FennickServer.inst!.GetShopConfig(config =>
                {
                    hasCome = true;
                    Take(config);
                }, () => hasCome ??= false);
            }
            while (hasCome == null)
                yield return null;
            if (hasCome == true)
                break;
            yield return RetryPause;
        }
        while (isInMenu());
        _isAsking = false;
    }
}
