/*
 * Keeps, for each skill group id, the gear ids it contains.
 */
namespace Grimsquad.Combat;

public sealed class SkillGroupSpecs : IListItem<SkillGroupIds>
{
    [ExternalOnly] public EquipmentIds[] skills = [];
}

public sealed class SkillGroupConfig : ListConfig<SkillGroupSpecs, SkillGroupIds>;
