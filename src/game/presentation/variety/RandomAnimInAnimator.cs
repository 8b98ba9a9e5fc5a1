namespace Grimsquad.Presentation;

/// <summary>Plays a random state of its animator every few seconds.</summary>
public sealed class RandomAnimInAnimator : Component
{
    /// <summary>The first state, if it has its own duration or there are no random ones.</summary>
    [SetOutside] public string forcedStartAnimation = "";

    public float minTime = 3;
    [SetOutside] public float maxTime = 10;
    public bool randomAnimOnStart = true;

    /// <summary>Seconds of the first state; 0 draws them as for the others.</summary>
    [ExternalOnly] public float startAnimTime;

    /// <summary>Plays only one state when it is enabled.</summary>
    [ExternalOnly] public bool liveEventScene;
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
