namespace Grimsquad.Content.City;

/// <summary>Models what stands out from a wall. The wall lies at z = 0 and looks along -z; depths are how far a thing stands out.</summary>
internal static class Relief
{
    /// <summary>A flat patch, with the upper colour at its upper edge.</summary>
    public static void Pane(this MeshBuilder wall, float x0, float y0, float x1, float y1, float depth, Color color, Color? upper = null)
    {
        var top = upper ?? color;
        wall.Face([new(x0, y0, -depth), new(x1, y0, -depth), new(x1, y1, -depth), new(x0, y1, -depth)], [color, color, top, top], new Vector3(x0, y0, 1));
    }

    /// <summary>A board on the wall. Its back is left out, and its underside too unless it is asked for.</summary>
    public static void Slab(this MeshBuilder wall, float x0, float y0, float x1, float y1, float depth, Color color, float from = 0, bool hasUnderside = false)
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
