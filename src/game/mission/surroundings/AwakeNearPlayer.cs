namespace Grimsquad.Missions;

/// <summary>Switches something on while the player is near. A city full of it costs next to nothing.</summary>
public sealed class AwakeNearPlayer : Component
{
    public SceneObject sleeper = null!;

    /// <summary>In metres.</summary>
    public float reach = 10;

    /// <summary>Without a player nobody is near.</summary>
    public static bool IsNear(Vector3 place, float reach) =>
        LevelController.Instance?.player is { } player && player.IsAlive() && Vector3.DistanceSquared(place, player.transform.position) <= reach * reach;

    /// <summary>Where no mission is played nobody will come.</summary>
    protected override void Start() => enabled = LevelController.Instance != null;

    protected override void Update() => sleeper.SetActive(IsNear(transform.position, reach));
}
