namespace Grimsquad.State;

/// <summary>The stack of open windows and the action of the back key.</summary>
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

    /// <summary>Removes a window from any place in the stack.</summary>
    public void RemoveWindow(SceneObject window) => currentWindowStack.Remove(window);

    /// <summary>Clears the stack and makes this its only window.</summary>
    public void setRootWindowOnStack(SceneObject window)
    {
        currentWindowStack.Clear();
        currentWindowStack.Add(window);
    }

    public string? getCurrentScreenName() => currentWindowStack.Count > 0 ? currentWindowStack[^1].name : null;

    /// <summary>Sets the back key's action. With null, each screen uses its own.</summary>
    public void setAndroidBackButtonAction(Action? action) => _androidBackButtonAction = action;

    /// <summary>Makes the back key do nothing until another action is set.</summary>
    public void disableAndroidBackButton() => _androidBackButtonAction = Nothing;

    public Action? getAndroidBackButton() => _androidBackButtonAction;

    /// <summary>Runs the back key's action. Returns false if there is none.</summary>
    public bool executeAndroidBackButtonAction()
    {
        var action = _androidBackButtonAction; // the action may replace itself
        action?.Invoke();
        return action != null;
    }

    /// <summary>Abandons the mission and returns to the menu.</summary>
    public void exitToMenu()
    {
        run.data.levelReturnState = LevelEndState.STATE_CANCELLED;
        Player.RestoreTrial();
        SceneChange.Ask(SceneNames.Menu);
    }
}
