using System.Globalization;

namespace Grimsquad.Platform;

public enum LogLevel { Info, Warning, Error, None }

/// <summary>
/// Log of the platform and the game. Lines go to the standard error stream and to the subscribers of <see cref="written"/>.
/// </summary>
public static class Log
{
    /// <summary>Lines below this level are dropped.</summary>
    public static LogLevel level { get; set; } = LogLevel.Info;

    public static event Action<LogLevel, string>? written;

    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Exception(Exception exception, Component? source = null) =>
        Error(source == null ? exception.ToString() : $"{source.GetType().Name} of {source.sceneObject}: {exception}");

    private static void Write(LogLevel at, string text)
    {
        if (at < level)
            return;
        Console.Error.WriteLine(
            string.Create(CultureInfo.InvariantCulture, $"{Time.realNow,9:0.000} {at.ToString().ToLowerInvariant()}: {text}"));
        written?.Invoke(at, text);
    }
}
