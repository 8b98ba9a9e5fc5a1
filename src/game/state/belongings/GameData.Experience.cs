using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>Experience and ranks. The player's level equals the rank's number.</summary>
public sealed partial class GameData
{
    private static readonly int[] DefaultExperience = [3500, 4000, .. Enumerable.Range(0, 28).Select(i => 4900 + 1400 * i)];

    /// <summary>The share of extra experience from missions.</summary>
    public float playerXPBoost;

    private int[]? _playerExperience;
    private float _playerInfiniteExpAddon = 1.05f;
    private VantorLevels? _vantorLevels, _vantorLevelsInfinite, _vantorLevelsInfiniteOverride;

    /// <summary>The experience needed from level i + 1 to the next.</summary>
    public int[] _PlayerExperience
    {
        get
        {
            if (_playerExperience == null)
                updateXpVariable();
            return _playerExperience!;
        }
    }

    public int RankNotificationShownNumber
    {
        get => Player.rankNotificationShownNumber;
        set => Player.rankNotificationShownNumber = value;
    }

    public int getPlayerLevel() => Player.level;

    /// <summary>The level that unlocks live events.</summary>
    public int GetMinimumLevelForEvents() => SWRVE.GetResourceAttribute("Player", "minimumPlayerLevelForEvents", 7);
    public bool AreEventsUnlocked() => Player.level >= GetMinimumLevelForEvents();

    public int getPlayerXp() => Player.xpRest;

    /// <summary>The defined ranks.</summary>
    public VantorLevels getVantorLevels() => _vantorLevels ??= LoadDefinedRanks();

    /// <summary>The ranks that repeat after the defined ones.</summary>
    public VantorLevels getVantorLevelsInfinite() =>
        _vantorLevelsInfinite ??= Resources.Load<VantorLevels>("Config/PlayerLevels/VariantInf/AllVantorInfiniteLevels")!;

    /// <summary>Ranks that replace single repeated ones.</summary>
    public VantorLevels getVantorLevelsInfiniteOverride() =>
        _vantorLevelsInfiniteOverride ??= Resources.Load<VantorLevels>("Config/PlayerLevels/InfiniteOverride/InfiniteOverrideLevels")!;

    /// <summary>Rereads the settings, which may have changed since the last scene.</summary>
    public void updateVariables(Scene from, Scene to)
    {
        updateXpVariable();
        _vantorLevels = _vantorLevelsInfinite = _vantorLevelsInfiniteOverride = null;
    }

    public void updateXpVariable()
    {
        _playerExperience = SWRVE.GetResourceAttributeArray("Player", "Experience", DefaultExperience);
        if (_playerExperience.Length == 0 || _playerExperience.Any(static step => step <= 0))
        {
            Debug.LogWarning("\"Experience\" of \"Player\" among the overrides has to be a list of numbers above 0; the game's own count.");
            _playerExperience = DefaultExperience;
        }
        _playerInfiniteExpAddon = SWRVE.GetResourceAttribute("Player", "InfiniteExpAddon", 1.05f);
    }

    /// <summary>Adds experience and raises the level as far as it reaches. Callers save the profile.</summary>
    public void addXp(int xp)
    {
        int before = Player.level;
        var (level, rest) = Climb(before, (long)Player.xpRest + xp);
        (Player.level, Player.xpRest) = (level, rest);
        if (level != before)
            PlayerLevelChanged?.Invoke();
        PlayerXpChanged?.Invoke();
    }

    /// <summary>The total experience from level 1 to the start of a level.</summary>
    public int GetExperienceOnLevel(int level)
    {
        long sum = 0;
        int step = 0;
        for (int i = 0; i < level - 1 && sum < int.MaxValue; i++)
            sum += step = StepAfter(step, i);
        return (int)Math.Min(sum, int.MaxValue);
    }

