namespace Grimsquad.Enemies;

/// <summary>Makes an enemy larger than others of its kind while it is in play, with a skull over its head.</summary>
public sealed class SwarmEnemyHandler : Component
{
    public float _sizeGrowth = 1.2f;

    private SceneObject? _skullSprite;
    private Vector3 _orginalScale;

    public void setSizeGrowth(float size)
    {
        _sizeGrowth = size;
        transform.localScale = _orginalScale * size;
    }

    protected override void Awake() => _orginalScale = transform.localScale;

    protected override void OnEnable()
    {
        setSizeGrowth(_sizeGrowth);
        _skullSprite = Resources.Load<Template>("Prefabs/LevelPieces/Objectives/SwarmSkullSprite")?.Create(parent: sceneObject);
        if (_skullSprite != null)
            _skullSprite.transform.localScale /= _sizeGrowth;
    }

    protected override void OnDisable()
    {
        transform.localScale = _orginalScale;
        SceneObject.Destroy(_skullSprite);
    }
}
