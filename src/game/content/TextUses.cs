using System.Reflection;

namespace Grimsquad.Content;

/// <summary>
/// Finds the ids of all texts that the game's code asks for, by scanning its compiled methods for calls of Localizer.text with a constant.
/// </summary>
internal static class TextUses
{
    // Such a call loads the id's token, then calls Localizer.text: one opcode and a token of four bytes each. The last byte of
    // a string token is always 0x70.
    private const byte LoadString = 0x72, TextToken = 0x70, Call = 0x28;

    private const BindingFlags All =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    public static IEnumerable<string> Find()
    {
        var module = typeof(Localizer).Module;
        int asked = typeof(Localizer).GetMethod(nameof(Localizer.text))!.MetadataToken;
        foreach (var type in module.GetTypes())
        {
            foreach (var method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)))
            {
                byte[] code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
                for (int i = 0; i + 10 <= code.Length; i++)
                {
                    if (code[i] == LoadString && code[i + 4] == TextToken
                        && code[i + 5] == Call && BitConverter.ToInt32(code, i + 6) == asked)
                        yield return module.ResolveString(BitConverter.ToInt32(code, i + 1));
                }
            }
        }
    }
}
