namespace Grimsquad.Core;

/// <summary>
/// The log for all code of the game. It writes to the platform's <see cref="Platform.Log"/>, whose level decides what is kept.
/// </summary>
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
    public static void LogException(Exception exception, Component? source = null) => Platform.Log.Exception(exception, source);

    private static string Text(object? message, object? context) => context == null ? $"{message}" : $"{context}: {message}";
}
