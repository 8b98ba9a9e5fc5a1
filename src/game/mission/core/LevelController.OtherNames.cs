using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>
/// Other names for what the fight and its small classes have. The game itself uses none of them: they are kept for others who call them by
/// these names.
/// </summary>
public partial class LevelController
{
    // Displays over units

    public Template? healthBarPrefab { get => displays.healthBar; set => displays.healthBar = value; }
    public Template? durationElement { get => displays.duration; set => displays.duration = value; }
    public HealthBarElement? requestHealthElement() => displays.AddHealthBar();
    public DurationElement? RequestDurationElement() => displays.AddDuration();

    // Cameras

    public SceneObject? actionShotCamera => actionCamera?.sceneObject;
    public void SetCameraShake(float amplitude, float frequency, float time, bool fading) =>
        CameraRig.active?.Get<VirtualCameraShake>()?.SetCameraShake(amplitude, frequency, time, fading);
    public void StopCameraShake() => CameraRig.active?.Get<VirtualCameraShake>()?.StopCameraShake();
}
