namespace Grimsquad.Presentation;

/// <summary>
/// Moves dark stripes in at the top and bottom of the screen, as in a film. It takes one real second, even while the game is paused.
/// </summary>
public sealed class CinemaStripes : Component
{
    public const float Height = 90;

    /// <summary>Attached to the screen's edges by their middles.</summary>
    public RectTransform TopStripe = null!, BottonStripe = null!;

    /// <summary>Progress from 0, open, to 1, closed.</summary>
    private float animation;
    private bool animTarget;

    public void Close() => animTarget = true;

    public void Open() => animTarget = false;

    protected override void Update()
    {
        animation = Math.Clamp(animation + (animTarget ? Time.realDelta : -Time.realDelta), 0, 1);
        float shift = Height / 2 - Height * animation;
        TopStripe.anchoredPosition = new Vector2(0, shift);
        BottonStripe.anchoredPosition = new Vector2(0, -shift);
    }
}
