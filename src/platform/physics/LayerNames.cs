namespace Grimsquad.Platform;

/// <summary>The names of the 32 layers, and masks made from them. The game sets the names at the start.</summary>
public static class LayerNames
{
    private static readonly string[] Names = Enumerable.Repeat("", 32).ToArray();

    public static void Set(int layer, string name) => Names[layer] = name;

    /// <summary>The index of a layer, or -1.</summary>
    public static int Find(string name) => Array.IndexOf(Names, name);

    /// <summary>A mask of the named layers; unknown names are ignored.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        foreach (var name in names)
        {
            int layer = Find(name);
            if (layer >= 0)
                mask |= 1 << layer;
        }
        return mask;
    }
}
