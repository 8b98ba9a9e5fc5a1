using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Shows how to put the minefield into a pocket.</summary>
public sealed class TutorialMinefieldEquip : MenuTutorial
{
    private static Skill EquippedSkill => VantorSkills.Minefield;

    /// <summary>Due for players who have just bought gear.</summary>
    public static bool isDueForBuyer => !game.Player.tutorialMinefieldEquipCompleted && !EquippedSkill.IsLocked();

    /// <summary>Due for players who haven't looked at the mines that they were given.</summary>
    public static bool isDue => isDueForBuyer && !game.lessons.WasShown(EquippedSkill.Id)
        && !game.Player.equippedActiveSkills.Contains(EquipmentIds.MINEFIELD)
        && MenuPanelsManager.inst!.currentActivePanel is CampaignPanel;

    /// <summary>Set by the gear panel after a purchase there. Then the lesson starts with the button.</summary>
    public static bool IsInsideGearsPanel { get; set; }

    protected override bool beginsAtOnce => IsInsideGearsPanel;

    protected override IEnumerable<TutorialStep> Steps()
    {
        bool isBuyer = IsInsideGearsPanel;
        IsInsideGearsPanel = false;
        if (!isBuyer)
        {
            SWRVE.SendEvent("minefieldtutorial.Started");
            yield return GoTo<EquipmentPanelHandler>("LESSON_MINEFIELD");
            SWRVE.SendEvent("minefieldtutorial.GearMenuOpen");
            yield return new(static () => Panel<EquipmentPanelHandler>().GetSkillButton(EquippedSkill)?.Get<Button>(),
                "LESSON_MINEFIELD_CARD", clears: true, isDone: static () => Panel<EquipmentPanelHandler>().selectedSkill == EquippedSkill);
        }
        SWRVE.SendEvent("minefieldtutorial.ClickEquip");
        yield return new(static () => Panel<EquipmentPanelHandler>().useButton, "LESSON_POCKET",
            subject: static () => Panel<EquipmentPanelHandler>().pockets);
    }

    protected override void Finish()
    {
        SWRVE.SendEvent("minefieldtutorial.Finished");
        game.savePlayerData(isSync: true);
    }

    protected override void Learn() => game.EditPlayer().tutorialMinefieldEquipCompleted = true;
}
