namespace Grimsquad.Screens;

/// <summary>Talks the player through the two circles of the second mission.</summary>
public sealed class TutorialSecondMission : GameplayTutorial
{
    protected override IEnumerator<Wait?> Teach()
    {
        var objectives = GameData.Instance.GetCurrentMission()!.ObjectivesData;
        if (objectives.Count < 2)
            yield break;
        yield return Wait.For(objectiveStep(objectives[0].Objective, "TUTORIAL_ENTER_THE_CIRCLE_AMMO", "TUTORIAL_STAY_IN_THE_CIRCLE_AMMO",
            "tutorial2.objectiveCircle", "tutorial2.objective1Done"));
        yield return Wait.For(objectiveStep(objectives[1].Objective, "TUTORIAL_ENTER_FOR_RESCUE", "TUTORIAL_WAIT_FOR_RESCUE", "tutorial2.evacuate_start", "tutorial2.evacuate"));
        tutorial.ShowOverheadText("");
    }
}
