namespace Grimsquad.Combat;

public sealed partial class SkillSlot
{
    /// <inheritdoc cref="GearSlots.isAnyItemActive"/>
    [ExternalOnly]
    public static bool isAnyItemActive
    {
        get => Fight.Instance?.gear.isAnyItemActive == true;
        set => Fight.Instance?.gear.isAnyItemActive = value;
    }

    /// <inheritdoc cref="SkillSlotAimedButton.SetOnCancelButtonEnabling"/>
    [ExternalOnly] public void setOnCancelButtonEnabling(bool isEnabling) => _button?.SetOnCancelButtonEnabling(isEnabling);
}

public sealed partial class SkillSlotAimedButton
{
    /// <summary>Sets whether the end of an aim releases the other controls. In the game it always does.</summary>
    [ExternalOnly] public void SetOnCancelButtonEnabling(bool isEnabling) => _onCancelButtonEnabling = isEnabling;
}
