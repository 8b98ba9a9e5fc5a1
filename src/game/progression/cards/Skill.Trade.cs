using Grimsquad.Content;

namespace Grimsquad.Progression;

/// <summary>What cards and money are spent on: the next level of a card, or a card that is still locked.</summary>
public sealed partial class Skill
{
    /// <summary>In coins, for the next level.</summary>
    public int upgradePrice => rarity.getPriceAtLevel(level);

    public int upgradeExperience => rarity.getXpGain(level);

    /// <summary>Raises it by a level and tells what was learnt; 0 if it can't be done. Whoever has too few coins hears how many are missing.</summary>
    public int Upgrade()
    {
        var game = GameData.Instance;
        if (IsLocked() || !CanSkillBeUpgraded())
            return 0;
        int price = upgradePrice, cards = rarity.getRequiredTokensAtLevel(level), experience = upgradeExperience;
        if (game.getCoins() < price)
        {
            game.notEnoughCoinsForPurchase(price - game.getCoins());
            return 0;
        }
        game.addTokens(Id, -cards);
        game.increaseSkillLevel(Id, 1);
        game.spendCoins(price);
        Report(cards, price, experience);
        game.addXp(experience);
        if (!game.tutorialLiveEventsCompleted && !game.tutorialLiveEventsPart1Completed && game.AreEventsUnlocked())
            game.tutorialLiveEventsCompleted = game.tutorialLiveEventsPart1Completed = true;
        game.savePlayerData(isSync: true);
        return experience;
    }

    /// <summary>Whether coins or gems buy it before its time.</summary>
    public bool canBeBought => IsLocked() && BuyCost > 0 && BuyCurrency != "MONEY";

    /// <summary>Buys it while it is locked. The rank that would unlock it then gives something else.</summary>
    public bool Buy()
    {
        var game = GameData.Instance;
        bool isForGems = BuyCurrency == "HC";
        int missing = BuyCost - (isForGems ? game.getGems() : game.getCoins());
        if (!canBeBought)
            return false;
        if (missing > 0)
        {
            if (isForGems)
                game.notEnoughGemsForPurchase(missing);
            else
                game.notEnoughCoinsForPurchase(missing);
            return false;
        }
        if (isForGems)
            game.spendGems(BuyCost);
        else
            game.spendCoins(BuyCost);
        game.AddBoughtSkillId(Id);
        game.AddBoughtBeforeUnlockSkillId(Id);
        game.savePlayerData(isSync: true);
        return true;
    }

    /// <summary>Its level is the new one already.</summary>
    private void Report(int cards, int price, int experience)
    {
        bool isCharacter = Category == VantorSkills.CharacterSkill;
        var report = new SWRVE.EventBuilder().AddParam("type", Id);
        if (isCharacter)
            report.AddParam("characterName", name);
        report.AddParam("skillLevel", level).AddParam("tokensSpent", cards).AddParam("coinsSpent", price)
            .AddParam("topMission", GameData.Instance.getHighestCompletedLevel() + 1).AddParam("receivedXP", experience);
        SWRVE.SendEvent(isCharacter ? "characters.upgrade" : "gear.upgrade", report);
        SWRVE.SendUserAttributes(sendIAPProperties: false);
        GameData.Instance.SendSkillStatusEvent();
        SWRVE.SendPurchase($"{name}_{Id}", SWRVE.Currency.SC, price, 1);
    }
}
