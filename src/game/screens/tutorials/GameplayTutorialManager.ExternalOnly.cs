namespace Grimsquad.Screens;

public sealed partial class GameplayTutorialManager
{
    /// <inheritdoc cref="Combat.SkillSlotAimedButton.SetOnCancelButtonEnabling"/>
    [ExternalOnly]
    public void SetButtonsOnCancelEnabling(bool isEnabling) =>
        ForEachSlot(index => slots[index].setOnCancelButtonEnabling(isEnabling));
}
