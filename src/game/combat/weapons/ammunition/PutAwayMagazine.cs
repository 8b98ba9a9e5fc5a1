namespace Grimsquad.Combat;

/// <summary>Tells how much is left in the gun's magazine while the blade is in hand, because the gun isn't reloaded meanwhile.</summary>
public sealed class PutAwayMagazine : Component
{
    public AmmoHandler magazine = null!;
    public Text text = null!;

    private (int left, int of) _shown;

    protected override void Update()
    {
        if (magazine.load == _shown)
            return;
        _shown = magazine.load;
        bool isFull = _shown.left == _shown.of;
        text.text = isFull ? "" : $"{_shown.left}/{_shown.of}";
        text.color = _shown.left == 0 ? Look.Brick : Look.Soft;
    }
}
