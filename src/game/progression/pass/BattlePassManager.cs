using static Grimsquad.Progression.EBattlePassChallengeTypes;

namespace Grimsquad.Progression;

/// <summary>
/// The pass: challenges in a row, of which only the first one that isn't done counts what missions bring. When all that the player may
/// take of a ladder is taken, the next one begins, and the last one begins anew.
/// </summary>
public static class BattlePassManager
{
    public const string LaddersPath = "Config/BattlePass/AllBattlePassLevels";

    /// <summary>While it is off, nothing of the pass is seen or saved.</summary>
    public static bool IsEnabled() => SWRVE.GetResourceAttribute("Features", "BattlePassChallenges", false);

    public static IReadOnlyList<BattlePassLevel> GetChallengesData() => ladder.AllLevels;

    /// <summary>How far the player is with a level.</summary>
    public static SavedBattlePassData GetChallengeData(int idx) => game.GetBattlePassData().GetValueOrDefault(idx) ?? new SavedBattlePassData();

    /// <summary>The level that counts, from 0; -1 when all are done.</summary>
    public static int GetCurrentSlotIndex()
    {
        for (int i = 0; i < ladder.AllLevels.Count; i++)
        {
            if (!GetChallengeData(i).Completed)
                return i;
        }
        return -1;
    }

    /// <summary>What the pass asks for now, if anything.</summary>
    public static BattlePassLevel? GetCurrentChallenge() => IsEnabled() && GetCurrentSlotIndex() is >= 0 and var current ? ladder.AllLevels[current] : null;

    /// <summary>How many levels are done whose reward for everybody, or whose reward of the pass, still lies there. Whether the player has the pass is not asked.</summary>
    public static int GetReadyToClaimChallengesCount(bool vip) => Enumerable.Range(0, ladder.AllLevels.Count).Count(i => IsReady(GetChallengeData(i), vip));

    /// <summary>How many rewards the player can take now.</summary>
    public static int CountClaimable() => GetReadyToClaimChallengesCount(vip: false) + (game.GetBattlePassVip() ? GetReadyToClaimChallengesCount(vip: true) : 0);

    /// <summary>What the menu says is there. Rewards of the pass count for everybody, unless settings have it otherwise.</summary>
    public static int CountNews() => SWRVE.GetResourceAttribute("BattlePass", "CountsOnlyTakeable", false) ? CountClaimable()
        : GetReadyToClaimChallengesCount(vip: false) + GetReadyToClaimChallengesCount(vip: true);

    public static bool CanClaim(int idx, bool isVip) => IsReady(GetChallengeData(idx), isVip) && (!isVip || game.GetBattlePassVip());

    /// <summary>
    /// How many rewards of the pass were earned in vain if this one is taken without having it: with the last free one the next ladder begins.
    /// </summary>
    public static int CountLostBy(int idx, bool isVip)
    {
        bool isLast = !isVip && !game.GetBattlePassVip() && Enumerable.Range(0, ladder.AllLevels.Count).All(i => i == idx || GetChallengeData(i).Claimed);
        return isLast ? GetReadyToClaimChallengesCount(vip: true) : 0;
    }

    public static PlayerReward GetReward(int idx, bool isVip)
    {
        var level = ladder.AllLevels[idx];
        if (!isVip)
            return level.BasicReward.given;
        bool isLast = idx == ladder.AllLevels.Count - 1;
        return isLast && ladder.RewardToOverrideLastRewardWith is { } last && last.Skill.IsLocked() ? last : level.VipReward.given;
    }

    /// <summary>Gives a reward and marks it as taken, in one save. Answers with the chests that have to be opened now, or none if it can't be taken.</summary>
    public static List<TokenCurrencyChest>? ClaimReward(int idx, bool isVip)
    {
        if (!IsEnabled() || idx < 0 || idx >= ladder.AllLevels.Count || !CanClaim(idx, isVip))
            return null;
        var chests = PlayerReward.GrantAll([GetReward(idx, isVip)], SWRVE.GetResourceAttribute("BattlePass", "ReportedAs", "PlayerLevelUp"));
        var level = Find(idx);
        if (isVip)
            level.ClaimedVip = true;
        else
            level.Claimed = true;
        if (Enumerable.Range(0, ladder.AllLevels.Count).Select(GetChallengeData).All(static done => done.Claimed && (done.ClaimedVip || !game.GetBattlePassVip())))
            Begin(ladderIndex + 1);
        SaveToProfile();
        return chests;
    }

