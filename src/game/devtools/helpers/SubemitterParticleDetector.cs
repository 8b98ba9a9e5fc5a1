namespace Grimsquad.Devtools;

/// <summary>
/// Records every effect that is made of several emitters. Such effects cost the most, and most end before anyone can inspect them.
/// </summary>
public sealed class SubemitterParticleDetector : Component
{
    private readonly List<ParticleEmitter> _emitters = [];
    private readonly Dictionary<SceneObject, (int emitters, int particles)> _effects = [];

    public static SubemitterParticleDetector? Instance { get; private set; }

    /// <summary>Number of emitters and highest number of particles, by effect.</summary>
    public SortedDictionary<string, (int emitters, int particles)> found { get; } = new(StringComparer.Ordinal);

    /// <summary>Starts or ends the recording. True if it runs now.</summary>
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

    /// <summary>Tells where to find an effect: among the templates, or in the scene.</summary>
    private static string LabelOf(SceneObject effect) =>
        effect.template != null ? $"{effect.name} < PREFAB" : $"{Scenes.active.name}/{GetPath(effect)}";

    /// <summary>The names of all parents from the top, and the object's own.</summary>
    private static string GetPath(SceneObject found) =>
        found.transform.parent is { } parent ? $"{GetPath(parent.sceneObject)}/{found.name}" : found.name;

    /// <summary>The parent made by a template, or else the topmost emitter above this one.</summary>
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
