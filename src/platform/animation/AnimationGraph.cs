namespace Grimsquad.Platform;

/// <summary>
/// Layers of animation states and the transitions between them, shared by all animators of one kind of body. Parameters need no
/// declaration; each starts at 0 or at the value given to <see cref="Set"/>.
/// </summary>
public sealed class AnimationGraph
{
    internal readonly List<AnimationLayer> layers = [];
    internal readonly List<(int parameter, float value)> firstValues = [];

    public AnimationGraph(Action<AnimationGraph> build) => build(this);

    /// <summary>A graph without transitions: its clips are played by name.</summary>
    public static AnimationGraph Of(params Clip[] clips) => new(graph =>
    {
        var layer = graph.AddLayer("Base");
        foreach (var clip in clips)
            layer.Add(clip.name, clip);
    });

    /// <summary>Adds a layer that animates some limbs on top of the previous layers, blended by its weight.</summary>
    public AnimationLayer AddLayer(string name, Limbs limbs = Limbs.All, float weight = 1)
    {
        var layer = new AnimationLayer(name, limbs, weight);
        layers.Add(layer);
        return layer;
    }

    public void Set(string parameter, float value) => firstValues.Add((Animator.Hash(parameter), value));
}

/// <summary>A set of states, one of which is active at a time. The first one is active at the start.</summary>
public sealed class AnimationLayer(string name, Limbs limbs, float weight)
{
    internal readonly List<AnimationState> states = [];
    internal readonly List<Transition> fromAny = [];

    public string name { get; } = name;
    public Limbs limbs { get; } = limbs;
    public float weight { get; } = weight;

    /// <summary>Adds a state. If it has no motion, the layers below remain visible.</summary>
    /// <param name="speedBy">A parameter that multiplies the speed.</param>
    /// <param name="isUneven">
    /// Whether individuals play it at slightly different times and speeds, so that a crowd doesn't march. Only for loops that no game rule
    /// depends on.
    /// </param>
    public AnimationState Add(string name, FigureMotion? motion = null, float speed = 1, string? speedBy = null, bool isUneven = false)
    {
        var state = new AnimationState(name, motion, speed, speedBy == null ? -1 : Animator.Hash(speedBy), isUneven);
        states.Add(state);
        return state;
    }

    /// <summary>Adds a transition from every other state. On a trigger, it also restarts the state itself.</summary>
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

public sealed class AnimationState(string name, FigureMotion? motion, float speed, int speedBy, bool isUneven)
{
    internal readonly List<Transition> transitions = [];
    internal readonly FigureMotion? motion = motion;
    internal readonly float speed = speed;
    internal readonly int speedBy = speedBy;
    internal readonly bool isUneven = isUneven;

    public string name { get; } = name;

    /// <summary>Adds a transition to another state. If several are open, the first is taken.</summary>
    /// <param name="blend">Seconds of the cross-fade.</param>
    public Transition To(AnimationState to, float blend = 0.15f)
    {
        var transition = new Transition(to, blend);
        transitions.Add(transition);
        return transition;
    }

    /// <summary>Adds a transition that opens when the motion has played once.</summary>
    public Transition Then(AnimationState to, float blend = 0.15f) => To(to, blend).After(1);
}
