/*
 * Resolves a shot with raycasts instead of moving a bullet. OnEnable re-arms the component, the
 * first Update after it sends out each ray once through Fire, and later Updates only thin the
 * streaks. Fire finds where a ray ends and puts the streak and effect there, while Strike deals
 * the damage and settles the sound. Awake has to find the BulletHandler first, since the owner,
 * type, hit and sound come from it.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>Hits without a flight: one frame after the shot, a fan of rays hits the first thing in the way of each.</summary>
public sealed class InstantHitHandler : AimedMovementHandler
{
    private const float Push = 1000, StreakSeconds = 0.09f;

    public int numberOfHits = 3;

    /// <summary>Full angle of the fan, in degrees.</summary>
    public float hitSpreadAngle = 15;

    /// <summary>One line for each ray.</summary>
    public LineRenderer[] streaks = [];

    private BulletHandler _bullet = null!;
    private Effect[] _hitFx = [];
    private bool _fired;
    private float _firedAt;

    public override bool hasReachedTarget() => false;
    public override float getTimeToTarget() => 0;

    protected override void Awake()
    {
        _bullet = Get<BulletHandler>()!;
        if (_bullet.hitFxPrefab is not { } hit)
            return;
        _hitFx = new Effect[numberOfHits];
        for (int i = 0; i < numberOfHits; i++)
            _hitFx[i] = hit.Create(configure: static effect => effect.SetActive(false)).Get<Effect>()!;
    }

    protected override void OnEnable()
    {
        _fired = false;
        foreach (var streak in streaks)
            streak.enabled = false;
    }

    protected override void Update()
    {
        if (!_fired)
        {
            (_fired, _firedAt) = (true, Time.now);
            for (int i = 0; i < numberOfHits; i++)
                Fire(i);
        }
        // Falls from 1 to 0 over StreakSeconds: 0.045 seconds after firing it is 0.5, so a streak
        // is 0.0225 wide. The clamp keeps the width from going negative.
        float left = MathF.Max(0, 1 - (Time.now - _firedAt) / StreakSeconds);
        foreach (var streak in streaks)
            streak.width = 0.045f * left;
    }

    protected override void OnDestroy()
    {
        foreach (var effect in _hitFx)
            SceneObject.Destroy(effect.sceneObject);
    }

    private void Fire(int ray)
    {
        var start = transform.position;
        // Spreads the rays evenly about the forward direction: 3 rays over 15 degrees give -7.5, 0
        // and 7.5. A single ray goes straight, which also avoids dividing by zero.
        float turn = numberOfHits > 1 ? hitSpreadAngle * (ray / (numberOfHits - 1f) - 0.5f) : 0;
        var way = Vector3.Transform(UnitVector.Of(transform.forward with { Y = 0 }), Headings.ToRotation(turn));
        float range = _bullet.getOwner()?.Get<AttackHandler>()?.getRange() ?? 10;
        var end = start + way * range;
        if (Physics.Raycast(start, way, out var hit, range, Gunshot.Stops))
        {
            end = hit.point;
            Strike(hit.sceneObject.Get<HealthHandler>(), way, end);
        }
        if (ray < streaks.Length)
        {
            streaks[ray].enabled = true;
            streaks[ray].SetPoints([start, end]);
        }
        if (ray < _hitFx.Length)
        {
            _hitFx[ray].transform.position = end;
            _hitFx[ray].Play();
        }
    }

    /// <param name="struck">None if the thing that was hit has no health.</param>
    private void Strike(HealthHandler? struck, Vector3 way, Vector3 place)
    {
        // Something without health gives null here, which equals no type, so it goes on to the
        // sound. The bullet's own side gets neither damage nor sound.
        if (struck?.type == _bullet.type)
            return;
        struck?.getHit(_bullet.hit with { push = way * Push });
        if (struck?.playBulletHitSound() != true)
            AudioManager.Instance?.playSoundAtPosition(_bullet.hitSound, place);
    }
}
