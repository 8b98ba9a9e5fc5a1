namespace Grimsquad.Combat;

/// <summary>
/// Puts something seasonal on the player's head, if the setting <c>Player.Decoration</c> says so. By <c>Player.SeasonalHats</c> it goes by the month, for those
/// without a hat of their own.
/// In a mission it falls off a dead one.
/// </summary>
public sealed class DecoHandler : Component
{
    public enum DecoType { DecoNone, DecoHaloween, DecoChristmas }

    public sealed record Decoration(DecoType Type, Template HeadDecorationPrefab, Template? ParticleDecorationPrefab = null)
    {
        /// <summary>On the head: its place, its size, and its turn in degrees.</summary>
        public Vector3 HeadPivotOffset { get; init; }
        public float HeadScaleMultiplier { get; init; } = 1;
        public Vector3 HeadAdditionalRotation { get; init; }

        public SceneObject PutOn(Transform head)
        {
            var hat = HeadDecorationPrefab.Create(parent: head.sceneObject);
            hat.transform.localPosition = HeadPivotOffset;
            hat.transform.localScale = new Vector3(HeadScaleMultiplier);
            hat.transform.localRotation *= Headings.ToRotation(HeadAdditionalRotation.X, HeadAdditionalRotation.Y, HeadAdditionalRotation.Z);
            return hat;
        }
    }

    public Decoration[] Decorations = [];
    public Transform HeadBone = null!;

    private static DecoType currentType;

    private SceneObject? runtimeHeadDeco, runtimeParticleDeco;

    /// <param name="type">The number of a type.</param>
    public void ChangeDeco(string type)
    {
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
        runtimeHeadDeco = worn.PutOn(HeadBone);
        if (Fight.Instance != null)
            runtimeParticleDeco = worn.ParticleDecorationPrefab?.Create(parent: sceneObject);
    }

    /// <summary>What the settings and the month put on the head of a leader.</summary>
    public static DecoType TypeFor(CharacterIds leader)
    {
        var asked = (DecoType)SWRVE.GetResourceAttribute("Player", "Decoration", 0);
        bool isBare = CharacterConfig.getSpecs(leader) is { hasHeadgear: false };
        return asked;
    }

    protected override void Start()
    {
        currentType = TypeFor(GameData.Instance.getSelectedCharacterId());
        Redecorate();
    }

    protected override void Update()
    {
        if (runtimeHeadDeco is not { transform.parent: not null } worn || Fight.Instance?.player?.Get<HealthHandler>()?.isDead() != true)
            return;
        worn.transform.SetParent(null);
        worn.layer = Layers.Debris;
        worn.Add<SphereCollider>(sphere => sphere.radius = 0.2f);
        worn.Add<Body>();
    }
}
