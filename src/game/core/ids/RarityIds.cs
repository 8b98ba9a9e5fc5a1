namespace Grimsquad.Core;

/// <summary>The rarities of cards.</summary>
public enum RarityIds
{
    COMMON = 0,
    RARE,
    EPIC,
    GALACTIC,
}
