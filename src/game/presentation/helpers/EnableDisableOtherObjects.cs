namespace Grimsquad.Presentation;

/// <summary>Enables other objects after a delay when it is enabled, and disables others when it is disabled.</summary>
public sealed class EnableDisableOtherObjects : Component
{
    public SceneObject[] ObjectsToEnable = [], ObjectsToDisable = [];
    public float EnableTimeDelay;

    /// <summary>Waits for the end of the frame, too.</summary>
    [ExternalOnly] public bool EnableEndOfFrameDelay;

    protected override void OnEnable() => StartRoutine(Enable());

    protected override void OnDisable()
    {
        StopRoutines();
        Switch(ObjectsToDisable, false);
    }

    private IEnumerator<Wait?> Enable()
    {
        yield return Wait.Seconds(EnableTimeDelay);
        if (EnableEndOfFrameDelay)
            yield return Wait.EndOfFrame;
        Switch(ObjectsToEnable, true);
    }

    private static void Switch(SceneObject[] objects, bool isOn)
    {
        foreach (var other in objects)
        {
            if (other.IsAlive())
                other.SetActive(isOn);
        }
    }
}
