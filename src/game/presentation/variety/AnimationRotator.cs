/*
 * Update takes _animState through 0, 1 and 2 and back to 0, while Change plays the state's
 * animation and restarts the clock in _stamp. Running starts 5 seconds after the last change, the
 * attack 3 seconds later, and standing once the attack is no longer playing.
 */
namespace Grimsquad.Presentation;

/// <summary>Shows a body's animations in turn: running, attacking, standing.</summary>
public sealed class AnimationRotator : Component
{
    private const float RunDelay = 5, AttackDelay = 3;

    /// <summary>States of the animator; empty ones are skipped.</summary>
    public string attackAnimation = "", idle = "";
    [SetOutside] public string run = "";

    private Animator _animation = null!;
    private int _animState;
    private float _stamp;

    protected override void Start() => (_animation, _stamp) = (Get<Animator>()!, Time.now);

    protected override void Update()
    {
        float since = Time.now - _stamp;
        switch (_animState)
        {
            case 0 when since > RunDelay: Change(run, 1); break;
            case 1 when since > AttackDelay: Change(attackAnimation, 2); break;
            case 2 when attackAnimation == "" || !_animation.IsPlaying(attackAnimation): Change(idle, 0); break;
        }
    }

    private void Change(string state, int next)
    {
        // An empty name plays nothing, yet the step and clock move on, so an empty run still takes
        // its 3 seconds.
        if (state != "")
            _animation.Play(state, blend: 0.2f);
        (_animState, _stamp) = (next, Time.now);
    }
}
