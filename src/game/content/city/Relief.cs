namespace Grimsquad.Content.City;

/// <summary>Models parts that stand out from a wall. The wall lies at z = 0 and faces -z. Depths are measured outwards.</summary>
internal static class Relief
{
    /// <summary>A flat patch. Its upper edge may have a colour of its own.</summary>
    public static void Pane(this MeshBuilder wall, float x0, float y0, float x1, float y1, float depth, Color color, Color? upper = null)
    {
        var top = upper ?? color;
        wall.Face([new(x0, y0, -depth), new(x1, y0, -depth), new(x1, y1, -depth), new(x0, y1, -depth)], [color, color, top, top],
            new Vector3(x0, y0, 1));
    }

    /// <summary>A board on the wall. It has no back, and has an underside only on request.</summary>
    public static void Slab(this MeshBuilder wall, float x0, float y0, float x1, float y1, float depth, Color color, float from = 0,
        bool hasUnderside = false)
    {
        var middle = new Vector3((x0 + x1) / 2, (y0 + y1) / 2, -(depth + from) / 2);
        wall.Pane(x0, y0, x1, y1, depth, color);
        wall.Face([new(x0, y0, -from), new(x0, y1, -from), new(x0, y1, -depth), new(x0, y0, -depth)], color, middle);
        wall.Face([new(x1, y0, -from), new(x1, y1, -from), new(x1, y1, -depth), new(x1, y0, -depth)], color, middle);
        wall.Face([new(x0, y1, -from), new(x1, y1, -from), new(x1, y1, -depth), new(x0, y1, -depth)], color, middle);
        if (hasUnderside)
            wall.Face([new(x0, y0, -from), new(x1, y0, -from), new(x1, y0, -depth), new(x0, y0, -depth)], color.Times(0.6f), middle);
    }
}
