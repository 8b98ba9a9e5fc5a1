namespace Grimsquad.Platform;

/// <summary>
/// Animates the figure on its object by a graph: the game sets parameters, and the graph chooses the motion. It also runs while the figure
/// is out of sight. Without a figure it still runs the states and their calls.
/// </summary>
public sealed class Animator : Component
{
    private static readonly Dictionary<string, int> Names = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The value of a trigger that is set. The first transition that it opens resets it to 0.</summary>
    private const float Pulled = float.PositiveInfinity;

    private float[] _values = [];
    private LayerPlayer[] _layers = [];
    private Figure? _figure;

    public AnimationGraph graph = null!;
    public float speed = 1;

    /// <summary>Varies the motion between individuals of a crowd; 0 plays it exactly as defined.</summary>
    public int individual;

    internal int slot = -1;

    /// <summary>The name of the first layer's state.</summary>
    public string currentState => _layers[0].state.name;

    internal float basePhase => _layers[0].phase;
    internal float ownPhase => individual * 0.618034f % 1;
    internal float ownPace => individual == 0 ? 1 : 0.86f + 0.28f * (individual * 0.7548777f % 1);

    /// <summary>The index of a parameter, which saves the look-up by name in each frame. Names ignore case.</summary>
    public static int Hash(string parameter)
    {
        if (!Names.TryGetValue(parameter, out int hash))
            Names[parameter] = hash = Names.Count;
        return hash;
    }

    public float GetFloat(int parameter) => parameter < _values.Length ? _values[parameter] : 0;
    public float GetFloat(string parameter) => GetFloat(Hash(parameter));
    public int GetInt(int parameter) => (int)GetFloat(parameter);
    public int GetInt(string parameter) => GetInt(Hash(parameter));
    public bool GetBool(int parameter) => GetFloat(parameter) != 0;
    public bool GetBool(string parameter) => GetBool(Hash(parameter));

    public void SetFloat(int parameter, float value)
    {
        if (parameter >= _values.Length)
            Array.Resize(ref _values, Math.Max(parameter + 1, Names.Count));
        _values[parameter] = value;
    }

    /// <summary>Moves a parameter towards a value, most of the way within <paramref name="dampSeconds"/>.</summary>
    public void SetFloat(int parameter, float value, float dampSeconds, float passedSeconds)
    {
        float current = GetFloat(parameter);
        SetFloat(parameter, dampSeconds <= 0 ? value : current + (value - current) * (1 - MathF.Exp(-2 * passedSeconds / dampSeconds)));
    }

    public void SetFloat(string parameter, float value) => SetFloat(Hash(parameter), value);
    public void SetInt(int parameter, int value) => SetFloat(parameter, value);
    public void SetInt(string parameter, int value) => SetFloat(Hash(parameter), value);
    public void SetBool(int parameter, bool value) => SetFloat(parameter, value ? 1 : 0);
    public void SetBool(string parameter, bool value) => SetBool(Hash(parameter), value);
    public void SetTrigger(int parameter) => SetFloat(parameter, Pulled);
    public void SetTrigger(string parameter) => SetTrigger(Hash(parameter));
    public void ResetTrigger(int parameter) => SetFloat(parameter, 0);

    /// <summary>The index of a layer, or -1.</summary>
    public int GetLayer(string name) => graph.layers.FindIndex(layer => layer.name == name);

    /// <summary>Sets how much a layer covers the layers before it. Index -1 (no such layer) is ignored.</summary>
    public void SetLayerWeight(int layer, float weight)
    {
        if (layer >= 0)
            _layers[layer].weight = Math.Clamp(weight, 0, 1);
    }

    public void SetLayerWeight(string layer, float weight) => SetLayerWeight(GetLayer(layer), weight);

    /// <summary>Switches to a state at once, whatever the layer is playing.</summary>
    /// <param name="phase">Where to start in the motion, from 0 to 1.</param>
    public void Play(string state, float blend = 0, float phase = 0)
    {
        foreach (var player in _layers)
        {
            if (player.layer.Find(state) is { } found)
            {
                player.Enter(found, blend, phase);
                return;
            }
        }
        Log.Warning($"{sceneObject} has no animation \"{state}\".");
    }

    /// <summary>Takes over a pose, such as that of another figure, from which the next state starts.</summary>
    public void StartFrom(in Pose pose)
    {
        foreach (var player in _layers)
            (player.pose, player.strength) = (pose, 1);
        _figure?.pose = pose;
    }

    /// <summary>Whether a state is active and has not reached its end.</summary>
    public bool IsPlaying(string state)
    {
        foreach (var player in _layers)
        {
            if (player.state.name == state && !player.isDone)
                return true;
        }
        return false;
    }

    /// <summary>Seconds that a state's motion takes at normal speed, or 0 if there is no such state.</summary>
    public float GetSeconds(string state)
    {
        foreach (var player in _layers)
        {
            if (player.layer.Find(state) is { motion: { } motion } found)
                return motion.SecondsFor(this) / found.speed;
        }
        return 0;
    }

    /// <summary>Advances the animation at once, in addition to its normal progress.</summary>
    public void Advance(float seconds)
    {
        seconds *= speed;
        foreach (var player in _layers)
        {
            player.Step(seconds);
            if (!sceneObject.activeInHierarchy)
                return; // one of its calls deactivated the object
        }
        UpdatePose();
    }

    protected internal override void Awake()
    {
        _figure = Get<Figure>();
        _layers = new LayerPlayer[graph.layers.Count];
        for (int i = 0; i < _layers.Length; i++)
            _layers[i] = new LayerPlayer(this, graph.layers[i]);
        Restart();
    }

    protected internal override void OnEnable() => Animators.Add(this);

    protected internal override void OnDisable()
    {
        Animators.Remove(this);
        // An object that returns from a pool starts anew; one that was only disabled continues.
        if (!sceneObject.activeInHierarchy)
            Restart();
    }

    internal bool TakeTrigger(int parameter)
    {
        if (GetFloat(parameter) != Pulled)
            return false;
        _values[parameter] = 0;
        return true;
    }

    internal void Tell(in ClipEvent call, float weight)
    {
        if (isRunning)
            ClipCalls.Make(this, call, weight);
    }

    private void Restart()
    {
        Array.Clear(_values);
        foreach (var (parameter, value) in graph.firstValues)
            SetFloat(parameter, value);
        foreach (var player in _layers)
            player.Restart();
    }

    private void UpdatePose()
    {
        if (_figure == null)
            return;
        foreach (var player in _layers)
            player.UpdatePose();
        ref var pose = ref _figure.pose;
        pose = _layers[0].pose;
        for (int i = 1; i < _layers.Length; i++)
        {
            var player = _layers[i];
            float share = player.weight * player.strength;
            if (share > 0)
                pose.Cover(player.pose, player.layer.limbs, share);
        }
        _figure.ApplyBends();
    }
}
