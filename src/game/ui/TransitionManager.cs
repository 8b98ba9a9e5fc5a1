namespace Grimsquad.UI;

/// <summary>The one way to change scenes.</summary>
public static class TransitionManager
{
    private static SceneLoad? _load;

    public static bool isTransitioning => _load is { isDone: false };

    /// <summary>The way to the menu may lead elsewhere: a new player begins with a mission.</summary>
    public static void transitionTo(string sceneName) =>
        _load = Scenes.Load(sceneName == "MainMenu" ? GameData.Instance.getStartingSceneName() : sceneName);
}
