namespace Grimsquad.Widgets;

/// <summary>A scroll view inside another one. It passes drags in a blocked direction on to the outer view.</summary>
[ExternalOnly]
public sealed class ScrollRectExtended : ScrollView
{
    public bool PreventHorizontalScrolling;

    /// <summary>The view that receives blocked drags.</summary>
    public ScrollView? HorizontalScrollingSrollRectReference;

    // The same for vertical drags
    public bool PreventVerticalScrolling;
    public ScrollView? VerticalScrollingSrollRectReference;

    public override void OnBeginDrag(PointerEvent pointer)
    {
        var way = Vector2.Abs(pointer.position - pointer.pressPosition);
        ScrollView? other = null;
        if (way.X > way.Y && PreventHorizontalScrolling)
            other = HorizontalScrollingSrollRectReference;
        else if (way.X < way.Y && PreventVerticalScrolling)
            other = VerticalScrollingSrollRectReference;
        if (other == null)
        {
            base.OnBeginDrag(pointer);
            return;
        }
        pointer.dragged = other.sceneObject;
        List<IDragHandler> handlers = []; // pages also have one that snaps
        other.sceneObject.GetAll(handlers);
        foreach (var handler in handlers)
            handler.OnBeginDrag(pointer);
    }
}
