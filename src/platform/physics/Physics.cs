using Jitter2.Collision;

namespace Grimsquad.Platform;

/// <summary>
/// Queries for the colliders of the world in their current state, and global physics settings. Casts ignore colliders that they start in.
/// Triggers are only found on request. Result lists are cleared first.
/// </summary>
public static class Physics
{
    public const int AllLayers = -1;

    /// <summary>All layers except layer 2, which casts ignore by default.</summary>
    public const int DefaultLayers = ~(1 << 2);

    private static readonly int[] Touching = Enumerable.Repeat(AllLayers, 32).ToArray();

    public static Vector3 gravity
    {
        get => Simulation.gravity;
        set => Simulation.gravity = value;
    }

    /// <summary>Sets whether colliders of two layers touch, both solid ones and triggers. By default all do.</summary>
    public static void SetTouching(int layer, int otherLayer, bool canTouch)
    {
        Set(layer, otherLayer);
        Set(otherLayer, layer);

        void Set(int of, int with) => Touching[of] = canTouch ? Touching[of] | 1 << with : Touching[of] & ~(1 << with);
    }

    public static bool CanTouch(int layer, int otherLayer) => (Touching[layer] >> otherLayer & 1) != 0;

    /// <summary>Finds the first collider that a ray hits.</summary>
    public static bool Raycast(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.MaxValue, int mask = DefaultLayers,
        bool hitTriggers = false) =>
        Casts.Run(origin, 0, direction, length, mask, hitTriggers, out hit);

    /// <summary>Finds the first collider that a moving sphere hits.</summary>
    public static bool SphereCast(Vector3 origin, float radius, Vector3 direction, out RayHit hit, float length = float.MaxValue,
        int mask = DefaultLayers, bool hitTriggers = false) =>
        Casts.Run(origin, radius, direction, length, mask, hitTriggers, out hit);

    /// <summary>Finds all colliders along a ray, nearest first.</summary>
    public static bool RaycastAll(Vector3 origin, Vector3 direction,
        List<RayHit> hits, float length = float.MaxValue, int mask = DefaultLayers,
        bool hitTriggers = false) =>
        Casts.Run(origin, 0, direction, length, mask, hitTriggers, out _, hits);

    /// <summary>Finds all colliders along the path of a sphere, nearest first.</summary>
    public static bool SphereCastAll(Vector3 origin, float radius, Vector3 direction, List<RayHit> hits, float length = float.MaxValue,
        int mask = DefaultLayers, bool hitTriggers = false) =>
        Casts.Run(origin, radius, direction, length, mask, hitTriggers, out _, hits);

    /// <summary>Whether a sphere touches any collider.</summary>
    public static bool CheckSphere(Vector3 center, float radius, int mask = DefaultLayers, bool hitTriggers = false) =>
        Overlaps.IsAny(new SupportPrimitives.Sphere(MathF.Max(radius, Hull.Thinnest)), Quaternion.Identity, center, mask, hitTriggers);

    /// <summary>Whether a box touches any collider.</summary>
    public static bool CheckBox(Vector3 center, Vector3 halfSize,
        Quaternion rotation, int mask = DefaultLayers, bool hitTriggers = false) =>
        Overlaps.IsAny(new SupportPrimitives.Box(Vector3.Max(halfSize, new(Hull.Thinnest))), rotation, center, mask, hitTriggers);

    internal static void Step(float seconds)
    {
        ColliderIndex.Update();
        Simulation.Step(seconds);
        ColliderIndex.Update(); // bodies have moved
        Triggers.Find();
        ColliderIndex.Calm();
        Contacts.Tell();
    }

    internal static void Smooth(float progress) => Simulation.Smooth(progress);

    internal static void Clear()
    {
        Simulation.Clear();
        ColliderIndex.Clear();
        Triggers.Clear();
        Contacts.Clear();
        gravity = new Vector3(0, -9.81f, 0);
    }
}
