namespace Grimsquad.Combat;

/// <summary>
/// Reminds a player who walks on with his melee weapon, though no enemies are near, of the key that takes the gun again. It does so once.
/// </summary>
public sealed class GunReminder : Component
{
    private const float LookPause = 0.5f, Patience = 5, AdviceSeconds = 5;

    /// <summary>Metres within which enemies are a reason to keep the blade, and those between two looks that count as walking.</summary>
    private const float Near = 9, Step = 0.5f;

    private Vector3 _from;
    private float _nextLook, _walked;

    protected override void Update()
    {
        if (Time.now < _nextLook || GameData.Instance.lessons.HasLearnt(Lesson.Gun)
            || Fight.Instance is not { gameRunning: true, player: { } player })
            return;
        _nextLook = Time.now + LookPause;
        var place = player.transform.position;
        bool walks = Vector3.Distance(_from, place) > Step;
        _from = place;
        if (!WeaponSwitchHandler.IsMeleeWeaponEquiped() || LevelInfo.Instance?.GetEnemiesCountInRange(place, Near) > 0)
            _walked = 0;
        else if (walks)
            _walked += LookPause;
        if (_walked < Patience || Get<WeaponSwitchHandler>() is not { } change)
            return;
        string advice = string.Format(Localizer.text("PLAYER_STILL_BLADE"), KeyCap.NameOf(change.key, change.padButton));
        if (player.Get<IngameTextHandler>()?.showAside(advice, AdviceSeconds, most: 1) == true)
            GameData.Instance.lessons.Learn(Lesson.Gun);
    }
}
