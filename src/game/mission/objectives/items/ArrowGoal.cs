namespace Grimsquad.Missions;

/// <summary>
/// Chooses what an arrow leads to: the nearest of several things. It only leaves the one that it led to before for another that is less
/// than half as far away, so that it doesn't turn to and fro.
/// </summary>
internal struct ArrowGoal(Vector3 from, SceneObject? before)
{
    private const float Loyalty = 0.5f;

    private float _least = float.MaxValue;

    /// <summary>Null until something was considered.</summary>
    public SceneObject? thing { get; private set; }
    public Vector3 place { get; private set; }

    public void Consider(SceneObject other) => Consider(other, other.transform.position);

    /// <param name="at">The place to which the arrow would lead.</param>
    public void Consider(SceneObject other, Vector3 at)
    {
        float distance = Vector3.DistanceSquared(at, from) * (other == before ? Loyalty * Loyalty : 1);
        if (distance < _least)
            (thing, place, _least) = (other, at, distance);
    }
}
