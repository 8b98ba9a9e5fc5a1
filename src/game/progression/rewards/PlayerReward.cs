namespace Grimsquad.Progression;

/// <summary>
/// A reward of any origin: a rank, a mission, a day, a purchase. Each kind has its own name and its way into the profile.
/// <see cref="GrantAll"/> is the only method that grants rewards, except for the contents of chests: those are granted by <see
/// cref="ChestHaul"/>.
/// </summary>
public abstract class PlayerReward
{
    public abstract string GetName();

    /// <summary>The picture's scale, compared with other rewards.</summary>
    public virtual float GetIconScale() => 1;

    /// <summary>A short explanation; empty if the name is enough.</summary>
    public virtual string GetHintDescription() => "";

    /// <summary>What the player actually receives. A card that the player owns may be replaced.</summary>
    public virtual PlayerReward given => this;

    /// <summary>The name in reports.</summary>
    public abstract string reportName { get; }

    /// <summary>Lists the names of rewards, such as "500 coins and 2 × Small chest".</summary>
    public static string NameAll(IEnumerable<PlayerReward> rewards) => Localizer.List(rewards.CountBy(static reward => reward.GetName())
        .Select(static thing => thing.Value == 1 ? thing.Key : $"{thing.Value}\u00A0× {thing.Key}"));

    /// <summary>
    /// Grants all rewards and requests a save. Claims that callers mark in the same frame go into the same save. Returns the chests that
    /// the player gets. The caller fills them in the same frame, with <see cref="ChestHaul.Fill"/> or by opening them.
    /// </summary>
    /// <param name="source">The occasion, for reports.</param>
    public static List<TokenCurrencyChest> GrantAll(IEnumerable<PlayerReward> rewards, string source)
    {
        var game = GameData.Instance;
        List<TokenCurrencyChest> chests = [];
        foreach (var reward in rewards)
            reward.given.Enter(game, source, chests);
        game.savePlayerData(true);
        return chests;
    }

    /// <summary>Adds the reward to the profile without saving. Chests are only added to the list of those to open.</summary>
    protected abstract void Enter(GameData game, string source, List<TokenCurrencyChest> chests);
}

public sealed class PlayerRewardSC(int amount) : PlayerReward
{
    public int SCAmount { get; } = amount;
    public override string reportName => $"COINS {SCAmount}";

    public override string GetName() => Localizer.count("REWARD_COINS", SCAmount);

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests) => game.purse.coins.Add(SCAmount, source);
}

public sealed class PlayerRewardHC(int amount) : PlayerReward
{
    public int HCAmount { get; } = amount;
    public override string reportName => $"GEMS {HCAmount}";

    public override string GetName() => Localizer.count("REWARD_GEMS", HCAmount);

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests) => game.purse.gems.Add(HCAmount, source);
}

/// <summary>Keys for live event chests, of one kind.</summary>
public sealed class PlayerRewardKeys(GameCurrency kind, int amount) : PlayerReward
{
    public GameCurrency Kind { get; } = kind;
    public int Amount { get; } = amount;
    public override string reportName => $"{Kind} {Amount}";

    public override string GetName() => Localizer.count("REWARD_KEYS", Amount);

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests) =>
        game.purse.KeysOf(Kind).Add(Amount, source);
}

/// <summary>Tickets for the special event.</summary>
public sealed class PlayerRewardTickets(int amount) : PlayerReward
{
    public int Amount { get; } = amount;
    public override string reportName => $"TICKETS {Amount}";

    public override string GetName() => Localizer.count("REWARD_TICKETS", Amount);

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests) => game.purse.tickets.Add(Amount, source);
}

/// <summary>Extra revivals for missions.</summary>
public sealed class PlayerRewardRevives(int amount) : PlayerReward
{
    public int Amount { get; } = amount;
    public override string reportName => $"REVIVES {Amount}";

    public override string GetName() => Localizer.count("REWARD_REVIVES", Amount);

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests) => game.purse.AddRevives(Amount);
}

