using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>What a player needs to enter a tournament: a card at some level, the rank that opens the events, or nothing.</summary>
public sealed class TournamentRequirement
{
    public string RequirementSkillId = "";
    public bool PlayerLevelRequirement;

    /// <summary>The level of the card, from 1.</summary>
    public int RequiredLevel;

    /// <summary>The card is really asked for.</summary>
    public bool MustFulfillRequirement = true;

    /// <summary>Takes over what settings ask for a tournament. What they don't say stays.</summary>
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

    /// <summary>The card that is asked for; none if there is no such card.</summary>
    public Skill? skill => MustFulfillRequirement ? Skill.All.GetValueOrDefault(RequirementSkillId) : null;

    public bool IsRequirementFulfilled() =>
        skill is not { } asked || !asked.IsLocked() && GameData.Instance.getSkillLevel(asked.Id) + 1 >= RequiredLevel;

    public bool IsPlayerLevelRequirementFulfilled() => !PlayerLevelRequirement || GameData.Instance.AreEventsUnlocked();
}
