/*
 * Forwards calls under other names to the parts of the controller that do the work: the mission's
 * end, the player's gear, the squad, displays over units and the active camera. It keeps no state
 * of its own, so a change made here is seen by whatever else uses those parts. Members that reach
 * the run need one to be set first.
 */
using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>Other names for what the fight and its small classes have.</summary>
public partial class LevelController
{
    // The end

    [ExternalOnly] public void stopGame() => gameRunning = false;
    /// <summary>
    /// Skips the delay of endGame. A lost mission may bring up the revive offer instead of results,
    /// and existing results make this return at once.
    /// </summary>
    [ExternalOnly] public void displayEndResults() => Conclude();
    [ExternalOnly] public void endGameEvents() => ClearStreets();

    /// <summary>
    /// Leaves isWon alone. Without NoticeVictory, Conclude would still settle the mission as lost.
    /// </summary>
    [ExternalOnly]
    public void AllObjectivesCompleted()
    {
        Celebrate();
        updateTutorialStatus();
    }

    /// <inheritdoc cref="Lessons.FinishPartOf"/>
    [ExternalOnly] public void updateTutorialStatus() => game.lessons.FinishPartOf(run!.activeLevel);

    // The player's gear and trigger

    [ExternalOnly] public SkillSlot[] GetPlayerSkillSlots() => this.gear.all;
    [ExternalOnly] public SkillSlot getSlot(int index) => this.gear.all[index];
    [ExternalOnly] public void populatePlayerSkills() => this.gear.Refill();
    /// <summary>
    /// Inverted, because the lock takes whether to block: true here passes false.
    /// </summary>
    [ExternalOnly] public void SetAllSkillsInteractable(bool areInteractable, string id = "") => gearLock.Set(!areInteractable, id);
    [ExternalOnly] public TargetAimJoystickHandler? GetTargetAimJoystickHandler() => TargetAimJoystickHandler.Instance;

    // Who fights

    [ExternalOnly] public IReadOnlyList<SceneObject> getPlayers() => squad.all;
    [ExternalOnly] public void registerPlayer(SceneObject soldier) => squad.Add(soldier);
    /// <summary>
    /// The routine starts only after the delay, once the object is active. Pass a fresh enumerator
    /// for each call, since a finished one has nothing left to run.
    /// </summary>
    [ExternalOnly]
    public void activateObject(SceneObject sleeper, float delay, IEnumerator<Wait?>? done = null)
    {
        CallLater(delay, () =>
        {
            sleeper.SetActive(true);
            if (done != null)
                StartRoutine(done);
        });
    }

    // Displays over units

    [ExternalOnly] public Template? healthBarPrefab { get => this.displays.healthBar; set => this.displays.healthBar = value; }
    [ExternalOnly] public Template? durationElement { get => this.displays.duration; set => this.displays.duration = value; }
    [ExternalOnly] public HealthBarElement? requestHealthElement() => this.displays.AddHealthBar();
    [ExternalOnly] public DurationElement? RequestDurationElement() => this.displays.AddDuration();

    // Cameras

    [ExternalOnly] public SceneObject? actionShotCamera => actionCamera?.sceneObject;
    [ExternalOnly]
    public void SetCameraShake(float amplitude, float frequency, float time, bool fading) =>
        CameraRig.active?.Get<VirtualCameraShake>()?.SetCameraShake(amplitude, frequency, time, fading);
    /// <summary>
    /// Looks up the active camera anew, so after a camera switch this doesn't reach the one that
    /// was shaken.
    /// </summary>
    [ExternalOnly] public void StopCameraShake() => CameraRig.active?.Get<VirtualCameraShake>()?.StopCameraShake();
}
