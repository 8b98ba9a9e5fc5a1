namespace Grimsquad.Presentation;

/// <summary>Lets the button on its object be heard.</summary>
public sealed class ButtonSound : Component
{
    public SoundIds sound = SoundIds.SOUND_BUTTONS;

    public void playSound() => AudioManager.Instance?.playSound(sound);

    protected override void Awake() => Get<Button>()?.onTap.Bind(playSound);
}
