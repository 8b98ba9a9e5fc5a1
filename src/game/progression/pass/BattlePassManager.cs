using static Grimsquad.Progression.EBattlePassChallengeTypes;

namespace Grimsquad.Progression;

/// <summary>
/// The battle pass: a series of challenges, of which only the first incomplete one counts results. After all available rewards were
/// claimed, the next series starts; the last one repeats.
/// </summary>
public static class BattlePassManager
{
    public const string LaddersPath = "Config/BattlePass/AllBattlePassLevels";

    /// <summary>Whether the battle pass is switched on, and open to the player. Otherwise it is neither shown nor saved.</summary>
    public static bool IsEnabled() =>
        SWRVE.GetResourceAttribute("Features", "BattlePassChallenges", true) && game.unlocks.Has(Unlock.Challenges);

    public static IReadOnlyList<BattlePassLevel> GetChallengesData() => ladder.AllLevels;

    /// <summary>The player's progress in a level.</summary>
    public static SavedBattlePassData GetChallengeData(int idx) =>
        game.Player.BattlePassData.GetValueOrDefault(idx) ?? new SavedBattlePassData();

    /// <summary>The index of the current level; -1 if all are complete.</summary>
    public static int GetCurrentSlotIndex()
    {
        for (int i = 0; i < ladder.AllLevels.Count; i++)
        {
            if (!GetChallengeData(i).Completed)
                return i;
        }
        return -1;
    }

    /// <summary>The current challenge, if there is one.</summary>
    public static BattlePassLevel? GetCurrentChallenge() =>
        IsEnabled() && GetCurrentSlotIndex() is >= 0 and var current ? ladder.AllLevels[current] : null;

    /// <summary>
    /// The number of completed levels with an unclaimed reward, either free or of the pass. It doesn't matter
    /// whether the player owns the pass.
    /// </summary>
    public static int GetReadyToClaimChallengesCount(bool vip) =>
        Enumerable.Range(0, ladder.AllLevels.Count).Count(i => IsReady(GetChallengeData(i), vip));

    /// <summary>The number of rewards that the player can claim now.</summary>
    public static int CountClaimable() => FindClaimable().Count();

    /// <summary>Finds the rewards that the player can claim now, from the first level on.</summary>
    public static IEnumerable<(int idx, bool isVip)> FindClaimable() =>
        Enumerable.Range(0, 2 * ladder.AllLevels.Count).Select(static i => (idx: i / 2, isVip: i % 2 == 1))
            .Where(static reward => CanClaim(reward.idx, reward.isVip));

    public static bool CanClaim(int idx, bool isVip) =>
        IsEnabled() && IsReady(GetChallengeData(idx), isVip) && (!isVip || game.Player.BattlePassVip);

