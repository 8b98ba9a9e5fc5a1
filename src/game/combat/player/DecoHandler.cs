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
        runtimeHeadDeco = worn.HeadDecorationPrefab.Create(parent: HeadBone.sceneObject);
        if (Fight.Instance != null)
            runtimeParticleDeco = worn.ParticleDecorationPrefab?.Create(parent: sceneObject);
        var (place, turn) = (runtimeHeadDeco.transform, worn.HeadAdditionalRotation);
        place.localPosition = worn.HeadPivotOffset;
        place.localScale = new Vector3(worn.HeadScaleMultiplier);
        place.localRotation *= Headings.ToRotation(turn.X, turn.Y, turn.Z);
    }

    protected override void Start()
    {
        currentType = (DecoType)SWRVE.GetResourceAttribute("Player", "Decoration", 0);
        bool isBare = CharacterConfig.getSpecs(GameData.Instance.getSelectedCharacterId()) is { hasHeadgear: false };
        if (currentType == DecoType.DecoNone && isBare && SWRVE.GetResourceAttribute("Player", "SeasonalHats", false))
            currentType = Utils.getServerToLocalDateTime().Month switch { 10 => DecoType.DecoHaloween, 12 => DecoType.DecoChristmas, _ => DecoType.DecoNone };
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
