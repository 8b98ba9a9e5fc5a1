using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>Win the mission with a card in use. The parameter is the card's id and, if it matters, its level.</summary>
public abstract class FinishMissionWithStarCondition : StarConditionScript
{
    private Skill? _card;
    private int _level;

    public override float getProgress() => getIsFailure() ? 0 : 1;
    public override string getDescription() => string.Format(Localizer.text(_level > 1 ? "SC_FINISH_MISSION_WEAPON_LEVEL" : "SC_FINISH_MISSION_WEAPON"), _card?.GetName(), _level);

    public override void update()
    {
        if (isMissionWon)
            Succeed();
    }

    protected abstract bool IsInUse(Skill card);

    protected override void setStarConditionValue(string parameter)
    {
        string[] words = parameter.Split(' ');
        _card = Skill.All.GetValueOrDefault(words[0].Trim().ToUpperInvariant());
        _level = words.Length > 1 ? ToNumber(words[1]) : 1;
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
        Array.Find(Combat.EquipmentConfig.getSpecsList(), gear => gear.Skill == card) is { } gear && GameData.Instance.isSkillActive(gear.id) >= 0;
}

/// <summary>Win the mission as one of the characters.</summary>
public sealed class FinishMissionWithWeaponStarCondition : FinishMissionWithStarCondition
{
    protected override bool IsInUse(Skill card) => card.CharacterWeaponId == GameData.Instance.getActiveWeapon().id;
}
