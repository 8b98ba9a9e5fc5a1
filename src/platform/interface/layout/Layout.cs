namespace Grimsquad.Platform;

/// <summary>The free space along the inner edges of a layout.</summary>
public readonly record struct Padding(float left, float top, float right, float bottom)
{
    public Padding(float all) : this(all, all, all, all)
    {
    }

    public float across => left + right;
    public float along => top + bottom;
}

/// <summary>
/// Arranges the children of its object. It only moves them when its own result changes, so that tweens can move them in between.
/// </summary>
public abstract class Layout : Element
{
    public Padding padding;

    /// <summary>The position of the children in the remaining space, from 0 (left, top) to 1 (right, bottom).</summary>
    public Vector2 alignment;

    private protected readonly List<RectTransform> items = [];

    /// <summary>Moves all children back to their places immediately.</summary>
    public void Rebuild()
    {
        foreach (var child in transform)
        {
            if (child is RectTransform rect)
                rect.laidOut = null;
        }
        Arrange();
    }

    protected internal override void OnEnable() => Rebuild();

    protected internal override void Arrange() => Arrange(rectTransform.rect);

    private protected abstract void Arrange(Rect within);

    private protected void CollectItems()
    {
        items.Clear();
        foreach (var child in transform)
        {
            if (child.sceneObject.activeSelf && child is RectTransform rect
                && child.sceneObject.Get<LayoutItem>() is not { enabled: true, ignoresLayout: true })
                items.Add(rect);
        }
    }

    private protected Rect Inner(Rect rect) =>
        new(rect.x + padding.left, rect.y + padding.bottom, rect.width - padding.across, rect.height - padding.along);

    private protected void Put(RectTransform item, Rect to)
    {
        if (item.laidOut == to)
            return;
        item.laidOut = to;
        // Anchored at the parent's pivot, the child stays in place when the parent's size changes.
        var hold = rectTransform.pivot;
        item.Set(new Place(hold, hold, item.pivot, to.min + item.pivot * to.size, to.size));
    }
}

internal static class Layouts
{
    public static void Arrange(RectTransform at)
    {
        foreach (var component in at.sceneObject.components)
        {
            if (component is not FitToContent { isRunning: true } fit)
                continue;
            if (fit.fitsWidth)
                at.SetWidth(PreferredWidth(at));
            if (fit.fitsHeight)
                at.SetHeight(Math.Min(fit.mostHeight, PreferredHeight(at, at.size.X)));
        }
        foreach (var component in at.sceneObject.components)
        {
            if (!component.kind.arranges || !component.isRunning)
                continue;
            try
            {
                ((Element)component).Arrange();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
    }

    public static float PreferredWidth(RectTransform rect)
    {
        float width = -1;
        foreach (var component in rect.sceneObject.components)
        {
            if (component is LayoutItem { width: { } wanted })
                return wanted;
            if (component is Element element)
                width = Math.Max(width, element.preferredWidth);
        }
        return width >= 0 ? width : Grows(rect) ? 0 : rect.size.X;
    }

    public static float PreferredHeight(RectTransform rect, float width)
    {
        float height = -1;
        foreach (var component in rect.sceneObject.components)
        {
            if (component is LayoutItem { height: { } wanted })
                return wanted;
            if (component is Element element)
                height = Math.Max(height, element.PreferredHeight(width));
        }
        return height >= 0 ? height : Grows(rect) ? 0 : rect.size.Y;
    }

    /// <summary>Whether an object has its size from the space that was left, so that this doesn't tell how much it needs.</summary>
    private static bool Grows(RectTransform rect) => rect.sceneObject.Get<LayoutItem>() is { grow: > 0 };
}
