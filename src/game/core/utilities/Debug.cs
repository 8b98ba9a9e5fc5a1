namespace Grimsquad.Core;

/// <summary>Where the game reports. The build's log level decides what is written.</summary>
public static class Debug
{
#if DEBUG
    public const bool isDebugBuild = true;
#else
    public const bool isDebugBuild = false;
#endif

    public static void Log(object? message, object? context = null) => Platform.Log.Info(Text(message, context));
    public static void LogInfo(string message, object? context = null) => Platform.Log.Info(Text(message, context));
    public static void LogWarning(object? message, object? context = null) => Platform.Log.Warning(Text(message, context));
    public static void LogError(object? message, object? context = null) => Platform.Log.Error(Text(message, context));
    public static void LogException(Exception exception) => Platform.Log.Exception(exception);

    private static string Text(object? message, object? context) => context == null ? $"{message}" : $"{context}: {message}";
}
