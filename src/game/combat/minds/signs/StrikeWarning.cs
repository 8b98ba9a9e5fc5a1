namespace Grimsquad.Combat;

/// <summary>
/// Makes an enemy swell and glow in the colour of danger while it is about to hurt the player: from the moment it raises its arm until its
/// blow has hit or what it has thrown has landed, and for a moment after that, so that he sees who it was.
/// </summary>
public sealed class StrikeWarning : Component
{
    /// <summary>Special attacks count within this many metres of the player.</summary>
    private const float Reach = 6;

    /// <summary>Seconds in which the light comes and goes.</summary>
    private const float RiseSeconds = 0.08f, FadeSeconds = 0.2f;

    /// <summary>Seconds for which it stays lit after a blow, and after what it has thrown from afar has landed.</summary>
    private const float BlowSeconds = 0.3f, ThrowSeconds = 0.8f;

    private AIAttackHandler _attacks = null!;
    private AIStatusDisplayer? _status;
    private Figure _figure = null!;

    protected override void Awake() => (_attacks, _status, _figure) = (Get<AIAttackHandler>()!, Get<AIStatusDisplayer>(), Get<Figure>()!);

    protected override void OnDisable() => _figure.alarm = 0;

    protected override void Update()
    {
        bool isDangerous = Fight.Instance?.player is { } player && (_attacks.IsStrikingAt(player, BlowSeconds)
            || _attacks.HasThrownAt(player, ThrowSeconds) || BeginsSpecialAttack(player));
        _figure.alarm = Motion.ApproachInGame(_figure.alarm, isDangerous ? 1 : 0, isDangerous ? RiseSeconds : FadeSeconds);
    }

    private bool BeginsSpecialAttack(SceneObject player) => _status?.IsStatusActive(AIStatus.SPECIAL_ATTACK) == true
        && Vector3.Distance(player.transform.position, transform.position) < Reach;
}
