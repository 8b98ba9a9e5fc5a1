using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>Keeps the player's cards: the number held of each, its level, and which ones were bought.</summary>
public sealed class CardBook(ProfileStore profile)
{
    public event Action? Added;
    public event Action? Upgraded;

    /// <summary>Raised when the player has got a new character or new gear.</summary>
    public event Action? Bought;

    public void Add(string card, int count)
    {
        profile.Edit().tokens.Increase(card, count);
        Added?.Invoke();
    }

    public int CountOf(string card) => profile.Player.tokens.ValueOf(card);

    public void Upgrade(string card, int levels)
    {
        profile.Edit().skills.Increase(card, levels);
        Upgraded?.Invoke();
    }

    public int LevelOf(string card) => profile.Player.skills.ValueOf(card);

    /// <summary>A card's stat, or its first one, at the player's level plus an offset; 0 while the card is locked.</summary>
    public float ValueOf(string card, int levelOffset, SkillUpgradeType? stat)
    {
        var skill = Skill.All[card];
        return skill.IsLocked() ? 0 : skill.GetSkillValue(stat ?? skill.GetSkillUpgrades()[0].UpgradeType, levelOffset + LevelOf(card));
    }

    public void Buy(string card)
    {
        profile.Edit().boughtSkillsIds.AddOnce(card);
        Bought?.Invoke();
    }

    public void BuyBeforeUnlock(string card) => profile.Edit().boughtBeforeUnlockSkillsIds.AddOnce(card);

    /// <summary>Reports the state of every card to the analytics.</summary>
    public void Report()
    {
        var builder = new SWRVE.EventBuilder();
        foreach (var card in Skill.All.Values)
            builder.AddParam(card.Id, card.IsLocked() ? "empty" : card.CanSkillBeUpgraded() ? "upgradable" : "non_upgradable");
        builder.AddParam("topMission", profile.Player.highestCompletedLevelIndex + 1);
        SWRVE.SendEvent("cards.current", builder);
    }
}
