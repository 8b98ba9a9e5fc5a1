namespace Grimsquad.UI;

/// <summary>The one way to change scenes.</summary>
public static class TransitionManager
{
    private static SceneLoad? _load;

    public static bool isTransitioning => _load is { isDone: false };

    /// <summary>Does nothing while a change is under way.</summary>
    public static void transitionTo(string sceneName)
    {
        if (!isTransitioning)
            _load = Scenes.Load(sceneName);
    }
}
