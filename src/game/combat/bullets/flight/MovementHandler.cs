namespace Grimsquad.Combat;

/// <summary>Moves an object towards a goal: a bullet, the player or a squad-mate.</summary>
public abstract class MovementHandler : Component
{
    private const float Arrival = 0.1f;

    /// <summary>Speed in metres a second.</summary>
    public float speed;

    /// <summary>The place to go to.</summary>
    public Vector3? movementVector;

    /// <summary>The current goal.</summary>
    protected virtual Vector3? goal => movementVector;

    public virtual bool hasReachedTarget() => goal is { } point && Vector3.DistanceSquared(transform.position, point) < Arrival * Arrival;
    public bool hasTarget() => goal != null;

    /// <summary>Sets the target; null clears it.</summary>
    public virtual void setTarget(SceneObject? target) { }
    public virtual void setTarget(Vector3 point) { }
    [ExternalOnly] public virtual bool isMoving() => true;
    public virtual Vector3 getDirectionVector() => goal is { } point ? UnitVector.FromTo(transform.position, point) : Vector3.Zero;

    /// <summary>Seconds until the goal is reached.</summary>
    public virtual float getTimeToTarget() => goal is { } point ? Vector3.Distance(transform.position, point) / speed : 0;
}

/// <summary>A mover whose flight depends on its number in a volley.</summary>
public interface IBulletOfGroup
{
    void SetNumber(int number);
}
