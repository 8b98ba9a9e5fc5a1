using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>Guides the player through the two areas of the second mission, and explains the blade when an enemy comes close.</summary>
public sealed class TutorialSecondMission : GameplayTutorial
{
    private const float ArmsLength = 3.5f;

    /// <summary>The lesson about the blade stays while an enemy is this close, in metres, and for so many seconds at most.</summary>
    private const float Close = 6, LongestLesson = 5.5f;

    /// <summary>The beginning of the mission belongs to its objectives.</summary>
    private const float BriefingSeconds = 6;

    private readonly List<ObjectInfo> _near = [];

    protected override IEnumerator<Wait?> Teach()
    {
        var objectives = game.run.mission.ObjectivesData;
        if (objectives.Count < 2)
            yield break;
        if (IsNew(Lesson.Blade) && Scenes.Find<WeaponSwitchHandler>() is { } change)
            StartRoutine(TeachBlade(change));
        yield return Wait.For(objectiveStep(objectives[0].Objective, "TUTORIAL_ENTER_THE_CIRCLE_AMMO", "TUTORIAL_STAY_IN_THE_CIRCLE_AMMO",
            "tutorial2.objectiveCircle", "tutorial2.objective1Done"));
        yield return Wait.For(objectiveStep(objectives[1].Objective, "TUTORIAL_ENTER_FOR_RESCUE", "TUTORIAL_WAIT_FOR_RESCUE",
            "tutorial2.evacuate_start", "tutorial2.evacuate"));
        tutorial.ShowOverheadText("");
    }

    private IEnumerator<Wait?> TeachBlade(WeaponSwitchHandler change)
    {
        yield return Wait.Seconds(BriefingSeconds);
        yield return Wait.For(waitUntil(() => change.weaponSwitchesCount > 0 || !tutorial.isPlayerDead && FindNear(ArmsLength) != null));
        if (change.weaponSwitchesCount == 0)
        {
            float end = tutorial.clock + LongestLesson;
            forceButtonUsage("TUTORIAL_BLADE", () => KeyCap.NameInFight(change.key, change.padButton), change.key, () => FindNear(Close));
            tutorial.tutorialHand.setUIPosition(change.sceneObject);
            yield return Wait.For(waitUntil(() => change.weaponSwitchesCount > 0 || tutorial.isPlayerDead || FindNear(Close) == null
                || tutorial.clock >= end));
            resumeAfterForceButtonUsage();
        }
        Learn(Lesson.Blade);
    }

    private Vector3? FindNear(float reach)
    {
        LevelInfo.Instance!.getAliveObjectsInArea(player.transform.position, reach, HealthType.TYPE_HOSTILE, _near);
        return _near.Count > 0 ? _near[0].obj.transform.position : null;
    }
}
