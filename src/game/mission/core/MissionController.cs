using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>
/// Runs the objectives of a campaign mission. Each one opens once those before it are completed. The mission is won when all mandatory ones
/// are completed.
/// </summary>
public sealed partial class MissionController : Component
{
    private const float EndDelay = 0.5f, FailureDelay = 2, FailureText = 3;

    /// <summary>Coins for each objective.</summary>
    private const int LeastCoins = 9, MostCoins = 12;

    private static MissionController? _instance;

    /// <summary>Colours for mandatory objectives. Each is used once.</summary>
    public List<Color> MandatoryObjectivesColors = [];
    public Color OptionalObjectivesColor = Color.White;

    /// <summary>The counter at the top of the screen. Its parent is the panel that comes and goes.</summary>
    public Text? TopObjectiveCounter;

    /// <summary>The note below the counter, such as what happens when the time is over.</summary>
    public Text? TopObjectiveCounterNote;
    public RectTransform? TopObjectiveCounterBackground;

    public ObjectivePopup? ObjectivePopupComplete;
    public HeliObjectivePanelHandler? HeliObjectivePanelHandlerRef;

    /// <summary>Celebrates the end of a wave, with the coins that it gave.</summary>
    public Action<int>? CelebrateWave;

    public LevelController level = null!;

    private float objectiveExpMultiplier = 1;

    /// <summary>The completed objectives whose rewards are counted.</summary>
    private readonly HashSet<Objective> _counted = [];

    private static GameData game => GameData.Instance;

    /// <summary>Raised when an objective has opened, was completed or has failed.</summary>
    public event Action? ObjectivesStatusChanged;

    /// <summary>The controller of the current scene. In live events it is inactive, but still knows the objectives.</summary>
    public static MissionController? Instance => _instance.IsAlive() ? _instance : null;

    // Not in Awake, which doesn't run while the controller is inactive.
    public MissionController() => _instance = this;

    private MissionRun run => level.run!;
    private List<ObjectiveData> objectives => run.mission.ObjectivesData;

    /// <summary>Returns false for a mission without objectives.</summary>
    public bool AreAllMandatoryObjectivesCompleted()
    {
        foreach (var entry in objectives)
        {
            if (!entry.isOptional && !entry.Objective.IsObjectiveCompleted)
                return false;
        }
        return objectives.Count > 0;
    }

    public IEnumerable<Objective> GetObjectives() => objectives.Select(static entry => entry.Objective);

    public Objective[] getOptionalObjectives() =>
        [.. objectives.Where(static entry => entry.isOptional).Select(static entry => entry.Objective)];

    /// <summary>Returns its index among the optional objectives, or -1.</summary>
    public int getOptionalObjectiveIndex(SceneObject? objective) =>
        objectives.Where(static entry => entry.isOptional).ToList().FindIndex(entry => entry.ObjectiveGameObject == objective);

    /// <summary>Returns the first open objective.</summary>
    public Objective? GetCurrentObjective()
    {
        foreach (var entry in objectives)
        {
            if (IsOpen(entry))
                return entry.Objective;
        }
        return null;
    }

    /// <summary>Whether the player can choose between objectives, so that their places need names.</summary>
    public bool areSeveralOpen
    {
        get
        {
            int open = 0;
            foreach (var entry in objectives)
                open += IsOpen(entry) ? 1 : 0;
            return open > 1;
        }
    }

    [ExternalOnly] public SceneObject? getCurrentObjectiveGameObject() => GetCurrentObjective()?.sceneObject;
    [ExternalOnly] public string getCurrentObjectiveName() => GetCurrentObjective()?.LocalizedObjectiveName ?? "";

    /// <summary>Returns the mean progress of the open objectives.</summary>
    public float getCurrentObjectiveProgress() =>
        objectives.Where(IsOpen).Select(static entry => entry.Objective.ObjectiveProgress).DefaultIfEmpty().Average();

