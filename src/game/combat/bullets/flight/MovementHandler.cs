namespace Grimsquad.Combat;

/// <summary>Moves something to where it is to go: a bullet, the player, a squad-mate. Any bullet can have any mover.</summary>
public abstract class MovementHandler : Component
{
    private const float Arrival = 0.1f;

    /// <summary>In units a second.</summary>
    public float speed;

    /// <summary>The point that it goes to.</summary>
    public Vector3? movementVector;

    /// <summary>Where it is going now.</summary>
    protected virtual Vector3? goal => movementVector;

    public virtual bool hasReachedTarget() => goal is { } point && Vector3.DistanceSquared(transform.position, point) < Arrival * Arrival;
    public bool hasTarget() => goal != null;

    /// <summary>None lets go of the last one.</summary>
    public virtual void setTarget(SceneObject? target) { }
    public virtual void setTarget(Vector3 point) { }
    public virtual bool isMoving() => true;
    public virtual Vector3 getDirectionVector() => goal is { } point ? Ways.To(transform.position, point) : Vector3.Zero;

    /// <summary>In seconds.</summary>
    public virtual float getTimeToTarget() => goal is { } point ? Vector3.Distance(transform.position, point) / speed : 0;
}

/// <summary>A mover that flies differently by its place in a volley.</summary>
public interface IBulletOfGroup
{
    void SetNumber(int number);
}
