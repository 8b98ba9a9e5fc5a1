namespace Grimsquad.Combat;

/// <summary>What fighters have to know of the mission's objectives.</summary>
public sealed class Briefing
{
    /// <summary>Whether an enemy is needed alive for now, so that mates and turrets spare it.</summary>
    public Func<SceneObject, bool>? isBait;

    /// <summary>Whether an objective's arrow leads the player to an enemy.</summary>
    public Func<SceneObject, bool>? isArrowFor;

    /// <summary>The place of an event that the view shows before anything else, such as a bomb that is about to explode.</summary>
    public SceneObject? spectacle;

    /// <summary>Tests for whether a place belongs to an area that the player has to hold.</summary>
    public readonly List<Func<Vector3, bool>> heldGrounds = [];

    /// <summary>Whether mates and turrets spare the target.</summary>
    public bool Spares(SceneObject? target) => target != null && isBait?.Invoke(target) == true;
}