    /// <summary>
    /// Returns how many mandatory objectives are completed or only wait for the player's revive, how many there are, and the sum of their
    /// progress.
    /// </summary>
    public (int done, int all, float progress) GetMandatoryProgress()
    {
        var (done, all, progress) = (0, 0, 0f);
        foreach (var entry in objectives)
        {
            if (entry.isOptional)
                continue;
            bool isDone = entry.Objective.IsObjectiveCompleted || entry.Objective.awaitsPlayer;
            (done, all, progress) =
                (done + (isDone ? 1 : 0), all + 1, progress + (isDone ? 1 : Math.Clamp(entry.Objective.ObjectiveProgress, 0, 1)));
        }
        return (done, all, progress);
    }

    /// <summary>Returns the seconds that the rest of the mission takes at least, however good the player is.</summary>
    public float GetLeastSeconds()
    {
        float seconds = 0;
        foreach (var entry in objectives)
            seconds += entry.isOptional || entry.Objective.IsObjectiveCompleted ? 0 : entry.Objective.leastSeconds;
        return seconds;
    }

    /// <summary>Returns the objective whose failure has ended the mission, if there is one.</summary>
    public Objective? FindFailed()
    {
        foreach (var entry in objectives)
        {
            if (!entry.isOptional && entry.Objective.IsObjectiveFailed)
                return entry.Objective;
        }
        return null;
    }

    /// <summary>Reopens the failed objectives after a revive.</summary>
    public void ReviveObjectives()
    {
        foreach (var entry in objectives)
        {
            if (entry.Objective.IsObjectiveFailed)
                entry.Objective.Revive();
        }
        NoticeStatusChanges();
    }

    public Vector3 GetObjectivePosition(int index) =>
        index >= 0 && index < objectives.Count ? objectives[index].Objective.GetIndicatorDestinationPosition() : Vector3.Zero;

    public float GetSquaredDistanceToObjective(int index) =>
        index >= 0 && index < objectives.Count && level.player is { } player
            ? Vector3.DistanceSquared(player.transform.position, GetObjectivePosition(index)) : 99999.9f;

    public void NoticeStatusChanges() => ObjectivesStatusChanged?.Invoke();

    /// <summary>Completes all objectives, for developers.</summary>
    public void CompleteObjectives()
    {
        foreach (var entry in objectives)
            entry.Objective.DebugFinish();
    }

    /// <summary>
    /// Handles a completed objective: others may open, or the mission may end. Ignores objectives that don't belong to the mission.
    /// </summary>
    public void ObjectiveCompleted(Objective objective, bool spawnCoins, bool showPopup)
    {
        int index = objectives.FindIndex(entry => entry.Objective == objective);
        if (index < 0 || !_counted.Add(objective))
            return;
        foreach (var entry in objectives)
            entry.ParentObjectives.RemoveAll(parent => parent == index);
        OpenNextObjectives();

        var done = objectives[index];
        var report = Describe(objective);
        int optionalIndex = done.isOptional ? getOptionalObjectiveIndex(done.ObjectiveGameObject) : -1;
        if (done.isOptional)
            Report("mission.objSecondary", report);
        else
            CallLater(EndDelay, () => Report("mission.objMainEnd", report), inRealTime: true);
        run.CompleteObjective((int)(objectiveExpMultiplier * objective.BaseObjectiveExp), optionalIndex);
        int worth = PayCoins(done.isOptional, spawnCoins);
        if (AreAllMandatoryObjectivesCompleted())
            return;
        if (objective.objectiveGeneralData.IsWave)
            CelebrateWave?.Invoke(worth);
        else if (showPopup)
            ObjectivePopupComplete?.Announce(objective.LocalizedObjectiveName, objective.wasInVain);
    }

    /// <summary>Counts the completed objectives whose ending the player has cut short, such as the flight home.</summary>
    public void CountCompleted()
    {
        foreach (var entry in objectives)
        {
            if (entry.Objective.IsObjectiveCompleted)
                ObjectiveCompleted(entry.Objective, spawnCoins: false, showPopup: false);
        }
    }

