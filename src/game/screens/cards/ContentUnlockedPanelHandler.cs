using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Announces a card that the player has just got by other ways than a rank.</summary>
public sealed class ContentUnlockedPanelHandler : Celebration
{
    private const float SecondsToLook = 1;

    private Skill displayedSkill = null!;

    public static void Show(Skill skill)
    {
        AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_SHOW);
        Open<ContentUnlockedPanelHandler>(Order, panel => panel.displayedSkill = skill);
    }

    protected override void ContinueButtonClicked() => Close();

    protected override void Start()
    {
        ShowReward(new PlayerRewardSkill(displayedSkill));
        ContinueButton.sceneObject.SetActive(false);
        Tween.Call(SecondsToLook, () => ContinueButton.sceneObject.SetActive(true)).SetTarget(this).InRealTime();
    }
}
