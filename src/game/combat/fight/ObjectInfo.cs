namespace Grimsquad.Combat;

/// <summary>Somebody or something that can be hurt, with its main components at hand. <see cref="LevelInfo"/> knows them all.</summary>
public sealed class ObjectInfo(SceneObject obj)
{
    private static readonly int GotHit = Animator.Hash("GotHit");

    public readonly SceneObject obj = obj;
    public readonly HealthHandler? healthHandler = obj.Get<HealthHandler>();
    public readonly AttackTarget? attackTarget = obj.Get<AttackTarget>();

    /// <summary>Half the width along x, measured on registration.</summary>
    public float colliderRadius;

    internal readonly Collider? collider = obj.Get<Collider>();
    internal readonly Agent? feet = obj.Get<Agent>();

    internal bool isAlive => healthHandler != null && !healthHandler.isDead();

    /// <summary>Throws it back from a place, at a speed in metres a second. Returns false if it has no feet, and stays.</summary>
    internal bool ThrowBack(Vector3 place, float pace)
    {
        if (feet == null)
            return false;
        feet.velocity = UnitVector.FromTo(place, obj.transform.position) * pace;
        obj.Get<Animator>()?.SetTrigger(GotHit);
        return true;
    }
}
