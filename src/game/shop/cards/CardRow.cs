using System.Globalization;
using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>
/// The row of single cards that the shop sells for coins. One of the first three is free for watching a film. The last places
/// open after enough purchases here.
/// </summary>
public static class CardRow
{
    public const int Places = 6;

    /// <summary>The least time in seconds that a row stays, if the publisher sends no time or always wants a new row.</summary>
    private const int LeastRowSeconds = 15 * 60;

    private const int PlacesForFree = 3;

    private const string Orson = nameof(CharacterIds.CHARACTER_BLACK_MALE);

    /// <summary>The number of cards sold at once and their price, by rarity.</summary>
    private static readonly (string rarity, int cards, int coins)[] Sales =
        [("Common", 8, 400), ("Rare", 5, 700), ("Epic", 3, 1500), ("Galactic", 1, 1600)];

    private static readonly int[] CardsToOpen = [0, 0, 0, 20, 60, 150];

    /// <summary>The publisher's time for the next row, and the row before it, for which it holds.</summary>
    private static (long row, long next) _announced;

    private static GameData game => GameData.Instance;
    private static List<string> ids => game.Player.shopAvailableTokens;

    /// <summary>The Unix time of the next row. Until the publisher says how long a row stays, it is the earliest possible one.</summary>
    public static long nextRow => _announced.row == game.Player.shopTokenTimestamp ? _announced.next : earliestNextRow;

    private static long earliestNextRow => game.Player.shopTokenTimestamp + LeastRowSeconds;

    /// <summary>Whether there are cards to sell, now or in the next row.</summary>
    public static bool hasCards => FindCards().Count > 0;

    /// <summary>Whether a free card is waiting that wasn't taken from this row.</summary>
    public static bool hasFreeCard =>
        hasCards && (Utils.getSystemTimestamp() >= nextRow
            || IsFree(freePlace) && GetCard(freePlace) != null);

    /// <summary>The price of a new row before its time.</summary>
    public static Price priceOfOthers => Price.Gems(config?.flushcost is [{ count: > 0 } cost, ..] ? cost.count : 10);

    /// <summary>
    /// The place of the free card. It follows from the row's time, so that it stays where it is as long as the row does. If there is no card,
    /// the next place has it. The seed isn't that of the row's cards, whose rarities would otherwise depend on it.
    /// </summary>
    private static int freePlace
    {
        get
        {
            int place = new Generator(~(int)game.Player.shopTokenTimestamp).Range(0, PlacesForFree);
            for (int others = PlacesForFree - 1; others > 0 && GetCard(place) == null; others--)
                place = (place + 1) % PlacesForFree;
            return place;
        }
    }

    private static bool wasFreeTaken => game.Player.shopFreeCardTimestamp == game.Player.shopTokenTimestamp;
    private static FennickServer.ShopCards? config => ShopManager.Instance?.shopConfig?.shop_cards;

    /// <summary>The card in a place; null if it is sold out.</summary>
    public static Skill? GetCard(int place) =>
        place < ids.Count && Skill.All.GetValueOrDefault(ids[place]) is { } card && !card.AreAllTokensFound() ? card : null;

    /// <summary>The number of cards bought here that opens a place.</summary>
    public static int GetCardsToOpen(int place) =>
        SWRVE.GetResourceAttribute("ShopCards", $"CardSlot{place + 1}_SlotLockedCardsAmount", CardsToOpen[place]);

    public static bool IsOpen(int place) => game.Player.BoughtCardsCount >= GetCardsToOpen(place);

    /// <summary>Whether a film pays for a place's card. Each row has one such card, which can be taken once.</summary>
    public static bool IsFree(int place) => !wasFreeTaken && AdsManager.areOffered() && place == freePlace;

    /// <summary>The number of cards in a sale and its price, reduced to what the player still needs.</summary>
    public static (int cards, Price price) GetSale(Skill card)
    {
        var (rarity, cards, coins) = Sales[(int)card.UpgradePrices];
        cards = Math.Max(1, SWRVE.GetResourceAttribute("ShopCards", $"{rarity}Amount", cards));
        coins = SWRVE.GetResourceAttribute("ShopCards", $"{rarity}Cost", coins);
        int wanted = Math.Min(cards, card.GetAmountOfMissingTokens());
        return (wanted, Price.Coins(config?.cardcost is [{ count: > 0 } cost, ..] ? cost.count
            : (int)(((long)coins * wanted + cards - 1) / cards)));
    }

