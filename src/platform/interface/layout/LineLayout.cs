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

    /// <summary>The lengths of the children while they are arranged.</summary>
    private protected readonly List<float> lengths = [];

    /// <summary>
    /// Shares out the space that is left to the children that grow. If some is missing, they give way, long ones more than others. Returns
    /// the space that none of them takes.
    /// </summary>
    private protected float ShareOut(float room)
    {
        float left = room - spacing * Math.Max(0, lengths.Count - 1), growth = 0;
        for (int i = 0; i < lengths.Count; i++)
            left -= lengths[i];
        for (int i = 0; i < lengths.Count; i++)
            growth += GrowthOf(i, left);
        if (growth <= 0)
            return left;
        float share = Math.Max(-1, left / growth);
        for (int i = 0; i < lengths.Count; i++)
            lengths[i] += share * GrowthOf(i, left);
        return 0;
    }

    private float GrowthOf(int index, float left) =>
        setsLength && items[index].sceneObject.Get<LayoutItem>() is { grow: > 0 } item ? item.grow * (left < 0 ? lengths[index] : 1) : 0;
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
        CollectItems();
        lengths.Clear();
        foreach (var item in items)
            lengths.Add(WidthOf(item));
        var inner = Inner(within);
        float x = inner.left + ShareOut(inner.width) * alignment.X;
        for (int i = 0; i < items.Count; i++)
        {
            float height = stretches ? inner.height : items[i].size.Y;
            Put(items[i], new Rect(x, inner.top - height - (inner.height - height) * alignment.Y, lengths[i], height));
            x += lengths[i] + spacing;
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
        CollectItems();
        lengths.Clear();
        var inner = Inner(within);
        foreach (var item in items)
            lengths.Add(HeightOf(item, inner.width));
        float y = inner.top - ShareOut(inner.height) * alignment.Y;
        for (int i = 0; i < items.Count; i++)
        {
            float width = stretches ? inner.width : items[i].size.X;
            Put(items[i], new Rect(inner.left + (inner.width - width) * alignment.X, y - lengths[i], width, lengths[i]));
            y -= lengths[i] + spacing;
        }
    }

    private float HeightOf(RectTransform item, float inner) =>
        setsLength ? Layouts.PreferredHeight(item, stretches ? inner : item.size.X) : item.size.Y;
}
