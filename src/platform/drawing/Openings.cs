namespace Grimsquad.Platform;

/// <summary>What the scenery opens for people behind it. It is drawn as it stands here.</summary>
public sealed class Openings : Visible<Openings>
{
    /// <summary>The largest number of windows, and that of canopies.</summary>
    public const int Most = 6, MostCanopies = 12;

    /// <summary>Metres within which two middles belong to the same canopy.</summary>
    public const float CanopySize = 0.4f;

    /// <summary>Round windows in houses: the middle of a person, and in w the window's radius in metres.</summary>
    public readonly List<Vector4> windows = new(Most);

    /// <summary>
    /// Trees, awnings and the like that make way: the middle of their lowest edge, and in w how far they have, from 0 to 1.
    /// </summary>
    public readonly List<Vector4> canopies = new(MostCanopies);

    /// <summary>
    /// The middle of the player while cars and the like hide him, and in w the radius within which they turn to glass; 0 if they don't.
    /// </summary>
    public Vector4 glass;
}
