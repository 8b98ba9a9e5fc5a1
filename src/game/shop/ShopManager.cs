using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>What is on sale, for how much, and who is buying. It is there for the whole run, and asks the publisher anew whenever the player comes home.</summary>
public sealed partial class ShopManager : Component
{
    private static readonly Wait ABreath = Wait.RealSeconds(10);

    /// <summary>Whether the player is where he could buy something.</summary>
    public Func<bool> isInMenu = static () => false;

    /// <summary>Gives what is in chests that were bought.</summary>
    public Action<List<TokenCurrencyChest>>? fillChests;

    private readonly Dictionary<TransactionIDSuffix, (float amount, string text)> _prices = [];
    private bool _isAsking, _wasConnected;

    /// <summary>None before the first scene.</summary>
    public static ShopManager? Instance { get; private set; }

    /// <summary>The publisher's list; none until it came.</summary>
    public FennickServer.ShopConfig? shopConfig { get; private set; }

    /// <summary>The list has come, and with it the prices.</summary>
    public event Action? InitializationCompleted;

    /// <summary>Something else is on sale, or is free, than a moment ago, or the connection was lost or is back.</summary>
    public event Action? OffersChanged;

    /// <summary>What films give in the shop.</summary>
    public FilmReward gemFilms { get; private set; } = null!;

    /// <inheritdoc cref="gemFilms"/>
    public FilmReward coinFilms { get; private set; } = null!;

    /// <summary>
    /// The publisher's price; for what he doesn't name the game's own, in his currency. None for what isn't sold, and for everything before the list has come.
    /// </summary>
    public float? GetPrice(TransactionIDSuffix product) =>
        shopConfig == null ? null
        : _prices.TryGetValue(product, out var price) ? price.amount
        : !ShopOffers.Prices.TryGetValue(product, out float own) ? null
        : takesPlayMoney ? own
        : Currency.OfRegion(SWRVE.region).PriceOf(product, own);

    /// <summary>A shorter list of gems is taken for an old one, and its prices don't count.</summary>
    private static int shortestGemList => SWRVE.GetResourceAttribute("Shop", "ShortestGemList", 7);

    private static bool takesPlayMoney => FennickServer.inst is not { isBuiltIn: false };

    /// <summary>The price as it is written, with its currency if that isn't play money; none while it isn't known.</summary>
    public string? GetPriceText(TransactionIDSuffix product) =>
        GetAmountText(product) is not { } amount ? null : GetCurrency(product) is { } currency ? currency.Write(amount) : amount;

    /// <summary>The same without its currency, for who shows that as a sign.</summary>
    public string? GetAmountText(TransactionIDSuffix product) =>
        GetPrice(product) is not { } price ? null
        : _prices.TryGetValue(product, out var asked) && asked.text != "" ? asked.text
        : FormatPrice(price);

    /// <summary>What the price is in; none for play money.</summary>
    public Currency? GetCurrency(TransactionIDSuffix product) =>
        _prices.TryGetValue(product, out var asked) && asked.text != "" ? Currency.Base
        : takesPlayMoney ? null
        : Currency.OfRegion(SWRVE.region);

    /// <summary>What a unit of the publisher's currency is worth, told by the pack whose worth is known; 0 while it has no price.</summary>
    public float GetLocalCurrencyToDollarConversionRate() =>
        GetPrice(TransactionIDSuffix.medium_hc) is { } reference ? ShopOffers.GemPacks[1].value / 100f / reference : 0;

    public static string FormatPrice(float price) => price.ToString("0.00", CultureInfo.InvariantCulture).Replace('.', Notation.decimalMark);

    /// <summary>The player has come to the menu: asks what is on sale, and what became of his orders.</summary>
    public void ComeHome()
    {
        AskForNewList();
        gemFilms.Ask();
        coinFilms.Ask();
        FreeChests.Ask(TellOfChange);
        AskForSubscription();
        WatchAll();
    }

    /// <summary>Takes over what the publisher says of prices and amounts. What can't be read stays as it was.</summary>
    public void Take(FennickServer.ShopConfig config)
    {
        shopConfig = config;
        if (config.feedback_characters is [var subscription, ..])
            AddServerPrice(ShopOffers.Subscription, subscription.price);
        foreach (var (offer, gift) in ShopOffersManager.PacksOf(config))
            AddServerPrice(offer, gift.price);
        if (config.shop_giftpacks is [_, { productid: var custom }, ..] && Products.Find(custom) == null)
            Debug.LogWarning($"The publisher sells \"{custom}\", which isn't known here; that is left out.");
        if (config.shop_gems.Count >= shortestGemList)
        {
            foreach (var (offer, pack) in ShopOffers.GemPacks.Zip(config.shop_gems.Skip(1)))
                AddServerPrice(offer, pack.price);
        }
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

    protected override void Awake()
    {
        Instance = this;
        gemFilms = new FilmReward(this, DailyRewardType.Gem, AdsPos.FreeGem, ShopItems.GemPacks[0]);
        coinFilms = new FilmReward(this, DailyRewardType.Coin, AdsPos.FreeCoin, ShopItems.CoinPacks[0]);
        if (!Currency.HasRegion(SWRVE.region))
            Debug.LogError($"server.json: \"{SWRVE.region}\" is no region with prices of its own, such as \"US\", so they are in {Currency.Base.code}.");
        sceneObject.SurviveScenes();
    }

    /// <summary>Who begins anew still owns what he has paid for.</summary>
    protected override void Start() => GameData.Instance.OnResetPlayerProgress += Restore;

    protected override void Update()
    {
        if (_wasConnected == InternetConnectionManager.isConnected)
            return;
        _wasConnected = !_wasConnected;
        TellOfChange();
    }

    protected override void OnDestroy()
    {
        GameData.Instance?.OnResetPlayerProgress -= Restore;
        if (Instance == this)
            Instance = null;
    }

    /// <summary>Asks once each time the player comes home or, if a setting says so, until there is an answer.</summary>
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
            break;
        }
        while (isInMenu());
        _isAsking = false;
    }

    /// <summary>Prices may have their currency behind them, and "per month" too.</summary>
    private void AddServerPrice(ShopOffer offer, string price)
    {
        string text = price.Replace("/每月", "").Trim(), number = text.Replace("元", "");
        if (float.TryParse(number, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float amount) && amount > 0)
            _prices[offer.product] = (amount, number == text ? "" : number);
        else
            Debug.LogWarning($"The publisher asks \"{price}\" for {offer.product}; that is left out.");
    }
}
