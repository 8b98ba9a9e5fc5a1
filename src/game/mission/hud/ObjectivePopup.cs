using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>Plays a sound for a completed objective, and shows its name for some seconds.</summary>
public sealed class ObjectivePopup : Component
{
    private const float Seconds = 4;

    /// <summary>The space beside the name; on the left there is a check mark.</summary>
    public const float Left = 50, Right = 18;

    /// <summary>The greatest width of the whole notice. Longer names take two lines.</summary>
    public float mostWidth;
    public Text? objectiveName;
    public Image? sign;
    [SetOutside] public SoundIds soundToPlay = SoundIds.SOUND_OBJECTIVE_COMPLETED;

    /// <param name="wasInVain">Whether there is nothing to celebrate.</param>
    public void Announce(string name, bool wasInVain = false)
    {
        if (!wasInVain)
            AudioManager.Instance?.playSound(soundToPlay);
        if (sign != null)
            (sign.sprite, sign.color) = wasInVain ? (Icons.Skull.line, Look.BrickTrail) : (Icons.Check.line, Look.Mint);
        if (objectiveName != null)
        {
            objectiveName.text = name;
            ((RectTransform)transform).SetWidth(MathF.Min(mostWidth, objectiveName.preferredWidth + Left + Right));
        }
        sceneObject.SetActive(false); // restarts the popup if it is still shown
        sceneObject.SetActive(true);
    }

    protected override void OnEnable() => StartRoutine(Leave());

    private IEnumerator<Wait?> Leave()
    {
        yield return Wait.Seconds(Seconds);
        sceneObject.SetActive(false);
    }
}
