namespace Grimsquad.UI;

/// <summary>The one way to change scenes.</summary>
public static class TransitionManager
{
    /// <summary>The way to the menu may lead elsewhere: a new player begins with a mission.</summary>
    public static void transitionTo(string sceneName) =>
        Scenes.Load(sceneName == "MainMenu" ? GameData.Instance.getStartingSceneName() : sceneName);
}
