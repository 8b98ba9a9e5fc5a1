namespace Grimsquad.Screens;

/// <summary>
/// Which mission has to be won before the menu shows something, if it is to grow with the player. After the first one there is only what helps in the next; with each that follows
/// there is a little more. What leads to a section from elsewhere finds it all the same.
/// </summary>
internal static class Openings
{
    public const int HunterPoints = 2, Ranks = 3, Shop = 4, Events = 5, Daily = 6, Publisher = 7;

    public static bool IsOpen(int missions) => GameData.Instance.missionsWon >= missions;
}
