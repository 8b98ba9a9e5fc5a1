namespace Grimsquad.Progression;

/// <summary>
/// Something that the player is given, whatever the occasion: a rank, a mission, a day, a purchase. Each kind says what it is called and how
/// it enters the profile; <see cref="GrantAll"/> is the only way in.
/// </summary>
public abstract class PlayerReward
{
    public abstract string GetName();

    /// <summary>How large its picture is beside others.</summary>
    public virtual float GetIconScale() => 1;

    /// <summary>What it is good for; empty if its name says all.</summary>
    public virtual string GetHintDescription() => "";

    /// <summary>What the player gets of it: a card that he has already may come as something else.</summary>
    public virtual PlayerReward given => this;

    /// <summary>How reports call it.</summary>
    public abstract string reportName { get; }

    /// <summary>
    /// Gives all of it at once and asks for one save, in which goes what the caller marks as claimed in the same frame. Answers with the chests
    /// that have to be opened now: they are filled when their screen opens.
    /// </summary>
    /// <param name="source">Names the occasion to the analytics.</param>
    public static List<TokenCurrencyChest> GrantAll(IEnumerable<PlayerReward> rewards, string source)
    {
        List<TokenCurrencyChest> chests = [];
        foreach (var reward in rewards)
            reward.given.Enter(source, chests);
        GameData.Instance.savePlayerData(true);
        return chests;
    }

    /// <summary>Enters it into the profile, without saving. A chest is only added to those that are to be opened.</summary>
    protected abstract void Enter(string source, List<TokenCurrencyChest> chests);
}

public sealed class PlayerRewardSC(int amount) : PlayerReward
{
    public int SCAmount { get; } = amount;
    public override string reportName => $"COINS {SCAmount}";

    public override string GetName() => Localizer.count("REWARD_COINS", SCAmount);

    protected override void Enter(string source, List<TokenCurrencyChest> chests) => GameData.Instance.addCoins(SCAmount, source);
}

public sealed class PlayerRewardHC(int amount) : PlayerReward
{
    public int HCAmount { get; } = amount;
    public override string reportName => $"GEMS {HCAmount}";

    public override string GetName() => Localizer.count("REWARD_GEMS", HCAmount);

    protected override void Enter(string source, List<TokenCurrencyChest> chests) => GameData.Instance.addGems(HCAmount, source);
}

/// <summary>Keys for the chests of live events, of one of three kinds.</summary>
public sealed class PlayerRewardKeys(GameCurrency kind, int amount) : PlayerReward
{
    public GameCurrency Kind { get; } = kind;
    public int Amount { get; } = amount;
    public override string reportName => $"{Kind} {Amount}";

    public override string GetName() => Localizer.count("REWARD_KEYS", Amount);

    protected override void Enter(string source, List<TokenCurrencyChest> chests) => GameData.Instance.addKeys(Kind, Amount, source);
}

/// <summary>Tickets for the special event.</summary>
public sealed class PlayerRewardTickets(int amount) : PlayerReward
{
    public int Amount { get; } = amount;
    public override string reportName => $"TICKETS {Amount}";

    public override string GetName() => Localizer.count("REWARD_TICKETS", Amount);

    protected override void Enter(string source, List<TokenCurrencyChest> chests) => GameData.Instance.addSpecialEventTickets(Amount, source);
}

/// <summary>Each lets the player get up once more in a mission.</summary>
public sealed class PlayerRewardRevives(int amount) : PlayerReward
{
    public int Amount { get; } = amount;
    public override string reportName => $"REVIVES {Amount}";

    public override string GetName() => Localizer.count("REWARD_REVIVES", Amount);

    protected override void Enter(string source, List<TokenCurrencyChest> chests) => GameData.Instance.AddUsableRevives(Amount);
}

public sealed class PlayerRewardTrophies(int amount) : PlayerReward
{
    public int Amount { get; } = amount;
    public override string reportName => $"TROPHIES {Amount}";

    public override string GetName() => Localizer.count("REWARD_TROPHIES", Amount);

    protected override void Enter(string source, List<TokenCurrencyChest> chests) => GameData.Instance.addEventTrophies(Amount);
}

