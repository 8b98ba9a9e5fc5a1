namespace Grimsquad.Platform;

/// <summary>Arranges children in a row or column.</summary>
public abstract class LineLayout : Layout
{
    public float spacing;

    /// <summary>
    /// Gives the children their preferred length and distributes the remaining space by <see cref="LayoutItem.grow"/>. Otherwise they keep
    /// their length.
    /// </summary>
    public bool setsLength;

    /// <summary>Makes the children as wide as the column, or as high as the row.</summary>
    public bool stretches;
}

/// <summary>Arranges children from left to right.</summary>
public sealed class RowLayout : LineLayout
{
    public override float preferredWidth
    {
        get
        {
            CollectItems();
            float width = padding.across + spacing * Math.Max(0, items.Count - 1);
            foreach (var item in items)
                width += WidthOf(item);
            return width;
        }
    }

    public override float PreferredHeight(float width)
    {
        CollectItems();
        float height = 0;
        foreach (var item in items)
            height = Math.Max(height, stretches || item.size.Y <= 0 ? Layouts.PreferredHeight(item, WidthOf(item)) : item.size.Y);
        return height + padding.along;
    }

    private protected override void Arrange(Rect within)
    {
        float wanted = preferredWidth, growth = 0;
        foreach (var item in items)
            growth += item.sceneObject.Get<LayoutItem>()?.grow ?? 0;
        float left = within.width - wanted, share = growth > 0 && setsLength ? left / growth : 0;
        var inner = Inner(within);
        float x = inner.left + (share == 0 ? left * alignment.X : 0);
        foreach (var item in items)
        {
            float width = WidthOf(item) + share * (item.sceneObject.Get<LayoutItem>()?.grow ?? 0);
            float height = stretches ? inner.height : item.size.Y;
            Put(item, new Rect(x, inner.top - height - (inner.height - height) * alignment.Y, width, height));
            x += width + spacing;
        }
    }

    private float WidthOf(RectTransform item) => setsLength ? Layouts.PreferredWidth(item) : item.size.X;
}

/// <summary>Arranges children from top to bottom.</summary>
public sealed class ColumnLayout : LineLayout
{
    public override float preferredWidth
    {
        get
        {
            CollectItems();
            float width = 0;
            foreach (var item in items)
                width = Math.Max(width, stretches ? Layouts.PreferredWidth(item) : item.size.X);
            return width + padding.across;
        }
    }

    public override float PreferredHeight(float width)
    {
        CollectItems();
        float height = padding.along + spacing * Math.Max(0, items.Count - 1);
        foreach (var item in items)
            height += HeightOf(item, width - padding.across);
        return height;
    }

    private protected override void Arrange(Rect within)
    {
        float wanted = PreferredHeight(within.width), growth = 0;
        foreach (var item in items)
            growth += item.sceneObject.Get<LayoutItem>()?.grow ?? 0;
        float left = within.height - wanted, share = growth > 0 && setsLength ? left / growth : 0;
        var inner = Inner(within);
        float y = inner.top - (share == 0 ? left * alignment.Y : 0);
        foreach (var item in items)
        {
            float width = stretches ? inner.width : item.size.X;
            float height = HeightOf(item, inner.width) + share * (item.sceneObject.Get<LayoutItem>()?.grow ?? 0);
            Put(item, new Rect(inner.left + (inner.width - width) * alignment.X, y - height, width, height));
            y -= height + spacing;
        }
    }

    private float HeightOf(RectTransform item, float inner) =>
        setsLength ? Layouts.PreferredHeight(item, stretches ? inner : item.size.X) : item.size.Y;
}
