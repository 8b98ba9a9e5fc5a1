using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Celebrates a card that a challenge has brought. It is the player's already.</summary>
public sealed class ChallengeRewardClaimPanelHandler : Celebration
{
    private PlayerReward _reward = null!;

    public static void Show(PlayerReward reward) => Open<ChallengeRewardClaimPanelHandler>(Order, panel => panel._reward = reward);

    protected override void Start()
    {
        AudioManager.Instance?.playSound(SoundIds.SOUND_TROPHY_SHOW_NOTIFICATION);
        ShowReward(_reward);
    }

    protected override void ContinueButtonClicked() => Close();
}
