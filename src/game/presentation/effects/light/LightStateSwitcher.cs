/*
 * Each enabling runs one routine through two flashes, the thunder and a wait, and then deactivates
 * the parent, or this object if it has none. Activating that object again gives the next flash.
 */
namespace Grimsquad.Presentation;

/// <summary>A flash of lightning when it is enabled: the light flickers twice, and thunder follows.</summary>
public sealed class LightStateSwitcher : Component
{
    public AudioSourceAndClips ThunderAudioSourceAndCLips = new();

    /// <summary>
    /// Shared by all instances and passed by reference, so the choice of clip carries over from one
    /// lightning object to another.
    /// </summary>
    private static int LastThunderAudioClipIndex = -1;

    private PointLight lightComponent = null!;

    protected override void Awake() => lightComponent = Get<PointLight>()!;

    protected override void OnEnable() => StartRoutine(Flash());

    private IEnumerator<Wait?> Flash()
    {
        lightComponent.enabled = true;
        yield return Wait.Seconds(Chance.Sparkle.Range(0.05f, 0.12f));
        lightComponent.enabled = false;
        yield return Wait.Seconds(Chance.Sparkle.Range(0.06f, 0.09f));
        lightComponent.enabled = true;
        yield return Wait.Seconds(Chance.Sparkle.Range(0.011f, 0.07f));
        lightComponent.enabled = false;
        // With this wait, thunder starts about 0.12 to 0.53 s after the enabling.
        yield return Wait.Seconds(Chance.Sparkle.Range(0, 0.25f));
        ThunderAudioSourceAndCLips.PlaySound(ref LastThunderAudioClipIndex);
        yield return Wait.Seconds(5.5f);
        (transform.parent ?? transform).sceneObject.SetActive(false);
    }
}
