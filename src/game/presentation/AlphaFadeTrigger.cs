using System.Runtime.CompilerServices;

namespace Grimsquad.Presentation;

/// <summary>
/// Lets a building fade while it hides the player. Covers the ground behind the building, as the camera sees it.
/// It stands on an object of its own, in the middle of the building, with a box collider that is a trigger.
/// </summary>
public sealed class AlphaFadeTrigger : Component
{
    private const float FadedAlpha = 0.25f;
    private const float FadeSeconds = 0.5f;

    // How much ground a metre of height hides from the camera, behind it and to each side, wherever the player looks and the camera ahead of him;
    // and from what height on a player who is hidden has to be shown.
    private const float HiddenByMetre = 1.63f, HiddenAside = 0.25f, ShownHeight = 1;

    // How far from there the player may still be, so that it has sunk when he comes running.
    private const float Approach = 2.5f;

    // How far beyond the trigger he has to be before the building comes back: a crowd that shoves him to and fro doesn't make it bob.
    private const float Departure = 1.5f;

    // Aerials and poles hide nobody. In square metres.
    private const float SmallestFace = 0.25f;

    /// <summary>What fades: this object and all below, but for panes with "Glass" in their name.</summary>
    public SceneObject Renderers = null!;

    /// <summary>The building's own box, which says how much ground it hides. Without one the trigger stays as it was made.</summary>
    public BoxCollider? ParentCollider;

    /// <summary>Shown only while the building is see-through.</summary>
    public SceneObject[] ObjectsToDisable = [];

    /// <summary>How much wider than the building the trigger is, in tens of metres.</summary>
    public float overSizeModificator = 1;

    /// <summary>While a map's meshes are merged bit by bit, whoever does that calls <see cref="Initialize"/> at its end.</summary>
    public static bool waitsForMerging;

    /// <summary>It fades before it hides him, wherever he looks, and stays so until he is clear of it. Otherwise only its own box counts.</summary>
    private readonly bool _isEarly = SWRVE.GetResourceAttribute("Houses", "MakeWayEarly", false);

    private readonly List<MeshRenderer> _renderers = [];
    private float _alpha = 1;

    /// <summary>The player, while he has just left it or lies dead behind it: he is still to be seen.</summary>
    private Collider? _leaving;

    /// <summary>Gives a building such a trigger.</summary>
    /// <param name="foundation">What is left of it meanwhile.</param>
    public static void AddTo(SceneObject building, SceneObject? foundation = null) => building.AddChild("Fade", fade =>
    {
        fade.layer = Layers.ColliderPlayerOnly; // a horde in its box would cost a third of a fight's physics
        fade.Add<BoxCollider>(box => box.isTrigger = true);
        fade.Add<AlphaFadeTrigger>(trigger =>
        {
            (trigger.Renderers, trigger.ParentCollider) = (building, building.Get<BoxCollider>());
            trigger.ObjectsToDisable = foundation == null ? [] : [foundation];
        });
    });

    protected override void Start()
    {
        if (!waitsForMerging)
            Initialize();
    }

    public void Initialize()
    {
        _renderers.Clear();
        Renderers.GetAllInChildren(_renderers);
        _renderers.RemoveAll(static renderer => renderer.name.Contains("Glass"));
        if (ParentCollider == null)
            return;
        CoverHiddenGround(ParentCollider.size);
        float top = 0;
        foreach (var renderer in _renderers)
            top = MathF.Max(top, renderer.mesh.bounds.Through(renderer.transform.toWorld).max.Y - transform.position.Y);
        foreach (var renderer in _renderers)
            renderer.sinks = top;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (!IsPlayer(other))
            return;
        _leaving = null;
        FadeTo(FadedAlpha);
        ChangeObjectsToDisable(true);
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (IsPlayer(other))
            _leaving = other;
    }

    protected override void Update()
    {
        if (_leaving == null || _leaving.IsAlive() && (!_leaving.isActiveAndEnabled || _isEarly && IsClose(_leaving.transform.position)))
            return;
        _leaving = null;
        FadeTo(1).OnComplete(() => ChangeObjectsToDisable(false));
    }

    /// <summary>Whoever he leads to safety is none.</summary>
    private static bool IsPlayer(Collider other) => other.sceneObject is { layer: Layers.Player, tag: "Player" };

    private bool IsClose(Vector3 place)
    {
        var box = Get<BoxCollider>()!;
        var way = Vector3.Abs(transform.ToLocal(place) - box.center) - box.size / 2;
        return MathF.Max(way.X, way.Z) < Departure;
    }

    /// <summary>The camera looks along the diagonal of the map, so the box does too.</summary>
    private void CoverHiddenGround(Vector3 building)
    {
        float width = MathF.Sqrt(2) * building.X + 10 * overSizeModificator;
        float depth = MathF.Max(building.Y * 2, building.Z);
        if (_isEarly)
            (width, depth) = (width + 2 * HiddenAside * building.Y, MathF.Max(depth, HiddenDepth()));
        transform.heading = 45;
        var box = Get<BoxCollider>()!;
        box.size = new Vector3(width, 1, depth);
        box.center = new Vector3(0, 0.5f, depth / 2);
    }

    /// <summary>How far behind its middle the building hides somebody, with its roof and what stands there.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)] // as for MeshMerger.Combine
    private float HiddenDepth()
    {
        float farthest = 0;
        foreach (var renderer in _renderers)
        {
            var (mesh, place) = (renderer.mesh, renderer.transform.toWorld);
            if (HiddenBy(mesh.bounds.Through(place).max - transform.position) <= farthest)
                continue;
            for (int i = 0; i < mesh.indices.Length; i += 3)
            {
                var (a, b, c) = (At(i), At(i + 1), At(i + 2));
                float depth = MathF.Max(HiddenBy(a), MathF.Max(HiddenBy(b), HiddenBy(c)));
                if (depth > farthest && Vector3.Cross(b - a, c - a).Length() > 2 * SmallestFace)
                    farthest = depth;
            }
            Vector3 At(int corner) => Vector3.Transform(mesh.vertices[mesh.indices[corner]].position, place) - transform.position;
        }
        return farthest;

        static float HiddenBy(Vector3 corner) => (corner.X + corner.Z) / MathF.Sqrt(2) + (corner.Y - ShownHeight) * HiddenByMetre + Approach;
    }

    private Tween FadeTo(float alpha)
    {
        Tweens.Kill(sceneObject);
        return Tween.Float(_alpha, alpha, FadeSeconds, updateAlphaValue).SetEase(Ease.InOutCubic).SetTarget(sceneObject);
    }

    private void updateAlphaValue(float alpha)
    {
        _alpha = alpha;
        foreach (var renderer in _renderers)
        {
            if (renderer.IsAlive())
                renderer.alpha = alpha;
        }
    }

    private void ChangeObjectsToDisable(bool enable)
    {
        foreach (var item in ObjectsToDisable)
            item.SetActive(enable);
    }
}
