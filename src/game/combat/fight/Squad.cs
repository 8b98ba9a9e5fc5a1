namespace Grimsquad.Combat;

/// <summary>The player and his squad-mates.</summary>
public sealed class Squad
{
    private readonly List<SceneObject> _all = [];

    public IReadOnlyList<SceneObject> all => _all;

    public void Add(SceneObject soldier)
    {
        if (!_all.Contains(soldier))
            _all.Add(soldier);
    }

    public void Remove(SceneObject soldier) => _all.Remove(soldier);

    /// <summary>True if a living soldier is near a place.</summary>
    public bool IsNear(Vector3 place, float radius)
    {
        foreach (var soldier in _all)
        {
            if (soldier.IsAlive() && soldier.Get<HealthHandler>()?.isDead() == false
                && Vector3.DistanceSquared(soldier.transform.position, place) <= radius * radius)
                return true;
        }
        return false;
    }
}
