namespace Grimsquad.Screens;

/// <summary>
/// Missions to win before the menu shows each section. The menu starts small and grows with the player.
/// Links from elsewhere work earlier.
/// </summary>
internal static class MenuUnlocks
{
    public const int HunterPoints = 2, Ranks = 3, Shop = 4, Events = 5, Daily = 6, Publisher = 7;

    public static bool IsOpen(int missions) => GameData.Instance.missionsWon >= missions;
}
