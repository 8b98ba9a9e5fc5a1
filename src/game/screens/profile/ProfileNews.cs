using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Marks the way to the profile while that has a reward for a friend, or an achievement that the player hasn't seen; a setting also has it call once in a run.</summary>
public sealed class ProfileNews : Component
{
    private NewsMark _mark = null!;

    /// <summary>The player has looked at what friends bring.</summary>
    public static bool DidPlayerSeePanelThisSession { get; set; }

    public static ProfileNews? inst { get; private set; }

    /// <summary>Looks anew. The profile asks for it when it closes, and a code when it has brought a friend.</summary>
    public void Refresh()
    {
        int friends = InviteLadder.isReady || InviteLadder.isOn && !DidPlayerSeePanelThisSession ? 1 : 0;
        _mark.Show(Math.Max(0, Achievements.earned - Achievements.seen) + friends, friends);
    }

    protected override void Awake()
    {
        inst = this;
        _mark = sceneObject.AddNewsMark(Get<Button>()!, "PROFILE", Place.TopRight(-18, -18));
        Refresh();
    }

    protected override void OnEnable() => GameData.Instance.PlayerLevelChanged += Refresh;

    protected override void OnDisable() => GameData.Instance?.PlayerLevelChanged -= Refresh;

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
    }
}
