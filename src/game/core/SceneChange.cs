namespace Grimsquad.Core;

/// <summary>How the game's rules ask for another scene. The screens' TransitionManager knows the way there.</summary>
public static class SceneChange
{
    /// <summary>Another one would be ignored. It is over when the new scene fades in.</summary>
    public static bool isTransitioning { get; set; }

    public static event Action<string>? asked;

    public static void Ask(string scene) => asked?.Invoke(scene);
}
