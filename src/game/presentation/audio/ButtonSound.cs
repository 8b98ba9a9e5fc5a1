namespace Grimsquad.Presentation;

/// <summary>Plays a sound when the button on its object is pressed.</summary>
public sealed class ButtonSound : Component
{
    [SetOutside] public SoundIds sound = SoundIds.SOUND_BUTTONS;

    public void playSound() => AudioManager.Instance?.playSound(SoundConfig.getSpecs(sound), IsLoop: false, Att: 1);

    protected override void Awake() => Get<Button>()?.onTap.Bind(playSound);
}
