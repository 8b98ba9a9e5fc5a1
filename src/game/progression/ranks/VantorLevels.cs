namespace Grimsquad.Progression;

/// <summary>A rank's reward. It can replace the reward of a single rank after the defined ones.</summary>
public sealed class Rank(PlayerReward? reward = null)
{
    public PlayerReward? Reward { get; } = reward;
    public bool OverridesInfiniteLevel;
    public int LevelToOverride = -1;
}

/// <summary>A table of ranks. Rank 1 has index 0.</summary>
public sealed class VantorLevels
{
    public readonly List<Rank> Levels;

    private readonly Dictionary<Skill, int> skillsRequiredRanks = [];

    public VantorLevels(params List<Rank> levels)
    {
        Levels = levels;
        for (int i = 0; i < levels.Count; i++)
        {
            if (levels[i].Reward is PlayerRewardSkill { Skill: var card })
                skillsRequiredRanks[card] = i + 1;
        }
    }

    /// <summary>The rank that gives a card; 0 if there is none. In a table of replacements, it is the replaced rank.</summary>
    public int GetSkilLRequiredRankNumber(Skill skill, bool overridenRanks)
    {
        if (!overridenRanks)
            return skillsRequiredRanks.GetValueOrDefault(skill);
        foreach (var rank in Levels)
        {
            if (rank.OverridesInfiniteLevel && rank.Reward is PlayerRewardSkill reward && reward.Skill == skill)
                return rank.LevelToOverride;
        }
        return 0;
    }
}
