namespace Grimsquad.Platform;

/// <summary>
/// The labels of letter and punctuation keys in the current keyboard layout. The key W of an English keyboard
/// is labelled Z on a French one.
/// </summary>
public static class KeyLabels
{
    private const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ", Signs = "-=[]\\;',./`";

    private static readonly string?[] Labels = new string?[Enum.GetValues<Key>().Length];

    static KeyLabels() => Read(static english => english);

    /// <summary>Null for all other keys, which have a name or a number.</summary>
    public static string? Of(Key key) => Labels[(int)key];

    /// <summary>Reads all labels. The function gets a key's label on an English keyboard, and returns the current one or 0.</summary>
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