public sealed class PlayerRewardChest(TokenCurrencyChest chest) : PlayerReward
{
    public TokenCurrencyChest Chest { get; } = chest;
    public override string reportName => $"CHEST {Chest.ChestName}";

    public override string GetName() => Localizer.textOrOwn(Chest.ChestName);

    protected override void Enter(string source, List<TokenCurrencyChest> chests) => chests.Add(Chest);
}

/// <summary>Some cards of one rarity. Which they are is drawn when they are turned over, as from a chest.</summary>
public sealed class PlayerRewardCards(RarityIds rarity, int count) : PlayerReward
{
    public RarityIds Rarity { get; } = rarity;
    public int Count { get; } = count;

    /// <summary>What they are drawn from. Without one there are up to three different ones.</summary>
    public TokenCurrencyChest? Chest { get; init; }

    public override string reportName => $"CARDS {Rarity} {Count}";

    public override string GetName() => Localizer.count($"REWARD_CARDS_{Rarity}", Count);

    protected override void Enter(string source, List<TokenCurrencyChest> chests) => chests.Add(Chest ?? new TokenCurrencyChest("FreeChest")
    {
        IsNotShowingChest = true,
        CommonTokenFrequency = Rarity == RarityIds.COMMON ? 1 : 0,
        RareTokenFrequency = Rarity == RarityIds.RARE ? 1 : 0,
        EpicTokenFrequency = Rarity == RarityIds.EPIC ? 1 : 0,
        GalacticTokenFrequency = Rarity == RarityIds.GALACTIC ? 1 : 0,
        RewardsScalling = [new ChestRewardScalling { VantorLevel = 1, DisplayedCardsAmount = Math.Min(Count, 3), TotalTokenAmount = Count }],
    });
}

/// <summary>Cards of one kind, of which the player has the first already.</summary>
public sealed class PlayerRewardTokens(Skill skill, int count) : PlayerReward
{
    public Skill Skill { get; } = skill;
    public int Count { get; } = count;
    public override string reportName => $"TOKENS {Skill.Id} {Count}";

    public override string GetName() => $"{Skill.GetName()} ×{Count}";

    public override string GetHintDescription() => Skill.GetDescription();

    protected override void Enter(string source, List<TokenCurrencyChest> chests) => GameData.Instance.addTokens(Skill.Id, Count);
}

/// <summary>Unlocks a card. Who has it before the rank that gives it gets the other reward there.</summary>
public sealed class PlayerRewardSkill(Skill skill, PlayerReward? alternateReward = null) : PlayerReward
{
    public Skill Skill { get; } = skill;
    public PlayerReward? AlternateReward { get; } = alternateReward;

    /// <summary>It isn't a rank that gives it. The card's own rank then has something else to give.</summary>
    public bool isAheadOfRank { get; init; }

    public override string reportName => $"SKILL {Skill.Id}";

    public override PlayerReward given => AlternateReward != null && (Skill.IsBoughtBeforeUnlock() || Skill.isOwnedBeforeItsRank) ? AlternateReward : this;

    public override string GetName() => Skill.GetName();

    public override float GetIconScale() => Skill.Category.IconScale;

    public override string GetHintDescription() => Skill.GetDescription();

    protected override void Enter(string source, List<TokenCurrencyChest> chests)
    {
        Skill.Join();
        if (isAheadOfRank)
            GameData.Instance.AddBoughtBeforeUnlockSkillId(Skill.Id);
    }
}

/// <summary>Marks the rank at which live events open.</summary>
public sealed class PlayerRewardUnlockEvents : PlayerReward
{
    public override string reportName => "";

    public override string GetName() => Localizer.text("LIVE_EVENTS");

    public override float GetIconScale() => 0.8f;

    protected override void Enter(string source, List<TokenCurrencyChest> chests) { }
}

/// <summary>The thanks for who signed up before the game was out. The menu hands them over.</summary>
public sealed class PlayerRewardPreregistration : PlayerReward
{
    public override string reportName => "PREREGISTRATION";

    public override string GetName() => Localizer.text("PREREGISTRATION_TITLE");

    protected override void Enter(string source, List<TokenCurrencyChest> chests) => GameData.Instance.setPreregistartionRewardPending(true);
}
