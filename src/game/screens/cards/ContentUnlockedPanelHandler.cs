using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Announces a new card that didn't come with a rank.</summary>
public sealed class ContentUnlockedPanelHandler : Celebration
{
    private const float SecondsToLook = 1;

    private Skill displayedSkill = null!;
    private Action? _closed;

    /// <param name="closed">Called when the player continues.</param>
    public static void Show(Skill skill, Action? closed = null)
    {
        AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_SHOW);
        Open<ContentUnlockedPanelHandler>(Order, panel => (panel.displayedSkill, panel._closed) = (skill, closed));
    }

    /// <summary>The back key continues without waiting for the button.</summary>
    public override void Back() => ContinueButtonClicked();

    protected override void ContinueButtonClicked()
    {
        Close();
        _closed?.Invoke();
    }

    protected override void Start()
    {
        ShowReward(new PlayerRewardSkill(displayedSkill));
        ShowHeading(string.Format(Localizer.text("UNLOCKED"), displayedSkill.Category.GetCategoryName()), displayedSkill.GetName());
        ContinueButton.sceneObject.SetActive(false);
        CallLater(SecondsToLook, () => ContinueButton.sceneObject.SetActive(true), inRealTime: true);
    }
}
