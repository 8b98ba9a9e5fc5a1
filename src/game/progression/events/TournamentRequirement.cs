namespace Grimsquad.Progression;

/// <summary>What a player needs to enter a tournament: a card at some level, the rank that opens the events, or nothing.</summary>
public sealed class TournamentRequirement
{
    public string RequirementSkillId = "";
    public bool PlayerLevelRequirement;

    /// <summary>The card's level, from 1. While the player is below the rank that opens the events, it is that rank.</summary>
    public int RequiredLevel { get => IsPlayerLevelRequirementFulfilled() ? field : game.GetMinimumLevelForEvents(); set; }

    /// <summary>False if the card isn't required after all.</summary>
    public bool MustFulfillRequirement = true;

    private static GameData game => GameData.Instance;

    /// <summary>
    /// Replaces the requirement by that in the settings. What they lack is reported; the first character is asked for then, or level 1.
    /// </summary>
    public void UpdateTournamentRequirement(int tournamentId)
    {
        const string First = nameof(CharacterIds.CHARACTER_ASSAULT_RIFLE);
        string resource = $"Tournament{tournamentId}", card = SWRVE.GetResourceAttribute(resource, "RequirementId", ""),
            binding = $"{SWRVE.GetResourceAttribute<object>(resource, "MustFulfillRequirement", "")}"; // with quotation marks or without
        int level = SWRVE.GetResourceAttribute(resource, "LevelRequirement", -1);
        if (card == "")
            Debug.LogError($"SWRVE missing attribute RequirementId in {resource} resource. Defaulting to {First}.");
        else if (!Skill.All.ContainsKey(card))
            Debug.LogError($"SWRVE attribute RequirementId in {resource} resource is not valid ({card}). Defaulting to {First}.");
        if (level == -1)
            Debug.LogError($"SWRVE missing attribute LevelRequirement in {resource} resource. Defaulting to 1.");
        if (binding == "")
            Debug.LogError($"SWRVE missing attribute MustFulfillRequirement in {resource} resource. Defaulting to true.");
        else if (!bool.TryParse(binding, out _))
            Debug.LogError($"SWRVE attribute MustFulfillRequirement {binding} in {resource} resource is invalid. Defaulting to true.");
        RequirementSkillId = Skill.All.ContainsKey(card) ? card : First;
        MustFulfillRequirement = !bool.TryParse(binding, out bool isBinding) || isBinding;
        PlayerLevelRequirement = SWRVE.GetResourceAttribute(resource, "ProfileLevelRequirement", false);
        RequiredLevel = level == -1 ? 1 : level;
    }

    /// <summary>Whether the settings have a requirement for a tournament, which then replaces its own.</summary>
    public static bool IsSet(int tournamentId) => SWRVE.GetResourceAttribute($"Tournament{tournamentId}", "RequirementId", "") != "";

    /// <summary>The required card; null if there is none or no such card exists.</summary>
    public Skill? skill => MustFulfillRequirement ? Skill.All.GetValueOrDefault(RequirementSkillId) : null;

    public bool IsRequirementFulfilled() =>
        skill is not { } asked || !asked.IsLocked() && game.cards.LevelOf(asked.Id) + 1 >= RequiredLevel;

    public bool IsPlayerLevelRequirementFulfilled() => !PlayerLevelRequirement || game.AreEventsUnlocked();
}
