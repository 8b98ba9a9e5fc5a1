namespace Grimsquad.Core;

public static partial class Utils
{
    public static string GetCurrentStoreName() => "google";
}