    /// <summary>The experience needed to reach a level from the level <paramref name="fromLevel"/>; -1 stands for the previous one.</summary>
    public int GetExperienceToLevel(int level, int fromLevel = -1) =>
        level < 2 ? 0 : fromLevel == -1 ? StepTo(level) : GetExperienceOnLevel(level) - GetExperienceOnLevel(level + fromLevel);

    public int GetExperience() => (int)Math.Min(int.MaxValue, (long)GetExperienceOnLevel(Player.level) + Player.xpRest);

    public float GetCurrentRankProgress() => (float)Player.xpRest / StepTo(Player.level + 1);
    public float getPlayerLevelProgress() => GetCurrentRankProgress();
    public int getRemainingXpToLevelUp() => StepTo(Player.level + 1) - Player.xpRest;

    /// <summary>Calculates the level after adding experience, without adding it.</summary>
    public int getPlayerLevelAfterAdd(int xp, int startLevel, int prevXPRest) => Climb(startLevel, (long)xp + prevXPRest).level;

    /// <inheritdoc cref="getPlayerLevelAfterAdd"/>
    public int getPlayerRestXPAfterAdd(int xp, int startLevel, int prevXPRest) => Climb(startLevel, (long)xp + prevXPRest).rest;

    /// <inheritdoc cref="getPlayerLevelAfterAdd"/>
    public float getPlayerLevelProgressAfterAdd(int xp, int startLevel, int startRestXp)
    {
        var (level, rest) = Climb(startLevel, (long)xp + startRestXp);
        return (float)rest / StepTo(level + 1);
    }

    public void setPlayerLevelDebug(int targetLevel)
    {
        int before = Player.level;
        (Player.level, Player.xpRest) = (targetLevel, 0);
        if (targetLevel == before)
            return;
        PlayerLevelChanged?.Invoke();
        PlayerXpChanged?.Invoke();
    }

    /// <summary>The highest rank whose reward was claimed. It stays behind the level until the player claims.</summary>
    public int getPlayerProgressionClaimedLevelNumber() => Player.progressionClaimedRankNumber;

    public void increasePlayerProgressionClaimedLevelNumber() => Player.progressionClaimedRankNumber++;

    public void setPlayerProgressionClaimedLevelNumber(int progressionRankNumber) =>
        Player.progressionClaimedRankNumber = progressionRankNumber;

    public int getSessionEnemyXp() => _sessionData.tally.experience;
    public int getSessionMandatoryObjectivesXp() => _sessionData.mandatoryObjectivesXpAmount;
    public int getSessionOptionalObjectivesXp() => _sessionData.optionalObjectivesXpAmount;

    /// <summary>The level and the remaining experience that a total of experience leads to.</summary>
    private (int level, int rest) Climb(int level, long pool)
    {
        int step = StepTo(level + 1);
        while (step > 0 && pool >= step)
        {
            pool -= step;
            step = StepAfter(step, level++);
        }
        return (level, (int)Math.Clamp(pool, int.MinValue, int.MaxValue));
    }

    /// <summary>The experience needed from the previous level to this one.</summary>
    private int StepTo(int level)
    {
        if (level < 2)
            return 0;
        int last = _PlayerExperience.Length - 1;
        int step = _PlayerExperience[Math.Min(level - 2, last)];
        for (int i = last + 1; i <= level - 2 && step < int.MaxValue; i++)
            step = StepAfter(step, i);
        return step;
    }

    /// <summary>Step i of the table. Beyond its end, each step is the previous one times a factor.</summary>
    private int StepAfter(int previous, int i) =>
        i < _PlayerExperience.Length ? _PlayerExperience[i] : (int)Math.Min(int.MaxValue, (double)((float)previous * _playerInfiniteExpAddon));

    private static VantorLevels LoadDefinedRanks()
    {
        string variant = SWRVE.GetResourceAttribute("Ranks", "ConfigVariant", "B");
        return Resources.Load<VantorLevels>($"Config/PlayerLevels/Variant{variant}/AllVantorLevels{variant}")!;
    }
}
