namespace Grimsquad.Progression;

/// <summary>The kind of a card: a character or gear.</summary>
public sealed class SkillCategory
{
    public static readonly SkillCategory
        CharacterSkill = new() { ResourcePrefix = "CharacterSkill_", CategoryNameId = "CATEGORY_CHARACTERS", IconScale = 1.1f },
        ActiveSkill = new() { ResourcePrefix = "ActiveSkill_", CategoryNameId = "CATEGORY_GEAR" };

    /// <summary>The prefix of the cards' groups in the settings.</summary>
    public string ResourcePrefix = "";

    /// <summary>The scale of a card's icon among rewards.</summary>
    public float IconScale = 1;

    public string CategoryNameId = "";

    public string GetCategoryName() => Localizer.text(CategoryNameId);
}
