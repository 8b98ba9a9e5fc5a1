namespace Grimsquad.Platform;

/// <summary>A transition to a state, open while all its conditions are met.</summary>
public sealed class Transition(AnimationState to, float blend)
{
    private enum Test { Is, IsNot, Above, Below }

    private readonly record struct Condition(int parameter, Test test, float value);

    private readonly List<Condition> _conditions = [];
    private float _after;

    internal AnimationState to { get; } = to;
    internal float blend { get; } = blend;

    /// <summary>Opens after this many cycles; 2.5 means two and a half.</summary>
    public Transition After(float passes)
    {
        _after = passes;
        return this;
    }

    /// <summary>Opens while a switch is on, or once per trigger.</summary>
    public Transition When(string parameter) => With(parameter, Test.IsNot, 0);
    public Transition Unless(string parameter) => With(parameter, Test.Is, 0);
    public Transition When(string parameter, int value) => With(parameter, Test.Is, value);
    public Transition WhenAbove(string parameter, float value) => With(parameter, Test.Above, value);
    public Transition WhenBelow(string parameter, float value) => With(parameter, Test.Below, value);

    internal bool IsOpen(Animator animator, double passes)
    {
        if (passes < _after)
            return false;
        foreach (var (parameter, test, wanted) in _conditions)
        {
            float value = animator.GetFloat(parameter);
            bool holds = test switch
            {
                Test.Is => value == wanted,
                Test.IsNot => value != wanted,
                Test.Above => value > wanted,
                _ => value < wanted,
            };
            if (!holds)
                return false;
        }
        return true;
    }

    /// <summary>Resets the triggers that opened the transition. Returns whether there were any.</summary>
    internal bool TakeTriggers(Animator animator)
    {
        bool hadOne = false;
        foreach (var condition in _conditions)
            hadOne |= animator.TakeTrigger(condition.parameter);
        return hadOne;
    }

    private Transition With(string parameter, Test test, float value)
    {
        _conditions.Add(new Condition(Animator.Hash(parameter), test, value));
        return this;
    }
}
