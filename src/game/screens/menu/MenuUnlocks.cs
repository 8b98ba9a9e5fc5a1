namespace Grimsquad.Screens;

/// <summary>
/// Missions to win before the menu shows each section. The menu starts small and grows with the player.
/// Links from elsewhere work earlier.
/// </summary>
internal static class MenuUnlocks
{
    public const int Ranks = 3, Shop = 4, Daily = 5, Publisher = 6, Events = 7, HunterPoints = 8;

    public static bool IsOpen(int missions) => GameData.Instance.missionsWon >= missions;
}
