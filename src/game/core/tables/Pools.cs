namespace Grimsquad.Core;

/// <summary>The pools of all tables.</summary>
public static class Pools
{
    internal static event Action? Clearing;

    /// <summary>Destroys all pooled objects and their pools.</summary>
    public static void Clear() => Clearing?.Invoke();
}
