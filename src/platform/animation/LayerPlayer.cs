namespace Grimsquad.Platform;

/// <summary>The progress of one animator in one layer: the state, the phase, and the pose that is fading out.</summary>
internal sealed class LayerPlayer(Animator animator, AnimationLayer layer)
{
    private double _passes;
    private double _calledUntil;
    private Pose _left;
    private float _leftStrength;
    private float _blendSeconds;
    private float _blended;

    public float weight = layer.weight;

    /// <summary>The layer's own pose; <see cref="strength"/> is how much it covers the layers below.</summary>
    public Pose pose = Pose.Rest;
    public float strength;

    public AnimationLayer layer { get; } = layer;
    public AnimationState state { get; private set; } = layer.states[0];
    public float phase => (float)(state.motion is { loops: true } ? _passes - Math.Floor(_passes) : Math.Clamp(_passes, 0, 1));
    public bool isDone => state.motion is { loops: false } && _passes >= 1;

    public void Restart()
    {
        weight = layer.weight;
        Enter(layer.states[0], 0);
    }

    public void Enter(AnimationState next, float blend, float phase = 0)
    {
        MakeOwedCalls();
        _left = pose;
        _leftStrength = strength;
        _blendSeconds = blend;
        _blended = 0;
        state = next;
        _passes = next.isUneven ? animator.ownPhase : phase;
        // Slightly before the start, so that events at the very start are included.
        _calledUntil = Math.BitDecrement(_passes);
    }

    public void Step(float seconds)
    {
        if (state.motion is { } motion)
        {
            float speed = state.speed * (state.isUneven ? animator.ownPace : 1);
            if (state.speedBy >= 0)
                speed *= animator.GetFloat(state.speedBy);
            _passes += seconds * speed / motion.SecondsFor(animator);
            MakeCalls(motion);
        }
        _blended += seconds;
        TakeTransition();
    }

    public void UpdatePose()
    {
        if (state.motion is { } motion)
        {
            pose = motion.PoseAt(phase, animator);
            strength = 1;
        }
        else
        {
            pose = _left;
            strength = 0;
        }
        if (_blended >= _blendSeconds)
            return;
        float share = _blended / _blendSeconds;
        share *= share * (3 - 2 * share);
        if (strength > 0 && _leftStrength > 0)
            pose = Pose.Mix(_left, pose, share);
        strength = float.Lerp(_leftStrength, strength, share);
    }

    private void TakeTransition()
    {
        foreach (var way in layer.fromAny)
        {
            // A switch that stays on leads to its own state only once; a trigger does so each time.
            if (way.IsOpen(animator, _passes) && (way.TakeTriggers(animator) || way.to != state))
            {
                Enter(way.to, way.blend);
                return;
            }
        }
        foreach (var way in state.transitions)
        {
            if (way.IsOpen(animator, _passes))
            {
                way.TakeTriggers(animator);
                Enter(way.to, way.blend);
                return;
            }
        }
    }

    /// <summary>Makes the calls between the last update and now, over any number of cycles.</summary>
    private void MakeCalls(FigureMotion motion)
    {
        var (from, until) = (_calledUntil, _passes);
        _calledUntil = until;
        var events = motion.SpeakerFor(animator).events;
        if (events.Length == 0)
            return;
        var speaker = state;
        double lastPass = motion.loops ? Math.Floor(until) : 0;
        for (double pass = motion.loops ? Math.Max(0, Math.Floor(from)) : 0; pass <= lastPass; pass++)
        {
            foreach (var call in events)
            {
                double at = pass + call.phase;
                if (at > from && at <= until && state == speaker)
                    animator.Tell(call, weight);
            }
        }
    }

    private void MakeOwedCalls()
    {
        if (state.motion is not { } motion || _calledUntil >= 1)
            return;
        _calledUntil = 1;
        foreach (var call in motion.SpeakerFor(animator).events)
        {
            if (call.isOwed)
                animator.Tell(call, weight);
        }
    }
}
