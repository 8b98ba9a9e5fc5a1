using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Grimsquad.Desktop;

/// <summary>Shows the system's dialogs: with a script on macOS, and with the desktop's helper program on Linux.</summary>
public static class SystemDialogs
{
    private const int YesAndNo = 4, No = 7;

    // The texts are passed as arguments, so that nothing in them runs as a script. A cancel button ends the script with an error.
    private const string TellByScript =
        "display dialog (item 2 of texts) with title (item 1 of texts) buttons {item 3 of texts} default button 1";
    private const string AskByScript =
        "display dialog (item 2 of texts) with title (item 1 of texts) buttons {item 4 of texts, item 3 of texts} default button 2 cancel button 1";

    /// <param name="second">The second button's text, or nothing for a single button.</param>
    /// <returns>The index of the pressed button, or the last one if the dialog was closed. Null if the system can't show it.</returns>
    public static async Task<int?> Ask(string title, string message, string first, string second)
    {
        bool isQuestion = second != "";
        if (OperatingSystem.IsWindows())
            return await Task.Run(() => MessageBox(0, message, title, isQuestion ? YesAndNo : 0) == No ? 1 : 0).ConfigureAwait(false);
        if (OperatingSystem.IsMacOS())
            return await Run("/usr/bin/osascript", ["-e", "on run texts", "-e", isQuestion ? AskByScript : TellByScript,
                "-e", "end run", title, message, first, second]).ConfigureAwait(false);
        return await Run("zenity", ["--no-markup", $"--title={title}", $"--text={message}",
            $"--ok-label={first}", .. isQuestion ? Question(second) : ["--info"]]).ConfigureAwait(false)
            ?? await Run("kdialog", ["--title", title, .. isQuestion ? ["--yes-label", first, "--no-label", second, "--yesno", message]
                : (string[])["--ok-label", first, "--msgbox", message]]).ConfigureAwait(false);

        static string[] Question(string second) => ["--question", $"--cancel-label={second}"];
    }

    private static async Task<int?> Run(string program, string[] arguments)
    {
        try
        {
            using var helper = Process.Start(new ProcessStartInfo(program,
                arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
            await helper.WaitForExitAsync().ConfigureAwait(false);
            return helper.ExitCode is 0 or 1 ? helper.ExitCode : null;
        }
        catch (Exception exception) when (exception is Win32Exception or InvalidOperationException)
        {
            return null;
        }
    }

    [DllImport("user32", CharSet = CharSet.Unicode)]
    private static extern int MessageBox(nint owner, string text, string caption, int kind);
}
