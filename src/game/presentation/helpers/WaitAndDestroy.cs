namespace Grimsquad.Presentation;

/// <summary>Destroys its object some seconds after it was enabled, even while the game is paused.</summary>
public sealed class WaitAndDestroy : Component
{
    public float WaitTime = 1;

    /// <summary>Disables the object instead, so that it can be used again.</summary>
    public bool DisableInsteadOfDestroy;

    private Routine? delayedDestroy;

    /// <summary>Restarts the time.</summary>
    public void Restart()
    {
        delayedDestroy?.Stop();
        delayedDestroy = StartRoutine(Run());
    }

    public void DestroyOrDisable()
    {
        if (DisableInsteadOfDestroy)
            sceneObject.SetActive(false);
        else
            SceneObject.Destroy(sceneObject);
    }

    protected override void OnEnable() => Restart();

    private IEnumerator<Wait?> Run()
    {
        yield return Wait.RealSeconds(WaitTime);
        DestroyOrDisable();
    }
}
