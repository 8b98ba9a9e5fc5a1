namespace Grimsquad.Widgets;

/// <summary>Passes drags on to another object, once the tutorial is completed.</summary>
[ExternalOnly]
public sealed class DragSender : Component, IDragHandler
{
    public SceneObject targetGameObject = null!;

    private bool suspendDrag;

    private IDragHandler? target => targetGameObject.activeInHierarchy ? targetGameObject.Get<IDragHandler>() : null;

    /// <summary>Passes on only the first motion of each drag.</summary>
    public void OnDrag(PointerEvent pointer)
    {
        if (suspendDrag || GameData.Find()?.lessons.areBasicsDone != true)
            return;
        suspendDrag = true;
        target?.OnDrag(pointer);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        target?.OnEndDrag(pointer);
        suspendDrag = false;
    }
}
