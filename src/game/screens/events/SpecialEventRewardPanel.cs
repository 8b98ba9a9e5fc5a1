using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Presents the card that the special event has given: first there is only light, then it bursts.</summary>
public sealed class SpecialEventRewardPanel : Celebration
{
    private Skill _card = null!;
    private Action _closed = null!;

    /// <summary>Shows the card that was won since the player was last at home. False if there is none.</summary>
    /// <param name="closed">Runs when the player goes on.</param>
    public static bool ShowIfDue(Action closed)
    {
        if (GameData.Instance.GetSpecialEventCustomReward()?.ToReward() is not PlayerRewardSkill { Skill: var card })
            return false;
        Open<SpecialEventRewardPanel>(Order, panel => (panel._card, panel._closed) = (card, closed));
        return true;
    }

    protected override void ContinueButtonClicked()
    {
        GameData.Instance.SetSpecialEventCustomReward(null);
        GameData.Instance.savePlayerData(isSync: true);
        Close();
        _closed();
    }

    protected override void Start() => BurstOpen(new PlayerRewardSkill(_card), (RectTransform)ContinueButton.transform.parent!, isLit: true);
}
