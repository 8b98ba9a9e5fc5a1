namespace Grimsquad.Combat;

/// <summary>Moves something to where it is to go: a bullet, the player, a squad-mate. Any bullet can have any mover.</summary>
public abstract class MovementHandler : Component
{
    /// <summary>In units a second.</summary>
    public float speed;

    /// <summary>The point that it goes to.</summary>
    public Vector3? movementVector;

    public abstract bool hasReachedTarget();
    public abstract bool hasTarget();

    /// <summary>None lets go of the last one.</summary>
    public virtual void setTarget(SceneObject? target) { }
    public virtual void setTarget(Vector3 point) { }
    public virtual bool isMoving() => true;
    public abstract Vector3 getDirectionVector();

    /// <summary>In seconds.</summary>
    public abstract float getTimeToTarget();
}

/// <summary>A mover that flies differently by its place in a volley.</summary>
public interface IBulletOfGroup
{
    void SetNumber(int number);
}
