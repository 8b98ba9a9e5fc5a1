namespace Grimsquad.Platform;

/// <summary>Opens web pages and system dialogs. Nothing opens until the program connects it to the system.</summary>
public static class Outside
{
    /// <summary>Opens an address. The result tells whether a program accepted it.</summary>
    public static Func<Uri, Task<bool>> open { get; set; } = static _ => Task.FromResult(false);

    /// <summary>
    /// Shows a system dialog with a title, a message and one or two button texts; the second is empty if there is only one button. The
    /// result is the index of the pressed button, or null if the system can't show dialogs.
    /// </summary>
    public static Func<string, string, string, string, Task<int?>> ask { get; set; } = static (_, _, _, _) => Task.FromResult<int?>(null);

    /// <summary>Identifies this computer and its user, whatever the data folder; empty if unknown.</summary>
    public static string computer { get; set; } = "";

    /// <summary>Opens a web page. Other kinds of addresses are refused.</summary>
    public static Task<bool> OpenPage(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "http" or "https" ? open(page) : Task.FromResult(false);
}
