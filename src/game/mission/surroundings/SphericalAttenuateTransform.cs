namespace Grimsquad.Missions;

/// <summary>Lets what is far from the player sink behind the horizon, as if the ground were a ball.</summary>
public sealed class SphericalAttenuateTransform : Component
{
    private const float _RADIUS = 225, _ATTENUATE = 180;

    public Transform sourceTransform = null!, outputTransform = null!;

    protected override void Update()
    {
        if (LevelController.Instance?.player is not { } player)
            return;
        float distance = MathF.Min(1, Vector3.Distance(sourceTransform.position, player.transform.position) / _RADIUS);
        outputTransform.position = sourceTransform.position - new Vector3(0, _ATTENUATE * distance * distance, 0);
    }
}
