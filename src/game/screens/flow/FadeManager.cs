namespace Grimsquad.Screens;

/// <summary>Holds the cover that is shown while the game waits for an answer. Callers switch it on and off.</summary>
public sealed class FadeManager : Component
{
    public SceneObject Fade = null!;

    public static FadeManager? Instance { get; private set; }

    protected override void Awake()
    {
        if (this.StaysUnless(Instance))
            Instance = this;
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }
}
