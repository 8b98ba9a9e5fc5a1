using Grimsquad.Presentation;

namespace Grimsquad.Mapgen;

/// <summary>
/// Merges all meshes below its object when it starts, into one mesh for each look. The merged meshes, colliders and
/// lights then replace the object.
/// </summary>
public sealed class MeshCombine : Component
{
    /// <summary>Off on devices with little memory, as merging needs a lot of it for a moment.</summary>
    public static bool MergingEnabled = DeviceMemoryVerification.deviceMegabytes >= LeastMegabytes;

    private const int LeastMegabytes = 1600;

    /// <summary>Leaves merging to the change of scenes, which merges a few of <see cref="Waiting"/> in each frame.</summary>
    public static bool PortionMerge
    {
        get => AlphaFadeTrigger.waitsForMerging;
        set => AlphaFadeTrigger.waitsForMerging = value;
    }

    public static readonly List<MeshCombine> Waiting = [];

    public string CombinedMeshContainerName = "CombinedMesh";

    protected override void Awake()
    {
        if (PortionMerge)
            Waiting.Add(this);
    }

    protected override void Start()
    {
        if (MergingEnabled && !PortionMerge)
            PerformMerging();
    }

    protected override void OnDestroy() => Waiting.Remove(this);

    public void PerformMerging()
    {
        var parent = transform.parent?.sceneObject;
        SceneObject? first = null;
        foreach (var (look, renderers) in MeshMerger.Collect(sceneObject))
        {
            var mesh = MeshMerger.Combine(renderers, transform, receivesShadow: !look.isPane);
            foreach (var renderer in renderers)
                renderer.enabled = false;
            var merged = new SceneObject($"{CombinedMeshContainerName} [{look}]", combined =>
            {
                combined.layer = sceneObject.layer;
                combined.transform.localPosition = transform.localPosition;
                combined.transform.localRotation = transform.localRotation;
                combined.Add<MeshRenderer>(renderer =>
                {
                    (renderer.mesh, renderer.isStatic) = (mesh, true);
                    look.Apply(renderer);
                });
            }, parent);
            first ??= merged;
        }
        KeepApart(parent);
        KeepLights(first);
        KeepColliders(first);
        SceneObject.Destroy(sceneObject);
    }

    private void KeepApart(SceneObject? parent)
    {
        List<IStaysApart> apart = [];
        sceneObject.GetAllInChildren(apart);
        foreach (var component in apart)
            ((Component)component).transform.SetParent(parent?.transform);
    }

    private void KeepLights(SceneObject? first)
    {
        List<PointLight> lights = [];
        sceneObject.GetAllInChildren(lights);
        foreach (var light in lights)
            light.transform.SetParent(first?.transform);
    }

    private void KeepColliders(SceneObject? first)
    {
        List<Collider> colliders = [];
        sceneObject.GetAllInChildren(colliders);
        foreach (var collider in colliders)
        {
            collider.transform.SetParent(first?.transform);
            collider.sceneObject.name = "Collider";
            SceneObject.Destroy(collider.Get<MeshRenderer>());
        }
    }
}
