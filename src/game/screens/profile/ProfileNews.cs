using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Marks the way to the profile while that has a reward for a friend, or an achievement that the player hasn't seen.</summary>
public sealed class ProfileNews : Component
{
    private NewsMark _mark = null!;

    public static ProfileNews? inst { get; private set; }

    /// <summary>Looks anew. The profile asks for it when it closes, and a code when it has brought a friend.</summary>
    public void Refresh()
    {
        int friends = InviteLadder.isReady ? 1 : 0;
        _mark.Show(Math.Max(0, Achievements.earned - Achievements.seen) + friends, friends);
    }

    protected override void Awake()
    {
        inst = this;
        _mark = sceneObject.AddNewsMark(Get<Button>()!, Place.TopRight(-18, -18));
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
