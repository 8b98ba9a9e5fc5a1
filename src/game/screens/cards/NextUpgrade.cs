using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// What helps most in the next mission: a stronger leader from the squad, or else an upgrade of the leader, of the gear in the pockets, or
/// of any other card.
/// </summary>
public static class NextUpgrade
{
    /// <summary>The card that the menu shows when it opens next.</summary>
    private static Skill? _promised;

    private static GameData game => GameData.Instance;

    /// <summary>
    /// Returns a stronger member of the squad, or the card of the next upgrade if the player can pay it. New players learn about upgrades
    /// first.
    /// </summary>
    public static Skill? Find()
    {
        if (!game.lessons.areBasicsDone)
            return null;
        if (BetterLeader.FindNew() is { } unseen)
            return unseen;
        var (leader, better) = (game.loadout.character, BetterLeader.Find());
        IEnumerable<Skill?> cards =
        [
            better ?? leader,
            .. game.Player.equippedActiveSkills.Select(static gear => Skill.All.GetValueOrDefault(gear.ToString())), .. Skill.All.Values,
        ];
        return cards.FirstOrDefault(card => card?.IsLocked() == false && card.CanSkillBeUpgraded() && card.upgradePrice.canBePaid
            && (better == null || card != leader));
    }

    /// <summary>Writes on a button what the card offers, such as "Upgrade Harlan".</summary>
    public static void Name(ButtonFace face, Skill card)
    {
        face.label.text = card == BetterLeader.FindNew() ? BetterLeader.TellWay(card)
            : string.Format(Localizer.text("MENU_UPGRADE"), card.GetName());
        face.picture = Pictures.Of(card);
    }

    /// <summary>Opens the card's page of the menu.</summary>
    public static void Show(Skill card)
    {
        var menu = MenuStateManager.Instance!;
        if (card.Category == SkillCategory.CharacterSkill)
            menu.ShowCard<CharactersPanelHandler>(card.Id);
        else
            menu.ShowCard<EquipmentPanelHandler>(card.Id);
    }

    /// <summary>Lets the menu open the card's page when the player arrives there.</summary>
    public static void ShowOnArrival(Skill card) => _promised = card;

    public static Skill? TakePromised()
    {
        var card = _promised;
        _promised = null;
        return card;
    }
}
