using System.Globalization;
using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>Which keys are sold.</summary>
public enum CurrencyKeyDropdown { KEYS_A, KEYS_B, KEYS_C, KEYS_ALL }

/// <summary>
/// A part of an offer: an amount of something, a chest, somebody to lead the squad, or a few of these. It is plain data, since the profile keeps
/// what was ordered until it is delivered.
/// </summary>
public sealed record ShopItem
{
    /// <summary>Names it in the profile and in remote configuration.</summary>
    public string id = "";

    /// <summary>In US cents. It only serves to compare offers with each other. Settings may tell another one to who has paid before.</summary>
    public int ValueInCents, ValueInCentsForPayer;

    public int GemsAmount, CoinsAmount, SpecialEventTicketsAmount, ReviveAmount, CoinDoublerExtensionMinutes;

    /// <summary>Of the kind that <see cref="KeysType"/> says, or of each.</summary>
    public int KeysAmount;

    public CurrencyKeyDropdown KeysType = CurrencyKeyDropdown.KEYS_ALL;

    public bool IsBattlePassOffer;

    /// <summary>The name of a chest; empty for none.</summary>
    public string chest = "";

    public CharacterIds character = CharacterIds.CHARACTER_NONE;

    /// <summary>Comes in place of a character whom the player has.</summary>
    public ShopItem? otherwise;

    /// <summary>Cards: "ALL_CARDS", "CHARACTER_CARDS", "GEAR_CARDS" or the id of one, a blank, and how many of each.</summary>
    public List<string> SkillCards = [];

    /// <summary>The ids of cards, of which it brings one each.</summary>
    public List<string> Tokens = [];

    /// <summary>What it costs where it is sold for gems.</summary>
    public int GemsCost;

    public bool BadgeBestSeller;

    /// <summary>How it was before the publisher gave other amounts; none while he doesn't.</summary>
    private ShopItem? _own;

    /// <summary>The gems that it would hold without the publisher.</summary>
    public int usualGems => (_own ?? this).GemsAmount;

    /// <summary>In US cents, for this player.</summary>
    public int worth => ValueInCentsForPayer > 0 && GameData.Instance.IsPayingUser() ? ValueInCentsForPayer : ValueInCents;

    /// <summary>It is nothing but cards of one kind.</summary>
    public (Skill card, int count)? cards =>
        SkillCards is [var only] && only.Split(' ') is [var which, var number, ..] && Skill.All.TryGetValue(which, out var card) && int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out int count) ? (card, count) : null;

    /// <summary>The kinds of keys that it holds.</summary>
    public IEnumerable<GameCurrency> keyKinds => KeysAmount <= 0 ? [] : KeysType == CurrencyKeyDropdown.KEYS_ALL ? [GameCurrency.KEYS_A, GameCurrency.KEYS_B, GameCurrency.KEYS_C] : [GameCurrency.KEYS_A + (int)KeysType];

    public TokenCurrencyChest? Chest => chest == "" ? null : Resources.Load<TokenCurrencyChest>(ChestsConfig.Folder + chest);

    /// <summary>What the player gets of it.</summary>
    public ShopItem given => otherwise != null && isOwned ? otherwise : this;

    /// <summary>It is somebody whom the player has.</summary>
    public bool isOwned => character != CharacterIds.CHARACTER_NONE && !Skill.All[character.ToString()].IsLocked();

    /// <summary>All that it holds, as it is given and shown everywhere.</summary>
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
        if (character != CharacterIds.CHARACTER_NONE)
            yield return new PlayerRewardSkill(Skill.All[character.ToString()]) { isAheadOfRank = true };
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

    /// <summary>Notes how it is, before the publisher changes it.</summary>
    internal void KeepOwn() => _own ??= this with { };

    /// <summary>Forgets what the publisher has said of it.</summary>
    internal void ReturnToOwn()
    {
        if (_own is { } own)
            (GemsAmount, CoinsAmount, SpecialEventTicketsAmount, GemsCost, SkillCards, _own) = (own.GemsAmount, own.CoinsAmount, own.SpecialEventTicketsAmount, own.GemsCost, own.SkillCards, null);
    }

    /// <summary>Takes over what remote configuration says of it.</summary>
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
        if (text.Split(' ') is [var which, var number, ..] && int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out int count))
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
