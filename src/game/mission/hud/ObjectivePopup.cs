using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>Tells for some seconds which objective is complete.</summary>
public sealed class ObjectivePopup : Component
{
    private const float Seconds = 4;

    public Text? objectiveName;
    public SoundIds soundToPlay = SoundIds.SOUND_OBJECTIVE_COMPLETED;

    public void Show(string name)
    {
        if (objectiveName != null)
            objectiveName.text = name;
        sceneObject.SetActive(false); // a new one takes the last one's place, with all its time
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
