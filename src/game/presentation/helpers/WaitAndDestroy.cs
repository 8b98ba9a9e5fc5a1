namespace Grimsquad.Presentation;

/// <summary>Ends its object a while after it was switched on, also while the game is paused.</summary>
public sealed class WaitAndDestroy : Component
{
    public float WaitTime = 1;

    /// <summary>Switches it off instead, to be used again.</summary>
    public bool DisableInsteadOfDestroy;

    private Routine? delayedDestroy;

    /// <summary>Waits from the beginning.</summary>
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
