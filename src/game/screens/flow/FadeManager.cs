namespace Grimsquad.Screens;

/// <summary>Holds what covers the screen while the game waits for an answer. Whoever waits switches it on, and off again.</summary>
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
