namespace Grimsquad.Widgets;

/// <summary>A page's dot, drawn as a small window. The current page's dot is lit and slightly larger.</summary>
public sealed class NavigationDot : Component
{
    private const float Seconds = 0.25f, Step = 26;
    private static readonly Vector2 Size = new(20, 18);

    public Image CircleIcon = null!;

    private float animValue;
    private bool isActive;

    /// <summary>The width of a row of dots.</summary>
    public static float WidthOf(int count) => count * Step;

    /// <summary>Adds a row of dots from an x position to the right.</summary>
    public static List<NavigationDot> AddRow(SceneObject parent, float x, int count)
    {
        List<NavigationDot> dots = [];
        for (int i = 0; i < count; i++)
        {
            var icon = parent.AddBox(Place.Left(x + (Step - Size.X) / 2 + i * Step, 0, Size.X, Size.Y) with { pivot = new Vector2(0.5f),
                position = new Vector2(x + (i + 0.5f) * Step, 0) }, Look.Face, 3);
            icon.sceneObject.name = $"Dot {i + 1}";
            dots.Add(icon.sceneObject.Add<NavigationDot>(dot => dot.CircleIcon = icon));
        }
        return dots;
    }

    public void SetActive(bool active)
    {
        if (active == isActive)
            return;
        isActive = active;
        Tweens.Kill(this);
        Tween.Float(animValue, active ? 1 : 0, Motion.isReduced ? 0 : Seconds, Show).SetEase(Ease.InCubic).SetTarget(this).InRealTime();
    }

    protected override void Awake() => Show(animValue);

    private void Show(float value)
    {
        animValue = value;
        CircleIcon.color = Color.White.WithAlpha(0.5f + 0.5f * value);
        transform.localScale = new Vector3(0.7f + 0.3f * value, 0.7f + 0.3f * value, 1);
    }
}
