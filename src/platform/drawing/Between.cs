namespace Grimsquad.Platform;

/// <summary>A number drawn anew for each particle, between two bounds. A plain number does, too.</summary>
public readonly record struct Between(float min, float max)
{
    public static implicit operator Between(float value) => new(value, value);
    public static implicit operator Between((float min, float max) bounds) => new(bounds.min, bounds.max);

    public float Draw() => Chance.Sparkle.Range(min, max);
}
