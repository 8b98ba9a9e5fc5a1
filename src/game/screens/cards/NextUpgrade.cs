using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// What the player can do next for the leader and the gear that he carries: choose a stronger leader, carry new gear, or buy an upgrade.
/// Other cards can wait, since squad-mates are as strong as their leader whatever their level.
/// </summary>
public static class NextUpgrade
{
    /// <summary>Seconds in which the player can read which upgrade the button offers next.</summary>
    private const float RestSeconds = 0.5f;

    /// <summary>The card that the menu shows once nothing else is due there.</summary>
    private static Skill? _promised;

    private static GameData game => GameData.Instance;

    /// <summary>
    /// Returns a stronger member of the squad or new gear, whichever was won last, or the card of the next upgrade if the player can pay
    /// it. New players learn about upgrades first. A leader isn't worth his upgrades while a member is clearly stronger.
    /// </summary>
    public static Skill? Find() => !game.lessons.areBasicsDone ? null : FindNews() ?? FindPayable().FirstOrDefault();

    /// <summary>
    /// Returns the same for a player who has just opened a chest. Upgrades of the cards that he has found come first there, then all
    /// others, and at last the news, which lead away from the chest.
    /// </summary>
    public static Skill? FindAtChest(IEnumerable<Skill> found)
    {
        if (!game.lessons.areBasicsDone)
            return null;
        var cards = FindPayable();
        return found.FirstOrDefault(cards.Contains) ?? cards.FirstOrDefault() ?? FindNews();
    }

    /// <summary>
    /// Returns what would have helped in a lost fight: a clearly stronger member of the squad, even if the player has looked at him, or the
    /// card of an upgrade that he can pay.
    /// </summary>
    public static Skill? FindRemedy() => !game.lessons.areBasicsDone ? null : BetterLeader.Find() ?? FindPayable().FirstOrDefault();

    private static Skill? FindNews() => new[] { BetterLeader.FindNew(), NewGear.Find() }.OfType<Skill>().MaxBy(NewGear.WinOf);

    /// <summary>
    /// Returns the leader and, once gear is open, what he carries, as far as the player can pay their upgrades and they are worth it.
    /// </summary>
    private static List<Skill> FindPayable()
    {
        List<Skill?> cards =
        [
            BetterLeader.Find() == null ? game.loadout.character : null,
            .. game.unlocks.Has(Unlock.Gear)
                ? game.Player.equippedActiveSkills.Select(static gear => Skill.All.GetValueOrDefault(gear.ToString())) : [],
        ];
        return [.. cards.OfType<Skill>()
            .Where(static card => !card.IsLocked() && card.CanSkillBeUpgraded() && card.upgradePrice.canBePaid)];
    }

    /// <summary>Whether a found card is offered to be looked at first, because it is new.</summary>
    public static bool IsNews(Skill card) => card == BetterLeader.FindNew() || card == NewGear.Find();

    /// <summary>
    /// Shows on a button what the card offers: an upgrade with its price, or to look at a new card. That has a key of its own, so that
    /// nobody who buys one upgrade after the other ends up on another page.
    /// </summary>
    public static void Name(ButtonFace face, Skill card)
    {
        bool isNews = IsNews(card);
        face.label.text = !isNews ? GainOf(card)
            : card.Category == SkillCategory.CharacterSkill ? BetterLeader.TellWay(card)
            : string.Format(Localizer.text("GEAR_NEW"), card.GetName());
        face.picture = Pictures.Of(card);
        face.ShowPrice(isNews ? null : card.upgradePrice);
        (face.shortcut!.key, face.shortcut.padButton) = isNews ? (Key.V, PadButton.RightTrigger) : (Key.U, PadButton.West);
    }

    /// <summary>Buys the upgrade that a button offers, and returns the experience gained.</summary>
    public static int Buy(Skill card, Button button)
    {
        int experience = card.Upgrade();
        if (experience == 0)
            return 0;
        button.Rest(RestSeconds, untilPause: false);
        AudioManager.Instance?.playSound(SoundIds.SOUND_UI_SKILL_OR_WEAPON_UPG);
        Confetti.Burst((RectTransform)button.transform, Look.Rarities[(int)card.UpgradePrices]);
        Toast.Show(string.Format(Localizer.text("NAME_AND_VALUE"), card.GetName(),
            $"{Localizer.text("LEVEL_PREFIX")} {game.cards.LevelOf(card.Id) + 1}"));
        return experience;
    }

    /// <summary>Tells what the card's upgrade adds, such as "Harlan: Damage/s +80".</summary>
    public static string TellGain(Skill card) => string.Format(Localizer.text("NAME_AND_VALUE"), card.GetName(), GainOf(card));

    private static string GainOf(Skill card) => SkillUpgradeStatsHandler.DescribeGains(card, card.levelInUse).FirstOrDefault("");

    /// <summary>
    /// Opens the card's page of the menu, in place of open windows. Outside the menu, it opens when the player arrives there. While rewards
    /// are celebrated, or an offer is shown that doesn't return, it opens after them.
    /// </summary>
    public static void Show(Skill card)
    {
        if (MenuStateManager.Instance is not { } menu || Scenes.Find<Celebration>() != null || Scenes.Find<DoubledOfferPopup>() != null)
        {
            _promised = card;
            return;
        }
        menu.ShowCard(card);
    }

    /// <summary>Opens the page of the card that was chosen where it couldn't open, if any.</summary>
    public static bool ShowPromised()
    {
        if (_promised is not { } card)
            return false;
        ForgetPromised();
        Show(card);
        return true;
    }

    public static void ForgetPromised() => _promised = null;
}
