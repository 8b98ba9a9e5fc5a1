namespace Grimsquad.Progression;

/// <summary>Upgrades cards, and buys locked ones.</summary>
public sealed partial class Skill
{
    /// <summary>The price of the next upgrade.</summary>
    public Price upgradePrice => Price.Coins(rarity.getPriceAtLevel(level));

    /// <summary>Applies the publisher's prices for characters, until the game ends.</summary>
    public static void TakePrices(List<FennickServer.CharactersData> prices)
    {
        foreach (var price in prices)
        {
            if (price.cost >= 0 && All.TryGetValue(price.name.Replace("SKILL_", ""), out var card)
                && card.Category == SkillCategory.CharacterSkill)
                card.BuyCost = price.cost;
        }
    }

    /// <summary>The price of the locked card.</summary>
    public Price price => new(BuyCurrency == "HC" ? GameCurrency.GEMS : GameCurrency.COINS, BuyCost);

    public int upgradeExperience => rarity.getXpGain(level);

    /// <summary>
    /// Upgrades the card and returns the experience gained; 0 if that isn't possible. If coins are missing, it announces how many.
    /// </summary>
    public int Upgrade()
    {
        if (IsLocked() || !CanSkillBeUpgraded())
            return 0;
        var price = upgradePrice;
        int cards = rarity.getRequiredTokensAtLevel(level), experience = upgradeExperience;
        if (!price.TryPay())
            return 0;
        game.cards.Add(Id, -cards);
        game.cards.Upgrade(Id, 1);
        Report(cards, price.amount, experience);
        game.experience.Add(experience);
        return experience;
    }

    /// <summary>Whether the locked card can be bought for coins or gems, which begins with the shop.</summary>
    public bool canBeBought => IsLocked() && BuyCost > 0 && BuyCurrency != "MONEY" && game.unlocks.Has(Unlock.Shop);

    /// <summary>Buys the locked card. The rank that would unlock it then gives another reward.</summary>
    public bool Buy()
    {
        if (!canBeBought || !price.TryPay())
            return false;
        Join();
        game.cards.BuyBeforeUnlock(Id);
        return true;
    }

    /// <summary>Reports the upgrade. The card already has its new level.</summary>
    private void Report(int cards, int price, int experience)
    {
        bool isCharacter = Category == SkillCategory.CharacterSkill;
        var report = new SWRVE.EventBuilder().AddParam("type", Id);
        if (isCharacter)
            report.AddParam("characterName", name);
        report.AddParam("skillLevel", level).AddParam("tokensSpent", cards).AddParam("coinsSpent", price)
            .AddParam("topMission", game.missionsWon).AddParam("receivedXP", experience);
        SWRVE.SendEvent(isCharacter ? "characters.upgrade" : "gear.upgrade", report);
        SWRVE.SendUserAttributes(sendIAPProperties: false);
        game.cards.Report();
        SWRVE.SendPurchase($"{name}_{Id}", SWRVE.Currency.SC, price, 1);
    }
}
