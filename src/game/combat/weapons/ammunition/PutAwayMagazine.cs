namespace Grimsquad.Combat;

/// <summary>Tells how much is left in the gun's magazine while the blade is in hand, because the gun isn't reloaded meanwhile.</summary>
public sealed class PutAwayMagazine : Component
{
    public AmmoHandler magazine = null!;
    public Text text = null!;

    /// <summary>The part of the display that is about the gun. It is only shown while something is missing in the magazine.</summary>
    public SceneObject gun = null!;

    private (int left, int of) _shown;

    protected override void Update()
    {
        if (magazine.load == _shown)
            return;
        _shown = magazine.load;
        gun.SetActive(_shown.left < _shown.of);
        text.text = $"{_shown.left}/{_shown.of}";
    }
}
