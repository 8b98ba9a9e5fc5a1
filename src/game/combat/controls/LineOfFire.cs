namespace Grimsquad.Combat;

/// <summary>
/// What the player's next shot will meet. The aim line ends there, and an enemy whom it will hit is marked.
/// </summary>
public sealed class LineOfFire(ThirdPersonCharacter player)
{
    /// <summary>Metres before the aim within which an obstacle counts as the aim itself.</summary>
    private const float Near = 0.8f;

    /// <summary>The enemy whom it will hit.</summary>
    public SceneObject? enemy { get; private set; }

    /// <summary>Metres until the shot ends.</summary>
    public float length { get; private set; }

    /// <summary>Whether something solid stops it clearly before the place where the player aims.</summary>
    public bool isBlocked { get; private set; }

    /// <param name="endsAtAim">Whether the line ends where the player aims, as for a gun that has found its target by itself.</param>
    public void Update(AttackHandler gun, bool endsAtAim)
    {
        var specs = gun.getSpecs()!;
        var place = player.transform.position;
        var way = player.aimPoint - place;
        // Shells burst at the latest where the player aims.
        bool isShort = endsAtAim || specs.damageType == DamageType.TYPE_AOE || specs.isLobbed;
        float range = isShort ? MathF.Min(gun.getRange(), way.Length()) : gun.getRange();
        (enemy, length, isBlocked) = (null, range, false);
        if (specs.isLobbed || !player.isAiming || way == Vector3.Zero)
            return;
        var muzzle = place with { Y = place.Y + Gunshot.Height };
        if (!Physics.SphereCast(muzzle, Gunshot.Radius, Vector3.Normalize(way), out var hit, range, Gunshot.Stops))
            return;
        length = hit.distance;
        if (hit.sceneObject.Get<HealthHandler>() is { type: HealthType.TYPE_HOSTILE } health && !health.isDead())
            enemy = hit.sceneObject;
        else
            isBlocked = length < way.Length() - Near && hit.sceneObject.layer != Layers.Enemy;
    }
}
