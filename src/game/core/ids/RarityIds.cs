namespace Grimsquad.Core;

/// <summary>How rare a card is.</summary>
public enum RarityIds
{
    COMMON = 0,
    RARE,
    EPIC,
    GALACTIC,
}
