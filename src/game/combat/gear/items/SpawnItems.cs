using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>Throws a ring of pooled objects, after a time or when its object dies.</summary>
public sealed class SpawnItems : Component, IResetable
{
    private const float StartDistance = 1.5f;

    /// <summary>Seconds for which the name of used gear is shown.</summary>
    public const float NameSeconds = 2.5f;

    /// <summary>Where the name appears: on the ground towards the camera, so that it covers nobody's head or bar.</summary>
    public static readonly Vector3 NamePlace = Headings.ToDirection(225) * 2;

    /// <summary>Pools of the objects. Each ring uses one of them at random.</summary>
    public PoolIds[] spawnIds = [];

    /// <summary>How many objects there are without a <see cref="countIncreaseSkill"/>.</summary>
    [ExternalOnly] public int count;

    /// <summary>Probability of a ring, from 0 to 1.</summary>
    [SetOutside] public float chance = 1;
    public float spawnForce;

    /// <summary>Seconds after the activation. The object is switched off then.</summary>
    [ExternalOnly] public float onTimer;
    [ExternalOnly] public bool onDeath;

    /// <summary>Card that says how many objects there are.</summary>
    public Skill? countIncreaseSkill;

    /// <summary>
    /// The id of a text that says for a moment what is lying there, because its rings alone don't, until the player knows it.
    /// </summary>
    public string nameId = "";

    private HealthHandler? _healthHandler;
    private SceneObject? _owner;
    private float _startTimeStamp;
    private bool _isActivated;

    public void activate(SceneObject? owner) => (_owner, _startTimeStamp, _isActivated) = (owner, Time.now, true);

    public void reset() => _isActivated = false;

    /// <summary>How many objects it throws now.</summary>
    public int getCount() => (int)MathF.Round(countIncreaseSkill.Stat(SkillUpgradeType.CountIncreaseUpgrade) ?? count);

    public void spawnItems()
    {
        int items = getCount();
        if (items < 1 || Chance.Range(0f, 1f) > chance)
            return;
        var kind = Chance.Pick(spawnIds);
        for (int i = 0; i < items; i++)
        {
            var way = Vector3.Normalize(Headings.ToDirection(i * (360 / items)) + Vector3.UnitY);
            if (PoolConfig.Take(kind) is not { } item)
                continue;
            var start = transform.position + way * StartDistance;
            // Not beyond the railing that he stands at.
            bool isAshore = Navigation.TryNearest(start with { Y = 0 }, StartDistance, out var ground);
            item.transform.position = isAshore ? ground with { Y = start.Y } : start;
            item.Get<Body>()?.AddForce(way * spawnForce);
            item.Get<SelfExploder>()?.assignOwner(_owner);
        }
        if (nameId == "" || !GameData.Instance.lessons.IsNews(nameId))
            return;
        GameData.Instance.lessons.CountAdvice(nameId);
        Fight.Instance?.displays.ShowName(transform.position + NamePlace, Localizer.text(nameId), Palette.Squad, NameSeconds);
    }

    protected override void Start()
    {
        _healthHandler = Get<HealthHandler>();
        if (onDeath && _healthHandler is { useGenericDeath: true })
        {
            Debug.LogWarning("Disabled useGenericDeath on healthHandler. SpawnItems will take care of destroy!");
            _healthHandler.useGenericDeath = false;
        }
        foreach (var kind in spawnIds)
            PoolConfig.Prepare(kind);
    }

    protected override void Update()
    {
        if (!_isActivated)
            return;
        if (onDeath && _healthHandler?.isDead() == true)
        {
            _isActivated = false;
            spawnItems();
            _healthHandler.kill();
        }
        else if (Time.now - _startTimeStamp > onTimer)
        {
            spawnItems();
            sceneObject.SetActive(false);
        }
    }
}
