namespace Grimsquad.Platform;

/// <summary>The text that is copied and pasted. The program connects it with the system's; by itself it only remembers.</summary>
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
