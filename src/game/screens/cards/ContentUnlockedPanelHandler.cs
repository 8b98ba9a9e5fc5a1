using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Announces a card that the player has just got by other ways than a rank.</summary>
public sealed class ContentUnlockedPanelHandler : Celebration
{
    private const float SecondsToLook = 1;

    private Skill displayedSkill = null!;
    private Action? _closed;

    /// <param name="closed">Runs when the player goes on.</param>
    public static void Show(Skill skill, Action? closed = null)
    {
        AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_SHOW);
        Open<ContentUnlockedPanelHandler>(Order, panel => (panel.displayedSkill, panel._closed) = (skill, closed));
    }

    /// <summary>Whoever has seen enough needn't wait for the button.</summary>
    public override void Back() => ContinueButtonClicked();

    protected override void ContinueButtonClicked()
    {
        Close();
        _closed?.Invoke();
    }

    protected override void Start()
    {
        ShowReward(new PlayerRewardSkill(displayedSkill));
        Head(string.Format(Localizer.text("UNLOCKED"), displayedSkill.Category.GetCategoryName()), displayedSkill.GetName());
        ContinueButton.sceneObject.SetActive(false);
        Tween.Call(SecondsToLook, () => ContinueButton.sceneObject.SetActive(true)).SetTarget(this).InRealTime();
    }
}