public sealed class PlayerRewardTrophies(int amount) : PlayerReward
{
    public int Amount { get; } = amount;
    public override string reportName => $"TROPHIES {Amount}";

    public override string GetName() => Localizer.count("REWARD_TROPHIES", Amount);

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests) => game.purse.trophies.Add(Amount);
}

public sealed class PlayerRewardChest(TokenCurrencyChest chest) : PlayerReward
{
    public TokenCurrencyChest Chest { get; } = chest;
    public override string reportName => $"CHEST {Chest.ChestName}";

    public override string GetName() => Localizer.textOrOwn(Chest.ChestName);

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests) => chests.Add(Chest);
}

/// <summary>Cards of one rarity. They are drawn when the player turns them over, as in a chest.</summary>
public sealed class PlayerRewardCards(RarityIds rarity, int count) : PlayerReward
{
    public RarityIds Rarity { get; } = rarity;
    public int Count { get; } = count;

    /// <summary>
    /// The chest that the cards are drawn from, if there is one. <see cref="Count"/> then counts the different cards in it. Otherwise it
    /// counts the copies, which are of up to three cards.
    /// </summary>
    public TokenCurrencyChest? Chest { get; init; }

    public override string reportName => $"CARDS {Rarity} {Count}";

    public override string GetName() => Localizer.count($"REWARD_CARDS_{Rarity}", Chest?.TotalTokenAmount ?? Count);

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests) =>
        chests.Add(Chest ?? TokenCurrencyChest.OfCards("FreeChest", Rarity, kinds: Math.Min(Count, 3), Count));
}

/// <summary>Further copies of a card that the player owns.</summary>
public sealed class PlayerRewardTokens(Skill skill, int count) : PlayerReward
{
    public Skill Skill { get; } = skill;
    public int Count { get; } = count;
    public override string reportName => $"TOKENS {Skill.Id} {Count}";

    public override string GetName() => $"{Skill.GetName()} ×{Count}";

    public override string GetHintDescription() => Skill.GetDescription();

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests) => game.cards.Add(Skill.Id, Count);
}

/// <summary>Unlocks a card. If the player already owns it when reaching its rank, the rank gives the alternative reward.</summary>
public sealed class PlayerRewardSkill(Skill skill, PlayerReward? alternateReward = null) : PlayerReward
{
    public Skill Skill { get; } = skill;
    public PlayerReward? AlternateReward { get; } = alternateReward;

    /// <summary>Whether the card comes before its rank. The rank then gives another reward.</summary>
    public bool isAheadOfRank { get; init; }

    public override string reportName => $"SKILL {Skill.Id}";

    public override PlayerReward given =>
        AlternateReward != null && (Skill.IsBoughtBeforeUnlock() || Skill.isOwnedBeforeItsRank) ? AlternateReward : this;

    public override string GetName() => Skill.GetName();

    public override float GetIconScale() => Skill.Category.IconScale;

    public override string GetHintDescription() =>
        string.Format(Localizer.text("NAME_AND_VALUE"), Skill.Category.GetCategoryName(), Skill.GetDescription());

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests)
    {
        Skill.Join();
        if (isAheadOfRank)
            game.cards.BuyBeforeUnlock(Skill.Id);
    }
}

/// <summary>Marks the rank that unlocks live events.</summary>
public sealed class PlayerRewardUnlockEvents : PlayerReward
{
    public override string reportName => "";

    public override string GetName() => Localizer.text("LIVE_EVENTS");

    public override float GetIconScale() => 0.8f;

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests) { }
}

/// <summary>The reward for registering before the game's release. The menu grants it.</summary>
public sealed class PlayerRewardPreregistration : PlayerReward
{
    public override string reportName => "PREREGISTRATION";

    public override string GetName() => Localizer.text("PREREGISTRATION_TITLE");

    protected override void Enter(GameData game, string source, List<TokenCurrencyChest> chests) =>
        game.EditPlayer().pendingRewardForPreregistration = true;
}
