using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Falls from the sky and calls a squad-mate to where it lands. It stays there: missions can send the squad back to it,
/// and squad-mates leave from there.
/// </summary>
public sealed class GhostBeacon : Component
{
    /// <summary>The name of the objective that sends squad-mates back.</summary>
    public const string Return = "OBJECTIVE_RETURN_TO_BEACON";

    private const float Touch = 0.25f, WordSeconds = 3;

    /// <summary>Nearer to the camera, where the word doesn't cover his name.</summary>
    private static readonly Vector3 AtFeet = new(-0.9f, 0, -0.9f);

    /// <summary>In metres per second.</summary>
    [SetOutside] public float beaconSpeed = 25;

    /// <summary>Shown while it falls.</summary>
    public SceneObject? trail;

    private SceneObject? _ghost;
    private string _ghostName = "";
    private int _ghostLevel;
    private WeaponIds? _weapon;
    private bool _spawned, _wasBeaconAssigned;

    /// <summary>Sets which squad-mate it calls. Must be called before it lands.</summary>
    /// <param name="weapon">His weapon; null draws one.</param>
    public void setGhostInfo(string ghostName, int ghostLevel, WeaponIds? weapon = null) =>
        (_ghostName, _ghostLevel, _weapon) = (ghostName, ghostLevel, weapon);

    protected override void Update()
    {
        if (GhostController.Instance is not { } squad)
            return;
        var place = transform.position;
        if (place.Y != 0)
            transform.position = place = place with { Y = MathF.Max(0, place.Y - beaconSpeed * Time.delta) };
        if (place.Y <= 0 && !_spawned)
        {
            _spawned = true;
            trail?.SetActive(false);
            string text = string.Format(Localizer.text("MATE_COMES"), _ghostName);
            Fight.Instance?.displays.ShowName(place + AtFeet, text, Palette.Squad, WordSeconds);
            squad.spawnGhost(_ghostName, place, 0, 0, _ghostName, _ghostLevel, _weapon);
        }
        if (!_wasBeaconAssigned && squad.FindMate(_ghostName) is { } called)
        {
            _wasBeaconAssigned = true;
            _ghost = called;
            called.Get<GhostMovementHandler>()!.setBeacon(sceneObject);
        }
        if (!_ghost.IsAlive() || MissionController.Instance?.GetCurrentObjective()?.ObjectiveName != Return
            || Vector3.Distance(_ghost.transform.position, place) >= Touch)
            return;
        squad.withdrawGhost(_ghostName, withdrawAll: false);
        _ghost = null;
    }
}
