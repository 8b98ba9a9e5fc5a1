namespace Grimsquad.Core;

/// <summary>Small services that the whole game uses.</summary>
public static partial class Utils
{
    /// <summary>The game clock, in Unix seconds.</summary>
    public static long getSystemTimestamp() => DateTimeOffset.UtcNow.ToUnixTimeSeconds();
}
