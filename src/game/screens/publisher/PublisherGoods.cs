/*
 * Turns exchanged products and gifts from the publisher's server into PlayerReward objects.
 * Products pass through Translate, which reads the count from text and looks the id up among fixed
 * names, then among the shop's offers. Gifts are decided by category, with the type as a number
 * within it. Both routes limit the counts, and goods that aren't recognised give an empty result
 * instead of an exception.
 */
using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Converts the publisher's goods into rewards.</summary>
internal static class PublisherGoods
{
    /// <summary>The largest plausible counts; anything above is a mistake.</summary>
    private const int MaxOfAKind = 100_000, MaxProducts = 100, MaxRewards = 1000;

    // Indexed by the publisher's numbers
    private static readonly Skill?[] SkillType =
        [null, VantorSkills.Grenade, VantorSkills.HealthPack, VantorSkills.Turret, VantorSkills.Minefield, VantorSkills.FreezingGrenade,
            VantorSkills.OrbitalStrike, VantorSkills.Stimpack, VantorSkills.Decoy];

    /// <summary>
    /// The position is the type that the server sends, so moving an entry hands out a different
    /// character. The null at 0 makes type 0 yield nothing.
    /// </summary>
    private static readonly Skill?[] CharacterType =
    [
        null, VantorSkills.CharacterAssaultRifle, VantorSkills.CharacterShotgun, VantorSkills.CharacterGrenadeLauncher,
        VantorSkills.CharacterFlamethrower,
        VantorSkills.CharacterMachineGun, VantorSkills.CharacterShotgunSheriff, VantorSkills.CharacterSanta, VantorSkills.CharacterChinese,
        VantorSkills.CharacterBlackMale,
    ];

    /// <summary>
    /// Evaluated lazily, so translation stops once the limit is reached: two products of 800 small
    /// boxes each give 800 and then 200 chests.
    /// </summary>
    public static List<PlayerReward> ToRewards(IEnumerable<FennickServer.ExchangeProduct> products) =>
        [.. products.Take(MaxProducts).SelectMany(Translate).Take(MaxRewards)];

    /// <summary>Converts a gift. A card that the player doesn't have yet is unlocked, too.</summary>
    public static IEnumerable<PlayerReward> ToRewards(FennickServer.ActivityReward reward)
    {
        int count = Math.Clamp(reward.count, 0, MaxOfAKind);
        switch (reward.category)
        {
            case DailyRewardType.Coin:
                return [new PlayerRewardSC(count)];
            case DailyRewardType.Gem:
                return [new PlayerRewardHC(count)];
            case DailyRewardType.Card:
                return [new PlayerRewardCards(DailyReward.RarityOf((CardLevel)reward.type), count)];
            case DailyRewardType.Chest:
                return [new PlayerRewardChest(
                    reward.type switch { 3 => Chests.LargeChest, 2 => Chests.MediumChest, _ => Chests.SmallChest })];
        }
        // Other categories get an empty list, and a type outside the list, even a negative one,
        // finds null. Both end in no reward.
        var cards = reward.category switch { DailyRewardType.Skill => SkillType, DailyRewardType.Character => CharacterType, _ => [] };
        if (cards.ElementAtOrDefault(reward.type) is not { } card)
            return [];
        var more = new PlayerRewardTokens(card, count);
        // The unlocking reward comes before the cards that belong to it.
        return GameData.Instance.cards.CountOf(card.Id) < 1 ? [new PlayerRewardSkill(card) { isAheadOfRank = true }, more] : [more];
    }

    private static IEnumerable<PlayerReward> Translate(FennickServer.ExchangeProduct product)
    {
        // Accepts digits only. Text such as "-5", " 5" or "" leaves the count at 0, which skips
        // both lookups and ends at the warning.
        _ = int.TryParse(product.count, NumberStyles.None, CultureInfo.InvariantCulture, out int count);
        count = Math.Min(count, MaxOfAKind);
        if (count > 0)
        {
            switch (product.productid)
            {
                case "coin":
                    return [new PlayerRewardSC(count)];
                case "gem":
                    return [new PlayerRewardHC(count)];
                case "preregistration_rewards":
                    return [new PlayerRewardPreregistration()];
                case "smallbox" or "midbox" or "bigbox":
                    var chest = product.productid switch { "bigbox" => Chests.LargeChest, "midbox" => Chests.MediumChest, _ =>
                        Chests.SmallChest };
                    // Repeats one and the same reward object, so the entries share their state.
                    return Enumerable.Repeat(new PlayerRewardChest(chest), Math.Min(count, MaxRewards));
            }
        }
        // Reached by ids that the switch doesn't know. Three of an offer with two items give the
        // rewards of six items.
        if (count > 0 && ShopOffersManager.FindOffer(product.productid) is { } offer)
            return Enumerable.Repeat(offer, Math.Min(count, MaxRewards)).SelectMany(static offer => offer.ShopItems)
                .SelectMany(static item => item.ToRewards());
        Debug.LogWarning($"Exchange Error {product.productid}");
        return [];
    }
}
