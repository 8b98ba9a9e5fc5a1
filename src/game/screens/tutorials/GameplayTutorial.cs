using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>A course of lessons in a mission, with the steps that all courses share.</summary>
public abstract class GameplayTutorial : Component
{
    /// <summary>Metres from an area's edge within which the player is told to enter it.</summary>
    private const float NearCircle = 7.5f;

    protected static readonly Wait Poll = Wait.Seconds(0.05f), SlowPoll = Wait.Seconds(0.1f);

    /// <summary>The course whose step is being shown. The others wait.</summary>
    private static readonly SceneValue<GameplayTutorial?> currentlyDisplayedTutorial = new();

    protected GameplayTutorialManager tutorial = null!;
    protected SceneObject player = null!;
    private bool objecteStepPaused;

    protected static GameData game => GameData.Instance;

    public static string followText =>
        Localizer.text(PathToObjectivesArrowsHandler.isWanted ? "TUTORIAL_FOLLOW_ARROW" : "TUTORIAL_FOLLOW_FOOTSTEPS");

    /// <summary>Another try at a mission skips the lessons that an earlier one has taught.</summary>
    protected static bool IsNew(Lesson lesson) => !game.lessons.HasLearnt(lesson);

    protected static void Learn(Lesson lesson) => game.lessons.Learn(lesson);

    /// <summary>Stops the course, also in the middle of a step.</summary>
    public void Leave()
    {
        StopRoutines();
        if (currentlyDisplayedTutorial.value == this)
            resumeAfterForceSkillUsage();
    }

    protected abstract IEnumerator<Wait?> Teach();

    protected override void Start()
    {
        (tutorial, player) = (Get<GameplayTutorialManager>()!, Fight.leader!);
        StartRoutine(Teach());
    }

    /// <summary>Stops aiming with the gun and with gear.</summary>
    protected static void CancelAiming()
    {
        TargetAimJoystickHandler.Instance?.CancelAiming();
        foreach (var slot in LevelController.Instance!.gear.all)
            slot.Get<SkillSlotAimedButton>()?.CancelAiming();
    }

    /// <summary>Explains a gear slot, and blocks all other controls until it is used.</summary>
    protected void forceSkillUsage(int skillIndex, string textId)
    {
        var slot = LevelController.Instance!.gear.all[skillIndex];
        var face = slot.face!;
        slot.Get<SkillSlotAimedButton>()!.mustHit = true;
        tutorial.ShowCinematicBars();
        tutorial.ShowLocalizedCinematicText(textId, () => KeyCap.NameInFight(face.key, face.padButton));
        tutorial.SetButtonsAndJoystickLockState(false);
        tutorial.SetButtonLockState(skillIndex, true);
        tutorial.SetButtonVisibile(skillIndex);
        tutorial.SetTutorialHandVisibility(true);
        tutorial.tutorialHand.setUIPosition(slot.sceneObject);
        tutorial.PauseGameDisablePlayer();
        tutorial.askedKey = face.key;
        currentlyDisplayedTutorial.value = this;
    }

    protected void resumeAfterForceSkillUsage()
    {
        foreach (var slot in LevelController.Instance!.gear.all)
            slot.Get<SkillSlotAimedButton>()?.mustHit = false;
        tutorial.SetButtonsAndJoystickLockState(true);
        resumeAfterForceButtonUsage();
    }

    /// <summary>Explains a control and points at the place to use it. All other controls keep working.</summary>
    protected void forceButtonUsage(string textId, Func<string> control, Key key, Func<Vector3?> place)
    {
        tutorial.ShowCinematicBars();
        tutorial.ShowLocalizedCinematicText(textId, control);
        tutorial.SetTutorialHandVisibility(true);
        tutorial.tutorialHand.Follow(place);
        tutorial.PauseGame();
        tutorial.askedKey = key;
        currentlyDisplayedTutorial.value = this;
    }

    protected void resumeAfterForceButtonUsage()
    {
        tutorial.SetTutorialHandVisibility(false);
        tutorial.ResumeGameEnablePlayer();
        tutorial.HideCinematicBars();
        currentlyDisplayedTutorial.value = null;
    }

    /// <summary>Waits for a condition, and until no other course shows a step. This course's own step ends in the same frame.</summary>
    protected IEnumerator<Wait?> waitUntil(Func<bool> condition)
    {
        while (!condition() || (currentlyDisplayedTutorial.value != null && currentlyDisplayedTutorial.value != this))
            yield return currentlyDisplayedTutorial.value == this ? null : Poll;
    }

    /// <summary>Guides the player into an objective's area until it is completed.</summary>
    protected IEnumerator<Wait?> objectiveStep(Objective objective, string enterTheCircleText,
        string stayInTheCircleText, string objectiveStartEvent, string objectiveFinishEvent)
    {
        objecteStepPaused = false;
        bool hasBegun = false, isInside = false, isNear = false;
        float radius = objective.GetIndicatorRange();
        const float Margin = 1.5f; // metres that a text stays beyond the distance at which it appears
        while (!objective.IsObjectiveCompleted)
        {
            if (!objecteStepPaused)
            {
                float distance = Vector3.Distance(player.transform.position, objective.transform.position);
                isInside = distance < radius + (isInside ? Margin : 0);
                isNear = distance < radius + NearCircle + (isNear ? Margin : 0);
                bool leadsAway = objective is BringItemsToHeliArea { isSearching: true, isUnloading: false };
                string step = isInside ? Localizer.text(stayInTheCircleText)
                    : objective is AreaObjective { isHeldByMates: true } ? "" : Localizer.text(enterTheCircleText);
                tutorial.ShowOverheadText(leadsAway || !isNear ? followText : step == objective.LocalizedObjectiveName ? "" : step);
                if (isInside && !hasBegun)
                    SWRVE.SendEvent(objectiveStartEvent);
                hasBegun |= isInside;
            }
            yield return SlowPoll;
        }
        tutorial.ShowOverheadText(followText);
        SWRVE.SendEvent(objectiveFinishEvent);
    }

    protected void pauseObjectiveStep() => objecteStepPaused = true;
    protected void resumeObjectiveStep() => objecteStepPaused = false;
}
