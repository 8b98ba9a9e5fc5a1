namespace Grimsquad.Services;

/// <summary>Opens pages outside the game.</summary>
public static class OutsideLinks
{
    /// <summary>Opens a page in the browser.</summary>
    /// <param name="onFailed">Runs in a later frame if the page couldn't be opened.</param>
    /// <param name="onOpened">Runs in a later frame after the browser has opened it.</param>
    public static void OpenPage(string address, Action onFailed, Action? onOpened = null) =>
        Outside.OpenPage(address).ContinueWith(opened =>
        {
            if (!opened.IsCompletedSuccessfully || !opened.Result)
                MainThreadExecManager.Exec(onFailed);
            else if (onOpened != null)
                MainThreadExecManager.Exec(onOpened);
        }, TaskScheduler.Default);
}
