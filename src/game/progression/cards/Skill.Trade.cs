namespace Grimsquad.Progression;

/// <summary>What cards and money are spent on: the next level of a card, or a card that is still locked.</summary>
public sealed partial class Skill
{
    /// <summary>For the next level.</summary>
    public Price upgradePrice => Price.Coins(rarity.getPriceAtLevel(level));

    /// <summary>Takes over what the publisher asks for characters, until the game ends.</summary>
    public static void TakePrices(List<FennickServer.CharactersData> prices)
    {
        foreach (var price in prices)
        {
            if (price.cost >= 0 && All.TryGetValue(price.name.Replace("SKILL_", ""), out var card) && card.Category == SkillCategory.CharacterSkill)
                card.BuyCost = price.cost;
        }
    }

    /// <summary>For the card itself, while it is locked.</summary>
    public Price price => new(BuyCurrency == "HC" ? GameCurrency.GEMS : GameCurrency.COINS, BuyCost);

    public int upgradeExperience => rarity.getXpGain(level);

    /// <summary>Raises it by a level and tells what was learnt; 0 if it can't be done. Whoever has too few coins hears how many are missing.</summary>
    public int Upgrade()
    {
        var game = GameData.Instance;
        if (IsLocked() || !CanSkillBeUpgraded())
            return 0;
        var price = upgradePrice;
        int cards = rarity.getRequiredTokensAtLevel(level), experience = upgradeExperience;
        if (!price.TryPay())
            return 0;
        game.addTokens(Id, -cards);
        game.increaseSkillLevel(Id, 1);
        Report(cards, price.amount, experience);
        game.addXp(experience);
        return experience;
    }

    /// <summary>Whether coins or gems buy it before its time.</summary>
    public bool canBeBought => IsLocked() && BuyCost > 0 && BuyCurrency != "MONEY";

    /// <summary>Buys it while it is locked. The rank that would unlock it then gives something else.</summary>
    public bool Buy()
    {
        var game = GameData.Instance;
        if (!canBeBought || !price.TryPay())
            return false;
        Join();
        game.AddBoughtBeforeUnlockSkillId(Id);
        return true;
    }

    /// <summary>Its level is the new one already.</summary>
    private void Report(int cards, int price, int experience)
    {
        bool isCharacter = Category == SkillCategory.CharacterSkill;
        var report = new SWRVE.EventBuilder().AddParam("type", Id);
        if (isCharacter)
            report.AddParam("characterName", name);
        report.AddParam("skillLevel", level).AddParam("tokensSpent", cards).AddParam("coinsSpent", price)
            .AddParam("topMission", GameData.Instance.missionsWon).AddParam("receivedXP", experience);
        SWRVE.SendEvent(isCharacter ? "characters.upgrade" : "gear.upgrade", report);
        SWRVE.SendUserAttributes(sendIAPProperties: false);
        GameData.Instance.SendSkillStatusEvent();
        SWRVE.SendPurchase($"{name}_{Id}", SWRVE.Currency.SC, price, 1);
    }
}
