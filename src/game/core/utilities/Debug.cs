namespace Grimsquad.Core;

/// <summary>Where the game reports. The build's log level decides what is written.</summary>
public static class Debug
{
#if DEBUG
    public const bool isDebugBuild = true;
#else
    public const bool isDebugBuild = false;
#endif

    /// <summary>Tells whether what goes as it should is no warning, and trouble outside of the program no error. The settings say so.</summary>
    public static Func<bool> isRoutineQuiet { get; set; } = static () => false;

    public static void Log(object? message, object? context = null) => Platform.Log.Info(Text(message, context));
    public static void LogInfo(string message, object? context = null) => Platform.Log.Info(Text(message, context));
    public static void LogWarning(object? message, object? context = null) => Platform.Log.Warning(Text(message, context));
    public static void LogError(object? message, object? context = null) => Platform.Log.Error(Text(message, context));
    public static void LogException(Exception exception) => Platform.Log.Exception(exception);

    /// <summary>Reports what goes as it should. It is a warning unless settings say otherwise, so that no log is without it.</summary>
    public static void LogRoutine(string message)
    {
        if (isRoutineQuiet())
            LogInfo(message);
        else
            LogWarning(message);
    }

    /// <summary>Reports what failed without a fault of the program, such as a connection. It is an error unless settings say otherwise.</summary>
    public static void LogTrouble(string message)
    {
        if (isRoutineQuiet())
            LogWarning(message);
        else
            LogError(message);
    }

    private static string Text(object? message, object? context) => context == null ? $"{message}" : $"{context}: {message}";
}
