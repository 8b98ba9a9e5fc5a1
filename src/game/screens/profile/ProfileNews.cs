using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Marks the way to the profile while it has rewards for friends or new achievements. If friends can be invited, it also marks it until
/// their page was opened in this session.
/// </summary>
public sealed class ProfileNews : Component
{
    private NewsMark _mark = null!;

    /// <summary>Whether the player has opened the page about friends in this session.</summary>
    public static bool wasSeen { get; set; }

    public static ProfileNews? Instance { get; private set; }

    /// <summary>Updates the mark, when the profile closes or a code has brought a friend.</summary>
    public void Refresh()
    {
        int friends = InviteLadder.isReady || InviteLadder.isOn && !wasSeen ? 1 : 0;
        _mark.Show(Math.Max(0, Achievements.earned - Achievements.seen) + friends, InviteLadder.isReady ? 1 : 0);
    }

    protected override void Awake()
    {
        Instance = this;
        _mark = sceneObject.AddNewsMark(Get<Button>()!, "PROFILE", Place.TopRight(-18, -18), Calling.Friends);
        Refresh();
    }

    protected override void OnEnable() => GameData.Instance.experience.LevelChanged += Refresh;

    protected override void OnDisable() => GameData.Find()?.experience.LevelChanged -= Refresh;

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }
}
