namespace Grimsquad.Enemies;

/// <summary>Makes an enemy larger than others of its kind and puts a skull over its head, for one life.</summary>
public sealed class SwarmEnemyHandler : Component
{
    internal const string SkullPath = "Prefabs/LevelPieces/Objectives/SwarmSkullSprite";

    public float _sizeGrowth = 1.2f;

    private SceneObject? _skullSprite;
    private Vector3 _orginalScale;

    /// <summary>The growth by which its agent's radius is scaled now. A giant's handler scales the same radius.</summary>
    private float _agentGrowth = 1;

    /// <summary>False until the first frame in play, so that a pool can prepare it.</summary>
    private bool _hasLived;

    /// <summary>The growth of an enemy in its current life; 1 for ordinary ones.</summary>
    public static float GrowthOf(SceneObject enemy) => enemy.Get<SwarmEnemyHandler>() is { enabled: true } leader ? leader._sizeGrowth : 1;

    public void setSizeGrowth(float size)
    {
        _sizeGrowth = size;
        transform.localScale = _orginalScale * size;
        ScaleAgent(size);
    }

    protected override void Awake() => _orginalScale = transform.localScale;

    protected override void OnEnable()
    {
        setSizeGrowth(_sizeGrowth);
        _skullSprite = Resources.Load<Template>(SkullPath)?.Create(parent: sceneObject);
        if (_skullSprite != null)
            _skullSprite.transform.localScale /= _sizeGrowth;
    }

    protected override void Start() => _hasLived = true;

    protected override void OnDisable()
    {
        transform.localScale = _orginalScale;
        ScaleAgent(1);
        SceneObject.Destroy(_skullSprite);
        if (!_hasLived)
            return;
        enabled = false; // it may be in play again within this frame
        SceneObject.Destroy(this);
    }

    private void ScaleAgent(float growth)
    {
        Get<Agent>()?.radius *= growth / _agentGrowth;
        _agentGrowth = growth;
    }
}