    /// <summary>
    /// The number of pass rewards that the player loses by claiming this one without owning the pass, since the last free
    /// reward starts the next series.
    /// </summary>
    public static int CountLostBy(int idx, bool isVip)
    {
        bool isLast = !isVip && !game.Player.BattlePassVip
            && Enumerable.Range(0, ladder.AllLevels.Count).All(i => i == idx || GetChallengeData(i).Claimed);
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

    /// <summary>
    /// Gives a reward and marks it as claimed in the same save. Returns the chests to open, or null if it can't be claimed.
    /// </summary>
    public static List<TokenCurrencyChest>? ClaimReward(int idx, bool isVip)
    {
        if (idx < 0 || idx >= ladder.AllLevels.Count || !CanClaim(idx, isVip))
            return null;
        var chests = PlayerReward.GrantAll([GetReward(idx, isVip)], "PlayerLevelUp");
        var level = Edit(idx);
        if (isVip)
            level.ClaimedVip = true;
        else
            level.Claimed = true;
        BeginNextWhenDone();
        SaveToProfile();
        return chests;
    }

    /// <summary>
    /// Starts the next series if nothing is left in the current one. In an older profile, the first series had all levels of the second
    /// one. If the player was beyond the present end, the second series goes on from there, with the rewards that still wait.
    /// </summary>
    public static void BeginNextWhenDone()
    {
        int count = ladder.AllLevels.Count;
        var levels = Enumerable.Range(0, count).Select(GetChallengeData);
        if (!levels.All(static done => done.Claimed && (done.ClaimedVip || !game.Player.BattlePassVip)))
            return;
        bool wasLonger = game.Player.BattlePassData.Any(level => level.Key >= count && level.Value.CurrentLevelValue > 0);
        if (wasLonger && ladderIndex + 1 < ladders.Length)
            game.EditPlayer().BattlePassDataIndex = ladderIndex + 1;
        else
            Begin(ladderIndex + 1);
    }

    /// <summary>
    /// Counts the results of a finished mission or live event. After completing a level, the remaining results count for the next one.
    /// A run that ends again after a revive is counted anew.
    /// </summary>
    public static void MissionResultsScreenDataProcessing(bool success)
    {
        if (!IsEnabled())
            return;
        var (run, tally) = (game.run, game.run.tally);
        run.passBefore ??= game.Player.BattlePassData;
        game.EditPlayer().BattlePassData = run.passBefore.ToDictionary(static level => level.Key, static level => level.Value.copy());
        var kind = run.kind == RunKind.LiveEvent ? BattlePassChallengeParameters.Event : BattlePassChallengeParameters.Mission;
        if (success && run.kind.hasStars)
            AddLevelValue(BPC_GET_ALL_STARS_IN_X_MISSIONS_IN_A_ROW, game.Player.consequentThreeStarsMissionsCount,
                [kind], setInsteadOfAdd: true);

        AddLevelValue(BPC_KILL_X_ENEMIES, tally.kills, [kind]);
        foreach (var (source, kills) in tally.killsBySource.known)
            AddLevelValue(BPC_KILL_X_ENEMIES_USING_PARTICULAR_SKILL, kills, [BattlePassChallengeParameters.Skill(source)]);
        if (success)
        {
            // Kills by squad-mates are no fault of the player's.
            AddWinWithout(BPC_FINISH_MISSION_WITHOUT_USING_WEAPON,
                run.withoutShootingFromGun ? 0 : tally.killsByGun);
            AddWinWithout(BPC_FINISH_MISSION_WITHOUT_USING_GEAR, run.gearUses.Any(static uses => uses > 0) ? tally.killsByGear : 0);
            AddWinWithout(BPC_FINISH_MISSION_WITHOUT_EMPTYING_CLIP, tally.emptiedClips);
            AddWinWithout(BPC_FINISH_MISSION_WITHOUT_GETTING_HIT, tally.hitsTaken);
        }
        var byGear = tally.gearKillsBySource.known;
        if (byGear.Count >= 3)
            AddLevelValue(BPC_USE_3_TYPES_OF_GEAR_TO_KILL_X_ENEMIES_DURING_ONE_MISSION, byGear.Values.Sum(), [kind]);
        AddLevelValue(BPC_KILL_X_ENEMIES_USING_WEAPON, tally.killsByGun, [kind]);
        AddLevelValue(BPC_KILL_X_ENEMIES_USING_GEAR, tally.killsByGear, [kind]);
        SaveToProfile();

        void AddWinWithout(EBattlePassChallengeTypes type, int count)
        {
            if (count == 0)
                AddLevelValue(type, 1, [kind]);
        }
    }

    /// <summary>Counts a result for the current level. Returns false if its challenge asks for something else.</summary>
    public static bool AddLevelValue(EBattlePassChallengeTypes challengeType,
        int value, IReadOnlyList<BattlePassChallengeParameters> parameters, bool setInsteadOfAdd = false)
    {
        int current = GetCurrentSlotIndex();
        if (current < 0 || !ladder.AllLevels[current].Accepts(challengeType, parameters))
            return false;
        AddLevelValueAtIndex(current, value, setInsteadOfAdd);
        return true;
    }

    /// <summary>Counts a result for any level.</summary>
    public static void AddLevelValueAtIndex(int idx, int value, bool setInsteadOfAdd = false)
    {
        var level = ladder.AllLevels[idx];
        if (level.IsSingleMissionChallenge && value < level.TargetValue)
            return;
        var record = Edit(idx);
        record.CurrentLevelValue = setInsteadOfAdd ? value : record.CurrentLevelValue + value;
        record.Completed = record.CurrentLevelValue >= level.TargetValue;
    }

    /// <summary>Starts a series from its first level; beyond the last series, the last one. The player keeps the pass.</summary>
    public static void Begin(int ladder)
    {
        game.EditPlayer().BattlePassDataIndex = Math.Clamp(ladder, 0, ladders.Length - 1);
        game.EditPlayer().BattlePassData.Clear();
    }

    /// <summary>Saves the progress and updates the screens. The profile stores all levels, including those to come.</summary>
    public static void SaveToProfile()
    {
        if (!IsEnabled())
            return;
        game.EditPlayer().BattlePassDataIndex = ladderIndex;
        for (int i = 0; i < ladder.AllLevels.Count; i++)
            Edit(i);
        game.savePlayerData(isSync: true);
        game.events.TellOfPass();
    }

    private static GameData game => GameData.Instance;
    private static BattlePassLevels[] ladders => Resources.Load<BattlePassLevels[]>(LaddersPath)!;
    private static int ladderIndex => game.Player.BattlePassDataIndex is var saved && saved >= 0 && saved < ladders.Length ? saved : 0;
    private static BattlePassLevels ladder => ladders[ladderIndex];

    private static bool IsReady(SavedBattlePassData level, bool isVip) => level.Completed && !(isVip ? level.ClaimedVip : level.Claimed);

    /// <summary>The player's progress in a level, for a change.</summary>
    private static SavedBattlePassData Edit(int idx)
    {
        var record = GetChallengeData(idx);
        game.SetBattlePassData(idx, record);
        return record;
    }
}
