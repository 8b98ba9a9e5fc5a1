using Grimsquad.Core;

namespace Grimsquad.Progression;

/// <summary>What a rank or a level of the battle pass gives.</summary>
public abstract class PlayerReward
{
    public abstract string GetName();

    /// <summary>What it is good for; empty if its name says all.</summary>
    public virtual string GetHintDescription() => "";

    /// <summary>What the player gets of it: a card that he has already comes as something else.</summary>
    public virtual PlayerReward given => this;

    /// <summary>How reports call it.</summary>
    public abstract string reportName { get; }

    /// <summary>Grants it, all but the showing. Chests are opened by their screen.</summary>
    /// <param name="source">Names the occasion to the analytics.</param>
    public abstract void Grant(string source);
}

public sealed class PlayerRewardSC(int amount) : PlayerReward
{
    public int SCAmount { get; } = amount;
    public override string reportName => $"COINS {SCAmount}";

    public override string GetName() => string.Format(Localizer.text("REWARD_COINS"), Utils.FormatCount(SCAmount));

    public override void Grant(string source) => GameData.Instance.addCoins(SCAmount, source, saveProfileAutomatically: true);
}

public sealed class PlayerRewardHC(int amount) : PlayerReward
{
    public int HCAmount { get; } = amount;
    public override string reportName => $"GEMS {HCAmount}";

    public override string GetName() => string.Format(Localizer.text("REWARD_GEMS"), Utils.FormatCount(HCAmount));

    public override void Grant(string source) => GameData.Instance.addGems(HCAmount, source, saveProfileAutomatically: true);
}

public sealed class PlayerRewardChest(TokenCurrencyChest chest) : PlayerReward
{
    public TokenCurrencyChest Chest { get; } = chest;
    public override string reportName => $"CHEST {Chest.ChestName}";

    public override string GetName() => Localizer.text(Chest.ChestName);

    public override void Grant(string source) { }
}

/// <summary>Unlocks a card. Who bought that before the rank was reached gets the other reward.</summary>
public sealed class PlayerRewardSkill(Skill skill, PlayerReward? alternateReward = null) : PlayerReward
{
    public Skill Skill { get; } = skill;
    public PlayerReward? AlternateReward { get; } = alternateReward;
    public override string reportName => $"SKILL {Skill.Id}";

    public override PlayerReward given => AlternateReward != null && (Skill.IsBoughtBeforeUnlock() || Skill.isOwnedBeforeItsRank) ? AlternateReward : this;

    public override string GetName() => Skill.GetName();

    public override string GetHintDescription() => Skill.GetDescription();

    public override void Grant(string source) => GameData.Instance.AddBoughtSkillId(Skill.Id);
}

/// <summary>Marks the rank at which live events open.</summary>
public sealed class PlayerRewardUnlockEvents : PlayerReward
{
    public override string reportName => "";

    public override string GetName() => Localizer.text("LIVE_EVENTS");

    public override void Grant(string source) { }
}
