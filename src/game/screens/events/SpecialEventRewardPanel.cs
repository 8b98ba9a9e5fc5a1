using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Presents the card that the special event has given: a light first, then the card in a burst of confetti.</summary>
public sealed class SpecialEventRewardPanel : Celebration
{
    private Skill _card = null!;

    private static GameData game => GameData.Instance;

    /// <summary>Shows a card that was won and not presented yet. Returns false if there is none.</summary>
    public static bool ShowIfDue()
    {
        if (game.run.specialEventCustomReward?.ToReward() is not PlayerRewardSkill { Skill: var card })
            return false;
        Open<SpecialEventRewardPanel>(Order, panel => panel._card = card);
        return true;
    }

    protected override void ContinueButtonClicked()
    {
        game.run.specialEventCustomReward = null;
        game.savePlayerData(isSync: true);
        Close();
    }

    protected override void Start() =>
        BurstOpen(new PlayerRewardSkill(_card), (RectTransform)ContinueButton.transform.parent!, isLit: true);
}
