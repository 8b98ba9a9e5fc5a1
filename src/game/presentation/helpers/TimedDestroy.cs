namespace Grimsquad.Presentation;

/// <summary>Ends its object after a while. What hangs on it moves to another one first.</summary>
public sealed class TimedDestroy : Component
{
    public float DestroyDelay;
    public SceneObject? TargetParent;

    protected override void Start() => CallLater(DestroyDelay, End);

    private void End()
    {
        for (int i = transform.childCount - 1; i >= 0; i--)
            transform[i].SetParent(TargetParent?.transform, keepWorldPlace: false);
        SceneObject.Destroy(sceneObject);
    }
}
