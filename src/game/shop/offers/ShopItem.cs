using System.Globalization;
using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>The kinds of keys in the shop.</summary>
public enum CurrencyKeyDropdown { KEYS_A, KEYS_B, KEYS_C, KEYS_ALL }

/// <summary>
/// A part of an offer: an amount of something, a chest, a character, or several of them. It is plain data, since the profile stores
/// orders until they are delivered.
/// </summary>
public sealed record ShopItem
{
    /// <summary>The id in the profile and in settings.</summary>
    public string id = "";

    /// <summary>The value in US cents, for comparing offers. Settings may set another value for paying players.</summary>
    public int ValueInCents, ValueInCentsForPayer;

    public int GemsAmount, CoinsAmount, SpecialEventTicketsAmount, ReviveAmount, CoinDoublerExtensionMinutes;

    /// <summary>The number of keys of the kind in <see cref="KeysType"/>, or of each kind.</summary>
    public int KeysAmount;

    public CurrencyKeyDropdown KeysType = CurrencyKeyDropdown.KEYS_ALL;

    public bool IsBattlePassOffer;

    /// <summary>The name of a chest; empty if there is none.</summary>
    public string chest = "";

    public CharacterIds character = CharacterIds.CHARACTER_NONE;

    /// <summary>The id of a gear card that it unlocks; empty if there is none.</summary>
    public string gear = "";

    /// <summary>Replaces a character that the player already owns.</summary>
    public ShopItem? otherwise;

    /// <summary>A group of cards ("ALL_CARDS", "CHARACTER_CARDS", "GEAR_CARDS") or a card's id, a space, and the number of each.</summary>
    public List<string> SkillCards = [];

    /// <summary>Ids of cards, one of each.</summary>
    public List<string> Tokens = [];

    /// <summary>The price in gems, if it is sold for gems.</summary>
    public int GemsCost;

    public bool BadgeBestSeller;

    /// <summary>The item before the publisher changed its amounts; null if he didn't.</summary>
    private ShopItem? _own;

    /// <summary>The gems without the publisher's changes.</summary>
    public int usualGems => (_own ?? this).GemsAmount;

    /// <summary>The value in US cents for this player.</summary>
    public int worth => ValueInCentsForPayer > 0 && GameData.Instance.IsPayingUser() ? ValueInCentsForPayer : ValueInCents;

