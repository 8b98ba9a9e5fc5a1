using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>Stats of gear and units that a card may replace: <c>card.Stat(...) ?? usual</c>.</summary>
internal static class CardStats
{
    /// <summary>The card's stat for this player, which is 0 while the card is locked; null without a card.</summary>
    public static float? Stat(this Skill? card, SkillUpgradeType stat) =>
        card == null ? null : GameData.Instance.cards.ValueOf(card.Id, 0, stat);
}
