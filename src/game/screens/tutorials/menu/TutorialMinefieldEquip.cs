using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Shows how to put the minefield into a pocket.</summary>
public sealed class TutorialMinefieldEquip : MenuTutorial
{
    /// <summary>The id of the first sentence.</summary>
    private const string Beginning = "LESSON_MINEFIELD";

    private static Skill EquippedSkill => VantorSkills.Minefield;

    /// <summary>Due for players who have just bought gear.</summary>
    public static bool isDueForBuyer => !game.Player.tutorialMinefieldEquipCompleted && !EquippedSkill.IsLocked();

    public static bool isDue => isUnfinished && !WasHeard(Beginning);

    /// <summary>Whether the player hasn't taken along the mines that he was given, and may not know yet how to.</summary>
    public static bool isUnfinished => isDueForBuyer && MayGoOn(Beginning)
        && !game.Player.equippedActiveSkills.Contains(EquipmentIds.MINEFIELD) && hasPocket
        && MenuPanelsManager.inst!.currentActivePanel is CampaignPanel;

    /// <summary>Whether a pocket is empty, or holds no better gear than the mines.</summary>
    private static bool hasPocket => Array.Exists(game.Player.equippedActiveSkills, static carried =>
        EquipmentConfig.getSpecs(carried)?.Skill is not { } card || game.cards.LevelOf(card.Id) <= game.cards.LevelOf(EquippedSkill.Id));

    /// <summary>Set by the gear panel after a purchase there. Then the lesson starts with the button.</summary>
    public static bool IsInsideGearsPanel { get; set; }

    protected override bool beginsAtOnce => IsInsideGearsPanel;
    protected override bool goesOn => true;

    protected override IEnumerable<TutorialStep> Steps()
    {
        bool isBuyer = IsInsideGearsPanel;
        IsInsideGearsPanel = false;
        if (!isBuyer)
        {
            SWRVE.SendEvent("minefieldtutorial.Started");
            yield return GoTo<EquipmentPanelHandler>(Beginning);
            SWRVE.SendEvent("minefieldtutorial.GearMenuOpen");
            yield return new(static () => Panel<EquipmentPanelHandler>().GetSkillButton(EquippedSkill)?.Get<Button>(),
                "LESSON_MINEFIELD_CARD", clears: true, isDone: static () => Panel<EquipmentPanelHandler>().selectedSkill == EquippedSkill);
        }
        SWRVE.SendEvent("minefieldtutorial.ClickEquip");
        yield return new(static () => Panel<EquipmentPanelHandler>().useButton, "LESSON_POCKET",
            subject: static () => Panel<EquipmentPanelHandler>().pockets);
    }

    /// <summary>Ends the lesson for players who have found out how to carry gear.</summary>
    public static void NoteUse()
    {
        if (!game.Player.tutorialMinefieldEquipCompleted) // each edit saves the profile
            game.EditPlayer().tutorialMinefieldEquipCompleted = true;
    }

    protected override void Finish()
    {
        SWRVE.SendEvent("minefieldtutorial.Finished");
        game.savePlayerData(isSync: true);
    }

    protected override void Learn() => game.EditPlayer().tutorialMinefieldEquipCompleted = true;
}
