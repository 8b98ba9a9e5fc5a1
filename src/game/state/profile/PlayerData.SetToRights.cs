using System.Collections;
using Grimsquad.Combat;

namespace Grimsquad.State;

/// <summary>A profile may be damaged and still readable, wherever it comes from. What can't be is set to what can.</summary>
public sealed partial class PlayerData
{
    /// <summary>Removes what holds nothing from all lists.</summary>
    private void RemoveGaps()
    {
        foreach (var field in typeof(PlayerData).GetFields())
        {
            if (field.GetValue(this) is not IList { IsFixedSize: false } list)
                continue;
            for (int i = list.Count - 1; i >= 0; i--)
            {
                if (list[i] is null or SavedLevel<string> { id: null })
                    list.RemoveAt(i);
            }
        }
    }

    private void SetToRights()
    {
        if (CharacterConfig.getSpecs(selectedCharacterId) == null)
            selectedCharacterId = CharacterIds.CHARACTER_ASSAULT_RIFLE;
        if (!Enum.IsDefined(controlsType))
            controlsType = ControlsType.CONTROLS_STICK_ATTACK_BUTTON;
        Array.Resize(ref equippedActiveSkills, NUMBER_OF_SKILL_SLOTS);
        for (int i = 0; i < NUMBER_OF_SKILL_SLOTS; i++)
        {
            if (!Enum.IsDefined(equippedActiveSkills[i]))
                equippedActiveSkills[i] = EquipmentIds.NONE;
        }
        while (freeChests.Count < NUMBER_OF_FREE_CHESTS)
            freeChests.Add(new FreeChestData());
        foreach (var card in skills)
            card.value = Math.Max(0, card.value);
        (level, highestCompletedLevelIndex) = (Math.Max(1, level), Math.Max(-1, highestCompletedLevelIndex));
        (xpRest, coins, gems) = (Math.Max(0, xpRest), Math.Max(0, coins), Math.Max(0, gems));
        (keysA, keysB, keysC) = (Math.Max(0, keysA), Math.Max(0, keysB), Math.Max(0, keysC));
        (specialEventTickets, hunterPoints, starsCount) = (Math.Max(0, specialEventTickets), Math.Max(0, hunterPoints), Math.Max(0, starsCount));
        (signDay, dailyChestProgress) = (Math.Max(0, signDay), Math.Clamp(dailyChestProgress, 0, 3));
        (MsxVolume, SfxVolume) = (Math.Clamp(MsxVolume, 0, 1), Math.Clamp(SfxVolume, 0, 1));
    }
}
