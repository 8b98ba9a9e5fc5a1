/*
 * Copies the leader's X and Z in each update; disabling the component leaves the object where it
 * is.
 */
namespace Grimsquad.Combat;

/// <summary>Follows the player at a fixed height.</summary>
public sealed class FollowPlayer : Component
{
    [ExternalOnly] public float Height;

    private SceneObject? player;

    /// <summary>
    /// Read only once, so a leader who is set or replaced later is not followed.
    /// </summary>
    protected override void Start() => player = Fight.leader;

    protected override void Update()
    {
        if (player.IsAlive())
            transform.position = player.transform.position with { Y = Height };
    }
}
