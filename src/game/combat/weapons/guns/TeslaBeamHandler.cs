/*
 * Runs a bolt in LateUpdate: it finds its place, looks for a victim about every 0.1 seconds, and
 * is drawn anew in each frame. The class serves two roles. A bolt without parentBeam follows the
 * shooter's muzzle and can jump on; one with parentBeam is placed by that parent and switched off
 * with it. Jumps need setBeamParams first, since it creates the bolts that spawnForkedBeam hands
 * out. A check sets _length and _forkedTargets, which hold until the next one.
 */
namespace Grimsquad.Combat;

/// <summary>A bolt of lightning that hurts the first enemy in its way and jumps on to others nearby. These share the damage.</summary>
public sealed class TeslaBeamHandler : Component
{
    private const float checkHitInterval = 0.1f, HitRadius = 0.6f, ChainWidth = 0.75f, MostTurn = 85;

    public float width = 1;
    public float range;

    private static readonly List<ObjectInfo> Near = new(20);
    private static readonly int spawnMask = ~LayerNames.Mask("TerrainPlane", "ColliderTerrainOnly", "ColliderPlayerOnly");

    private LineRenderer _lineRenderer = null!;

    /// <summary>Sparks at the end of the bolt.</summary>
    private ParticleEmitter? endParticle;
    private SceneObject? parentBeam, _player;
    private Transform? _playerBulletSpawn;
    private SceneObject?[] _chainBeam = [];
    private float _damage = 1, _forkRadius = 5, _length, _checkHitTime, _electricityEffectTime;
    private int _maxForkTargets, _forkedTargets;

    public void setBeamParams(float damage, float forkRadius, int maximum)
    {
        _damage = damage;
        _forkRadius = forkRadius;
        _maxForkTargets = maximum;
        // Bolts that have jumped get a maximum of 0 and return here, so they create no further
        // bolts.
        if (_chainBeam.Length >= maximum)
            return;
        // The old bolts are switched off while the array still refers to them.
        SendChainsAway(0);
        // These are created here, because a pool would hand out again those that are inactive.
        var template = PoolConfig.getSpecs(PoolIds.POOLED_TESLA_BEAM)!.template;
        _chainBeam = new SceneObject?[maximum];
        for (int i = 0; i < maximum; i++)
            _chainBeam[i] = template?.Create();
    }

    /// <summary>Sets the shooter. The bolt starts at his muzzle.</summary>
    public void setPlayer(SceneObject owner)
    {
        if (owner == _player)
            return;
        _player = owner;
        var gun = owner.Get<ShootingHandler>();
        _playerBulletSpawn = gun?.bulletSpawn;
        range = _length = gun?.getRange() ?? 0;
    }

    protected override void Awake() => (_lineRenderer, endParticle) = (Get<LineRenderer>()!, sceneObject.GetInChildren<ParticleEmitter>());

    protected override void OnDisable() => SendChainsAway(0);

    // Runs after everybody has moved in this frame.
    protected override void LateUpdate()
    {
        if (parentBeam != null && parentBeam is not { isDestroyed: false, activeInHierarchy: true })
        {
            sceneObject.SetActive(false);
            return;
        }
        if (parentBeam == null && !StartAtMuzzle())
            return;
        if (SteadyRate.IsDue(_checkHitTime))
            CheckHit();
        SendChainsAway(_forkedTargets);
        if (Time.scale > 0)
            updateLightingEffect();
    }

    private bool StartAtMuzzle()
    {
        var shot = transform.parent?.sceneObject.Get<BulletHandler>();
        // The owner is looked up in each frame, but setPlayer does nothing unless he has changed.
        if (shot?.getOwner() is { } owner)
            setPlayer(owner);
        if (!_playerBulletSpawn.IsAlive())
            return false;
        transform.position = _playerBulletSpawn.position;
        // movementVector is used as a place here. Without a shot or its handler, the bolt keeps
        // its heading.
        var way = shot?.MovementHandler?.movementVector - transform.position ?? transform.forward;
        transform.forward = way with { Y = 0 };
        return true;
    }

    private void CheckHit()
    {
        // A miss leaves the full length and no jumps, so that LateUpdate switches off all chained
        // bolts.
        _length = range;
        _checkHitTime = SteadyRate.Correct(_checkHitTime) + checkHitInterval;
        _forkedTargets = 0;
        var (place, ahead) = (transform.position, transform.forward);
        // A bolt that has jumped starts beyond the enemy that it comes from.
        var (start, reach) = parentBeam != null ? (place - ahead * 0.5f, range + 0.5f)
            : (place - ahead * 1.5f + Vector3.UnitY * 0.66f, range);
        // Both casts begin behind the bolt. With a range of 10, the sphere's centre goes from -1.5
        // to 8.5 metres for a bolt at the muzzle; with a range of 4, it goes from -0.5 to 4 for a
        // chained one.
        if (!Physics.SphereCast(start, HitRadius, ahead, out var hit, reach, spawnMask & Gunshot.Stops))
            return;
        if (hit.sceneObject.Get<HealthHandler>() is { } health && health.type != HealthType.TYPE_FRIENDLY)
            hitEnemy(hit, health);
        else
            _length = LengthTo(hit.sceneObject);
    }

