namespace Grimsquad.Presentation;

/// <summary>Switches others on some time after it was switched on itself, and off with it.</summary>
public sealed class EnableDisableOtherObjects : Component
{
    public SceneObject[] ObjectsToEnable = [], ObjectsToDisable = [];
    public float EnableTimeDelay;

    /// <summary>Also waits until the frame is drawn.</summary>
    public bool EnableEndOfFrameDelay;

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