    /// <summary>The card and its number, if the item holds nothing else.</summary>
    public (Skill card, int count)? cards =>
        SkillCards is [var only] && only.Split(' ') is [var which, var number, ..] && Skill.All.TryGetValue(which, out var card)
        && int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out int count) ? (card, count) : null;

    /// <summary>The kinds of keys in this item.</summary>
    public IEnumerable<GameCurrency> keyKinds =>
        KeysAmount <= 0 ? [] : KeysType == CurrencyKeyDropdown.KEYS_ALL ? [GameCurrency.KEYS_A, GameCurrency.KEYS_B, GameCurrency.KEYS_C]
        : [GameCurrency.KEYS_A + (int)KeysType];

    /// <summary>The chest that <see cref="chest"/> names.</summary>
    public TokenCurrencyChest? Chest => chest == "" ? null : ChestsConfig.Load(chest);

    /// <summary>What the player receives: the item, or its replacement.</summary>
    public ShopItem given => otherwise != null && isOwned ? otherwise : this;

    /// <summary>The card of its character or gear; null if it has neither.</summary>
    public Skill? unlocked =>
        character != CharacterIds.CHARACTER_NONE ? Skill.All[character.ToString()] : Skill.All.GetValueOrDefault(gear);

    /// <summary>Whether the item is a character or gear that the player already owns.</summary>
    public bool isOwned => unlocked?.IsLocked() == false;

    /// <summary>The contents as rewards, which all screens show.</summary>
    public IEnumerable<PlayerReward> ToRewards()
    {
        if (GemsAmount > 0)
            yield return new PlayerRewardHC(GemsAmount);
        if (CoinsAmount > 0)
            yield return new PlayerRewardSC(CoinsAmount);
        if (ReviveAmount > 0)
            yield return new PlayerRewardRevives(ReviveAmount);
        if (SpecialEventTicketsAmount > 0)
            yield return new PlayerRewardTickets(SpecialEventTicketsAmount);
        foreach (var key in keyKinds)
            yield return new PlayerRewardKeys(key, KeysAmount);
        if (CoinDoublerExtensionMinutes > 0)
            yield return new PlayerRewardDoubler(CoinDoublerExtensionMinutes);
        if (IsBattlePassOffer)
            yield return new PlayerRewardBattlePass();
        if (unlocked is { } whole)
            yield return new PlayerRewardSkill(whole) { isAheadOfRank = true };
        foreach (string cards in SkillCards)
        {
            if (ReadCards(cards) is { } reward)
                yield return reward;
        }
        foreach (var card in Tokens.CountBy(static id => id.ToUpperInvariant()))
        {
            if (Skill.All.TryGetValue(card.Key, out var known))
                yield return new PlayerRewardTokens(known, card.Value);
        }
        if (Chest is { } found)
            yield return new PlayerRewardChest(found);
    }

    /// <summary>Remembers the item before the publisher changes it.</summary>
    internal void KeepOwn() => _own ??= this with { };

    /// <summary>Undoes the publisher's changes.</summary>
    internal void ReturnToOwn()
    {
        if (_own is { } own)
        {
            GemsAmount = own.GemsAmount;
            CoinsAmount = own.CoinsAmount;
            SpecialEventTicketsAmount = own.SpecialEventTicketsAmount;
            GemsCost = own.GemsCost;
            SkillCards = own.SkillCards;
            _own = null;
        }
    }

    /// <summary>Removes an unknown character or keys, such as those of a later version, from a stored order.</summary>
    internal void RemoveUnknown()
    {
        if (character != CharacterIds.CHARACTER_NONE && !Skill.All.ContainsKey(character.ToString()))
        {
            Debug.LogWarning($"A purchase holds the unknown character {character}; it is left out.");
            character = CharacterIds.CHARACTER_NONE;
        }
        if (!Enum.IsDefined(KeysType))
        {
            Debug.LogWarning($"A purchase holds unknown keys, {KeysType}; they are left out.");
            (KeysType, KeysAmount) = (CurrencyKeyDropdown.KEYS_ALL, 0);
        }
    }

    /// <summary>Applies the values from the settings.</summary>
    public void updateVariables()
    {
        int Read(string attribute, int current) => SWRVE.GetPlatformSpecificResourceAttribute("ShopItems", attribute + id, current);

        GemsAmount = Read("GemsAmount", GemsAmount);
        CoinsAmount = Read("CoinsAmount", CoinsAmount);
        GemsCost = Read("GemsCost", GemsCost);
        SpecialEventTicketsAmount = Read("TicketsAmount", SpecialEventTicketsAmount);
        CoinDoublerExtensionMinutes = Read("CoinDoublerExtensionMinutes", CoinDoublerExtensionMinutes);
        IsBattlePassOffer = SWRVE.GetPlatformSpecificResourceAttribute("ShopItems", $"IsBattlePassOffer{id}", IsBattlePassOffer);
        ValueInCentsForPayer = SWRVE.GetPlatformSpecificResourceAttribute("PayerItemsValues", id, ValueInCentsForPayer);
        ValueInCents = SWRVE.GetPlatformSpecificResourceAttribute("ItemsValues", id, ValueInCents);
        ReviveAmount = SWRVE.GetResourceAttribute("Subscription", id, ReviveAmount);
    }

    public override string ToString() => id;

    private static PlayerReward? ReadCards(string text)
    {
        if (text.Split(' ') is [var which, var number, ..]
            && int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out int count))
        {
            if (which is "ALL_CARDS" or "CHARACTER_CARDS" or "GEAR_CARDS")
                return new PlayerRewardCardsOfEach(which, count);
            if (Skill.All.TryGetValue(which, out var card))
                return new PlayerRewardTokens(card, Math.Min(count, card.GetAmountOfMissingTokens()));
        }
        Debug.LogError($"Error parsing skill cards data in ShopItem: \"{text}\" should be such as \"GEAR_CARDS 3\".");
        return null;
    }
}