    /// <summary>
    /// With a range of 10, something struck at 7 metres gives 7.5, and at 9.8 metres it gives 10.
    /// </summary>
    private float LengthTo(SceneObject struck) => MathF.Min(Vector3.Distance(transform.position, struck.transform.position) + 0.5f, range);

    private void hitEnemy(in RayHit hit, HealthHandler health)
    {
        health.getHit(new Hit(_damage, DamageType.TYPE_ELECTRIC) { from = _player, push = transform.forward * 500, source = "TESLA_GUN" });
        ShowSparks(hit.sceneObject.transform.position);
        if (_maxForkTargets < 1) // it has jumped already
            return;
        _length = LengthTo(hit.sceneObject);
        JumpOn(hit.sceneObject, hit.collider.bounds.center);
    }

    private void ShowSparks(Vector3 place)
    {
        // A bolt shows new sparks only after a pause of 0.55 to 0.8 seconds, though it can hurt
        // more often.
        if (Time.now <= _electricityEffectTime || PoolConfig.Take(PoolIds.POOLED_ELECTRICITY_EFFECT) is not { } spark)
            return;
        _electricityEffectTime = Time.now + Chance.Sparkle.Range(0.55f, 0.8f);
        spark.transform.position = place;
    }

    /// <summary>Sends bolts to random enemies behind the victim, which share the damage.</summary>
    private void JumpOn(SceneObject victim, Vector3 start)
    {
        if (LevelInfo.Instance?.getObjectsInArea(victim.transform.position, _forkRadius, Near) is not { } near)
            return;
        // Each pick is removed from the list, whether it fits or not, so the loop ends when either
        // the candidates or the chained bolts run out.
        while (near.Count > 0 && _forkedTargets < _maxForkTargets)
        {
            int pick = Chance.Range(0, near.Count);
            var next = near[pick];
            near.RemoveAt(pick);
            if (next.obj != victim && next.healthHandler is { type: not HealthType.TYPE_FRIENDLY } && next.isAlive
                && IsAhead(next.obj.transform.position - victim.transform.position))
                spawnForkedBeam(start, next.obj);
        }
        // The shares wait until all jumps are counted: with a damage of 30 and three jumps, each
        // bolt gets 10. The first victim has already taken the full 30.
        for (int i = 0; i < _forkedTargets; i++)
            _chainBeam[i]!.Get<TeslaBeamHandler>()!.setBeamParams(_damage / _forkedTargets, 0, 0);
    }

    /// <summary>
    /// Only headings count, not height: less than 85 degrees to either side is ahead.
    /// </summary>
    private bool IsAhead(Vector3 way) => MathF.Abs(Headings.Between(Headings.Of(transform.forward), Headings.Of(way))) < MostTurn;

    private void spawnForkedBeam(Vector3 origin, SceneObject target)
    {
        var chain = _chainBeam[_forkedTargets++]!;
        var beam = chain.Get<TeslaBeamHandler>()!;
        beam._player = _player;
        beam.parentBeam = sceneObject;
        beam.width = ChainWidth;
        // The range is just the distance to the target, so the bolt ends there even if its own
        // check strikes nothing.
        beam.range = beam._length = Vector3.Distance(origin, target.transform.position);
        chain.transform.position = origin;
        chain.transform.LookAt(target.transform.position with { Y = origin.Y });
        // Comes last, because without parentBeam the bolt's LateUpdate would treat it as one at
        // the muzzle.
        chain.SetActive(true);
    }

    private void SendChainsAway(int from)
    {
        for (int i = from; i < _chainBeam.Length; i++)
        {
            // An entry is null if there was no template to create it from.
            if (_chainBeam[i].IsAlive())
                _chainBeam[i]!.SetActive(false);
        }
    }

    /// <summary>Draws a bolt that jitters about its way, with one point for each metre.</summary>
    private void updateLightingEffect()
    {
        const float Unit = 0.06988667f;
        int count = (int)MathF.Round(_length);
        var chance = Chance.Sparkle;
        float beat = 10 * Time.now;
        _lineRenderer.pointCount = count;
        var points = _lineRenderer.points;
        // The points lie one metre apart along the bolt, and the loop leaves the first as it is.
        // The jitter stays within about 0.3 metres sideways, and between -0.1 and 0.24 metres in
        // height.
        for (int i = 1; i < count; i++)
        {
            float x = MathF.Cos(beat + 3 * i) * 1.5f + chance.Range(-2.75f, 2.75f),
                y = chance.Range(-0.95f, 0.95f) + MathF.Sin(beat + 2 * i) * 1.5f + 1;
            points[i] = new Vector3(x * Unit, y * Unit, i);
        }
        // The sparks sit on the last point but one, so two points are needed. A length of 7.5
        // gives 8 points and index 6.
        if (count > 1)
            endParticle?.transform.localPosition = points[count - 2];
        _lineRenderer.startWidth = width * (MathF.Sin(beat) * 0.0075f + 0.12f);
        _lineRenderer.endWidth = _lineRenderer.startWidth * 0.75f;
    }
}
