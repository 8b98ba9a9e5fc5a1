/*
 * Replaces many small renderers with a few merged ones on a separate scene object. Combine gets
 * the visible renderers from MeshMerger grouped by look, splits each group by vertex count, adds
 * one child for each batch and then hides or destroys the originals. Start can trigger this after
 * some frames, or other code calls Combine itself. The field _combined tells whether merging has
 * happened, and _hidden remembers what RevertCombine must show again.
 */
namespace Grimsquad.Mapgen;

/// <summary>Merges the meshes below its object, in batches small enough for any graphics card, and can undo it.</summary>
public sealed class CombineChildrenPrime : Component
{
    private const int MostVertices = 65534;

    /// <summary>Frames to wait before merging. 0 picks a random number, so that not all objects merge in the same frame.</summary>
    public int frameToWait;
    public bool combineOnStart;

    /// <summary>Destroys the separate objects instead of hiding them. This can't be undone.</summary>
    public bool destroyAfterOptimized;

    /// <summary>Whether shadows fall on the merged meshes.</summary>
    [SetOutside] public bool receiveShadow = true;

    /// <summary>Whether the merged meshes are solid, with a box around each original mesh.</summary>
    [ExternalOnly] public bool addMeshColliderAfter;

    /// <summary>
    /// Stays empty if the originals are destroyed, so RevertCombine then has nothing to show.
    /// </summary>
    private readonly List<MeshRenderer> _hidden = [];
    private SceneObject? _combined;

    /// <summary>
    /// The merged object is created without a parent, so it has to be shown, hidden and destroyed
    /// along with this component by hand.
    /// </summary>
    protected override void OnEnable()
    {
        if (_combined.IsAlive())
            _combined.SetActive(true);
    }

    protected override void OnDisable()
    {
        if (_combined.IsAlive())
            _combined.SetActive(false);
    }

    protected override void OnDestroy() => SceneObject.Destroy(_combined);

    protected override void Start()
    {
        // Combine may have been called before Start, and a second merge would only log an error.
        if (combineOnStart && _combined == null)
            StartRoutine(CombineLate());
    }

    public void Combine()
    {
        if (_combined != null)
        {
            Debug.LogError("The object has already combined!");
            return;
        }
        _combined = new SceneObject($"{name}(Combine)", combined =>
        {
            combined.layer = sceneObject.layer;
            // No parent is passed, so the world position and rotation are stored as the local
            // ones.
            combined.transform.localPosition = transform.position;
            combined.transform.localRotation = transform.rotation;
            combined.transform.localScale = transform.localScale;
        });
        foreach (var (look, renderers) in MeshMerger.Collect(sceneObject))
        {
            // All batches of a look are built before any original is hidden, because building
            // reads the renderers' meshes and transforms, and hiding may destroy them.
            foreach (var batch in Split(renderers))
                AddBatch(look, batch);
            foreach (var renderer in renderers)
                Hide(renderer);
        }
    }

    /// <summary>Replaces the merged meshes with the separate ones again.</summary>
    [ExternalOnly]
    public void RevertCombine()
    {
        if (_combined == null)
        {
            Debug.LogError("The object have not combined yet!");
            return;
        }
        SceneObject.Destroy(_combined);
        _combined = null;
        // Collect skips disabled renderers, so this list holds only those that were visible, and
        // others stay hidden.
        foreach (var renderer in _hidden)
            renderer.enabled = true;
        _hidden.Clear();
    }

    private IEnumerator<Wait?> CombineLate()
    {
        // The number picked is kept in the field. A negative value skips the wait.
        if (frameToWait == 0)
            frameToWait = Chance.Range(5, 20);
        for (int frame = 0; frame < frameToWait; frame++)
            yield return null;
        Combine();
    }

    private void AddBatch(MeshMerger.Look look, List<MeshRenderer> batch)
    {
        var mesh = MeshMerger.Combine(batch, transform, receiveShadow);
        // The mesh is already in this object's space. Callers must have set _combined.
        _combined!.AddChild("Combined mesh", merged =>
        {
            merged.layer = sceneObject.layer;
            merged.Add<MeshRenderer>(renderer =>
            {
                look.Apply(renderer);
                renderer.mesh = mesh;
                // The look doesn't include isStatic, so the first renderer decides for the batch.
                renderer.isStatic = batch[0].isStatic;
                // Must follow look.Apply, which sets castsShadow from the look.
                renderer.castsShadow = false;
            });
            if (addMeshColliderAfter)
                AddBoxes(merged, batch);
        });
    }

    private void AddBoxes(SceneObject merged, List<MeshRenderer> batch)
    {
        Matrix4x4.Invert(transform.toWorld, out var toLocal);
        foreach (var renderer in batch)
        {
            // Goes from the mesh's space to the world and on to this object's space, which the
            // merged mesh uses too.
            var room = renderer.mesh.bounds.Through(renderer.transform.toWorld * toLocal);
            merged.Add<BoxCollider>(box => (box.center, box.size) = (room.center, room.size));
        }
    }

    private void Hide(MeshRenderer renderer)
    {
        renderer.enabled = false;
        if (destroyAfterOptimized)
            SceneObject.Destroy(renderer.sceneObject);
        else
            _hidden.Add(renderer);
    }

    /// <summary>
    /// Fills batches in order and opens a new one when the next mesh would exceed the limit: 30000,
    /// 30000 and 10000 vertices give batches of 60000 and 10000. A mesh that is too large by itself
    /// is reported, but still gets a batch of its own.
    /// </summary>
    private static List<List<MeshRenderer>> Split(List<MeshRenderer> renderers)
    {
        List<List<MeshRenderer>> batches = [[]];
        int sum = 0;
        foreach (var renderer in renderers)
        {
            int count = renderer.mesh.vertices.Length;
            if (count > MostVertices)
                Debug.LogError("Single mesh contains too many vertices");
            // The count check keeps an oversized first mesh from leaving an empty batch, whose
            // first renderer AddBatch would fail to read.
            if (sum + count > MostVertices && batches[^1].Count > 0)
            {
                batches.Add([]);
                sum = 0;
            }
            batches[^1].Add(renderer);
            sum += count;
        }
        return batches;
    }
}
