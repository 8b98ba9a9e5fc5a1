namespace Grimsquad.Combat;

/// <summary>Flies a missile of a volley. Each pair swings out wider than the last, and all land on one point.</summary>
public sealed class MissileLauncher : MovementHandler, IBulletOfGroup
{
    public float maxDistance = 20;

    /// <summary>Metres by which each pair swings out farther than the last.</summary>
    public float amplitude = 2;

    private Vector3 startPos, forwardToTarget;

    /// <summary>Length of the flight in metres, and the share of it that is done.</summary>
    private float dist, time;
    private int number;

    public void SetNumber(int index) => number = index;

    public override bool hasReachedTarget() => dist > 0 && time > 1;
    protected override Vector3? goal => null;
    public override Vector3 getDirectionVector() => Vector3.Zero;
    public override float getTimeToTarget() => 1 / speed;

    public override void setTarget(SceneObject? target)
    {
        if (target != null)
            setTarget(target.transform.position);
    }

    public override void setTarget(Vector3 point)
    {
        movementVector = point;
        startPos = transform.position;
        time = 0;
        forwardToTarget = UnitVector.Of((point - startPos) with { Y = 0 });
        dist = MathF.Min(((point - startPos) with { Y = 0 }).Length(), maxDistance);
        speed *= Chance.Range(0.5f, 1f);
    }

    protected override void FixedUpdate()
    {
        if (movementVector == null)
            return;
        var aside = new Vector3(-forwardToTarget.Z, 0, forwardToTarget.X);
        float swing = amplitude * (number / 2) * MathF.Sin(MathF.PI * MathF.Log10(9 * time + 1)) * (number % 2 == 0 ? -1 : 1);
        var next = startPos + forwardToTarget * (time * dist) + aside * swing - new Vector3(0, time * startPos.Y, 0);
        transform.position = next;
        time += Time.delta * speed;
    }

    protected override void OnDisable() => movementVector = null;
}
