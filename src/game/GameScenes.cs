namespace Grimsquad;

/// <summary>All scenes by name.</summary>
public static class GameScenes
{
    public const string First = "Yard";

    public static void Register()
    {
        Scenes.Add("Yard", static () => { });
    }
}
