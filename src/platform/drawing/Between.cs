namespace Grimsquad.Platform;

/// <summary>A range from which each particle gets a random value. A single number converts to a range.</summary>
public readonly record struct Between(float min, float max)
{
    public static implicit operator Between(float value) => new(value, value);
    public static implicit operator Between((float min, float max) bounds) => new(bounds.min, bounds.max);

    public float Draw() => Chance.Sparkle.Range(min, max);
}
