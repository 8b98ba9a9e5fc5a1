using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Runs links such as "menugear TURRET" or "addcoins 100; addgems 5". The console uses them to open a place in the menu, to give something,
/// or to sell a bundle for coins and gems.
/// </summary>
public sealed class Deeplink : Component
{
    private const string SocialPage = "https://www.facebook.com/";

    private const string Source = "Deeplink";

    /// <summary>The bundle that is sold at the end of the frame.</summary>
    private Bundle? _executeBundle;

    private static GameData game => GameData.Instance;

    /// <summary>The menu's instance; null outside the menu.</summary>
    public static Deeplink? Instance { get; private set; }

    /// <summary>Runs a link's commands. Those after "bundle" are for sale.</summary>
    /// <param name="executeBundle">True once the bundle is paid: its contents are handed out now.</param>
    public void execute(string deeplink, bool executeBundle = false)
    {
        if (deeplink == "")
            return;
        List<TokenCurrencyChest> chests = [];
        foreach (var command in DeeplinkCommand.Read(deeplink))
        {
            if (command.verb == "bundle" && !executeBundle)
                break;
            Run(command, chests);
        }
        ChestOpeningPanelHandler.Open(chests);
        game.savePlayerData(isSync: true);
        _executeBundle = executeBundle ? null : Bundle.Read(deeplink);
    }

    protected override void Awake() => Instance = this;

    protected override void LateUpdate()
    {
        if (_executeBundle is not { } bundle)
            return;
        _executeBundle = null;
        if (game.purse.coins.amount >= bundle.coins && game.purse.gems.amount >= bundle.gems)
            Sell(bundle);
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }

    /// <summary>Sells a bundle for coins and gems. If it also costs money, they are taken on delivery.</summary>
    private void Sell(Bundle bundle)
    {
        if (bundle.productId == "")
        {
            game.purse.coins.Spend(bundle.coins);
            game.purse.gems.Spend(bundle.gems);
            execute(bundle.link, executeBundle: true);
            return;
        }
        if (Products.Find(bundle.productId) is not { } product)
        {
            Debug.LogWarning($"A link wants to sell \"{bundle.productId}\", which isn't sold here.");
            return;
        }
        var offer = new ShopOffer { product = product, kind = OfferKind.Bundle, Name = "OFFER_BUNDLE",
            ShopItems = generateShopItemsFromDeeplink(bundle.link) };
        PaymentSheet.Open(offer, () =>
        {
            game.purse.coins.Spend(Math.Min(bundle.coins, game.purse.coins.amount));
            game.purse.gems.Spend(Math.Min(bundle.gems, game.purse.gems.amount));
            game.experience.Add(DeeplinkCommand.Read(bundle.link).Where(static command => command.verb == "addxp")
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

    /// <param name="link">The link, which also lists the contents.</param>
    /// <param name="productId">The product that is paid with money; empty for none.</param>
    private sealed record Bundle(string link, int coins, int gems, string productId)
    {
        /// <summary>Returns null if the link doesn't sell anything.</summary>
        public static Bundle? Read(string link)
        {
            var commands = DeeplinkCommand.Read(link).ToList();
            return commands.Exists(static command => command.verb == "bundle")
                ? new Bundle(link, PriceIn("coinsprice"), PriceIn("gemsprice"), Find("iap")?[1] ?? "") : null;

            // A negative price would pay the player.
            int PriceIn(string verb) => Math.Max(0, Find(verb)?.number ?? 0);

            DeeplinkCommand? Find(string verb) => commands.FindLast(command => command.verb == verb);
        }
    }
}
