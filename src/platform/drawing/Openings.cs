namespace Grimsquad.Platform;

/// <summary>What the scenery opens for people behind it. It is drawn as it stands here.</summary>
public sealed class Openings : Visible<Openings>
{
    /// <summary>The largest number of canopies.</summary>
    public const int MostCanopies = 12;

    /// <summary>Metres within which two middles belong to the same canopy.</summary>
    public const float CanopySize = 0.4f;

    /// <summary>
    /// Trees, awnings and the like that make way: the middle of their lowest edge, and in w how far they have, from 0 to 1.
    /// </summary>
    public readonly List<Vector4> canopies = new(MostCanopies);

    /// <summary>
    /// The middle of the player while cars and the like hide him, and in w the radius within which they turn to glass; 0 if they don't.
    /// </summary>
    public Vector4 glass;
}
