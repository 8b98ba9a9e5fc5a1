namespace Grimsquad.Platform;

public static class Physics
{
    internal static void Step(float seconds) { }
    internal static void Clear() { }
}

public abstract class Collider : Component;

public readonly struct Collision;
