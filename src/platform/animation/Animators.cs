namespace Grimsquad.Platform;

internal static class Animators
{
    public static void Step(float seconds) { }
}
