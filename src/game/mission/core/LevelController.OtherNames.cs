using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>
/// Other names for what the fight and its small classes have. The game itself uses none of them: they are kept for others who call them by
/// these names.
/// </summary>
public partial class LevelController
{
    // The end

    public void displayEndResults() => Conclude();
    public void endGameEvents() => ClearStreets();

    // The player's gear and trigger

    public SkillSlot[] GetPlayerSkillSlots() => this.gear.all;
    public SkillSlot getSlot(int index) => this.gear.all[index];
    public void populatePlayerSkills() => this.gear.Refill();
    public void SetAllSkillsInteractable(bool areInteractable, string id = "") => gearLock.Set(!areInteractable, id);
    public TargetAimJoystickHandler? GetTargetAimJoystickHandler() => TargetAimJoystickHandler.Instance;

    // Who fights

    public IReadOnlyList<SceneObject> getPlayers() => squad.all;
    public void registerPlayer(SceneObject soldier) => squad.Add(soldier);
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

    public Template? healthBarPrefab { get => this.displays.healthBar; set => this.displays.healthBar = value; }
    public Template? durationElement { get => this.displays.duration; set => this.displays.duration = value; }
    public HealthBarElement? requestHealthElement() => this.displays.AddHealthBar();
    public DurationElement? RequestDurationElement() => this.displays.AddDuration();

    // Cameras

    public SceneObject? actionShotCamera => actionCamera?.sceneObject;
    public void SetCameraShake(float amplitude, float frequency, float time, bool fading) =>
        CameraRig.active?.Get<VirtualCameraShake>()?.SetCameraShake(amplitude, frequency, time, fading);
    public void StopCameraShake() => CameraRig.active?.Get<VirtualCameraShake>()?.StopCameraShake();
}
