namespace Grimsquad.Core;

/// <summary>Lets the game's rules ask for another scene. The screens' TransitionManager performs the change.</summary>
public static class SceneChange
{
    /// <summary>Whether a scene change is running, so that further requests are ignored. It ends when the new scene fades in.</summary>
    public static bool isTransitioning { get; set; }

    public static event Action<string>? asked;

    public static void Ask(string scene) => asked?.Invoke(scene);
}

/// <summary>The scenes of the game. Test scenes have their own names.</summary>
public static class SceneNames
{
    public const string First = "FirstScene", Loading = "LoadingScene", Menu = "MainMenu", Game = "Game";
}
