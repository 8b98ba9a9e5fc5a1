namespace Grimsquad.Widgets;

/// <summary>A scroll view within others: a drag in a direction that is not its own goes to the view around it.</summary>
public sealed class ScrollRectExtended : ScrollView
{
    public bool PreventHorizontalScrolling, PreventVerticalScrolling;

    /// <summary>Who scrolls instead.</summary>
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
