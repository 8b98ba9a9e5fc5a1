using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>Win the mission with a card in use. The parameter is the card's id and, if it matters, its level.</summary>
public abstract class FinishMissionWithStarCondition : StarConditionScript
{
    private Skill? _card;
    private int _level = 1;

    /// <summary>The card if the parameter names none.</summary>
    protected virtual Skill? usualCard => null;

    public override float getProgress() => getIsFailure() ? 0 : 1;
    public override string getDescription() => string.Format(Localizer.text("SC_FINISH_MISSION_WEAPON"), _card?.GetName(), _level);

    public override void update()
    {
        if (MissionStars.isMissionWon)
            Succeed();
    }

    protected abstract bool IsInUse(Skill card);

    protected override void setStarConditionValue(string parameter)
    {
        string[] words = parameter.Split(' ');
        if (Skill.All.TryGetValue(words[0].Trim().ToUpperInvariant(), out _card))
            _level = words.Length > 1 ? ToNumber(words[1]) : 1;
        else
            (_card, _level) = (usualCard, 0);
        if (_card == null)
            Fail();
        else
            Require(_card, _level, IsInUse(_card));
    }
}

/// <summary>Win the mission with a piece of gear in one of the slots.</summary>
public sealed class FinishMissionWithGearStarCondition : FinishMissionWithStarCondition
{
    protected override bool IsInUse(Skill card) =>
        Array.Find(Combat.EquipmentConfig.getSpecsList(), gear => gear.Skill == card) is { } gear
            && GameData.Instance.loadout.SlotOf(gear.id) >= 0;
}

/// <summary>Win the mission as one of the characters.</summary>
public sealed class FinishMissionWithWeaponStarCondition : FinishMissionWithStarCondition
{
    [SetOutside] public WeaponIds requiredWeaponId = WeaponIds.NOT_SET;

    protected override Skill? usualCard =>
        requiredWeaponId == WeaponIds.NOT_SET ? null : Skill.All.Values.FirstOrDefault(card => card.CharacterWeaponId == requiredWeaponId);

    protected override bool IsInUse(Skill card) => card.CharacterWeaponId == GameData.Instance.getActiveWeapon().id;
}
