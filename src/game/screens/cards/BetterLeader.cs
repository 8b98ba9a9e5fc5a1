using Grimsquad.Combat;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Finds a member of the squad who is clearly stronger than its leader.</summary>
public static class BetterLeader
{
    /// <summary>How much more health times damage makes a member clearly stronger.</summary>
    private const float LeastLead = 1.25f;

    /// <summary>The member whom the player has seen compared with the leader. The menu stops offering him.</summary>
    private static Skill? _considered;

    private static GameData game => GameData.Instance;

    /// <summary>
    /// Returns the strongest member who has more health, damage and range than the leader. Others have advantages of their own, and so
    /// has a leader who is at home in the next mission.
    /// </summary>
    public static Skill? Find()
    {
        var leader = game.loadout.character;
        if (game.getCampaign().GetLocal(game.missionsWon + 1) == game.Player.selectedCharacterId)
            return null;
        return Skill.All.Values.Where(card => card != leader && card.Category == SkillCategory.CharacterSkill && !card.IsLocked()
            && HealthOf(card) >= HealthOf(leader) && DamageOf(card) >= DamageOf(leader) && RangeOf(card) >= RangeOf(leader)
            && StrengthOf(card) >= LeastLead * StrengthOf(leader)).MaxBy(StrengthOf);
    }

    /// <summary>Returns the same member until the player has looked at him.</summary>
    public static Skill? FindNew() => Find() is { } better && better != _considered ? better : null;

    /// <summary>Returns the character whom the subscription brings, for comparison with one who costs gems or coins.</summary>
    public static Skill? FindOffered() => Skill.All.Values.FirstOrDefault(ShopSubscription.Brings);

    public static void Consider(Skill card) => _considered = card;

    /// <summary>Names the button that leads to a member, such as "Compare Brock".</summary>
    public static string TellWay(Skill card) => string.Format(Localizer.text("SQUAD_COMPARE"), card.GetName());

    private static float HealthOf(Skill card) => card.GetSkillValue(SkillUpgradeType.IncreasedHealthUpgrade, card.levelInUse);
    private static float RangeOf(Skill card) => card.GetSkillValue(SkillUpgradeType.WeaponRange, card.levelInUse);
    private static float DamageOf(Skill card) => card.GetDamagePerSecond(card.levelInUse);
    private static float StrengthOf(Skill card) => card.GetStrength(card.levelInUse);
}
