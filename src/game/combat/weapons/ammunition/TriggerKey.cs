namespace Grimsquad.Combat;

/// <summary>Shows the key that fires a gun above its bar, while no note needs the place.</summary>
public sealed class TriggerKey : Component
{
    public KeyCap key = null!;
    public Text note = null!;

    protected override void Update() => key.sceneObject.SetActive(note.text == "");
}
