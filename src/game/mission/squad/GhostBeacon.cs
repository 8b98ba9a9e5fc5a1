namespace Grimsquad.Missions;

/// <summary>Falls from the sky and calls a squad-mate to where it lands.</summary>
public sealed class GhostBeacon : Component
{
    /// <summary>It goes when whom it called is there.</summary>
    private const float StaySeconds = 3;

    /// <summary>In units a second.</summary>
    public float beaconSpeed = 25;

    /// <summary>Seen while it falls.</summary>
    public SceneObject? trail;

    private string _ghostName = "";
    private int _ghostLevel;
    private CharacterIds _who = CharacterIds.CHARACTER_NONE;
    private bool _spawned;

    /// <summary>Must be said before it lands.</summary>
    public void setGhostInfo(string ghostName, int ghostLevel, CharacterIds who = CharacterIds.CHARACTER_NONE) => (_ghostName, _ghostLevel, _who) = (ghostName, ghostLevel, who);

    protected override void Update()
    {
        var place = transform.position;
        if (place.Y > 0)
            transform.position = place with { Y = MathF.Max(0, place.Y - beaconSpeed * Time.delta) };
        if (transform.position.Y > 0 || _spawned)
            return;
        _spawned = true;
        trail?.SetActive(false);
        GhostController.Instance?.spawnGhost(_ghostName, transform.position, 0, 0, _ghostName, _ghostLevel, _who);
        CallLater(StaySeconds, () => SceneObject.Destroy(sceneObject));
    }
}
