namespace Grimsquad.Combat;

/// <summary>The states of an enemy that players can see.</summary>
public enum AIStatus
{
    NONE,

    /// <summary>Has noticed something.</summary>
    ATTENTION,

    /// <summary>Is chasing somebody.</summary>
    CHASE,

    /// <summary>Is calling the others.</summary>
    ALERT,

    /// <summary>Is about to use its special attack.</summary>
    SPECIAL_ATTACK,
}

/// <summary>Shows an icon over an enemy for its most important state. In a brawl, only calls and special attacks have one.</summary>
public sealed class AIStatusDisplayer : Component
{
    /// <summary>Seconds in which an icon comes, at once to be seen, and in which it goes.</summary>
    private const float PopSeconds = 0.15f, LeaveSeconds = 0.5f;

    /// <param name="priority">The highest is shown; among equals the first.</param>
    public sealed record AIStatusConfig(AIStatus status, SceneObject statusIcon, int priority);

    private sealed class AIStatusState(AIStatusConfig config)
    {
        public readonly AIStatusConfig statusConfig = config;
        public bool active;

        /// <summary>Time when it ends; 0 until it is removed.</summary>
        public float endTime;
        public bool isHiding;
        public Glide size;
        public readonly Vector3 place = config.statusIcon.transform.localPosition;
        public readonly WorldText? letters = config.statusIcon.Get<WorldText>();
    }

    public List<AIStatusConfig> statusConfig = [];

    /// <summary>Metres by which the icons are higher, to leave room for other things over the head.</summary>
    public float lift;

    private readonly List<AIStatusState> _statusStates = [];
    private AIStatusState? _currentDisplayingState;

    /// <param name="duration">In seconds; 0 lasts until it is removed.</param>
    public void SetStatus(AIStatus status, float duration = 0)
    {
        if (Find(status) is { } state)
        {
            state.active = true;
            state.endTime = duration > 0 ? Time.now + duration : 0;
        }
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
            state.isHiding = false;
            Remove(state, showAnimation: false);
        }
    }

    protected override void Update()
    {
        AIStatusState? best = null;
        bool isBrawl = Fight.throng.isBrawl;
        foreach (var state in _statusStates)
        {
            Grow(state);
            if (!state.active)
                continue;
            if (state.endTime > 0 && Time.now >= state.endTime)
                Remove(state, showAnimation: true);
            else if (isBrawl && state.statusConfig.status < AIStatus.ALERT)
                continue;
            else if (best == null || state.statusConfig.priority > best.statusConfig.priority)
                best = state;
        }
        if (_currentDisplayingState is { } shown)
            shown.statusConfig.statusIcon.transform.localPosition = shown.place + new Vector3(0, lift, 0);
        if (best == _currentDisplayingState)
            return;
        if (_currentDisplayingState != null)
            HideStatus(_currentDisplayingState, animate: true);
        if (best != null)
            ShowStatus(best);
        _currentDisplayingState = best;
    }

    protected override void LateUpdate()
    {
        if (_currentDisplayingState is { letters: { } letters } shown)
            SignOrder.Fade(letters, shown.statusConfig.status == AIStatus.SPECIAL_ATTACK ? SignRank.Danger : SignRank.Enemy);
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
        if (state == _currentDisplayingState)
            _currentDisplayingState = null;
    }

    /// <summary>Animates the icon's size. A giant's icon is no larger than others.</summary>
    private void Grow(AIStatusState state)
    {
        if (!state.size.TryMove(out float size))
            return;
        var icon = state.statusConfig.statusIcon;
        icon.transform.localScale = new Vector3(size / transform.scale.Y);
        if (!state.isHiding || state.size.isUnderWay)
            return;
        state.isHiding = false;
        icon.SetActive(false);
    }

    private void ShowStatus(AIStatusState state)
    {
        var icon = state.statusConfig.statusIcon;
        state.isHiding = false;
        icon.transform.localScale = Vector3.Zero;
        state.size.Start(0, 1, PopSeconds, Ease.OutSine);
        icon.SetActive(true);
    }

    private static void HideStatus(AIStatusState state, bool animate)
    {
        var icon = state.statusConfig.statusIcon;
        if (state.isHiding || !icon.activeSelf)
            return;
        if (animate)
        {
            state.isHiding = true;
            state.size.Start(icon.transform.scale.X, 0, LeaveSeconds, Ease.OutExpo);
            return;
        }
        state.size.Stop();
        icon.SetActive(false);
    }
}
