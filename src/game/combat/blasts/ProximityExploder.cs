/*
 * Takes a mine from flight through landing to armed, with all three states held in one field, the
 * arming time. Touching the terrain sets that time, and updates compare it with the clock before
 * they search for a victim. The fuse and the blast come from the base class, whose update is
 * skipped when somebody is found.
 */
namespace Grimsquad.Combat;

/// <summary>A mine that explodes when somebody comes near. It is armed one second after it has landed.</summary>
public sealed class ProximityExploder : SelfExploder
{
    private const float ArmingSeconds = 1;

    public float detectionRange;
    public HealthType detectionType;

    /// <summary>Ring that shows the detection range.</summary>
    public GroundRing? detectionLineRenderer;

    /// <summary>Makes the ring tremble more and more towards the end of the mine's life.</summary>
    public bool drawLifeWarning;

    /// <summary>
    /// The largest float means that the mine hasn't landed, so the clock can't reach it and the
    /// mine stays unarmed.
    /// </summary>
    private float _detectionLineRadius, _armedAt = float.MaxValue;

    private bool onGround => Time.now >= _armedAt;

    public override void reset()
    {
        base.reset();
        _armedAt = float.MaxValue;
        _detectionLineRadius = 0;
        sceneObject.layer = Layers.Bullet;
        if (detectionLineRenderer != null)
            detectionLineRenderer.radius = 0;
    }

    protected override void Update()
    {
        if (onGround)
        {
            sceneObject.layer = Layers.IgnoreRaycast;
            if (LevelInfo.Instance?.findClosestPriorityAdjusted(transform.position, false, detectionType, detectionRange) != null)
            {
                explode();
                return;
            }
        }
        base.Update();
        if (detectionLineRenderer == null || !_isActive || isOfMate)
            return;
        // Grows by twice the range a second: with a range of 4 m it gains 8 m a second and is full
        // after half a second.
        _detectionLineRadius = MathF.Min(_detectionLineRadius + 2 * detectionRange * Time.delta, detectionRange);
        Lay(detectionLineRenderer, _movementHandler?.movementVector ?? transform.position, _detectionLineRadius);
        detectionLineRenderer.tremble = drawLifeWarning && lifeTime > 0 ? MathF.Min(1, (Time.now - _lifeStart) / lifeTime) : 0;
    }

    protected override void OnCollisionEnter(Collision contact)
    {
        // Only the first touch of the terrain sets the time, so later bounces don't delay arming.
        // That touch isn't passed to the base class, because the time then lies a second ahead.
        if (contact.sceneObject.layer == Layers.TerrainPlane && _armedAt == float.MaxValue)
            _armedAt = Time.now + ArmingSeconds;
        if (onGround)
            base.OnCollisionEnter(contact);
    }
}
