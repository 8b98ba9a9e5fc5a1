namespace Grimsquad.Widgets;

/// <summary>Lets a drag over its object browse another one, once the player has learnt the game.</summary>
public sealed class DragSender : Component, IDragHandler
{
    public SceneObject targetGameObject = null!;

    private bool suspendDrag;

    private IDragHandler? target => targetGameObject.activeInHierarchy ? targetGameObject.Get<IDragHandler>() : null;

    /// <summary>Only the first motion of each drag is passed on.</summary>
    public void OnDrag(PointerEvent pointer)
    {
        if (suspendDrag || GameData.Instance?.isTutorialCompleted() != true)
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
