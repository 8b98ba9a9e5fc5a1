using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Is there while the profile has an achievement that the player hasn't seen, or a reward for a friend.</summary>
public sealed class ProfileNews : NotificationHandler
{
    private bool _isActive;

    public static ProfileNews? inst { get; private set; }

    public override bool IsNotificationActive() => _isActive;

    /// <summary>Looks anew. The profile asks for it when it closes, and a code when it has brought a friend.</summary>
    public void Refresh() => _isActive = Achievements.earned > Achievements.seen || InviteLadder.isReady;

    protected override void Awake()
    {
        inst = this;
        Refresh();
        base.Awake();
    }

    protected override void OnEnable() => GameData.Instance.PlayerLevelChanged += Refresh;

    protected override void OnDisable()
    {
        if (GameData.Instance is { } game)
            game.PlayerLevelChanged -= Refresh;
    }

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
    }
}
