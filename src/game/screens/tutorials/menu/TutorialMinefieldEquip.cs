using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>New gear does nothing on the shelf: the minefield finds a pocket.</summary>
public sealed class TutorialMinefieldEquip : MenuTutorial
{
    private static Skill EquippedSkill => VantorSkills.Minefield;

    /// <summary>For so many missions everybody gets the mines; 0 leaves them to their rank.</summary>
    public static int missionsBefore => SWRVE.GetResourceAttribute("Lessons", "MinesAfterMissions", 0);

    /// <summary>Whoever has just bought gear learns by that how it is carried.</summary>
    public static bool isDueForBuyer => !game.tutorialMinefieldEquipCompleted && !EquippedSkill.IsLocked();

    public static bool isDue => isDueForBuyer && !game.getActiveSkills().Contains(EquipmentIds.MINEFIELD);

    /// <summary>Set by the gear's panel for who has just bought something there: he sees it, and the button.</summary>
    public static bool IsInsideGearsPanel { get; set; }

    protected override bool beginsAtOnce => IsInsideGearsPanel;
    protected override bool isAside => true;

    protected override IEnumerable<TutorialStep> Steps()
    {
        bool isBuyer = IsInsideGearsPanel;
        IsInsideGearsPanel = false;
        if (!isBuyer)
        {
            SWRVE.SendEvent("minefieldtutorial.Started");
            if (MenuPanelsManager.inst!.currentActivePanel is not EquipmentPanelHandler)
                yield return new(SectionButton<EquipmentPanelHandler>, More("LESSON_MINEFIELD"));
            SWRVE.SendEvent("minefieldtutorial.GearMenuOpen");
            yield return new(static () => Panel<EquipmentPanelHandler>().GetSkillButton(EquippedSkill)?.Get<Button>(), More("LESSON_MINEFIELD_CARD"), clears: true);
        }
        SWRVE.SendEvent("minefieldtutorial.ClickEquip");
        yield return new(static () => Panel<EquipmentPanelHandler>().useButton, More("LESSON_POCKET"));
    }

    protected override void Finish()
    {
        SWRVE.SendEvent("minefieldtutorial.Finished");
        Learn();
        game.savePlayerData(isSync: true);
    }

    protected override void Learn() => game.tutorialMinefieldEquipCompleted = true;
}
