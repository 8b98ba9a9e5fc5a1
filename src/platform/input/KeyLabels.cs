namespace Grimsquad.Platform;

/// <summary>What stands on the keys that write something. Where W lies on an English keyboard, a French one says Z.</summary>
public static class KeyLabels
{
    private const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ", Signs = "-=[]\\;',./`";

    private static readonly string?[] Labels = new string?[Enum.GetValues<Key>().Length];

    static KeyLabels() => Read(static english => english);

    /// <summary>Nothing for keys that have a name or a number.</summary>
    public static string? Of(Key key) => Labels[(int)key];

    /// <summary>
    /// Asks for the character on each key, which is told by what an English keyboard has there. 0 where that isn't known.
    /// </summary>
    public static void Read(Func<char, char> labelOf)
    {
        Read(Key.A, Letters, labelOf);
        Read(Key.Minus, Signs, labelOf);
    }

    private static void Read(Key first, string keys, Func<char, char> labelOf)
    {
        for (int i = 0; i < keys.Length; i++)
            Labels[(int)first + i] = (labelOf(keys[i]) is > ' ' and var label ? char.ToUpperInvariant(label) : keys[i]).ToString();
    }
}
