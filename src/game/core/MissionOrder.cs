namespace Grimsquad.Core;

/// <summary>
/// The components that begin a mission, in order. They wake and start in this order before all others of their scene: first they all wake,
/// then they all start.
/// </summary>
public static class MissionOrder
{
    /// <summary>The LevelController, through which all others find the mission. When it starts, play begins.</summary>
    public const int Level = -1000;

    /// <summary>The LiveEventModeController, which replaces the MissionController in live events. When it starts, it announces the task.</summary>
    public const int LiveEvent = -950;

    /// <summary>
    /// The GameScene's MissionSite. When it wakes, it builds the city or the hand-made level with the objectives, puts the player there and
    /// switches him on.
    /// </summary>
    public const int Site = -900;
}
