namespace Grimsquad.Combat;

/// <summary>What the player's next shot will meet. The aim line ends there, and an enemy who is hit by it is marked.</summary>
internal sealed class LineOfFire(ThirdPersonCharacter player)
{
    /// <summary>Radius of a shot in metres.</summary>
    private const float Width = 0.1f;

    /// <summary>The enemy whom it will hit.</summary>
    public SceneObject? enemy { get; private set; }

    /// <summary>Metres until the shot ends.</summary>
    public float length { get; private set; }

    public void Update(float range)
    {
        (enemy, length) = (null, range);
        var place = player.transform.position;
        var way = player.aimPoint - place;
        if (!player.isAiming || way == Vector3.Zero || !Physics.SphereCast(place with { Y = place.Y + ThirdPersonCharacter.GunHeight },
            Width, Vector3.Normalize(way), out var hit, range, ShotLayers.Solid))
            return;
        length = hit.distance;
        if (hit.sceneObject.Get<HealthHandler>() is { type: HealthType.TYPE_HOSTILE } health && !health.isDead())
            enemy = hit.sceneObject;
    }
}
