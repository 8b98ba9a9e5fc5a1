namespace Grimsquad.Platform;

public static class Navigation
{
    internal static void Step(float seconds) { }
    internal static void Clear() { }
}