    /// <summary>Counts what a mission or live event brought, won or lost, once it is over. One that completes a level goes on to the next with what is counted after that.</summary>
    public static void MissionResultsScreenDataProcessing(bool success)
    {
        if (!IsEnabled())
            return;
        var kind = game.isLiveEventSession() ? BattlePassChallengeParameters.Event : BattlePassChallengeParameters.Mission;
        if (success && !game.isLiveEventSession())
            AddLevelValue(BPC_GET_ALL_STARS_IN_X_MISSIONS_IN_A_ROW, game.GetConsequentThreeStarsMissionsCount(), [kind], setInsteadOfAdd: true);

        AddLevelValue(BPC_KILL_X_ENEMIES, game.getSessionKillCount(), [kind]);
        foreach (var (source, kills) in game.getSessionEnemyKillCountBySourceStringId().known)
            AddLevelValue(BPC_KILL_X_ENEMIES_USING_PARTICULAR_SKILL, kills, [BattlePassChallengeParameters.Skill(source)]);
        if (success)
        {
            AddWinWithout(BPC_FINISH_MISSION_WITHOUT_USING_WEAPON, sparesLeader && game.isWithoutShootingFromGun() ? 0 : game.getSessionEnemiesKilledByShootingWeapon());
            AddWinWithout(BPC_FINISH_MISSION_WITHOUT_USING_GEAR, sparesLeader && !hasUsedGear ? 0 : game.getSessionEnemiesKilledByGear());
            AddWinWithout(BPC_FINISH_MISSION_WITHOUT_EMPTYING_CLIP, game.getSessionWeaponClipEmptiedCount());
            AddWinWithout(BPC_FINISH_MISSION_WITHOUT_GETTING_HIT, game.getSessionPlayerGotHitCount());
        }
        var byGear = game.getSessionEnemyKillCountByGearBySourceStringId().known;
        if (byGear.Count == 3 || sparesLeader && byGear.Count > 3)
            AddLevelValue(BPC_USE_3_TYPES_OF_GEAR_TO_KILL_X_ENEMIES_DURING_ONE_MISSION, byGear.Values.Sum(), [kind]);
        AddLevelValue(BPC_KILL_X_ENEMIES_USING_WEAPON, game.getSessionEnemiesKilledByShootingWeapon(), [kind]);
        AddLevelValue(BPC_KILL_X_ENEMIES_USING_GEAR, game.getSessionEnemiesKilledByGear(), [kind]);
        SaveToProfile();

        void AddWinWithout(EBattlePassChallengeTypes type, int count)
        {
            if (count == 0)
                AddLevelValue(type, 1, [kind]);
        }
    }

    /// <summary>Offers something that a mission brought to the current level. False if that asks for something else.</summary>
    public static bool AddLevelValue(EBattlePassChallengeTypes challengeType, int value, IReadOnlyList<BattlePassChallengeParameters> parameters, bool setInsteadOfAdd = false)
    {
        int current = GetCurrentSlotIndex();
        if (current < 0 || !ladder.AllLevels[current].Accepts(challengeType, parameters))
            return false;
        AddLevelValueAtIndex(current, value, setInsteadOfAdd);
        return true;
    }

    /// <summary>Counts for a level, whichever is the current one.</summary>
    public static void AddLevelValueAtIndex(int idx, int value, bool setInsteadOfAdd = false)
    {
        var level = ladder.AllLevels[idx];
        if (level.IsSingleMissionChallenge && value < level.TargetValue)
            return;
        var record = Find(idx);
        record.CurrentLevelValue = setInsteadOfAdd ? value : record.CurrentLevelValue + value;
        record.Completed = record.CurrentLevelValue >= level.TargetValue;
    }

    /// <summary>Begins a ladder from its first level, or the last one if there are fewer. The pass stays bought.</summary>
    public static void Begin(int ladder)
    {
        game.SetBattlePassDataIndex(Math.Clamp(ladder, 0, ladders.Length - 1));
        game.ClearBattlePassData();
    }

    /// <summary>Saves what was changed, and tells the screens. The profile has a record for each level, also for those that wait.</summary>
    public static void SaveToProfile()
    {
        if (!IsEnabled())
            return;
        game.SetBattlePassDataIndex(ladderIndex);
        for (int i = 0; i < ladder.AllLevels.Count; i++)
            Find(i);
        game.savePlayerData(isSync: true);
        game.TellOfBattlePass();
    }

    private static GameData game => GameData.Instance;
    /// <summary>Squad-mates kill, too, and with gear of their own; nobody can keep them from it. With this, no challenge is lost by that.</summary>
    private static bool sparesLeader => SWRVE.GetResourceAttribute("BattlePass", "SquadSpoilsNothing", false);

    private static bool hasUsedGear => Enumerable.Range(0, PlayerData.NUMBER_OF_SKILL_SLOTS).Any(static slot => game.getItemUsed(slot) > 0);
    private static BattlePassLevels[] ladders => Resources.Load<BattlePassLevels[]>(LaddersPath)!;
    private static int ladderIndex => game.GetBattlePassDataIndex() is var saved && saved >= 0 && saved < ladders.Length ? saved : 0;
    private static BattlePassLevels ladder => ladders[ladderIndex];

    private static bool IsReady(SavedBattlePassData level, bool isVip) => level.Completed && !(isVip ? level.ClaimedVip : level.Claimed);

    private static SavedBattlePassData Find(int idx)
    {
        var record = GetChallengeData(idx);
        game.SetBattlePassData(idx, record);
        return record;
    }
}
