namespace Grimsquad.Screens;

/// <summary>Rotates a model as the player drags over its picture: one degree for each unit.</summary>
public sealed class ObjectInputRotator : Element, IDragHandler
{
    public SceneObject? target;
    public bool lockY;
    [ExternalOnly] public bool lockX;

    /// <summary>A component that moves the model, such as a turntable; it is switched off while the player drags.</summary>
    public Component? ComponentToDisableOnDragStart, ComponentToEnableOnDragEnd;

    private bool isDragging;

    /// <summary>The point to rotate around, in the target's local space.</summary>
    private Vector3 center;

    public void setTarget(SceneObject? to)
    {
        target = to;
        if (to == null)
            return;
        var at = to.transform;
        center = to.Get<Collider>() is { } body ? at.ToLocal(body.bounds.center)
            : to.Get<MeshRenderer>()?.mesh?.bounds.center ?? Vector3.Zero;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!target.IsAlive())
            return;
        if (!isDragging && ComponentToDisableOnDragStart != null)
            ComponentToDisableOnDragStart.enabled = false;
        isDragging = true;

        var (at, by) = (target.transform, -pointer.delta / (canvas?.scale ?? 1));
        var middle = at.ToWorld(center);
        at.localRotation = Quaternion.Normalize(at.localRotation * Headings.ToRotation(lockY ? 0 : by.Y, lockX ? 0 : by.X, 0));
        at.position += middle - at.ToWorld(center);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        isDragging = false;
        if (target.IsAlive() && ComponentToEnableOnDragEnd != null)
            ComponentToEnableOnDragEnd.enabled = true;
    }

    protected override void Start() => setTarget(target);
}
