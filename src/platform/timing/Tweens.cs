namespace Grimsquad.Platform;

public static class Tweens
{
    internal static void Step(float delta, float realDelta) { }
    internal static void Clear() { }
}
