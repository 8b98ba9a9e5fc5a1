namespace Grimsquad.Platform;

/// <summary>
/// The text that is copied and pasted. The program connects it to the system's clipboard; without that, it only works within the game.
/// </summary>
public static class Clipboard
{
    private static string _text = "";

    public static Func<string> read { get; set; } = static () => _text;
    public static Action<string> write { get; set; } = static text => _text = text;

    public static string text
    {
        get => read();
        set => write(value);
    }
}
