namespace Grimsquad.Widgets;

/// <summary>A scroll view inside another one. It passes drags in a blocked direction on to the outer view.</summary>
public sealed class ScrollRectExtended : ScrollView
{
    public bool PreventHorizontalScrolling, PreventVerticalScrolling;

    /// <summary>The views that receive blocked drags.</summary>
    public ScrollView? HorizontalScrollingSrollRectReference, VerticalScrollingSrollRectReference;

    public override void OnBeginDrag(PointerEvent pointer)
    {
        var way = Vector2.Abs(pointer.position - pointer.pressPosition);
        var other = way.X > way.Y
            ? PreventHorizontalScrolling ? HorizontalScrollingSrollRectReference : null
            : way.X < way.Y && PreventVerticalScrolling ? VerticalScrollingSrollRectReference : null;
        if (other == null)
        {
            base.OnBeginDrag(pointer);
            return;
        }
        pointer.dragged = other.sceneObject;
        other.OnBeginDrag(pointer);
    }
}
