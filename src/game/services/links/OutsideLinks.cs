namespace Grimsquad.Services;

/// <summary>Opens pages and letters outside the game.</summary>
public static class OutsideLinks
{
    /// <summary>Opens a page in the browser.</summary>
    /// <param name="onFailed">Runs in a later frame if the page couldn't be opened.</param>
    /// <param name="onOpened">Runs in a later frame after the browser has opened it.</param>
    public static void OpenPage(string address, Action onFailed, Action? onOpened = null) =>
        Watch(Outside.OpenPage(address), onFailed, onOpened);

    /// <summary>Opens a letter in the mail program.</summary>
    /// <inheritdoc cref="OpenPage"/>
    public static void OpenLetter(string to, string subject, string text, Action onFailed) =>
        Watch(Outside.OpenLetter(to, subject, text), onFailed);

    private static void Watch(Task<bool> opening, Action onFailed, Action? onOpened = null) => opening.ContinueWith(opened =>
    {
        if (!opened.IsCompletedSuccessfully || !opened.Result)
            MainThreadExecManager.Exec(onFailed);
        else if (onOpened != null)
            MainThreadExecManager.Exec(onOpened);
    }, TaskScheduler.Default);
}