    /// <summary>Pays for an objective. The coins lie around the player, except at the end of the mission.</summary>
    /// <returns>The worth of the coins that lie there.</returns>
    private int PayCoins(bool isOptional, bool spawnCoins)
    {
        var source = isOptional ? CoinsSources.SOURCE_BONUS_OBJECTIVE : CoinsSources.SOURCE_MANDATORY_OBJECTIVE;
        int coins = Chance.Range(LeastCoins, MostCoins + 1);
        if (AreAllMandatoryObjectivesCompleted())
        {
            Collectibles.Give(GameCurrency.COINS, coins, source);
            return 0;
        }
        return spawnCoins && level.player is { } player
            ? Collectibles.Drop(GameCurrency.COINS, coins, source, player.transform.position + Vector3.UnitY) : 0;
    }

    /// <summary>Handles a failed objective, which loses the mission.</summary>
    public void ObjectiveFailed()
    {
        if (FindFailed() is { } failed)
            level.player?.Get<IngameTextHandler>()?.showText(failed.failure, FailureText);
        level.player?.Get<PlayerController>()?.disablePlayer(isTutorial: false);
        level.endGame(FailureDelay);
        NoticeStatusChanges();
    }

    /// <summary>Opens the objectives that can be done now, and ends the mission when no mandatory one is left.</summary>
    public void OpenNextObjectives()
    {
        foreach (var entry in objectives)
        {
            if (entry.Objective.IsObjectiveCompleted || entry.Objective.IsObjectiveActive || entry.ParentObjectives.Count > 0)
                continue;
            entry.Objective.SetColor(entry.isOptional ? OptionalObjectivesColor : TakeColor());
            entry.Objective.Open();
            if (!entry.isOptional)
            {
                SWRVE.SendEvent("mission.objMainStart", new SWRVE.EventBuilder()
                    .AddParam("objName", entry.Objective.ObjectiveName).AddParam("missionId", game.Player.totalMissionNo));
            }
        }
        if (AreAllMandatoryObjectivesCompleted())
        {
            game.lessons.FinishPartOf(run.activeLevel);
            level.Celebrate();
            level.endGame(EndDelay);
        }
        NoticeStatusChanges();
    }

    /// <summary>Opens the first objectives at the end of this frame, when all of them have started.</summary>
    public void Begin()
    {
        objectiveExpMultiplier = game.getCampaign().EasyModeMultipliers.ObjectiveExpMultiplier.Evaluate(run.difficultyLevel);
        foreach (var (parent, child) in run.mission.ObjectivesDependencies)
            objectives[child].ParentObjectives.Add(parent);
        StartRoutine(OpenFirst());
    }

    protected override void OnDestroy() => ObjectivesStatusChanged = null;

    private IEnumerator<Wait?> OpenFirst()
    {
        yield return Wait.EndOfFrame;
        OpenNextObjectives();
    }

    private static bool IsOpen(ObjectiveData entry) => entry.Objective is { IsObjectiveActive: true, IsObjectiveCompleted: false };

    private Color TakeColor()
    {
        if (MandatoryObjectivesColors.Count == 0)
            return Color.Hex("FFEB04");
        int index = Chance.Sparkle.Range(0, MandatoryObjectivesColors.Count);
        var color = MandatoryObjectivesColors[index];
        MandatoryObjectivesColors.RemoveAt(index);
        return color;
    }

    /// <summary>Describes the state at the completion, before the rewards may raise the player's level.</summary>
    private static SWRVE.EventBuilder Describe(Objective objective) => new SWRVE.EventBuilder()
        .AddParam("playerLevel", game.Player.level)
        .AddParam("objective name", objective.ObjectiveName)
        .AddParam("missionId", game.Player.totalMissionNo);

    private static void Report(string happened, SWRVE.EventBuilder report)
    {
        SWRVE.SendEvent(happened, report);
        SWRVE.SendUserAttributes(false);
    }
}
