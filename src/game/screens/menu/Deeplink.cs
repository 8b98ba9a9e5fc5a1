using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Runs links such as "menugear TURRET" or "addcoins 100; addgems 5". The publisher's stories, the console and the game itself use them to
/// open a place in the menu, to give something, or to sell a bundle for coins and gems.
/// </summary>
public sealed class Deeplink : Component
{
    private const string SocialPage = "https://www.facebook.com/";

    private const string Source = "Deeplink";

    /// <summary>The bundle to sell next, and its price.</summary>
    private static string _bundleDeeplink = "";
    private static int _bundlePriceCoins, _bundlePriceGems;
    private static string _bundleIAP = "";
    private static bool _isBundle, _executeBundle;

    private static GameData game => GameData.Instance;

    /// <summary>The menu's instance; null outside the menu.</summary>
    public static Deeplink? Instance { get; private set; }

    /// <summary>Follows a link from outside: to a web page or a place in the menu. It can't give or take anything.</summary>
    public static void Follow(string link)
    {
        if (link.Contains("://"))
            OpenURL(link);
        else if (DeeplinkCommand.Read(link).All(static command => command.verb.StartsWith("menu", StringComparison.Ordinal)))
            Instance?.execute(link);
    }

    /// <param name="executeBundle">True once the bundle is paid: its contents are handed out now.</param>
    public void execute(string deeplink, bool executeBundle = false)
    {
        if (deeplink == "")
            return;
        if (!executeBundle)
        {
            _isBundle = false;
            _bundlePriceCoins = 0;
            _bundlePriceGems = 0;
            _bundleIAP = "";
        }
        List<TokenCurrencyChest> chests = [];
        foreach (var command in DeeplinkCommand.Read(deeplink))
        {
            if (!executeBundle)
                Describe(command, deeplink);
            if (executeBundle || !_isBundle)
                Run(command, chests);
        }
        ChestOpeningPanelHandler.Open(chests);
        game.savePlayerData(isSync: true);
        _executeBundle = _isBundle && !executeBundle;
    }

    protected override void Awake() => Instance = this;

    /// <summary>Sells the bundle that was described in this frame. Nothing happens if the player can't pay for it.</summary>
    protected override void LateUpdate()
    {
        if (!_executeBundle)
            return;
        _executeBundle = false;
        if (game.purse.coins.amount < _bundlePriceCoins || game.purse.gems.amount < _bundlePriceGems)
            return;
        if (_bundleIAP != "")
        {
            SellForMoney(_bundleIAP, _bundleDeeplink, _bundlePriceCoins, _bundlePriceGems);
            return;
        }
        game.purse.coins.Spend(_bundlePriceCoins);
        game.purse.gems.Spend(_bundlePriceGems);
        execute(_bundleDeeplink, executeBundle: true);
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }

    /// <summary>Negative prices count as 0; they would pay the player.</summary>
    private static void Describe(DeeplinkCommand command, string deeplink)
    {
        switch (command.verb)
        {
            case "bundle":
                (_isBundle, _bundleDeeplink) = (true, deeplink);
                break;
            case "coinsprice":
                _bundlePriceCoins = Math.Max(0, command.number);
                break;
            case "gemsprice":
                _bundlePriceGems = Math.Max(0, command.number);
                break;
            case "iap":
                _bundleIAP = command[1];
                break;
        }
    }

    /// <summary>Opens the shop's payment sheet. Coins and gems that the bundle also costs are taken on delivery.</summary>
    private static void SellForMoney(string productId, string deeplink, int coins, int gems)
    {
        if (Products.Find(productId) is not { } product)
        {
            Debug.LogWarning($"A link wants to sell \"{productId}\", which isn't sold here.");
            return;
        }
        var offer = new ShopOffer { product = product, kind = OfferKind.Bundle, Name = "OFFER_BUNDLE",
            ShopItems = generateShopItemsFromDeeplink(deeplink) };
        PaymentSheet.Open(offer, () =>
        {
            game.purse.coins.Spend(Math.Min(coins, game.purse.coins.amount));
            game.purse.gems.Spend(Math.Min(gems, game.purse.gems.amount));
            game.experience.Add(DeeplinkCommand.Read(deeplink).Where(static command => command.verb == "addxp")
                .Sum(static command => command.number));
            game.savePlayerData(isSync: true);
        });
    }

    /// <summary>Lists a bundle's contents as shop items.</summary>
    private static List<ShopItem> generateShopItemsFromDeeplink(string deeplink)
    {
        List<ShopItem> items = [];
        foreach (var command in DeeplinkCommand.Read(deeplink))
        {
            string id = command[1].ToUpperInvariant();
            int count = command.length > 2 ? command.NumberAt(2) : 1;
            (string name, ShopItem item)? sold = command.verb switch
            {
                "addgems" => ($"GEMS_{command.number}", new() { GemsAmount = command.number }),
                "addcoins" => ($"COINS_{command.number}", new() { CoinsAmount = command.number }),
                "addchest" when FindChest(command[1]) is { } chest => ($"CHEST_{id}", new() { chest = chest.name }),
                "addtoken" when id != "" => ($"TOKENS_{id}_{count}", new() { SkillCards = [$"{id} {count}"] }),
                "addskills" when id != "" => ($"SKILL_{id}_{count}", new() { SkillCards = [$"{id} {count}"] }),
                "addcharacter" when Enum.TryParse($"CHARACTER_{id}", out CharacterIds character) => (id, new() { character = character }),
                _ => null,
            };
            if (sold is var (name, item))
                items.Add(item with { id = $"DEEPLINK_OFFER_{name}" });
        }
        return items;
    }

    private static void Run(DeeplinkCommand command, List<TokenCurrencyChest> chests)
    {
        var menu = MenuStateManager.Instance!;
        switch (command.verb)
        {
            case "addcoins":
                game.purse.coins.Add(command.number, Source, uploads: true);
                break;
            case "addgems":
                game.purse.gems.Add(command.number, Source, uploads: true);
                break;
            case "addxp":
                game.experience.Add(command.number);
                break;
            case "addtoken":
                if (command.length > 1)
                    game.cards.Add(command[1].ToUpperInvariant(), command.length > 2 ? command.NumberAt(2) : 1);
                game.cards.Report();
                break;
            case "addcharacter" when command.length > 1:
                string id = $"CHARACTER_{command[1].ToUpperInvariant()}";
                game.cards.Buy(id);
                game.cards.BuyBeforeUnlock(id);
                break;
            case "addchest" when FindChest(command[1]) is { } chest:
                chests.Add(chest);
                break;
            case "menucampaign":
                menu.Show<CampaignPanel>();
                break;
            case "menugear":
                menu.ShowCard<EquipmentPanelHandler>(command[1]);
                break;
            case "menucharacters":
                menu.ShowCard<CharactersPanelHandler>(command[1]);
                break;
            case "menushop":
                menu.Show<ShopPanelHandler>();
                break;
            case "menucards":
                menu.OpenShopAtCards();
                break;
            case "menucode":
                ExchangePanel.Show();
                break;
            case "menuliveevents":
                menu.Show<LiveEventsPanel>();
                break;
            default:
                if (command.text.Contains("://"))
                    OpenURL(command.text);
                break;
        }
    }

    private static TokenCurrencyChest? FindChest(string name) =>
        Content.Chests.All.FirstOrDefault(chest => chest.ChestName.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Opens a page in the browser. Links to a social network's own app lead to its web page.</summary>
    private static void OpenURL(string address) =>
        WebPages.Open(address.Replace("fb://profile?id=", SocialPage).Replace("fb://", SocialPage));
}
