using Grimsquad.Core;

namespace Grimsquad.Progression;

/// <summary>What a rank or a level of the battle pass gives.</summary>
public abstract class PlayerReward;

public sealed class PlayerRewardSC(int amount) : PlayerReward
{
    public int SCAmount { get; } = amount;
}

public sealed class PlayerRewardHC(int amount) : PlayerReward
{
    public int HCAmount { get; } = amount;
}

public sealed class PlayerRewardChest(TokenCurrencyChest chest) : PlayerReward
{
    public TokenCurrencyChest Chest { get; } = chest;
}

/// <summary>Unlocks a card. Who bought that before the rank was reached gets the other reward.</summary>
public sealed class PlayerRewardSkill(Skill skill, PlayerReward? alternateReward = null) : PlayerReward
{
    public Skill Skill { get; } = skill;
    public PlayerReward? AlternateReward { get; } = alternateReward;
}

/// <summary>Marks the rank at which live events open.</summary>
public sealed class PlayerRewardUnlockEvents : PlayerReward;