    /// <summary>Sells a place's card and puts the next card there. Returns false if the player has too few coins.</summary>
    public static bool Buy(int place)
    {
        if (GetCard(place) is not { } card || GetSale(card) is not (> 0 and var cards, var price) || !price.TryPay())
            return false;
        Give(card, cards, price.amount);
        Put(place, FindCards());
        return true;
    }

    /// <summary>Gives the free card. It stays in the row. If a new row has come during the film, that one's card takes its place.</summary>
    public static void TakeFree(int place)
    {
        if (wasFreeTaken || GetCard(place) is not { } card)
            return;
        game.EditPlayer().shopFreeCardTimestamp = game.Player.shopTokenTimestamp;
        Give(card, GetSale(card).cards, 0);
        game.savePlayerData(isSync: true);
    }

    /// <summary>Starts a new row if there is none or everything is sold out. Returns whether it did.</summary>
    public static bool Mend()
    {
        bool isWhole = ids.Count == Places && (!ids.Contains(Orson) || ShopSubscription.isOpen)
            && Enumerable.Range(0, Places).Any(static place => GetCard(place) != null);
        if (!isWhole)
            Renew();
        return !isWhole;
    }

    /// <summary>Whether the player can get cards of the leader here now. The free ones need a film.</summary>
    public static bool sellsLeader => Enumerable.Range(0, Places).Any(static place =>
        IsOpen(place) && GetCard(place) == game.loadout.character && (!IsFree(place) || AdsManager.HasFilm(AdsPos.FreeCard)));

    /// <summary>Asks the publisher how long the row stays.</summary>
    /// <param name="isNew">Whether the row is new, so that its time starts now.</param>
    /// <param name="onAnswered">Also called if there is no answer.</param>
    public static void AskForTime(bool isNew, Action? onAnswered = null) =>
        FennickServer.inst?.RefreshShopTime(DailyRewardType.Card, 0, isNew, answer =>
        {
            TakeTime(answer.data);
            onAnswered?.Invoke();
        }, onAnswered);

    /// <summary>Applies the publisher's seconds until the next row. The menu's mark for the free card depends on them.</summary>
    public static void TakeTime(string seconds)
    {
        if (!int.TryParse(seconds, NumberStyles.None, CultureInfo.InvariantCulture, out int left))
            return;
        long now = Utils.getSystemTimestamp();
        _announced = (game.Player.shopTokenTimestamp, left > 0 ? now + left : Math.Max(now, earliestNextRow));
        ShopManager.Instance?.TellOfChange();
    }

    /// <summary>Starts a new row with as few cards of the last one as possible.</summary>
    public static void Renew()
    {
        var cards = FindCards();
        var last = cards.FindAll(static card => ids.Contains(card.Id));
        // each row has its own free card
        game.EditPlayer().shopTokenTimestamp = Math.Max(Utils.getSystemTimestamp(), game.Player.shopTokenTimestamp + 1);
        var chance = new Generator((int)game.Player.shopTokenTimestamp);
        for (int spare = cards.Count - Enumerable.Range(0, Places).Count(IsOpen); spare > 0 && last.Count > 0; spare--)
            cards.Remove(Draw(last, chance));
        game.EditPlayer().shopAvailableTokens = [.. Enumerable.Range(0, Places).Select(place => DrawByRarity(place, cards, chance))];
        game.savePlayerData(isSync: true);
    }

    private static void Give(Skill card, int cards, int coins)
    {
        game.EditPlayer().BoughtCardsCount += cards;
        game.cards.Add(card.Id, cards);
        game.cards.Report();
        SWRVE.SendPurchase($"Shop_Card_{Sales[(int)card.UpgradePrices].rarity}", SWRVE.Currency.SC, coins, 1);
    }

    /// <summary>Puts one of the cards into a place.</summary>
    private static void Put(int place, List<Skill> cards)
    {
        ids[place] = "";
        ids[place] = DrawByRarity(place, cards.FindAll(static card => !ids.Contains(card.Id)),
            new Generator((int)Utils.getSystemTimestamp() + game.Player.BoughtCardsCount + place));
    }

    /// <summary>
    /// Cards that the player owns and can still use. The subscription's character is included only while the
    /// subscription is active or sold.
    /// </summary>
    private static List<Skill> FindCards() =>
        [.. Skill.All.Values.Where(static card => !card.IsLocked() && !card.AreAllTokensFound() && !card.IsMaxLevel()
        && (card.Id != Orson || ShopSubscription.isOpen))];

    /// <summary>
    /// Draws a card and returns its id, or an empty text if there is none. All available rarities are equally likely unless
    /// settings change their weights.
    /// </summary>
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
