namespace Grimsquad.Combat;

/// <summary>
/// Makes an enemy swell and glow in the colour of danger while it is about to hurt the player: from the moment it raises its arm until its
/// blow has hit or what it has thrown has landed, and for a moment after that, so that he sees who it was. Nothing covers the player, so
/// an attacker whom he would hide leans out to the side.
/// </summary>
public sealed class StrikeWarning : Component
{
    /// <summary>Special attacks count within this many metres of the player.</summary>
    private const float Reach = 6;

    /// <summary>Seconds in which the light comes and goes.</summary>
    private const float RiseSeconds = 0.08f, FadeSeconds = 0.2f;

    /// <summary>Seconds for which it stays lit after a blow, and after what it has thrown from afar has landed.</summary>
    private const float BlowSeconds = 0.3f, ThrowSeconds = 0.8f;

    /// <summary>
    /// In metres: the player covers attackers who are less far to his side, less far in front of him as the camera sees it, and less far
    /// behind him. Others behind him show above his head.
    /// </summary>
    private const float CoveredAside = 0.7f, CoveredInFront = 2.4f, CoveredBehind = 0.9f;

    /// <summary>The height in metres at which a leaning attacker is beside the player.</summary>
    private const float Chest = 1.2f;

    /// <summary>Seconds for leaning by 45 degrees, which is more than anybody does.</summary>
    private const float LeanSeconds = 0.3f;

    private AIAttackHandler _attacks = null!;
    private AIStatusDisplayer? _status;
    private Figure _figure = null!;
    private float _side, _lean;

    protected override void Awake() => (_attacks, _status, _figure) = (Get<AIAttackHandler>()!, Get<AIStatusDisplayer>(), Get<Figure>()!);

    protected override void OnDisable() => (_figure.alarm, _figure.lean, _lean) = (0, default, 0);

    protected override void Update()
    {
        bool isDangerous = Fight.leader is { } player && (_attacks.IsStrikingAt(player, BlowSeconds)
            || _attacks.HasThrownAt(player, ThrowSeconds) || BeginsSpecialAttack(player));
        _figure.alarm = Motion.ApproachInGame(_figure.alarm, isDangerous ? 1 : 0, isDangerous ? RiseSeconds : FadeSeconds);
        LeanOut(isDangerous);
    }

    private void LeanOut(bool isDangerous)
    {
        if ((!isDangerous && _lean == 0) || Fight.leader is not { } player || Camera.main is not { } camera)
            return;
        var (way, right) = (transform.position - player.transform.position, camera.transform.right);
        float aside = Vector3.Dot(way, right), inFront = Vector3.Cross(right, way).Y;
        if (_lean == 0)
            _side = aside < 0 ? -1 : 1;
        bool isCovered = isDangerous && MathF.Abs(aside) < CoveredAside && inFront is > -CoveredBehind and < CoveredInFront;
        float wanted = isCovered ? (_side * CoveredAside - aside) / Chest : 0;
        _lean = Motion.ApproachInGame(_lean, wanted, LeanSeconds);
        _figure.lean = right * _lean;
    }

    private bool BeginsSpecialAttack(SceneObject player) => _status?.IsStatusActive(AIStatus.SPECIAL_ATTACK) == true
        && Vector3.Distance(player.transform.position, transform.position) < Reach;
}
