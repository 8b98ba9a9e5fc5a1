namespace Grimsquad.Platform;

/// <summary>
/// What a kind of body does when: layers of states, and what leads from one state to another. All who animate by it share it.
/// Parameters need no declaration; each starts at 0, or where <see cref="Set"/> puts it.
/// </summary>
public sealed class AnimationGraph
{
    internal readonly List<AnimationLayer> layers = [];
    internal readonly List<(int parameter, float value)> firstValues = [];

    public AnimationGraph(Action<AnimationGraph> build) => build(this);

    /// <summary>Clips that are only played by name.</summary>
    public static AnimationGraph Of(params Clip[] clips) => new(graph =>
    {
        var layer = graph.AddLayer("Base");
        foreach (var clip in clips)
            layer.Add(clip.name, clip);
    });

    /// <summary>Adds a layer that moves some limbs over the layers before it, as far as its weight says.</summary>
    public AnimationLayer AddLayer(string name, Limbs limbs = Limbs.All, float weight = 1)
    {
        var layer = new AnimationLayer(name, limbs, weight);
        layers.Add(layer);
        return layer;
    }

    public void Set(string parameter, float value) => firstValues.Add((Animator.Hash(parameter), value));
}

/// <summary>States of which a body is in one at a time, at first in the first.</summary>
public sealed class AnimationLayer(string name, Limbs limbs, float weight)
{
    internal readonly List<AnimationState> states = [];
    internal readonly List<Transition> fromAny = [];

    public string name { get; } = name;
    public Limbs limbs { get; } = limbs;
    public float weight { get; } = weight;

    /// <summary>Adds a state. Without a motion the layers below show through it.</summary>
    /// <param name="speedBy">A parameter that its speed is multiplied by.</param>
    /// <param name="isUneven">Whether each individual keeps a time of its own, so that a crowd doesn't march. Only for loops that no rule hangs on.</param>
    public AnimationState Add(string name, Motion? motion = null, float speed = 1, string? speedBy = null, bool isUneven = false)
    {
        var state = new AnimationState(name, motion, speed, speedBy == null ? -1 : Animator.Hash(speedBy), isUneven);
        states.Add(state);
        return state;
    }

    /// <summary>Leads to a state from every other, and from itself on a trigger.</summary>
    public Transition FromAny(AnimationState to, float blend = 0.15f)
    {
        var transition = new Transition(to, blend);
        fromAny.Add(transition);
        return transition;
    }

    internal AnimationState? Find(string name)
    {
        foreach (var state in states)
        {
            if (state.name == name)
                return state;
        }
        return null;
    }
}

public sealed class AnimationState(string name, Motion? motion, float speed, int speedBy, bool isUneven)
{
    internal readonly List<Transition> transitions = [];
    internal readonly Motion? motion = motion;
    internal readonly float speed = speed;
    internal readonly int speedBy = speedBy;
    internal readonly bool isUneven = isUneven;

    public string name { get; } = name;

    /// <summary>Leads to another state; of several ways that are open the first is taken.</summary>
    /// <param name="blend">Seconds to pass over into it.</param>
    public Transition To(AnimationState to, float blend = 0.15f)
    {
        var transition = new Transition(to, blend);
        transitions.Add(transition);
        return transition;
    }

    /// <summary>Leads to another state when a pass is done.</summary>
    public Transition Then(AnimationState to, float blend = 0.15f) => To(to, blend).After(1);
}
