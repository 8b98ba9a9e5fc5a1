namespace Grimsquad.Progression;

/// <summary>What a card is for: a character or a piece of gear.</summary>
public sealed class SkillCategory
{
    public static readonly SkillCategory
        CharacterSkill = new() { ResourcePrefix = "CharacterSkill_", CategoryNameId = "CATEGORY_CHARACTERS", IconScale = 1.1f },
        ActiveSkill = new() { ResourcePrefix = "ActiveSkill_", CategoryNameId = "CATEGORY_GEAR" };

    /// <summary>Begins the names of the cards' remote-configuration resources.</summary>
    public string ResourcePrefix = "";

    /// <summary>The size of a card's icon where it is shown as a reward.</summary>
    public float IconScale = 1;

    public string CategoryNameId = "";

    public string GetCategoryName() => Localizer.text(CategoryNameId);
}
