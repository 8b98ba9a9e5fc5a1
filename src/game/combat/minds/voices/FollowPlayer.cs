namespace Grimsquad.Combat;

/// <summary>Stays over the player, or below him, at a height of its own.</summary>
public sealed class FollowPlayer : Component
{
    public float Height;

    private SceneObject? player;

    protected override void Start() => player = Fight.Instance?.player;

    protected override void Update()
    {
        if (player.IsAlive())
            transform.position = player.transform.position with { Y = Height };
    }
}
