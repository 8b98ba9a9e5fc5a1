using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>
/// Explains the health pack when the player is first hurt. In the second mission it stays hidden until then. In the third he has it from the
/// start, and if he uses it before, he needs no lesson.
/// </summary>
public sealed class TutorialMedkitGameplay : GameplayTutorial
{
    private const float EndingProgress = 0.9f;

    /// <summary>The share of health below which the lesson begins.</summary>
    private const float HealBelow = 0.8f;

    /// <summary>Whether the current objective is nearly done, or the whole mission is. Then the lesson waits.</summary>
    public static bool isEndingObjective() => MissionController.Instance!.getCurrentObjectiveProgress() >= EndingProgress
        || MissionController.Instance.AreAllMandatoryObjectivesCompleted();

    protected override IEnumerator<Wait?> Teach()
    {
        int healthPackSlotId = game.loadout.SlotOf(EquipmentIds.HEALTH_PACK);
        bool isKnown = game.Player.tutorialMedkitGameplayCompleted;
        if (healthPackSlotId < 0 || !IsNew(Lesson.Heal) || isKnown && !game.lessons.HasLearnt(Lesson.Again))
            yield break;
        if (!isKnown && game.run.activeLevel == 1)
            tutorial.SetButtonHidden(healthPackSlotId);
        var health = player.Get<HealthHandler>()!;
        float hurt = HealBelow * health.getMaxHealth();
        bool HasHealed() => tutorial.GetSkillsUsageCount(healthPackSlotId) > 0;
        yield return Wait.For(waitUntil(() => HasHealed()
            || health.getHealth() < hurt && !health.isDead() && !isEndingObjective()));
        if (HasHealed())
        {
            Finish();
            yield break;
        }

        SWRVE.SendEvent("tutorial.healthpackInfo");
        CancelAiming();
        forceSkillUsage(healthPackSlotId, "TUTORIAL_USE_MEDKIT");
        yield return Wait.For(waitUntil(() => HasHealed() || tutorial.isPlayerDead || !health.hasTakenDamage()
            || MissionController.Instance!.AreAllMandatoryObjectivesCompleted()));
        SWRVE.SendEvent("tutorial.healthpackTap");
        resumeAfterForceSkillUsage();
        Finish();
    }

    private static void Finish()
    {
        game.EditPlayer().tutorialMedkitGameplayCompleted = true;
        Learn(Lesson.Heal);
    }
}
