namespace Grimsquad.Platform;

public static class Interface
{
    internal static void HandleInput() { }
    internal static void Arrange() { }
}
