namespace Grimsquad.Core;

/// <summary>What is set for the player's character in every mission.</summary>
public sealed partial class GameData
{
    /// <summary>The share by which its health is above that of its card.</summary>
    public float playerHPBoost;
}
