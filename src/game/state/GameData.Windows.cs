namespace Grimsquad.State;

/// <summary>The windows that are open, and what the back key does.</summary>
public sealed partial class GameData
{
    private static readonly Action Nothing = () => { };

    private readonly List<SceneObject> currentWindowStack = [];
    private Action? _androidBackButtonAction;

    public void pushWindowOnStack(SceneObject window) => currentWindowStack.Add(window);

    public void popLastWindowFromStack()
    {
        if (currentWindowStack.Count > 0)
            currentWindowStack.RemoveAt(currentWindowStack.Count - 1);
    }

    /// <summary>Takes a window off the stack, wherever it stands.</summary>
    public void RemoveWindow(SceneObject window) => currentWindowStack.Remove(window);

    /// <summary>Closes the books on all other windows.</summary>
    public void setRootWindowOnStack(SceneObject window)
    {
        currentWindowStack.Clear();
        currentWindowStack.Add(window);
    }

    public string? getCurrentScreenName() => currentWindowStack.Count > 0 ? currentWindowStack[^1].name : null;

    /// <summary>None lets each screen do what it does by itself.</summary>
    public void setAndroidBackButtonAction(Action? action) => _androidBackButtonAction = action;

    /// <summary>The key does nothing until it is given another action.</summary>
    public void disableAndroidBackButton() => _androidBackButtonAction = Nothing;

    public Action? getAndroidBackButton() => _androidBackButtonAction;

    /// <summary>False if there is no action, so that the screen can do its own.</summary>
    public bool executeAndroidBackButtonAction()
    {
        var action = _androidBackButtonAction; // it may set another, or none
        action?.Invoke();
        return action != null;
    }

    /// <summary>Gives the mission up.</summary>
    public void exitToMenu()
    {
        _sessionData.levelReturnState = LevelEndState.STATE_CANCELLED;
        Player.RestoreTrial();
        SceneChange.Ask(SceneNames.Menu);
    }
}
