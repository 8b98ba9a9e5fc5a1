using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>A run that its league hasn't answered.</summary>
internal sealed class UnsentRun
{
    public TournamentGameMode mode;
    public int tournamentId, score;

    /// <summary>The run's id in its league.</summary>
    public string run = "";

    /// <summary>The rewards from before a revive.</summary>
    public Rewards given;

    /// <summary>How often the league has refused it.</summary>
    public int refusals;
}

/// <summary>Submits runs. A run stays stored beside the profile until its league has answered, or has refused it for good.</summary>
public sealed class LeagueRuns : Component
{
    private const string Key = "Events.UnsentRuns";
    private const float RetrySeconds = 60;

    /// <summary>After this many refusals a run is given up. The first ones may only mean that the league is busy.</summary>
    private const int MostRefusals = 3;

    private float _nextTry = 5;

    internal static void HandIn(UnsentRun run, Action<Rewards>? onAnswer = null, Action? onFailed = null)
    {
        Write([.. Read().Where(known => known.run != run.run), run]);
        if (FennickServer.inst == null)
        {
            onFailed?.Invoke();
            return;
        }
        FennickServer.inst.GetLiveEventRewards(EventMode.Of(run.mode).league!.type, run.score, run.run, answer =>
        {
            if (answer.ret != 0)
            {
                Debug.LogError(answer.msg);
                Refuse(run);
                onFailed?.Invoke();
            }
            else if (Settle(run, Rewards.Of(answer.data)))
                onAnswer?.Invoke(Rewards.Of(answer.data));
        }, onFailed);
    }

    /// <summary>Tries again in the menu, where the player sees the rewards.</summary>
    protected override void Update()
    {
        if (Time.realNow < _nextTry || Scenes.active.name != SceneNames.Menu || GameData.FindLoaded() == null)
            return;
        _nextTry = Time.realNow + RetrySeconds;
        foreach (var run in Read())
            HandIn(run, static all => Toast.Show(string.Format(Localizer.text("RUN_SETTLED"), all.EventTrophiesAmount,
                Utils.FormatCount(all.CoinsAmount))));
    }

    /// <summary>Grants the new rewards and removes the stored run, in one save. Returns false if an earlier answer has done so.</summary>
    private static bool Settle(UnsentRun run, Rewards all)
    {
        var unsent = Read();
        if (unsent.RemoveAll(known => known.run == run.run && known.score == run.score) == 0)
            return false;
        Write(unsent);
        if (!GameData.Instance.EditPlayer().Settle($"{run.run} {run.score}"))
            return true; // the profile has the rewards already: the same score was handed in twice, or the newest file was damaged
        List<PlayerReward> rewards = [.. all.Without(run.given).ToRewards()];
        PlayerReward.GrantAll(rewards.Where(static reward => reward is not PlayerRewardKeys), $"{run.mode}Tournament{run.tournamentId}");
        PlayerReward.GrantAll(rewards.OfType<PlayerRewardKeys>(), "LiveEventGameplay");
        return true;
    }

    /// <summary>Counts a refusal. After the last one the run is given up, and the player is told.</summary>
    private static void Refuse(UnsentRun run)
    {
        var unsent = Read();
        if (unsent.Find(known => known.run == run.run && known.score == run.score) is not { } refused)
            return;
        if (++refused.refusals == MostRefusals)
        {
            unsent.Remove(refused);
            Toast.Refuse(Localizer.text("RUN_REFUSED"));
        }
        Write(unsent);
    }

    private static List<UnsentRun> Read() => Json.ReadKept<List<UnsentRun>>(Key);

    private static void Write(List<UnsentRun> runs) => Json.Keep(Key, runs);
}
