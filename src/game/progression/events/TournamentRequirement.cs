namespace Grimsquad.Progression;

/// <summary>What a player needs to enter a tournament: a card at some level, the rank that opens the events, or nothing.</summary>
public sealed class TournamentRequirement
{
    public string RequirementSkillId = "";
    public bool PlayerLevelRequirement;

    /// <summary>The card's level, from 1.</summary>
    public int RequiredLevel;

    /// <summary>False if the card isn't required after all.</summary>
    public bool MustFulfillRequirement = true;

    private static GameData game => GameData.Instance;

    /// <summary>Applies the settings for a tournament. Values without a setting stay.</summary>
    public void UpdateTournamentRequirement(int tournamentId)
    {
        string resource = $"Tournament{tournamentId}";
        string card = SWRVE.GetResourceAttribute(resource, "RequirementId", RequirementSkillId);
        if (card == "" || Skill.All.ContainsKey(card))
            RequirementSkillId = card;
        else
            Debug.LogWarning($"{resource} can't ask for {card}: there is no such card.");
        RequiredLevel = SWRVE.GetResourceAttribute(resource, "LevelRequirement", RequiredLevel);
        MustFulfillRequirement = SWRVE.GetResourceAttribute(resource, "MustFulfillRequirement", MustFulfillRequirement);
        PlayerLevelRequirement = SWRVE.GetResourceAttribute(resource, "ProfileLevelRequirement", PlayerLevelRequirement);
    }

    /// <summary>The required card; null if there is none or no such card exists.</summary>
    public Skill? skill => MustFulfillRequirement ? Skill.All.GetValueOrDefault(RequirementSkillId) : null;

    public bool IsRequirementFulfilled() =>
        skill is not { } asked || !asked.IsLocked() && game.cards.LevelOf(asked.Id) + 1 >= RequiredLevel;

    public bool IsPlayerLevelRequirementFulfilled() => !PlayerLevelRequirement || game.AreEventsUnlocked();
}
