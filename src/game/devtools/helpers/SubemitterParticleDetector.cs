namespace Grimsquad.Devtools;

/// <summary>
/// Notes every effect that has been seen since it began and is made of several emitters. These cost the most, and most are over before one can look for
/// them.
/// </summary>
public sealed class SubemitterParticleDetector : Component
{
    private readonly List<ParticleEmitter> _emitters = [];
    private readonly Dictionary<SceneObject, (int emitters, int particles)> _effects = [];

    public static SubemitterParticleDetector? Instance { get; private set; }

    /// <summary>How many emitters each has, and how many particles it has had at most.</summary>
    public SortedDictionary<string, (int emitters, int particles)> found { get; } = new(StringComparer.Ordinal);

    /// <summary>Starts it, or ends it.</summary>
    public static bool Toggle()
    {
        if (Instance.IsAlive())
        {
            SceneObject.Destroy(Instance.sceneObject);
            Instance = null;
            return false;
        }
        Instance = new SceneObject("Emitters").Add<SubemitterParticleDetector>();
        Instance.sceneObject.SurviveScenes();
        return true;
    }

    protected override void LateUpdate()
    {
        _emitters.Clear();
        _effects.Clear();
        Scenes.FindAll(_emitters);
        foreach (var emitter in _emitters)
        {
            var effect = FindEffect(emitter.sceneObject);
            var (emitters, particles) = _effects.GetValueOrDefault(effect);
            _effects[effect] = (emitters + 1, particles + emitter.particles.Length);
        }
        foreach (var (effect, (emitters, particles)) in _effects)
        {
            if (emitters < 2)
                continue;
            string label = LabelOf(effect);
            found[label] = (emitters, Math.Max(particles, found.GetValueOrDefault(label).particles));
        }
    }

    /// <summary>Says where to look for it: among the templates, or in the scene.</summary>
    private static string LabelOf(SceneObject effect) => effect.template != null ? $"{effect.name} < PREFAB" : $"{Scenes.active.name}/{GetPath(effect)}";

    /// <summary>The names of all that it hangs on, from the top, and its own.</summary>
    private static string GetPath(SceneObject found) => found.transform.parent is { } parent ? $"{GetPath(parent.sceneObject)}/{found.name}" : found.name;

    /// <summary>What the template made that it comes from, or else the highest emitter that it hangs on.</summary>
    private static SceneObject FindEffect(SceneObject emitter)
    {
        var effect = emitter;
        for (var above = emitter; above.template == null && above.transform.parent is { } parent;)
        {
            above = parent.sceneObject;
            if (above.template != null || above.Get<ParticleEmitter>() != null)
                effect = above;
        }
        return effect;
    }
}
