using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>Cards for each character or each piece of gear, at most as many as its last level needs.</summary>
public sealed class PlayerRewardCardsOfEach(string selector, int count) : PlayerReward
{
    public override string reportName => $"{selector} {count}";

    public override string GetName() => string.Format(Localizer.text($"REWARD_{selector}"), count);

    /// <summary>The number of cards that the player gets of all kinds together.</summary>
    public int total => Skill.All.Values.Where(IsMeant).Sum(CountOf);

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests)
    {
        foreach (var card in Skill.All.Values.Where(IsMeant))
            game.cards.Add(card.Id, CountOf(card));
    }

    private int CountOf(Skill card) => Math.Min(count, card.GetAmountOfMissingTokens());

    private bool IsMeant(Skill card) => selector switch
    {
        "ALL_CARDS" => true,
        "CHARACTER_CARDS" => card.Category == SkillCategory.CharacterSkill,
        _ => card.Category == SkillCategory.ActiveSkill,
    };
}

/// <summary>Minutes of doubled coins from missions.</summary>
public sealed class PlayerRewardDoubler(int minutes) : PlayerReward
{
    public override string reportName => $"DOUBLER {minutes}";

    public override string GetName() => string.Format(Localizer.text("REWARD_DOUBLER"), minutes);

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests) =>
        CoinsDoublerController.AddDoublingExtraTime(minutes * 60);
}

/// <summary>The battle pass, which unlocks the second reward of each level.</summary>
public sealed class PlayerRewardBattlePass : PlayerReward
{
    public override string reportName => "BATTLE_PASS";

    public override string GetName() => Localizer.text("OFFER_BATTLE_PASS");

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests) => game.events.SetPassVip(true);
}
