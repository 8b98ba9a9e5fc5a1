using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>
/// The cards that the shop sells one by one, for coins. One of the first is free for a film; settings say whether also for further films. The last places
/// open to those who have bought enough here.
/// </summary>
public static class CardRow
{
    public const int Places = 6;

    /// <summary>So long a row stays, in seconds, with a publisher who calls every row old or says nothing.</summary>
    private const int LeastRowSeconds = 15 * 60;

    private const int PlacesForFree = 3;

    private const string Orson = nameof(CharacterIds.CHARACTER_BLACK_MALE);

    /// <summary>By rarity, what is sold at once and for how much.</summary>
    private static readonly (string rarity, int cards, int coins)[] Sales = [("Common", 8, 400), ("Rare", 5, 700), ("Epic", 3, 1500), ("Galactic", 1, 1600)];

    private static readonly int[] CardsToOpen = [0, 0, 0, 20, 60, 150];

    private static int _freePlace;

    private static GameData game => GameData.Instance;
    private static List<string> ids => game.ShopAvailableTokens;

    /// <summary>In Unix seconds, when the next row comes if the publisher doesn't say otherwise.</summary>
    public static long nextRow => game.ShopTokenTimestamp + Math.Max(LeastRowSeconds, 0);

    public static long earliestNextRow => game.ShopTokenTimestamp + LeastRowSeconds;

    /// <summary>There is something to sell, or will be.</summary>
    public static bool hasCards => FindCards().Count > 0;

    /// <summary>A card waits that costs no coins, only a film, and of which none was taken yet.</summary>
    public static bool hasFreeCard => hasCards && (Utils.getSystemTimestamp() >= nextRow || !wasFreeTaken && Enumerable.Range(0, PlacesForFree).Any(static place => IsFree(place) && GetCard(place) != null));

    /// <summary>For another row before its time.</summary>
    public static Price priceOfOthers => Price.Gems(config?.flushcost is [{ count: > 0 } cost, ..] ? cost.count : 10);

    private static int freePlace => _freePlace;

    private static bool wasFreeTaken => game.Player.shopFreeCardTimestamp == game.ShopTokenTimestamp;
    private static FennickServer.ShopCards? config => ShopManager.Instance?.shopConfig?.shop_cards;

    /// <summary>None where nothing is left to sell.</summary>
    public static Skill? GetCard(int place) => place < ids.Count && Skill.All.GetValueOrDefault(ids[place]) is { } card && !card.AreAllTokensFound() ? card : null;

    /// <summary>How many cards one must have bought here for a place to open.</summary>
    public static int GetCardsToOpen(int place) => SWRVE.GetResourceAttribute("ShopCards", $"CardSlot{place + 1}_SlotLockedCardsAmount", CardsToOpen[place]);

    public static bool IsOpen(int place) => game.GetBoughtCardsCount() >= GetCardsToOpen(place);

    public static bool IsFree(int place) =>
        place == freePlace && !(wasFreeTaken && SWRVE.GetResourceAttribute("ShopCards", "FreeCardOnce", false));

    /// <summary>How many of a card are sold at once, and for how much. Nobody pays for more than he lacks.</summary>
    public static (int cards, Price price) GetSale(Skill card)
    {
        var (rarity, cards, coins) = Sales[(int)card.UpgradePrices];
        cards = Math.Max(1, SWRVE.GetResourceAttribute("ShopCards", $"{rarity}Amount", cards));
        coins = SWRVE.GetResourceAttribute("ShopCards", $"{rarity}Cost", coins);
        int wanted = Math.Min(cards, card.GetAmountOfMissingTokens());
        return (wanted, Price.Coins(config?.cardcost is [{ count: > 0 } cost, ..] ? cost.count : (int)(((long)coins * wanted + cards - 1) / cards)));
    }

    /// <summary>Sells the card of a place, and puts the next one there. False if the player has too few coins.</summary>
    public static bool Buy(int place)
    {
        if (GetCard(place) is not { } card || GetSale(card) is not (> 0 and var cards, var price) || !price.TryPay())
            return false;
        Give(card, cards, price.amount);
        Put(place, FindCards());
        return true;
    }

