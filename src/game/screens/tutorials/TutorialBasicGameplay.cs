/*
 * Runs the first mission's lessons as one long routine that waits for distances, finished
 * objectives and the player's actions. Teach sets the order, and TeachToMove, TeachToShoot and
 * TeachGear each hold it up until the player has done what they explain. Lessons that are no
 * longer new are passed over, but the waits for places and objectives between them remain. The
 * popup at the start answers through SkipTutorial or ContinueTutorial, whose two flags Teach
 * polls.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>
/// The first mission: moving, shooting, circles, the turret, the grenade, the giant and the way out. Another try skips what was learnt.
/// </summary>
public sealed class TutorialBasicGameplay : GameplayTutorial
{
    /// <summary>
    /// Also the base for the earlier trigger: the tracker and the circle's texts come at 4 + 10 =
    /// 14, the turret lesson at 4.
    /// </summary>
    private const float firstObjectiveTriggerDistance = 4;

    /// <summary>Distance in metres at which walkers appear for the first shots and for the grenade.</summary>
    private const float ShootingDistance = 1, GrenadeDistance = 4;

    /// <summary>
    /// The second flag ends the wait for the popup, the first then chooses the branch. Skipping
    /// therefore has to set both, while going on sets only the second.
    /// </summary>
    private bool _tutorialSkipped, _tutorialSkipDecisionWasMade;

    public void SkipTutorial() => _tutorialSkipped = _tutorialSkipDecisionWasMade = true;
    public void ContinueTutorial() => _tutorialSkipDecisionWasMade = true;

    protected override IEnumerator<Wait?> Teach()
    {
        var objectives = game.run.mission.ObjectivesData;
        if (objectives.Count < 3)
            yield break; // a generated city has replaced the level
        // The order in the mission's data matters: the same indices 0 and 1 are passed to
        // IsCloseToObjective below.
        var (collectMeds, elite, evacuate) = (objectives[0].Objective, objectives[1].Objective, objectives[2].Objective);
        if (!game.lessons.areBasicsDone)
            tutorial.HideGearButtons();
        // Has to follow HideGearButtons, so that gear from learnt lessons is shown again while the
        // rest waits for its lesson.
        ShowLearnt(Lesson.Turret, EquipmentIds.TURRET);
        ShowLearnt(Lesson.Grenade, EquipmentIds.GRENADE);
        if (game.Player.tutorialMedkitGameplayCompleted)
            ShowLearnt(Lesson.Heal, EquipmentIds.HEALTH_PACK);
        tutorial.HideObjectivesTracker();
        yield return Wait.Seconds(2);

        if (SWRVE.GetResourceAttribute("SkipTutorial", "SkipTutorialPopupEnabled", false))
        {
            GameScreen.Open<SkipTutorialPanelHandler>(configure: panel => panel.SetTutorialBasicGameplayReference(this));
            tutorial.HoldFeet(true);
            // Only SkipTutorial or ContinueTutorial ends this wait, so each way out of the panel
            // has to call one of them, or the feet stay held.
            yield return Wait.For(waitUntil(() => _tutorialSkipDecisionWasMade));
            tutorial.HoldFeet(false);
            if (_tutorialSkipped)
            {
                tutorial.Skip();
                yield break;
            }
        }
        SWRVE.SendEvent("tutorial.startTutorial");
        if (IsNew(Lesson.Move))
            yield return Wait.For(TeachToMove());
        tutorial.ShowOverheadText(followText);
        yield return Wait.For(waitUntil(() => tutorial.IsCloseToObjective(0, 30)));
        if (IsNew(Lesson.Shoot))
            yield return Wait.For(TeachToShoot());

        tutorial.ShowOverheadText(followText);
        yield return Wait.For(waitUntil(() => tutorial.IsCloseToObjective(0, firstObjectiveTriggerDistance + 10)));
        tutorial.ShowObjectivesTracker();
        // Started beside this routine and not awaited, because the turret lesson has to come in
        // the middle of it. That is why the objective's end is awaited separately below.
        StartRoutine(objectiveStep(collectMeds, "TUTORIAL_ENTER_THE_CIRCLE", "TUTORIAL_STAY_IN_THE_CIRCLE", "tutorial.objectiveCircle",
            "tutorial.objective1Done"));
        // The objective can also be completed from the circle's edge
        yield return Wait.For(
            waitUntil(() => tutorial.IsCloseToObjective(0, firstObjectiveTriggerDistance) || collectMeds.IsObjectiveCompleted));
        // Pairs with the resume after the lesson. TeachGear also returns when the turret isn't in
        // the loadout, so the step goes on in that case too.
        pauseObjectiveStep();
        yield return Wait.For(TeachGear(Lesson.Turret, EquipmentIds.TURRET,
            SkillSlotAimedButton.isMouseUsed ? "TUTORIAL_TAP_TO_DEPLOY_TURRET" : "TUTORIAL_DEPLOY_TURRET_KEYS",
            "tutorial.turretInfo", "tutorial.turretTap"));
        resumeObjectiveStep();
        yield return Wait.For(waitUntil(() => collectMeds.IsObjectiveCompleted));

        // The elite may fall before the player comes this close. Without the second condition the
        // mission's guidance could then hang here.
        yield return Wait.For(waitUntil(() => tutorial.IsCloseToObjective(1, 35) || elite.IsObjectiveCompleted));
        // The targets are passed as an action, so they only appear if the grenade lesson is really
        // given.
        yield return Wait.For(TeachGear(Lesson.Grenade, EquipmentIds.GRENADE,
            TargetAimJoystickHandler.Instance is { aim.isMouseIdle: true } ? "TUTORIAL_USE_GRENADE_KEYS" : "TUTORIAL_USE_GRENADE",
            "tutorial.granadeInfo",
            "tutorial.granadeTap", () => tutorial.SpawnTargets(5, GrenadeDistance, 2)));
        tutorial.ShowOverheadText(followText);
        yield return Wait.For(waitUntil(() => tutorial.IsCloseToObjective(1, 10) || elite.IsObjectiveCompleted));

        SWRVE.SendEvent("tutorial.elite_info");
        // Polled, since the text has to change back and forth: it is empty while a giant is open
        // and returns when none is. If the elite is already down, the loop is left out.
        while (!elite.IsObjectiveCompleted)
        {
            tutorial.ShowOverheadText(IsGiantDazed() ? "" : Localizer.text("TUTORIAL_KILL_THE_ELITE"));
            yield return SlowPoll;
        }
        tutorial.ShowOverheadText(followText);
        SWRVE.SendEvent("tutorial.objective2Done");
        yield return Wait.For(objectiveStep(evacuate, "TUTORIAL_ENTER_FOR_RESCUE", "TUTORIAL_WAIT_FOR_RESCUE",
            "tutorial.evacuate_start", "tutorial.evacuate"));
        tutorial.ShowOverheadText("");
    }

    /// <summary>Whether it is time to strike, and not to keep away.</summary>
    private static bool IsGiantDazed()
    {
        // One open giant is enough. Without giants the result is false, so the call to kill the
        // elite stays.
        foreach (var giant in Fury.all)
        {
            if (giant.isOpen)
                return true;
        }
        return false;
    }

    /// <summary>Shows the movement keys until the player has run a few steps.</summary>
    private IEnumerator<Wait?> TeachToMove()
    {
        tutorial.moveKeys.sceneObject.SetActive(true);
        tutorial.moveKeys.transform.PunchScale(new Vector3(0.4f), 0.5f);
        tutorial.ShowCinematicBars();
        tutorial.ShowLocalizedCinematicText("TUTORIAL_MOVE_STICK",
            static () => Input.lastDevice == InputDevice.Gamepad ? Localizer.text("CONTROL_MOVE_PAD") : MoveKeys.names);
        SWRVE.SendEvent("tutorial.walkingInfo");
        var start = player.transform.position;
        // Compares squares, so 9 means 3 units in a straight line from the start. A player at (2,
        // 0, 2) from there has 8 and goes on; running in a circle doesn't add up.
        while (Vector3.DistanceSquared(player.transform.position, start) < 9)
            yield return SlowPoll;
        tutorial.moveKeys.Leave();
        tutorial.HideCinematicBars();
        SWRVE.SendEvent("tutorial.walkingStick");
        Learn(Lesson.Move);
    }

    /// <summary>
    /// Explains the trigger to players who don't hold it yet. Shots before the first enemies don't count, because players also try the keys
    /// to see what they do.
    /// </summary>
    private IEnumerator<Wait?> TeachToShoot()
    {
        var trigger = TargetAimJoystickHandler.Instance!;
        tutorial.ShowOverheadText("");
        yield return Wait.For(tutorial.ForceSpawnGroupedEnemies(3, ShootingDistance, 2, SlowPoll));
        // Clicks are counted up, so the lesson waits for more than this number: with 7 before, the
        // eighth ends it. If the trigger is already held, the lesson counts as learnt without a
        // text.
        int tried = trigger.GetClickCount();
        if (!trigger.isTriggerPulled)
        {
            // Has to be set back to AIM_MODE_BOTH after the click, or the restriction would
            // outlast the lesson.
            trigger.SetCurrentAimMode(EAimMode.AIM_MODE_SHOT_ONLY);
            forceButtonUsage("TUTORIAL_TAP_ATTACK_BUTTON",
                static () => Input.lastDevice == InputDevice.Gamepad ? Localizer.text("CONTROL_FIRE_PAD")
                : string.Format(Localizer.text("CONTROL_FIRE"), KeyCap.NameInFight(Key.Space, null)), Key.Space, tutorial.FindTarget);
            yield return Wait.For(waitUntil(() => trigger.GetClickCount() > tried));
            resumeAfterForceButtonUsage();
            trigger.SetCurrentAimMode(EAimMode.AIM_MODE_BOTH);
        }
        SWRVE.SendEvent("tutorial.shot");
        Learn(Lesson.Shoot);
    }

    /// <summary>Shows a slot whose lesson is already learnt.</summary>
    private void ShowLearnt(Lesson lesson, EquipmentIds gear)
    {
        // A negative slot means that the loadout lacks this gear, and then there is no button to
        // show.
        if (!IsNew(lesson) && game.loadout.SlotOf(gear) is >= 0 and var slot)
            tutorial.SetButtonVisibile(slot);
    }

    /// <summary>
    /// Teaches one piece of gear if its lesson is new, and shows its button in either case. The
    /// optional preparation runs before the player is asked to use the slot.
    /// </summary>
    private IEnumerator<Wait?> TeachGear(Lesson lesson, EquipmentIds gear, string textId, string infoEvent, string doneEvent,
        Action? prepare = null)
    {
        int slot = game.loadout.SlotOf(gear);
        if (slot < 0)
            yield break; // repeated lessons can meet other gear
        if (IsNew(lesson))
        {
            SWRVE.SendEvent(infoEvent);
            prepare?.Invoke();
            CancelAiming();
            tutorial.ShowOverheadText("");
            forceSkillUsage(slot, textId);
            // Compared with zero and not with an earlier count, so a use that was counted before
            // also fulfils it.
            yield return Wait.For(waitUntil(() => tutorial.GetSkillsUsageCount(slot) > 0));
            resumeAfterForceSkillUsage();
            SWRVE.SendEvent(doneEvent);
            Learn(lesson);
        }
        tutorial.SetButtonVisibile(slot);
    }
}
