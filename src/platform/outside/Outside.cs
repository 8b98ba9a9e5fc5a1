namespace Grimsquad.Platform;

/// <summary>Opens pages in the browser, letters in the mail program, and windows of the system's own. The program connects it with the system's; by itself it opens nothing.</summary>
public static class Outside
{
    /// <summary>Says, after a while, whether something took the address.</summary>
    public static Func<Uri, Task<bool>> open { get; set; } = static _ => Task.FromResult(false);

    /// <summary>
    /// Asks in a window of the system's own: its title, the message, and one or two buttons; the second is empty if there is one. Says which it was,
    /// from 0, or none if the system shows no such windows.
    /// </summary>
    public static Func<string, string, string, string, Task<int?>> ask { get; set; } = static (_, _, _, _) => Task.FromResult<int?>(null);

    /// <summary>Opens a page of the web. An address that would start anything else is refused.</summary>
    public static Task<bool> OpenPage(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "http" or "https" ? open(page) : Task.FromResult(false);

    /// <summary>Opens a letter to be read and sent by the player.</summary>
    /// <param name="to">Empty if he has to know himself.</param>
    public static Task<bool> OpenLetter(string to, string subject, string text) =>
        open(new Uri($"mailto:{Uri.EscapeDataString(to).Replace("%40", "@")}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(text.ReplaceLineEndings("\r\n"))}"));
}
