/*
 * Draws a number of stars from a clock that Play resets to 0 and Update advances. Draw works out
 * each star's place and size from that clock alone, while Update raises StarsLanded at 1.8 seconds
 * and StarsAddingAnimEnded at 2, and at 2.2 sets the count to 0, which ends the show.
 */
namespace Grimsquad.Screens;

/// <summary>New stars fan out above a chest, then fall into it one after the other.</summary>
public sealed class ChapterChestStarsAnimation : Graphic
{
    /// <summary>
    /// Star i, counted from 0, ends its fall at 2 + 0.07 * i seconds. The third is down at 2.14,
    /// before Gone at 2.2; a fourth would need 2.21.
    /// </summary>
    private const float Grow = 0.4f, GrowApart = 0.2f, Wait = 1.5f,
        Fall = 0.5f, FallApart = 0.07f, Landing = Wait + 0.3f, End = Landing + 0.2f,
        Gone = Wait + Fall + 0.2f;
    private const float Distance = 120, Angle = 35, Size = 64;

    /// <summary>Raised when the first star reaches the chest.</summary>
    public event Action? StarsLanded;

    /// <summary>Raised when the stars count.</summary>
    public event Action? StarsAddingAnimEnded;

    private int _count;
    private float _clock;

    public ChapterChestStarsAnimation() => takesPointer = false;

    public void Play(int stars) => (_count, _clock) = (stars, 0);

    protected override void Update()
    {
        if (_count == 0)
            return;
        float before = _clock;
        _clock += Time.delta; // a film stops it
        // Comparing the times before and after the step raises each event once per show, however
        // long the frame.
        if (before < Landing && _clock >= Landing)
            StarsLanded?.Invoke();
        if (before < End && _clock >= End)
            StarsAddingAnimEnded?.Invoke();
        if (_clock >= Gone)
            _count = 0;
    }

    /// <summary>
    /// Stopping before End raises no StarsAddingAnimEnded, so ChapterChestRewardUIHandler keeps its
    /// new stars and plays them again when enabled.
    /// </summary>
    protected override void OnDisable() => _count = 0;

    protected override void Draw(Painter painter)
    {
        var middle = rectTransform.rect.center;
        for (int i = 0; i < _count; i++)
        {
            // Spreads the stars evenly around straight up: three stand at -35, 0 and 35 degrees, a
            // single one at 0.
            float angle = (i - (_count - 1) / 2f) * Angle * MathF.PI / 180;
            float grown = Ease.OutBack.At(Math.Clamp((_clock - GrowApart * i) / Grow, 0, 1)),
                fallen = Math.Clamp((_clock - Wait - FallApart * i) / Fall, 0, 1);
            if (fallen >= 1)
                continue;
            // The easing dips below 0 at first, so a star rises a little beyond 120 before it
            // falls.
            float away = Distance * (1 - Ease.InOutBack.At(fallen));
            painter.Sprite(middle.X + MathF.Sin(angle) * away, middle.Y + MathF.Cos(angle) * away,
                Size * grown, Icons.Star.solid, Color.White);
        }
    }
}
