namespace Grimsquad.Presentation;

/// <summary>The places of all people whom the player has to see: his squad, enemies near him, and those that he aims at.</summary>
public static class WatchedPeople
{
    public static readonly List<Vector3> places = [];
}
