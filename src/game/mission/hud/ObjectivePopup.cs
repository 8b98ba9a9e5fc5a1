using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>Shows for some seconds which objective was completed.</summary>
public sealed class ObjectivePopup : Component
{
    private const float Seconds = 3, Side = 24;

    public Text? objectiveName;
    public SoundIds soundToPlay = SoundIds.SOUND_OBJECTIVE_COMPLETED;

    public void Show(string name)
    {
        if (objectiveName != null)
        {
            objectiveName.text = name;
            ((RectTransform)transform).SetWidth(objectiveName.preferredWidth + 2 * Side);
        }
        sceneObject.SetActive(false); // restarts the popup if it is still shown
        sceneObject.SetActive(true);
    }

    protected override void OnEnable()
    {
        AudioManager.Instance?.playSound(soundToPlay);
        StartRoutine(Leave());
    }

    private IEnumerator<Wait?> Leave()
    {
        yield return Wait.Seconds(Seconds);
        sceneObject.SetActive(false);
    }
}
