/*
 * Dresses the head in Start with the type from the settings, and again whenever ChangeDeco sets
 * another. Both go through Redecorate, which destroys what it made before and builds anew from the
 * matching entry in Decorations. The hat is a child of HeadBone and moves with it until Update
 * detaches it at the leader's death. The field still holds the fallen hat, so a later Redecorate
 * removes that too.
 */
namespace Grimsquad.Combat;

/// <summary>
/// Puts a seasonal hat on the player's head, if the settings name one. In a mission it falls off when he dies.
/// </summary>
public sealed class DecoHandler : Component
{
    /// <summary>
    /// Settings and ChangeDeco give these as numbers, so the order matters: 0 is no hat, 2 is
    /// DecoChristmas.
    /// </summary>
    public enum DecoType { DecoNone, DecoHaloween, DecoChristmas }

    public sealed record Decoration(DecoType Type, Template HeadDecorationPrefab, Template? ParticleDecorationPrefab = null)
    {
        /// <summary>Offset on the head, scale, and rotation in degrees.</summary>
        public Vector3 HeadPivotOffset { get; init; }
        public float HeadScaleMultiplier { get; init; } = 1;
        public Vector3 HeadAdditionalRotation { get; init; }

        public SceneObject PutOn(Transform head)
        {
            var hat = HeadDecorationPrefab.Create(parent: head.sceneObject);
            hat.transform.localPosition = HeadPivotOffset;
            hat.transform.localScale = new Vector3(HeadScaleMultiplier);
            // This turns the hat on top of the template's own rotation, whereas the offset and
            // scale replace the template's values.
            hat.transform.localRotation *= Headings.ToRotation(HeadAdditionalRotation.X,
                HeadAdditionalRotation.Y, HeadAdditionalRotation.Z);
            return hat;
        }
    }

    public Decoration[] Decorations = [];
    public Transform HeadBone = null!;

    /// <summary>Takes off the hat that the leader wears all year.</summary>
    public Action? makeRoom;

    /// <summary>The hat that the settings name.</summary>
    public static DecoType GetConfiguredType() => (DecoType)SWRVE.GetResourceAttribute("Player", "Decoration", 0);

    private DecoType currentType;
    private SceneObject? runtimeHeadDeco, runtimeParticleDeco;

    /// <param name="type">The number of a <see cref="DecoType"/>.</param>
    [ExternalOnly]
    public void ChangeDeco(string type)
    {
        // Text that is no number keeps the current type, and the hat is still rebuilt. A number
        // without an entry, such as 7, ends in the error below.
        if (int.TryParse(type, out int number))
            currentType = (DecoType)number;
        Redecorate();
    }

    public void Redecorate()
    {
        if (Scenes.active.name == "BaseBuilding")
            return;
        SceneObject.Destroy(runtimeHeadDeco);
        SceneObject.Destroy(runtimeParticleDeco);
        (runtimeHeadDeco, runtimeParticleDeco) = (null, null);
        if (currentType == DecoType.DecoNone)
            return;
        if (Array.Find(Decorations, candidate => candidate.Type == currentType) is not { } worn)
        {
            Debug.LogError($"No decoration of type {currentType} found!", sceneObject);
            return;
        }
        // Called only after a match is found, so the usual hat stays on for DecoNone or a missing
        // entry.
        makeRoom?.Invoke();
        runtimeHeadDeco = worn.PutOn(HeadBone);
        // The particles hang on this object instead of the hat, so they don't fall with it.
        if (Fight.Instance != null)
            runtimeParticleDeco = worn.ParticleDecorationPrefab?.Create(parent: sceneObject);
    }

    protected override void Start()
    {
        currentType = GetConfiguredType();
        Redecorate();
    }

    protected override void Update()
    {
        // A fallen hat has no parent, so each hat drops only once. Without a leader or his
        // HealthHandler the result is null, not true, and the hat stays on.
        if (runtimeHeadDeco is not { transform.parent: not null } worn || Fight.leader?.Get<HealthHandler>()?.isDead() != true)
            return;
        worn.transform.SetParent(null);
        worn.layer = Layers.Debris;
        worn.Add<SphereCollider>(sphere => sphere.radius = 0.2f);
        worn.Add<Body>();
    }
}
