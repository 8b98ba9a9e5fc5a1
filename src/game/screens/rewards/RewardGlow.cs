/*
 * Draws a soft shadow and drifting discs whose strength follows one fading value, _light. Update
 * moves it towards 1 or 0, and Draw multiplies it into the opacities. The motes keep no state, as
 * their positions follow from their index and Motion.idleClock.
 */
namespace Grimsquad.Screens;

/// <summary>A glow with rising motes, shown behind rewards.</summary>
public sealed class RewardGlow : Graphic
{
    private const int Motes = 22;
    private const float RiseSeconds = 3.4f, FadeSeconds = 0.6f;

    public bool isOn = true;

    private float _light;

    public RewardGlow() => (color, takesPointer) = (Look.Lamp, false);

    protected override void Update() => _light = Motion.Approach(_light, isOn && MenuEffects.areOn ? 1 : 0, FadeSeconds);

    protected override void Draw(Painter painter)
    {
        if (_light == 0)
            return;
        var rect = rectTransform.rect;
        painter.Shadow(rect.Grow(-rect.width * 0.3f, -rect.height * 0.3f),
            color.WithAlpha(0.3f * _light), rect.width * 0.25f, rect.width * 0.2f);
        for (int i = 0; i < Motes; i++)
        {
            // The motes are spread evenly over columns and time.
            float age = (Motion.idleClock / RiseSeconds + i * 0.618f) % 1, aside = (i * 0.382f % 1 - 0.5f) * 2;
            // A mote's seen is 0 at age 0 and 1, so its jump from the end of its path back to the
            // start is invisible.
            float sway = MathF.Sin(age * 5 + i) * 0.04f, seen = MathF.Sin(age * MathF.PI) * _light;
            painter.Disc(rect.center + new Vector2((aside * 0.42f + sway) * rect.width, (age - 0.5f) * rect.height),
                (2 + i % 3 * 1.5f) * seen,
                Color.Mix(color, Color.White, 0.4f).WithAlpha(0.8f * seen));
        }
    }
}
