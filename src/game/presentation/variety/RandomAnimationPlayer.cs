namespace Grimsquad.Presentation;

/// <summary>Plays a random clip every two to five seconds.</summary>
public sealed class RandomAnimationPlayer : Component
{
    /// <summary>Names of clips of the animator on its object.</summary>
    public string[] AnimationClips = [];

    private Animator animationComponent = null!;

    protected override void Awake() => animationComponent = Get<Animator>()!;

    protected override void OnEnable() => StartRoutine(Play());

    private IEnumerator<Wait?> Play()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Sparkle.Range(2f, 5f));
            animationComponent.Play(AnimationClips[Chance.Sparkle.Range(0, AnimationClips.Length)]);
        }
    }
}
