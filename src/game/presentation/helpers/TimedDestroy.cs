namespace Grimsquad.Presentation;

/// <summary>Destroys its object after a delay. Its children move to another object first.</summary>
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
