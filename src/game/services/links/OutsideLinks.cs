namespace Grimsquad.Services;

/// <summary>The ways out of the game.</summary>
public static class OutsideLinks
{
    /// <summary>Opens a page in the browser.</summary>
    /// <param name="onFailed">Runs in a later frame if nothing could show it.</param>
    /// <param name="onOpened">Runs in a later frame if the browser has it.</param>
    public static void OpenPage(string address, Action onFailed, Action? onOpened = null) => Watch(Outside.OpenPage(address), onFailed, onOpened);

    /// <summary>Puts a letter before the player in his mail program.</summary>
    /// <inheritdoc cref="OpenPage"/>
    public static void OpenLetter(string to, string subject, string text, Action onFailed) => Watch(Outside.OpenLetter(to, subject, text), onFailed);

    private static void Watch(Task<bool> opening, Action onFailed, Action? onOpened = null) => opening.ContinueWith(opened =>
    {
        if (!opened.IsCompletedSuccessfully || !opened.Result)
            MainThreadExecManager.Exec(onFailed);
        else if (onOpened != null)
            MainThreadExecManager.Exec(onOpened);
    }, TaskScheduler.Default);
}