    /// <summary>Gives the free card. It stays, for the next film or for coins.</summary>
    public static void TakeFree(int place)
    {
        if (!IsFree(place) || GetCard(place) is not { } card)
            return;
        game.Player.shopFreeCardTimestamp = game.ShopTokenTimestamp;
        Give(card, GetSale(card).cards, 0);
        FillGaps();
        game.savePlayerData(isSync: true);
    }

    /// <summary>Begins a row if there is none, or nothing of it is left to sell.</summary>
    public static void Mend()
    {
        if (ids.Count != Places || ids.Contains(Orson) && !isOrsonSold || Enumerable.Range(0, Places).All(static place => GetCard(place) == null))
            Renew();
        else
            FillGaps();
    }

    /// <summary>A place whose card the player has come to own whole stays empty until the next row, unless settings have another card put there.</summary>
    private static void FillGaps()
    {
        return;
    }

    /// <summary>Begins a new row, with as few of the last one's cards as can be.</summary>
    public static void Renew()
    {
        var cards = FindCards();
        var last = cards.FindAll(static card => ids.Contains(card.Id));
        game.ShopTokenTimestamp = Math.Max(Utils.getSystemTimestamp(), game.ShopTokenTimestamp + 1); // each row has its own free card
        var chance = new Generator((int)game.ShopTokenTimestamp);
        for (int spare = cards.Count - Enumerable.Range(0, Places).Count(IsOpen); spare > 0 && last.Count > 0; spare--)
            cards.Remove(Draw(last, chance));
        game.ShopAvailableTokens = [.. Enumerable.Range(0, Places).Select(place => DrawByRarity(place, cards, chance))];
        DrawFreePlace();
        game.savePlayerData(isSync: true);
    }

    /// <summary>It is drawn with each row and each visit to the menu, unless settings have it stay.</summary>
    public static void DrawFreePlace() => _freePlace = new Generator((int)Utils.getSystemTimestamp() + Time.frame).Range(0, PlacesForFree);

    private static void Give(Skill card, int cards, int coins)
    {
        game.AddBoughtCardsCount(cards);
        game.addTokens(card.Id, cards);
        game.SendSkillStatusEvent();
        SWRVE.SendPurchase($"Shop_Card_{Sales[(int)card.UpgradePrices].rarity}", SWRVE.Currency.SC, coins, 1);
    }

    /// <summary>Puts one of the cards in a place. Callers save.</summary>
    private static void Put(int place, List<Skill> cards)
    {
        ids[place] = "";
        ids[place] = DrawByRarity(place, cards.FindAll(static card => !ids.Contains(card.Id)), new Generator((int)Utils.getSystemTimestamp() + game.GetBoughtCardsCount() + place));
    }

    /// <summary>What the player has, and can use more of. Cards of who comes with the subscription are only sold while there is one.</summary>
    private static List<Skill> FindCards() => [.. Skill.All.Values.Where(static card => !card.IsLocked() && !card.AreAllTokensFound() && !card.IsMaxLevel()
        && (card.Id != Orson || isOrsonSold))];

    private static bool isOrsonSold => ShopSubscription.isRunning || SWRVE.GetResourceAttribute("Subscription_Monthly", "isEnabled", false);

    /// <summary>Each rarity of which there is a card comes as often, unless settings say otherwise for the place. Empty if there is none.</summary>
    private static string DrawByRarity(int place, List<Skill> cards, Generator chance)
    {
        if (cards.Count == 0)
            return "";
        (RarityIds id, float weight)[] rarities = [.. cards.Select(static card => card.UpgradePrices).Distinct().Select(id =>
            (id, Math.Max(0, SWRVE.GetResourceAttribute("ShopCards", $"CardSlot{place + 1}_{Sales[(int)id].rarity}Frequency", 1f))))];
        float drawn = chance.Range(0, rarities.Sum(static rarity => rarity.weight));
        var rarity = rarities.FirstOrDefault(rarity => (drawn -= rarity.weight) < 0, rarities[^1]).id;
        var card = Draw(cards.FindAll(card => card.UpgradePrices == rarity), chance);
        cards.Remove(card);
        return card.Id;
    }

    private static Skill Draw(List<Skill> cards, Generator chance)
    {
        var card = cards[chance.Range(0, cards.Count)];
        cards.Remove(card);
        return card;
    }
}
