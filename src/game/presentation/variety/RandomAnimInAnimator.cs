namespace Grimsquad.Presentation;

/// <summary>Plays one of some states of its animator every few seconds.</summary>
public sealed class RandomAnimInAnimator : Component
{
    /// <summary>The first to be played, if that has a time of its own or none can be drawn. Otherwise it is drawn, too.</summary>
    public string forcedStartAnimation = "";

    public float minTime = 3, maxTime = 10;
    public bool randomAnimOnStart = true;

    /// <summary>How long the first one lasts, if not as long as any.</summary>
    public float startAnimTime;

    /// <summary>Plays one when it appears, and leaves it at that.</summary>
    public bool liveEventScene;
    public string[] randomAnimList = [];

    private Animator? _animator;
    private float currentTime;

    protected override void OnEnable()
    {
        _animator ??= Get<Animator>();
        if (liveEventScene || randomAnimOnStart)
            ChangeAnimation(isStartAnimation: !liveEventScene);
        else
            currentTime = Chance.Sparkle.Range(minTime, maxTime);
    }

    protected override void Update()
    {
        if (!liveEventScene && (currentTime -= Time.delta) <= 0)
            ChangeAnimation(isStartAnimation: false);
    }

    private void ChangeAnimation(bool isStartAnimation)
    {
        bool hasOwnTime = isStartAnimation && startAnimTime > 0;
        string state = isStartAnimation && forcedStartAnimation != "" && (hasOwnTime || randomAnimList.Length == 0) ? forcedStartAnimation
            : randomAnimList.Length > 0 ? randomAnimList[Chance.Sparkle.Range(0, randomAnimList.Length)] : "";
        if (state != "")
            _animator?.Play(state, blend: 0.2f);
        currentTime = hasOwnTime ? startAnimTime : Chance.Sparkle.Range(minTime, maxTime);
    }
}
