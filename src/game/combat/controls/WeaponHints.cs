namespace Grimsquad.Combat;

/// <summary>
/// Tells the player when the other weapon is better: the blade without ammunition, the gun on his way.
/// </summary>
public sealed class WeaponHints : Component
{
    private const float LookPause = 0.5f;

    /// <summary>Seconds of walking with his blade before he is reminded, and metres between two looks that count as walking.</summary>
    private const float WalkSeconds = 5, Step = 0.5f;

    private Vector3 _from;
    private float _nextLook, _walked;

    private static bool isBladeInHand => WeaponSwitchHandler.IsMeleeWeaponEquiped();

    protected override void Start()
    {
        if (Fight.leader is not { } player || player.Get<Hints>() is not { } hints)
            return;
        var change = Get<WeaponSwitchHandler>()!;
        string Control() => KeyCap.NameInFight(change.key, change.padButton);
        hints.Add(new("PLAYER_OUT_OF_AMMUNITION", () => !isBladeInHand && player.Get<AmmoHandler>() is { isDry: true })
        {
            control = Control, helpsNow = true, isStanding = true,
        });
        hints.Add(new("PLAYER_STILL_BLADE", () => _walked >= WalkSeconds)
        {
            isTrue = static () => isBladeInHand && Fight.throng.Count(Zone.Street) == 0,
            isFollowed = static () => !isBladeInHand, control = Control,
        });
    }

    protected override void Update()
    {
        if (Time.now < _nextLook || Fight.Instance is not { gameRunning: true, player: { } player })
            return;
        _nextLook = Time.now + LookPause;
        bool walks = Vector3.Distance(_from, player.transform.position) > Step;
        _from = player.transform.position;
        if (!isBladeInHand || Fight.throng.Count(Zone.Street) > 0)
            _walked = 0;
        else if (walks)
            _walked += LookPause;
    }
}
