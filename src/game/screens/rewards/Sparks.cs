/*
 * Plays a single burst and then removes its own element. Burst creates the element and gives each
 * spark a random start, speed, size and life. Update only advances _age, and Draw derives
 * positions, sizes and opacity from it, so no spark is changed between frames.
 */
namespace Grimsquad.Screens;

/// <summary>Sparks that fly out from behind an element and fade.</summary>
public sealed class Sparks : Graphic
{
    private const float Seconds = 0.9f, Drag = 3, Glow = 70;

    private readonly List<Spark> _sparks = [];
    private float _age, _radius;

    private readonly record struct Spark(Vector2 from, Vector2 speed, float size, float life);

    public Sparks() => takesPointer = false;

    /// <summary>Lets sparks fly out around a place, behind the parent's other children.</summary>
    /// <param name="radius">That of the corners of the glow between them.</param>
    public static void Burst(SceneObject behind, Place place, Color color, int count, float radius = 12)
    {
        if (!MenuEffects.areOn)
            return;
        var sparks = behind.AddRect<Sparks>("Sparks", place);
        sparks.transform.siblingIndex = 0;
        (sparks.color, sparks._radius) = (color, radius);
        var half = place.size / 2;
        for (int i = 0; i < count; i++)
        {
            // Each spark gets a random angle within its own equal slice of the circle, such as 30
            // degrees for 12 sparks, so no side stays empty.
            var (sin, cos) = MathF.SinCos((i + Chance.Sparkle.value) / count * MathF.Tau);
            sparks._sparks.Add(new Spark(new Vector2(cos, sin) * half * 0.8f, new Vector2(cos, sin) * Chance.Sparkle.Range(260f, 620),
                Chance.Sparkle.Range(4f, 10), Chance.Sparkle.Range(0.6f, 1f)));
        }
    }

    protected override void Update()
    {
        // The cap keeps one long frame from swallowing the burst: 0.5 s ages it by just 0.05 s.
        _age += Math.Min(Time.realDelta, 0.05f);
        if (_age > Seconds)
            SceneObject.Destroy(sceneObject);
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        // The integral of the decaying speed: after 0.9 s it is about 0.31, so a spark launched at
        // 620 has moved some 193 units.
        float way = (1 - MathF.Exp(-Drag * _age)) / Drag, speed = MathF.Exp(-Drag * _age);
        float growth = 60 * way;
        painter.Shadow(rect.Grow(growth), color.WithAlpha(0.8f * Math.Max(0, 1 - _age / Seconds)), Glow, _radius + growth);
        foreach (var spark in _sparks)
        {
            // With a life of 0.6 a spark ends after 0.54 s; none outlasts Seconds, as life is at
            // most 1.
            float left = 1 - _age / (Seconds * spark.life);
            if (left <= 0)
                continue;
            var at = rect.center + spark.from + spark.speed * way;
            painter.Line(at - spark.speed * 0.06f * speed, at, spark.size * left, color.WithAlpha(left));
            painter.Disc(at, spark.size * 0.7f * left, Color.Mix(color, Color.White, 0.6f).WithAlpha(left));
        }
    }
}
