/*
 * Keeps a state for each configured status of an enemy and displays the icon of the active one
 * that ranks highest. Setting a status only marks its state; the next Update drops expired ones,
 * picks the best and swaps icons. Removing a status starts hiding its icon at once. Awake builds
 * the states from the configured list, so entries added later have no effect, and enabling the
 * component clears all statuses.
 */
namespace Grimsquad.Enemies;

/// <summary>What a player can be told of an enemy's mind.</summary>
public enum AIStatus
{
    NONE,

    /// <summary>It has noticed something.</summary>
    ATTENTION,

    /// <summary>It is after somebody.</summary>
    CHASE,

    /// <summary>It calls the others.</summary>
    ALERT,

    /// <summary>It is about to do what its kind is feared for.</summary>
    SPECIAL_ATTACK,
}

/// <summary>Shows an icon over an enemy: of all that holds, what matters most.</summary>
public sealed class AIStatusDisplayer : Component
{
    private const float PopSeconds = 0.5f;

    /// <param name="priority">The higher one is shown; among equals the first.</param>
    public sealed record AIStatusConfig(AIStatus status, SceneObject statusIcon, int priority);

    private sealed class AIStatusState(AIStatusConfig config)
    {
        public readonly AIStatusConfig statusConfig = config;
        public bool active;

        /// <summary>0 if it holds until it is taken back.</summary>
        public float endTime;
        public bool hideAnimationRunning;
    }

    public List<AIStatusConfig> statusConfig = [];

    private readonly List<AIStatusState> _statusStates = [];
    private AIStatusState? _currentDisplayingState;

    /// <param name="duration">In seconds; 0 is until it is removed.</param>
    public void SetStatus(AIStatus status, float duration = 0)
    {
        // A status without a configured icon is ignored. Setting an active one again replaces its
        // end: 2 seconds at time 10 gives 12, and a later call without duration makes it last
        // until removed.
        if (Find(status) is { } state)
            (state.active, state.endTime) = (true, duration > 0 ? Time.now + duration : 0);
    }

    public void RemoveStatus(AIStatus status, bool showAnimation = true)
    {
        if (Find(status) is { active: true } state)
            Remove(state, showAnimation);
    }

    public bool IsStatusActive(AIStatus status) => Find(status) is { active: true };

    protected override void Awake()
    {
        foreach (var config in statusConfig)
            _statusStates.Add(new AIStatusState(config));
    }

    protected override void OnEnable()
    {
        foreach (var state in _statusStates)
        {
            Tweens.Kill(state.statusConfig.statusIcon.transform);
            // Must be cleared before the removal, since HideStatus returns early while it is set
            // and would leave the icon visible.
            state.hideAnimationRunning = false;
            Remove(state, showAnimation: false);
        }
    }

    protected override void Update()
    {
        AIStatusState? best = null;
        foreach (var state in _statusStates)
        {
            if (!state.active)
                continue;
            // Expiry also clears the displayed state, so a lower status that is still active can
            // take over in this same frame.
            if (state.endTime > 0 && Time.now >= state.endTime)
                Remove(state, showAnimation: true);
            else if (best == null || state.statusConfig.priority > best.statusConfig.priority)
                best = state;
        }
        if (best == null || best == _currentDisplayingState)
            return;
        // The outranked status stays active and returns once the higher one ends.
        if (_currentDisplayingState != null)
            HideStatus(_currentDisplayingState, animate: true);
        ShowStatus(best);
        _currentDisplayingState = best;
    }

    private AIStatusState? Find(AIStatus status)
    {
        foreach (var state in _statusStates)
        {
            if (state.statusConfig.status == status)
                return state;
        }
        return null;
    }

    private void Remove(AIStatusState state, bool showAnimation)
    {
        HideStatus(state, showAnimation);
        state.active = false;
        // Without this, a status set again before another was shown would equal the displayed one,
        // and Update would never bring its icon back.
        if (state == _currentDisplayingState)
            _currentDisplayingState = null;
    }

    private static void ShowStatus(AIStatusState state)
    {
        var icon = state.statusConfig.statusIcon;
        Tweens.Kill(icon.transform);
        // The hide was cut short, so its callback can't be relied on to reset this; left set, it
        // would block the next hide.
        state.hideAnimationRunning = false;
        icon.transform.localScale = Vector3.Zero;
        icon.transform.TweenScale(1, PopSeconds).SetEase(Ease.OutExpo);
        icon.SetActive(true);
    }

    private static void HideStatus(AIStatusState state, bool animate)
    {
        var icon = state.statusConfig.statusIcon;
        if (state.hideAnimationRunning || !icon.activeSelf)
            return;
        Tweens.Kill(icon.transform);
        if (!animate)
        {
            icon.SetActive(false);
            return;
        }
        // Keeps repeated calls from restarting the shrinking; the icon stays switched on until it
        // ends.
        state.hideAnimationRunning = true;
        icon.transform.TweenScale(0, PopSeconds).SetEase(Ease.OutExpo).OnComplete(() =>
        {
            state.hideAnimationRunning = false;
            icon.SetActive(false);
        });
    }
}
