using Jitter2.Collision;

namespace Grimsquad.Platform;

/// <summary>
/// Questions about the colliders of the world as it is at this moment, and the laws that bodies obey.
/// Casts don't see what they start in. Triggers are only found when asked for. Lists are cleared, then filled.
/// </summary>
public static class Physics
{
    public const int AllLayers = -1;

    /// <summary>All but layer 2, which is made to be overlooked.</summary>
    public const int DefaultLayers = ~(1 << 2);

    private static readonly int[] Touching = Enumerable.Repeat(AllLayers, 32).ToArray();

    public static Vector3 gravity
    {
        get => Simulation.gravity;
        set => Simulation.gravity = value;
    }

    /// <summary>Decides whether colliders of two layers meet, as solids and as triggers. All do at first.</summary>
    public static void SetTouching(int layer, int otherLayer, bool canTouch)
    {
        Set(layer, otherLayer);
        Set(otherLayer, layer);

        void Set(int of, int with) => Touching[of] = canTouch ? Touching[of] | 1 << with : Touching[of] & ~(1 << with);
    }

    public static bool CanTouch(int layer, int otherLayer) => (Touching[layer] >> otherLayer & 1) != 0;

    /// <summary>Finds the first collider that a ray strikes.</summary>
    public static bool Raycast(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.MaxValue, int mask = DefaultLayers, bool hitTriggers = false) =>
        Casts.Run(origin, 0, direction, length, mask, hitTriggers, out hit);

    /// <summary>Finds the first collider that a sphere strikes on its way.</summary>
    public static bool SphereCast(Vector3 origin, float radius, Vector3 direction, out RayHit hit, float length = float.MaxValue, int mask = DefaultLayers, bool hitTriggers = false) =>
        Casts.Run(origin, radius, direction, length, mask, hitTriggers, out hit);

    /// <summary>Finds all colliders along a ray, the nearest first.</summary>
    public static bool RaycastAll(Vector3 origin, Vector3 direction, List<RayHit> hits, float length = float.MaxValue, int mask = DefaultLayers, bool hitTriggers = false) =>
        Casts.Run(origin, 0, direction, length, mask, hitTriggers, out _, hits);

    /// <summary>Finds all colliders along a sphere's way, the nearest first.</summary>
    public static bool SphereCastAll(Vector3 origin, float radius, Vector3 direction, List<RayHit> hits, float length = float.MaxValue, int mask = DefaultLayers, bool hitTriggers = false) =>
        Casts.Run(origin, radius, direction, length, mask, hitTriggers, out _, hits);

    public static bool OverlapSphere(Vector3 center, float radius, List<Collider> found, int mask = DefaultLayers, bool hitTriggers = false) =>
        Overlaps.Run(Sphere(radius), Quaternion.Identity, center, mask, hitTriggers, found);

    public static bool OverlapBox(Vector3 center, Vector3 halfSize, Quaternion rotation, List<Collider> found, int mask = DefaultLayers, bool hitTriggers = false) =>
        Overlaps.Run(Box(halfSize), rotation, center, mask, hitTriggers, found);

    /// <summary>Whether a sphere would touch anything.</summary>
    public static bool CheckSphere(Vector3 center, float radius, int mask = DefaultLayers, bool hitTriggers = false) =>
        Overlaps.Run(Sphere(radius), Quaternion.Identity, center, mask, hitTriggers, null);

    /// <summary>Whether a box would touch anything.</summary>
    public static bool CheckBox(Vector3 center, Vector3 halfSize, Quaternion rotation, int mask = DefaultLayers, bool hitTriggers = false) =>
        Overlaps.Run(Box(halfSize), rotation, center, mask, hitTriggers, null);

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

    private static SupportPrimitives.Sphere Sphere(float radius) => new(MathF.Max(radius, Hull.Thinnest));

    private static SupportPrimitives.Box Box(Vector3 halfSize) => new(Vector3.Max(halfSize, new(Hull.Thinnest)));
}
