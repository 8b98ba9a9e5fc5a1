namespace Grimsquad.Combat;

/// <summary>The player and his squad-mates.</summary>
public sealed class Squad
{
    /// <summary>The share of the damage that squad-mates do, with guns as well as with gear: the fight is the player's.</summary>
    internal const float MatesShare = 0.25f;

    private readonly List<SceneObject> _all = [];

    public IReadOnlyList<SceneObject> all => _all;

    public void Add(SceneObject soldier)
    {
        if (!_all.Contains(soldier))
            _all.Add(soldier);
    }

    public void Remove(SceneObject soldier) => _all.Remove(soldier);

    /// <summary>Whether somebody belongs to the squad, but isn't its leader.</summary>
    public bool IsMate(SceneObject? somebody) => somebody != null && somebody != Fight.leader && _all.Contains(somebody);

    /// <summary>Returns the factor on the damage that somebody does.</summary>
    internal float ShareOf(SceneObject? attacker) => IsMate(attacker) ? MatesShare : 1;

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
