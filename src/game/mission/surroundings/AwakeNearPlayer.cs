using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Activates an object while the player is near, so that a city full of such objects costs next to nothing.</summary>
public sealed class AwakeNearPlayer : Component
{
    /// <summary>In metres.</summary>
    private const float Reach = 10;

    public SceneObject sleeper = null!;

    /// <summary>Returns false without a player.</summary>
    public static bool IsNear(Vector3 place, float reach) => Fight.leader is { } player && player.IsAlive()
        && Vector3.DistanceSquared(place, player.transform.position) <= reach * reach;

    /// <summary>There is no player in scenes without a mission.</summary>
    protected override void Start() => enabled = LevelController.Instance != null;

    protected override void Update() => sleeper.SetActive(IsNear(transform.position, Reach));
}
